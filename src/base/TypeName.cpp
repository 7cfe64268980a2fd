/*
 * Turns a type's run-time information into its bare class name, demangled once and then kept.
 */
#include "base/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <typeindex>
#include <unordered_map>

std::string_view TypeName(const std::type_info& type)
{
    // Views handed out stay valid, since a growing map does not move its strings.
    static std::unordered_map<std::type_index, std::string> names;
    std::string& name = names[type];
    if (name.empty())
    {
        char* const whole = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
        name = whole ? whole : type.name();
        std::free(whole);
        if (const size_t colon = name.rfind("::"); colon != name.npos)
            name.erase(0, colon + 2);
    }
    return name;
}

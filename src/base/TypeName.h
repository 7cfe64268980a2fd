// Classes found by their names, as files and logs write them.
#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

std::string_view TypeName(const std::type_info& type); // without namespaces

template <class T> std::string_view TypeName()
{
    static const std::string_view name = TypeName(typeid(T));
    return name;
}

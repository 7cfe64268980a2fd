// A folder that is a test's alone: what another one left behind when it was killed, perhaps another user's, is not in its way.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

inline std::filesystem::path NewFolder(const std::filesystem::path& parent = std::filesystem::temp_directory_path())
{
    std::string name = parent / "sunny-ward-XXXXXX";
    if (!mkdtemp(name.data()))
        throw std::runtime_error("no folder can be made in " + parent.string());
    return name;
}

/*
 * Appends each line of JSON to its file in the data folder and, past a size limit, moves that file
 * aside first.
 */
#include "services/Journal.h"

#include "engine/device/Device.h"

#include <filesystem>
#include <fstream>

namespace
{
constexpr uintmax_t MostBytes = 4'000'000; // then a new file begins; one old file is kept
} // namespace

void Journal::Add(const std::string& file, const Json& line)
{
    std::error_code ignored;
    const std::string path = DataFolder::File(file);
    std::filesystem::create_directories(DataFolder::Path(), ignored);
    // A file that is not there yet sets the error, which skips the renaming.
    if (const auto size = std::filesystem::file_size(path, ignored); !ignored && size > MostBytes)
        std::filesystem::rename(path, path + ".old", ignored);
    std::ofstream(path, std::ios::app) << line.Write() + "\n";
}

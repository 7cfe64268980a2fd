/*
 * Tells the device's region and keeps each named object as JSON in its own ".data" file. A missing
 * file reads as null, which LoadClassFromLocal takes as nothing stored.
 */
#include "core/StorageTool.h"

#include "engine/Errors.h"
#include "engine/device/Device.h"

#include <filesystem>
#include <fstream>

using namespace Tools;

std::string StorageTool::AndroidGetCountry()
{
    return Device::Country();
}
const std::string& StorageTool::cfg_BasePath()
{
    return DataFolder::Path();
}

LocalAreaType StorageTool::GetLocalAreaType()
{
    Errors::Note("Check Language or Country: ");
    // An empty country code gives Other; unknown is never returned.
    return CountryCode().find("CN") != std::string::npos ? LocalAreaType::China : LocalAreaType::Other;
}

void StorageTool::WriteObject(const std::string& name, const Json& content)
{
    // Opening a file doesn't create its folder, so this has to come first.
    std::filesystem::create_directories(cfg_BasePath());
    std::ofstream file;
    file.exceptions(std::ios::failbit | std::ios::badbit); // a full disk is told to whoever saves
    // The former content is gone from here on.
    file.open(DataFolder::File(name + ".data"), std::ios::binary | std::ios::trunc);
    file << content.Write();
    file.close();
}

Json StorageTool::ReadObject(const std::string& name)
{
    const std::string path = DataFolder::File(name + ".data");
    return std::filesystem::exists(path) ? Json::ReadFile(path) : Json();
}

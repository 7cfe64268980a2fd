// Where the analytics go: lines in "analytics.jsonl" of the data folder.
#pragma once

#include "engine/assets/Json.h"

#include <string>

class ThirdPartTA
{
public:
    static ThirdPartTA& Instance();
    void Init(); // the device is known by its made-up id from now on
    std::string GetDeviceId() const;
    void Track(std::string_view event, const Json& properties);
    void UserSet(std::string_view property, const Json& value);
    void UserAdd(std::string_view property, float amount);

private:
    void Tell(std::string_view kind, std::string_view name, const char* content, const Json& value);
    std::string DeviceId;
};

#include "services/ThirdPartTA.h"

#include "core/CSUtils.h"
#include "engine/device/Device.h"
#include "services/Journal.h"

ThirdPartTA& ThirdPartTA::Instance()
{
    static ThirdPartTA instance;
    return instance;
}

void ThirdPartTA::Init() { DeviceId = Device::Id(); }
std::string ThirdPartTA::GetDeviceId() const { return DeviceId.empty() ? Device::Id() : DeviceId; }

void ThirdPartTA::Track(std::string_view event, const Json& properties) { Tell("event", event, "properties", properties); }
void ThirdPartTA::UserSet(std::string_view property, const Json& value) { Tell("set", property, "value", value); }
void ThirdPartTA::UserAdd(std::string_view property, float amount) { Tell("add", property, "value", amount); }

void ThirdPartTA::Tell(std::string_view kind, std::string_view name, const char* content, const Json& value)
{
    Json line = Json::MakeObject();
    line.Set("time", CSUtils::GetNowTimeToString());
    line.Set(kind, name);
    line.Set(content, value);
    Journal::Add("analytics.jsonl", line);
}

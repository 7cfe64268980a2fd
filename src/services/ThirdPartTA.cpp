/*
 * Collects what is known about an event and its player into one JSON object and adds it to the
 * journal. Events and changes to the player go to the same file, told apart by their members:
 * "event" with "properties", or the name of the change. Super properties, running timers and the
 * player's id live in the single instance and shape the lines written later.
 */
#include "services/ThirdPartTA.h"

#include "core/CSUtils.h"
#include "engine/device/Device.h"
#include "services/Journal.h"

ThirdPartTA& ThirdPartTA::Instance()
{
    static ThirdPartTA instance;
    return instance;
}

void ThirdPartTA::Init()
{
    DeviceId = Device::Id();
}
std::string ThirdPartTA::GetDeviceId() const
{
    return DeviceId.empty() ? Device::Id() : DeviceId;
}

void ThirdPartTA::Track(std::string_view event, const Json& properties)
{
    Json all = properties;
    const auto add = [&](const std::string& name, const Json& value)
    {
        if (!all.Has(name))
            all.Set(name, value);
    };
    // The first to give a name wins: the event, then the dynamic properties, then the fixed ones.
    // A "level" in all three keeps the event's value.
    const Json dynamic = dynamicSuperProperties ? dynamicSuperProperties() : Json();
    for (const auto& [name, value] : dynamic.Items())
        add(name, value);
    for (const auto& [name, value] : superProperties)
        add(name, value);
    if (const double* const begin = timedEvents.Find(event))
    {
        add("duration", float(Clock::RealTime() - *begin));
        // One start serves one event: the next of that name gets no duration here unless it is
        // timed again.
        timedEvents.Remove(event);
    }
    Json line = NewLine();
    line.Set("event", event);
    line.Set("properties", all);
    Journal::Add("analytics.jsonl", line);
}

void ThirdPartTA::TimeEvent(const std::string& event)
{
    timedEvents.Set(event, Clock::RealTime());
}

void ThirdPartTA::SetSuperProperties(const Json& properties)
{
    for (const auto& [name, value] : properties.Items())
        superProperties.Set(name, value);
}

void ThirdPartTA::UserUnset(const std::vector<std::string>& properties)
{
    Json names = Json::MakeList();
    for (const std::string& property : properties)
        names.Append(property);
    Tell("unset", names);
}

Json ThirdPartTA::NewLine() const
{
    Json line = Json::MakeObject();
    line.Set("time", CSUtils::GetNowTimeToString());
    if (!playerId.empty())
        line.Set("player", playerId);
    return line;
}

void ThirdPartTA::Tell(std::string_view change, const Json& what) const
{
    Json line = NewLine();
    line.Set(change, what);
    Journal::Add("analytics.jsonl", line);
}

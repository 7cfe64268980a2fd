// Where the analytics go: lines in "analytics.jsonl" of the data folder. Properties are members of an object.
#pragma once

#include "base/OrderedMap.h"
#include "engine/assets/Json.h"

#include <functional>

class ThirdPartTA
{
public:
    static ThirdPartTA& Instance();
    void Init(); // the device is known by its made-up id from now on
    std::string GetDeviceId() const;

    // ---- What happens ------------------------------------------------------------------------------------------------------
    void Track(std::string_view event, const Json& properties);
    void TimeEvent(const std::string& event); // begins now: when it is tracked, it tells how many seconds it took

    // These go with every event, unless it has its own of that name.
    void SetSuperProperties(const Json& properties);
    void UnsetSuperProperty(const std::string& property) { superProperties.Remove(property); }
    void ClearSuperProperties() { superProperties.Clear(); }
    void SetDynamicSuperProperties(std::function<Json()> properties) { dynamicSuperProperties = std::move(properties); }

    // ---- Who plays ---------------------------------------------------------------------------------------------------------
    void SetPlayerID(const std::string& id) { playerId = id; } // stands in every line from now on
    void SetClearPlayerID() { playerId.clear(); }
    void UserSet(const Json& properties) { Tell("set", properties); }
    void UserSetOnce(const Json& properties) { Tell("setOnce", properties); } // only what is not set yet
    void UserAdd(const Json& properties) { Tell("add", properties); }
    void UserUnset(const std::string& property) { UserUnset(std::vector{property}); }
    void UserUnset(const std::vector<std::string>& properties);
    void UserDelete() { Tell("delete", true); }

private:
    Json NewLine() const;
    void Tell(std::string_view change, const Json& what) const;

    std::string DeviceId, playerId;
    OrderedMap<std::string, Json> superProperties;
    std::function<Json()> dynamicSuperProperties;
    OrderedMap<std::string, double> timedEvents; // when they began
};

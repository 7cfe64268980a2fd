// Tells the analytics what the player does: one function for each event.
#pragma once

#include "base/GameEnums.h"
#include "base/OrderedMap.h"
#include "core/Singleton.h"
#include "engine/assets/Json.h"
#include "services/TAEvents.h"

// Offers game code a function for each event, so that names and properties are chosen in one place
// and callers pass plain values. The event functions end in Track, which hands the event to
// ThirdPartTA; SetUserData and UserDataAdd instead change what is kept about the player. The only
// state declared here is the table of lesson starts, filled by GuideStartEvent and read by
// GuideFinishEvent.
class ThirdPartTAEventTool : public Singleton<ThirdPartTAEventTool>
{
public:
    void Init() override;
    std::string GetDeviceId() const;
    void SetUserData(UserDataType type, const Json& value);
    void UserDataAdd(UserDataType type, float amount);
    // Takes a copy of the properties, as it may add to them.
    void Track(std::string_view event, Json properties); // with the language

    void RegisterEvent();
    void StartLoading();
    void SignInEvent();
    void OfflineRewardEvent();
    void OnlineRewardEvent();
    void GetDiamondEvent(DiamondEventType source, int amount);
    // The amount is positive here too, though diamonds are spent.
    void DiamondEvent(DiamondEventType use, int amount);
    void LevelUpEvent(int level);

    void UnlockDepartEvent(const std::string& department);
    void UpgradeDepartEvent(const std::string& department, const std::string& furniture);
    void UnlockFurnitureEvent();
    void UpgradeFurnitureEvent();
    void RecruitStaffEvent(const std::string& staffId);
    void UpgradeStaffEvent(const std::string& staffId);

    void GuideStartEvent(const std::string& guideId);
    void GuideFinishEvent(const std::string& guideId);
    // The kind says whether the id is sent as that of a task or of a box.
    void MissionEvent(TAEventType event, MissionEventType kind, const std::string& id);
    void RandMissionRewardEvent(RandMissionType mission);
    void TrophyEvent(TAEventType event, const std::string& trophy, int level);

    void StartVideoEvent(VideoEventType video);
    void EndVideoEvent(VideoEventType video);
    void BounceVideo(VideoEventType video);
    void PayInitEvent(const std::string& order, float amount, bool isFirst, const std::string& item);
    void PayFinishEvent(const std::string& order, float amount, bool isFirst, const std::string& item);

private:
    OrderedMap<std::string, double> GuideStartTime; // seconds of play, by the lesson
};

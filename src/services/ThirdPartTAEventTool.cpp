#include "services/ThirdPartTAEventTool.h"

#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "hospital/PlayerMgr.h"
#include "services/ThirdPartTA.h"

#include <cmath>

void ThirdPartTAEventTool::Init() { ThirdPartTA::Instance().Init(); }
std::string ThirdPartTAEventTool::GetDeviceId() const { return ThirdPartTA::Instance().GetDeviceId(); }

void ThirdPartTAEventTool::SetUserData(UserDataType type, const Json& value)
{
    ThirdPartTA::Instance().UserSet(NameOf(type), value);
}

void ThirdPartTAEventTool::UserDataAdd(UserDataType type, float amount)
{
    ThirdPartTA::Instance().UserAdd(NameOf(type), amount);
}

void ThirdPartTAEventTool::Track(std::string_view event, Json::Members properties)
{
    Json all = Json::MakeObject();
    for (auto& [name, value] : properties)
        all.AppendMember(name, std::move(value));
    all.Set("language", NameOf(LanguageMgr::GetInstance().GetSystemLanguage()));
    ThirdPartTA::Instance().Track(event, all);
}

void ThirdPartTAEventTool::RegisterEvent()
{
    ThirdPartTA::Instance().UserSet("register", CSUtils::GetNowTimeToString());
    Track("register", {{"register", CSUtils::GetNowTimeToString()}});
}

void ThirdPartTAEventTool::SignInEvent()
{
    Track(TAEventType::signIn, {{"signin_days", PlayerMgr::GetInstance().GetData().signInDays}});
}

void ThirdPartTAEventTool::GetDiamondEvent(DiamondEventType source, int amount)
{
    Track(TAEventType::get_diamond, {{"get_diamond_name", NameOf(source)}, {"get_diamond_mount", std::to_string(amount)}});
    UserDataAdd(UserDataType::diamond, float(amount));
}

void ThirdPartTAEventTool::DiamondEvent(DiamondEventType use, int amount)
{
    Track(TAEventType::diamond, {{"diamond_name", NameOf(use)}, {"diamond_mount", std::to_string(amount)}});
    UserDataAdd(UserDataType::diamond, -float(amount));
}

void ThirdPartTAEventTool::UpgradeDepartEvent(const std::string& department, const std::string& furniture)
{
    Track(TAEventType::upgrade_depart, {{"department", department}, {"furnitrue_id", furniture}});
}

void ThirdPartTAEventTool::GuideStartEvent(const std::string& guideId)
{
    GuideStartTime.Set(guideId, Clock::GameTime());
    Track(TAEventType::start_guide, {{"guideid", guideId}});
}

void ThirdPartTAEventTool::GuideFinishEvent(const std::string& guideId)
{
    const double* const start = GuideStartTime.Find(guideId);
    const double seconds = start ? Clock::GameTime() - *start : 0;
    Track(TAEventType::finish_guide, {{"guideid", guideId}, {"guide_duration", float(std::round(seconds * 100) / 100)}});
}

void ThirdPartTAEventTool::MissionEvent(TAEventType event, MissionEventType kind, const std::string& id)
{
    Track(event, {{std::string(NameOf(kind)), id}});
}

void ThirdPartTAEventTool::TrophyEvent(TAEventType event, const std::string& trophy, int level)
{
    Track(event, {{"trophy", trophy}, {"level", level}});
}

void ThirdPartTAEventTool::RandMissionRewardEvent(RandMissionType mission)
{
    Track(TAEventType::randMission_reward, {{"missionType", NameOf(mission)}});
}

void ThirdPartTAEventTool::PayInitEvent(const std::string& order, float amount, bool isFirst, const std::string& item)
{
    Track(TAEventType::order_init, {{"order_id", order}, {"pay_amount", amount}, {"is_first_pay", isFirst}, {"item_id", item}});
}

void ThirdPartTAEventTool::PayFinishEvent(const std::string& order, float amount, bool isFirst, const std::string& item)
{
    Track(TAEventType::order_finish, {{"order_id", order}, {"pay_amount", amount}, {"is_first_pay", isFirst}, {"item_id", item}});
    UserDataAdd(UserDataType::pay, amount);
}

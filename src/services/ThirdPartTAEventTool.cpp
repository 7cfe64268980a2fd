/*
 * Turns what the player does into events with named properties and passes them to ThirdPartTA. The
 * event functions go through the helper Tell, which builds the object and calls Track, where the
 * language is added. Diamonds and finished payments also change a sum kept for the player, so
 * those functions write two lines. Lessons share a table of start times between their start and
 * finish.
 */
#include "services/ThirdPartTAEventTool.h"

#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "services/ThirdPartTA.h"

#include <cmath>

namespace
{
struct Property : Json::Member
{
    // Takes only a member of an enum with names, so a property cannot be given as free text by
    // mistake.
    template <HasMemberNames Name> Property(Name name, Json value) : Json::Member(NameOf(name), std::move(value)) {}
};

Json Object(std::initializer_list<Property> properties)
{
    Json object = Json::MakeObject();
    for (const auto& [name, value] : properties)
        object.AppendMember(name, value);
    return object;
}

void Tell(TAEventType event, std::initializer_list<Property> properties = {})
{
    // Goes through the tool's own Track rather than straight to ThirdPartTA, or the language would
    // be missing.
    ThirdPartTAEventTool::GetInstance().Track(NameOf(event), Object(properties));
}
} // namespace

void ThirdPartTAEventTool::Init()
{
    ThirdPartTA::Instance().Init();
}
std::string ThirdPartTAEventTool::GetDeviceId() const
{
    return ThirdPartTA::Instance().GetDeviceId();
}

void ThirdPartTAEventTool::SetUserData(UserDataType type, const Json& value)
{
    ThirdPartTA::Instance().UserSet(Object({{type, value}}));
}

void ThirdPartTAEventTool::UserDataAdd(UserDataType type, float amount)
{
    ThirdPartTA::Instance().UserAdd(Object({{type, amount}}));
}

void ThirdPartTAEventTool::Track(std::string_view event, Json properties)
{
    // A language given by the caller stays. One set here counts as the event's own, so ThirdPartTA
    // lets no super property of that name replace it.
    const std::string_view language = NameOf(CommonEventType::language);
    if (!properties.Has(language))
        properties.Set(language, NameOf(LanguageMgr::GetInstance().GetSystemLanguage()));
    ThirdPartTA::Instance().Track(event, properties);
}

// ---- The player -----------------------------------------------------------------------------------------------------------

void ThirdPartTAEventTool::RegisterEvent()
{
    SetUserData(UserDataType::register_, CSUtils::GetNowTimeToString());
    // The event borrows its property's name from UserDataType. The clock is read again, so the two
    // times may differ.
    Tell(TAEventType::register_, {{UserDataType::register_, CSUtils::GetNowTimeToString()}});
}

void ThirdPartTAEventTool::StartLoading()
{
    Tell(TAEventType::start_loading);
}
void ThirdPartTAEventTool::OfflineRewardEvent()
{
    Tell(TAEventType::offlineReward);
}
void ThirdPartTAEventTool::OnlineRewardEvent()
{
    Tell(TAEventType::onlineReward);
}

void ThirdPartTAEventTool::SignInEvent()
{
    Tell(TAEventType::signIn, {{SignInEventType::signin_days, PlayerMgr::GetInstance().GetData().signInDays}});
}

void ThirdPartTAEventTool::GetDiamondEvent(DiamondEventType source, int amount)
{
    using enum DiamondEventType;
    // The amount is text in the event but a number for the player's sum: 50 from get_SignInReward
    // is sent as "50" and then adds 50.
    Tell(TAEventType::get_diamond, {{get_diamond_name, NameOf(source)}, {get_diamond_mount, std::to_string(amount)}});
    UserDataAdd(UserDataType::diamond, float(amount));
}

void ThirdPartTAEventTool::DiamondEvent(DiamondEventType use, int amount)
{
    using enum DiamondEventType;
    Tell(TAEventType::diamond, {{diamond_name, NameOf(use)}, {diamond_mount, std::to_string(amount)}});
    // Callers give what was spent as a positive amount; the sign turns here, so 30 spent is "30"
    // in the event and -30 for the sum.
    UserDataAdd(UserDataType::diamond, -float(amount));
}

void ThirdPartTAEventTool::LevelUpEvent(int level)
{
    Tell(TAEventType::levelup, {{LevelUpEventType::level, level}});
}

// ---- Departments ----------------------------------------------------------------------------------------------------------

void ThirdPartTAEventTool::UnlockDepartEvent(const std::string& department)
{
    Tell(TAEventType::unlock_depart, {{UnlockDepartEventType::department, department}});
}

void ThirdPartTAEventTool::UpgradeDepartEvent(const std::string& department, const std::string& furniture)
{
    Tell(TAEventType::upgrade_depart,
        {{UpgradeDepartEventType::department, department}, {UpgradeDepartEventType::furnitrue_id, furniture}});
}

void ThirdPartTAEventTool::UnlockFurnitureEvent()
{
    Tell(TAEventType::unlock_furniture);
}
void ThirdPartTAEventTool::UpgradeFurnitureEvent()
{
    Tell(TAEventType::upgrade_furniture);
}

void ThirdPartTAEventTool::RecruitStaffEvent(const std::string& staffId)
{
    Tell(TAEventType::recruit_staff, {{RecruitEventType::staffId, staffId}});
}

void ThirdPartTAEventTool::UpgradeStaffEvent(const std::string& staffId)
{
    // Shares staffId with the recruit event, so both name the member of staff under one key.
    Tell(TAEventType::upgrade_staff, {{RecruitEventType::staffId, staffId}});
}

// ---- Lessons, missions, trophies --------------------------------------------------------------------------------------------

void ThirdPartTAEventTool::GuideStartEvent(const std::string& guideId)
{
    GuideStartTime.Set(guideId, Clock::GameTime());
    Tell(TAEventType::start_guide, {{GuideEventType::guideid, guideId}});
}

void ThirdPartTAEventTool::GuideFinishEvent(const std::string& guideId)
{
    using enum GuideEventType;
    // A lesson without a start gives 0. The start stays in the table, so a second finish measures
    // from the same moment, and only a new start moves it.
    const double* const start = GuideStartTime.Find(guideId);
    const double seconds = start ? Clock::GameTime() - *start : 0;
    // Rounded to hundredths: 12.3456 seconds become 1234.56, then 1235, then 12.35.
    Tell(TAEventType::finish_guide, {{guideid, guideId}, {guide_duration, float(std::round(seconds * 100) / 100)}});
}

void ThirdPartTAEventTool::MissionEvent(TAEventType event, MissionEventType kind, const std::string& id)
{
    // Nothing here checks that event and kind belong together; the caller picks both.
    Tell(event, {{kind, id}});
}

void ThirdPartTAEventTool::RandMissionRewardEvent(RandMissionType mission)
{
    Tell(TAEventType::randMission_reward, {{RandMissionEventType::missionType, NameOf(mission)}});
}

void ThirdPartTAEventTool::TrophyEvent(TAEventType event, const std::string& trophy, int level)
{
    Tell(event, {{TrophyEventType::trophy, trophy}, {TrophyEventType::level, level}});
}

// ---- Videos and payments --------------------------------------------------------------------------------------------------

void ThirdPartTAEventTool::StartVideoEvent(VideoEventType video)
{
    Tell(TAEventType::start_video, {{VideoEventType::video_name, NameOf(video)}});
}

void ThirdPartTAEventTool::EndVideoEvent(VideoEventType video)
{
    Tell(TAEventType::end_video, {{VideoEventType::video_name, NameOf(video)}});
}

void ThirdPartTAEventTool::BounceVideo(VideoEventType video)
{
    Tell(TAEventType::bounce_video, {{VideoEventType::bounce_video_name, NameOf(video)}});
}

void ThirdPartTAEventTool::PayInitEvent(const std::string& order, float amount, bool isFirst, const std::string& item)
{
    using enum PayEventType;
    // Opening an order leaves the player's sum alone; only PayFinishEvent adds to it. Both carry
    // the same four properties, so they can be matched by order_id.
    Tell(TAEventType::order_init, {{order_id, order}, {pay_amount, amount}, {is_first_pay, isFirst}, {item_id, item}});
}

void ThirdPartTAEventTool::PayFinishEvent(const std::string& order, float amount, bool isFirst, const std::string& item)
{
    using enum PayEventType;
    Tell(TAEventType::order_finish, {{order_id, order}, {pay_amount, amount}, {is_first_pay, isFirst}, {item_id, item}});
    // Adds on each call, without looking whether this order was counted before: call it once for
    // an order.
    UserDataAdd(UserDataType::pay, amount);
}

/*
 * Fills four tables with fixed rows: the timed offers, the loudspeaker's announcements, the
 * entries of the hospital's log and the lines of the story dialogues. Offers and log entries are
 * listed in a short form, and a running counter gives them both their key and the numbers of their
 * texts, so their order matters. Announcements and dialogue lines have their keys written out by
 * hand. No method here reads what another has added.
 */
#include "data/EventConfig.h"

#include "base/GameEnums.h"

// clang-format off

namespace Config
{
// Works from a compact list, which a loop then spreads over the many fields of an EventCell. Keys
// run from 1 to 6 in list order and also pick the texts, so an offer put in the middle would shift
// both for those after it.
void EventConfig::InitData()
{
    using enum GameEventType;
    const char* const nurse = "hushi/hushi_SkeletonData";
    const char* const celebrity = "Hero/Npc_01_SkeletonData";
    const char* const none = "";

    struct Offer
    {
        GameEventType type;
        const char* name;
        int amount;
        const char *icon, *sideButton;
        float minutes; // between two offers; 0: comes with the earnings of the time away
        const char* buttons;
        // -1 goes with a button list that lacks 101, where there is nothing to pay.
        int diamonds;
        // They follow the order of the buttons: with "102,103" and 1, 5, text 1 goes on the video
        // button and text 5 on the refusal.
        int label01, label02; // numbers of the buttons' texts

        const char *figure, *talks;
        float seconds;
        // Empty together with a thenSeconds of -1 when the figure has no second movement.
        const char* thenTalks;
        float thenSeconds;
        const char* waits;
    };
    const Offer offers[] = {
        {OffLineRewards, "额外离线", -1, "item007", "event_01", 0,    "101,102",  5, 1, 1,
            nurse,     "aixin",        1, "jiangshu",  3, "idle"},
        {DoubleRevenues, "收益翻倍",  5, "item009", "event_02", 6.1f, "101,102",  5, 2, 2,
            celebrity, "aidehua_shuo", 3, none,       -1, "aidehua"},
        {AutoClick,      "自动点击",  5, "item010", "event_01", 6.2f, "101,102",  5, 3, 3,
            nurse,     "chijing",      1, "jiangshu",  3, "idle"},
        {AddMoney,       "大量金钱", 20, "item007", "event_04", 2.1f, "102,103", -1, 1, 5,
            celebrity, "landi_shuo",   3, none,       -1, "landi"},
        {AddDiamond,     "少量钻石",  3, "item008", "event_03", 5.1f, "102,103", -1, 1, 5,
            celebrity, "taode_shuo",   3, none,       -1, "taode"},
        {AddPatient,     "招揽病患", 10, "item001", "event_05", 3.1f, "101,102",  5, 4, 4,
            celebrity, "babala_shuo",  3, none,       -1, "babala"},
    };

    int key = 1;
    for (const Offer& offer : offers)
    {
        // The fields must be named in the order in which EventCell declares them, or this does not
        // compile. buttondesc03 and anima_man03 are left out and stay empty, as no offer has a
        // third button or movement.
        Add(key, {.name = offer.name,
                  .type = int(offer.type),
                  .name_lan = Numbered("h_eventname_", key),
                  .desc_lan = Numbered("h_eventdesc_", key),
                  .icon = offer.icon,
                  .num01 = offer.amount,
                  .eventdesc = Numbered("h_eventdesc2_", key),
                  .buttonid = offer.buttons,
                  .buttondesc01 = Numbered("h_eventbutton_", offer.label01),
                  .buttondesc02 = Numbered("h_eventbutton_", offer.label02),
                  .diamond = offer.diamonds,
                  .cd = offer.minutes,
                  .eventButtonIcon = offer.sideButton,
                  .spineResPath = offer.figure,
                  .anima_man01 = offer.talks,
                  .anima_cd01 = offer.seconds,
                  .anima_man02 = offer.thenTalks,
                  .anima_cd02 = offer.thenSeconds,
                  .anima_cd03 = -1,
                  .anima_idle = offer.waits});
        ++key;
    }
}

// The text number is the key minus 99, so 104 goes with h_labatip_05, but both are written by hand
// and a new row needs both.
void MsgInfoConfig::InitData()
{
    using enum SpeakerMsgType;
    //                                                       times  minutes
    Add(103, {"领取任务奖励", int(MissionReward), "h_labatip_04", 1, 2});
    Add(104, {"解锁科室",     int(UnlockDepart),  "h_labatip_05", 2, 3});
    Add(105, {"领取成就奖励", int(TrophyReward),  "h_labatip_06", 1, 2});
    Add(106, {"垃圾太多",     int(TooManyTrash),  "h_labatip_07", 1, 2});
    Add(107, {"升级科室",     int(UpgradeDepart), "h_labatip_08", 2, 2});
    // Rows 108, 110, 111 and 112 share this type. Since the first row of a type is the one
    // announced, 108 has to stay ahead of the others for its text to be used.
    Add(108, {"升级前台",     int(UpgradeRoles),  "h_labatip_09", 1, 3});
    Add(109, {"升级卫生间",   int(UpgradeToilet), "h_labatip_10", 1, 2});
    Add(110, {"升级医护",     int(UpgradeRoles),  "h_labatip_11", 1, 3});
    Add(111, {"升级勤杂工",   int(UpgradeRoles),  "h_labatip_12", 1, 3});
    Add(112, {"升级接待员",   int(UpgradeRoles),  "h_labatip_13", 1, 3});
    Add(113, {"间谍出现",     int(SpyAppearance), "h_labatip_14", 1, 2});
    Add(114, {"仪器损坏",     int(MachineDamage), "h_labatip_15", 2, 3});
    Add(115, {"违规停车",     int(IllegalParking), "h_labatip_16", 1, 2});
}

void TopInfoConfig::InitData()
{
    using enum LogEventType;
    int text = 1;
    // Reads the counter for key and texts before raising it, which keeps them in step: CatchGhost
    // comes third, so its texts have number 3 and its key is 102. The cell wants the name first
    // and the icon last, unlike the arguments here.
    const auto add = [&](LogEventType type, const char* icon, const char* name)
    {
        Add(99 + text, {name, int(type), Numbered("h_info_title", text), Numbered("h_info_desc", text), icon});
        ++text;
    };
    add(CleanTrash,      "c_room_clean",   "打扫卫生");
    add(FixEquipment,    "qm_lvup_repair", "维修仪器");
    add(CatchGhost,      "qm_lvup_ghost",  "驱邪除灵");
    add(UnlockDepart,    "c_lvup_44",      "解锁科室");
    add(UpgradeDepart,   "c_lvup_33",      "升级科室");
    add(HidePatient,     "trophy_018",     "隐藏病患");
    add(MedicalIncident, "c_lvup_43",      "医疗事故");
    add(CureFailed,      "c_lvup_45",      "治疗失败");
    add(DropTrash,       "c_lvup_41",      "丢弃垃圾");
    add(IllegalParking,  "c_lvup_42",      "违章停车");
}

// Two chains linked by their last field, 1001 to 1005 and 2001 to 2005, each closed by -1. A line
// put in between also needs the nextDialog of the line before it changed.
void PlotDialogConfig::InitData()
{
    Add(1001, {"nurse",   0, 0, 1,    "dialog_new01",     1002});
    Add(1002, {"patient", 1, 1, 1,    "dialog_new02",     1003});
    // The nurse goes on speaking in 1004, and this line stays half a second instead of one.
    Add(1003, {"nurse",   0, 0, 0.5f, "dialog_new03",     1004});
    Add(1004, {"nurse",   0, 0, 1,    "dialog_new04",     1005});
    Add(1005, {"patient", 1, 1, 1,    "dialog_new05",     -1});
    Add(2001, {"nurse",   0, 0, 1,    "dialog_upgrade01", 2002});
    Add(2002, {"patient", 1, 1, 1,    "dialog_upgrade02", 2003});
    Add(2003, {"nurse",   0, 0, 1,    "dialog_upgrade03", 2004});
    Add(2004, {"nurse",   0, 0, 1,    "dialog_upgrade04", 2005});
    Add(2005, {"patient", 1, 1, 1,    "dialog_upgrade05", -1});
}
} // namespace Config

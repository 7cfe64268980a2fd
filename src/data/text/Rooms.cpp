// The signs on the rooms that are not clinics.
#include "data/text/Texts.h"

// The numbers don't run over rooms alone: 01 is the prompt on a locked room and 07 is a job, as
// their notes say. Code that counts through the keys to list rooms would have to leave out both.
std::span<const Text> RoomTexts()
{
    // Traditional Chinese is a translation of its own here, not the simplified text in other
    // characters: the reception is 前台 in one and 服務台 in the other, the canteen 食堂 and 餐廳. Don't
    // convert one column into the other.
    static constexpr Text texts[] = {
        {"h_name_room01", "Tap to unlock", "点击解锁", "點擊解鎖", "タップして開放", "눌러서 열기", "hangs on every locked room"},
        {"h_name_room02", "Ward", "病房", "病房", "病棟", "병동"},
        {"h_name_room03", "Pharmacy", "药房", "藥局", "薬局", "약국"},
        {"h_name_room04", "Rehab Center", "康复中心", "復健中心", "リハビリ室", "재활실"},
        {"h_name_room05", "Restroom", "洗手间", "洗手間", "お手洗い", "화장실"},
        {"h_name_room06", "Tool Room", "工具间", "工具間", "用具室", "도구실"},
        {"h_name_room07", "Handyman", "勤杂工", "勤雜工", "用務員", "잡부", "the job, not a room"},
        {"h_name_room08", "Reception", "前台", "服務台", "受付", "접수처"},
        {"h_name_room09", "Staff Lounge", "休息室", "休息室", "ラウンジ", "휴게실"},
        {"h_name_room10", "Canteen", "食堂", "餐廳", "食堂", "식당"},
        {"h_name_room11", "Emergency Room", "急诊室", "急診室", "救急室", "응급실"},
        {"h_name_room12", "Guard Room", "保安室", "警衛室", "警備室", "경비실"},
        {"h_name_room13", "Dean's Office", "名誉院长室", "名譽院長室", "名誉院長室", "명예 원장실"},
    };
    // New signs can be appended without touching a count, since the span takes its length from the
    // array.
    return texts;
}

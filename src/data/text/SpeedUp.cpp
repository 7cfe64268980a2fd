// The page where the whole hospital can be put in a hurry.
#include "data/text/Texts.h"

// These are finished strings without placeholders. The five minutes in h_speedup_04 are part of
// the text in each language, so a different step needs five edits here.
std::span<const Text> SpeedUpTexts()
{
    // Static, since the span returned below points into this array and doesn't copy it.
    static constexpr Text texts[] = {
        {"h_speedup_01", "Speed Up", "加速", "加速", "加速", "가속"},
        {"h_speedup_02", "Faster treatment", "治疗加速", "治療加速", "治療スピードアップ", "치료 가속"},
        {
            "h_speedup_03",
            "Coffee for everybody! All treatments run faster.",
            "人人一杯咖啡！所有治疗都会加快。",
            "人人一杯咖啡！所有治療都會加快。",
            "全員にコーヒーを！すべての治療が速くなります。",
            "모두에게 커피를! 모든 치료가 빨라집니다.",
        },
        {"h_speedup_04", "+5 min", "+5分钟", "+5分鐘", "+5分", "+5분"},
        {"h_speedup_05", "Time left", "剩余时间", "剩餘時間", "残り時間", "남은 시간"},
    };
    return texts;
}

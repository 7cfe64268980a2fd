// The patients' verdict: a star for a praised hospital, lower fees for one that everybody complains about.
#include "data/text/Texts.h"

// The keys tell two stories in one row of numbers. 01 to 03 belong to the praised hospital: the
// star, the reason for the speed, and how long it lasts. 04 to 07 belong to the complaints: the
// title, the advice, the price of following it, and the button that declines.
std::span<const Text> PraiseTexts()
{
    // The one minute in h_haoping_03 and h_haoping_06 is written out in every language, with no
    // {0} to fill in. If that time changes in the game, ten strings have to change with it. The
    // same goes for the 100% in h_haoping_02. The color tag wraps just the time, so it sits in the
    // middle of some sentences and at the start of others.
    static constexpr Text texts[] = {
        {
            "h_haoping_01",
            "A star for the hospital!",
            "医院获得一颗星！",
            "醫院獲得一顆星！",
            "病院に星がつきました！",
            "병원이 별을 받았습니다!",
        },
        {
            "h_haoping_02",
            "100% praise! Everybody is so happy that diagnosis and cure run faster.",
            "好评度100%！大家心情好，诊断和治疗都更快了。",
            "好評度100%！大家心情好，診斷和治療都更快了。",
            "満足度100%！みんな上機嫌で、診断も治療も速くなります。",
            "만족도 100%! 모두 기분이 좋아 진단과 치료가 빨라집니다.",
        },
        {
            "h_haoping_03",
            "Faster for <color=#B96900>1 minute</color>",
            "加速<color=#B96900>1分钟</color>",
            "加速<color=#B96900>1分鐘</color>",
            "<color=#B96900>1分間</color>スピードアップ",
            "<color=#B96900>1분</color> 동안 가속",
        },
        {"h_haoping_04", "Complaints!", "病人投诉", "病人投訴", "患者の苦情", "환자들의 불만"},
        {
            "h_haoping_05",
            "Praise is very low. Lower the fees for a while to win the patients back.",
            "好评度太低了，暂时降低收费，把病人请回来吧。",
            "好評度太低了，暫時降低收費，把病人請回來吧。",
            "満足度がとても低いです。しばらく料金を下げて、患者を呼び戻しましょう。",
            "만족도가 너무 낮습니다. 잠시 진료비를 낮춰 환자들의 마음을 돌리세요.",
        },
        {
            "h_haoping_06",
            "Income is halved for <color=#B96900>1 minute</color>",
            "<color=#B96900>1分钟</color>内收入减半",
            "<color=#B96900>1分鐘</color>內收入減半",
            "<color=#B96900>1分間</color>、収入が半分になります",
            "<color=#B96900>1분</color> 동안 수입이 절반",
        },
        {"h_haoping_07", "Keep fees", "维持原价", "維持原價", "料金を維持", "진료비 유지"},
    };
    // The span covers the whole array, whatever its length, and stays valid because the array is
    // static.
    return texts;
}

// The visitors who drop in with a bonus: what they offer, how they say it, and the buttons below.
#include "data/text/Texts.h"

// The number at the end of a key ties the pieces of one offer together: h_eventname_02,
// h_eventdesc_02 and h_eventdesc2_02 are the title, the spoken line and the plain description of
// the double income. The buttons don't follow that count. There are six offers but five buttons,
// the poster is offer 06 and button 04, and button 05 is the refusal.
std::span<const Text> OfferTexts()
{
    // The strings fill Text by position: key, English, simplified Chinese, traditional Chinese,
    // Japanese, Korean, then the note. All are plain strings, so leaving out a translation still
    // compiles: the later ones move up one place, and a note would land in the Korean field. In
    // the h_eventdesc entries the note says who speaks. {0} has to stay in all five languages of
    // h_eventdesc2_02, 03 and 06. The radio presenter's line in h_eventdesc_06 spells out ten
    // patients instead, so it doesn't follow the number that fills h_eventdesc2_06.
    static constexpr Text texts[] = {
        {"h_timeturesure_01", "Claim", "领取", "領取", "受け取る", "받기", "the chest for staying in the game"},

        {"h_eventname_01", "Offline reward", "离线奖励", "離線獎勵", "お留守中の報酬", "오프라인 보상"},
        {"h_eventname_02", "Double your income", "双倍收入", "雙倍收入", "収入2倍", "수입 2배"},
        {"h_eventname_03", "New patient speed up", "病人加速到来", "病人加速到來", "患者が早く来る", "환자 방문 가속"},
        {"h_eventname_04", "Money rewards", "金币奖励", "金幣獎勵", "コインの報酬", "코인 보상"},
        {"h_eventname_05", "Diamond rewards", "钻石奖励", "鑽石獎勵", "ダイヤの報酬", "다이아 보상"},
        {"h_eventname_06", "Free poster", "免费宣传", "免費宣傳", "無料の宣伝", "무료 홍보"},

        {
            "h_eventdesc_01",
            "Director! There's extra money for the time you were away!",
            "院长！您不在的时候，还有一笔额外收入！",
            "院長！您不在的時候，還有一筆額外收入！",
            "院長！お留守の間に、追加の収入がありましたよ！",
            "원장님! 안 계신 동안 추가 수입이 있었어요!",
            "Mia",
        },
        {
            "h_eventdesc_02",
            "My friends pay double today. Shall I call them?",
            "今天我的朋友们都付双倍，要我叫他们来吗？",
            "今天我的朋友們都付雙倍，要我叫他們來嗎？",
            "今日は友人たちが倍払うそうです。呼びましょうか？",
            "오늘은 제 친구들이 두 배로 낸답니다. 부를까요?",
            "the gentleman with the top hat",
        },
        {
            "h_eventdesc_03",
            "Wow! The whole town is talking about us. Open the doors wide!",
            "哇！全城都在说我们，快把大门打开！",
            "哇！全城都在說我們，快把大門打開！",
            "わあ！町中でうわさですよ。扉を大きく開けましょう！",
            "와! 온 동네가 우리 얘기예요. 문을 활짝 열어요!",
            "Mia",
        },
        {
            "h_eventdesc_04",
            "You cured my snoring. My wife insists that I pay you.",
            "您治好了我的呼噜，我太太非要我来道谢。",
            "您治好了我的打呼，我太太非要我來道謝。",
            "いびきが治りました。妻がお礼をしろと聞かなくて。",
            "코골이가 나았습니다. 아내가 꼭 사례하라더군요.",
            "the old gentleman with the glasses",
        },
        {
            "h_eventdesc_05",
            "My crown is too heavy. Would you take a few diamonds?",
            "我的王冠太重了，您能收下几颗钻石吗？",
            "我的王冠太重了，您能收下幾顆鑽石嗎？",
            "冠が重すぎますの。ダイヤを少し、もらってくださる？",
            "왕관이 너무 무거워요. 다이아 몇 개만 받아 주실래요?",
            "the princess",
        },
        {
            "h_eventdesc_06",
            "One word on my show, and ten patients are at your door!",
            "我在节目里说一句，十位病人马上到！",
            "我在節目裡說一句，十位病人馬上到！",
            "私の番組でひと言いえば、患者さん十人が来ますよ！",
            "제 방송에서 한마디만 하면 환자 열 명이 바로 와요!",
            "the radio presenter",
        },

        {
            "h_eventdesc2_01",
            "An additional offline reward",
            "一份额外的离线奖励",
            "一份額外的離線獎勵",
            "お留守中の報酬をもう一度",
            "추가 오프라인 보상",
        },
        {
            "h_eventdesc2_02",
            "Cure revenue doubled for {0} minutes",
            "{0}分钟内治疗收入翻倍",
            "{0}分鐘內治療收入加倍",
            "{0}分間、治療の収入が2倍",
            "{0}분 동안 치료 수입 2배",
        },
        {
            "h_eventdesc2_03",
            "The speed at which patients are recruited doubles within {0} minutes",
            "{0}分钟内病人到来的速度翻倍",
            "{0}分鐘內病人到來的速度加倍",
            "{0}分間、患者が2倍の速さで来ます",
            "{0}분 동안 환자가 두 배로 빨리 옵니다",
        },
        {"h_eventdesc2_04", "Large monetary rewards", "大量金币奖励", "大量金幣獎勵", "たくさんのコイン", "코인 듬뿍"},
        {"h_eventdesc2_05", "Rare diamonds rewards", "珍贵的钻石奖励", "珍貴的鑽石獎勵", "貴重なダイヤ", "귀한 다이아"},
        {
            "h_eventdesc2_06",
            "Get {0} patients immediately",
            "立即迎来{0}位病人",
            "立即迎來{0}位病人",
            "すぐに患者が{0}人来ます",
            "환자 {0}명이 바로 옵니다",
        },

        {"h_eventbutton_01", "Claim Now", "立即领取", "立即領取", "今すぐ受け取る", "지금 받기"},
        {"h_eventbutton_02", "Double Now", "立即翻倍", "立即加倍", "今すぐ2倍", "지금 2배"},
        {"h_eventbutton_03", "Open Now", "立即开启", "立即開啟", "今すぐ始める", "지금 시작"},
        {"h_eventbutton_04", "Poster Now", "立即宣传", "立即宣傳", "今すぐ宣伝", "지금 홍보"},
        {"h_eventbutton_05", "No", "不了", "不了", "いいえ", "아니요"},
    };
    // The array turns into a span that knows its own length, so a new entry needs no count to be
    // changed. The span only points at the array, which is why the array is static: a plain local
    // one would be gone by the time InitData reads it.
    return texts;
}

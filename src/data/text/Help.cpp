// The help page: its title, then one piece of advice a row.
#include "data/text/Texts.h"

// Supplies the help page as one fixed table, in which each row carries a key and then five
// translations in the order English, Simplified Chinese, Traditional Chinese, Japanese, Korean.
// The first row is the heading and the ten after it are the advice, numbered in the order they
// stand. The caller gets a view of the static rows, not a copy, and may keep it for as long as the
// program runs.
std::span<const Text> HelpTexts()
{
    // These texts have no slots to fill, so figures are part of the wording: the 100%, the one
    // star and the one minute in h_help09 are written out in all five languages and must be
    // changed by hand in each. The percent sign there is plain text, which a printf-style format
    // string would take for the start of a conversion.
    static constexpr Text texts[] = {
        {"h_help01", "Help", "帮助", "幫助", "ヘルプ", "도움말"},
        {
            "h_help02",
            "Tap a room to hire staff and buy furniture.",
            "点击科室，雇用员工、购买家具。",
            "點擊科室，雇用員工、購買傢俱。",
            "部屋をタップして、スタッフを雇い、家具を買いましょう。",
            "시설을 눌러 직원을 고용하고 가구를 구입하세요.",
        },
        {
            "h_help03",
            "Pick up the coins that happy patients leave behind.",
            "别忘了捡起病人痊愈后留下的金币。",
            "別忘了撿起病人痊癒後留下的金幣。",
            "治った患者さんが残したコインを拾いましょう。",
            "다 나은 환자가 남긴 코인을 주우세요.",
        },
        {
            "h_help04",
            "Keep the floor clean: trash drives patients away.",
            "保持地面干净：垃圾会赶跑病人。",
            "保持地面乾淨：垃圾會趕跑病人。",
            "床は清潔に。ゴミがあると患者さんが帰ってしまいます。",
            "바닥을 깨끗하게! 쓰레기가 있으면 환자가 돌아갑니다.",
        },
        {
            "h_help05",
            "Repair broken machines before the line grows.",
            "趁队伍还没变长，快把坏掉的仪器修好。",
            "趁隊伍還沒變長，快把壞掉的儀器修好。",
            "列が伸びる前に、壊れた機器を修理しましょう。",
            "줄이 길어지기 전에 고장 난 기기를 고치세요.",
        },
        {
            "h_help06",
            "Ghosts, spies and the Grim Reaper hate to be tapped. Tap them!",
            "幽灵、商业间谍和死神最怕被点，见到就点！",
            "幽靈、商業間諜和死神最怕被點，看到就點！",
            "おばけもスパイも死神もタップが苦手です。どんどんタップしましょう！",
            "유령과 스파이, 저승사자는 누르는 걸 싫어합니다. 마구 누르세요!",
        },
        {
            "h_help07",
            "Missions earn points, and enough points open a chest. Trophies pay, too.",
            "完成任务可得积分，积分够了就能打开宝箱。成就也有奖励。",
            "完成任務可得積分，積分夠了就能打開寶箱。成就也有獎勵。",
            "クエストでポイントをためると、宝箱が開きます。トロフィーにも報酬があります。",
            "미션으로 포인트를 모으면 보물상자가 열립니다. 업적에도 보상이 있습니다.",
        },
        {
            "h_help08",
            "Spend diamonds on the dean: he speeds up every cure.",
            "把钻石花在名誉院长身上：他能让全院治疗加快。",
            "把鑽石花在名譽院長身上：他能讓全院治療加快。",
            "ダイヤは名誉院長に使いましょう。すべての治療が速くなります。",
            "다이아는 명예 원장에게 쓰세요. 모든 치료가 빨라집니다.",
        },
        {
            "h_help09",
            "Praise at 100% earns the hospital a star and a minute of faster cures.",
            "好评度达到100%，医院会得到一颗星和一分钟加速。",
            "好評度達到100%，醫院會得到一顆星和一分鐘加速。",
            "満足度が100%になると、星1つと1分間の加速がもらえます。",
            "만족도가 100%가 되면 별 하나와 1분 가속을 받습니다.",
        },
        {
            "h_help10",
            "The hospital earns money while you are away, too.",
            "您不在的时候，医院也会赚钱。",
            "您不在的時候，醫院也會賺錢。",
            "お留守の間も、病院はコインを稼ぎます。",
            "자리를 비우셔도 병원은 코인을 법니다.",
        },
        {
            "h_help11",
            "Still lost? Mia knows everything. Almost everything.",
            "还是不明白？问米娅，她什么都知道。几乎什么都知道。",
            "還是不明白？問米婭，她什麼都知道。幾乎什麼都知道。",
            "まだお困りですか？ミアが何でも知っています。だいたい何でも。",
            "아직 모르시겠어요? 미아가 다 알고 있습니다. 거의 다요.",
        },
    };
    // The length is taken from the array, 11 rows now, and a twelfth would be included by itself.
    return texts;
}

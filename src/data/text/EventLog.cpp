// The hospital's newspaper: who did what, who got away with it, and who threw what on the floor.
#include "data/text/Texts.h"

// Hands out a read-only table of the hospital's news, with one row a text: first the key, then the
// same text in English, Simplified Chinese, Traditional Chinese, Japanese and Korean. Titles and
// descriptions are separate rows tied together only by the number at the end of their keys, so
// h_info_title05 heads the upgrade that h_info_desc05 tells in full. h_info_title00 names the
// whole page and has no description. Nothing is filled in or chosen here: numbered slots and
// colour tags leave the function just as they are written, and each call gives a view of the same
// rows.
std::span<const Text> EventLogTexts()
{
    // The place in a row decides the language, and since all six entries are plain string
    // literals, two swapped translations would go unnoticed by the compiler. The slots belong to
    // the key: h_info_desc04 needs two values, {0} for what was unlocked and {1} for what can now
    // be healed, while h_info_desc01 needs one and h_info_desc09 none. Among the titles only
    // h_info_title04 has a slot. A new slot therefore needs a value from whoever fills in the
    // text. Colour tags stand in pairs around a slot, or around fixed words as in h_info_desc10,
    // and must stay closed in every language.
    static constexpr Text texts[] = {
        {"h_info_title00", "Hospital news", "医院动态", "醫院動態", "病院ニュース", "병원 소식"},
        {"h_info_title01", "All clean", "打扫卫生", "打掃環境", "お掃除", "청소 완료"},
        {"h_info_title02", "Repaired", "维修仪器", "維修儀器", "機器の修理", "기기 수리"},
        {"h_info_title03", "Ghost caught", "捉住幽灵", "捉住幽靈", "おばけ退治", "유령 퇴치"},
        {
            "h_info_title04",
            "<color=#8e44ad>{0}</color> is now open!",
            "<color=#8e44ad>{0}</color>正式开放了！",
            "<color=#8e44ad>{0}</color>正式開放了！",
            "<color=#8e44ad>{0}</color>がオープンしました！",
            "<color=#8e44ad>{0}</color>의 문을 열었습니다!",
        },
        {"h_info_title05", "Upgraded", "科室升级", "科室升級", "アップグレード", "업그레이드"},
        {"h_info_title06", "Rare patient", "稀有病人", "稀有病人", "めずらしい患者", "희귀 환자"},
        {"h_info_title07", "Medical accident", "医疗事故", "醫療事故", "医療事故", "의료 사고"},
        {"h_info_title08", "Treatment failed", "治疗失败", "治療失敗", "治療の失敗", "치료 실패"},
        {"h_info_title09", "Litter", "乱扔垃圾", "亂丟垃圾", "ポイ捨て", "쓰레기 투기"},
        {"h_info_title10", "Illegal parking", "违章停车", "違規停車", "違法駐車", "불법 주차"},

        {
            "h_info_desc01",
            "<color=#8e44ad>{0}</color>, the handyman, cleaned up the rubbish in the hospital and it became cleaner",
            "勤杂工<color=#8e44ad>{0}</color>清扫了垃圾，医院更干净了",
            "勤雜工<color=#8e44ad>{0}</color>清掃了垃圾，醫院更乾淨了",
            "用務員の<color=#8e44ad>{0}</color>がゴミを片づけ、病院がきれいになりました",
            "잡부 <color=#8e44ad>{0}</color> 님이 쓰레기를 치워 병원이 깨끗해졌습니다",
        },
        {
            "h_info_desc02",
            "<color=#8e44ad>{0}</color>, the handyman, repaired <color=#8e44ad>{1}</color>'s instruments and <color=#8e44ad>{2}</color> could continue to work",
            "勤杂工<color=#8e44ad>{0}</color>维修了<color=#8e44ad>{1}</color>的仪器，<color=#8e44ad>{2}</color>可以继续工作了",
            "勤雜工<color=#8e44ad>{0}</color>維修了<color=#8e44ad>{1}</color>的儀器，<color=#8e44ad>{2}</color>可以繼續工作了",
            "用務員は<color=#8e44ad>{0}</color>計器を修理し、<color=#8e44ad>{1}</color>計器を修理し、<color=#8e44ad>{2}</color>仕事を続けることができるようになった",
            "잡부 <color=#8e44ad>{0}</color> 가 <color=#8e44ad>{1}</color>의 기기를 수리하면 <color=#8e44ad>{2}</color>는 계속 작업을 할 수 있다",
        },
        {
            "h_info_desc03",
            "<color=#8e44ad>{0}</color>, the handyman, succeeded in catching the ghost and the hospital became peaceful",
            "勤杂工<color=#8e44ad>{0}</color>捉住了幽灵，医院恢复了平静",
            "勤雜工<color=#8e44ad>{0}</color>捉住了幽靈，醫院恢復了平靜",
            "用務員の<color=#8e44ad>{0}</color>がおばけをつかまえ、病院に平和が戻りました",
            "잡부 <color=#8e44ad>{0}</color> 님이 유령을 잡아 병원이 평화로워졌습니다",
        },
        {
            "h_info_desc04",
            "You unlocked <color=#8e44ad>{0}</color> and can now heal <color=#8e44ad>{1}</color>!",
            "您解锁了<color=#8e44ad>{0}</color>，现在可以治疗<color=#8e44ad>{1}</color>了！",
            "您解鎖了<color=#8e44ad>{0}</color>，現在可以治療<color=#8e44ad>{1}</color>了！",
            "<color=#8e44ad>{0}</color>を開放しました。これで<color=#8e44ad>{1}</color>を治せます！",
            "<color=#8e44ad>{0}</color> 개방! 이제 <color=#8e44ad>{1}</color> 치료가 가능합니다!",
        },
        {
            "h_info_desc05",
            "You have upgraded <color=#8e44ad>{0}</color>'s <color=#8e44ad>{1}</color>, which makes it more efficient!",
            "您升级了<color=#8e44ad>{0}</color>的<color=#8e44ad>{1}</color>，效率更高了！",
            "您升級了<color=#8e44ad>{0}</color>的<color=#8e44ad>{1}</color>，效率更高了！",
            "<color=#8e44ad>{0}</color>の<color=#8e44ad>{1}</color>をアップグレードして、効率が上がりました！",
            "<color=#8e44ad>{0}</color>의 <color=#8e44ad>{1}</color> 업그레이드로 효율이 높아졌습니다!",
        },
        {
            "h_info_desc06",
            "Wow, a rare patient has come to the <color=#8e44ad>{0}</color>!",
            "哇，<color=#8e44ad>{0}</color>来了一位稀有病人！",
            "哇，<color=#8e44ad>{0}</color>來了一位稀有病人！",
            "わあ、<color=#8e44ad>{0}</color>にめずらしい患者が来ました！",
            "와, <color=#8e44ad>{0}</color>에 희귀 환자가 왔습니다!",
        },
        {
            "h_info_desc07",
            "<color=#8e44ad>{0}</color>'s doctor, <color=#8e44ad>{1}</color>, mistakenly treats a patient to death",
            "<color=#8e44ad>{0}</color>的医生<color=#8e44ad>{1}</color>治疗失误，病人不幸去世了",
            "<color=#8e44ad>{0}</color>的醫生<color=#8e44ad>{1}</color>治療失誤，病人不幸去世了",
            "<color=#8e44ad>{0}</color>の<color=#8e44ad>{1}</color>医師が治療を誤り、患者が天に召されました",
            "<color=#8e44ad>{0}</color>의 의사 <color=#8e44ad>{1}</color> 님의 실수로 환자가 세상을 떠났습니다",
        },
        {
            "h_info_desc08",
            "<color=#8e44ad>{0}</color>'s doctor, <color=#8e44ad>{1}</color>, misjudges and fails to cure the patient",
            "<color=#8e44ad>{0}</color>的医生<color=#8e44ad>{1}</color>判断失误，没能治好病人",
            "<color=#8e44ad>{0}</color>的醫生<color=#8e44ad>{1}</color>判斷失誤，沒能治好病人",
            "<color=#8e44ad>{0}</color>の<color=#8e44ad>{1}</color>医師が診断を誤り、患者は治りませんでした",
            "<color=#8e44ad>{0}</color>의 의사 <color=#8e44ad>{1}</color> 님의 오진으로 환자가 낫지 않았습니다",
        },
        {
            "h_info_desc09",
            "There was a patient who did not pay attention to hygiene and threw litter  in the hospital",
            "有位病人不讲卫生，在医院里乱扔垃圾",
            "有位病人不講衛生，在醫院裡亂丟垃圾",
            "お行儀の悪い患者が、院内でゴミをポイ捨てしました",
            "어떤 환자가 병원 안에 쓰레기를 함부로 버렸습니다",
        },
        {
            "h_info_desc10",
            "<color=#8e44ad>parking lot </color>there is an illegal car. Go and get rid of him",
            "<color=#8e44ad>停车场</color>有违停车辆，快去赶走它",
            "<color=#8e44ad>停車場</color>有違停車輛，快去趕走它",
            "<color=#8e44ad>駐車場</color>に違法駐車の車があります。追い払いましょう",
            "<color=#8e44ad>주차장</color>에 불법 주차 차량이 있습니다. 쫓아내세요",
        },
    };
    // The view holds only a pointer and a length, so the rows have to outlive the call. They do
    // because the array is static; as an ordinary local it would be gone on return and the view
    // would dangle. Being constexpr, it is also ready before any code runs, even for a caller that
    // builds its own static data. The length comes from the array itself, 21 rows here (11 titles
    // and 10 descriptions), so a new row is counted without a number to keep in step.
    return texts;
}

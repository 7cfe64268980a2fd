/*
 * Fills the table from clip names to the animators' numbers. Clips are listed in runs, and a
 * clip's number follows from its place in the run, so inserting, removing or moving one changes
 * the number of every clip after it in that run. New clips therefore belong at the end of a run,
 * unless the animators change too.
 */
#include "data/AnimationEventParameterConfig.h"

#include <initializer_list>

// clang-format off

namespace Config
{
// The names are the keys and differ throughout, but the numbers repeat between figures: 0 belongs
// to the first clip of four runs. A number alone doesn't tell the clip.
void AnimationEventParameterConfig::InitData()
{
    // Each clip has the next number.
    const auto add = [&](int number, std::initializer_list<const char*> clips)
    {
        // The start is passed by value, so each run counts for itself, and a clip gets the number
        // before it is raised: three clips from 0 get 0, 1 and 2.
        for (const char* clip : clips)
            AllData.Add(clip, {number++});
    };

    // People
    add(1, {"Npc_02_Idle"});
    // Shares 1 with the idle clip above, as the two walks below share 2. Separate calls are
    // needed, since clips in one call get different numbers.
    add(1, {"Npc_idle"});
    add(2, {"Npc_02_Walk"});
    add(2, {"Npc_walk"});
    // The number before each row is that of its first clip and is kept by hand: the row at 9 has
    // five clips, so the next starts at 14. The last clip gets 104.
    add(3, {
        /*   3 */ "Npc_02_BuNaiFan", "Npc_02_DaHaQian", "Npc_02_DaXiao", "Npc_02_NaoTou", "Npc_02_XiaYiTiao", "Npc_02_XingFen",
        /*   9 */ "Npc_02_YiHuo", "Npc_02_Zuo", "Npc_02_ErLangTui", "Npc_02_MaiYinLiao", "Npc_02_HeYinLiao",
        /*  14 */ "Npc_02_RengYinLiao", "Npc_02_MoFang_Idle", "Npc_02_QiongBi_Idle", "Npc_02_MoFang_Walk", "Npc_02_QiongBi_Walk",
        /*  19 */ "Npc_02_DaTouIdle", "Npc_02_ShouJiIdle", "Npc_02_DaTouWalk", "Npc_02_ShouJiWalk", "Npc_02_LiaoTian",
        /*  24 */ "Npc_02_DaTou_ZhiLiao", "Npc_02_QiongBi_ZhiLiao", "Npc_02_ShouJi_ZhiLiao", "Npc_02_MoFang_ZhiLiao",
        /*  28 */ "Npc_02_CosPlay_ZhiLiao", "Npc_02_CosPlay_01", "Npc_02_CosPlay_02", "Npc_02_TuiMen", "Npc_02_GuanMen",
        /*  33 */ "Npc_02_MaTong", "Npc_02_Run", "Npc_02_Kiss", "Npc_QingWa_Idle", "Npc_QingWa_Walk", "Npc_02_SangShi_Idle",
        /*  39 */ "Npc_02_SangShi_Walk", "Npc_02_SangShi_Talk", "Npc_02_XiShou", "Npc_02_BaoJie_Ca", "Npc_02_BaoJie_Na",
        /*  44 */ "Npc_02_BaoJie_Huan", "Npc_02_BaoJie_SaoDi", "Npc_02_NiaoNiao", "Npc_02_HeShui", "Npc_02_XiuLi",
        /*  49 */ "Npc_02_KouDai_Fang", "Npc_02_KouDai_Na", "Npc_02_BiJiBen", "Npc_02_KangFuWalk", "Npc_02_Sleep_Base",
        /*  54 */ "Npc_02_Sleep_Pose01", "Npc_02_Sleep_Pose02", "Npc_02_Sleep_Pose03", "Npc_02_Sleep_Turn01",
        /*  58 */ "Npc_02_Sleep_Turn02", "Npc_02_Sleep_Side", "Npc_02_Die", "Npc_QingWa_Die", "Npc_02_BaoJie_QuGui",
        /*  63 */ "Npc_02_CaoZuoTai", "Npc_02_BaoTou", "Npc_02_BeiYaJie", "Npc_02_ChaoJia", "Npc_02_AiDa_Jiao",
        /*  68 */ "Npc_02_DaJia_Jiao", "Npc_02_AiDa_Quan", "Npc_02_DaJia_Quan", "Npc_02_YaJie", "Npc_02_TeGong_DaDianHua",
        /*  73 */ "Npc_02_TeGong_GuanCha", "Npc_02_TeGong_QiaoDa", "Npc_02_TeGong_QuanShuo", "Npc_02_TeGong_Walk",
        /*  77 */ "Npc_02_TuiChe_01", "Npc_02_TuiChe_02", "Npc_02_DaZhen_Idle", "Npc_02_DaZhen_Walk", "Npc_02_DaZhen_DaZhen",
        /*  82 */ "Npc_02_ChuChan", "Npc_02_ChuChan_ChanDou", "Npc_02_CaHan", "Npc_02_CaZhuoZi", "Npc_02_DuanCai",
        /*  87 */ "Npc_02_FangCai", "Npc_02_PengRen", "Npc_02_Zuo_ChiFan", "Npc_02_Zuo_DaHaQian", "Npc_02_Zuo_DaXiao",
        /*  92 */ "Npc_02_Zuo_DaYouXi", "Npc_02_Zuo_NaHan", "Npc_02_DaoQian", "Npc_02_YuanZhang_DaDianHua",
        /*  96 */ "Npc_02_YuanZhang_KanShu", "Npc_02_YuanZhang_XunChi", "Npc_02_TeGong_ShouJi", "Npc_02_TeGong_Run",
        /* 100 */ "Npc_02_JieDai", "Npc_02_Zuo_JiLu", "Npc_02_Zuo_LiaoTian", "Npc_02_Zuo_SiKao", "Npc_02_JiangShiWalk",
    });

    // The death figure, the ghost, the injector and the hammer count for themselves.
    add(0, {"Npc_SiShen_IdleWalk", "Npc_SiShen_Attack", "Npc_SiShen_DaXiao", "Npc_SiShen_ChuXian", "Npc_SiShen_XiaoShi"});
    // Runs from 0 for Idle to 8 for QingXing; the line break doesn't restart the count.
    add(0, {"Npc_GuiHun_Idle", "Npc_GuiHun_Walk", "Npc_GuiHun_Scare", "Npc_GuiHun_Laugh", "Npc_GuiHun_Run", "Npc_GuiHun_Die",
            "Npc_GuiHun_ShouJi", "Npc_GuiHun_XuanYun", "Npc_GuiHun_QingXing"});
    add(0, {"ZhenGuan_Idle", "ZhenGuan_Attack", "ZhenGuan_Over"});
    add(0, {"QiChui"});
}
} // namespace Config

// The numbers behind the game's rules. Chances are in percent, times in seconds, unless a line says otherwise.
#pragma once

#include <array>

namespace Config
{
struct GlobalConfig
{
    static const GlobalConfig& getInstace()
    {
        static const GlobalConfig constants;
        return constants;
    }

    // Trash
    int Unlock_trash = 1;             // cure departments that must be open before anything is dropped
    float Trash_rate = 0.25f;         // chance of a drop, as a fraction
    float Patient_leave_rate = 0.03f; // chance to leave after the reception, as a fraction for each piece lying about
    int Trash_limit = 8;

    // Where a character's model has its hands and its back
    const char* RoleLeftHandPath = "Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1/Bip001 Neck/"
                                   "Bip001 L Clavicle/Bip001 L UpperArm/Bip001 L Forearm/Bip001 L Hand";
    const char* RoleRightHandPath = "Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1/Bip001 Neck/"
                                    "Bip001 R Clavicle/Bip001 R UpperArm/Bip001 R Forearm/Bip001 R Hand";
    const char* RoleSpinePath = "Bip001/Bip001 Pelvis/Bip001 Spine";

    // Praise, 0 to 10000
    int Comment_reduce_offlinetime = 20;    // minutes away for each loss
    int Comment_reduce_offlinemount = -100; // the loss
    int Comment_reduce_offlinelimit = 5000; // it never takes praise below this
    int Comment_cure_failrate = 6;          // chance that a cure fails
    int Comment_cure_deathrate = 60;        // chance that a failed cure kills
    int Comment_cure_failreduce = -600;
    int Comment_cure_deathreduce = -1000;
    int Comment_cure_successplus = 100;
    int Comment_action_talk_plusrate = 2; // chance of praise after a small talk
    int Comment_action_talk_plusmount = 100;
    int Comment_action_drink_plusrate = 2; // after a drink from the machine
    int Comment_action_drink_plusmount = 100;
    int Comment_action_sit_plusrate = 2; // on getting up from a seat
    int Comment_action_sit_plusmount = 100;
    int Comment_action_toilet_plusrate = 2; // after the toilet
    int Comment_action_toilet_plusmount = 100;
    int Comment_action_reducerate = 3; // chance of blame for a place far back in a queue
    int Comment_action_reducemount = -100;

    // Hygiene, 0 to 10000
    int Hygienism_reduce_offlinetime = 10; // minutes away for each loss
    int Hygienism_reduce_offlinemount = -100;
    int Hygienism_reduce_offlinelimit = 5000;
    int Hygienism_trash_reducemount = -800;     // when something is dropped
    int Hygienism_trash_reducetime = 20;        // between two losses while trash lies, a second less for each piece
    int Hygienism_trash_reducetimemount = -200; // each such loss
    int Hygienism_trash_clean = 800;            // when a piece is swept up
    int Hygienism_trash_actionmount = 200;      // when a cleaner has wiped
    int Hygienism_comment_goodlimit = 8000;     // from here on, praise for a cure may double
    int Hygienism_comment_goodmount = 5;        // the chance of that
    int Hygienism_comment_badlimit = 3000;      // from here down, a cure may bring blame instead
    int Hygienism_comment_badmount = -200;      // that blame
    int Hygienism_comment_badrate = 15;         // the chance of it

    // Departments, desks, cures
    int Department_Error = 2;                    // chance of a breakdown after a cure
    float Department_Fix_Time = 60;              // for one cleaner; two take half
    int Department_comment_reduce = -100;        // blame for patients waiting before a broken device
    int Department_leaptime = 5;                 // between two such losses
    int CD_poster = 9;                           // between two patients
    int CD_admit = 3;                            // at the reception
    int CD_diagnose = 3;                         // talk with the doctor
    int CD_cure = 5;                             // treatment
    int Guide_DepartmentError_PatientCount = 25; // cures before the first breakdown
    int Machine_income = 10;                     // coins for a drink

    // Cars that park where they must not
    int Car_cd = 10;        // cures between two of them
    float Car_money = 1.5f; // gold for one, times the average pay of a cure
    const char* CarWheelPath = "Wheel_FR,Wheel_FL,Wheel_BR,Wheel_BL";
    int Car_limit = 5;

    // Ghosts
    int Ghost_cd = 3;       // between two scares
    int Ghost_guidecd = 30; // cures before the first death
    int Ghost_dizzy_time = 2;
    int Ghost_inv_time = 5; // flashing after it came to

    // The spy
    int Spy_rate = 2;            // chance to come, and with hygiene and praise
    int Spy_clean_baserate = 50; // above these, in hundreds,
    int Spy_comment_baserate = 50;
    int Spy_standard_mount = 10;        // for each step of so many hundreds
    int Spy_each_rate = 1;              // so much more
    int Spy_destroy_trash_weight = 500; // how often it drops trash,
    int Spy_destroy_hit_weight = 50;    // wrecks a device,
    int Spy_destroy_talk_weight = 300;  // talks a patient out of waiting
    int Spy_time = 120;                 // before the next one
    int Spy_limit = 1;
    int Spy_destroy_limit = 8; // tricks of one visit

    // The death figure
    int Death_rate = 3;            // chance to come, and
    int Death_standard_mount = 10; // for so many patients in the house
    int Death_each_rate = 1;       // so much more
    int Death_kill_time = 10;
    int Death_kill_limit = 3;
    int Death_time = 120; // before the next one
    int Death_limit = 1;

    // Casualty, dining room, lounge
    int Emer_Guide = 3;   // cures before the casualty department is pointed out
    int Emer_CD = 12;     // between two ambulances
    int Emer_cure_cd = 5; // treatment
    int Dining_cookingcd = 4;
    int Dining_eatcd = 4;
    int Rest_roomlimit = 4;
    float Rest_CD = 10;
    int Rest_enery_cure = 5; // energy for each treatment, ghost, piece of trash, meal cooked, meal served
    int Rest_enery_ghost = 10;
    int Rest_enery_trash = 10;
    int Rest_enery_cook = 5;
    int Rest_enery_serve = 5;
    int Rest_reduce_ghost = 70;    // what a scare takes from the mood bar
    int Rest_recovery_toilet = 70; // what the toilet adds to the hygiene bar
    int RestAddComment = 30;       // praise after a rest
    int RestAddMoney = 200;        // coins after a rest
    float RestAddMoneyProbability = 30;

    // Signs over the gates; each has one object ending in "_cn" and one in "_en"
    std::array<const char*, 2> Gates_title_node = {"damen02_logo", "Emergency_damen"};

    // Departments that must be open, and cures done, before the spy and the death figure come
    int Unlock_spy_department = 7;
    int Unlock_spy_cure = 5;
    int Unlock_death_department = 8;
    int Unlock_death_cure = 5;

    // No rule asks for the numbers below.
    int GetOffLineConsumeDiamond = 5;
    int SpinConsumeDiamond = 5;
    float FreeUpGradeGunTime = 120;
    float WaitingUITime = 5;
    int Score_Level = 7;
    int Score_SpacingLevel = 5;
    std::array<int, 4> Score_Award = {100000, 0, 15, 2};
    int StartInterstitialAdLevel = 10;
    int StartInterstitialAdLevel_trad = 10;
    int StartInterstitialAdLevel_jp = 20;
    int StartInterstitialAdLevel_kr = 20;
    int SpaceInterstitialAdLevel = 5;
    int SpaceInterstitialAdLevel_trad = 5;
    int SpaceInterstitialAdLevel_jp = 5;
    int SpaceInterstitialAdLevel_kr = 5;
    std::array<const char*, 2> SpaceProtection = {"jp", "kr"};
    int SpaceProtectionCloseLevel = 11;
    int Present_Startlevel = 10;
    int Present_leaplevel = 7;
    int Present_boughtlevel = 50;
    int SpaceShopAdLevel = 10;
    int SpaceShopAdLevel_trad = 10;
    int SpaceShopAdLevel_jp = 10;
    int SpaceShopAdLevel_kr = 10;
    int Present_first = 3;
    int Present_value_missionfirst = 10;
    int Present_value_combinefirst = 10;
    int Present_value_missionleap = 20;
    int Present_value_combineleap = 5;
    int Battlepass_expprice = 10;
    int Battlepass_timelimit = 672;
    int battlepass_activelevel = 5;
    int cat_diamond_level = 20;
    int cat_diamond_max = 200;
    int Trash_offline_begin = 5;
    int Trash_offline_hour = 1;
    int Comment_basicmount = 5000;
    int Comment_broken_redecetime = 5;
    int Comment_broken_redecemount = -100;
    int Hygienism_basicmount = 5000;
    int Hygienism_trash_reducetime_mountchange = -2;
    int Car_Guide = 8;
    int Spy_destroy_time = 12;
    int Emer_cure_earning = 1;
    int Dining_earning = 100;
    int Rest_enery_patrol = 10;
    int Fight_rate = 3;
    int Fight_argue_time = 5;
    int Fight_punch_turn = 5;
    int Fight_dead_rate = 50;
    int Fight_secure_interupt_punchrate = 10;
    int Guide_ward_cure = 35;
};
} // namespace Config

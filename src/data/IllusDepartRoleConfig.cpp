/*
 * Builds the table that says which figure and which device belong on the small stage of each
 * department. A row holds at most one of each, so a department that shows more takes several rows
 * of the same type, with a placeholder on the side that is not needed. Keys count up from 100 in
 * the order of listing and say nothing about the department, so whoever wants a whole stage must
 * gather the rows by type.
 */
#include "data/DepartmentConfig.h"

#include "base/GameEnums.h"

// clang-format off

namespace Config
{
using enum DepartmentType;

// RoleType gets only a short alias because it shares names such as Reception with DepartmentType.
// Bringing its names in here would hide the department's, and a bare Reception would then be the
// role.
void IllusDepartRoleConfig::InitData()
{
    using enum RoleAnimatorState;
    using Role = RoleType;
    struct Figure
    {
        Role role;
        // Only has a meaning together with role: 250 serves as nurse, receptionist and casualty
        // nurse alike, while the patients used here have keys from 100011 up.
        int id; // key of the patient or staff member
        std::vector<float> position;
        float scale;
        std::vector<int> direction;
        RoleAnimatorState action;
    };
    struct Device
    {
        std::vector<float> position;
        float scale;
        std::vector<int> direction;
    };
    // Position and direction hold a single 0 here, not three numbers, so a reader must check the
    // role before asking for y or z. The same goes for the vectors of the empty device below.
    const Figure nobody{Role::Unkonwn, -1, {0}, 0, {0}, Ani_Move};
    const Device nothing{{0}, 0, {0}};

    int key = 100;
    // Flattens figure and device into one row. key++ hands over the old value, so Poor gets 100
    // and Phone 101. The braces in the calls make temporaries that end with the call, but the
    // cell's vectors are copies.
    const auto add = [&](DepartmentType department, const char* name, const Figure& who, const Device& what)
    {
        Add(key++, {int(department), name, int(who.role), who.id, who.position, who.scale, who.direction, int(who.action),
                    what.position, what.scale, what.direction});
    };
    // The decimals are doubles going into vectors of float, which braces allow only for constants;
    // a computed double would need a cast.
    add(Poor, "装穷科", {Role::Patient, 100018, {0.66, 0.7, 0.68}, 2, {0, 0, 0}, Ani_Cure},
        {{1.75, 0.35, -0.45}, 1, {180, 180, 180}});
    add(Phone, "手机分离", {Role::Patient, 100020, {-0.16, 0.45, 1.13}, 2.5, {0, 180, 0}, Ani_Cure},
        {{0.3, 0.35, 0}, 1, {180, 180, 180}});
    add(OCD, "强迫症", {Role::Patient, 100022, {0, 0, 0}, 2, {0, 0, 0}, Ani_Cure},
        {{0, 0.35, 0}, 1, {180, 180, 180}});
    add(CosPlay, "CosPlay", {Role::Patient, 100024, {-0.16, 0.45, 1.13}, 2.5, {0, 180, 0}, Ani_Cure},
        {{0.3, 0.35, 0}, 1, {180, 180, 180}});
    add(BigHead, "大头科", {Role::Patient, 100026, {-0.28, 0.56, 0.7}, 2.5, {0, 90, 0}, Ani_Cure},
        {{0.5, 0.35, 0.3}, 1.3, {180, 180, 180}});
    add(Frog, "青蛙", {Role::Patient, 100030, {0.54, 0.53, 1.81}, 2, {0, 180, 0}, Ani_Cure},
        {{0.49, 0.35, 1}, 1.2, {180, 180, 180}});
    add(Zombie, "僵尸病", {Role::Patient, 100041, {0.12, 0.41, -1.18}, 2.5, {0, 0, 0}, Ani_Cure},
        {{0.21, 0.35, 0.65}, 1.3, {180, 180, 180}});
    add(Recovery, "康复中心", {Role::Patient, 100017, {0.56, 0.66, 0.75}, 3, {0, 180, 0}, Ani_Run},
        {{0.52, 0.41, 0.49}, 1.5, {180, 180, 180}});
    add(Ward, "病房", {Role::Patient, 100016, {0.54, 0.77, 0.7}, 2.3, {0, 0, 0}, Ani_Sleep},
        {{0.45, 0.35, 0.64}, 1.5, {0, 270, 0}});
    add(Pharmacy, "药店", {Role::Nurse, 250, {0, 0, 0}, 2, {0, 180, 0}, Ani_Take},
        {{0, 0.35, -0.66}, 1, {180, 180, 180}});
    // A second device without a figure of its own: rows 109 and 110 together make up the pharmacy.
    add(Pharmacy, "药店", nobody, {{0, 0.35, 1.1}, 1, {180, 180, 180}});
    add(ToolRoom, "工具间", {Role::Cleaners, 200, {0.62, 0.15, 1.1}, 2, {0, 180, 0}, Ani_Take},
        {{0.56, 0.35, 0.28}, 1.3, {0, 90, 0}});
    add(ToolRoom, "工具间", nobody, {{-0.85, 0.35, 1.82}, 1.3, {0, 0, 0}});
    add(ToolRoom, "工具间", nobody, {{2.77, 0.35, 1.22}, 1.3, {0, 0, 0}});
    add(Toilet, "洗手间", {Role::Patient, 100011, {0.76, 0.74, 1.53}, 2.5, {0, 90, 0}, Ani_Toilet},
        {{1.08, 0.35, 1.04}, 1.8, {0, 0, 0}});
    add(Lounge, "休息室", {Role::Nurse, 250, {-0.88, -0.3, -0.28}, 2, {0, 90, 0}, Ani_PlayGame},
        {{0, 0, 0}, 1.4, {0, -180, 0}});
    add(Dining, "食堂", {Role::Cook, 370, {2.14, 0.1, -0.7}, 2, {0, 0, 0}, Ani_Cooking},
        {{0, 0, -1.7}, 1, {0, 0, 0}});
    add(Dining, "食堂", nobody, {{0, 0, 0}, 1, {0, 0, 0}});
    add(Dining, "食堂", nobody, {{0, 0, 1.6}, 1, {0, 0, 0}});
    add(Casualty, "急诊", {Role::CasualtyNurse, 250, {-1.17, 0.1, -0.1}, 2, {0, 90, 0}, Ani_Cure},
        {{0, 0, 0}, 1, {0, 0, 0}});
    // Rows 119 to 121 give this stage two figures and three devices.
    add(Casualty, "急诊", {Role::Patient, 100017, {0.095, 0.035, 0.13}, 2, {0, 0, 0}, Ani_BaseSleep},
        {{1.26, 0.35, -0.454}, 1, {0, 0, 0}});
    add(Casualty, "急诊", nobody, {{-2.38, 0.35, 0.42}, 1, {0, 180, 0}});
    add(Reception, "前台", {Role::Reception, 250, {0, 0, 0}, 1.8, {0, 90, 0}, Ani_Talk},
        {{0, 0, 0}, 0.7, {0, 0, 0}});
    // Shares the device of the row before. The two figures stand at x 0 and 2, turned 90 and 270
    // degrees, half a circle apart.
    add(Reception, "前台", {Role::Patient, 100017, {2, 0, 0}, 1.8, {0, 270, 0}, Ani_Talk}, nothing);
    add(DeanOffice, "院长室", {Role::Dean, 430, {0, -0.2, 0}, 2, {0, 0, 0}, Ani_Shout},
        {{0, 0, 0}, 1.4, {0, 90, 0}});
    add(DeanOffice, "院长室", {Role::Nurse, 250, {0, 0, 2}, 2, {0, 180, 0}, Ani_Daoqian}, nothing);
    // The last key is 126; rows added after this one leave the others' keys as they are.
    add(GuardRoom, "保安室", {Role::Nurse, 472, {1.3, 0, 1.3}, 2, {0, -135, 0}, Ani_Impatient},
        {{0, 0, 0}, 1, {0, -45, 0}});
}
} // namespace Config

// The enumerations that table rows and asset files name.
#pragma once

#include "base/NamedEnum.h"

#define DEPARTMENT_TYPES(X)                                                                                                       \
    X(Poor, 1) X(Phone, 2) X(OCD, 3) X(CosPlay, 4) X(BigHead, 5) X(GreenHat, 6) X(Frog, 7) X(Zombie, 8)                           \
    X(Reception, 20) X(Recovery, 30) X(Ward, 31) X(Pharmacy, 32)                                                                  \
    X(ToolRoom, 50) X(Toilet, 51) X(Lounge, 52) X(Dining, 53) X(Casualty, 54) X(GuardRoom, 55) X(DeanOffice, 99)

// What every purchase adds to: the kinds of bonus.
#define POWER_UP_TYPES(X)                                                                                                         \
    X(Null, -1) X(AddHappy, 1) X(AddCureSpeed, 2) X(AddDepartmentPay, 3) X(AddAllDepartmentPay, 4) X(SubtractFail, 5)             \
    X(AddClean, 6) X(SubtractDeviceError, 7) X(AddMachinePay, 8) X(AddRoleSpeed, 9) X(AddTriageSpeed, 10) X(SubtractTrash, 11)    \
    X(SubtractTrashPatientOut, 12) X(AddCleanerSweepSpeed, 13) X(AddCleanerFixSpeed, 14) X(AddCleanerMoveSpeed, 15)               \
    X(AddGhostCount, 16) X(AddTrashMoney, 17) X(AddAllCureSpeed, 18) X(AddCookSpeed, 19) X(AddWaiterMoveSpeed, 20)                \
    X(AddEatSpeed, 21) X(AddDiningPay, 22) X(AddRestSpeed, 23) X(AddStaffPhysical, 24) X(AddPharmacyPay, 25)                      \
    X(AddPharmaSpeed, 26) X(AddCasualtyRoleSpeed, 27) X(AddCasualtyCureSpeed, 28) X(AddCasualtyPay, 29) X(AddSecurityATK, 30)     \
    X(AddSecurityMediation, 31) X(SubtractFightDie, 32) X(AddSecurityMove, 33) X(StaffRestAddComment, 34)                         \
    X(StaffRestAddMoney, 35)

NAMED_ENUM(DepartmentType, DEPARTMENT_TYPES)
NAMED_ENUM(PowerUpType, POWER_UP_TYPES)

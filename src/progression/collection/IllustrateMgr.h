// The collection book: every kind of patient that came, and every department that is open.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"

#include <string>
#include <vector>

struct IllustrateData;
namespace Config
{
struct IllusDepartRoleCell;
}

enum class IllustrateType : int // the book's tabs
{
    Patient,
    Staff,
    Department,
    Null
};

struct IllustrateInfo // what a page of details is shown with
{
    std::string TitleText, InfoText; // text keys
    std::string IconPath;            // in the atlas "furniture"; shown where there is no model
    std::string ModelConfigID;
    ::RoleType RoleType = ::RoleType::Unkonwn;
    ::RoleSex RoleSex = ::RoleSex();
    int StaffConfigID = 0;
};

// Ids are keys of the patient, staff and department tables.
class IllustrateMgr : public Singleton<IllustrateMgr>
{
public:
    void Init() override {}
    IllustrateData& GetIllustrateData();
    bool IsHaveIllustrate(int configID);
    bool IsHaveIllustrate(const std::string& configID);
    void AddIllustrate(int configID);
    void AddIllustrate(const std::string& configID);
    IllustrateType GetIllustrateTypeById(int id) const;

    // ---- What was met since the start of the game, and not looked at --------------------------------------------------------
    const std::vector<int>& NewIllustrateIdList() const { return _newConfigIdList; }
    void RemoveIllustrateDot(int id) { std::erase(_newConfigIdList, id); }
    bool ContainsIllustrateTypeRedDot(IllustrateType type) const;

    // ---- Details ------------------------------------------------------------------------------------------------------------
    std::vector<const Config::IllusDepartRoleCell*> GetIllusDepartRoleCell(DepartmentType departType) const; // on its stage
    void ShowPatientDetails(int patientId) const { ShowPatientDetails(std::to_string(patientId)); }
    void ShowPatientDetails(const std::string& patientId) const;
    void ShowDoctorDetails(int doctorId) const;
    void ShowDoctorDetails(const std::string& doctorId) const;

private:
    std::vector<int> _newConfigIdList;
};

// Everybody who is treated in the hospital, the looks they leave in, and the three visitors who mean it harm.
#pragma once

#include "data/Table.h"

namespace Config
{
struct PatientCell
{
    int type;               // DepartmentType of the illness; 0: of no department
    int patientType;        // PatientType
    std::string model;      // below "Prefab/Role/"
    std::string name, desc; // text keys
    int sexType;            // RoleSex
    std::string icon;       // in the atlas "roles"
    float speed;            // of walking
    int hide;               // 1: the rare patient of its department
    float hide_rate_0;      // chance that a new patient is the rare one, until the collection book holds it
    float hide_rate_1;      // and afterwards
};

class PatientConfig : public Table<PatientConfig, PatientCell>
{
public:
    void InitData();
};
} // namespace Config

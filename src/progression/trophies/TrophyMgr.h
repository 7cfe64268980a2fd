// Long-term achievements. So far they only count what can happen: gold gained, furniture bought and improved, nurses hired.
#pragma once

#include "core/Singleton.h"

class Payload;
enum class TrophyType : int;
enum class DepartmentType : int;

class TrophyMgr : public Singleton<TrophyMgr>
{
public:
    void Init() override;
    // TrophyType, and the DepartmentType that alone counts or All; ignored when there is no such trophy.
    void AddTrophyCount(int type, int subType, int count);
    int GetAvailableItemCount() const { return 0; } // rewards that wait

private:
    void CountBoth(TrophyType type, DepartmentType department); // of the whole hospital and of this department
    void OnGoldChanged(const Payload& payload);
    void OnDepartmentUpdate(const Payload& payload);
    void OnRecruitRole(const Payload& payload);
};

// After a cure the death figure may come, the sooner the fuller the hospital is.
#pragma once

#include "core/Singleton.h"

class Death;
class Payload;

class DeathMgr : public Singleton<DeathMgr>
{
public:
    void Init() override;
    void TryToCreateDeath();
    bool IsCanCreateDeath() const;
    bool IsMaxDeathCount() const;
    bool IsInLastDeathCdTime() const;
    int GetCurrentDeathRate() const; // chances in 101
    void SetLastDeathTime();         // it has left
    static bool IsDeathCanContinueToKill(const Death& death);
    static bool IsInLastKillPatientCdTime(const Death& death);

private:
    void OnCurePatient(const Payload& payload);
};

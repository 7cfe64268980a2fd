// After a cure a spy of the competition may come, the sooner the better the hospital's name is.
#pragma once

#include "core/Singleton.h"

class Payload;

class SpyMgr : public Singleton<SpyMgr>
{
public:
    void Init() override;
    void TryToCreateSpy();
    bool IsCanCreateSpy() const;
    bool IsMaxSpyCount() const;
    bool IsInLastSpyCdTime() const;
    int GetCurrentSpyRate() const; // chances in 101
    void SetLastSpyTime();         // he has left

private:
    void OnCurePatient(const Payload& payload);
};

// Keeps the hospital's hygiene and praise by its rules.
#pragma once

#include "core/Singleton.h"

class Patient;
class Payload;
enum class DepartmentType : int;

class CleanHappyMgr : public Singleton<CleanHappyMgr>
{
public:
    void Init() override;

private:
    // Takes its toll every so many seconds.
    struct Drain
    {
        void SetInterval(int seconds); // 0 stops it; any other keeps the count
        bool Tick();
        int interval = 0, count = 0;
    };

    void OnCurePatient(const Payload& payload);
    void OnCurePatientSuccess(DepartmentType department, const Patient* cured);
    void OnDropTrash(const Payload&);
    void OnCleanTrash(const Payload&);
    void OnWipeFinish(const Payload&);
    void OnFinishToilet(const Payload&);
    void OnFinishSitting(const Payload&);
    void OnFinishDrinkCoKe(const Payload&);
    void OnChatRoleQuit(const Payload& payload);
    void OnStartDepartQueue(const Payload& payload);

    void ResetTrashCleanInteral();
    void TimerUpdate();

    Drain trashDrain, equipDrain; // of hygiene while trash lies, of praise while machines are broken
};

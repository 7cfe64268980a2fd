// The bubble in which a character says something, letter by letter.
#pragma once

#include "base/GameEnums.h"
#include "engine/time/Timers.h"

#include <string>

class TypeWriter;

class RoleTalkDlg : public Component
{
public:
    void BindRole(int roleId, DepartmentType department, bool isDoctor);
    void SelfTalk(const std::string& text, Callback<> onRead); // told a second after the last letter
    void RandomTalk(bool autoNext, Callback<> onTyped, int targetRoleId);
    void StopTalk(); // what is being typed counts as finished

    void ShowTalkBubble(bool scale);
    void HideTalkBubble(bool scale);
    void MinimizeDlg() { Object().SetLocalScale(Vec3(0)); }

private:
    TypeWriter& Text() const;

    int m_roleId = -1;
    DepartmentType m_departType = DepartmentType::Unkown;
    bool m_isDoctor = false;
};

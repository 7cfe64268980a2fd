/*
 * Types a character's words into its bubble, waits a second for reading and then reports the end.
 * BindRole has to come before RandomTalk, which takes the department, the doctor flag and the
 * speaker's number from it. The number also shows whether a talk is still the same one when its
 * timer runs out.
 */
#include "roles/overhead/RoleTalkDlg.h"

#include "core/GameEvent.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "ui/TypeWriter.h"

static const NamedComponent<RoleTalkDlg> roleTalkDlg("RoleTalkDlg");

constexpr float PopSeconds = 0.1f, ReadingSeconds = 1;

TypeWriter& RoleTalkDlg::Text() const
{
    return *Object().Find("bg/txt")->Get<TypeWriter>();
}

void RoleTalkDlg::BindRole(int roleId, DepartmentType department, bool isDoctor)
{
    m_roleId = roleId;
    m_departType = department;
    m_isDoctor = isDoctor;
}

void RoleTalkDlg::SelfTalk(const std::string& text, Callback<> onRead)
{
    ShowTalkBubble(true);
    Text().StartTyper(text, [this, onRead] { Timers::After(ReadingSeconds, *this, onRead); });
}

void RoleTalkDlg::RandomTalk(bool autoNext, Callback<> onTyped, int targetRoleId)
{
    // The speaker is remembered at the start, because the bubble may be stopped or bound to
    // another character during the pause.
    const auto onRead = [=, this, speaker = m_roleId]
    {
        if (m_roleId != speaker) // stopped
            return;
        Send<GameEvent::EndRoleTalk>(m_roleId, targetRoleId);
        // With autoNext the bubble goes on with a new random line; otherwise a listener to
        // EndRoleTalk decides what follows.
        if (autoNext)
            RandomTalk(autoNext, onTyped, targetRoleId);
    };
    ShowTalkBubble(true);
    Text().StartTyper(RoleTitleMgr::GetInstance().GetRandomTalking(m_departType, m_isDoctor),
        [=, this]
        {
            onTyped();
            Timers::After(ReadingSeconds, *this, onRead);
        });
    Send<GameEvent::BeginRoleTalk>(m_roleId, targetRoleId);
}

void RoleTalkDlg::StopTalk()
{
    MinimizeDlg();
    Text().StopTyper();
    // Clearing the number makes a pending onRead see a different speaker, so it sends no
    // EndRoleTalk.
    BindRole(-1, DepartmentType::Unkown, false);
}

void RoleTalkDlg::ShowTalkBubble(bool scale)
{
    Object().SetActive(true);
    if (!scale)
        return;
    MinimizeDlg();
    Tweens::ScaleTo(Object(), Vec3(1), PopSeconds).SetEase(Ease::OutSine);
}

void RoleTalkDlg::HideTalkBubble(bool scale)
{
    if (!scale)
        return Object().SetActive(false);
    Object().SetLocalScale(Vec3(1));
    // The object is switched off after shrinking, since doing it at once would hide the animation.
    Tweens::ScaleTo(Object(), Vec3(0), PopSeconds).SetEase(Ease::OutSine).OnComplete([this] { Object().SetActive(false); });
}

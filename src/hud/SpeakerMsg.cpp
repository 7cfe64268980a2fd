/*
 * Rolls one text through the masked window at constant speed and reports the end by event.
 */
#include "hud/SpeakerMsg.h"

#include "core/GameEvent.h"

static const NamedComponent<SpeakerMsg> speakerMsg("SpeakerMsg");

void SpeakerMsg::ShowRollingMsg(const std::string& text, int loop)
{
    constexpr float SecondsThrough = 10; // however long it is
    Reset();
    SceneObject& content = Content();
    content.Get<Label>()->SetText(text);
    // With a window 400 wide and a text of 300, the text travels from x 200 to x -500.
    const Vec3 gone(-HalfWindow() - content.Get<UiRect>()->Size().x, 0, 0);
    m_rollSequence = Tweens::LocalMoveTo(content, gone, SecondsThrough);
    m_rollSequence.SetEase(Ease::Linear).SetLoops(loop).OnComplete([] { Send<GameEvent::SpeakerMsgFinished>(); });
}

void SpeakerMsg::Reset()
{
    StopRolling();
    Content().Get<Label>()->SetText("");
    Content().SetLocalPosition({HalfWindow(), 0, 0});
}

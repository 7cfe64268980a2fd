/*
 * Opens one tip page with a text key and the button's world position, then shows it in two steps.
 * Refresh sets text and place while the bubble has no size, and PopIn picks the directions and
 * starts the tween a frame later.
 */
#include "ui/UISkillTips.h"

#include "core/AnimationTools.h"
#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

static const NamedPage<UISkillTips> page;

void UISkillTips::Explain(const SceneObject& button, const std::string& text)
{
    UIManager::GetInstance().ShowPage<UISkillTips>(TipInfo{text, button.Position()});
}

void UISkillTips::RegisterComponents()
{
    m_tipImg = RegistCompent<UiRect>("bgImage/img");
    m_tipText = RegistCompent<Label>("bgImage/img/txt");
    m_tipImg->Object().SetActive(false);
}

void UISkillTips::RegisterEvents()
{
    // Only the first touch counts, and one that is just ending does not, so lifting the finger
    // leaves the tip open.
    Timers::Late(0, Owner(gameObject),
        [this]
        {
            if (IsActive() && !Pointer::Touches().empty() && Pointer::Touches().front().phase != Touch::Phase::Ended)
                CloseMe();
        });
}

void UISkillTips::Refresh()
{
    UIBase::Refresh();
    const TipInfo* tip = m_pageData.As<TipInfo>();
    if (!tip)
        return;
    TextExtension::SetText(m_tipText.Get(), tip->TipData);
    SceneObject& bubble = m_tipImg->Object();
    bubble.SetPosition(tip->Pos);
    // The offset is in local units, so it is added after the world position has been set.
    bubble.SetLocalPosition(bubble.LocalPosition() + tip->Offset);
    m_tween.Stop();
    bubble.SetActive(true);
    bubble.SetLocalScale(Vec3(0));
    Timers::NextFrame(Owner(gameObject), [this] { PopIn(); });
}

void UISkillTips::PopIn()
{
    SceneObject& bubble = m_tipImg->Object();
    const Vec3 scale = ScaleTowardsTheScreen();
    m_tipText->Object().SetLocalScale(scale); // mirrored twice it reads as before
    bubble.SetLocalScale(scale);
    m_tween = UIAnimationTool::GetInstance().TopAni(bubble, Vec3(1));
}

Vec3 UISkillTips::ScaleTowardsTheScreen() const
{
    // For a UI 1000 wide the edge is at 500. A bubble at x 450 with pivot 0 and width 200 ends at
    // 650, so x becomes -1 and it opens to the left.
    const Vec2 at(m_tipImg->Object().LocalPosition()), edge = UIManager::GetInstance().GetUISize() / 2.f;
    const Vec2 corner = at + (Vec2(1) - m_tipImg->Pivot()) * m_tipImg->Size();
    return {corner.x > edge.x ? -1 : 1, corner.y > edge.y ? -1 : 1, 1};
}

void UISkillTips::Hide()
{
    UIBase::Hide();
    m_tipImg->Object().SetActive(false);
}

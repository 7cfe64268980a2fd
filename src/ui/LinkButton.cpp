/*
 * Gives a text link its click handling and its underline. On the first frame one click handler
 * goes to the object's own button and to the icon's, and the label is cloned to serve as the line.
 * A frame later that clone is filled with as many underscores as match the width of the text.
 */
#include "ui/LinkButton.h"

#include "core/LanguageMgr.h"
#include "engine/time/Timers.h"

#include <cmath>

static const NamedComponent<LinkButton> linkButton("LinkButton");

void LinkButton::OnFirstFrame()
{
    const auto click = [this]
    {
        if (_btnCb)
            _btnCb();
    };
    GetOrAdd<Button>().SetOnClick(click);
    if (const SceneObject* icon = Object().Find("Icon"))
        if (Button* button = icon->Get<Button>())
            button->SetOnClick(click);

    SceneObject* const text = Object().Find("Text");
    linkText = text ? text->Get<Label>() : nullptr;
    if (!linkText)
        return;
    SceneObject& line = text->Clone(text);
    line.SetName("Underline");
    line.SetLocalScale(Vec3(1));
    if (TextLocalization* localization = line.Get<TextLocalization>())
        line.Remove(*localization); // it would write the link's text again
    line.Get<UiRect>()->Stretch();
    underline = line.Get<Label>();
    Underline();
}

void LinkButton::Underline()
{
    if (underline)
        Timers::NextFrame(Owner(this), [this] { SizeUnderline(); });
}

void LinkButton::SizeUnderline()
{
    // A single underscore is measured first: a text 95 wide over an underscore 10 wide gives 9.5,
    // so 10 of them are written. The lower limit of 1 keeps the division from meeting zero.
    underline->SetText("_");
    const float share = linkText->PreferredWidth() / std::max(underline->PreferredWidth(), 1.f);
    underline->SetText(std::string(size_t(std::max(std::nearbyint(share), 1.f)), '_')); // halves to the even number
}

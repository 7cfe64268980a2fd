/*
 * Runs a drop-down list built from a template among the object's children. Opening lays a curtain
 * over the page and clones one entry per option; a tap on the curtain closes, a tap on an entry
 * closes and then chooses. One file-wide reference holds the dropdown that is open, so opening
 * another closes it first, and Close does nothing for one that is not open.
 */
#include "engine/ui/Dropdown.h"

#include "engine/objects/World.h"

#include <algorithm>

namespace
{
Ref<Dropdown> openOne;

void SetLabel(const SceneObject& object, const std::string& child, const std::string& text)
{
    if (const SceneObject* found = object.Find(child))
        if (Label* label = found->Get<Label>())
            label->SetText(text);
}
} // namespace

void Dropdown::Describe(Fields<Dropdown>& fields)
{
    fields("options", &Dropdown::options)("value", &Dropdown::value);
}

void Dropdown::SetOptions(std::vector<std::string> newOptions)
{
    // The entries of an open list carry indexes into the old options, so they go first.
    Close();
    options = std::move(newOptions);
    // The inner max keeps the upper bound at 0 when there are no options. With three options a
    // value of 5 becomes 2.
    value = std::clamp(value, 0, std::max(int(options.size()) - 1, 0));
    Show();
}

void Dropdown::Show() const
{
    // Without options the value is 0 and this fails, so the label keeps its text.
    if (value < int(options.size()))
        SetLabel(Object(), "Label", options[size_t(value)]);
}

void Dropdown::SetValue(int newValue)
{
    newValue = std::clamp(newValue, 0, std::max(int(options.size()) - 1, 0));
    if (newValue == value)
        return;
    value = newValue;
    Show();
    // A copy is called, so the listener may set another one while it runs.
    if (const auto call = onChange)
        Guard("choice of " + Object().Name(), [&] { call(value); });
}

bool Dropdown::CloseOpen()
{
    if (!openOne)
        return false;
    openOne->Close();
    return true;
}

void Dropdown::Close()
{
    if (!(openOne == this))
        return;
    // Cleared before the steps below, so that a Close they lead back to returns at once.
    openOne = nullptr;
    if (SceneObject* list = Object().Find("Template"))
        list->SetActive(false);
    for (const Ref<SceneObject>& entry : std::exchange(entries, {}))
        if (entry)
            entry->Destroy();
    if (curtain)
        curtain->Destroy();
}

void Dropdown::Open()
{
    SceneObject* list = Object().Find("Template");
    const SceneObject* item = list ? list->Find("Item") : nullptr;
    const RootCanvas* root = RootCanvas::Get();
    if (!item || !root || openOne == this)
        return;
    CloseOpen();
    openOne = this;

    // List and curtain share this order, so their place among the siblings decides between them.
    const int order = Canvas::OrderOf(Object()) + 1; // above all of its page
    curtain = World::Create("curtain", &Object());
    curtain->Add<UiRect>().SetSize(root->Size() * 2.f);
    curtain->SetPosition(root->Object().Position());
    curtain->Add<Image>();
    curtain->Add<Canvas>().SetOrder(order);
    curtain->Add<PointerListener>().onClick = [this](const PointerEvent&) { Close(); };

    list->GetOrAdd<Canvas>().SetOrder(order);
    list->SetSiblingIndex(int(Object().Children().size())); // so that it lies before the curtain
    list->SetActive(true);
    const UiRect& first = *item->Get<UiRect>();
    UiRect& frame = *list->Get<UiRect>();
    // The gap between the list's top and the first entry's. An entry 40 high, at -30 with its
    // upper edge at 20, gives a rim of 10; three options then make the list 3 * 40 + 2 * 10 = 140
    // high.
    const float rim = -(first.AnchoredPosition().y + first.LocalRect().Max().y);
    frame.SetSize({frame.Size().x, first.Size().y * float(options.size()) + 2 * rim});
    for (int i = 0; i < int(options.size()); ++i)
    {
        SceneObject& entry = item->Clone(list);
        entries.emplace_back(entry);
        entry.Get<UiRect>()->SetAnchoredPosition(first.AnchoredPosition() - Vec2(0, first.Size().y * float(i)));
        SetLabel(entry, "Item Label", options[size_t(i)]);
        if (SceneObject* mark = entry.Find("Item Checkmark"))
            mark->SetActive(i == value);
        entry.GetOrAdd<Image>();
        entry.Add<PointerListener>().onClick = [this, i](const PointerEvent&)
        {
            Close();
            SetValue(i);
        };
        entry.SetActive(true);
    }
}

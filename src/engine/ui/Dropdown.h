// One choice out of a few: a tap opens the list, an entry chooses and closes it, a tap elsewhere closes it.
#pragma once

#include "engine/ui/Widgets.h"

class Dropdown : public PointerTarget
{
public:
    // The children as the page file names them: "Label" shows the choice, "Template" is the list, "Template/Item" an entry.
    // The list is as high as its entries, which hang from its top; its pivot says which way it grows.
    void SetOptions(std::vector<std::string> newOptions);
    void SetValue(int newValue); // kept within the options; tells when it differs
    int Value() const { return value; }
    void SetOnChange(std::function<void(int)> call) { onChange = std::move(call); }
    void Open();
    void Close();
    static bool CloseOpen(); // the one that is open; false when none is

    void OnDisable() override { Close(); }
    bool Handles(PointerKind kind) const override { return kind == PointerKind::Click; }
    void Handle(PointerKind, const PointerEvent&) override { Open(); }
    static void Describe(Fields<Dropdown>& fields);

private:
    void Show() const;
    std::vector<std::string> options;
    int value = 0;
    Ref<SceneObject> curtain; // behind the open list; takes the tap elsewhere
    std::vector<Ref<SceneObject>> entries;
    std::function<void(int)> onChange;
};

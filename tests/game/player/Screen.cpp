/*
 * Finds what can be seen and pressed by asking the scene and the UI for their present state, and
 * answers in pixels, objects or texts. Two questions decide what counts as in reach: whether a
 * point lies within the device's screen, and which widget Pointer::HitAt reports there. A button
 * counts when the widget hit at its middle belongs to it, while coins, trash and figures count
 * when no widget is hit at their pixel. The functions keep nothing between calls, so positions are
 * stale once the camera or a page moves.
 */
#include "game/player/Screen.h"

#include "game/tutorial/Pupil.h"

#include "engine/device/Device.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "hospital/departments/DepartmentBehaviour.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentLock.h"
#include "hospital/departments/DepartmentMgr.h"
#include "patients/PatientMoneyItem.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "staff/scores/TrashItem.h"

namespace
{
bool IsOnScreen(Vec2 pixels)
{
    return Rect{{0, 0}, Device::ScreenSize()}.Contains(pixels);
}

SceneObject* RootOf(const std::string& page)
{
    const UIBase* const shown = UIManager::GetInstance().GetPage(page);
    return shown && shown->IsActive() ? shown->Root() : nullptr;
}

// Goes depth first, a parent before its children. An inactive object ends its whole branch, so an
// active child of a hidden parent is not found. A match does not stop the descent, so nested
// objects of the same name are all collected.
void Collect(SceneObject& object, std::string_view name, std::vector<SceneObject*>& found)
{
    if (!object.IsActive())
        return;
    if (object.Name() == name)
        found.push_back(&object);
    for (SceneObject* child : object.Children())
        Collect(*child, name, found);
}

std::vector<SceneObject*> ButtonsBelow(const SceneObject& holder)
{
    std::vector<SceneObject*> found;
    for (const Button* button : holder.AllBelow<Button>(false))
        if (Screen::PlaceToPress(&button->Object()))
            found.push_back(&button->Object());
    return found;
}

// Drops a place that is off the screen or under a widget, so a list of pixels can be shorter than
// the list of things behind it.
void AddIfInView(Vec3 place, std::vector<Vec2>& found)
{
    if (const Vec2 pixels = Screen::PixelsOf(place); Screen::IsOpenGround(pixels))
        found.push_back(pixels);
}

// The heap is looked for by name among the world's root objects alone; one that is moved below
// another object would yield an empty list.
template <class Thing> std::vector<Vec2> LyingIn(std::string_view heap)
{
    std::vector<Vec2> found;
    for (const SceneObject* root : World::Roots())
        if (root->Name() == heap)
            for (const Thing* thing : root->AllBelow<Thing>(false))
                AddIfInView(thing->Object().Position(), found);
    return found;
}

const DepartmentLock* LockOf(DepartmentType room)
{
    return DepartmentMgr::GetInstance().GetDepartmentLock(room);
}
} // namespace

// ---- Pages --------------------------------------------------------------------------------------------------------------------

std::string Screen::TopPage()
{
    const UIManager& pages = UIManager::GetInstance();
    // The first layer that has a page gives the answer, so a guide goes before a pop-up whatever
    // their sorting orders are.
    for (const PageType layer : {PageType::Guide, PageType::PopUp, PageType::Fixed, PageType::Normal})
        if (const UIBase* const page = pages.GetMaxSortingOrder(layer))
            return page->GetPageName();
    return pages.IsActive("UIFurnitureLevelUp") ? "UIFurnitureLevelUp" : "";
}

std::vector<SceneObject*> Screen::Shown(const std::string& page, std::string_view name)
{
    std::vector<SceneObject*> found;
    if (SceneObject* const root = RootOf(page))
        Collect(*root, name, found);
    return found;
}

std::vector<std::string> Screen::Texts(const std::string& page)
{
    std::vector<std::string> texts;
    if (const SceneObject* const root = RootOf(page))
        for (const Label* label : root->AllBelow<Label>(false))
            texts.push_back(label->Text());
    return texts;
}

std::vector<SceneObject*> Screen::Buttons()
{
    return ButtonsBelow(UIManager::GetInstance().GetUiRoot().Object());
}

std::vector<SceneObject*> Screen::ButtonsOverThings()
{
    return ButtonsBelow(*UIManager::GetInstance().GetUiRoot().Layer(PageType::Scene));
}

// Needs an active, interactable button whose middle is on the screen and not covered. Something
// that overlaps just a corner does not matter, as the middle alone is tested.
std::optional<Vec2> Screen::PlaceToPress(const SceneObject* button)
{
    const Button* const pressed = button && button->IsActive() ? button->Get<Button>() : nullptr;
    if (!pressed || !pressed->IsInteractable())
        return std::nullopt;
    const Vec2 middle = Pupil::PixelsOf(*button).Middle();
    const SceneObject* const hit = IsOnScreen(middle) ? Pointer::HitAt(middle) : nullptr;
    // The hit may be a label or picture inside the button, so the button is looked for among the
    // parents of what was hit.
    return hit && hit->GetInParents<Button>() == pressed ? std::optional(middle) : std::nullopt;
}

// ---- The hospital -------------------------------------------------------------------------------------------------------------

bool Screen::IsOpenGround(Vec2 pixels)
{
    return IsOnScreen(pixels) && !Pointer::HitAt(pixels);
}

Vec2 Screen::PixelsOf(Vec3 place)
{
    const Camera* const camera = Camera::Main();
    // Without a main camera the result is (-1, -1), which is off the screen, so IsOpenGround turns
    // it down.
    return camera ? Vec2(camera->WorldToScreen(place)) : Vec2(-1);
}

std::vector<DepartmentType> Screen::Rooms()
{
    std::vector<DepartmentType> rooms = DepartmentDataMgr::GetInstance().GetAllDepartmentTypes();
    // Keeps the rooms that have a behaviour, which is what MiddleOf needs.
    std::erase_if(rooms, [](DepartmentType room) { return !DepartmentMgr::GetInstance().GetDepartmentBehaviour(room); });
    return rooms;
}

// The room must have a behaviour with a click box, as neither pointer is checked; take rooms from
// Rooms().
Vec3 Screen::MiddleOf(DepartmentType room)
{
    return DepartmentMgr::GetInstance().GetDepartmentBehaviour(room)->DepartmentClickBox()->WorldBounds().middle;
}

bool Screen::HasPadlock(DepartmentType room)
{
    return LockOf(room) && LockOf(room)->DepartmentLockType() != DepartmentLockType::UnLock;
}

bool Screen::HasHoppingPadlock(DepartmentType room)
{
    // Asks just whether the padlock is on the screen, not whether a widget covers it.
    return LockOf(room) && LockOf(room)->DepartmentLockType() == DepartmentLockType::CanUnLock &&
           IsOnScreen(PixelsOf(LockOf(room)->Object().Position()));
}

std::vector<Vec2> Screen::Coins()
{
    return LyingIn<PatientMoneyItem>("MoneyParent");
}

std::vector<Vec2> Screen::Trash()
{
    return LyingIn<TrashItem>("TrashParent");
}

std::vector<Vec2> Screen::Figures(RoleType type)
{
    // Lifts the point half a unit above the role's position, so both the cover test and the
    // returned pixel belong to the lifted point.
    constexpr Vec3 Chest{0, 0.5f, 0};
    std::vector<Vec2> found;
    for (const auto& [id, role] : RoleMgr::GetInstance().GetRoles(type))
        if (role->IsActive())
            AddIfInView(role->Position() + Chest, found);
    return found;
}

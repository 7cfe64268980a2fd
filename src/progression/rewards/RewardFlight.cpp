/*
 * Sends pictures flying from a given object to a counter in the top bar. Each kind names the path
 * of its icon there, and Fly does the rest; Item picks the kind from an item's type.
 */
#include "progression/rewards/RewardFlight.h"

#include "base/GameEnums.h"
#include "core/AnimationTools.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/ItemMgr.h"
#include "ui/TopBar.h"
#include "ui/UIManager.h"

namespace
{
void Fly(const SceneObject& from, const char* iconPath)
{
    const UIBase* const bar = UIManager::GetInstance().GetPage(TopBar::PageName);
    // Without a top bar, or without that icon in it, nothing flies; the reward itself does not
    // depend on it.
    SceneObject* const icon = bar && bar->Root() ? bar->Root()->Find(iconPath) : nullptr;
    if (!icon)
        return;
    // What flies is the counter's own picture, not that of the object it starts from.
    UIAnimationTool::GetInstance().ImageFlyAni(from.Position(), *icon, icon->Get<Image>()->Sprite());
    // Must follow ImageFlyAni, so that the canvases it hangs below the icon are found and raised
    // too.
    for (Canvas* flying : icon->AllBelow<Canvas>())
        flying->SetOrder(int(PageType::TextTips) - 1); // over every dialog, under the words that tell of it
}
} // namespace

void RewardFlight::Gold(const SceneObject& from)
{
    Fly(from, "node_top/gold_bg/icon");
}

void RewardFlight::Diamonds(const SceneObject& from)
{
    Fly(from, "node_top/diamond_bg/icon");
}

void RewardFlight::Patients(const SceneObject& from)
{
    Fly(from, "node_top/patient_bg/icon");
}

void RewardFlight::Item(int itemId, const SceneObject& from)
{
    const ItemMgr& items = ItemMgr::GetInstance();
    const auto type = ItemType(items.GetItemType(itemId));
    // Both kinds of patient fly to the one patient counter; an item that fits no branch stays
    // where it is.
    if (items.IsGoldType(itemId))
        Gold(from);
    else if (type == ItemType::Diamond)
        Diamonds(from);
    else if (type == ItemType::NormalPatient || type == ItemType::VipPatient)
        Patients(from);
}

/*
 * Keeps the widgets that float over characters, trash, devices and cars, and turns world positions
 * into places on the page. Take fetches a pooled copy of a pattern, Add or AddFloater files it in
 * a list, and PlaceAll moves the listed widgets after the camera. Tweens and timers hang on the
 * life of a title rather than on the widget, which goes back to the pool for others to use. Init
 * has to run first, as Take finds no pattern without the page. Conversations go round through
 * EndRoleTalk, which makes the other character answer.
 */
#include "roles/overhead/RoleTitleMgr.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "engine/render/Camera.h"
#include "hospital/GameMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTalkDlg.h"
#include "roles/points/RoleEventBehaviour.h"
#include "staff/scores/TrashMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/PromptText.h"
#include "ui/TweenSlider.h"
#include "ui/UIManager.h"

namespace
{
constexpr int AfterTheCamera = 200; // or they would trail a frame behind
constexpr float HeadHeight = GameDefine::RoleTitleOffset, TrashHeight = 0.75f, DeviceHeight = 3;
constexpr float BarPixels = 56;
constexpr float EmojiSeconds = 2, PopSeconds = 0.1f;
constexpr float RiseHeight = 3, RiseSeconds = 1;
constexpr float BobHeight = 0.6f, BobSeconds = 0.7f;
constexpr float AnswerSeconds = 0.5f;
constexpr float SpyHealth = 3;
constexpr const char* RingTemplate = "RoleProgress/Progress";

void SetSprite(const SceneObject& widget, const char* path, AtlasType atlas, const std::string& name)
{
    widget.Find(path)->Get<Image>()->SetSprite(ResourceMgr::GetInstance().LoadSprite(atlas, name));
}

// Relies on the ring's first child being the image that fills.
Image& FillOf(const SceneObject& ring)
{
    return *ring.Child(0)->Get<Image>();
}

std::string SpriteNameOf(AddStateType kind)
{
    switch (kind)
    {
    case AddStateType::AddPhysical:
        return "energy";
    case AddStateType::AddCleaner:
        return "clean";
    case AddStateType::AddHappy:
        return "mood";
    case AddStateType::AddFoot:
        return "food";
    }
    // Reached by a value outside the four kinds; a new kind needs its sprite name above.
    throw std::out_of_range("no bar of kind " + std::to_string(int(kind)));
}

// Numbered from 1 on, as far as the text table goes.
std::vector<std::string> TalkKeys(DepartmentType department, const std::string& speaker)
{
    // With the department name Frog and the speaker d this gives t_frog_d_, to which the number is
    // added.
    std::string prefix = "t_" + std::string(NameOf(department)) + "_" + speaker + "_";
    // The letter is taken as unsigned because tolower is undefined for negative values.
    std::ranges::transform(prefix, prefix.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    std::vector<std::string> keys;
    for (;;)
    {
        std::string key = prefix + CSUtils::IntToTwoLengthString(int(keys.size()) + 1);
        // A key that comes back unchanged has no text. The search ends there, so a gap in the
        // numbering hides the lines after it.
        if (LanguageMgr::GetInstance().GetLanguageText(key) == key)
            return keys;
        keys.push_back(std::move(key));
    }
}
} // namespace

void RoleTitleMgr::Init()
{
    UIManager& pages = UIManager::GetInstance();
    // The page must be shown before its root can be fetched, and the root is where Take looks for
    // patterns.
    pages.ShowPage("UIRoleTitle", {}, {}, false);
    uiRoleTitle = pages.GetPage("UIRoleTitle")->Root();
    BuildTalkLists();
    EventBus::Register(GameEvent::EndRoleTalk, this, &RoleTitleMgr::OnEndRoleTalk);
    Timers::Late(AfterTheCamera, Owner::Process(), [this] { PlaceAll(); });
}

void RoleTitleMgr::Clear()
{
    // Empties the bubbles, bars, rings, emojis and rising money; the other lists keep their
    // titles.
    for (Titles* const list : {&talkRoleList, &moodRoleList, &addMoneyList})
    {
        for (const auto& [number, title] : *list)
        {
            // A bubble is stopped before it goes to the pool, so that it does not go on typing
            // there. Other widgets have no RoleTalkDlg and skip this.
            if (auto* const bubble = title.widget->Get<RoleTalkDlg>())
                bubble->StopTalk();
            PoolMgr::GetInstance().Recycle(title.widget.Get());
        }
        list->Clear();
    }
}

// ---- Taking, placing, giving back ----------------------------------------------------------------------------------------

SceneObject* RoleTitleMgr::Take(const char* path) const
{
    // Gives null before Init, for an unknown path or when the pool has no widget to give; callers
    // must expect that.
    const SceneObject* const pattern = uiRoleTitle ? uiRoleTitle->Find(path) : nullptr;
    SceneObject* const widget = pattern ? PoolMgr::GetInstance().GetObject(*pattern) : nullptr;
    if (!widget)
        return nullptr;
    widget->SetParent(pattern->Parent(), SceneObject::Keep::Local);
    // A pooled widget can still have the scale of its last use, such as 0 after an emoji has
    // shrunk away.
    widget->SetLocalScale(Vec3(1));
    widget->SetLocalPosition(Vec3(99999)); // until its place is known
    return widget;
}

RoleTitleMgr::Title* RoleTitleMgr::Add(Titles& list, const char* path, SceneObject& over, float height)
{
    // A list holds one title per object, by its number. If there is one already, it stays and null
    // comes back, so whoever wants to replace it has to remove it first.
    SceneObject* const widget = list.Contains(over.Number()) ? nullptr : Take(path);
    if (!widget)
        return nullptr;
    if (!widget->Get<Button>()) // a click is known by the button's name
        widget->SetName(over.Name());
    // The use count is kept with the object, so that Place can tell when a pooled object has begun
    // another use.
    Title& title = list.Set(over.Number(), {widget, over, over.Uses(), over.Position(), height});
    // Begun on the stored title, not on a temporary one. Tweens keep pointers to it, so the list
    // must not move its entries while they run.
    title.life.Begin();
    return &title;
}

void RoleTitleMgr::Remove(Titles& list, uint64_t number)
{
    if (const Title* const title = list.Find(number))
        PoolMgr::GetInstance().Recycle(title->widget.Get());
    list.Remove(number);
}

SceneObject* RoleTitleMgr::WidgetOver(const Titles& list, const SceneObject& over)
{
    const Title* const title = list.Find(over.Number());
    return title ? title->widget.Get() : nullptr;
}

void RoleTitleMgr::Place(Title& title)
{
    // Follows the object while it is in the same use. Afterwards the title stays at the last known
    // anchor instead of jumping to wherever the object is used next. A title with no object keeps
    // the anchor it was given.
    if (title.over && title.over->Uses() == title.overUses)
        title.anchor = title.over->Position();
    // Height is fixed and lift is animated: a trash button at the top of its bob is 0.75 + 0.6 =
    // 1.35 above the trash.
    const Vec3 point = title.anchor + Vec3(0, title.height + title.lift, 0);
    title.widget->SetLocalPosition(Vec3(CSUtils::Convert3DWorldPosToUIPos(point), 0));
}

void RoleTitleMgr::PlaceAll()
{
    // Without a camera no world position can be turned into a place on the page.
    if (!Camera::Main() || !uiRoleTitle)
        return;
    // Has to come before the shift of the emojis below. Place sets the position afresh, so the
    // shift does not add up from frame to frame.
    for (Titles* const list : {&talkRoleList, &moodRoleList, &goodRateList, &addMoneyList, &cleanTrashClickList,
             &fixDepartmentList, &fixDeviceClickList, &clickAwardCarList, &spyHpBarList})
        for (auto& [number, title] : *list)
            Place(title);

    for (const auto& [number, mood] : moodRoleList) // a frightened face is seen above the bar, not behind it
        if (const Title* const below = talkRoleList.Find(number); below && below->widget->Get<TweenSlider>())
            mood.widget->SetLocalPosition(mood.widget->LocalPosition() + Vec3(0, BarPixels, 0));

    const GuideMgr& guide = GuideMgr::GetInstance();
    // Set again on every pass, so the buttons come back by themselves when the tutorial moves on.
    // Trash buttons are hidden during one tutorial type, repair buttons whenever IsGuide holds.
    for (const auto& [number, button] : cleanTrashClickList)
        button.widget->SetActive(!guide.IsCurrentGuideType(GuideType::CleanTrash));
    for (const auto& [number, button] : fixDeviceClickList)
        button.widget->SetActive(!guide.IsGuide());
}

// ---- Over a character ----------------------------------------------------------------------------------------------------

void RoleTitleMgr::AddEmojiEvent(const RoleBase& role, int emoji)
{
    // Add would refuse a second emoji, so the old one goes first and the newest is shown.
    RemoveMoodEvent(role);
    const Title* const title = Add(moodRoleList, "RoleMood/mood", role.Object(), HeadHeight);
    if (!title)
        return;
    SceneObject& bubble = *title->widget;
    SetSprite(bubble, "icon", AtlasType::emoji, "emoji" + CSUtils::IntToTwoLengthString(emoji));
    bubble.SetLocalScale(Vec3(0));
    Tweens::ScaleTo(bubble, Vec3(1), PopSeconds).SetEase(Ease::OutSine);
    // Takes the character's number, not the character, so removal does not depend on the object
    // still being there.
    const Owned remove(title->life,
        [this, over = role.Object().Number()]
        {
            if (over)
                Remove(moodRoleList, over);
        });
    // The bubble stands for two seconds, then shrinks for 0.1 and is removed when the shrinking is
    // done.
    Timers::After(EmojiSeconds, title->life,
        [&bubble, remove] { Tweens::ScaleTo(bubble, Vec3(0), PopSeconds).SetEase(Ease::OutSine).OnComplete(remove); });
}

void RoleTitleMgr::RemoveMoodEvent(const RoleBase& role)
{
    Remove(moodRoleList, role.Object());
}

// Shares its list with bubbles and bars, so nothing happens if one of them is already over the
// character. The ring fills evenly from 0 to 1 and is not removed when full; RemoveTalkEvent can
// take it down.
void RoleTitleMgr::AddCureTime(const RoleBase& role, float seconds)
{
    const Title* const title = Add(talkRoleList, RingTemplate, role.Object(), HeadHeight);
    if (!title)
        return;
    Image& fill = FillOf(*title->widget);
    fill.fillAmount = 0;
    Tweens::Value(title->life, 0, 1, seconds, [&fill](float share) { fill.fillAmount = share; }).SetEase(Ease::Linear);
}

void RoleTitleMgr::AddStateTitle(const RoleBase& role, AddStateType kind, int fromPercent, int toPercent, float seconds)
{
    // Looked up before a widget is taken, so an unknown kind throws without leaving a half-made
    // title.
    const std::string sprite = SpriteNameOf(kind);
    const Title* const title = Add(talkRoleList, "AddState/state", role.Object(), HeadHeight);
    if (!title)
        return;
    SetSprite(*title->widget, "icon", AtlasType::emoji, "h_state_" + sprite);
    SetSprite(*title->widget, "Fill/Fill", AtlasType::emoji, "h_state_bar" + sprite);
    TweenSlider& bar = *title->widget->Get<TweenSlider>();
    // Sets the start at once; the second call then glides to the end value and removes the bar.
    // From 15 to 40 percent in 8 seconds means from 0.15 to 0.4.
    bar.SetValue(float(fromPercent) / 100);
    bar.SetValue(float(toPercent) / 100,
        Owned(title->life,
            [this, over = role.Object().Number()]
            {
                if (over)
                    Remove(talkRoleList, over);
            }),
        seconds);
}

void RoleTitleMgr::AddRoleSelfTalk(RoleBase& role, const std::string& text)
{
    const Title* const title = Add(talkRoleList, "RoleTalk/talk", role.Object(), HeadHeight);
    if (!title)
        return;
    RoleTalkDlg& bubble = *title->widget->Get<RoleTalkDlg>();
    // Keeps the bubble invisible until the next frame, when it is bound and begins to type.
    bubble.MinimizeDlg();
    Timers::NextFrame(title->life,
        [this, &bubble, speaker = Ref(role), text]
        {
            bubble.BindRole(speaker->GetID(), speaker->GetRoleData()->BelongDepartmentType, false);
            // The removal hangs on the speaker's life, since the reading pause may outlast the
            // speaker.
            bubble.SelfTalk(text, Owned(speaker->Life(), [this, speaker] { RemoveTalkEvent(*speaker); }));
        });
}

void RoleTitleMgr::RemoveTalkEvent(const RoleBase& role)
{
    // Stopped while the widget can still be found through the list. For a ring or a bar there is
    // no bubble to stop, but it is removed all the same, which is why states use this call to
    // clear their bars.
    if (RoleTalkDlg* const bubble = BubbleOf(role))
        bubble->StopTalk();
    Remove(talkRoleList, role.Object());
}

SceneObject* RoleTitleMgr::GetRoleTalkTransform(const RoleBase& role) const
{
    return WidgetOver(talkRoleList, role.Object());
}

RoleBase* RoleTitleMgr::GetRoleWithRoleTalkTransform(const SceneObject& widget) const
{
    // The list is ordered by the character's number, so finding a character by its widget takes a
    // search through the titles.
    for (const auto& [number, title] : talkRoleList)
        if (title.widget == &widget)
            return title.over->Get<RoleBase>();
    return nullptr;
}

void RoleTitleMgr::AddSpyHpBar(const RoleBase& spy)
{
    // Removing an old bar first makes Add succeed, so the new one starts at the full value of 3.
    RecycleSpyHpBar(spy);
    if (const Title* const title = Add(spyHpBarList, "SpyHp/slider_hp", spy.Object(), HeadHeight))
        title->widget->Get<Slider>()->SetValue(SpyHealth);
}

SceneObject* RoleTitleMgr::GetSpyHpBar(const RoleBase& spy) const
{
    return WidgetOver(spyHpBarList, spy.Object());
}

void RoleTitleMgr::RecycleSpyHpBar(const RoleBase& spy)
{
    Remove(spyHpBarList, spy.Object());
}

// Clears what is filed under the character's number. Good-rate numbers are filed under their own
// widget instead, so they finish their rise at the last anchor.
void RoleTitleMgr::RecycleRole(const RoleBase& role)
{
    RemoveTalkEvent(role);
    RemoveMoodEvent(role);
    RecycleSpyHpBar(role);
    RemoveClickAwardCarList(role.Object());
}

// ---- Rising numbers ------------------------------------------------------------------------------------------------------

RoleTitleMgr::Title* RoleTitleMgr::AddFloater(Titles& list, const char* path, Vec3 position)
{
    SceneObject* const widget = Take(path);
    if (!widget)
        return nullptr;
    // Filed under the widget's own number, so several can rise at once from the same place.
    Title& title = list.Set(widget->Number(), {.widget = widget, .anchor = position});
    title.life.Begin();
    // Rises by 3 within one second and then removes itself. The end handler holds the list and the
    // widget, not the title that it destroys.
    Tweens::Value(title.life, 0, RiseHeight, RiseSeconds, [&title](float height) { title.lift = height; })
        .SetEase(Ease::InOutSine)
        .OnComplete([&list, widget] { Remove(list, *widget); });
    return &title;
}

void RoleTitleMgr::AddMoenyTitle(Vec3 position, int amount, GameEvent source)
{
    // The money is booked before the title is made, so it counts even if there is no camera or no
    // widget.
    if (source == GameEvent::CurePatient)
        GameMgr::GetInstance().AddCureMoney(amount);
    else
        PlayerMgr::GetInstance().AddGold(amount);

    Title* const title = Camera::Main() ? AddFloater(addMoneyList, "AddMoeny/moneyText", position) : nullptr;
    if (!title)
        return;
    title->widget->Get<Label>()->SetText("+" + std::to_string(amount));
    // Places the label at once, as it would otherwise wait far off the page until the next
    // PlaceAll.
    Place(*title);
}

void RoleTitleMgr::AddGoodRateEffect(const RoleBase& role, int amount)
{
    // Amounts of zero or less show nothing.
    Title* const title = amount > 0 ? AddFloater(goodRateList, "GoodRate/good", role.Position()) : nullptr;
    if (!title)
        return;
    // AddFloater sets just a fixed anchor. Object and use count together make Place follow the
    // character while the number rises.
    title->over = role.Object();
    title->overUses = role.Object().Uses();
    title->widget->Find("value")->Get<Label>()->SetText("+" + std::to_string(amount));
}

// ---- Over things ---------------------------------------------------------------------------------------------------------

RoleTitleMgr::Title* RoleTitleMgr::AddButton(Titles& list, const char* path, SceneObject& over, float height)
{
    Title* const title = Add(list, path, over, height);
    // Swings the lift between 0 and 0.6, with 0.7 seconds each way, for as long as the title
    // lives.
    if (title)
        Tweens::Value(title->life, 0, BobHeight, BobSeconds, [title](float height) { title->lift = height; })
            .SetLoops(-1, Tween::Loop::ThereAndBack);
    return title;
}

void RoleTitleMgr::AddFixDeviceClick(RoleEventBehaviour& point)
{
    const Title* const button = AddButton(fixDeviceClickList, "Repair/RepairClick", point.Object(), HeadHeight);
    if (!button)
        return;
    // The button is named after the department. The click handler ignores the name it is given, so
    // repair buttons behave alike for every device.
    button->widget->SetName(std::string(NameOf(point.GetDepartmentType())));
    ButtonCtrl::GetInstance().RegistBtnAndClick(button->widget.Get(), "", [this](const std::string&) { OnClickRepair(); });
}

void RoleTitleMgr::RemoveFixDeviceClickList(DepartmentType department)
{
    // Takes down the first button found for that department. Returning at once also keeps the loop
    // from going on over a list that has just changed.
    for (const auto& [number, button] : fixDeviceClickList)
        if (const auto& point = *button.over->Get<RoleEventBehaviour>(); point.GetDepartmentType() == department)
            return RemoveFixDeviceClickList(point);
}

void RoleTitleMgr::RemoveFixDeviceClickList(const RoleEventBehaviour& point)
{
    Remove(fixDeviceClickList, point.Object());
}

void RoleTitleMgr::OnClickRepair()
{
    // The prompt appears at most once in a second of game time, while the event goes out on each
    // click.
    if (Clock::GameTime() - LastClickTime > 1)
    {
        PromptText::CreatePromptText("h_tip19");
        LastClickTime = Clock::GameTime();
    }
    Send<GameEvent::ClickRepairBtn>();
}

Image* RoleTitleMgr::AddFixDepartmentTime(SceneObject& device)
{
    // The first call makes an empty ring. Later calls get null from Add and return the fill of the
    // existing ring with its progress kept, so a caller may ask repeatedly.
    if (const Title* const added = Add(fixDepartmentList, RingTemplate, device, DeviceHeight))
        FillOf(*added->widget).fillAmount = 0;
    const SceneObject* const ring = WidgetOver(fixDepartmentList, device);
    // Null if no ring could be made. The image belongs to a pooled widget and must not be used
    // once the ring is removed.
    return ring ? &FillOf(*ring) : nullptr;
}

void RoleTitleMgr::AddCleanTrashClick(SceneObject& trash)
{
    TrashItem* const item = trash.Get<TrashItem>();
    // Trash that no longer lies there gets no button.
    if (!item || !TrashMgr::GetInstance().IsLying(*item))
        return;
    // The click counts when the button has bounced; a cleaner may have been faster.
    if (const Title* const button = AddButton(cleanTrashClickList, "CleanTrash/CleanTrashClick", trash, TrashHeight))
        ButtonCtrl::GetInstance().RegistBtnAndClick(
            button->widget.Get(), "", Owned(button->life, [item](const std::string&) { item->Click(); }));
}

void RoleTitleMgr::AddClickAwardCar(SceneObject& car, Callback<const std::string&> onClick)
{
    constexpr bool Bounces = false, AtOnce = false, Sounds = false;
    if (const Title* const button = AddButton(clickAwardCarList, "ClickCar/ClickCarClick", car, HeadHeight))
        ButtonCtrl::GetInstance().RegistBtnAndClick(button->widget.Get(), "", onClick, nullptr, Bounces, AtOnce, Sounds);
}

// ---- What doctors and patients say to each other -------------------------------------------------------------------------

void RoleTitleMgr::BuildTalkLists()
{
    using enum DepartmentType;
    // Departments outside this list get no lines, and GetRandomTalking then gives an empty text
    // for them.
    for (const DepartmentType department : {Poor, OCD, Phone, Reception, BigHead, CosPlay, Frog, Zombie})
    {
        m_doctorTalkDict.Set(department, TalkKeys(department, "d"));
        m_patientTalkDict.Set(department, TalkKeys(department, "p"));
    }
}

std::string RoleTitleMgr::GetRandomTalking(DepartmentType department, bool isDoctor) const
{
    const auto* const keys = (isDoctor ? m_doctorTalkDict : m_patientTalkDict).Find(department);
    // Only keys are stored, so the text is looked up afresh in LanguageMgr at each call. The test
    // for an empty list keeps the random choice from having nothing to pick from.
    return keys && !keys->empty() ? LanguageMgr::GetInstance().GetLanguageText(CSUtils::RandomListItem(*keys)) : "";
}

RoleTalkDlg* RoleTitleMgr::BubbleOf(const RoleBase& role) const
{
    const SceneObject* const widget = GetRoleTalkTransform(role);
    // Also null if a ring or a bar is over the character instead of a bubble.
    return widget ? widget->Get<RoleTalkDlg>() : nullptr;
}

// One has finished, the other answers.
void RoleTitleMgr::OnEndRoleTalk(const Payload& payload)
{
    // The payload holds the speaker first and the listener second; a missing number becomes -1.
    RoleBase* const speaker = RoleMgr::GetInstance().GetRole(payload.Get(0, -1));
    const int targetId = payload.Get(1, -1);
    // The conversation ends here when either character is gone or the speaker has no widget left.
    if (!speaker || !RoleMgr::GetInstance().GetRole(targetId) || !GetRoleTalkTransform(*speaker))
        return;
    // The timer hangs on the speaker's life, which keeps the captured pointer usable. The listener
    // is captured by number and looked up again, as it may vanish during the half second.
    Timers::After(AnswerSeconds, speaker->Life(),
        [this, speaker, targetId]
        {
            if (RoleTalkDlg* const bubble = BubbleOf(*speaker))
                bubble->HideTalkBubble(true);
            const RoleBase* const target = RoleMgr::GetInstance().GetRole(targetId);
            // The listener speaks with the roles swapped. After 3 has spoken to 7, 7 speaks to 3,
            // and its own EndRoleTalk brings the turn back. That is why autoNext is false: the
            // event carries the conversation on, and it stops once a bubble is missing.
            if (RoleTalkDlg* const bubble = target ? BubbleOf(*target) : nullptr)
                bubble->RandomTalk(false, {}, speaker->GetID());
        });
}

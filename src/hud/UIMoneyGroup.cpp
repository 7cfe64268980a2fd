/*
 * Shows the player's money, level, scores and patient count, and paces the arrival of new
 * patients. Many of the registered events redraw just their own part, while Refresh redraws
 * everything and then either lets arrivals begin or starts the first lesson. An arrival is one
 * fill of the promo slider: when it is full a patient is created and AutoCreatePatient starts the
 * next fill, until a pause or a full hospital ends the chain. Pages borrow the bar through a stack
 * of names. Changes of praise or stars lead on to lessons or unasked pages.
 */
#include "hud/UIMoneyGroup.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "core/LanguageMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/player/LevelMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "hud/UnaskedPages.h"
#include "progression/HistoryMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "roles/RoleMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/RunningNumText.h"
#include "ui/TweenSlider.h"
#include "ui/UIManager.h"
#include "ui/UISkillTips.h"

#include <climits>

static const NamedPage<UIMoneyGroup> page;

namespace
{
constexpr const char* Hud = "UIMainMenu";
// Praise and hygiene are kept in hundredths of a percent: 10000 is shown as 100%, 2100 as 21%.
constexpr int FullPraise = 10000, PoorPraise = 2100; // what is reached there, or lost there, has its consequences
constexpr float ShortestArrival = 0.5f;              // seconds, whatever the player buys

struct Score // from this value on
{
    int from;
    const char *colour, *face;
};
// Must fall from the highest limit to INT_MIN, because ShowShare takes the first row that fits. A
// value of 6999 fails 9000 and 7000 and lands at 5000, so it is white with the third face.
constexpr Score PraiseScores[] = {
    {9000, "27ae60", "h_fur_happiness01"},
    {7000, "2ecc71", "h_fur_happiness02"},
    {5000, "ffffff", "h_fur_happiness03"},
    {3500, "ffffff", "h_fur_happiness04"},
    {2000, "e74c3c", "h_fur_happiness05"},
    {INT_MIN, "c0392b", "h_fur_happiness06"},
};
constexpr Score HygieneScores[] = {{8000, "27ae60", ""}, {3100, "ffffff", ""}, {INT_MIN, "c0392b", ""}};

// The search result is used without a check for the end, which holds only because the last row of
// each list accepts every int. The whole division drops the rest, so 2099 reads "20%".
template <size_t Count> const Score& ShowShare(Label& text, int value, const Score (&scores)[Count])
{
    const Score& score = *std::ranges::find_if(scores, [value](const Score& each) { return value >= each.from; });
    text.SetText(std::to_string(value / 100) + "%");
    text.colour = CSUtils::ColorFromHex(score.colour);
    return score;
}

PlayerMgr& Player()
{
    return PlayerMgr::GetInstance();
}
// Asks for the level after the present one, so callers first turn away a player at the top level.
int64_t NextLevelExp()
{
    return LevelMgr::GetInstance().GetLevelUpExp(Player().GetData().playerLv + 1);
}

// Whoever had the lesson and quit before taking what its page offered must get the page all the same.
bool NeedsLesson(HistoryType taken, GuideType lesson)
{
    // With EnableGuideStep off a finished lesson counts for nothing, and the history alone
    // decides.
    const bool hadIt = GameDefine::EnableGuideStep && GuideMgr::GetInstance().IsGuideFinished(lesson);
    return !hadIt && HistoryMgr::GetInstance().GetHistoryCount(taken) == 0;
}
} // namespace

// ---- Start ----------------------------------------------------------------------------------------------------------------

void UIMoneyGroup::RegisterComponents()
{
    m_gold = RegistCompent<RunningNumText>("node_top/gold_bg/txt_value");
    m_diamond = RegistCompent<RunningNumText>("node_top/diamond_bg/txt_value");
    m_txt_patients = RegistCompent<Label>("node_top/patient_bg/txt_value");
    m_txt_level = RegistCompent<Label>("node_top/lv_bg/txt_value");
    m_txt_happy = RegistCompent<Label>("node_top/happy_bg/txt_value");
    m_txt_clean = RegistCompent<Label>("node_top/clean_bg/txt_value");
    m_promoteText = RegistCompent<Label>("node_top/patient_bg/txt_next");
    m_txt_auto = RegistCompent<Label>("node_top/patient_bg/timebase/txt_auto");
    m_patientIcon = RegistCompent<Image>("node_top/patient_bg/icon");
    m_happy_icon = RegistCompent<Image>("node_top/happy_bg/icon");
    m_clean_icon = RegistCompent<Image>("node_top/clean_bg/icon");
    m_icon_good = RegistCompent<Image>("icon_good");
    m_icon_no = RegistCompent<Image>("icon_no");
    m_icon_leaf = RegistCompent<Image>("icon_leaf");
    m_promoSlider = RegistCompent<Slider>("node_top/patient_bg/slider_promo");
    // The same object carries both components: the Slider is read and set at once, the TweenSlider
    // fills it over time and calls back when full.
    m_tweenSlider = m_promoSlider->Get<TweenSlider>();
    m_slider_level = RegistCompent<TweenSlider>("node_top/lv_bg/LoadingBar");

    m_promoSlider->SetValue(0);
    m_slider_level->SetValue(0);
    // Read before the icon is handed to GameEventMgr below, since OnStopAutoClick puts the icon
    // back to this place.
    m_originPatientIconPos = m_patientIcon->Object().LocalPosition();
    RegisterTips();
    for (const char* path : {"node_top/gold_bg/btn_add", "node_top/diamond_bg/btn_add"})
        RegistBtnAndClick(path, [](const std::string&) {})->Object().SetActive(false); // there is nothing to buy
    GameEventMgr::GetInstance().SetAutoTimeObj(
        gameObject->Find("node_top/patient_bg/timebase"), m_patientIcon.Get(), m_txt_auto.Get());
}

void UIMoneyGroup::RegisterTips()
{
    constexpr std::pair<const char*, const char*> tips[] = {
        {"gold_bg", "h_icon_desc01"},
        {"diamond_bg", "h_icon_desc19"},
        {"happy_bg", "h_icon_desc06"},
        {"clean_bg", "h_icon_desc05"},
        {"patient_bg", "h_icon_desc21"},
        {"lv_bg", ""},
    };
    // The handler keeps the key's pointer, not the array's entry; the text it points to is a
    // literal and outlives this method. LevelTip is called at the tap, so its numbers are those of
    // that moment.
    for (const auto& [button, key] : tips)
        RegistBtnAndClick(
            std::string("node_top/") + button,
            [this, key](const std::string& name)
            {
                if (!GuideMgr::GetInstance().IsGuide())
                    UISkillTips::Explain(*GetWidget(name), *key ? key : LevelTip());
            },
            false);
}

std::string UIMoneyGroup::LevelTip() const
{
    // At the top level there is no next amount to name, so a bare key goes back; otherwise it is a
    // finished text with both numbers filled in.
    if (Player().IsMaxLevel())
        return "h_tip10";
    return FormatText(LanguageMgr::GetInstance().GetLanguageText("h_icon_desc20"),
        {std::to_string(Player().GetData().playerExp), std::to_string(NextLevelExp())});
}

void UIMoneyGroup::RegisterEvents()
{
    using enum GameEvent;
    using Bar = UIMoneyGroup;
    // Takes one signature for all, which is why handlers accept a Payload even where they ignore
    // it.
    const auto listen = [this](GameEvent event, void (Bar::*method)(const Payload&)) { EventBus::Register(event, this, method); };
    listen(ExpChanged, &Bar::UpdateLevel);
    listen(GoldChanged, &Bar::UpdateMoney);
    listen(DiamondChanged, &Bar::UpdateMoney);
    listen(HonorChanged, &Bar::UpdateMoney);
    listen(HappyChanged, &Bar::OnHappyChanged);
    listen(CleanChanged, &Bar::UpdateClean);
    listen(StarChanged, &Bar::OnStarChanged);
    listen(CreatePatient, &Bar::OnPatientComes);
    listen(CurePatient, &Bar::OnCurePatient);
    listen(PromotePatient, &Bar::OnPatientComes);
    listen(RecyclePatient, &Bar::OnRecyclePatient);
    listen(UnlockDepartment, &Bar::OnRecyclePatient); // there is room for more
    listen(UpdateDepartmentPowerUp, &Bar::OnUpdateDepartmentPowerUp);
    listen(StartAutoClick, &Bar::OnStartAutoClick);
    listen(StopAutoClick, &Bar::OnStopAutoClick);
    listen(StartCreatePatient, &Bar::OnStartCreatePatient);
    listen(PauseCreatePatient, &Bar::OnPauseCreatePatient);
}

void UIMoneyGroup::Refresh()
{
    UIBase::Refresh();
    UpdateMoney();
    UpdateLevel();
    UpdateClean();
    UpdateHappy();
    UpdatePatients();
    // Comes before CheckNewUser, so that a fill started from there already has its proper length.
    UpdateAutoCreateRoleInterval();
    CheckNewUser();
}

// ---- The page that has it ---------------------------------------------------------------------------------------------------

bool UIMoneyGroup::AttachToPage(const std::string& pageName)
{
    // Refuses an unknown page, the bar itself and pages that do not want it; the stack is then
    // left as it was.
    const UIBase* const host = UIManager::GetInstance().GetPage(pageName);
    if (!host || host == this || !host->IsAttachTopResGroup())
        return false;
    PlaceInLayer(*gameObject, host->GetPageType());
    // A page that is on top already is not pushed again, so DetachFromPage can come back through
    // here without the stack growing.
    if (m_attachStack.empty() || m_attachStack.back() != pageName)
        m_attachStack.push_back(pageName);
    if (pageName == Hud)
    {
        SetOrder();
        return true;
    }
    gameObject->GetOrAdd<Canvas>().SetOrder(host->GetSortingOrder());
    if (Group* group = gameObject->Get<Group>())
    {
        group->alpha = 0.1f; // at once: the tween begins in the next frame
        Tweens::Value(Owner(group), group->alpha, 1, 0.1f, [group](float alpha) { group->alpha = alpha; }).SetEase(Ease::Linear);
    }
    return true;
}

void UIMoneyGroup::DetachFromPage(const std::string& pageName)
{
    // Only the loss of the topmost page moves the bar. With A below B, closing A just drops its
    // name, while closing B brings the bar back to A. If no name is left, the bar stays where it
    // is.
    const bool hadIt = !m_attachStack.empty() && m_attachStack.back() == pageName;
    std::erase(m_attachStack, pageName);
    // The name is copied because AttachToPage works on the very vector that a reference would
    // point into.
    if (hadIt && !m_attachStack.empty())
        AttachToPage(std::string(m_attachStack.back()));
}

// ---- What it shows ----------------------------------------------------------------------------------------------------------

void UIMoneyGroup::UpdateMoney(const Payload&)
{
    m_gold->SetNumber(Player().Gold());
    m_diamond->SetNumber(Player().Diamond());
}

void UIMoneyGroup::UpdateLevel(const Payload&)
{
    if (Player().IsMaxLevel())
    {
        m_txt_level->SetText("LV.Max");
        return m_slider_level->SetValue(1);
    }
    const PlayerData& player = Player().GetData();
    m_txt_level->SetText("LV." + std::to_string(player.playerLv));
    // Both sides become float before the division; whole numbers would give 0 until the level is
    // complete. With 30 of 120 the bar runs to 0.25.
    m_slider_level->SetValue(float(player.playerExp) / float(NextLevelExp()), {}, 0.2f);
}

void UIMoneyGroup::UpdateClean(const Payload&)
{
    ShowShare(*m_txt_clean, Player().GetData().clean, HygieneScores);
}

void UIMoneyGroup::UpdateHappy()
{
    m_happy_icon->SetSprite("main", ShowShare(*m_txt_happy, Player().GetData().happy, PraiseScores).face);
}

void UIMoneyGroup::Tick()
{
    // Ten times a second is enough for a count; at 60 frames a second that would be each sixth
    // frame. FramesPerSecond must be at least 10, or the remainder would be taken by zero.
    constexpr int TenthOfASecond = Clock::FramesPerSecond / 10;
    if (Clock::Frame() % TenthOfASecond == 0)
        UpdatePatients();
}

void UIMoneyGroup::UpdatePatients()
{
    const RoleMgr& roles = RoleMgr::GetInstance();
    m_txt_patients->SetText(std::to_string(roles.PatientCount()) + "/" + std::to_string(roles.GetMaxPatientsCount()));
    const bool hasRoom = roles.IsCanCreatePatient();
    TextExtension::SetText(m_txt_auto.Get(), hasRoom ? "h_tip16" : "h_tip17");
    TextExtension::SetText(m_promoteText.Get(), hasRoom ? "h_tip18" : "h_tip17");
}

// ---- Who comes --------------------------------------------------------------------------------------------------------------

// The first patients of a new player come as the lessons want them.
void UIMoneyGroup::CheckNewUser()
{
    // A new player who has not finished CleanTrash gets no StartCreatePatient from here, so
    // m_isPausePromote stays true and nobody comes until something else sends that event.
    GuideMgr& guide = GuideMgr::GetInstance();
    if (!Player().IsNewPlayer() || guide.IsGuideFinished(GuideType::CleanTrash))
        return Send<GameEvent::StartCreatePatient>();
    guide.ResetGuideFlag();
    guide.StartGuide(GuideType::WelcomeNew);
}

void UIMoneyGroup::UpdateAutoCreateRoleInterval()
{
    const float sooner = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::All, PowerUpType::AddRoleSpeed);
    // The power-up is added, so only a negative one shortens the wait. Were CD_poster 10 and the
    // power-up -2, the wait would be 8 seconds, or 4 while auto-click time is left; the lower
    // limit is applied last.
    float interval = float(Config::GlobalConfig::getInstace().CD_poster) + sooner;
    if (Player().GetAutoClickLeftTime() >= 1)
        interval /= 2;
    interval = std::max(interval, ShortestArrival);
    const float before = std::exchange(m_autoCreateRoleInterval, interval);
    // Only a running fill needs a correction, as the next one reads the new interval anyway. At
    // 0.75 with a new interval of 4, the last quarter takes 1 second.
    if (before != interval && m_tweenSlider->IsRuning() && RoleMgr::GetInstance().IsCanCreatePatient())
        FillPromoSlider((1 - m_promoSlider->Value()) * interval); // the rest at the new pace
}

void UIMoneyGroup::AutoCreatePatient()
{
    // Several events lead here, so a second call during a fill must do nothing. A pause does not
    // cut a fill short: it still brings its patient, and the chain ends here afterwards.
    if (m_isPausePromote || m_tweenSlider->IsRuning())
        return;
    // Emptied before the question of room, so a full hospital shows an empty bar. m_autoRunning is
    // then false, which tells OnRecyclePatient to start again once there is room.
    m_promoSlider->SetValue(0);
    m_autoRunning = RoleMgr::GetInstance().IsCanCreatePatient();
    if (!m_autoRunning)
        return;
    m_promoSlider->Object().SetActive(true);
    const bool isAwaited = GuideMgr::GetInstance().IsCurrentGuideType(GuideType::CleanTrash);
    // The limit is applied once more because the interval is still 0 if arrivals are asked for
    // before it was worked out. The CleanTrash lesson waits just one second for its patient.
    FillPromoSlider(isAwaited ? 1 : std::max(m_autoCreateRoleInterval, ShortestArrival));
}

void UIMoneyGroup::FillPromoSlider(float seconds)
{
    // The arrival goes first, so that AutoCreatePatient asks about room after it. The chain also
    // needs the slider to count as finished by the time it calls back.
    const auto onFull = [this]
    {
        Guard("a patient's arrival", [] { GameMgr::GetInstance().CreatePromotePatient(); }); // the next one comes all the same
        AutoCreatePatient();
    };
    m_tweenSlider->SetValue(1, onFull, seconds);
}

void UIMoneyGroup::OnStartCreatePatient(const Payload&)
{
    // Must be cleared first, or AutoCreatePatient would return at once.
    m_isPausePromote = false;
    AutoCreatePatient();
}

void UIMoneyGroup::OnPatientComes(const Payload&)
{
    // Only makes the count swell for a moment; the number itself follows with the next Tick that
    // calls UpdatePatients.
    Game::GameTool::PlayScaleAnimale(m_txt_patients->Object(), 1.2f, 0.15f, 0.15f);
}

void UIMoneyGroup::OnRecyclePatient(const Payload&)
{
    // While m_autoRunning is true the chain carries itself on, so only one that stopped for want
    // of room needs this push.
    if (!m_autoRunning && RoleMgr::GetInstance().IsCanCreatePatient())
        AutoCreatePatient();
}

void UIMoneyGroup::OnUpdateDepartmentPowerUp(const Payload& payload)
{
    // The second entry of the payload tells the kind. The amount is not needed, as the interval is
    // worked out afresh from PowerUpMgr.
    if (payload.Get(1, PowerUpType{}) == PowerUpType::AddRoleSpeed)
        UpdateAutoCreateRoleInterval();
}

void UIMoneyGroup::OnStartAutoClick(const Payload&)
{
    // Shows the label only; the halved interval comes with the next UpdateAutoCreateRoleInterval.
    m_txt_auto->Object().SetActive(true);
}

void UIMoneyGroup::OnStopAutoClick(const Payload&)
{
    m_txt_auto->Object().SetActive(false);
    m_patientIcon->Object().SetLocalPosition(m_originPatientIconPos);
}

// ---- What follows from a change ---------------------------------------------------------------------------------------------

void UIMoneyGroup::OnCurePatient(const Payload&)
{
    Player().AddExp(GameDefine::CurePaientExp); // whatever became of the patient
}

void UIMoneyGroup::OnHappyChanged(const Payload& payload)
{
    UpdateHappy();
    const int change = payload.Get(0, 0), before = payload.Get(1, 0), now = Player().GetData().happy;
    // A star is for crossing the line, not for standing on it: 9950 to 10000 earns one, a further
    // gain at 10000 does not.
    if (change > 0 && before < FullPraise && now >= FullPraise && Player().GetCurrnetStar() < GameDefine::MaxStarCount)
        Player().AddStar(1);
    if (now >= PoorPraise)
        return UnaskedPages::GetInstance().Withdraw("UIGetDebuff");
    // The mirror of the above: only the fall through 2100 counts. From 2150 to 2080 goes on, from
    // 2080 to 2000 stops here, so one bad spell does not ask again and again.
    if (change >= 0 || before < PoorPraise || GuideMgr::GetInstance().IsGuide())
        return;
    if (NeedsLesson(HistoryType::ReduceRevenueBuff, GuideType::LowRankDeBuff))
        GuideMgr::GetInstance().StartGuide(GuideType::LowRankDeBuff);
    else
        UnaskedPages::GetInstance().AddOnce("UIGetDebuff");
}

void UIMoneyGroup::OnStarChanged(const Payload&)
{
    if (GuideMgr::GetInstance().IsGuide())
        return;
    if (NeedsLesson(HistoryType::SpeedCureBuff, GuideType::HighRankBuff))
        GuideMgr::GetInstance().StartGuide(GuideType::HighRankBuff);
    else
        UnaskedPages::GetInstance().AddOnce("UIGetBuff");
}

void UIMoneyGroup::ShowHappyIconFlyAction(int change, Arrived callback)
{
    // A change of 0 gets the same face as a loss.
    FlyIcon(change >= 1 ? *m_icon_good : *m_icon_no, *m_happy_icon, std::move(callback));
}

void UIMoneyGroup::ShowCleanIconFlyAction(Arrived callback)
{
    FlyIcon(*m_icon_leaf, *m_clean_icon, std::move(callback));
}

void UIMoneyGroup::FlyIcon(Image& icon, const Image& target, Arrived callback)
{
    SceneObject& flying = icon.Object();
    flying.SetActive(true);
    // Back to its parent's origin, because the last flight left the picture at its target. The
    // world position is read only after this, so that the path begins there.
    flying.SetLocalPosition(Vec3(0));
    const Vec3 start = flying.Position();
    Tweens::Path(flying, CSUtils::GetBeizerList(5, start, start + Vec3(-250, 350, 0), target.Object().Position()), 1)
        .SetEase(Ease::Linear)
        .OnComplete(
            [&flying, callback = std::move(callback)]
            {
                // Hidden before the callback, which may therefore show or move the picture again
                // without having that undone. The callback is empty by default, and calling an
                // empty one would throw.
                flying.SetActive(false);
                if (callback)
                    callback(flying);
            });
}

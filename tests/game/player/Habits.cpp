// What the player made of code does next: whatever Mia or a page asks for, else a round through the hospital.
#include "game/player/CodedPlayer.h"

#include "game/player/Screen.h"
#include "game/tutorial/Pupil.h"

#include <algorithm>

namespace
{
const std::string Hud = "UIMainMenu";
constexpr int MostDeedsOnAPage = 25;

// A key in place of its text, or a gap that nothing was put in.
void ProofRead(const std::string& page)
{
    for (const std::string& text : Screen::Texts(page))
    {
        // A text like "some_key" is taken for a key, since it begins with a small letter and has
        // an underscore; "{0}" anywhere is a gap. A hit doesn't stop the play at once:
        // GiveUpIfStuck ends the sitting at its next check.
        const bool isKey = !text.empty() && text.front() >= 'a' && text.front() <= 'z' && text.find('_') != text.npos;
        EXPECT_FALSE(isKey || text.find('{') != text.npos) << page << " shows " << text;
    }
}
} // namespace

// One turn, which Sit repeats without end. The order of the tests matters: the video notice goes
// before Mia, and Mia before any other page, so a page that she points into is not answered on the
// player's own account.
void CodedPlayer::Act()
{
    if (Played() > nextAbsence)
    {
        nextAbsence = Played() + Between(Minute, Hour);
        GoAway();
    }
    const std::string page = Screen::TopPage();
    if (page == "UIVideoNotice")
        WatchVideo(page);
    else if (Pupil::WhereToPress())
        FollowMia();
    else if (!page.empty())
        Answer(page);
    else
        LookAround();
}

void CodedPlayer::FollowMia()
{
    Wait(Between(0.3f, 2));
    ProofRead("UIPlotDialogue");
    // Asked again after the wait, because frames have passed since Act saw a place to press and it
    // may have moved or gone.
    if (const auto place = Pupil::WhereToPress())
    {
        diary->Note(Deed::FollowedMia);
        Touch(*place, 0.2f);
    }
}

void CodedPlayer::WatchVideo(const std::string& page)
{
    // Noted once per showing: on later turns lastPage already holds this page.
    Did(Deed::WatchedVideo, std::exchange(lastPage, page) != page);
    if (OneIn(30))
        Push(page, "btn_close");
    Wait(1);
}

// ---- In the hospital ----------------------------------------------------------------------------------------------------------

void CodedPlayer::LookAround()
{
    // Forgotten here so that the same page, opened a second time, counts as new and gets fresh
    // counters in Answer.
    lastPage.clear();
    if (!Screen::Shown(Hud, "bg_mask").empty()) // the side panel is still out
        return Touch(Device::ScreenSize() * Vec2(0.9f, 0.5f), 0.5f);
    // The hospital counts as free only when the mission button can really be pressed.
    // GiveUpIfStuck measures from this moment.
    if (const auto missions = Screen::Shown(Hud, "btn_task"); !missions.empty() && Screen::PlaceToPress(missions.front()))
        lastFree = Played();
    if (TapWhatLiesAbout())
        return;
    if (Played() > nextClaims)
    {
        // After a success nextClaims mostly stays in the past, so the next turn looks for more.
        // The pause of 10 to 90 seconds comes when nothing is lit, or after one success in ten.
        if (ClaimWhatIsLit() && !OneIn(10))
            return;
        ProofRead(Hud);
        nextClaims = Played() + Between(10, 90);
    }
    if (const auto room = std::ranges::find_if(rooms, Screen::HasHoppingPadlock); room != rooms.end() && !OneIn(4))
        return Visit(*room);
    if (Played() > nextShopping)
    {
        // The longer the game, the longer the player saves up between two rounds.
        nextShopping = Played() + std::clamp(Played() / 8, Minute, Hour / 2) * Between(0.5f, 1.5f);
        shoppingRound = rooms;
        std::ranges::shuffle(shoppingRound, whim);
    }
    // One visit per turn; the rest of the round waits in shoppingRound for later turns. Rooms with
    // a padlock are mostly dropped on the way, within the same turn.
    while (!shoppingRound.empty())
    {
        const DepartmentType room = shoppingRound.back();
        shoppingRound.pop_back();
        if (!Screen::HasPadlock(room) || OneIn(10))
            return Visit(room);
    }
    OneIn(3) ? Wander() : Wait(Between(1, 5));
}

bool CodedPlayer::TapWhatLiesAbout()
{
    if (OneIn(8)) // or a busy hospital would leave no time for anything else
        return false;
    const auto tapOne = [this](const std::vector<Vec2>& places, Deed deed)
    {
        const float pause = Between(0.2f, 0.8f);
        if (!places.empty())
            Touch(AnyOf(places), pause);
        return Did(deed, !places.empty());
    };
    // The first kind of visitor with a figure in sight takes the whole turn; coins come after all
    // three, and trash only when no coin lies about.
    for (const RoleType visitor : {RoleType::Death, RoleType::Spy, RoleType::Ghost})
        if (tapOne(Screen::Figures(visitor), Deed::HitVisitor))
            return true;
    // If no finger can reach the chosen button, this returns false and coins and trash are passed
    // over, but LookAround goes on with its other business.
    if (const auto buttons = Screen::ButtonsOverThings(); !buttons.empty() && OneIn(2))
        return Did(Deed::PressedOverThing, Push(AnyOf(buttons)));
    return tapOne(Screen::Coins(), Deed::TookCoin) || tapOne(Screen::Trash(), Deed::TookTrash);
}

// True as soon as one press has landed, which ends the turn. Only the first two buttons are noted
// as claims here.
bool CodedPlayer::ClaimWhatIsLit()
{
    if (Did(Deed::Claimed, Push(Hud, "btn_rewardbox") || PushBeside(Hud, "img_light_bg", "turesure")))
        return true;
    for (const char* offer : {"btn_0", "btn_1", "btn_2", "btn_3"})
        if (OneIn(2) && Push(Hud, offer))
            return true;
    for (const char* button : {"btn_task", "btn_trophy", "btn_illustrate"})
        if (PushBeside(Hud, "img_dot", button))
            return true;
    // Takes two steps: the panel is opened, then searched for a dot. If neither button has one,
    // the panel stays out and LookAround closes it on a later turn.
    if (PushBeside(Hud, "img_dot", "btn_expand"))
        return PushBeside(Hud, "img_dot", "btn_signIn") || PushBeside(Hud, "img_dot", "btn_slot");
    return (OneIn(5) && PushBeside(Hud, "img_dot", "btn_speedup")) || (OneIn(10) && Push(Hud, "btn_curmission", 2));
}

void CodedPlayer::Visit(DepartmentType room)
{
    const Vec3 place = Screen::MiddleOf(room);
    if (BringIntoView(place))
        Touch(Screen::PixelsOf(place), 1);
    else
        Wait(0.5f);
    // A visit succeeds when it ends with some page open. Any page sets the count back to nothing,
    // so only an unbroken row of failures reaches the limit in GiveUpIfStuck.
    visitsInVain = Screen::TopPage().empty() ? visitsInVain + 1 : 0;
}

void CodedPlayer::Wander()
{
    // Each chance applies only to what the tests before it left over: the wheel gets a fifth of 39
    // turns in 40, or 19.5 percent.
    if (OneIn(40))
        Browse();
    else if (OneIn(5))
        Pointer::Wheel(Device::ScreenSize() / 2.f, Between(-4, 3));
    else if (const auto patients = Screen::Figures(RoleType::Patient); !patients.empty() && OneIn(10))
        Touch(AnyOf(patients), 0.5f);
    else if (const Vec2 from = Anywhere(); OneIn(3) && Screen::IsOpenGround(from))
        Drag(from, Anywhere(), true);
    else
        BringIntoView(Screen::MiddleOf(AnyOf(rooms)));
    Wait(0.5f);
}

// Out of curiosity: into pages that nothing is lit on, such as the settings, the help and the log.
void CodedPlayer::Browse()
{
    // From 2 to 6 presses, as Between stays below its upper end and the fraction is cut off.
    for (int presses = int(Between(2, 7)); presses > 0; --presses)
        HitAnyButton(1, 1);
    diary->Note(Deed::Browsed);
}

// ---- Pages --------------------------------------------------------------------------------------------------------------------

void CodedPlayer::Answer(const std::string& page)
{
    // The first turn on a page only resets the counters and waits, as if reading. Business begins
    // on the next turn, where deedsOnPage is 1.
    if (std::exchange(lastPage, page) != page)
    {
        deedsOnPage = pressesInVain = 0;
        return Wait(Between(0.4f, 1.5f));
    }
    ProofRead(page);
    const auto gains = [this] { return diary->Count(Deed::Claimed) + diary->Count(Deed::Bought); };
    const int gainsBefore = gains();
    const auto textsBefore = Screen::Texts(page);
    if (++deedsOnPage < MostDeedsOnAPage && DoBusinessOn(page))
    {
        // A claim or purchase was noted, yet the same page shows the same texts: the press did
        // nothing. Turns without a gain, such as scrolling, leave the count as it is.
        if (gains() > gainsBefore)
            pressesInVain = Screen::TopPage() == page && Screen::Texts(page) == textsBefore ? pressesInVain + 1 : 0;
        return;
    }
    // Reached when there is no business left or after 24 deeds. The count isn't reset while the
    // page stays, so from then on each turn tries only to leave.
    for (const char* wayOut : {"btn_close", "btn_ok", "btn_claim"})
        if (Push(page, wayOut))
            return;
    if (page == "UISkillTips" || OneIn(10)) // a tip, or an open list of languages, ends by any touch
        Touch(Anywhere(), 0);
    Wait(0.5f);
}

// True keeps the player on the page for another turn; false sends Answer looking for the way out.
// Pages without a case of their own fall through to the common claim buttons at the end.
bool CodedPlayer::DoBusinessOn(const std::string& page)
{
    if (page == "UIFurnitureLevelUp")
        return Shop(page);
    // Tried on the first turn only; if the page is still there afterwards, the player leaves it.
    if (page == "UIUnlockDepartment")
        return Screen::Shown(page, "txt_warning").empty() && deedsOnPage == 1 && Did(Deed::OpenedRoom, Push(page, "btn_ok"));
    if (page == "UIMission")
        return ClaimMissions(page);
    if (page == "UITrophy")
        return Push(page, "btn_bonus");
    if (page == "UIIllustrate")
        return ReadCollection(page);
    if (page == "UIGameEvent" || page == "UISpeedUp")
        return TakeOffer(page);
    if (page == "UISlot")
        return (!Screen::Shown(page, "text_free_slot").empty() || OneIn(2)) &&
               Push(page, OneIn(8) ? "btn_coin_slot" : "btn_free_slot", 2);
    if (page == "UIGetDebuff")
        return OneIn(2) && Push(page, "btn_cancel", 2);
    if (OneIn(2) && Push(page, "btn_double", 2))
        return true;
    for (const char* claim : {"btn_accept", "signInButton", "btn_claim", "btn_ok"})
        if (Did(Deed::Claimed, Push(page, claim)))
            return true;
    return false;
}

// What the room lacks comes before what it could have better.
bool CodedPlayer::Shop(const std::string& page)
{
    std::vector<const SceneObject*> lit;
    for (const SceneObject* plus : Screen::Shown(page, "img_add"))
        lit.push_back(plus->Parent()->Find("img_bg"));
    const auto isOutOfSight = [](const SceneObject* row) { return !Screen::PlaceToPress(row); };
    // Dropped before the test below, so that missing furniture out of sight does not keep the
    // player from upgrading what is in view.
    std::erase_if(lit, isOutOfSight);
    if (lit.empty() && !OneIn(4))
        for (const SceneObject* arrow : Screen::Shown(page, "levelUp"))
            lit.push_back(arrow->Parent()->Parent()->Find("img_bg"));
    std::erase_if(lit, isOutOfSight);
    // Nothing to buy in view, so move down the list. At its end Scroll returns false, and that is
    // what finally makes the player leave.
    if (lit.empty())
        return Scroll(page, "item_scroll", 2);
    // The row is chosen first, as the buy buttons belong to the page and not to the row. The turn
    // counts as business even if neither can be pressed; MostDeedsOnAPage bounds the repeats.
    Push(AnyOf(lit), 0.5f);
    Did(Deed::Bought, Push(page, "btn_unlock", 0.5f) || Push(page, "btn_upgrade", 0.5f));
    return true;
}

bool CodedPlayer::ClaimMissions(const std::string& page)
{
    // The list is wound back to its top before any thought of going elsewhere; once there, Scroll
    // returns false and the last chance is reached.
    return Did(Deed::Claimed, Push(page, "btn_accept") || PushBeside(page, "node_effect", "box")) ||
           PushBeside(page, "img_dot", "btn_today") || PushBeside(page, "img_dot", "btn_week") ||
           Scroll(page, "mission_scroll", -20) || (OneIn(6) && Push(page, "btn_goto", 2));
}

bool CodedPlayer::ReadCollection(const std::string& page)
{
    if (PushBeside(page, "img_dot", "btn_item"))
        return true;
    if (deedsOnPage == 1 && (PushBeside(page, "img_dot", "btn_Patient") || PushBeside(page, "img_dot", "btn_Department")))
        return true;
    // The first two turns wind the list to its top, the second because the first may have gone
    // into changing the tab. They count as business even if nothing moved; after that it goes down
    // 4 notches a turn until the end.
    const bool beginsAtTheTop = deedsOnPage <= 2;
    return Scroll(page, "achieve_scroll", beginsAtTheTop ? -100 : 4) || beginsAtTheTop;
}

bool CodedPlayer::TakeOffer(const std::string& page)
{
    // One attempt per showing; the second turn returns false and so leads to the way out.
    if (deedsOnPage > 1 || (page == "UISpeedUp" && OneIn(2)))
        return false;
    if (OneIn(6))
        return Push(page, "btn_cancel");
    return Did(Deed::TookOffer, (OneIn(8) && Push(page, "btn_diamond")) || Push(page, "btn_video", 2));
}

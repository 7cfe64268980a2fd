// A player made of code: sees only what is on the screen, and acts only by pressing, dragging and turning the wheel.
// Each sitting is a process of its own, as it is for a person; the data folder and a diary are all that they share.
#pragma once

#include "game/PlayedGame.h"
#include "game/player/Diary.h"

#include <random>

class CodedPlayer : public PlayedGame
{
protected:
    struct Manner
    {
        uint64_t seed = 1;
        double hours = 1;
        double quitsUntil = 0; // hours of play during which the game is quit now and then; afterwards it runs to the end
        bool isClumsy = false; // taps anywhere at any time, presses Escape, resizes the window
    };

    CodedPlayer();
    ~CodedPlayer() override;
    const Diary& Live(const Manner& as); // from an empty data folder; the calling process stays without a game

private:
    static constexpr float OneFrame = 1.f / Clock::FramesPerSecond;

    // ---- Life and sittings ----------------------------------------------------------------------------------------------------
    struct TimeIsUp // whatever the player is in the middle of
    {
    };
    void Sit(double seconds);
    void Wait(float seconds); // a frame at the least
    void GiveUpIfStuck();
    [[noreturn]] void GiveUp(const char* why);
    double Played() const;
    bool Did(Deed deed, bool isDone); // notes it if so, and passes that on

    // ---- Whims, which leave the game's own chance alone -----------------------------------------------------------------------
    float Between(float least, float most) { return least + (most - least) * float(whim() % 10000) / 10000; }
    bool OneIn(unsigned times) { return whim() % times == 0; }
    template <class List> auto AnyOf(const List& list) { return *(std::begin(list) + whim() % std::size(list)); }
    Ticks AnyAbsence();
    Vec2 Anywhere();

    // ---- Hands ----------------------------------------------------------------------------------------------------------------
    void Touch(Vec2 pixels, float thenWait);
    bool Push(const SceneObject* button, float thenWait = 0.8f); // false where no finger can
    bool Push(const std::string& page, std::string_view name, float thenWait = 0.8f);
    bool PushBeside(const std::string& page, std::string_view mark, std::string_view button, float thenWait = 0.8f);
    void HitAnyButton(int times, float pause);
    void Drag(Vec2 from, Vec2 to, bool flings = false);
    bool Scroll(const std::string& page, std::string_view list, float notches); // false at its end
    bool BringIntoView(Vec3 place);
    void GoAway();
    void Fumble();
    void Slip();

    // ---- Habits ---------------------------------------------------------------------------------------------------------------
    void Act();
    void FollowMia();
    void WatchVideo(const std::string& page);
    void LookAround();
    bool TapWhatLiesAbout();
    bool ClaimWhatIsLit();
    void Visit(DepartmentType room);
    void Wander();
    void Browse();
    void Answer(const std::string& page);
    bool DoBusinessOn(const std::string& page); // false when there is none left
    bool Shop(const std::string& page);
    bool ClaimMissions(const std::string& page);
    bool ReadCollection(const std::string& page);
    bool TakeOffer(const std::string& page);

    Manner manner;
    Diary* diary;
    std::mt19937_64 whim;
    std::vector<DepartmentType> rooms, shoppingRound;
    double playedBefore = 0, quitAt = 0, nextShopping = 0, nextClaims = 0, nextAbsence = 0;
    double lastFree = 0; // when nothing lay over the hospital
    std::string lastPage;
    int deedsOnPage = 0, pressesInVain = 0, visitsInVain = 0;
    bool isFumbling = false;
};

// A player made of code: sees only what is on the screen, and acts only by pressing, dragging and turning the wheel.
// Each sitting is a process of its own, as it is for a person; the data folder and a diary are all that they share.
#pragma once

#include "game/PlayedGame.h"

#include <array>
#include <random>

#define DEEDS(X)                                                                                                                 \
    X(FollowedMia, 0)                                                                                                            \
    X(TookCoin, 1)                                                                                                               \
    X(TookTrash, 2) X(PressedOverThing, 3) X(HitVisitor, 4) X(Claimed, 5) X(Bought, 6) X(OpenedRoom, 7) X(TookOffer, 8)          \
        X(WatchedVideo, 9) X(WentAway, 10) X(Quit, 11) X(Fumbled, 12)
NAMED_ENUM(Deed, DEEDS)
#undef DEEDS

class CodedPlayer : public PlayedGame
{
protected:
    struct Habits
    {
        uint64_t seed = 1;
        double hours = 1;
        double quitsUntil = 0; // hours of play during which the game is quit now and then; afterwards it runs to the end
        bool isClumsy = false; // taps anywhere at any time, presses Escape, resizes the window
    };
    // Times are seconds of play, over all sittings.
    struct Diary
    {
        double played = 0;
        Ticks leftAt = 0;
        std::array<int, 13> deeds{};
        std::array<double, 100> openedAt{}; // by department
        double lessonsUntil = 0, lastPurchase = 0;
        int level = 0, gold = 0, diamonds = 0, cures = 0, upgradesLeft = 0;
        std::array<double, 100> megabytes{}; // of the heap, in use after each hour
        int Count(Deed deed) const { return deeds[size_t(deed)]; }
    };

    CodedPlayer();
    ~CodedPlayer() override;
    const Diary& Live(const Habits& as); // from an empty data folder; the calling process stays without a game
    void PrintDiary() const;

private:
    // ---- Life and sittings ----------------------------------------------------------------------------------------------------
    struct TimeIsUp // whatever the player is in the middle of
    {
    };
    void Sit(double seconds);
    void ExpectNothingLost() const;
    void Wait(float seconds);
    void KeepDiary();
    void GiveUp(const std::string& why);
    double Played() const;
    void Note(Deed deed) { ++diary->deeds[size_t(deed)]; }

    // ---- Whims, which leave the game's own chance alone
    // -------------------------------------------------------------------------
    float Between(float least, float most) { return least + (most - least) * float(whim() % 10000) / 10000; }
    bool OneIn(unsigned times) { return whim() % times == 0; }
    template <class List> auto AnyOf(const List& list) { return *(std::begin(list) + whim() % std::size(list)); }
    Vec2 Anywhere();

    // ---- Hands ----------------------------------------------------------------------------------------------------------------
    void Touch(Vec2 pixels, float thenWait);
    bool Push(const SceneObject* button, float thenWait = 0.8f); // false where no finger can
    bool Push(const std::string& page, std::string_view name, float thenWait = 0.8f);
    bool PushBeside(const std::string& page, std::string_view mark, std::string_view button, float thenWait = 0.8f);
    void Drag(Vec2 from, Vec2 to, bool flings = false);
    bool Scroll(const std::string& page, std::string_view list, float notches); // false at its end
    bool BringIntoView(Vec3 place);
    void GoAway();
    void Fumble();

    // ---- What to do next ------------------------------------------------------------------------------------------------------
    void Act();
    void FollowMia();
    void LookAround();
    bool TapWhatLiesAbout();
    bool ClaimWhatIsLit();
    void Visit(DepartmentType room);
    void Wander();

    // ---- Pages ----------------------------------------------------------------------------------------------------------------
    void Answer(const std::string& page);
    bool DoBusinessOn(const std::string& page); // false when there is none left
    bool Shop(const std::string& page);
    bool ClaimMissions(const std::string& page);
    bool ReadCollection(const std::string& page);
    bool TakeOffer(const std::string& page);

    Habits habits;
    Diary* diary; // in memory that all sittings share
    std::mt19937_64 whim;
    std::vector<DepartmentType> rooms, shoppingRound;
    double playedBefore = 0, quitAt = 0, nextShopping = 0, nextClaims = 0, nextAbsence = 0;
    double lastFree = 0, lastCure = 0; // when nothing lay over the hospital; when the count last rose
    std::string lastPage;
    int deedsOnPage = 0;
    bool isFumbling = false;
};

// The whole game, started as the program starts it and played as a player plays it: by presses on pixels, under the watch.
#pragma once

#include "GameTest.h"
#include "game/Watch.h"

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

class RoleBase;
struct PlayerData;

class PlayedGame : public GameTest
{
protected:
    struct Options
    {
        uint64_t seed = 1;
        bool isNewPlayer = false; // else every lesson is behind the player
        std::string language = "en";
        glm::ivec2 size{720, 1280};
    };
    void Start() { Start(Options()); } // until the loading page has gone
    void Start(const Options& options);

    // ---- A hospital without the wait: all for free ----------------------------------------------------------------------------
    static void Unlock(DepartmentType department);
    static void HireAll(DepartmentType department);                // whoever is missing
    static void Furnish(DepartmentType department, int level = 1); // every piece, up to this level
    static void Grow(int level = 1);                               // every room that can be opened, staffed and furnished

    // ---- Time, under the watch ------------------------------------------------------------------------------------------------
    void Play(float seconds);
    bool PlayUntil(const std::function<bool()>& happened, float mostSeconds); // asked after each frame; false: it never did
    void StopArrivals();              // takes ten seconds; from then on only the test brings patients
    static void SkipTo(Ticks moment); // the game was open all the while: nobody was away
    bool closesPages = true;          // pages that open by themselves while playing, such as that of a new level

    // ---- Fingers --------------------------------------------------------------------------------------------------------------
    static Vec2 PixelsOf(const SceneObject& object); // the middle of a widget, or a thing in the hospital
    static void Tap(Vec2 pixels);
    static void Tap(const SceneObject& object) { Tap(PixelsOf(object)); }
    void Press(const std::string& page, const std::string& path); // a button of a page, and waits until pages have come and gone
    static void LookAt(Vec3 place, float size = 13);              // puts the camera there

    // ---- Eyes -----------------------------------------------------------------------------------------------------------------
    static RoleBase* FindRole(RoleType type, std::string_view inState = ""); // the first whose states' names hold this text
    static bool IsIn(const RoleBase& role, std::string_view state);
    static bool IsOpen(const std::string& page);
    static SceneObject& Widget(const std::string& page, const std::string& path); // the path may begin anywhere on the page
    static std::string TextOf(const std::string& page, const std::string& path);
    static PlayerData Saved(); // as the next start would find it
    // Plays one frame and, when PICTURES names a folder, writes what it shows to NAME.png there.
    static void TakePicture(const std::string& name);

private:
    void PlayFrame();
    Watch watch;
};

/*
 * Starts the real game without waiting for a player and gives tests the means to grow a hospital,
 * pass time, tap and look. Start comes first, since the rest works on the managers and pages it
 * brings up. Time passes through Frame, which advances the world by one frame. PlayFrame adds the
 * watch and the closing of pages, and Play and PlayUntil repeat it.
 */
#include "game/PlayedGame.h"

#include "app/Game.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/MainCameraCtrl.h"
#include "engine/device/Window.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "hospital/player/SavedGameCheck.h"
#include "progression/HistoryMgr.h"
#include "roles/RoleAI.h"
#include "roles/RoleMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

namespace
{
void Frame(bool isDrawn = false)
{
    World::Frame(
        [isDrawn]
        {
            // A drawing needs an open renderer, and then either the caller or the renderer itself
            // must want it.
            if (Renderer::IsOpen() && (isDrawn || Renderer::IsWanted()))
                Renderer::DrawFrame();
        });
}
} // namespace

void PlayedGame::Start(const Options& options)
{
    // Window and renderer are opened before the game starts, and only if there is a folder to keep
    // pictures in.
    if (PictureFolder())
    {
        ASSERT_TRUE(Window::OpenHidden(options.size) && Renderer::Open());
    }
    GameOptions game;
    game.headless = true;
    game.date = Clock::Now();
    game.seed = options.seed;
    game.language = options.language;
    game.width = options.size.x;
    game.height = options.size.y;
    StartGame(game);
    Run(1); // the record is loaded, the hospital is not
    GameDefine::EnableGuideStep = options.isNewPlayer;
    // Marks every guide as done, so that a game that is not a new player's runs without the
    // tutorial.
    if (!options.isNewPlayer)
        for (const auto& [guide, name] : MembersOf(GuideType()))
            PlayerMgr::GetInstance().GetData().guideDict.Set(guide, true);
    const UIManager& pages = UIManager::GetInstance();
    // The menu can be active while the loading page still covers it, so both are asked. These
    // frames do not yet go through PlayFrame.
    while (!pages.IsActive("UIMainMenu") || pages.IsActive("UILoading"))
        Frame();
}

// ---- A hospital without the wait ----------------------------------------------------------------------------------------------

void PlayedGame::Unlock(DepartmentType department)
{
    if (!DepartmentMgr::GetInstance().IsDepartmentUnlock(department))
        DepartmentMgr::GetInstance().SetDepartmentUnlock(department);
}

void PlayedGame::HireAll(DepartmentType department)
{
    const auto& staff = StaffConfigDataMgr::GetInstance();
    // Those already at work are skipped, so this can be called again for the same department.
    for (int place = 0; place < staff.GetDepartmentAllRoleCount(department); ++place)
        if (const int id = staff.GetDepartmentRoleIdToIndex(department, place);
            !DepartmentDataMgr::GetInstance().IsUnlockStaff(id))
            DepartmentMgr::GetInstance().DepartmentRoleTypeSetWork(department, id);
}

void PlayedGame::Furnish(DepartmentType department, int level)
{
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    for (const int type : furniture.FurnitureConfigAllTypes(department))
    {
        // A level below zero counts as nothing owned, so it adds no extra purchase.
        const int owned = std::max(DepartmentDataMgr::GetInstance().GetDepartmentFurnitureTypeLevel(department, type), 0);
        // Each purchase raises the level by one: from 1 to a wanted 3 takes two. A wish above the
        // highest level is cut down to it.
        const int wanted = std::min(level, furniture.GetDepartmentFurnitureMaxLevel(department, type));
        for (int bought = owned; bought < wanted; ++bought)
            DepartmentMgr::GetInstance().DepartmentBuyDevice(department, type);
    }
}

void PlayedGame::Grow(int level)
{
    for (const DepartmentType department : DepartmentDataMgr::GetInstance().GetAllDepartmentTypes())
        if (department != DepartmentType::GuardRoom)
        {
            // The department is opened before anyone is hired or anything is bought for it.
            Unlock(department);
            HireAll(department);
            Furnish(department, level);
        }
}

// ---- Time ---------------------------------------------------------------------------------------------------------------------

void PlayedGame::PlayFrame()
{
    Frame();
    watch.Frame();
    // Pages are closed once for each second's worth of frames, and not during a guide.
    if (!closesPages || Clock::Frame() % Clock::FramesPerSecond != 0 || GuideMgr::GetInstance().IsGuide())
        return;
    for (const char* page : {"UILevelUpRewards", "UIGetBuff", "UIGetDebuff"})
        UIManager::GetInstance().Close(page);
}

void PlayedGame::Play(float seconds)
{
    // The condition is never met, so the full time is played. The record is checked once at the
    // end, not at each frame.
    PlayUntil([] { return false; }, seconds);
    EXPECT_TRUE(IsPossible(PlayerMgr::GetInstance().GetData())) << "the next start would refuse this game";
}

bool PlayedGame::PlayUntil(const std::function<bool()>& happened, float mostSeconds)
{
    for (int frames = FramesIn(mostSeconds); frames > 0; --frames)
    {
        PlayFrame();
        // Asked after each frame, so one frame passes even if it was true before. With no frames
        // to play the answer is false without asking.
        if (happened())
            return true;
    }
    return false;
}

// A pause lets the bar run full once more, and that patient would end the pause at the reception.
void PlayedGame::StopArrivals()
{
    Play(1); // the top bar has come and started them
    Send<GameEvent::PauseCreatePatient>();
    Play(9);
    // Searches afresh after each one, because recycling changes the roles that a running loop
    // would be walking through.
    while (RoleBase* const patient = FindRole(RoleType::Patient))
        patient->Recycle();
}

void PlayedGame::SkipTo(Ticks moment)
{
    Clock::SetNow(moment);
    // The clock is moved first, so that the absence ends at the new moment.
    PlayerMgr::GetInstance().EndAbsence();
}

// ---- Fingers ------------------------------------------------------------------------------------------------------------------

Vec2 PlayedGame::PixelsOf(const SceneObject& object)
{
    if (const UiRect* const rect = object.Get<UiRect>())
    {
        const auto corners = rect->WorldCorners();
        // Corners 0 and 2 lie opposite each other, so half their sum is the middle: (0, 0) and
        // (100, 40) give (50, 20).
        return UIManager::GetInstance().GetCanvas().ToPixels((corners[0] + corners[2]) / 2.f);
    }
    const Collider* const collider = object.GetBelow<Collider>(false);
    // The collider's centre is relative to its object and has to be turned into a place in the
    // world. Without a collider the object's own position serves.
    const Vec3 middle = collider ? collider->Object().ToWorld(collider->centre) : object.Position();
    return Vec2(MainCameraMgr::GetInstance().MainCamera->WorldToScreen(middle));
}

void PlayedGame::Tap(Vec2 pixels)
{
    Pointer::Press(0, pixels);
    // A frame between press and release lets the game see the finger down before it is lifted.
    Frame();
    Pointer::Release(0, pixels);
    Frame();
}

void PlayedGame::Press(const std::string& page, const std::string& path)
{
    Tap(Widget(page, path));
    Play(0.9f);
}

void PlayedGame::LookAt(Vec3 place, float size)
{
    Camera& camera = *MainCameraMgr::GetInstance().MainCamera;
    camera.size = size;
    const Vec3 ahead = camera.Object().Forward();
    // Slides the camera to where its view meets the place, keeping its height and direction. With
    // the camera at height 30, the place at 0 and ahead.y at -0.5, the factor is 60, which puts
    // the camera back at height 30. The view must not be level, or this divides by zero.
    camera.Object().SetPosition(place - ahead * ((place.y - camera.Object().Position().y) / ahead.y));
}

// ---- Eyes ---------------------------------------------------------------------------------------------------------------------

bool PlayedGame::IsIn(const RoleBase& role, std::string_view state)
{
    // Any part of the path matches, so the name of an outer state also finds roles in its inner
    // ones, and an empty text matches every role.
    return role.GetRoleAI()->RootState().CurrentPath().find(state) != std::string::npos;
}

RoleBase* PlayedGame::FindRole(RoleType type, std::string_view inState)
{
    for (const auto& [id, role] : RoleMgr::GetInstance().GetRoles(type))
        if (IsIn(*role, inState))
            return role.Get();
    return nullptr;
}

bool PlayedGame::IsOpen(const std::string& page)
{
    return UIManager::GetInstance().IsActive(page);
}

SceneObject& PlayedGame::Widget(const std::string& page, const std::string& path)
{
    const UIBase* const shown = UIManager::GetInstance().GetPage(page);
    SceneObject* const widget = shown && shown->Root() ? shown->Root()->FindChild(path) : nullptr;
    // Throwing here lets Press and TextOf use the widget without a check of their own, and names
    // the missing one.
    if (!widget)
        throw std::runtime_error("no " + path + " on " + page);
    return *widget;
}

std::string PlayedGame::TextOf(const std::string& page, const std::string& path)
{
    return Widget(page, path).Get<Label>()->Text();
}

PlayerData PlayedGame::Saved()
{
    PlayerData record;
    // Reads what was last written to the store, which can lag behind the running game's data.
    Records::FromText(SaveStore::Read(GameDefine::PlayerDataSaveName), record);
    return record;
}

void PlayedGame::TakePicture(const std::string& name)
{
    // The frame is played even when no pictures are kept, so the game runs the same with and
    // without them.
    Frame(true);
    if (PictureFolder())
        KeepPicture(Renderer::ReadScreen(), name);
}

// The program itself, as a player starts and ends it.

#include "Program.h"
#include "GameTest.h"

#include "app/Game.h"
#include "engine/render/Camera.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "tutorial/GuideMgr.h"

#include <sys/resource.h>
#include <xcb/xcb.h>

#include <iterator>
#include <set>
#include <sstream>

namespace
{
// Appears in the output of programs started with --verbose, and is awaited only from those.
constexpr const char* Ready = "page closed: UILoading";

class ProgramTest : public GameTest
{
protected:
    Program StartProgram(std::vector<std::string> options) const
    {
        // The program is expected beside the test's own executable, to which this link points.
        const auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("sunny-ward");
        // Put in front, so the options of the test come last. Programs of one test share the
        // folder, and so the save.
        options.insert(options.begin(), {program, "--data-dir", folder, "--date", "2026-05-18T10:00:10"});
        // The braces build the Program in the caller's place, since it cannot be copied.
        return {options, folder};
    }
    const std::filesystem::path save = folder / "PlayerData.json";
};

// A display of its own, without a window manager, and what another program can see and do on it.
class Desktop
{
public:
    using Window = xcb_window_t;
    // The shell takes the word after its script as $0, so "1366x768" becomes a screen of
    // 1366x768x24. Descriptor 3, where Xvfb writes its number, leads to the log, and its messages
    // are dropped, so Output holds nothing but the number. Thanks to exec, signals reach Xvfb
    // itself and not a shell around it.
    Desktop(const std::string& size, const std::filesystem::path& folder)
        : server({"sh", "-c", "exec Xvfb -displayfd 3 -noreset -nolisten tcp -screen 0 $0x24 3>&1 2>/dev/null", size}, folder)
    {
        if (!server.Says("\n")) // the number that it found free
            throw std::runtime_error("Xvfb does not start");
        // Has to come before xcb_connect, which reads DISPLAY when given no name. Programs started
        // later inherit it. An output of "1" gives ":1".
        setenv("DISPLAY", (":" + std::to_string(std::stoi(server.Output()))).c_str(), true);
        connection = xcb_connect(nullptr, nullptr);
        // xcb_connect does not return null on failure; the error has to be asked for.
        if (xcb_connection_has_error(connection))
            throw std::runtime_error("Xvfb does not answer");
        root = xcb_setup_roots_iterator(xcb_get_setup(connection)).data->root;
    }
    // Runs before the member server is destroyed, so the connection is closed while Xvfb still
    // lives.
    ~Desktop() { xcb_disconnect(connection); }

    xcb_rectangle_t PlaceOf(Window window) const
    {
        const auto place = Held(xcb_get_geometry_reply(connection, xcb_get_geometry(connection, window), nullptr));
        return {place->x, place->y, place->width, place->height};
    }
    std::vector<uint32_t> Seen(xcb_rectangle_t part) const
    {
        // Reads the root window, so the result is what the screen shows, with any other window
        // that lies on top.
        const auto asked =
            xcb_get_image(connection, XCB_IMAGE_FORMAT_Z_PIXMAP, root, part.x, part.y, part.width, part.height, ~0u);
        const auto image = Held(xcb_get_image_reply(connection, asked, nullptr));
        const auto* const pixels = reinterpret_cast<const uint32_t*>(xcb_get_image_data(image.get()));
        // Copied, because the reply is freed on return.
        return {pixels, pixels + part.width * part.height};
    }
    bool HasIcon(Window window) const
    {
        // Asks for a single unit of the property: whether there is one is enough.
        const auto asked = xcb_get_property(connection, false, window, Atom("_NET_WM_ICON"), XCB_ATOM_ANY, 0, 1);
        return Held(xcb_get_property_reply(connection, asked, nullptr))->value_len > 0;
    }
    Window Open(xcb_rectangle_t place) const
    {
        const Window window = xcb_generate_id(connection);
        // The X server paints this background itself, so the window covers others without a loop
        // that draws it.
        const uint32_t magenta = 0xff00ff;
        xcb_create_window(connection, XCB_COPY_FROM_PARENT, window, root, place.x, place.y, place.width, place.height, 0,
            XCB_WINDOW_CLASS_INPUT_OUTPUT, XCB_COPY_FROM_PARENT, XCB_CW_BACK_PIXEL, &magenta);
        // Waits for the server's answer, so the request to show the window has been handled on
        // return.
        Await(xcb_map_window_checked(connection, window));
        return window;
    }
    void PressCloseButton(Window window) const
    {
        // Without a window manager, the test sends the message that one would send when its close
        // button is pressed. With an event mask of 0 it goes to the client that created the
        // window.
        xcb_client_message_event_t event{
            .response_type = XCB_CLIENT_MESSAGE, .format = 32, .window = window, .type = Atom("WM_PROTOCOLS")};
        event.data.data32[0] = Atom("WM_DELETE_WINDOW");
        Await(xcb_send_event_checked(connection, false, window, 0, reinterpret_cast<const char*>(&event)));
    }

private:
    template <class Reply> static std::shared_ptr<Reply> Held(Reply* reply)
    {
        // XCB allocates replies with malloc, hence std::free. A null reply, such as for a window
        // that is gone, becomes an exception, so callers need not check.
        return reply ? std::shared_ptr<Reply>(reply, std::free) : throw std::runtime_error("the display refuses");
    }
    // The check makes a round trip to the server; an error it brings back is freed and not
    // reported.
    void Await(xcb_void_cookie_t request) const { std::free(xcb_request_check(connection, request)); }
    xcb_atom_t Atom(std::string_view name) const
    {
        // false: the name is registered if nobody has used it yet.
        const auto asked = xcb_intern_atom(connection, false, uint16_t(name.size()), name.data());
        return Held(xcb_intern_atom_reply(connection, asked, nullptr))->atom;
    }
    Program server;
    xcb_connection_t* connection = nullptr;
    Window root = 0;
};

class WindowTest : public ProgramTest
{
protected:
    WindowTest()
    {
        // Set in the test's own environment, from which each program started later inherits it. By
        // then the member desktop has already set DISPLAY.
        setenv("SDL_VIDEODRIVER", "x11", true);
        setenv("SDL_AUDIODRIVER", "dummy", true);
    }
    // Nothing keeps this player from tapping a room.
    static void SaveAGameWithoutLessons()
    {
        // Runs in the test process itself. AVisitOnASmallScreen later asks this game's camera and
        // rooms where the reception lies.
        StartGame({.headless = true});
        Frames(3);
        for (const auto& [guide, name] : MembersOf(GuideType()))
            PlayerMgr::GetInstance().GetData().guideDict.Set(guide, true);
        HistoryMgr::GetInstance().AddHistoryCount(HistoryType::CreatePatient, 1);
        Run(4);
        PlayerMgr::GetInstance().SaveData();
    }
    template <class... Values> std::string Xdotool(const Values&... values) const // in one go, without a pause
    {
        // The line is split again at blanks, so "mousedown 1" becomes two arguments, and no single
        // argument can contain one. Reading does not empty the stream: line.str() still gives the
        // whole command if it fails.
        std::stringstream line;
        ((line << "xdotool") << ... << (std::ostringstream() << ' ' << values).str());
        Program tool({std::istream_iterator<std::string>(line), {}}, folder);
        EXPECT_EQ(tool.Status(), 0) << line.str() << tool.Output();
        return tool.Output();
    }
    Desktop desktop{"1366x768", folder};
};
} // namespace

TEST_F(ProgramTest, ASecondGameKeepsOffTheSavedOneAndAClosedTerminalSaves)
{
    Program first = StartProgram({"--headless", "--verbose"});
    ASSERT_TRUE(first.Says(Ready)) << first.Output();
    first.Signal(SIGSTOP); // or hours of play pass meanwhile
    Program second = StartProgram({"--headless", "--for", "1"});
    EXPECT_NE(second.Status(), 0);
    EXPECT_TRUE(second.Says("running already")) << second.Output();
    // Removed, so that the file found at the end can only come from the save at the hangup.
    std::filesystem::remove(save);
    // A stopped process does not handle SIGHUP yet; it stays pending until SIGCONT lets the
    // process run.
    first.Signal(SIGHUP);
    first.Signal(SIGCONT);
    // 0 means that it handled the signal and ended by itself; killed by it, Status would give
    // -SIGHUP.
    EXPECT_EQ(first.Status(), 0) << first.Output();
    EXPECT_TRUE(std::filesystem::exists(save));
}

TEST_F(ProgramTest, ItIsSilentUnlessSomethingGoesWrong)
{
    Program quiet = StartProgram({"--headless", "--for", "5"});
    EXPECT_EQ(quiet.Status(), 0);
    EXPECT_EQ(quiet.Output(), "");

    // Inherited by the programs started from here on, so the crash leaves no core file.
    const rlimit noCoreFile{0, 0};
    setrlimit(RLIMIT_CORE, &noCoreFile);
    int end = -SIGALRM; // so it ends, without a report, if the aborted code held a lock that the report needs
    // Tries again, up to five times, only when the alarm ended the program instead of the abort.
    for (int attempt = 0; attempt < 5 && end == -SIGALRM; ++attempt)
    {
        Program crashing = StartProgram({"--headless", "--verbose"});
        ASSERT_TRUE(crashing.Says(Ready));
        crashing.Signal(SIGABRT);
        end = crashing.Status();
    }
    // Negative means killed by a signal, so the crash is not turned into an ordinary exit.
    EXPECT_LT(end, 0);
    EXPECT_NE(TextOf(folder / "crashes.jsonl").find("crashed"), std::string::npos);

    // A file of this name would keep the directory below from being made.
    std::filesystem::remove(folder / "PlayerData.json.new");                      // the crash may have cut a save short
    // A directory cannot be opened for writing as a file, and with something in it, it cannot
    // simply be removed or replaced either.
    std::filesystem::create_directories(folder / "PlayerData.json.new" / "full"); // stands for a disk that refuses
    EXPECT_NE(StartProgram({"--headless", "--for", "1"}).Status(), 0);
}

TEST_F(WindowTest, AVisitOnASmallScreen)
{
    SaveAGameWithoutLessons();
    Program game = StartProgram({"--verbose"});
    ASSERT_TRUE(game.Says("page shown: UIMoneyGroup")) << game.Output();
    // xdotool prints the number of the window, which stoul reads up to the line break.
    const auto window = Desktop::Window(std::stoul(Xdotool("search --name Sunny")));
    const xcb_rectangle_t place = desktop.PlaceOf(window);
    EXPECT_GE(place.y, 30) << "no room for a title bar";
    // ASSERT, as the display refuses to give an image of a part that lies outside the screen.
    ASSERT_LE(place.y + place.height, 768);
    EXPECT_GT(place.height, 640);
    // 9 to 16, give or take a pixel: a height of 720 asks for a width of 405.
    EXPECT_NEAR(place.width, place.height * 9 / 16., 1);
    EXPECT_TRUE(desktop.HasIcon(window));

    // Another window takes the keys while the button is held on the reception. It is let go over the resting game.
    const auto reception = [&](int width)
    {
        // The test's own game gets the size of the window, so that its camera projects as the
        // program's does.
        Device::SetScreenSize({width, place.height});
        const Vec3 room = DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::Reception)->Position();
        // WorldToScreen measures upwards from the bottom, X downwards from the top: with the
        // window at y = 40 and 700 high, a point 200 up lies at 40 + 700 - 200 = 540.
        return glm::ivec2(place.x, place.y + place.height) + glm::ivec2(Camera::Main()->WorldToScreen(room) * Vec3(1, -1, 0));
    };
    const Desktop::Window other = desktop.Open({0, 200, 300, 300});
    const glm::ivec2 held = reception(place.width);
    Xdotool("mousemove", held.x, held.y, "mousedown 1");
    Xdotool("windowfocus", other);
    ASSERT_TRUE(game.Says("\nthe player has left")); // a line of its own: the reminder says so too, from the start
    Xdotool("mouseup 1");

    // That window passes over it.
    const std::vector<uint32_t> picture = desktop.Seen(place);
    // The picture has to change and then return pixel by pixel, so the resting game must neither
    // move on nor leave the uncovered part blank.
    Xdotool("windowmove", other, place.x + 20, 200);
    EXPECT_TRUE(Eventually([&] { return desktop.Seen(place) != picture; }));
    Xdotool("windowmove", other, 0, 200);
    EXPECT_TRUE(Eventually([&] { return desktop.Seen(place) == picture; }));

    // The click that brings the player back counts, here on the level. Then the button is held again, and let go over there.
    Xdotool("windowfocus", window, "mousemove", place.x + place.width / 8, place.y + place.height / 28, "mousedown 1 mouseup 1");
    EXPECT_TRUE(game.Says("page shown: UISkillTips")) << game.Output();
    Xdotool("mousedown 1");
    Xdotool("windowfocus", other);
    ASSERT_TRUE(game.Says("\nthe player has left"));
    // Made wider while the game rests with the button held, so the new strip must be drawn without
    // the player's return.
    Xdotool("windowsize", window, place.width + 200, place.height);
    const auto isNewPartDrawn = [&]
    {
        const auto pixels = desktop.Seen({int16_t(place.x + place.width), place.y, 200, place.height});
        // A strip that is blank or of one colour has far fewer than 100 different pixels.
        return std::set(pixels.begin(), pixels.end()).size() > 100;
    };
    EXPECT_TRUE(Eventually(isNewPartDrawn));
    // The point (100, 300) lies on the other window, so the game does not get the release over its
    // own picture.
    Xdotool("mousemove 100 300 mouseup 1 windowfocus", window);
    ASSERT_TRUE(game.Says("\nthe player is back"));

    // A click on the reception, by a mouse that is off at once.
    EXPECT_EQ(game.Output().find("UIFurnitureLevelUp"), std::string::npos) << "it has clicked by itself";
    // Computed again, as the wider window moves the room on the screen.
    const glm::ivec2 clicked = reception(place.width + 200);
    Xdotool("mousemove", clicked.x, clicked.y, "mousedown 1 mouseup 1 mousemove", clicked.x + 60, clicked.y - 60);
    EXPECT_TRUE(game.Says("page shown: UIFurnitureLevelUp")) << game.Output();

    // Removed, so that its return proves that closing the window saves.
    std::filesystem::remove(save);
    desktop.PressCloseButton(window);
    EXPECT_EQ(game.Status(), 0) << game.Output();
    EXPECT_TRUE(std::filesystem::exists(save));
    EXPECT_EQ(game.Output().find("error"), std::string::npos) << game.Output();
}

TEST_F(WindowTest, AtSpeedAMinuteTakesSeconds)
{
    // Taken before the start, so the limit of one minute covers loading too. At a speed of 1000, a
    // minute of play lasts 0.06 s.
    const auto start = std::chrono::steady_clock::now();
    Program game = StartProgram({"--speed", "1000"});
    EXPECT_TRUE(Eventually([&] { return std::filesystem::exists(save); })); // as after each minute of play
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::minutes(1));
    game.Signal(SIGINT);
    // 0 and not -SIGINT: the interrupt has to lead to an ordinary end.
    EXPECT_EQ(game.Status(), 0) << game.Output();
}

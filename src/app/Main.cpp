// Sunny Ward: run a hospital where nothing is quite serious.

#include "app/Game.h"
#include "engine/Errors.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace
{
constexpr const char* Usage = "  --headless          no window; time passes as fast as the machine can\n"
                              "  --for SECONDS       of play, then end\n"
                              "  --speed N           times as fast in a window, in silence; dates in the save run ahead too\n"
                              "  --date DATE         2026-05-18 or 2026-05-18T10:00:00\n"
                              "  --seed N            the same chance again\n"
                              "  --language CODE     en, ja, ko, zh_CN or zh_TW; a choice made in the game wins\n"
                              "  --data-dir DIR      where the game is saved\n"
                              "  --size WxH          of the window or picture\n"
                              "  --picture FILE      what the screen shows at the end, as PNG\n"
                              "  --verbose           tell on the terminal what is loaded, chosen and shown\n";
} // namespace

// The try covers the whole body, so a std::invalid_argument that leaves ReadOptions ends in the
// handler below, with the usage text and status 2.
int main(int count, char** words)
try
{
    // printf returns a negative number on failure, so the comparison gives status 0 when the text
    // was written and 1 when not.
    if (count == 2 && std::strcmp(words[1], "--help") == 0)
        return std::printf("Sunny Ward\n%s", Usage) < 0;
    const GameOptions options = ReadOptions(count, words);
    // Starts as failure: if RunGame is cut short before it returns a value, the process still ends
    // with 1.
    int status = 1;
    Guard("the game ends", [&] { status = RunGame(options); });
    // Ends the process from here, so main's own locals are not destroyed, though static objects
    // are.
    std::exit(status);
}
catch (const std::invalid_argument& error)
{
    std::fprintf(stderr, "sunny-ward: %s\n%s", error.what(), Usage);
    return 2;
}

/*
 * Answers questions about the machine and keeps files in one data folder. Saved games and
 * preferences both go through Replace, which writes a new file beside the old one and then renames
 * it. SaveBehind runs Replace on another thread, one writing at a time, and hands the Outcome back
 * to the game's thread, where Finish reports it and calls the waiting function. SaveStore calls
 * Finish before it touches a file, so that it does not meet a half-done writing. DataFolder::Set
 * belongs before the first use of the preferences, which are read once and then live in memory.
 */
#include "engine/device/Device.h"

#include "engine/Errors.h"
#include "engine/device/SaveBehind.h"
#include "engine/time/Waiting.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/random.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <set>
#include <sstream>
#include <utility>
#include <vector>

namespace fs = std::filesystem;

// ---- The machine ----------------------------------------------------------------------------------------------------------

namespace
{
Vec2 screenSize{720, 1280};
std::vector<std::function<void()>>& ScreenListeners()
{
    static std::vector<std::function<void()>> all;
    return all;
}
std::string languageOption;

std::string Locale() // "zh_TW.UTF-8", or empty
{
    if (!languageOption.empty())
        return languageOption;
    // The order is that of POSIX: LC_ALL overrules LC_MESSAGES, and that overrules LANG. A
    // variable that is set but empty counts as not set.
    for (const char* const name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* const value = std::getenv(name); value && *value)
            return value;
    return "";
}
} // namespace

Vec2 Device::ScreenSize()
{
    return screenSize;
}
void Device::ListenToScreenSize(std::function<void()> call)
{
    ScreenListeners().push_back(std::move(call));
}

void Device::SetScreenSize(Vec2 size)
{
    if (size == screenSize)
        return;
    // Neither side falls below one pixel, even when the window reports 0.
    screenSize = glm::max(size, Vec2(1));
    // A listener must not add another one during its call: the vector may move its elements while
    // this loop walks over them.
    for (const auto& listener : ScreenListeners())
        Guard("change of the screen's size", listener);
}

void Device::SetLanguage(std::string code)
{
    languageOption = std::move(code);
}

int Device::SystemLanguage()
{
    constexpr int Unsupported = 30;
    const std::string locale = Locale();
    // The traditional signs are asked first: "zh_TW.UTF-8" gives 41, "zh_CN" gives 40, and a bare
    // "zh" gives 6.
    if (locale.starts_with("zh"))
        return locale.find("TW") != locale.npos || locale.find("HK") != locale.npos || locale.find("Hant") != locale.npos   ? 41
               : locale.find("CN") != locale.npos || locale.find("SG") != locale.npos || locale.find("Hans") != locale.npos ? 40
                                                                                                                            : 6;
    return locale.starts_with("en") ? 10 : locale.starts_with("ja") ? 22 : locale.starts_with("ko") ? 23 : Unsupported;
}

std::string Device::Country()
{
    const std::string locale = Locale();
    const size_t line = locale.find('_');
    // In "zh_TW.UTF-8" the line is at 2, so the two letters from 3 on are "TW". "C.UTF-8" has no
    // line and gives an empty text, as does one with fewer than two letters after it.
    return line == locale.npos || locale.size() < line + 3 ? "" : locale.substr(line + 1, 2);
}

std::string Device::Id()
{
    std::string id = Preferences::Text("DeviceId");
    if (id.empty())
    {
        unsigned char bytes[16] = {};
        if (getrandom(bytes, sizeof bytes, 0) != sizeof bytes)
            Errors::Warn("no chance from the system, the device's id is not unique");
        // A byte becomes two digits, the upper half first, so 16 bytes make 32 characters.
        for (const unsigned char byte : bytes)
        {
            id += "0123456789abcdef"[byte >> 4];
            id += "0123456789abcdef"[byte & 15];
        }
        Preferences::Set("DeviceId", id);
        // Saved at once, so that the next start finds the same id even if this process ends early.
        Preferences::Save();
    }
    return id;
}

void Device::Vibrate(int) {} // a desk stands still

// ---- Files that outlive the process -----------------------------------------------------------------------------------------

namespace
{
std::string& FolderPath()
{
    static std::string path =
        []
    {
        const char* const data = std::getenv("XDG_DATA_HOME");
        const char* const home = std::getenv("HOME");
        // The inner choice falls back from HOME to the current folder, and ".local/share" is added
        // to that alone; XDG_DATA_HOME is taken as it is.
        return (data && *data ? fs::path(data) : fs::path(home && *home ? home : ".") / ".local/share") / "sunny-ward";
    }()
            .string();
    return path;
}

std::string LastProblem()
{
    return std::strerror(errno);
}

bool WriteAndFlush(const std::string& path, const std::string& text)
{
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0)
        return false;
    size_t written = 0;
    while (written < text.size())
    {
        // One call may write less than asked, so the loop goes on from where it stopped; a signal
        // that interrupts it before the first byte is no failure.
        const ssize_t count = write(file, text.data() + written, text.size() - written);
        if (count < 0 && errno == EINTR)
            continue;
        if (count <= 0)
            break;
        written += size_t(count);
    }
    const bool whole = written == text.size() && fsync(file) == 0;
    // close may overwrite errno, so the reason of a failed write or fsync is kept across it. If
    // those went well and close fails, its own reason stays for LastProblem.
    const int problem = errno;
    const bool closed = close(file) == 0;
    errno = whole ? errno : problem;
    return whole && closed;
}

// A rename changes the folder and not the file, so the folder is flushed too; otherwise a power
// cut could undo the new name.
void Flush(const fs::path& path)
{
    const int folder = open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder >= 0)
    {
        fsync(folder);
        close(folder);
    }
}

// The old backup goes only when the new one is whole. Returns what went wrong.
std::string BackUp(const std::string& path, const std::string& backup)
{
    std::error_code error;
    const std::string fresh = backup + ".new";
    // A link cannot be made over an existing file, and one may be left from an earlier attempt.
    fs::remove(fresh, error);
    // The link shares its data with the current file. That works because Replace puts another file
    // under the path and does not write into this one, so the backup keeps the old text.
    fs::create_hard_link(path, fresh, error);
    if (error) // a file system without links
        fs::copy_file(path, fresh, error);
    if (!error)
        fs::rename(fresh, backup, error);
    return error ? backup + " cannot be renewed (" + error.message() + "), the older one stays" : "";
}

struct Outcome // of writing, which any thread may do; only the game's own may tell it
{
    std::string warning, error;

    bool Tell() const
    {
        if (!warning.empty())
            Errors::Warn(warning);
        if (!error.empty())
            Errors::Report(error);
        return error.empty();
    }
};

// At every moment there is either the old file or the new one, whole, and the one before it under another name.
Outcome Replace(const std::string& path, const std::string& text, const std::string& backup)
{
    Outcome outcome;
    std::error_code error;
    const fs::path folder = fs::path(path).parent_path();
    fs::create_directories(folder, error);
    const std::string fresh = path + ".new";
    if (!WriteAndFlush(fresh, text))
    {
        // The reason is read before the removal below, which may change errno.
        outcome.error = path + " cannot be written (" + LastProblem() + "), the one before stays";
        fs::remove(fresh, error);
        return outcome;
    }
    // A backup that fails is only a warning, and the new text is still put in place. An empty
    // backup name means that none is wanted, as for the preferences.
    if (!backup.empty() && fs::exists(path, error))
        outcome.warning = BackUp(path, backup);
    if (std::rename(fresh.c_str(), path.c_str()) == 0)
        Flush(folder);
    else
        outcome.error = path + " cannot be replaced (" + LastProblem() + "), the one before stays";
    return outcome;
}

std::string ReadWhole(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}
} // namespace

void DataFolder::Set(std::string folder)
{
    FolderPath() = std::move(folder);
}
const std::string& DataFolder::Path()
{
    return FolderPath();
}
std::string DataFolder::File(std::string_view name)
{
    return FolderPath() + "/" + std::string(name);
}

// Needs DataFolder::Set beforehand, as it locks the folder of that moment. The lock belongs to
// this one opening of the folder: a second call in the same process would open it again, meet its
// own lock and return false.
bool DataFolder::Claim()
{
    std::error_code error;
    fs::create_directories(FolderPath(), error);
    const int folder = open(FolderPath().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);  // never closed: the lock lives on it
    return folder < 0 || flock(folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; // a folder without locks still plays
}

namespace
{
std::set<std::string> refusedInPlace; // paths of texts that could not be put aside

std::string SavePath(const std::string& key)
{
    return DataFolder::File(key + ".json");
}
std::string BackupPath(const std::string& key)
{
    return DataFolder::File(key + ".before.json");
}

// By renaming, which also moves what cannot be read.
bool PutAside(const std::string& key, const std::string& path)
{
    std::error_code error;
    std::string aside;
    // Takes the first free number, so that earlier refused texts stay; the test for an empty name
    // makes the loop run at least once.
    for (int number = 1; aside.empty() || fs::exists(aside, error); ++number)
        aside = DataFolder::File(key + ".refused-" + std::to_string(number) + ".json");
    // ENOENT means that the file has gone already, so nothing is in the way any more.
    if (std::rename(path.c_str(), aside.c_str()) != 0 && errno != ENOENT)
    {
        Errors::Warn(path + " was refused and cannot be put aside (" + LastProblem() + "), nothing is written over it");
        refusedInPlace.insert(path);
        return false;
    }
    Errors::Warn(path + " was refused and is kept as " + aside);
    refusedInPlace.erase(path);
    Flush(FolderPath());
    return true;
}

bool MakeWay(const std::string& key)
{
    // The backup counts as well, because the next Replace would rename over it. What could not be
    // moved before is tried again at each writing.
    for (const std::string& path : {SavePath(key), BackupPath(key)})
        if (refusedInPlace.contains(path) && !PutAside(key, path))
        {
            Errors::Report(SavePath(key) + " is not written: a refused text is in the way");
            return false;
        }
    return true;
}

std::future<Outcome> writing; // behind the game's back; the end of the process waits for it
SaveBehind::Written whenWritten;
} // namespace

void SaveBehind::Write(const std::string& key, const std::string& text, Written written)
{
    // In this case the text is written before the call returns, and the caller hears the result at
    // once.
    if (!Waiting::ForFrames())
        return written(SaveStore::Write(key, text));
    // Both writings may use the same ".new" file, so the earlier one has to end first; its
    // function is called here.
    Finish();
    if (!MakeWay(key))
        return written(false);
    constexpr auto Behind = std::launch::async | std::launch::deferred; // where no thread is to be had, Update does the work
    // std::async copies its arguments, so the caller's text may go while the thread still writes.
    writing = std::async(Behind, Replace, SavePath(key), text, BackupPath(key));
    whenWritten = std::move(written);
}

void SaveBehind::Finish()
{
    // whenWritten is emptied and the future used up before the function runs, so that function may
    // itself start the next writing without losing it.
    if (writing.valid())
        std::exchange(whenWritten, {})(writing.get().Tell());
}

void SaveBehind::Update()
{
    // Does not wait: a running thread gives timeout and is asked again at the next call. A
    // deferred task gives another status, and Finish then runs it here.
    if (writing.valid() && writing.wait_for(std::chrono::seconds(0)) != std::future_status::timeout)
        Finish();
}

bool SaveStore::Has(const std::string& key)
{
    SaveBehind::Finish();
    std::error_code error;
    return fs::exists(SavePath(key), error);
}

std::string SaveStore::Read(const std::string& key)
{
    SaveBehind::Finish();
    return ReadWhole(SavePath(key));
}

bool SaveStore::Write(const std::string& key, const std::string& text)
{
    SaveBehind::Finish();
    return MakeWay(key) && Replace(SavePath(key), text, BackupPath(key)).Tell();
}

void SaveStore::Load(const std::string& key, const std::function<bool(const std::string&)>& accepts)
{
    SaveBehind::Finish();
    const auto isTaken = [&](const std::string& path)
    {
        std::error_code error;
        // A missing file is not a refused one: the reader is not asked and nothing is put aside.
        if (!fs::exists(path, error))
            return false;
        if (accepts(ReadWhole(path)))
            return true;
        PutAside(key, path);
        return false;
    };
    // The backup is offered when the newer text is missing or refused, so accepts may be called
    // twice.
    if (isTaken(SavePath(key)) || !isTaken(BackupPath(key)))
        return;
    Errors::Warn("the saved game before the last one is loaded");
    // Has is false once the refused text is out of the way. If it could not be moved, the rename
    // would destroy it, so the backup keeps its name.
    if (!Has(key))
        std::rename(BackupPath(key).c_str(), SavePath(key).c_str()); // else it is found again where it is
}

// ---- Preferences: one "key=value" a line, kept small --------------------------------------------------------------------------

namespace
{
std::map<std::string, std::string>& Values()
{
    static std::map<std::string, std::string> values = []
    {
        std::map<std::string, std::string> read;
        std::istringstream lines(ReadWhole(DataFolder::File("preferences")));
        for (std::string line; std::getline(lines, line);)
            if (const size_t sign = line.find('='); sign != line.npos)
                read[line.substr(0, sign)] = line.substr(sign + 1);
        return read;
    }();
    return values;
}
} // namespace

std::string Preferences::Text(const std::string& key, const std::string& otherwise)
{
    const auto found = Values().find(key);
    return found == Values().end() ? otherwise : found->second;
}

int Preferences::Number(const std::string& key, int otherwise)
{
    const std::string text = Text(key);
    char* end = nullptr;
    const long number = std::strtol(text.c_str(), &end, 10);
    // The whole text has to be a number: "12" gives 12, while "12a" or an empty text gives the
    // other value.
    return text.empty() || *end ? otherwise : int(number);
}

void Preferences::Set(const std::string& key, const std::string& value)
{
    std::string line = value;
    // A line break within a value would end its line in the file, and the rest would be read as
    // another entry or dropped.
    for (char& letter : line)
        if (letter == '\n' || letter == '\r')
            letter = ' ';
    Values()[key] = line;
}
void Preferences::Set(const std::string& key, int value)
{
    Set(key, std::to_string(value));
}

// Set changes memory alone; this writes all values at once, on the calling thread and without a
// backup.
void Preferences::Save()
{
    std::string text;
    for (const auto& [key, value] : Values())
        text += key + "=" + value + "\n";
    Replace(DataFolder::File("preferences"), text, "").Tell();
}

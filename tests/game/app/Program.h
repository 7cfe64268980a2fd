// Another process, started for a test and ended with it. Whatever is expected of it is waited for: the machine may be busy.
#pragma once

#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>
#include <optional>
#include <string>
#include <thread>
#include <vector>

inline bool Eventually(const std::function<bool()>& holds)
{
    using namespace std::chrono;
    // Asks first and sleeps afterwards, so what already holds costs no time.
    for (const auto end = steady_clock::now() + minutes(3); !holds(); std::this_thread::sleep_for(milliseconds(20)))
        if (steady_clock::now() > end)
            return false;
    return true;
}

inline std::string TextOf(const std::filesystem::path& path)
{
    std::ifstream file(path);
    // A file that cannot be opened reads as empty.
    return {std::istreambuf_iterator<char>(file), {}};
}

class Program
{
public:
    Program(std::vector<std::string> words, const std::filesystem::path& folder)
    {
        // Counts over the whole test process, so programs that share a folder write to separate
        // files.
        static int count = 0;
        std::filesystem::create_directories(folder);
        log = folder / ("output-" + std::to_string(++count));
        std::vector<char*> pointers;
        for (std::string& word : words)
            pointers.push_back(word.data());
        pointers.push_back(nullptr);
        // Only the child, which gets 0, goes on below; a failed fork gives -1 and returns here
        // too.
        if ((id = fork()) != 0)
            return;
        // Stays in force after execvp, so a test that dies leaves no program behind.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        std::signal(SIGHUP, SIG_DFL); // however the tests were started
        dup2(open(log.c_str(), O_WRONLY | O_CREAT, 0644), STDOUT_FILENO);
        dup2(STDOUT_FILENO, STDERR_FILENO);
        execvp(pointers[0], pointers.data());
        std::perror(pointers[0]);
        // Leaves without running the exit handlers copied from the test process.
        _exit(127);
    }
    Program(const Program&) = delete;
    ~Program()
    {
        // SIGTERM lets it end in order; Status waits up to three minutes before SIGKILL follows.
        for (const int signal : {SIGTERM, SIGKILL})
        {
            Signal(signal);
            Status();
        }
    }

    std::string Output() const { return TextOf(log); }
    bool Says(const std::string& words) // after what it was last heard to say
    {
        size_t at = std::string::npos;
        const auto hasSaid = [&] { return (at = Output().find(words, heard)) != std::string::npos; };
        // Asked once more after the end, as the last words may come between reading and ending.
        if (!Eventually([&] { return HasEnded() || hasSaid(); }) || !hasSaid())
            return false;
        heard = at + words.size();
        return true;
    }
    void Signal(int signal)
    {
        // A collected process gives its number back, and another may bear it by now.
        if (!HasEnded())
            kill(id, signal);
    }
    int Status() // once it has ended; minus the signal that killed it
    {
        // Outside the exit codes, 0 to 255, and the negated signals.
        constexpr int NeverEnded = 1000;
        return Eventually([&] { return HasEnded(); }) ? *status : NeverEnded;
    }

private:
    bool HasEnded()
    {
        // waitpid tells of an end only once, so the answer is kept.
        if (int how = 0; !status && (id < 0 || waitpid(id, &how, WNOHANG) == id))
            status = WIFSIGNALED(how) ? -WTERMSIG(how) : WEXITSTATUS(how);
        return status.has_value();
    }
    std::filesystem::path log;
    pid_t id = -1;
    size_t heard = 0; // of the output
    std::optional<int> status;
};

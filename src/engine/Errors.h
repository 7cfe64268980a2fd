// An error costs one callback: whoever calls foreign code guards the call, reports what went wrong, and goes on.
#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

// Thrown by whoever uses a handle that points to nothing.
struct NoneUsed : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

namespace Errors
{
// Something went wrong that nobody threw: a missing asset, a refused load. Say what happened to whom and what is done about it.
void Report(std::string_view text);
// The exception that is being handled. One that was already reported and thrown on is not reported again.
void ReportCurrent(std::string_view context);
void Warn(std::string_view text); // worth a line in the log, but nothing went wrong
void Note(std::string_view text); // for developers: written only after ShowNotes
void ShowNotes();

int Count(); // reports since the process began
// Is told every report, in addition to the log. Tests fail by it.
void SetListener(std::function<void(const std::string&)> listener);
void AddListener(std::function<void(const std::string&)> listener); // beside that one, as long as the process lives
} // namespace Errors

// True when the call came to its end.
template <class Call> bool Guard(std::string_view context, Call&& call)
{
    try
    {
        call();
        return true;
    }
    catch (...)
    {
        Errors::ReportCurrent(context);
        return false;
    }
}

/*
 * Sends every error down one path: it is counted, written to stderr and then handed to the
 * listeners. ReportCurrent turns the exception being handled into a text and joins that path
 * through Report, unless it has just reported the same exception. Warnings and notes only go to
 * stderr, so they neither raise the count nor reach a listener. The state is shared by the whole
 * process and lives in the unnamed namespace below.
 */
#include "engine/Errors.h"

#include <cstdio>
#include <exception>
#include <vector>

namespace
{
// The one listener that can be replaced. It may be empty, so Report tests it before the call.
std::function<void(const std::string&)> listener;
// These can only be added to, never taken out, so whatever a listener refers to must live as long
// as the process.
std::vector<std::function<void(const std::string&)>> lastingListeners;
std::exception_ptr lastReported; // held, so that its address is not used again
int reports = 0;
bool showsNotes = false;

void Write(const char* kind, std::string_view text)
{
    // A string_view need not end in a null character, so the length is passed along with the
    // pointer. The precision of %.*s has to be an int, hence the cast.
    std::fprintf(stderr, "%s%.*s\n", kind, int(text.size()), text.data());
}
} // namespace

void Errors::Report(std::string_view text)
{
    // Counted before anybody is told, so a listener that asks Count already sees this report
    // included.
    ++reports;
    Write("error: ", text);
    if (listener)
        listener(std::string(text));
    // Each listener gets a string of its own, because the view may point into a text that is gone
    // once the caller returns.
    for (const auto& lasting : lastingListeners)
        lasting(std::string(text));
}

// Call this only from a catch block or from something that a catch block calls, as Guard does. The
// rethrow below needs an exception in flight; without one, the language ends the process.
void Errors::ReportCurrent(std::string_view context)
{
    const std::exception_ptr current = std::current_exception();
    // Two exception pointers are equal when they refer to the same exception object, not when the
    // messages match. When an inner Guard-like handler reports an exception and throws it on, the
    // outer handler stops here. Only the last one is remembered: if another exception is reported
    // in between, the first would be reported again.
    if (current == lastReported)
        return;
    // Stored before Report runs, so the exception already counts as reported while the listeners
    // are being told.
    lastReported = current;
    std::string text(context);
    if (!text.empty())
        text += ": ";
    // Throwing the current exception again is how its type is found out: the first handler gets
    // the message of anything derived from std::exception, the second takes whatever else was
    // thrown, such as an int. Neither lets it out of this function.
    try
    {
        throw;
    }
    catch (const std::exception& error)
    {
        text += error.what();
    }
    catch (...)
    {
        text += "unknown error";
    }
    // With the context "Load" and an exception that says "no file", this passes on "Load: no
    // file".
    Report(text);
}

void Errors::Warn(std::string_view text)
{
    Write("warning: ", text);
}

void Errors::Note(std::string_view text)
{
    // Off until ShowNotes is called, and nothing here turns it off again. Notes written earlier
    // are dropped, not kept for later.
    if (showsNotes)
        Write("", text);
}

void Errors::ShowNotes()
{
    showsNotes = true;
}

int Errors::Count()
{
    return reports;
}

void Errors::SetListener(std::function<void(const std::string&)> newListener)
{
    // Replaces the former listener. An empty function turns it off and leaves the lasting ones in
    // place.
    listener = std::move(newListener);
}

void Errors::AddListener(std::function<void(const std::string&)> newListener)
{
    // Must hold something that can be called, because Report calls the lasting listeners without
    // testing them first.
    lastingListeners.push_back(std::move(newListener));
}

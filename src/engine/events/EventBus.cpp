/*
 * Keeps the handlers of each integer key and calls them synchronously when a message is sent. Add
 * and Remove put a new list in place of the old one, but both lists share their entries, so the
 * removed flag also reaches a delivery that still walks the old list.
 */
#include "engine/events/EventBus.h"

#include <algorithm>
#include <memory>
#include <unordered_map>

// Each key's handlers in the order of registration. A list is replaced, never changed, so a delivery works on it as it stood.
std::unordered_map<int, EventBus::Handlers>& EventBus::All()
{
    static std::unordered_map<int, Handlers> all;
    return all;
}

int EventBus::Count()
{
    int count = 0;
    for (const auto& [key, handlers] : All())
        if (handlers)
            count += int(std::ranges::count_if(*handlers, [](const auto& entry) { return !entry->IsGone(); }));
    return count;
}

bool EventBus::Has(int key, const Entry& entry)
{
    const Handlers& handlers = All()[key];
    return handlers && std::ranges::any_of(*handlers, [&](const auto& known) { return known->Equals(entry); });
}

// An entry whose living object is gone equals nothing, so a new object at the same address can
// register again.
bool EventBus::Entry::Equals(const Entry& other) const
{
    return listener == other.listener && method == other.method && (!bound || living);
}

void EventBus::Add(int key, Entry entry)
{
    if (Has(key, entry))
        return Errors::Warn("event " + std::to_string(key) + ": the same handler again, refused");
    // Entries that are gone are dropped here, when the next handler is added to the key.
    Handlers& handlers = All()[key];
    auto next = std::make_shared<std::vector<std::shared_ptr<Entry>>>();
    if (handlers)
        std::ranges::copy_if(*handlers, std::back_inserter(*next), [](const auto& known) { return !known->IsGone(); });
    next->push_back(std::make_shared<Entry>(std::move(entry)));
    handlers = next;
}

void EventBus::Remove(int key, const Entry& entry)
{
    Handlers& handlers = All()[key];
    if (!handlers)
        return;
    auto next = std::make_shared<std::vector<std::shared_ptr<Entry>>>();
    for (const auto& known : *handlers)
        if (known->Equals(entry))
            known->removed = true; // also for a delivery that is under way
        else
            next->push_back(known);
    handlers = next;
}

void EventBus::Deliver(int key, const Payload& payload)
{
    // This copy of the shared pointer keeps the list alive while a handler registers or removes
    // others. Those added meanwhile hear only the next message.
    const Handlers handlers = All()[key];
    if (!handlers)
        return;
    const std::string context = "event " + std::to_string(key);
    for (const auto& entry : *handlers)
        if (!entry->IsGone())
            Guard(context, [&] { entry->call(payload); });
}

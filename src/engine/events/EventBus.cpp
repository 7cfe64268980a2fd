#include "engine/events/EventBus.h"

#include <algorithm>
#include <memory>
#include <unordered_map>

// Each key's handlers in the order of registration. A list is replaced, never changed, so a delivery works on it as it stood.
EventBus::Handlers& EventBus::Of(int key)
{
    static std::unordered_map<int, Handlers> all;
    return all[key];
}

bool EventBus::Entry::Equals(const Entry& other) const
{
    return listener == other.listener && method == other.method && (!bound || living);
}

void EventBus::Add(int key, Entry entry)
{
    Handlers& handlers = Of(key);
    auto next = std::make_shared<std::vector<std::shared_ptr<Entry>>>();
    for (const auto& known : handlers ? *handlers : *next)
        if (known->Equals(entry))
            return Errors::Warn("event " + std::to_string(key) + ": the same handler again, refused");
    if (handlers)
        std::ranges::copy_if(*handlers, std::back_inserter(*next), [](const auto& known) { return !known->IsGone(); });
    next->push_back(std::make_shared<Entry>(std::move(entry)));
    handlers = next;
}

void EventBus::Remove(int key, const Entry& entry)
{
    Handlers& handlers = Of(key);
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
    const Handlers handlers = Of(key);
    if (!handlers)
        return;
    for (const auto& entry : *handlers)
        if (!entry->IsGone())
            Guard("event " + std::to_string(key), [&] { entry->call(payload); });
}

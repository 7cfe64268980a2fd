// Messages between parts of the game that need not know each other.
#pragma once

#include "engine/objects/Owner.h"
#include "engine/objects/SceneObject.h"

#include <any>
#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

// One value of a message. Types are exact: what was sent as int is read as int. An enumeration reads as itself and as its number.
// Objects and components travel as handles; a none among them is a value that is none.
class EventValue
{
public:
    EventValue() = default; // no value
    template <class T>
    requires(!std::is_same_v<std::decay_t<T>, EventValue>) EventValue(T&& value)
    {
        using Plain = std::decay_t<T>;
        if constexpr (std::is_enum_v<Plain>)
        {
            number = int(value);
            content = value;
        }
        else if constexpr (std::is_convertible_v<T, std::string_view>)
            content = std::string(std::string_view(value));
        else if constexpr (std::is_pointer_v<Plain>)
            living = Ref<Living>(const_cast<std::remove_const_t<std::remove_pointer_t<Plain>>*>(value));
        else
            content = std::forward<T>(value);
    }

    // The value if it has exactly this type.
    template <class T> const T* As() const
    {
        if constexpr (std::is_same_v<T, int>)
            if (number)
                return &*number;
        return std::any_cast<T>(&content);
    }
    // The object or component, if it is of this class and still there.
    template <class T> T* Object() const { return dynamic_cast<T*>(living.Get()); }

private:
    std::any content;
    std::optional<int> number;
    Ref<Living> living;
};

class Payload
{
public:
    Payload() = default;
    Payload(std::initializer_list<EventValue> values) : values(values) {}
    size_t Count() const { return values.size(); }
    template <class T> const T* Get(size_t index) const // none when there are fewer values or it has another type
    {
        return index < values.size() ? values[index].As<T>() : nullptr;
    }
    template <class T> T Get(size_t index, T otherwise) const
    {
        const T* value = Get<T>(index);
        return value ? *value : otherwise;
    }
    template <class T> T* Object(size_t index) const { return index < values.size() ? values[index].Object<T>() : nullptr; }

private:
    std::vector<EventValue> values;
};

// Keys are whole numbers, so that several enumerations can share one space.
class EventBus
{
public:
    // The same owner and method register once; a second time is refused with a warning.
    template <class Key, class Listener>
    static void Register(Key key, Listener* listener, void (Listener::*method)(const Payload&))
    {
        Add(int(key), Handler(listener, method));
    }
    // Until the lifetime ends. Asking again meanwhile changes nothing.
    template <class Key, class Listener>
    static void Register(Key key, Listener* listener, void (Listener::*method)(const Payload&), const Lifetime& lifetime)
    {
        Entry entry = Handler(listener, method);
        entry.living = lifetime.Token();
        entry.bound = true;
        if (!Has(int(key), entry))
            Add(int(key), std::move(entry));
    }
    template <class Key, class Listener>
    static void Unregister(Key key, Listener* listener, void (Listener::*method)(const Payload&))
    {
        Remove(int(key), Handler(listener, method));
    }
    // All handlers of the key, in the order of registration, before this returns.
    template <class Key> static void Send(Key key, const Payload& payload = {}) { Deliver(int(key), payload); }
    static int Count(); // of all handlers that still listen

private:
    struct Entry
    {
        const void* listener;
        Ref<Living> living; // of objects and components: their handlers go with them
        bool bound = false, removed = false;
        std::array<char, 2 * sizeof(void*)> method{}; // tells equal pairs
        std::function<void(const Payload&)> call;
        bool Equals(const Entry& other) const;
        bool IsGone() const { return removed || (bound && !living); }
    };
    using Handlers = std::shared_ptr<const std::vector<std::shared_ptr<Entry>>>;

    template <class Listener> static Entry Handler(Listener* listener, void (Listener::*method)(const Payload&))
    {
        Entry entry{listener};
        entry.call = [listener, method](const Payload& payload) { (listener->*method)(payload); };
        static_assert(sizeof method <= sizeof entry.method);
        std::memcpy(entry.method.data(), &method, sizeof method);
        if constexpr (std::is_base_of_v<Living, Listener>)
        {
            entry.living = Ref<Living>(listener);
            entry.bound = true;
        }
        return entry;
    }
    static std::unordered_map<int, Handlers>& All();
    static bool Has(int key, const Entry& entry);
    static void Add(int key, Entry entry);
    static void Remove(int key, const Entry& entry);
    static void Deliver(int key, const Payload& payload);
};

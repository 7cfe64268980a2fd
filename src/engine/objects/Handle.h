// What is kept across frames is a handle: it reads as none from the moment its object is destroyed.
#pragma once

#include "engine/Errors.h"

#include <cstdint>
#include <type_traits>

// Whatever a handle can point to: objects and components.
class Living
{
public:
    Living() : life(new Life{this}) {}
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;
    virtual ~Living() { Expire(); }

    // Every handle to this reads as none from now on. Called by whoever destroys it.
    void Expire()
    {
        if (!life)
            return;
        life->target = nullptr;
        life->Release();
        life = nullptr;
    }

private:
    template <class T> friend class Ref;

    struct Life // outlives its target for as long as a handle asks
    {
        Living* target;
        int holders = 1;
        void Release()
        {
            if (--holders == 0)
                Free(this);
        }
        [[gnu::noinline]] static void Free(Life* life) { delete life; } // inlined, it makes the compiler see ghosts
    };
    Life* life;
};

// None is normal: test before use. Using none throws, it never crashes.
template <class T> class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : pointer(target), life(target ? static_cast<const Living*>(target)->life : nullptr) { Hold(); }
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& other) : pointer(other.pointer), life(other.life) { Hold(); }
    Ref(Ref&& other) noexcept : pointer(other.pointer), life(other.life) { other.life = nullptr; }
    template <class Derived>
    requires std::is_convertible_v<Derived*, T*> Ref(const Ref<Derived>& other) : Ref(other.Get()) {}
    ~Ref() { Drop(); }
    Ref& operator=(Ref other) noexcept
    {
        std::swap(pointer, other.pointer);
        std::swap(life, other.life);
        return *this;
    }

    T* Get() const { return life && life->target ? pointer : nullptr; }
    explicit operator bool() const { return life && life->target; }
    T* operator->() const
    {
        if (!*this)
            throw NoneUsed("used an object that is gone or was never there");
        return pointer;
    }
    T& operator*() const { return *operator->(); }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    void Hold()
    {
        if (life)
            ++life->holders;
    }
    void Drop()
    {
        if (life)
            life->Release();
    }
    T* pointer = nullptr;
    Living::Life* life = nullptr;
};

// Who a kept callback belongs to. It is not called once its owner has ended.
#pragma once

#include "engine/objects/Handle.h"

#include <functional>
#include <memory>

// A stretch of time that callbacks can belong to: one life of a pooled character, one stay in a state.
class Lifetime
{
public:
    void Begin() { token = std::make_unique<Living>(); } // ends the one before
    void End() { token = nullptr; }
    Living* Token() const { return token.get(); } // none before Begin and after End

private:
    std::unique_ptr<Living> token;
};

// An object or component ends when it is destroyed; being returned to a pool is not that. None has ended already.
class Owner
{
public:
    Owner(Living& owner) : living(owner), bound(true) {}
    Owner(Living* owner) : living(owner), bound(true) {}
    Owner(const Lifetime& lifetime) : Owner(lifetime.Token()) {}
    template <class T> Owner(const Ref<T>& ref) : Owner(ref.Get()) {}
    static Owner Process() { return Owner(); } // outlives whoever asked: the callback tests what it touches

    bool IsAlive() const { return !bound || living; }
    Living* Get() const { return living.Get(); }

private:
    Owner() = default;
    Ref<Living> living;
    bool bound = false;
};

// A function with its owner; does nothing once the owner has ended.
template <class Function> struct Owned
{
    Owned(const Owner& owner, Function function) : owner(owner), function(std::move(function)) {}
    template <class... Values> void operator()(Values&&... values)
    {
        if (owner.IsAlive())
            function(std::forward<Values>(values)...);
    }

    Owner owner;
    Function function;
};

// The parameter of whoever keeps a function for later. It takes Owned(owner, function), never a bare lambda.
template <class... Values> class Callback
{
public:
    Callback() = default;
    template <class Function> Callback(Owned<Function> owned) : call(std::move(owned)) {}

    explicit operator bool() const { return bool(call); }
    void operator()(Values... values) const // may replace this very callback
    {
        if (const auto running = call)
            running(values...);
    }

private:
    std::function<void(Values...)> call;
};

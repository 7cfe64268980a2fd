// Pages that open by themselves: a new level, time away and the offer to double its pay, a star, complaints. Each waits until it
// can be pressed and hides no spin, one after the other. When it closes, whatever closes it, the player gets what it owes, once.
// Gold and diamonds are in every save before that; the buffs of stars and complaints lapse when the game ends.
#pragma once

#include "core/Singleton.h"
#include "engine/events/EventBus.h"

#include <deque>

struct Reward;

class UnaskedPages : public Singleton<UnaskedPages>
{
public:
    void Init() override;
    void Add(const std::string& page, EventValue data = {});
    void AddTimeAway(int gold);
    void AddOnce(const std::string& page);  // unless one waits or is open
    void Withdraw(const std::string& page); // what it would say is no longer so
    bool IsOpen() const;                    // also one that a lesson has left for the player to choose on
    void PayAll();                          // gold and diamonds, before the game ends
    Reward Owed() const;

private:
    struct Turn
    {
        std::string page;
        EventValue data;
    };
    Turn* Find(const std::string& page); // one that waits or is open
    void ShowNext();
    void OnClosePage(const Payload& payload);

    std::deque<Turn> m_turns; // in the order in which they were earned
    bool m_isOpen = false;    // the first of them
};

// Pages that open by themselves: a new level, time away and the offer to double its pay, a star, complaints. Each waits until it
// can be pressed, one after the other. What it owes the player is paid once, when it closes, whatever closes it.
#pragma once

#include "core/Singleton.h"
#include "engine/events/EventBus.h"

#include <deque>

struct PlayerData;

class UnaskedPages : public Singleton<UnaskedPages>
{
public:
    void Init() override;
    void Add(const std::string& page, EventValue data = {});
    void AddTimeAway(int gold);
    bool IsOpen() const;                   // also one that a lesson has left for the player to choose on
    void PayAll();                         // before the game ends
    void PayInto(PlayerData& saved) const; // gold and diamonds

private:
    void ShowNext();
    void OnClosePage(const Payload& payload);

    struct Turn
    {
        std::string page;
        EventValue data;
    };
    std::deque<Turn> m_turns; // in the order in which they were earned
    bool m_isOpen = false;    // the first of them
};

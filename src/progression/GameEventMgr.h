// Timed offers and the buffs they start. So far it only tells whether a buff runs.
#pragma once

#include "core/Singleton.h"
#include "hospital/PlayerMgr.h"

class GameEventMgr : public Singleton<GameEventMgr>
{
public:
    void Init() override {}
    bool IsDoubleRevenues() const { return PlayerMgr::GetInstance().EventRevenuesInfo().DoubleRevenuesTime > 0; }
    bool IsAutoClick() const { return PlayerMgr::GetInstance().EventRevenuesInfo().AutoClickTime > 0; }
    bool IsReduceRevenues() const { return PlayerMgr::GetInstance().EventRevenuesInfo().ReduceRevenuesTime > 0; }
    bool IsSpeedCureTime() const { return PlayerMgr::GetInstance().EventRevenuesInfo().SpeedCureTime > 0; }
};

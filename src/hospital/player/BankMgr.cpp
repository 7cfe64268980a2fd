/*
 * Works as for a player without an account: the record is null, so the gem count is 0 and
 * UpdateCdTime stops at once, while adding and resetting send the event and store nothing.
 */
#include "hospital/player/BankMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "hospital/player/PlayerData.h"

BankMgr& BankMgr::getInstace()
{
    static BankMgr bank;
    return bank;
}

int BankMgr::GetCurrentBankGem()
{
    const BankInfo* bank = GetCurrentBanknfo();
    return IsValidBankInfo(bank) ? bank->diamond : 0;
}

int BankMgr::AddGemToBank(int)
{
    Send<GameEvent::CattyBankGemChanged>();
    return 1;
}

BankInfo* BankMgr::ResetCurrentBankInfo()
{
    Send<GameEvent::CattyBankGemChanged>();
    return nullptr;
}

bool BankMgr::UpdateCdTime()
{
    BankInfo* bank = GetCurrentBanknfo();
    if (!IsValidBankInfo(bank))
        return false;
    const int now = int(CSUtils::GetSecondTimestamp());
    // With 100 seconds left and 30 gone since lastTime, 70 remain; lastTime then moves on, so no
    // second counts twice.
    bank->cdTime -= now - bank->lastTime;
    bank->lastTime = now;
    if (bank->cdTime > 0)
        return false;
    ResetCurrentBankInfo();
    return true;
}

int BankMgr::GetResetCDSeconds()
{
    return int((Calendar::Midnight(Clock::Now(), BANK_RESET_DAYS) - Clock::Now()) / TicksPerSecond);
}

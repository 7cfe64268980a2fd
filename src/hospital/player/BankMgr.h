// A bank that would save up diamonds. It is closed: only its record is kept in every saved game.
#pragma once

struct BankInfo; // see hospital/player/PlayerData.h

class BankMgr
{
public:
    static constexpr int BANK_RESET_DAYS = 3;
    static constexpr int UNLOCK_BANK_LEVEL = 11;

    static BankMgr& getInstace();
    BankInfo* GetCurrentBanknfo() { return nullptr; } // nobody has an account
    int GetCurrentBankGem();
    int AddGemToBank(int count);
    int GetRewardAddGemNum() const { return 1; }
    int GetBankMaxOpacity() const { return 1; }
    bool IsReachOpacityLimit() { return GetCurrentBankGem() >= GetBankMaxOpacity(); }
    BankInfo* ResetCurrentBankInfo();
    bool CheckAndShowCattyBank() const { return false; }
    bool UpdateCdTime(); // true when the time was over

    static int GetResetCDSeconds(); // until the midnight that opens the bank again

private:
    static bool IsValidBankInfo(const BankInfo* bank) { return bank != nullptr; }
};

// The same events for a social network. That channel is switched off: nothing is sent.
#pragma once

#include <string>

class ThirdPartFB
{
public:
    static void SignInEvent() { Send("SignIn"); }
    static void OfflineRewardEvent() { Send("OfflineReward"); }
    static void OnlineRewardEvent() { Send("OnlineReward"); }
    static void UnlockDepartEvent(const std::string& department) { Send("UnlockDepart_" + department); }
    static void UpgradeDepartEvent(const std::string& department, const std::string& furniture)
    {
        Send("UpgradeDepart_" + department + "_" + furniture);
    }
    static void RecruitStaffEvent(const std::string& staffId) { Send("Recruit_" + staffId); }

private:
    static void Send(const std::string&) {}
};

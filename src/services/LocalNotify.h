// While the player is away, one reminder to come back is pending: after four hours at first, later after twelve.
#pragma once

#include "engine/objects/Component.h"

#include <memory>
#include <string>
#include <vector>

struct INotifyBridge
{
    virtual ~INotifyBridge() = default;
    virtual void ClearAllNotifications() = 0;  // those that are shown
    virtual void CancelAllNotifications() = 0; // those that are pending
    virtual void RegisterScheduleNotification(
        int delaySeconds, const std::string& content, const std::string& title, const std::string& ticker) = 0;
    virtual void SetScheduleNotification() = 0; // hands over what was registered
    virtual void ClearAllScheduleNotifications() = 0;
};

struct AndroidNotifyContent
{
    int delaySeconds;
    std::string title, content, ticker;
};

// What a device would be told is written to "notifications.jsonl" of the data folder.
class AndroidNotifyBridge : public INotifyBridge
{
public:
    void ClearAllNotifications() override;
    void CancelAllNotifications() override;
    void RegisterScheduleNotification(
        int delaySeconds, const std::string& content, const std::string& title, const std::string& ticker) override;
    void SetScheduleNotification() override;
    void ClearAllScheduleNotifications() override { scheduleNotifications.clear(); }

private:
    std::vector<AndroidNotifyContent> scheduleNotifications;
};

class LocalNotify : public Component
{
public:
    inline static Ref<LocalNotify> Instance;
    int firstNotificationTime = 4 * 3600, normalNotificationTime = 12 * 3600; // seconds

    void OnCreate() override;
    void OnFirstFrame() override { ComeBack(); }
    void OnFocus(bool focused) override { OnPause(!focused); }
    void OnPause(bool paused) override { paused ? Leave() : ComeBack(); }
    void OnQuit() override;

    void ClearAllNotifications() { pluginBridge->ClearAllNotifications(); }
    void CancelAllNotifications() { pluginBridge->CancelAllNotifications(); }
    void SetNotification(); // builds the one that is due
    void RegisterScheduleNotification(
        int delaySeconds, const std::string& content, const std::string& title, const std::string& ticker)
    {
        pluginBridge->RegisterScheduleNotification(delaySeconds, content, title, ticker);
    }
    void SetScheduleNotification(); // hands it over
    static void SaveNotificationData();
    bool IsShowEndFirstNotification() const; // the player has once stayed away until it came

private:
    void ComeBack();
    void Leave();

    std::unique_ptr<INotifyBridge> pluginBridge;
    bool isBuilt = false; // and not handed over
};

// The other apps of the device, and the way to the store. The pages that would open are written to the same file.
struct AndroidTool
{
    inline static std::string GooglePlayName;             // the package of the device's own store; a desktop has none
    inline static std::vector<std::string> InstalledApps; // packages

    static bool GetApkInfo(const std::string& packageName); // it is installed
    static bool IsHaveGooglePlay() { return GetApkInfo(GooglePlayName); }
    static void RateToOther(const std::string& appPackage, const std::string& storePackage); // without that store: on the web
};

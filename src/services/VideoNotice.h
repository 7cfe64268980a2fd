// The game has no advertisers. In place of a video Mia asks for a short break, and the reward comes at its end.
#pragma once

#include "ui/UIBase.h"

#include <memory>

class FlatFigure;
class Image;
class Label;

// What a network of videos is asked for.
struct AdSlot
{
    std::string codeId, userId;
    bool supportsDeepLink = true, isVertical = true;
    Vec2 imageSize{1080, 1920};
    std::string rewardName = "金币", mediaExtra = "media_extra";
    int rewardAmount = 3;
};

// Listeners are never told inside the call that asked.
class RewardedAd
{
public:
    struct Listener
    {
        virtual ~Listener() = default;
        virtual void OnAdShow() = 0;
        virtual void OnRewardVerify(bool verified) = 0; // before the close, unless the player left early
        virtual void OnAdClose() = 0;
        virtual void OnVideoError() = 0; // in place of the close
    };
    std::shared_ptr<Listener> listener;
    bool isReady = false;
    bool breaksOff = false;

    void Show() const;
};

class AdLoader
{
public:
    struct Listener
    {
        virtual ~Listener() = default;
        virtual void OnError(const std::string& message) = 0;
        virtual void OnLoaded(std::shared_ptr<RewardedAd> ad) = 0;
        virtual void OnCached() = 0; // now it can be shown
    };
    enum class Trouble // that a network can have, to try how the game takes it
    {
        None,
        LoadError,
        NeverCached,
        VideoError
    };
    Trouble trouble = Trouble::None;

    void LoadRewardedVideo(const AdSlot& slot, std::shared_ptr<Listener> listener) const;
};

// The game's time stands still while it is seen, so it uses no timer, tween or bouncing button.
class UIVideoNotice : public UIBase
{
public:
    static constexpr double Seconds = 5;

protected:
    void RegisterComponents() override;
    void Refresh() override;
    void SetOrder() override;
    void Tick() override;

private:
    void ShowTime(double passed);
    void End(bool watched);

    Ref<FlatFigure> mia;
    Ref<Image> ring;
    Ref<Label> secondsLeft;
    Ref<SceneObject> rays;
    std::shared_ptr<RewardedAd::Listener> listener; // none while nothing counts down
    double start = 0, lastTick = 0;                 // real time
};

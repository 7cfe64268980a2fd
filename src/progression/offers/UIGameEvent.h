// A visitor makes an offer: for diamonds, for a video, or not at all.
#pragma once

#include "base/GameEnums.h"
#include "ui/UIBase.h"

class FlatFigure;
class Image;
class Label;
enum class VideoEventType : int;
namespace Config
{
struct EventCell;
}

enum class UIGameEventBtnType : int
{
    BtnDiamond = 101,
    BtnVideo,
    BtnCancel
};

struct Offer // what the page is shown with
{
    int eventID = -1;
    int doubleOfflineRewardNum = 0; // the gold of an absence

    const Config::EventCell* Row() const;
    GameEventType Type() const;
    int Amount() const; // of gold, diamonds, patients or minutes: shown and paid
};

class UIGameEvent : public UIBase
{
protected:
    void RegisterComponents() override;
    void Refresh() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void SetUI();
    void ShowButtons();
    void PlayAni(size_t step);
    void OnDiamond();
    void OnVideo();
    void OnCancel();
    void GetRevenues(Offer taken);
    static VideoEventType GetVideoEventType(const Offer& of);

    Offer offer;
    bool isTurnedAway = false; // it came during a lesson
    Ref<FlatFigure> figure;
    Ref<Image> bonus;
    Ref<Label> title, speech, bonusName, bonusNum, price;
    Subscription AniIDisposable;
};

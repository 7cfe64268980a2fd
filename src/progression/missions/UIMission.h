// The page of missions: a tab for the day and one for the week, each with its list, its bar of points and its countdown.
#pragma once

#include "base/GameEnums.h"
#include "ui/ItemCell.h"
#include "ui/UIBase.h"

class Label;
class MissionExpReward;
class ScrollPage;
class VerticalScrollMove;
struct MissionItem;

// Holds what belongs to the view alone: the chosen tab, the tab heights, the last countdown shown
// and the drag so far. RegisterComponents must have run before the rest, as nearly all methods use
// the widgets it finds.
class UIMission : public UIBase
{
public:
    void SwitchToMission(MissionType type);
    void InitWithMissionType(MissionType type) { InitMissionItemList(type); }
    static MissionType GetDefaultMissionType();            // where something waits
    void ClaimAfter(float seconds, const std::string& id); // if it can still be claimed then

    void ShowBubble(const std::string& boxId);
    void HideBubble();
    std::string GetBuubleRewardBoxId() const;
    Vec3 GetScrollPagePos() const;

    void OnLocalize() override;

protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void Refresh() override;
    void Tick() override { UpdateCdTime(); }
    void OnTouchDown(SceneObject&) override { HideBubble(); }
    void OnBeginDrag(const PointerEvent&) override { m_dragDelta = Vec2(0); }
    // Adds up the whole way of the finger, so that OnEndDrag judges the full swipe and not its
    // last step.
    void OnDrag(const PointerEvent& event) override { m_dragDelta += event.moved; }
    void OnEndDrag(const PointerEvent&) override;

private:
    void OnBtnTabDaily();
    void OnBtnTabWeekly();
    void UpdateMissionResetCdTime(MissionType type);
    void UpdateMissionExpRewardProgress(MissionType type);
    void UpdateCdTime();
    void UpdateRedDots(const Payload& = {});
    void UpdateDailyRedDots() { UpdateRedDotWithType(MissionType::Daily); }
    void UpdateWeeklyRedDots() { UpdateRedDotWithType(MissionType::Weekly); }
    void UpdateRedDotWithType(MissionType type);

    // Whatever is not Daily gives the weekly list, so callers have to rule out Unkonwn.
    VerticalScrollMove& ListOf(MissionType type) const { return type == MissionType::Daily ? *m_dailyList : *m_weeklyList; }
    void InitMissionItemList(MissionType type);
    void UpdateMissionItemList(MissionType type);
    void UpdateRow(const std::string& id);
    void UpdateAllRows();
    void OnMissionStateChanged(const Payload& payload);
    void OnCounted(const Payload&);

    Ref<Button> m_btn_daily, m_btn_weekly;
    Ref<Label> m_txt_cd_desc, m_txt_cd_time;
    Ref<MissionExpReward> m_expReward;
    Ref<VerticalScrollMove> m_dailyList, m_weeklyList;
    Ref<ScrollPage> m_scrollPage;
    MissionType m_curMisionType = MissionType::Unkonwn; // until the first show
    float m_normalTabHeight = 0, m_selectTabHeight = 0;
    // Set to -1 to force the next countdown to be written.
    int m_shownSeconds = -1;
    Vec2 m_dragDelta{0}; // pixels
};

// One row of either list. It keeps no copy of the mission beyond its id and reads everything else
// again on each updateItem, so a change in the data shows only after that call.
class MissionItemCell : public ItemCell
{
public:
    void updateItem(int index) override;
    void OnLocalize() override { updateItem(m_index); }

protected:
    // Protected, since a row is only made through one of the two classes below, which fix the
    // type.
    explicit MissionItemCell(MissionType type) : m_type(type) {}

private:
    void InitMissionId(const std::string& id);
    void InitBasicMissionInfo(const MissionItem& mission);
    void InitMissionStatus(const MissionItem& mission);
    void UpdateButtonState(const MissionItem& mission);
    void UpdateRewardCountTxtColor(bool isAccepted);
    void OnBtnGoto();
    void OnBtnAccept();

    const MissionType m_type;
    std::string m_id;
    // Game time in seconds. It is kept when the row gets another mission, because the arrow of
    // that next mission is the one to be held back.
    double m_arrowRestsUntil = 0;
};

// InitListData takes a class and no arguments for it, so each type needs its own.
struct DailyMissionItemCell : MissionItemCell
{
    DailyMissionItemCell() : MissionItemCell(MissionType::Daily) {}
};

struct WeeklyMissionItemCell : MissionItemCell
{
    WeeklyMissionItemCell() : MissionItemCell(MissionType::Weekly) {}
};

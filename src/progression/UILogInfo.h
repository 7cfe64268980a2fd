// The page of the hospital's news, the newest on top, and the button that leads there once there are any.
#pragma once

#include "ui/ItemCell.h"
#include "ui/UIBase.h"

class VerticalScrollMove;

class LogEventCtrl : public Component
{
public:
    void OnFirstFrame() override;
    void OnEnable() override;

private:
    void Update(const Payload& = {});
    void OnBtnLog();
    Ref<SceneObject> m_imgDot;
};

class UILogInfo : public UIBase
{
protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void Refresh() override;

private:
    void OnNewLogEvent(const Payload&);
    void Fill();
    Ref<VerticalScrollMove> m_logList;
};

class LogItemCell : public ItemCell
{
public:
    void updateItem(int index) override;
    void OnLocalize() override { updateItem(m_index); }
};

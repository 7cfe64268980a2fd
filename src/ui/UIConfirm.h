// Asks the player whether to go on.
#pragma once

#include "ui/UIBase.h"

class Label;

enum class UIConfirmType
{
    ConfirmCancel = 0,
    ConfirmTips = 1 // nothing to refuse
};

enum class ConfirmType
{
    Invalid = -1,
    OK = 0,
    Cancel = 1,
    Close = 2
};

struct StConfirmParam
{
    std::string title, content; // keys; an empty one leaves what the page says by itself
    std::string strOK = "qm_yes", strCancel = "qm_no";
    UIConfirmType UiConfirm = UIConfirmType::ConfirmCancel;
    std::function<void(ConfirmType)> callback;
};

class UIConfirm : public UIBase
{
protected:
    void RegisterComponents() override;
    void Refresh() override;

private:
    void Answer(ConfirmType answer);
    Ref<Label> m_txt_title, m_txt_content, m_txt_ok, m_txt_cancel;
    Ref<SceneObject> m_btn_cancel;
};

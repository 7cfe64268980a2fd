// Asks the player whether to go on.
#pragma once

#include "ui/UIBase.h"

class Label;

// Decides whether Refresh shows the cancel button.
enum class UIConfirmType
{
    ConfirmCancel = 0,
    ConfirmTips = 1 // nothing to refuse
};

enum class ConfirmType
{
    // No button of UIConfirm gives this answer.
    Invalid = -1,
    OK = 0,
    Cancel = 1,
    Close = 2
};

// The page data that UIConfirm expects; with data of another type it sets no texts and calls
// nobody back.
struct StConfirmParam
{
    using Callback = std::function<void(ConfirmType)>;

    StConfirmParam(std::string title, std::string content, UIConfirmType UiConfirm, Callback callback)
        : title(std::move(title)), content(std::move(content)), UiConfirm(UiConfirm), callback(std::move(callback))
    {
    }
    // Without a kind, the question has a cancel button.
    StConfirmParam(std::string title, std::string content, Callback callback)
        : StConfirmParam(std::move(title), std::move(content), UIConfirmType::ConfirmCancel, std::move(callback))
    {
    }
    StConfirmParam(std::string title, std::string content, std::string ok, std::string cancel, Callback callback)
        : StConfirmParam(std::move(title), std::move(content), std::move(callback))
    {
        // Assigned after the other constructor has set the defaults, so an empty string passed
        // here also replaces qm_yes or qm_no.
        strOK = std::move(ok);
        strCancel = std::move(cancel);
    }

    std::string title, content; // keys; an empty one leaves what the page says by itself
    std::string strOK = "qm_yes", strCancel = "qm_no";
    UIConfirmType UiConfirm;
    // Called after CloseMe with the button's answer; may be empty, and then a press only closes
    // the page.
    Callback callback;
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

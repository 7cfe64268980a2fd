/*
 * Puts one question to the player and hands back the answer. Refresh reads the question from the
 * page data and sets up the labels and the cancel button; all three buttons end in Answer, which
 * closes the page and then calls back.
 */
#include "ui/UIConfirm.h"

#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

static const NamedPage<UIConfirm> page;

void UIConfirm::RegisterComponents()
{
    const std::pair<const char*, ConfirmType> buttons[] = {{"bgImage/btn_close", ConfirmType::Close},
        {"bgImage/buttons/btn_ok", ConfirmType::OK}, {"bgImage/buttons/btn_cancel", ConfirmType::Cancel}};
    // Each handler copies its answer, because the array is gone once this method returns.
    for (const auto& [path, answer] : buttons)
        RegistBtnAndClick(path, [this, answer = answer](const std::string&) { Answer(answer); });
    m_btn_cancel = GetWidget("btn_cancel");
    m_txt_title = RegistCompent<Label>("bgImage/txt_title");
    m_txt_content = RegistCompent<Label>("bgImage/txt_content");
    m_txt_ok = RegistCompent<Label>("bgImage/buttons/btn_ok/txt_ok");
    m_txt_cancel = RegistCompent<Label>("bgImage/buttons/btn_cancel/txt_cancel");
}

void UIConfirm::Refresh()
{
    UIBase::Refresh();
    const auto* question = m_pageData.As<StConfirmParam>();
    if (!question)
        return;
    const std::pair<Label*, const std::string&> texts[] = {{m_txt_title.Get(), question->title},
        {m_txt_content.Get(), question->content}, {m_txt_ok.Get(), question->strOK}, {m_txt_cancel.Get(), question->strCancel}};
    for (const auto& [label, key] : texts)
        if (!key.empty())
            TextExtension::SetText(label, key);
    switch (question->UiConfirm)
    {
    case UIConfirmType::ConfirmCancel:
        return m_btn_cancel->SetActive(true);
    case UIConfirmType::ConfirmTips:
        // Only btn_cancel goes; btn_close can still answer Close.
        return m_btn_cancel->SetActive(false);
    }
    // Reached only by a number outside the enum, as both named kinds return above.
    throw std::out_of_range("a question of kind " + std::to_string(int(question->UiConfirm)));
}

void UIConfirm::Answer(ConfirmType answer)
{
    // Copied before closing, so that the call does not depend on what m_pageData holds afterwards.
    const auto* question = m_pageData.As<StConfirmParam>();
    const auto callback = question ? question->callback : nullptr;
    CloseMe();
    if (callback)
        callback(answer);
}

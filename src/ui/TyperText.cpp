/*
 * Reveals a text by adding up frame time until the interval is full and then showing one more
 * letter. After the last letter OnFrame ends through StopTyper and calls back; a stop from outside
 * does not call back.
 */
#include "ui/TyperText.h"

#include "core/LanguageMgr.h"
#include "engine/time/Clock.h"

static const NamedComponent<TyperText> typerText("TyperText");

void TyperText::OnCreate()
{
    if (LanguageMgr::GetInstance().GetSystemLanguage() == LanguageId::English)
        m_typeInterval = 0.03f; // it has more letters to say the same
}

void TyperText::StartTyper(const std::string& text, std::function<void()> callback)
{
    Label* const label = Get<Label>();
    if (text.empty() || !label)
        return;
    label->SetText(text);
    label->ShowLetters(0);
    m_cursor = 0;
    m_cb = std::move(callback);
    m_isActive = true;
}

void TyperText::OnFrame()
{
    if (!m_isActive)
        return;
    m_timer += Clock::FrameTime();
    if (m_timer < m_typeInterval)
        return;
    // The surplus is dropped: with an interval of 0.05 and frames of 0.03, a letter comes every
    // 0.06 seconds.
    m_timer = 0;
    Label& label = *Get<Label>();
    label.ShowLetters(++m_cursor);
    if (m_cursor < label.LetterCount())
        return;
    // Copied first because StopTyper clears it, and called last so that it may start the next
    // text.
    const auto callback = m_cb;
    StopTyper();
    if (callback)
        callback();
}

void TyperText::StopTyper()
{
    m_isActive = false;
    m_timer = 0;
    m_cb = {};
    if (Label* label = Get<Label>())
        label->ShowLetters(-1);
}

void TyperText::ResetText()
{
    if (Label* label = Get<Label>())
        label->SetText("");
}

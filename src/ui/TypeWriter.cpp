/*
 * Reveals a text by the real clock. StartTyper sets the whole text with no letter visible, OnFrame
 * raises the visible count as letters fall due, and StopTyper shows the rest and calls back.
 * OnFrame ends through StopTyper too, so a full run and a cut one finish alike.
 */
#include "ui/TypeWriter.h"

#include "core/LanguageMgr.h"
#include "engine/time/Clock.h"

static const NamedComponent<TypeWriter> typeWriter("TypeWriter");

void TypeWriter::OnCreate()
{
    m_label = Get<Label>();
    m_label->SetText("");
    if (LanguageMgr::GetInstance().GetSystemLanguage() == LanguageId::English)
        charsPerSecond = 40; // it has more letters to say the same
}

void TypeWriter::StartTyper(const std::string& content, std::function<void()> callback)
{
    StopTyper();
    m_label->SetText(content);
    m_label->ShowLetters(0);
    m_currentOffset = 0;
    m_nextChar = 0;
    m_cb = std::move(callback);
    m_active = true;
}

void TypeWriter::OnFrame()
{
    if (!m_active)
        return;
    const double now = Clock::RealTime();
    const int length = m_label->LetterCount();
    while (m_currentOffset < length && m_nextChar <= now) // after a slow frame several letters are due
    {
        ++m_currentOffset;
        // Counts on from the last due time, not from now, so the pace holds after a late frame: 20
        // a second means steps of 0.05.
        m_nextChar = (m_nextChar == 0 ? now : m_nextChar) + 1. / std::max(charsPerSecond, 1);
    }
    m_label->ShowLetters(m_currentOffset);
    // An empty text is finished here on its first frame.
    if (m_currentOffset == length)
        StopTyper();
}

void TypeWriter::StopTyper()
{
    if (!std::exchange(m_active, false)) // first: the callback may start the next text
        return;
    m_label->ShowLetters(-1);
    if (const auto callback = std::exchange(m_cb, {}))
        callback();
}

// A text that appears letter by letter, for page files: on an object with a text. Slower than TypeWriter when frames come late,
// as it never types two letters in one.
#pragma once

#include "engine/ui/Widgets.h"

class TyperText : public Component
{
public:
    void StartTyper(const std::string& text, std::function<void()> callback = {}); // not for an empty text
    void StopTyper(); // shows all of it at once, and forgets the callback
    void ResetText(); // nothing to read
    void OnCreate() override;
    void OnFrame() override;

private:
    float m_typeInterval = 0.05f; // seconds for a letter
    float m_timer = 0;
    int m_cursor = 0; // letters that are seen
    bool m_isActive = false;
    std::function<void()> m_cb;
};

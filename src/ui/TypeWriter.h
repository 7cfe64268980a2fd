// Somebody speaks: the text appears letter by letter.
#pragma once

#include "engine/ui/Widgets.h"

class TypeWriter : public Component
{
public:
    // What is still being typed is finished first, with its callback.
    void StartTyper(const std::string& content, std::function<void()> callback = {});
    void StopTyper(); // shows all of it at once
    bool isActive() const { return m_active; }

    static void Describe(Fields<TypeWriter>& fields) { fields("charsPerSecond", &TypeWriter::charsPerSecond); }
    void OnCreate() override;
    void OnFrame() override;

private:
    int charsPerSecond = 20;
    Ref<Label> m_label;
    std::function<void()> m_cb;
    int m_currentOffset = 0;
    double m_nextChar = 0; // real time at which the next letter is due; 0 before the first
    bool m_active = false;
};

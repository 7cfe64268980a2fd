// How a text is written down: its key, then what the player reads in each language.
#pragma once

#include <span>

struct Text
{
    const char* key;
    const char* english;
    const char* chinese;     // 简体中文, also for players of any other language
    const char* traditional; // 繁體中文
    const char* japanese;
    const char* korean;
    const char* note = ""; // for whoever writes the texts; nobody else sees it
};

// The groups in the order of the table; each has a file of its own, named like it.
std::span<const Text> GeneralTexts();

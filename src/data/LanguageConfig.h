// Every text of the game in five languages.
#pragma once

#include "data/Table.h"

#include <utility>

namespace Config
{
struct LanguageCell
{
    std::string NoUse; // a note for whoever writes the texts
    std::string Chinese, ChineseTraditional, Japanese, Korean, English;
};

// What the game speaks: the name in LanguageId, and where a row has the text.
constexpr std::pair<std::string_view, std::string LanguageCell::*> Languages[] = {{"ChineseSimplified", &LanguageCell::Chinese},
    {"ChineseTraditional", &LanguageCell::ChineseTraditional}, {"Japanese", &LanguageCell::Japanese},
    {"Korean", &LanguageCell::Korean}, {"English", &LanguageCell::English}};

class LanguageConfig : public Table<LanguageConfig, LanguageCell>
{
public:
    void InitData();
};
} // namespace Config

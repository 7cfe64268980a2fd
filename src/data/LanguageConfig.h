// Every text of the game in five languages.
#pragma once

#include "data/Table.h"

namespace Config
{
struct LanguageCell
{
    std::string NoUse; // a note for whoever writes the texts
    std::string Chinese, ChineseTraditional, Japanese, Korean, English;
};

class LanguageConfig : public Table<LanguageConfig, LanguageCell>
{
public:
    void InitData();
};
} // namespace Config

// Every letter of every text can be shown.

#include "GameTest.h"

#include "base/Letters.h"
#include "data/LanguageConfig.h"
#include "engine/ui/Fonts.h"

TEST_F(GameTest, EveryLetterOfTheTextTableIsInItsFace)
{
    using Row = Config::LanguageCell;
    const std::pair<const char*, std::string Row::*> columns[] = {{"SC", &Row::Chinese}, {"TC", &Row::ChineseTraditional},
        {"JP", &Row::Japanese}, {"KR", &Row::Korean}, {"SC", &Row::English}};
    for (const auto& [key, row] : Config::LanguageConfig::getInstace().AllData)
        for (const auto& [face, column] : columns)
            for (std::string_view text = row.*column; !text.empty();)
            {
                const char32_t letter = NextLetter(text);
                EXPECT_TRUE(letter == '\n' || Fonts::Has(letter, Fonts::FaceOf(face)))
                    << key << " in " << face << ": " << uint32_t(letter);
            }
}

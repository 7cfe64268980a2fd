// Every letter of every text can be shown.

#include "GameTest.h"

#include "base/Letters.h"
#include "core/LanguageMgr.h"
#include "data/LanguageConfig.h"
#include "engine/ui/Fonts.h"

TEST_F(GameTest, EveryLetterOfTheTextTableIsInItsFace)
{
    for (const auto& [language, column] : Config::Languages)
    {
        const int face = Fonts::FaceOf(LocalizationMgr::GetFont(FromName<LanguageId>(language).value()));
        for (const auto& [key, row] : Config::LanguageConfig::getInstace().AllData)
            for (std::string_view text = row.*column; !text.empty();)
            {
                // NextLetter takes what it reads off the front of text; that shortening is the
                // loop's only step towards its end.
                const char32_t letter = NextLetter(text);
                // A line break needs no shape in a face. EXPECT lets the loops go on, so one run
                // names all missing letters.
                EXPECT_TRUE(letter == '\n' || Fonts::Has(letter, face)) << key << " in " << language << ": " << uint32_t(letter);
            }
    }
}

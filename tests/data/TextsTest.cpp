// The shape of the text table: what translators can break without seeing it.

#include "Checksum.h"
#include "data/LanguageConfig.h"

#include <gtest/gtest.h>

#include <regex>
#include <set>

using Config::LanguageConfig;

namespace
{
// The colours and {items} of a text, whatever their order.
std::multiset<std::string> Marks(const std::string& text)
{
    static const std::regex mark("<color=[^>]*>|\\{[^}]*\\}");
    return {std::sregex_token_iterator(text.begin(), text.end(), mark), std::sregex_token_iterator()};
}
} // namespace

// Pages and tables ask for texts by key, and a missing one shows its key to the player.
TEST(Texts, HaveEveryKeyInItsPlace)
{
    Checksum keys;
    for (const auto& [key, row] : LanguageConfig::getInstace().AllData)
        keys.AddLine(key);
    EXPECT_EQ(LanguageConfig::getInstace().GetRowNum(), 1414);
    EXPECT_EQ(keys.Value(), "0xa44c9680");
}

TEST(Texts, AreThereInEveryLanguage)
{
    const std::set<std::string> chineseOnly = {"freeLevelUpText", "Gem_Store", "Exchange_Title", "Exchange_Min", "Exchange_Max",
        "Exchange_Btn", "Airdrop_Title", "Level_Up_Gun_Region"};
    for (const auto& [key, row] : LanguageConfig::getInstace().AllData)
        for (const auto& [language, column] : Config::Languages)
        {
            const std::string& text = row.*column;
            const bool foreign = language == "English" || language == "Korean";
            EXPECT_EQ(text.empty(), foreign && chineseOnly.contains(key)) << key << " " << language;
            EXPECT_NE(text, key) << "reads as a missing text";
        }
}

// A lost {0} hides a price or a name; a tag that is left open, or stands inside another, breaks the typed lines.
TEST(Texts, KeepTheirItemsAndColoursInEveryLanguage)
{
    const std::regex sound("([^<>{}]|\\{[0-2]\\}|<color=#[0-9A-Fa-f]{6}>([^<>{}]|\\{[0-2]\\})+</color>)*");
    const std::set<std::string> inWordsOfTheirOwn = {"h_tip06", "newguide_43"};
    for (const auto& [key, row] : LanguageConfig::getInstace().AllData)
        for (const auto& [language, column] : Config::Languages)
        {
            const std::string& text = row.*column;
            EXPECT_TRUE(std::regex_match(text, sound)) << key << " " << language << ": " << text;
            if (text.empty() || inWordsOfTheirOwn.contains(key))
                continue;
            EXPECT_EQ(Marks(text), Marks(row.Chinese)) << key << " " << language;
        }
}

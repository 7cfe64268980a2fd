// Which language the game speaks, and what it says in it.
#pragma once

#include "base/NamedEnum.h"
#include "core/Singleton.h"

#include <optional>
#include <string>

class Image;
class Label;
class Payload;
enum class MoneyType;

// Numbered like the languages of a device; those that the game does not speak have no name here.
#define LANGUAGE_IDS(X)                                                                                                          \
    X(Chinese, 6) X(English, 10) X(Japanese, 22) X(Korean, 23) X(ChineseSimplified, 40) X(ChineseTraditional, 41) X(Unknown, 42)
NAMED_ENUM(LanguageId, LANGUAGE_IDS)

// Codes of countries as devices tell them, in three letters or two. Macao's are Chinese, yet choose no language.
#define SIMPLIFIED_COUNTRIES(X) X(CHN, 0) X(CN, 1) X(MYS, 2) X(MY, 3) X(SGP, 4) X(SG, 5)
NAMED_ENUM(ChineseSimplifiedCountryCode, SIMPLIFIED_COUNTRIES)
#define TRADITIONAL_COUNTRIES(X) X(TWN, 0) X(TW, 1) X(HKG, 2) X(HK, 3) X(MAC, 4) X(MO, 5)
NAMED_ENUM(ChineseTraditionalCountryCode, TRADITIONAL_COUNTRIES)
#define SUPPORTED_COUNTRIES(X)                                                                                                   \
    SIMPLIFIED_COUNTRIES(X) X(TWN, 6) X(TW, 7) X(HKG, 8) X(HK, 9) X(JPN, 10) X(JP, 11) X(KOR, 12) X(KR, 13)
NAMED_ENUM(SupportedContryCode, SUPPORTED_COUNTRIES)

class LanguageMgr : public Singleton<LanguageMgr>
{
public:
    void Init() override {}
    // The language of the game: decided once for a new player, kept in the record.
    LanguageId GetSystemLanguage();
    // The key itself without such a text; Unknown means the language of the game.
    std::string GetLanguageText(const std::string& key, LanguageId target = LanguageId::Unknown);
    LanguageId GetDeviceLanguage() const;
    void SetSystemLanguage(LanguageId language);

private:
    LanguageId curLanguage = LanguageId::Unknown;
    bool languageInit = false;
};

struct LocalizationMgr
{
    static void SwitchLanguage(LanguageId language);
    static const char* GetFont(LanguageId language);
};

// A text of a page template that shows its key in the language of the player, always.
class TextLocalization : public Component
{
public:
    Ref<Label> m_Text;
    std::string m_Localization; // the key
    bool IsOpenLocalize = true;

    static void Describe(Fields<TextLocalization>& fields);
    void OnEnable() override { IsOpenLocalize = !m_Localization.empty(); }
    void OnFirstFrame() override;

private:
    void OnSwitchLanguage(const Payload&);
    void Localize();
};

struct TextExtension
{
    // The text of a key, or the key as it stands, in the font of the language. "{0}" gives way to the argument.
    static void SetText(
        Label* text, const std::string& key, const std::optional<std::string>& formatStr = {}, bool needReadLanCfg = true);
    static void SetMoney(Label* text, int amount); // red when the player has less
    static void SetDiamond(Label* text, int amount);
    static void SetMoney(Label* text, MoneyType type, int amount);
    static void SetMoneyIcon(Image* image, MoneyType type);
};

// "{1} of {0}": items in any order, repeated or missing. One without a value stays; a broken format throws.
std::string FormatText(const std::string& format, std::initializer_list<std::string> values);

namespace CSUtils
{
bool IsChineseLanguage(LanguageId lang);
bool IsCurrentChineseLanguage();
bool IsSupportedOtherLanguage(LanguageId lang);
bool IsCurrentSupportedLanguage();
bool IsSupportedLanguage(LanguageId lang);
bool IsSupportedArea(const std::string& area);
bool IsChineseSimplifiedArea(const std::string& area);
bool IsChineseTraditionalArea(const std::string& area);
bool IsChineseArea(const std::string& area);
LanguageId GetLanguageByArea(const std::string& area);
const char* GetLanguageShortName(LanguageId lang);
} // namespace CSUtils

/*
 * Decides which language the game speaks and puts its texts, fonts and prices on labels. The
 * number in the player's record rules: GetSystemLanguage reads it at each call, mends it, or fills
 * it in from device and country. SwitchLanguage writes the record and sends an event, on which
 * TextLocalization fetches its text again. SetText joins the parts: key to row, row to column,
 * column to label, in the font of that language.
 */
#include "core/LanguageMgr.h"

#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/MoneyData.h"
#include "core/ResourceMgr.h"
#include "core/StorageTool.h"
#include "data/LanguageConfig.h"
#include "engine/device/Device.h"
#include "engine/ui/Fonts.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerMgr.h"
#include "services/CrashlyticsMgr.h"
#include "services/ThirdPartTAEventTool.h"
#include "ui/PromptText.h"

namespace
{
using enum LanguageId;

// A language without a name here is told by its number.
std::string MemberName(LanguageId language)
{
    const std::string_view name = NameOf(language);
    return name.empty() ? std::to_string(int(language)) : std::string(name);
}

void TellAnalytics(LanguageId language)
{
    ThirdPartTAEventTool::GetInstance().SetUserData(UserDataType::gameLanguage, MemberName(language));
}

// Columns are matched by the enumerator's name, so Config::Languages must spell its names like
// LanguageId. A language without a column gets the Chinese one. The result refers into row and
// lives no longer than it.
const std::string& ColumnOf(const Config::LanguageCell& row, LanguageId language)
{
    const std::string_view wanted = NameOf(language);
    for (const auto& [name, column] : Config::Languages)
        if (name == wanted)
            return row.*column;
    return row.Chinese;
}
} // namespace

// ---- Which language -------------------------------------------------------------------------------------------------------

LanguageId LanguageMgr::GetSystemLanguage()
{
    int& saved = PlayerMgr::GetInstance().GetData().curLanguage;
    const auto language = LanguageId(saved);
    // Chinese counts as supported but leaves the script open, so it is tested by itself; Unknown
    // is spared, as it means undecided. A record holding 0 would become ChineseTraditional, so
    // that of a new player must hold Unknown for the device to be asked.
    if (language == Chinese || (!CSUtils::IsSupportedLanguage(language) && language != Unknown))
    {
        saved = int(ChineseTraditional);
        TellAnalytics(ChineseTraditional);
        return ChineseTraditional;
    }
    if (language != Unknown)
        return language;
    // Matters only while the record is undecided: a language given to SetSystemLanguage or found
    // earlier then stands in for it, without being written to the record.
    if (languageInit && curLanguage != Unknown)
        return curLanguage;

    const LanguageId device = GetDeviceLanguage();
    const std::string country = Tools::StorageTool::CountryCode();
    Errors::Note("CountryCode = " + country);
    CrashlyticsMgr::GetInstance().SetCustomKey("CountryCode", country);
    CrashlyticsMgr::GetInstance().SetCustomKey("systemLanguage", MemberName(device));
    // Plain Chinese is settled by the country: SG gives simplified, HK or MO traditional. Another
    // supported language is taken as it is, and an unsupported one goes by country, so in JP it
    // becomes Japanese.
    if (device == Chinese)
        curLanguage = CSUtils::IsChineseSimplifiedArea(country) ? ChineseSimplified : ChineseTraditional;
    else
        curLanguage = CSUtils::IsSupportedLanguage(device) ? device : CSUtils::GetLanguageByArea(country);
    Errors::Note("final SystemLanguage: " + MemberName(curLanguage));
    saved = int(curLanguage);
    TellAnalytics(curLanguage);
    languageInit = true;
    return curLanguage;
}

LanguageId LanguageMgr::GetDeviceLanguage() const
{
    return LanguageId(Device::SystemLanguage());
}

void LanguageMgr::SetSystemLanguage(LanguageId language)
{
    languageInit = true;
    curLanguage = language;
}

void LocalizationMgr::SwitchLanguage(LanguageId language)
{
    int& saved = PlayerMgr::GetInstance().GetData().curLanguage;
    const auto old = LanguageId(saved);
    if (language == old || !CSUtils::IsSupportedLanguage(language))
        return;
    // Stored before the event goes out, since receivers ask GetSystemLanguage again and would
    // otherwise redraw in the old language. The event carries the copy in old, as saved now holds
    // the new one.
    saved = int(language);
    TellAnalytics(language);
    Send<GameEvent::SwitchLanguage>(old);
    PromptText::GetInstance().CreatePromptText(LanguageMgr::GetInstance().GetLanguageText("qm_tip13", language));
}

// Not a mere lookup: it also changes the face in use, so ask only for the language about to be
// shown.
const char* LocalizationMgr::GetFont(LanguageId language)
{
    // One font serves all others, but each region writes some letters its own way.
    Fonts::SetFaceInUse(language == Japanese ? "JP" : language == Korean ? "KR" : language == ChineseTraditional ? "TC" : "SC");
    return language == Korean ? "Font/krFonts" : "Font/Alibaba-PuHuiTi-Bold";
}

bool CSUtils::IsChineseLanguage(LanguageId lang)
{
    return lang == Chinese || lang == ChineseSimplified || lang == ChineseTraditional;
}
bool CSUtils::IsCurrentChineseLanguage()
{
    return IsChineseLanguage(LanguageMgr::GetInstance().GetSystemLanguage());
}
bool CSUtils::IsSupportedOtherLanguage(LanguageId lang)
{
    return lang == English || lang == Japanese || lang == Korean;
}
bool CSUtils::IsCurrentSupportedLanguage()
{
    return IsSupportedLanguage(LanguageMgr::GetInstance().GetSystemLanguage());
}
bool CSUtils::IsSupportedLanguage(LanguageId lang)
{
    return IsChineseLanguage(lang) || IsSupportedOtherLanguage(lang);
}

bool CSUtils::IsSupportedArea(const std::string& area)
{
    return FromName<SupportedContryCode>(area).has_value();
}
bool CSUtils::IsChineseSimplifiedArea(const std::string& area)
{
    return FromName<ChineseSimplifiedCountryCode>(area).has_value();
}
bool CSUtils::IsChineseTraditionalArea(const std::string& area)
{
    return FromName<ChineseTraditionalCountryCode>(area).has_value();
}
bool CSUtils::IsChineseArea(const std::string& area)
{
    return IsChineseSimplifiedArea(area) || IsChineseTraditionalArea(area);
}

LanguageId CSUtils::GetLanguageByArea(const std::string& area)
{
    // Has to come first: MO is a Chinese area but not a supported one, and so ends at English.
    if (!IsSupportedArea(area))
        return English;
    if (IsChineseArea(area))
        return IsChineseSimplifiedArea(area) ? ChineseSimplified : ChineseTraditional;
    // Only the codes of Japan and Korea get this far. A further supported country needs its own
    // branch, or it would speak Korean.
    return area == "JP" || area == "JPN" ? Japanese : Korean;
}

const char* CSUtils::GetLanguageShortName(LanguageId lang)
{
    switch (lang)
    {
    case English:
        return "en";
    case Japanese:
        return "jp";
    case Korean:
        return "kr";
    case ChineseSimplified:
        return "chs";
    // Plain Chinese counts as traditional, as it does in a record.
    case Chinese:
    case ChineseTraditional:
        return "cht";
    default:
        return "others";
    }
}

// ---- Texts ----------------------------------------------------------------------------------------------------------------

std::string LanguageMgr::GetLanguageText(const std::string& key, LanguageId target)
{
    if (key.empty())
        return "";
    if (target == Unknown)
        target = GetSystemLanguage();
    const auto* row = Config::LanguageConfig::getInstace().getCell(key);
    return row ? ColumnOf(*row, target) : key;
}

std::string FormatText(const std::string& format, std::initializer_list<std::string> values)
{
    std::string text;
    for (size_t i = 0; i < format.size(); ++i)
    {
        const char letter = format[i];
        // Doubled braces are tested before single ones, so "{{0}}" gives the plain text {0} and no
        // value.
        if ((letter == '{' || letter == '}') && i + 1 < format.size() && format[i + 1] == letter)
            text += format[++i]; // doubled: the brace itself
        else if (letter == '}')
            throw std::invalid_argument("a brace closes nothing: " + format);
        else if (letter == '{')
        {
            const size_t end = format.find('}', i);
            const std::string number = end == format.npos ? "" : format.substr(i + 1, end - i - 1);
            if (number.empty() || number.find_first_not_of("0123456789") != number.npos)
                throw std::invalid_argument("no item in braces: " + format);
            const size_t index = std::stoul(number);
            // With the values a and b, {1} gives b and {2} stays {2}. Braces inside a value are
            // not looked at, because i walks over format alone.
            text += index < values.size() ? values.begin()[index] : format.substr(i, end - i + 1);
            i = end;
        }
        else
            text += letter;
    }
    return text;
}

void TextExtension::SetText(Label* text, const std::string& key, const std::optional<std::string>& formatStr, bool needReadLanCfg)
{
    if (!text)
        return;
    const char* const blanks = " \t\r\n";
    const size_t begin = key.find_first_not_of(blanks);
    // The key is looked up without the blanks around it; one of blanks alone becomes empty.
    std::string shown = begin == key.npos ? "" : key.substr(begin, key.find_last_not_of(blanks) - begin + 1);
    const LanguageId language = LanguageMgr::GetInstance().GetSystemLanguage();
    if (needReadLanCfg)
        if (const auto* row = Config::LanguageConfig::getInstace().getCell(shown))
            shown = ColumnOf(*row, language);
    text->SetFont(LocalizationMgr::GetFont(language));
    // Without an argument FormatText is not called, so braces in the text are shown as written.
    if (formatStr)
        try
        {
            // Assigned only once FormatText has returned, so after a throw shown still holds the
            // unformatted text.
            shown = FormatText(shown, {*formatStr});
        }
        catch (const std::exception& error)
        {
            CrashlyticsMgr::GetInstance().LogException(error); // shown as it stands
        }
    text->SetText(shown);
}

namespace
{
void SetAmount(Label* text, int amount, int owned)
{
    if (!text)
        return;
    const std::string written = MoneyData(amount).GetUnitFormat();
    // The full numbers are compared, not the shortened text; owning exactly the amount is enough.
    text->SetText(owned < amount ? FormatText(GameDefine::RedText, {written}) : written);
}
} // namespace

void TextExtension::SetMoney(Label* text, int amount)
{
    SetAmount(text, amount, PlayerMgr::GetInstance().Gold());
}
void TextExtension::SetDiamond(Label* text, int amount)
{
    SetAmount(text, amount, PlayerMgr::GetInstance().Diamond());
}
void TextExtension::SetMoney(Label* text, MoneyType type, int amount)
{
    type == MoneyType::Diamond ? SetDiamond(text, amount) : SetMoney(text, amount);
}

void TextExtension::SetMoneyIcon(Image* image, MoneyType type)
{
    if (!image)
        return;
    switch (type)
    {
    case MoneyType::Money:
        image->SetSprite("buttons", "h_money_button");
        break;
    case MoneyType::Diamond:
        image->SetSprite("buttons", "h_diamond_button");
        break;
    // Keeps the sprite it has, which still gets its native size below; a type not listed throws.
    case MoneyType::Physic:
        break;
    default:
        throw std::out_of_range("moneyType");
    }
    image->SetNativeSize();
}

// ---- Texts that look after themselves -------------------------------------------------------------------------------------

static const NamedComponent<TextLocalization> textLocalization("TextLocalization");

void TextLocalization::Describe(Fields<TextLocalization>& fields)
{
    // IsOpenLocalize is left out, as OnEnable works it out from the key.
    fields("m_Localization", &TextLocalization::m_Localization)("m_Text", &TextLocalization::m_Text);
}

void TextLocalization::OnFirstFrame()
{
    if (!m_Text)
        m_Text = Get<Label>();
    Localize();
    EventBus::Register(GameEvent::SwitchLanguage, this, &TextLocalization::OnSwitchLanguage);
}

void TextLocalization::OnSwitchLanguage(const Payload&)
{
    // The old language in the payload is not needed: SetText asks for the present one.
    Localize();
}

void TextLocalization::Localize()
{
    // A label without a key keeps its own text, because OnEnable clears IsOpenLocalize for it.
    if (m_Text && IsOpenLocalize)
        TextExtension::SetText(m_Text.Get(), m_Localization);
}

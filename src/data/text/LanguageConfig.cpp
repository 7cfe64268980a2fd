// Puts all texts into one table, group after group.
#include "data/LanguageConfig.h"

#include "data/text/Texts.h"

// AllData.Add takes the strings in another order than Text declares them: the note goes first and
// english, which follows the key in Text, goes last. Whoever adds a language has to extend Text
// and this line together.
void Config::LanguageConfig::InitData()
{
    // The list holds the functions themselves, all of one type, and each is called once when its
    // turn comes. An empty span adds nothing.
    for (const auto texts : {
             // The order here is the order in which the groups reach AllData.Add. A new group
             // needs its declaration in Texts.h and its name in this list, or this loop never asks
             // for it.
             GeneralTexts,
             SpareTexts,
             SmallTalkTexts,
             ClinicTexts,
             PatientTexts,
             NoticeTexts,
             MissionTexts,
             PeopleTexts,
             HelpTexts,
             BonusTexts,
             FurnitureTexts,
             TickerTexts,
             OfferTexts,
             TrophyTexts,
             StaffTexts,
             RoomTexts,
             TipTexts,
             PraiseTexts,
             EventLogTexts,
             SpeedUpTexts,
             GuideTexts,
         })
        for (const Text& text : texts())
            AllData.Add(text.key, {text.note, text.chinese, text.traditional, text.japanese, text.korean, text.english});
}

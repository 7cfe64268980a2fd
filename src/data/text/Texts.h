// How a text is written down: its key, then what the player reads in each language.
#pragma once

#include <span>

// {0}, {1} and {2} stand for what the game fills in; glossary.md has the words that every text shares.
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
std::span<const Text> SpareTexts();
std::span<const Text> SmallTalkTexts();
std::span<const Text> ClinicTexts();
std::span<const Text> PatientTexts();
std::span<const Text> NoticeTexts();
std::span<const Text> MissionTexts();
std::span<const Text> PeopleTexts();
std::span<const Text> HelpTexts();
std::span<const Text> BonusTexts();
std::span<const Text> FurnitureTexts();
std::span<const Text> TickerTexts();
std::span<const Text> OfferTexts();
std::span<const Text> TrophyTexts();
std::span<const Text> StaffTexts();
std::span<const Text> RoomTexts();
std::span<const Text> TipTexts();
std::span<const Text> PraiseTexts();
std::span<const Text> EventLogTexts();
std::span<const Text> SpeedUpTexts();
std::span<const Text> GuideTexts();

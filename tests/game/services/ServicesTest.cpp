/*
 * Checks what the analytics and crash services write by reading their files back. Both keep one
 * JSON object per line, which Lines parses in order, so the newest entry is the last. The tests
 * call the services as the game would and compare whole entries, including the order of the keys.
 * State set earlier, such as the language, shared properties or custom keys, must turn up in the
 * entries written after it.
 */
#include "GameTest.h"

#include "hospital/player/PlayerMgr.h"
#include "services/CrashlyticsMgr.h"
#include "services/ThirdPartTA.h"
#include "services/ThirdPartTAEventTool.h"

#include <fstream>

class ServicesTest : public GameTest
{
protected:
    std::vector<Json> Lines(const std::string& file) const
    {
        std::vector<Json> lines;
        // A file that isn't there gives an empty list and no error. The whole file is read again
        // on each call.
        std::ifstream text(folder / file);
        for (std::string line; std::getline(text, line);)
            lines.push_back(Json::Parse(line));
        return lines;
    }
};

TEST_F(ServicesTest, EveryEventCarriesItsValuesAndTheLanguage)
{
    PlayerMgr::GetInstance().GetData().curLanguage = 10;
    // Entries written before this point would otherwise end up in the story.
    std::filesystem::remove(folder / "analytics.jsonl");
    auto& analytics = ThirdPartTAEventTool::GetInstance();
    analytics.RegisterEvent();
    analytics.StartLoading();
    analytics.GetDiamondEvent(DiamondEventType::get_SlotGetReward, 5);
    analytics.GuideFinishEvent("CleanTrash_01");
    analytics.MissionEvent(TAEventType::mission_tresure_week, MissionEventType::boxID, "7");

    std::string story;
    // Time is left out because it isn't part of what is compared. An event name is followed by a
    // space, so that it shares a line with its properties; other values end their line.
    for (const Json& line : Lines("analytics.jsonl"))
        for (const auto& [name, value] : line.Items())
            if (name != "time")
                story += name + "=" + value.Write() + (name == "event" ? " " : "\n");
    EXPECT_EQ(story, R"(set={"register":"2026-05-18 10:00:00"}
event="register" properties={"register":"2026-05-18 10:00:00","language":"English"}
event="start_loading" properties={"language":"English"}
event="get_diamond" properties={"get_diamond_name":"get_SlotGetReward","get_diamond_mount":"5","language":"English"}
add={"diamond":5.0}
event="finish_guide" properties={"guideid":"CleanTrash_01","guide_duration":0.0,"language":"English"}
event="mission_tresure_week" properties={"boxID":"7","language":"English"}
)");
}

TEST_F(ServicesTest, WhatGoesWithEveryEventYieldsToItsOwn)
{
    ThirdPartTA& analytics = ThirdPartTA::Instance();
    const auto properties = [&](const char* own)
    {
        analytics.Track("test", Json::Parse(own));
        return Lines("analytics.jsonl").back()["properties"].Write();
    };
    int asked = 0;
    analytics.SetSuperProperties(Json::Parse(R"({"a":1,"b":1})"));
    // The function is asked again for every event, so the count goes from 1 to 2.
    analytics.SetDynamicSuperProperties([&] { return Json::Parse("{\"asked\":" + std::to_string(++asked) + "}"); });
    analytics.TimeEvent("test");
    Run(2);
    // The event's own a of 2 wins over the shared 1. The duration is the two seconds since
    // TimeEvent, and the next event has none, as the timing was used up.
    EXPECT_EQ(properties(R"({"a":2})"), R"({"a":2,"asked":1,"b":1,"duration":2.0})");
    analytics.UnsetSuperProperty("b");
    EXPECT_EQ(properties("{}"), R"({"asked":2,"a":1})");
}

TEST_F(ServicesTest, CrashReportsTellWhatThePlayerDidLast)
{
    auto& crashes = CrashlyticsMgr::GetInstance();
    crashes.Start("somebody");
    ExpectErrors(3);
    const auto fail = [&](const std::string& context)
    {
        try
        {
            throw std::runtime_error("broken");
        }
        catch (const std::exception& error)
        {
            crashes.LogException(error, context);
            // Reports the exception that was just logged once more; it must not add an entry, so
            // three failures leave three lines.
            Errors::ReportCurrent("the same again"); // on its way up
        }
        return Lines("crashes.jsonl").back();
    };
    crashes.ClickButton("before");
    crashes.SetCustomKey("Frog", "True");
    Json report = fail("index = 3");
    EXPECT_EQ(report["error"].AsText(), "index = 3: broken");
    // The button pressed before InitFinish is not in the report, while a custom key set that early
    // is.
    EXPECT_EQ(report["keys"].Write(), R"({"Frog":"True"})");

    crashes.InitFinish();
    crashes.ClickButton(" ");
    for (int press = 0; press < 12; ++press)
        crashes.ClickButton("button " + std::to_string(press));
    crashes.ShowPage("");
    fail("");
    report = fail("missionId = 1");
    // Of the twelve numbered presses the last eleven are kept, oldest first: "button 0" has
    // dropped out and Button0 holds "button 1".
    EXPECT_EQ(report["keys"]["Button0"].AsText(), "button 1");
    EXPECT_EQ(report["keys"]["Button10"].AsText(), "button 11");
    EXPECT_EQ(report["keys"]["openPage0"].AsText(), "");
    EXPECT_EQ(report["keys"]["Error1"].AsText(), "missionId = 1");
    EXPECT_FALSE(report["keys"].Has("Error0"));
    EXPECT_EQ(Lines("crashes.jsonl").size(), 3u);
}

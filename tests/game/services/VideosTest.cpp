// The videos that earn rewards, and the reminder to come back.

#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "engine/ui/DrawOrder.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerData.h"
#include "services/ThirdPartMgr.h"
#include "services/ThirdPartTTAds.h"
#include "ui/UIManager.h"

#include <algorithm>
#include <fstream>

namespace
{
// One string is the log of a test: the ad callback appends who asked and what came of it, the
// event handler appends "counted ". "earned counted " therefore means one callback, run before the
// event.
class VideosTest : public PlayedGame, public Living
{
protected:
    void SetUp() override
    {
        Start();
        Play(2);
        EventBus::Register(GameEvent::PlayVideoComplete, this, &VideosTest::OnComplete);
    }
    void Ask(const std::string& who = "")
    {
        ThirdPartMgr::ShowRewardedAd(Owned(this,
            [this, who](bool earned)
            {
                story += who + (earned ? "earned " : "nothing ");
                // By the time the asker hears the result, time must run at its normal pace again
                // and both ad windows must be closed.
                EXPECT_TRUE(Clock::TimeScale() == 1 && !IsOpen("UIWaitAd") && !IsOpen("UIVideoNotice"));
            }));
    }
    void Expect(AdLoader::Trouble trouble) // with the next video
    {
        // The trouble is set before the current ad is finished, because the next load has to meet
        // it. The log is cleared last, or "nothing " from the round before would spoil the
        // comparison.
        ThirdPartTTAds::GetInstance().AdNative().trouble = trouble;
        ThirdPartTTAds::GetInstance().ShowAdFinish(false);
        Play(2);
        story.clear();
    }
    static bool SaysSorry()
    {
        return std::ranges::any_of(ShownInOrder(),
            [](const Shown& shown)
            {
                const auto* const label = dynamic_cast<const Label*>(shown.graphic);
                return label && label->Text().starts_with("AD buffing");
            });
    }
    void OnComplete(const Payload&) { story += "counted "; }
    std::string story;
};
} // namespace

TEST_F(VideosTest, TheGameStandsStillUntilTheRewardComes)
{
    Ask();
    Play(0.1f);
    const double stoppedAt = Clock::GameTime();
    Play(2.5f);
    TakePicture("video");
    // About 2.6 seconds have passed since the request, and 4.6 by the next check, still without a
    // result. The reward then has one more second to come.
    EXPECT_EQ(TextOf("UIVideoNotice", "txt_seconds"), "3");
    Play(2);
    EXPECT_EQ(Clock::GameTime(), stoppedAt);
    EXPECT_EQ(story, "");
    ASSERT_TRUE(PlayUntil([&] { return !story.empty(); }, 1));
    EXPECT_EQ(story, "earned counted ");
    const PlayerData saved = Saved(); // whatever ends the game now
    EXPECT_EQ(std::ranges::find(saved.mission.dailyMission, "102", &MissionItem::id)->count, 1);
    EXPECT_EQ(saved.trophy->Find("115_-1")->count, 1);

    Ask("first "); // the next one is not there yet
    Play(0.2f);
    TakePicture("video-wait");
    Ask("second ");
    Play(12);
    // The first asker is missing from the log: a second request during the wait takes over, and
    // the first callback is not run.
    EXPECT_EQ(story, "earned counted second earned counted ");
}

TEST_F(VideosTest, WhoLeavesEarlyGetsNothing)
{
    UIManager::LockUI(true);
    Ask();
    Play(1);
    Press("UIVideoNotice", "btn_close");
    // Eight seconds in total outlast the video, so a reward still paid after closing would show up
    // in the log.
    Play(7);
    EXPECT_EQ(story, "nothing ");
}

TEST_F(VideosTest, NoTroubleLeavesThePlayerWaiting)
{
    using enum AdLoader::Trouble;
    for (const auto& [trouble, seconds, told] :
        {std::tuple{VideoError, 0.2f, "nothing "}, {LoadError, 0.2f, ""}, {NeverCached, 5.2f, ""}})
    {
        Expect(trouble);
        Ask();
        Play(seconds);
        EXPECT_FALSE(IsOpen("UIWaitAd")) << int(trouble);
        EXPECT_EQ(SaysSorry(), trouble != VideoError);
        EXPECT_EQ(story, told);
        EXPECT_EQ(Clock::TimeScale(), 1);
    }
}

using ReminderTest = PlayedGame;

TEST_F(ReminderTest, OneIsPendingWhileThePlayerIsAway)
{
    // Replays the log from its beginning: scheduling appends, cancelling empties. What is left is
    // still outstanding, and a reminder scheduled twice would show as two entries.
    const auto pending = [this]
    {
        std::string delays;
        std::ifstream file(folder / "notifications.jsonl");
        for (std::string text; std::getline(file, text);)
            if (const Json line = Json::Parse(text); line["call"].AsText() == "ScheduleNotification")
                delays += line["delaySeconds"].Write() + " " + line["title"].AsText();
            else if (line["call"].AsText() == "CancelNotification")
                delays.clear();
        return delays;
    };
    // Stored before the start, so that the game has to read it and still begin with the first
    // reminder.
    Preferences::Set("NotificationTime", "0000-99 damaged");
    Start();
    // 14400 seconds are four hours. After three hours away that reminder was not yet due and is
    // scheduled again; after five it has been shown, so the twelve-hour one follows and stays.
    for (const auto& [reminder, hoursAway] :
        {std::pair{"14400 New Disease!", 3}, {"14400 New Disease!", 5}, {"43200 WE NEED YOU!", 1}, {"43200 WE NEED YOU!", 1}})
    {
        World::TellFocus(false);
        World::TellPause(true); // a desktop may say it twice
        EXPECT_EQ(pending(), reminder);
        Clock::SetNow(Clock::Now() + hoursAway * 3600 * TicksPerSecond);
        World::TellFocus(true);
        EXPECT_EQ(pending(), "");
    }
    World::TellQuit();
    EXPECT_EQ(pending(), "43200 WE NEED YOU!");
}

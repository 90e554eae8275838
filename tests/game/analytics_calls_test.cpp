/*
 * Checks the JSON text of analytics calls, once through the running game and once by building
 * single sections directly. The fixture starts the game and then collects the text of each
 * generated call through a subscription, so calls made during the start are not among them.
 */
#include "game/boot/analytics_calls.h"

#include "game/game_test.h"
#include "game/profile/identity.h"

namespace game {
namespace {

using testing::EndsWith;
using testing::HasSubstr;
using testing::SizeIs;
using testing::StartsWith;
using UserData::AnalyticsGained;

class AnalyticsCalls : public GameTest {
protected:
    AnalyticsCalls() {
        StartGame();
        // Held in a member, because the subscription lasts only as long as this object.
        onCall = UserData::CallGenerated.Subscribe([this](const CallObject& call) { calls.push_back(call.Text()); });
    }

    std::vector<std::string> calls;
    platform::Subscription onCall;
};

TEST_F(AnalyticsCalls, TellWhatHappenedAndToWhom) {
    // Set after the start to get a known count: the first call carries 41, and three calls lead to
    // 43.
    UserData::CallsGenerated = 40;
    AnalyticsGained(AnalyticsCall::TrackTime, {sections::TimeTrack("meta_duration", 12)});
    AnalyticsGained(AnalyticsCall::SessionStarted);
    AnalyticsGained(AnalyticsCall::RoomCompleted);
    ASSERT_THAT(calls, SizeIs(3));
    EXPECT_THAT(calls[0],
                StartsWith(R"({"call":"time","type":"track","timestamp":1615107600000,"platform":"android")"));
    EXPECT_THAT(calls[0], HasSubstr(R"("callsGenerated":41,)"));
    EXPECT_THAT(calls[0], HasSubstr(R"("abDailyAd":0,"abSlide":0,"trackParams":{"meta_duration":12},)"
                                    R"("userData":{"resources":{"live":5,"coin":0,"crystal":750,"roomResource":0,)"));
    EXPECT_THAT(calls[0], EndsWith(R"("progress":{"Main":0},"meta":{"interaction":"0_0"},"sessionNumber":0}})"));
    EXPECT_THAT(calls[1], StartsWith(R"({"call":"session_started","timestamp":)"));
    EXPECT_THAT(calls[2], StartsWith(R"({"call":null,"timestamp":)"));
    EXPECT_EQ(UserData::CallsGenerated(), 43);

    // While this is set a call isn't counted, so the number stays at 43.
    UserData::NeedToLoadOldUserData = true;
    AnalyticsGained(AnalyticsCall::SessionStarted);
    UserData::NeedToLoadOldUserData = false;
    EXPECT_EQ(UserData::CallsGenerated(), 43) << "the copy in the cloud may take the profile's place";
}

TEST(CallSections, RoundHowFarAGoalHasGot) {
    // Level and tier count from 0 here and from 1 in the text: index 6 is sent as 7, tier 1 as 2.
    const sections::Level level{.index = 6, .attempt = 3, .realAttempt = 2};
    // One decimal is kept. 3 of 4 is exactly 0.75 and goes up. In single precision 0.35 lies just
    // below the half step and goes down to 0.3, while 0.85 lies just above it and goes up to 0.9.
    // A whole number has no decimal point.
    const std::pair<engine::M3TaskResult, const char*> cases[] = {
        {{3, 4, "Gold"}, "0.8"}, {{7, 20, "Gold"}, "0.3"}, {{17, 20, "Gold"}, "0.9"}, {{4, 4, "Gold"}, "1"}};
    for (const auto& [goal, part] : cases)
        EXPECT_THAT(sections::M3Closeness(level, 1, goal, false).object.Text(),
                    HasSubstr(R"("m3TierNumber":2,"m3ResultKind":"Gold","m3ResultValue":)" + std::string(part) + ","));
    sections::Rewards won;
    won.Ensure(RewardType::Coin) = 750;
    EXPECT_EQ(sections::M3Lose(level, won, 0, true).object.Text(),
              R"({"m3LevelKind":"Main","m3LevelNumber":7,"m3AttemptNumber":3,"m3RealAttemptNumber":2,)"
              R"("m3LevelsBundleVersion":null,"m3Rewards":{"Coin":750},"m3BoosterUsed":false,)"
              R"("usedSuperBonusCount":0,"m3TierNumber":1,"isLevelLoseByGameQuit":true})");
}

}  // namespace
}  // namespace game

/*
 * Plays a seasonal side story by text commands and checks its endings, its reward and what
 * survives a restart. ComeHome builds a profile at home, then GoOnUntil repeats GoOn, which looks
 * at the screen and does one step, until a wanted control shows. Return starts the game again on
 * the same profile, and BeginAnew opens another run. A currentRoomIndex of -2 tells the tests that
 * the player is inside the season.
 */
#include "lab_test.h"

// The season as players go through it, from its page to one of its endings.
namespace gamelab {
namespace {

class Season : public LabTest {
protected:
    // Somebody who has come as far as the kitchen.
    void ComeHome(const std::string& chosen = R"({"type":"z1"})") {
        StartGame();
        Do("until \"Welcome Window\" 10");
        Do("set general.policyAcceptDate 1600000000");
        Do("set general.coins 0");
        Do("set progress.levelIndex 5");
        Do("set rooms.currentRoomIndex 1");
        // The text goes into the list unchanged, so it has to be JSON objects parted by commas;
        // the default yields [{"type":"z1"}].
        Do(R"(set rooms.roomItems [{"roomIndex":1,"selectedItems":[)" + chosen + "]}]");
        Do("set dialogs.lastMessageId 140");
        Return();
    }
    void Return() {
        StartGame();
        Do("until \"Welcome Window\" 10");
        Do("gone \"App Loader Screen\" 10");
        Do("slide Enter 1");
        Do("gone \"Welcome Window\" 5");
        Do("wait 1.5");
    }

    // Does the next thing that the screen asks for. `answers` go by the question's id; without one the first is taken.
    void GoOn(const std::map<int, int>& answers = {}) {
        const int line = Profile()["dialogs"]["lastMessageId"];
        const auto answer = answers.find(line);
        const int chosen = answer == answers.end() ? 0 : answer->second;
        // The order decides: the first control in sight is pressed and ends the step. "Later"
        // stands before "Price Holder", so an offer that shows both is put off and not bought.
        for (const std::string& control :
             {std::string("NarrativeMessage.OnClick"), "answer " + std::to_string(chosen), std::string("Step In"),
              std::string("Later"), std::string("Price Holder"), std::string("variant 1")})
            if (Sees(control)) return Press(control);
        if (Sees("Meta Dialog Window")) {
            Do("at 960 300");
            Do("wait 0.6");
            return;
        }
        // Rooms at home use slot names such as z1 too, so these buttons count only inside the
        // season.
        for (const char* slot : {"z1", "z2", "z8", "z9", "z10", "z11"})
            if (IsInside() && Sees(slot + std::string(" button"))) return Press(slot + std::string(" button"));
        Do("wait 1");
    }
    void Press(const std::string& control) {
        Do("press \"" + control + '"');
        Do("wait 1");
    }
    // Any part of the season's story is over within 200 steps.
    void GoOnUntil(const std::string& control, const std::map<int, int>& answers = {}) {
        // The control is looked for before each step, so one already in sight is left unpressed
        // for the caller.
        for (int steps = 0; steps < 200 && !Sees(control); ++steps) GoOn(answers);
        // A fatal assertion leaves only this helper; the calling test goes on with its next line.
        ASSERT_TRUE(Sees(control)) << Do("screen");
    }

    void BeginAnew() {
        // The popup may already stand open, as after the first ending; the button is needed only
        // when it does not.
        if (!Sees("HeloweenPopup.OnRestartClicked")) Press("Heloween Button");
        Press("HeloweenPopup.OnRestartClicked");
        Do("wait 4");
    }

    Json Profile() { return Do("profile"); }
    bool IsInside() { return Profile()["rooms"]["currentRoomIndex"] == -2; }
    int Crystals() { return Profile()["general"]["crystals"]; }
    // Gives an empty string both for a slot that is not in the room and for one without a sprite
    // name, so tests can read "" as nothing to see.
    std::string Shown(const std::string& slot) {
        const Json room = Do("room");
        for (const Json& object : room["objects"])
            if (object["slot"] == slot) return object["sprite"].is_string() ? object["sprite"] : "";
        return "";
    }
};

// The answers that lead to each ending, by their lines, and how the name of its picture ends.
const std::pair<std::map<int, int>, std::string> Endings[]{{{{2312, 0}}, "1"},
                                                           {{{2312, 2}, {2314, 1}}, "2"},
                                                           {{{2312, 1}, {2313, 0}}, "3"},
                                                           {{{2312, 1}, {2313, 1}}, "4"},
                                                           {{{2312, 2}, {2314, 0}}, "5"},
                                                           {{{2312, 2}, {2314, 2}}, "black"}};

TEST_F(Season, LeadsToSixEndingsWithoutANightThatIsPaid) {
    ComeHome();
    GoOnUntil("Meta Dialog Window");
    for (const auto& [answers, name] : Endings) {
        // The runs follow one another in one profile and the crystals add up, so each reward is
        // measured from the balance before its run. Pressing Claim twice must still add 100 once.
        const int before = Crystals();
        GoOnUntil("Claim", answers);
        EXPECT_EQ(Shown("z7"), "room18_helloween_ending_" + name);
        Do("twice Claim");
        Do("wait 6");
        EXPECT_EQ(Crystals(), before + 100);
        EXPECT_FALSE(IsInside());
        EXPECT_EQ(Profile()["dialogs"]["lastMessageId"], 140) << "the house goes on where it was";
        EXPECT_EQ(Sees("HeloweenPopup.OnRestartClicked"), name == "1") << "another run offers itself once";

        BeginAnew();
        EXPECT_TRUE(IsInside());
        EXPECT_EQ(Shown("z1"), "weather_house_beam_bare") << "nothing is left of the run before";
    }
}

TEST_F(Season, ShowsAllEndingsToWhoAsks) {
    ComeHome();
    GoOnUntil("Meta Dialog Window");
    const std::map<int, int> asks{{2322, 1}};
    std::vector<std::string> seen;
    for (int steps = 0; steps < 300 && !Sees("Claim"); ++steps) {
        GoOn(asks);
        // A picture can stay for several steps, so only a change is noted: 1, 1, 2, 2, 1 becomes
        // 1, 2, 1. That lets the first ending stand in the list again at its end.
        if (const std::string ending = Shown("z7"); !ending.empty() && (seen.empty() || seen.back() != ending))
            seen.push_back(ending);
    }
    using testing::EndsWith;
    EXPECT_THAT(seen, testing::ElementsAre(EndsWith("1"), EndsWith("2"), EndsWith("3"), EndsWith("4"), EndsWith("5"),
                                           EndsWith("black"), EndsWith("1")));
    ASSERT_TRUE(Sees("Claim")) << Do("screen");
}

TEST_F(Season, LosesAndRepeatsNothingWhereverTheGameEnds) {
    ComeHome();
    const int before = Crystals();
    GoOnUntil("Meta Dialog Window");
    for (int steps = 1; steps < 300 && !Sees("Claim"); ++steps) {
        GoOn();
        if (steps % 4 == 0) Return();
    }
    ASSERT_TRUE(Sees("Claim")) << Do("screen");
    Return();
    ASSERT_TRUE(Sees("Claim")) << "it waits until it is taken";
    EXPECT_EQ(Shown("z7"), "room18_helloween_ending_1") << "and the ending can be seen above it";
    Do("press Claim");
    Do("wait 0.3");  // the curtain is still closing
    Return();
    EXPECT_EQ(Crystals(), before + 100);
    EXPECT_FALSE(IsInside());
}

TEST_F(Season, KeepsTheNightThatWasBoughtAlsoForTheNextRun) {
    ComeHome();
    GoOnUntil("Later");
    Return();  // the store answers when the page has long been closed
    EXPECT_EQ(Shown("z5"), "weather_house_kristian") << "nobody has left meanwhile";
    // The player is at home when the delivery comes, so the purchase has to be kept until the
    // season is entered again.
    Press("Exit Event Button");
    Do("wait 3");
    Do(R"(service store {"deliver": "haloween_start", "order": "late"})");
    Do("wait 1");
    Press("Heloween Button");
    Do("wait 3");
    EXPECT_EQ(Shown("z6"), "weather_house_asleep");
    Return();
    EXPECT_EQ(Shown("z6"), "weather_house_asleep");
    GoOnUntil("Claim");
    EXPECT_EQ(Shown("z6"), "");
    Press("Claim");
    Do("wait 4");
    BeginAnew();
    Do("wait 3");
    // Stops as soon as the sleeper is there; the check after the loop also fails if 200 steps
    // bring none.
    for (int steps = 0; steps < 200 && Shown("z6").empty(); ++steps) {
        EXPECT_FALSE(Sees("Later")) << "nobody pays twice for it";
        GoOn();
    }
    EXPECT_EQ(Shown("z6"), "weather_house_asleep");
}

TEST_F(Season, LeavesTheCameraOfAFinishedRoomAndItsMusicAtHome) {
    ComeHome();
    GoOnUntil("Exit Event Button");
    GoOnUntil("z1 button");
    // The room at home gets its choices while the player is inside, so its camera may show only
    // after leaving.
    Do(R"(set rooms.roomItems [{"roomIndex":1,"selectedItems":[{"type":"z1"},{"type":"z2"},{"type":"z3"},{"type":"z4"},{"type":"z5"},{"type":"z6"},{"type":"z7"}]}])");
    EXPECT_FALSE(Sees("Screenshot Button"));
    EXPECT_EQ(Do("screen")["music"]["name"], "Spare hour");
    Press("Exit Event Button");
    Do("wait 3");
    EXPECT_TRUE(Sees("Screenshot Button"));
    EXPECT_EQ(Do("screen")["music"]["name"], "Kitchen");
}

// Players in the first room can enter the season until a certain day. Who is inside by then may stay to the end.
TEST_F(Season, GoesOnForWhoIsInsideWhenItsTimeRunsOut) {
    ComeHome();
    Do("set rooms.currentRoomIndex 0");
    Do(R"(set rooms.roomItems [{"roomIndex":0,"selectedItems":[{"type":"z1"},{"type":"z2"},{"type":"z3"},{"type":"z4"},{"type":"z5"},{"type":"z6"}]}])");
    Return();
    GoOnUntil("Exit Event Button");
    GoOnUntil("z1 button");
    // The clock moves on only once the player is inside; back at home the way in must be gone.
    Do("clock 31536000");
    Press("Exit Event Button");
    Do("wait 3");
    EXPECT_FALSE(Sees("Heloween Button"));
    EXPECT_EQ(Profile()["rooms"]["currentRoomIndex"], 0);
}

}  // namespace
}  // namespace gamelab

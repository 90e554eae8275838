/*
 * Drives the whole game from startup to the room by text commands and checks the screen, the
 * stored profile and what the outside services were asked. A test fills options before StartGame,
 * sends commands with Do and reads the JSON that comes back. Calling StartGame again within a test
 * plays the next launch on the same data and accounts folders, so what that launch remembers has
 * come from disk or from the cloud account. The later fixture kills a first launch in another
 * process at chosen moments and checks that the following one still gets to the room.
 */
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <thread>

#include "game/profile/ad_limits.h"
#include "game/profile/identity.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "lab_test.h"
#include "meta/ports/ad_video_port.h"
#include "meta/ports/room_port.h"
#include "meta/start/startup_manager.h"
#include "platform/files.h"
#include "platform/scenes.h"
#include "platform/templates.h"
#include "storage/database.h"
#include "views/content.h"

// The game from its first picture to the room, on a machine that has never seen it, and again.
namespace gamelab {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

// Gives the tests a hand in two files that outlive a launch: the account in options.accounts,
// which plays the cloud, and versions.txt in options.data.
class Starting : public LabTest {
protected:
    // An account that somebody has played with on another device.
    void StoreAccount(const std::string& userData) {
        // UserData goes in as a string inside the JSON and not as a nested object, so a test can
        // also store text that is no profile at all. Whoever reads it back has to parse twice.
        const Json account{{"playerId", "old player"}, {"data", {{"UserData", userData}}}};
        platform::Files::Write(options.accounts / "desktop_android_vq_release.json", account.dump());
    }
    Json StoredAccount() {
        return Json::parse(platform::Files::Read(options.accounts / "desktop_android_vq_release.json").value());
    }
    // Reads the number from disk, so that a test can hold it against the one GameSettings gives; a
    // stored number one lower is what marks unfinished work for the next launch.
    int StoredDialogsVersion() {
        return Json::parse(platform::Files::Read(options.data / "versions.txt").value())["cachedDialogsVersion"];
    }
};

TEST_F(Starting, ReachesTheWelcomeWindowWithoutANetworkAndTheRoomAfterIt) {
    options.isOnline = false;
    StartGame();
    Do("until \"Welcome Window\" 2");
    Do("slide Enter 1");
    Do("wait 1");
    // The window is up and the slide has been tried, yet the date must still be -1: a consent
    // given while the loader covers the window does not count.
    EXPECT_EQ(Do("profile")["general"]["policyAcceptDate"], -1) << "nobody has seen it behind the loader";
    ReachRoom();
    EXPECT_EQ(Do("room")["entered"], true);
    EXPECT_THAT(Do("errors"), IsEmpty());
    EXPECT_THAT(Asked("server", "login"), IsEmpty());
}

TEST_F(Starting, TellsTheSocialNetworkOnceItHasStarted) {
    options.isOnline = false;
    StartGame();
    ReachRoom();
    EXPECT_THAT(Asked("social", "activate"), IsEmpty());
    Do(R"(service network {"online": true})");
    Do("away 5");
    Do("wait 1");
    EXPECT_THAT(Asked("social", "activate"), SizeIs(1)) << "he has come back";
    options.isOnline = true;
    StartGame();
    Do("wait 1");
    // One again and not two: what was asked during the earlier launch is not in this count.
    EXPECT_THAT(Asked("social", "activate"), SizeIs(1)) << "he begins";
}

TEST_F(Starting, KeepsEverythingForTheNextTime) {
    options.language = "uk";
    StartGame();
    ReachRoom();
    Do("set general.coins 1234");
    const Json before = Do("profile");
    // A device set to uk gets ru. The second launch sets the device to en, to show that the stored
    // key wins over the device's language.
    EXPECT_EQ(before["general"]["languageKey"], "ru");

    options.language = "en";
    StartGame();
    ReachRoom();
    const Json after = Do("profile");
    EXPECT_EQ(after["general"]["coins"], 1234);
    EXPECT_EQ(after["general"]["languageKey"], "ru") << "it was chosen at the first start";
    EXPECT_EQ(after["general"]["sessionsCount"], 2);
    EXPECT_EQ(after["general"]["idfa"], before["general"]["idfa"]);
}

TEST_F(Starting, GoesOnWhenTheServerTakesItsTimeAndHearsItLater) {
    StartGame();
    Do(R"(service server {"delay": 7})");
    // The window must be absent after 4 seconds and there within the next 3, so by second 7 at the
    // latest. The login answer is held back for 7, which is why no token may exist yet; 3 more
    // seconds let it arrive. This tells a start that stops waiting from one that was merely
    // answered quickly.
    Do("wait 4");
    EXPECT_FALSE(Sees("Welcome Window"));
    Do("until \"Welcome Window\" 3");
    EXPECT_FALSE(game::GameSettings::HasAccessToken());
    Do("wait 3");
    EXPECT_TRUE(game::GameSettings::HasAccessToken());
}

TEST_F(Starting, MakesNoAccountForADeviceWithoutAnId) {
    // Each id is a piece of JSON pasted into the command as it is, which is why the strings bring
    // their own quotes and null can be a real null.
    for (const char* id : {R"("")", "null", R"("00000000-0000-0000-0000-000000000000")"}) {
        StartGame();
        Do(std::string(R"(service device {"id": )") + id + "}");
        Do("until \"Welcome Window\" 4");
        EXPECT_THAT(Asked("server", "login"), IsEmpty()) << id;
    }
}

TEST_F(Starting, KeepsACopyOfTheProfileInTheCloud) {
    StartGame();
    ReachRoom();
    Do("set general.coins 50");
    Do("wait 31");
    const Json copy = Json::parse(StoredAccount()["data"]["UserData"].get<std::string>());
    EXPECT_EQ(copy["general"]["coins"], 50);
    // Reads off what has been asked so far, so that the upload checked above is not counted by the
    // next expectation.
    Do("asked");
    Do("wait 61");
    EXPECT_THAT(Asked("server", "write"), IsEmpty()) << "nothing has changed";
}

TEST_F(Starting, TakesOverWhatThePlayerHasReachedOnAnotherDevice) {
    // The copy is partial on purpose and holds a null where an object belongs: level 40 beats the
    // local 0, and the null must not keep the rest from being taken over.
    StoreAccount(
        R"({"progress": {"levelIndex": 40}, "general": {"coins": 77, "lives": null}, "rooms": {"currentRoomIndex": 1}})");
    StartGame();
    ReachRoom();
    const int version = game::GameSettings::CachedDialogsVersion();
    EXPECT_EQ(StoredDialogsVersion(), version - 1) << "the next start looks for the player's place in the story";
    Do("until \"Restore Progress Window\" 5");
    EXPECT_EQ(Do("profile")["progress"]["levelIndex"], 40);
    const Json profile = Do("profile");
    for (const Json& script : profile["tutorials"]["rooms"])
        EXPECT_EQ(script["roomIndex"], 1) << "the first room's script is not for the second";
    // Longer than the 31 seconds in which a changed profile is uploaded elsewhere, so an upload
    // would show here. None may happen until the player has answered the window.
    Do("wait 40");
    EXPECT_THAT(Asked("server", "write"), IsEmpty());

    Do("press RestoreProgressWindow.OnRestoreClicked");
    ReachRoom();
    EXPECT_EQ(Do("profile")["general"]["coins"], 77);
    EXPECT_FALSE(game::UserData::NeedToLoadOldUserData);
    EXPECT_EQ(Do("profile")["general"]["isUserDataRestored"], false) << "it is reported once";
    // The launch after the takeover has done the search for the story's place, so the stored
    // number is back at the current one; otherwise every later launch would search again.
    EXPECT_EQ(StoredDialogsVersion(), version);
    EXPECT_FALSE(Sees("Restore Progress Window"));
    for (const Json& line : Do("errors")) EXPECT_NE(line["level"], "error") << line;
}

TEST_F(Starting, GivesWhatWasBoughtOnEitherDeviceOnceWhicheverIsAhead) {
    constexpr int Pack = 200, AtFirst = 750;
    // A profile from elsewhere with 10 crystals and one order that is both paid and already
    // rewarded there. The level decides whether it is ahead of the local one.
    const auto otherDevice = [](int level, const char* order) {
        return Json{{"progress", {{"levelIndex", level}}},
                    {"general", {{"crystals", 10}}},
                    {"bonuses", {{"rewardedOrderIds", {order}}}},
                    {"paidOrders", {{order, "gems_pack_01"}}}}
            .dump();
    };
    // Every call is one more launch, so the order and the number of the calls below matter: a
    // purchase from the other copy is credited one launch after that copy was seen.
    const auto crystals = [this] {
        StartGame();
        ReachRoom();
        Do("wait 8");
        return Do("profile")["general"]["crystals"].get<int>();
    };
    StartGame();
    ReachRoom();
    Do(R"(service store {"deliver": "gems_pack_01", "order": "here"})");
    Do("wait 2");
    // Level 0 is not ahead, so the local profile stays. The first launch shows 750 + 200 = 950
    // with the order bought here, the second 950 + 200 = 1150 with the one from there.
    StoreAccount(otherDevice(0, "there"));
    EXPECT_EQ(crystals(), AtFirst + Pack);
    EXPECT_EQ(crystals(), AtFirst + 2 * Pack) << "and what was bought there";
    // Level 40 is ahead, so its 10 crystals replace the local 1150. Its own order is already
    // rewarded in it, but "here" and "there" are not, so the next launch gives 10 + 2 * 200 = 410.
    // The last call shows that nothing is credited twice.
    StoreAccount(otherDevice(40, "there, too"));
    EXPECT_EQ(crystals(), 10) << "until the next start";
    EXPECT_EQ(crystals(), 10 + 2 * Pack);
    EXPECT_EQ(crystals(), 10 + 2 * Pack);
}

TEST_F(Starting, KeepsWhatIsEarnedInAnEarlierRoom) {
    StartGame();
    ReachRoom();
    // Both rooms are in the list, so going back to room 0 later on does not remove what the
    // profile knows of room 1.
    Do(R"(set rooms.roomItems [{"roomIndex": 0}, {"roomIndex": 1}])");
    Do("set rooms.currentRoomIndex 1");
    Do("wait 31");
    EXPECT_THAT(StoredAccount()["data"]["UserData"].get<std::string>(), testing::HasSubstr(R"("currentRoomIndex":1)"));
    Do("set rooms.currentRoomIndex 0");
    Do("set general.coins 70");
    // Launched without another wait of 31 seconds, so the account still says room 1 while the
    // player stands in room 0 with 70 coins. Comparing only currentRoomIndex would call the cloud
    // ahead and lose the coins.
    StartGame();
    ReachRoom();
    Do("wait 3");
    EXPECT_FALSE(Sees("Restore Progress Window")) << "the cloud is not ahead";
    EXPECT_EQ(Do("profile")["general"]["coins"], 70);
}

TEST_F(Starting, BringsNothingBackThatADeveloperHasTakenAway) {
    options.settings = {{"useCheats", "true"}};
    const struct {
        const char* cheat;
        int left;
    } cases[]{{"cheat Progress/<", 11}, {"cheat \"Reset Progress\"", 0}};
    // Both cheats start from level 12: one goes a single level back, to 11, the other to 0.
    for (const auto& [cheat, left] : cases) {
        StartGame();
        ReachRoom();
        Do("set progress.levelIndex 12");
        Do("wait 31");
        // Offline before the cheat, so that the lower level cannot be uploaded and the account
        // keeps its 12. Without this the next launch would have nothing to refuse.
        Do(R"(service network {"online": false})");
        Do(cheat);
        Do("wait 1");
        StartGame();
        ReachRoom();
        Do("wait 3");
        EXPECT_EQ(Do("profile")["progress"]["levelIndex"], left) << "the cloud still has 12";
        // One level beyond the 12 that was refused: the refusal holds for the progress that was
        // taken away, not for the cloud as a whole.
        StoreAccount(R"({"progress": {"levelIndex": 13}})");
        StartGame();
        ReachRoom();
        Do("until \"Restore Progress Window\" 5");
        EXPECT_EQ(Do("profile")["progress"]["levelIndex"], 13) << "somebody has earned it";
        Do("press RestoreProgressWindow.OnRestoreClicked");
        Do("wait 1");
    }
}

TEST_F(Starting, LosesOneValueOfACopyInTheCloudAndNotAll) {
    // The unreadable coins stand beside readable crystals in the same section, so this also shows
    // that a bad value does not cost its neighbours.
    StoreAccount(R"({"progress": {"levelIndex": 30}, "general": {"coins": "many", "crystals": 12}})");
    StartGame();
    ReachRoom();
    Do("until \"Restore Progress Window\" 5");
    EXPECT_EQ(Do("profile")["progress"]["levelIndex"], 30);
    EXPECT_EQ(Do("profile")["general"]["crystals"], 12);
}

TEST_F(Starting, TakesOverACopyOnlyWhenTheLevelIsOver) {
    StoreAccount(R"({"progress": {"levelIndex": 40, "isLevelStarted": true}})");
    StartGame();
    // Holds the answer back for 6 seconds, so that it comes when the level is already being
    // played. The same delay serves the next test with a choice.
    Do(R"(service server {"delay": 6})");
    ReachRoom();
    meta::RoomPort::Current()->PlayMainLevel(true);
    // Well past the delay, so the copy has had time to arrive; the level must still be 0 because
    // the match goes on.
    Do("wait 20");
    EXPECT_EQ(Do("screen")["scene"], "Match");
    EXPECT_EQ(Do("profile")["progress"]["levelIndex"], 0);
    Do("press MatchWindow.OnSettingsClick");
    Do("wait 1");
    Do("press SettingsPopup.OnLevelExitClicked");
    Do("until \"Offer Popup\" 20");
    Do("wait 1");
    Do("press OfferPopup.OnCloseClicked");
    Do("until \"Restore Progress Window\" 20");
    EXPECT_EQ(Do("profile")["progress"]["levelIndex"], 40);
}

TEST_F(Starting, TakesOverACopyOnlyWhenAChoiceAndItsTalkAreOver) {
    StoreAccount(R"({"progress": {"levelIndex": 40}})");
    StartGame();
    Do(R"(service server {"delay": 6})");
    ReachRoom();
    Do("press \"DefaultObjects_01 button\"");
    // The level is checked after each deed: with the choice open for longer than the delay, right
    // after the purchase, and while the talk runs. The takeover may come only once SkipTalk has
    // ended that talk.
    for (const char* deed : {"wait 10", "press \"Price Holder\"", "wait 3"}) {
        Do(deed);
        EXPECT_EQ(Do("profile")["progress"]["levelIndex"], 0) << deed;
    }
    SkipTalk();
    Do("until \"Restore Progress Window\" 5");
    EXPECT_EQ(Do("profile")["progress"]["levelIndex"], 40);
    EXPECT_THAT(Do("profile")["tutorials"]["rooms"], IsEmpty()) << "steps that were taken belong to the other one";
}

TEST_F(Starting, LeavesTheProfileAloneWhenTheCloudIsBehindOrBroken) {
    // Good JSON with level 40, followed by 5 << 20 = 5242880 spaces. Its content alone would be
    // taken over, so only its size can be the reason to leave it.
    const std::string huge = R"({"progress": {"levelIndex": 40}})" + std::string(5 << 20, ' ');
    for (const std::string& copy :
         {std::string(R"({"progress": {"levelIndex": 0}})"), std::string(R"({"progress": {"levelIndex": "many"}})"),
          std::string("no JSON"), std::string(), std::string(R"({"progress": null, "rooms": null})"), huge}) {
        StoreAccount(copy);
        StartGame();
        Do("until \"Welcome Window\" 4");
        Do("set general.coins 9");
        Do("wait 1");
        EXPECT_EQ(Do("profile")["general"]["coins"], 9) << copy.substr(0, 40);
        EXPECT_FALSE(game::UserData::NeedToLoadOldUserData) << copy.substr(0, 40);
    }
    // The six rounds share one data folder, so the damaged files add up; three of the six copies
    // leave one behind.
    int kept = 0;
    for (const auto& file : std::filesystem::directory_iterator(options.data))
        kept += file.path().string().find("damaged") != std::string::npos ? 1 : 0;
    EXPECT_EQ(kept, 3) << "what could not be understood, before the cloud forgets it";
}

TEST_F(Starting, RemindsWhoeverPutsTheGameAway) {
    constexpr int Hour = 3600, Day = 24 * Hour;
    StartGame();
    ReachRoom();
    // Puts the game away for a moment and returns how many seconds after the present each reminder
    // is due, in the order in which they were scheduled. What was asked earlier is read off first,
    // or old reminders would be counted too.
    const auto remind = [this] {
        const std::int64_t now = Do("screen")["clock"];
        Do("asked");
        Do("away 1");
        std::vector<std::int64_t> seconds;
        for (const std::string& asked : Asked("notifications", "schedule")) {
            const Json reminder = Json::parse(asked);
            seconds.push_back(reminder["at"].get<std::int64_t>() - now);
            EXPECT_THAT(reminder["body"].get<std::string>(), testing::HasSubstr(" ")) << "a text, not its key";
        }
        return seconds;
    };
    EXPECT_THAT(remind(), ElementsAre(Hour, 3 * Day, 7 * Day, 30 * Day, 23 * Hour));
    const std::int64_t now = Do("screen")["clock"];
    // No lives left and the last one counted 300 seconds ago. Five lives at 1200 seconds each,
    // less those 300, make 5700 seconds for the first reminder; the other four stay as they were.
    Do("set general.lives " + Json{{"livesCount", 0}, {"lastIncDate", now - 300}}.dump());
    EXPECT_THAT(remind(), ElementsAre(5 * 1200 - 300, 3 * Day, 7 * Day, 30 * Day, 23 * Hour));
}

TEST_F(Starting, AsksForAnUpdateOnlyBelowTheLowestAllowedVersion) {
    options.host = folder / "host";
    platform::Files::Write(options.host / "blockgame.txt", "1.5.0\n");
    // 1.4.9 is below the 1.5.0 in the host's file and must be updated; 1.5.0 itself is the lowest
    // that may still play, so the limit is not part of what is refused.
    for (const auto& [version, isTooOld] : {std::pair("1.4.9", true), std::pair("1.5.0", false)}) {
        options.version = version;
        StartGame();
        Do("until \"Welcome Window\" 4");
        EXPECT_EQ(Sees("WelcomeDialog.OnUpdateClicked"), isTooOld) << version;
    }
}

TEST_F(Starting, PlaysTheSameGameWithTheSameSeed) {
    std::vector<std::string> games;
    for (int i = 0; i < 2; ++i) {
        // The game has to be closed before its folders are deleted. Both folders go, because a
        // leftover profile or account would make the second round a second launch, with another
        // sessionsCount for a start.
        QuitGame();
        for (const auto& used : {options.data, options.accounts}) std::filesystem::remove_all(used);
        StartGame();
        ReachRoom();
        games.push_back(Do("screen").dump() + Do("room").dump() + Do("profile").dump() + Do("sounds").dump() +
                        Do("asked").dump());
    }
    EXPECT_EQ(games[0], games[1]);
}

TEST_F(Starting, OffersAWayOutWhenTheRoomCannotBeMade) {
    StartGame();
    // Replaces the template after the start and before the room is built from it, so the launch
    // gets as far as the welcome dialog and fails there.
    platform::Templates::Add("Room", [](platform::Object&) { throw std::runtime_error("no room today"); });
    Do("until WelcomeDialog.OnRestartFromErrorClicked 3");
    EXPECT_FALSE(Sees("AppLoaderScreen.OnRestartClicked"));
    Do("wait 30");
    EXPECT_TRUE(Sees("AppLoaderScreen.OnRestartClicked"));

    // Brings the proper templates back; otherwise pressing restart would only run into the same
    // exception.
    views::LoadContent();
    Do("press WelcomeDialog.OnRestartFromErrorClicked");
    ReachRoom();
    game::GameSettings::RestartApp();
    Do("wait 0.1");
    ReachRoom();
    EXPECT_EQ(Do("room")["entered"], true);
}

TEST_F(Starting, OffersAWayOutWhenAPartOfTheRoomCannotBeMade) {
    for (const char* part : {"Room Hud", "Weekly Button"}) {
        StartGame();
        platform::Templates::Add(part, [](platform::Object&) { throw std::runtime_error("its file is damaged"); });
        Do("until WelcomeDialog.OnRestartFromErrorClicked 5");
        Do("wait 3");
        EXPECT_TRUE(Sees("WelcomeDialog.OnRestartFromErrorClicked")) << part;
        // Without this the hud would still throw in the round of the weekly button, and that round
        // would pass without testing its own part.
        views::LoadContent();
    }
}

TEST_F(Starting, TellsAnalyticsWhatPlayersDo) {
    // Expects exactly one such event since the last look and returns its content. With none it
    // returns a null JSON, so the test fails at the expectation instead of reading the front of an
    // empty list.
    const auto told = [this](const char* event) {
        const std::vector<std::string> events = Asked("analytics", event);
        EXPECT_THAT(events, SizeIs(1)) << event;
        return events.empty() ? Json() : Json::parse(events.front());
    };
    StartGame();
    ReachRoom();
    EXPECT_EQ(told("sessionStarted")["sessionNumber"], 1);
    for (const char* deed : {"press \"DefaultObjects_01 button\"", "wait 1", "press \"Price Holder\"", "wait 3"})
        Do(deed);
    SkipTalk();
    Do("wait 2");
    const Json choice = told("interactionChanged");
    EXPECT_EQ(choice["metaInteractionID"], "0_1");
    EXPECT_EQ(choice["metaAttempt"], 1);
    for (const char* deed : {"press \"Play Button\"", "wait 1", "press Play", "wait 4"}) Do(deed);
    EXPECT_EQ(told("m3LevelStart")["m3LevelNumber"], 1);
    // Launched while the level is being played. The loss can only be told by the next launch,
    // which has to find the started level in the stored profile.
    StartGame();
    ReachRoom();
    EXPECT_EQ(told("m3LevelLose")["m3LoseByQuit"], true);
}

TEST_F(Starting, BeginsAnewInTheMiddleOfAnything) {
    using Deeds = std::vector<std::string>;
    const Deeds choose{"press \"DefaultObjects_01 button\"", "wait 1", "press \"Price Holder\""};
    const Deeds play{"press \"Play Button\"", "wait 1", "press Play", "wait 4", "tap 0 2"};
    StartGame();
    for (const Deeds& deeds : {choose, play})
        for (std::size_t done = 0; done <= deeds.size(); ++done) {
            ReachRoom();
            for (std::size_t i = 0; i < done; ++i) Do(deeds[i]);
            platform::Scenes::Load("StartupScene");
            Do("wait 0.1");
        }
    ReachRoom();
    for (const Json& line : Do("errors")) EXPECT_NE(line["level"], "error") << line;
}

TEST_F(Starting, CountsEveryVideoOnceHoweverOftenTheGameBegins) {
    using Place = game::AdVideoCfg::PlacementType;
    StartGame();
    ReachRoom();
    // Begins a second time within the same process, which is where a listener could be left over
    // from the first. Were each video counted twice, two of them would make 4, and the third check
    // in the loop would already fail.
    platform::Scenes::Load("StartupScene");
    Do("wait 0.1");
    ReachRoom();
    for (int watched = 0; watched < 3; ++watched) {
        EXPECT_TRUE(game::UserData::IsAvailableReward(Place::Win)) << watched;
        meta::AdVideoPort::VideoShowingFinished.Raise({.placementType = Place::Win});
    }
    EXPECT_FALSE(game::UserData::IsAvailableReward(Place::Win));
}

TEST_F(Starting, PressesNoKeyThatNoKeyboardHas) {
    StartGame();
    // Asked through Answer, which hands the error back to be looked at.
    for (const char* key : {"key qqq", "key Ctrl+qqq"}) EXPECT_TRUE(lab->Answer(key).contains("error")) << key;
    for (const char* key : {"key Ctrl+Shift+S", "key Backspace", "key `"}) Do(key);
}

TEST_F(Starting, CanBringTheLevelsAlong) {
    StartGame();
    ReachRoom();
    auto& start = *platform::Scenes::Find<meta::StartupManager>();
    // Loads the match scene ahead while the player is in the room. The room must stay the current
    // scene, and the level must still start normally from it later.
    start.Start(start.LoadMatch3Scene());
    Do("wait 1");
    EXPECT_EQ(Do("screen")["scene"], "Room");
    Do("press \"DefaultObjects_01 button\"");
    Do("wait 1");
    Do("press \"Price Holder\"");
    Do("wait 3");
    SkipTalk();
    Do("wait 2");
    Do("press \"Play Button\"");
    Do("wait 1");
    Do("press Play");
    Do("wait 6");
    EXPECT_EQ(Do("board")["result"], "playing");
}

// ---- A first start that is killed

// Every fourth moment, so that four tests can share them.
class KilledStart : public Starting, public testing::WithParamInterface<int> {
protected:
    using Time = std::chrono::microseconds;

    // Another process starts the game. From its first frame on it has this much time.
    void KillAfter(Time time) {
        int firstFrame[2];
        ASSERT_EQ(pipe(firstFrame), 0);
        const pid_t child = fork();
        if (child == 0) {
            StartGame();
            // The byte tells the parent that StartGame is through; only then does its clock begin.
            if (write(firstFrame[1], "!", 1) == 1) lab->Answer("until \"Welcome Window\" 10");
            // Keeps a child that has reached the window from returning into the test body and
            // running the rest of the test a second time.
            pause();
        }
        char sign = 0;
        EXPECT_EQ(read(firstFrame[0], &sign, 1), 1);
        std::this_thread::sleep_for(time);
        // SIGKILL cannot be caught, so no destructor or closing write tidies up the files. Waiting
        // for the child afterwards makes sure that it is gone before the parent opens the same
        // folder.
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        for (const int end : firstFrame) close(end);
    }
    // Measures in real time and not by the game's clock, because KillAfter sleeps in real time. It
    // quits at the end, so no game is running in the parent when it forks.
    Time TimeOfAStart() {
        StartGame();
        const auto start = std::chrono::steady_clock::now();
        Do("until \"Welcome Window\" 10");
        const auto end = std::chrono::steady_clock::now();
        QuitGame();
        return std::chrono::duration_cast<Time>(end - start);
    }
};

TEST_P(KilledStart, LeavesNothingThatKeepsTheNextOneFromTheRoom) {
    const Time whole = TimeOfAStart();
    constexpr int Moments = 20;
    // Parameter 1, for example, takes the moments 1, 5, 9, 13 and 17. The step has to equal the
    // number of parameters below, or moments would be left out or done twice.
    for (int moment = GetParam(); moment < Moments; moment += 4) {
        // A folder of its own for each moment, so that the launch that gets killed is a first one
        // every time.
        options.data = folder / std::to_string(moment);
        // Aims at the middle of one of 20 equal slices: moment 0 is 1/40 of a whole start, moment
        // 19 is 39/40. Multiplying before dividing keeps the rounding to whole microseconds small.
        KillAfter(whole * (2 * moment + 1) / (2 * Moments));
        StartGame();
        ReachRoom();
        EXPECT_EQ(Do("room")["entered"], true) << moment;
        EXPECT_THAT(Do("errors"), IsEmpty()) << moment;
        QuitGame();
        for (const char* name : {"UserData.db", "Levels.db", "Dialogs.db", "Localization.db"})
            EXPECT_NO_THROW(storage::Database(options.data / name).Check()) << moment << ' ' << name;
    }
}

INSTANTIATE_TEST_SUITE_P(Moments, KilledStart, testing::Range(0, 4));

}  // namespace
}  // namespace gamelab

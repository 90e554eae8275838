/*
 * Follows a player from the room through a level and back, and checks what is won, lost, bought or
 * paid late on the way. The fixture starts a game and enters the room; StartLevel plays the level
 * at the profile's index, and Win and Lose finish it move by move, while cheats end it at once
 * where the moves do not matter. BackInTheRoom waits for the rewards to settle before a purse is
 * read. Store and video services are told by command when to deliver, and most tests end by
 * demanding an empty list of errors.
 */
#include "auto_player/auto_player.h"
#include "engine/board/board.h"
#include "engine/board/turn_facts.h"
#include "engine/model/level_json.h"
#include "engine/model/m3_level.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_manager_base.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/cheats.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_machine.h"
#include "full_disk.h"
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/room_progress.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/profile/win_streak.h"
#include "game/settings/game_settings.h"
#include "lab_test.h"
#include "meta/level/results/win_popup.h"
#include "meta/level/tutorial/tutorial_engine_visualizer.h"
#include "meta/room/room_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/files.h"
#include "platform/scenes.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite_view.h"

// From the room into a level, to its end, and back.
namespace gamelab {
namespace {

namespace UserData = game::UserData;
using testing::HasSubstr;
using testing::IsEmpty;

class PlayingALevel : public LabTest {
protected:
    PlayingALevel() {
        StartGame();
        ReachRoom();
    }

    // There is an engine only while a level is loaded, and another one after the next start, so
    // call this anew and do not keep the reference from one level to the next.
    static engine::M3EngineLine& Level() { return *engine::M3EngineLine::SharedEngine; }

    void StartLevel() {
        meta::RoomManager::Instance().PlayMainLevel(true);
        Do("until \"Match3 Start Panel\" 10");
        Do("gone \"Match3 Start Panel\" 10");
    }

    // Move after move, as long as there is one to make.
    template <typename Choose>
    void Play(const Choose& choose, bool skips = false) {
        // At a quarter of a second for each look this allows 500 seconds of play. A failed
        // assertion leaves only this helper, and the test itself goes on.
        constexpr int MostLooks = 2000;
        for (int look = 0; !Sees("Win Popup") && !Sees("Pre Lose Popup"); ++look) {
            ASSERT_LT(look, MostLooks);
            const bool isPlayersTurn = Level().turn.GameState() == engine::M3GameState::PlayerTurn;
            // A move is asked for in the player's turn only. While pieces fall, or when there is
            // no move to offer, the loop just waits and looks again.
            if (const std::optional<engine::Position> move = isPlayersTurn ? choose() : std::nullopt)
                Do("tap " + std::to_string(move->Row) + " " + std::to_string(move->Column));
            if (skips && Sees("Tap To Skip Popup")) Do("at 10 10");
            Do("wait 0.25");
        }
    }
    void Win() {
        // The player is bound to the engine that exists at this moment, so the level must have
        // started before Win is called.
        Play([player = auto_player::AutoPlayer(Level())] { return player.BestMove(); });
        ASSERT_TRUE(Sees("Win Popup"));
    }
    // A hard one, which nobody wins without looking.
    void StartHardLevel() {
        Do("set progress.levelIndex 11");
        StartLevel();
    }
    void Lose() {
        // The fixed seed repeats the same choices in every run. Taking any move instead of the
        // best one is what loses the level.
        platform::Random random(1);
        Play([&, player = auto_player::AutoPlayer(Level())] { return player.AnyMove(random); });
    }
    std::vector<std::string> Errors() {
        std::vector<std::string> found;
        // The answer holds other lines as well, so only those marked as errors are taken.
        for (const Json& line : Do("errors"))
            if (line["level"] == "error") found.push_back(line["text"]);
        return found;
    }
    void BackInTheRoom() {
        ASSERT_TRUE(game->PlayUntil([] { return meta::RoomManager::Instance().IsRoomEntered(); }, 20));
        // Entering the room comes first and the flying rewards after it, so purses and cached
        // rewards are settled only after this wait.
        Do("wait 4");
    }
};

// Level 30 has four of them.
TEST_F(PlayingALevel, ShowsAllItsGoalsOnOneCard) {
    constexpr double Left = 640, Right = 1280;  // inside of its frame
    Do("set progress.levelIndex 29");
    // StartLevel is of no use here, because it waits until the card has closed.
    meta::RoomManager::Instance().PlayMainLevel(true);
    Do("until \"Match3 Start Panel\" 10");
    Do("wait 3");
    const Json screen = Do("screen");
    int goals = 0;
    for (const Json& window : screen["windows"])
        for (const Json& text : window["texts"])
            if (window["name"] == "Match3 Start Panel" && text["name"] == "Counter") {
                ++goals;
                // Both ends of the text have to fit: one that starts at 1200 and is 100 wide would
                // end at 1300 and fail.
                EXPECT_GT(text["x"], Left);
                EXPECT_LT(text["x"].get<double>() + text["w"].get<double>(), Right);
            }
    EXPECT_EQ(goals, 4);
}

TEST_F(PlayingALevel, LiesBeforeAGardenThatFillsWindowsOfAnyShapeAndKeepsItsOwn) {
    StartLevel();
    const auto& garden = *platform::Scenes::Named("Level Back")->Find<stage::SpriteView>();
    // One window is taller than wide, one is very wide and the last has the usual shape, which
    // also leaves the screen at that size.
    for (const auto& [width, height] : {std::pair{1000, 1400}, {2560, 1080}, {1920, 1080}}) {
        stage::Screen::Resize(width, height);
        Do("wait 0.1");
        const platform::Vector2 size = garden.Size();
        EXPECT_NEAR(size.x / size.y, 16.0 / 9, 1e-6) << width;
        // The middle of the picture is its origin, so -0.5 and 0.5 give two opposite corners. One
        // must lie at or before the window's near edges and the other at or beyond its far edges,
        // with half a pixel of tolerance.
        const auto corner = [&](double part) {
            return Level().camera.WorldToScreen(garden.GetObject().ToWorld(size * part));
        };
        EXPECT_LT(std::max(corner(-0.5).x, corner(-0.5).y), 0.5) << width;
        EXPECT_GT(corner(0.5).x, width - 0.5);
        EXPECT_GT(corner(0.5).y, height - 0.5);
    }
}

TEST_F(PlayingALevel, PaysForAWinInTheRoom) {
    Do("set general.coins 100");
    const int lives = UserData::GetLivesCount(), coins = UserData::CoinsCount();
    StartLevel();
    EXPECT_TRUE(UserData::IsLevelStarted());
    Win();
    EXPECT_EQ(UserData::GetLevelIndex(), 1);
    EXPECT_FALSE(UserData::IsLevelStarted());
    // The coins wait in the cache and reach the purse only later, on the way back to the room.
    const int won = UserData::GetCachedReward(game::RewardType::Coin);
    EXPECT_GE(won, 750);
    const Json heard = Do("sounds");
    EXPECT_EQ(std::ranges::count(heard, "board_cheer", [](const Json& sound) { return sound["name"]; }), 2);

    Do("wait 4");
    const std::string screen = Do("screen").dump();
    // The quotation marks make the whole text match, so 750 is not found inside 1750.
    EXPECT_THAT(screen, HasSubstr("\"" + std::to_string(won) + "\"")) << "counted up";
    // With 100 coins before and 750 won, the purse has to read 850.
    EXPECT_THAT(screen, HasSubstr("\"" + std::to_string(coins + won) + "\"")) << "in the purse";
    // A double press on Continue must not pay twice.
    Do("twice WinPopup.Continue");
    EXPECT_TRUE(game->PlayUntil([] { return game::Profile().progress.flyingRewards.Has(game::RewardType::Coin); }, 10));
    Do("set progress.levelIndex 1");  // changes nothing else
    BackInTheRoom();
    EXPECT_EQ(UserData::CoinsCount(), coins + won);
    EXPECT_EQ(UserData::GetCachedReward(game::RewardType::Coin), 0) << "they come once";
    EXPECT_EQ(UserData::GetLivesCount(), lives);
    EXPECT_EQ(UserData::GetLevelIndex(), 1);
    EXPECT_EQ(Do("screen")["music"]["name"], "Box room");
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(PlayingALevel, BringsObjectsForTheRoomEachTime) {
    // Objects are handed out while this time lies ahead. The loop then shows that a second win
    // brings them as well.
    UserData::SetRoomObjectsTime(game::GameSettings::Timestamp() + 10000);
    for (const char* level : {"first", "second"}) {
        StartLevel();
        Level().cheats.CheatWin();
        EXPECT_GT(UserData::GetCachedReward(game::RewardType::M3RoomObjects), 0) << level;
        Do("until WinPopup.Continue 20");
        Do("wait 4");
        Do("twice WinPopup.Continue");
        BackInTheRoom();
    }
}

TEST_F(PlayingALevel, PaysForAVideoAlsoWhoHasGoneHomeBeforeItsReward) {
    StartLevel();
    // Set after the level has started, so the board is still that of the first level while the
    // profile has come far enough for videos.
    Do("set progress.levelIndex 26");  // there are videos
    Do(R"(service videos {"late": 2.9})");
    Level().cheats.CheatWin();
    const int won = UserData::GetCachedReward(game::RewardType::Coin), coins = UserData::CoinsCount();
    Do("until WinPopup.OnAddWinAdReward 5");
    Do("wait 4");
    Do("press WinPopup.OnAddWinAdReward");
    // The reward is due after 2.9 seconds, but Continue is pressed after 1.5, so it arrives when
    // the popup has been left.
    Do("wait 1.5");
    Do("press WinPopup.Continue");
    BackInTheRoom();
    // Coins may still be in the cache or already in the purse, so the sum of both is compared.
    EXPECT_EQ(UserData::CoinsCount() + UserData::GetCachedReward(game::RewardType::Coin),
              coins + won + meta::WinPopup::kWinRewardCoins);
}

// At any moment, as the game may end in the middle of the last blow.
TEST_F(PlayingALevel, PaysTheCoinsThatTheCounterBesideItShows) {
    constexpr int CoinsInARow = 7;
    Do("set progress.levelIndex " + std::to_string(CoinsInARow));
    StartLevel();
    Do("tap 1 4");  // as the lesson asks
    Do("wait 3");
    const auto counter = [this] {
        const Json screen = Do("screen");
        for (const Json& window : screen["windows"])
            for (const Json& text : window["texts"])
                if (window["name"] == "Match Window" && text["name"] == "Counter")
                    return std::stoi(text["text"].get<std::string>());
        // Without a counter on the screen the answer is 0, which passes the comparison below.
        return 0;
    };
    int most = 0;
    const auto player = auto_player::AutoPlayer(Level());
    for (int look = 0; !Sees("Win Popup"); ++look) {
        ASSERT_LT(look, 2000);
        if (Level().turn.GameState() == engine::M3GameState::PlayerTurn) {
            const engine::Position move = player.BestMove().value();
            Do("tap " + std::to_string(move.Row) + " " + std::to_string(move.Column));
        }
        Do("wait 0.25");
        // Only the time between the win and its popup matters. If the game ended at such a moment,
        // the cached reward is what would be paid, so the counter may never show more.
        if (!Level().finalBlow.IsLevelWon()) continue;
        most = std::max(most, counter());
        ASSERT_LE(most, UserData::GetCachedReward(game::RewardType::Coin));
    }
    // Shows that the counter really climbed beyond the fixed coins of a level; had it stayed at 0,
    // the check in the loop would prove nothing.
    EXPECT_GT(most, UserData::CoinsFromLevel);
}

// The last blow may be cut short, and frames may be long or short. All games make the moves of the first one.
TEST_F(PlayingALevel, PaysTheSameAtAnySpeed) {
    std::vector<engine::Position> moves;
    int games = 0;
    const auto coinsOfAWin = [&](double framesPerSecond, bool skips) {
        // A folder of its own lets each game begin with a new profile.
        options.data = folder / std::to_string(++games);
        options.framesPerSecond = framesPerSecond;
        StartGame();
        ReachRoom();
        StartLevel();
        // Noted before play begins, since the list is no longer empty after the first move.
        const bool isFirst = moves.empty();
        const auto choose = [&]() -> std::optional<engine::Position> {
            const auto made = static_cast<std::size_t>(Level().turn.turnsMaked);
            // The number of turns made is the index of the next move. After two turns the list
            // grows to three entries, the third being the best move now. If the same turn is asked
            // about again because the tap has not counted yet, the size is already right and the
            // entry stays.
            if (isFirst) moves.resize(made + 1, auto_player::AutoPlayer(Level()).BestMove().value());
            // A later game that needs more moves than the first one gets none, so it can only
            // wait.
            return made < moves.size() ? std::optional(moves[made]) : std::nullopt;
        };
        Play(choose, skips);
        EXPECT_TRUE(Sees("Win Popup")) << framesPerSecond;
        return UserData::GetCachedReward(game::RewardType::Coin);
    };
    options.isOnline = false;  // else the next game offers what this one has reached
    // The first game sets the measure. The others repeat its moves at 10 and 240 frames a second,
    // and at 60 with the last blow skipped.
    const int coins = coinsOfAWin(60, false);
    EXPECT_EQ(coinsOfAWin(10, false), coins);
    EXPECT_EQ(coinsOfAWin(240, false), coins);
    EXPECT_EQ(coinsOfAWin(60, true), coins);
}

TEST_F(PlayingALevel, GoesOnThroughAMomentWithoutDiskSpace) {
    StartLevel();
    {
        // The disk counts as full until the end of this block.
        const FullDisk full(1000);
        const auto move = auto_player::AutoPlayer(Level()).BestMove().value();
        Do("tap " + std::to_string(move.Row) + " " + std::to_string(move.Column));
        // Changes the profile while the move is still running, at a time when it cannot be
        // written.
        Do("set general.crystals 77");
        Do("wait 0.2");
        ASSERT_FALSE(UserData::CanBeSaved());
        ASSERT_NE(Level().turn.GameState(), engine::M3GameState::PlayerTurn);
        // The message has to wait for the board to come to rest; it may appear only once it is the
        // player's turn again.
        EXPECT_FALSE(Sees("WelcomeDialog.OnGoOnFromErrorClicked"));
        Do("until WelcomeDialog.OnGoOnFromErrorClicked 10");
        EXPECT_EQ(Level().turn.GameState(), engine::M3GameState::PlayerTurn);
        Do("wait 0.6");
        Do("press WelcomeDialog.OnGoOnFromErrorClicked");
        Do("gone WelcomeDialog.OnGoOnFromErrorClicked 1");
        // The level can be played to its end although nothing is saved. The progress lives in
        // memory until there is space again.
        Win();
        EXPECT_FALSE(UserData::CanBeSaved());
    }
    Do("wait 6");
    // With the disk free again, the win that could not be written must still be there to save.
    EXPECT_TRUE(UserData::SaveNow());
    EXPECT_EQ(UserData::GetLevelIndex(), 1);
}

TEST_F(PlayingALevel, TakesOneLifeWhenItIsLostAndGivenUp) {
    StartHardLevel();
    Lose();
    Do("wait 1");
    ASSERT_TRUE(Sees("Pre Lose Popup"));
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives) << "it can still be saved";
    // Two quick presses may take only one life, as the count below shows.
    Do("twice PreLosePopup.Exit");
    Do("wait 1");
    // This window does not have to open, so it is closed only when it is there.
    if (Sees("PreBoosterWindow.OnCloseClicked")) Do("twice PreBoosterWindow.OnCloseClicked");
    EXPECT_FALSE(UserData::IsLevelStarted()) << "a game that ends now has paid already";
    BackInTheRoom();
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives - 1);
    EXPECT_EQ(UserData::GetLevelIndex(), 11);
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(PlayingALevel, GoesOnWithMovesThatAreBoughtAndBeginsAnewForALife) {
    StartHardLevel();
    const int moves = Level().turn.turnLimit;
    Lose();
    // Without crystals the offer of moves leads to the shop, and closing the shop leads back to
    // the popup.
    Do("set general.crystals 0");
    Do("wait 1");
    Do("press PreLosePopup.AddMoves");
    Do("until ShopWindow.OnHideClicked 2");
    Do("wait 1");
    Do("press ShopWindow.OnHideClicked");
    Do("wait 1");
    EXPECT_FALSE(Sees("BoosterBar.UseHammerBooster")) << "the popup is still there";
    Do("set general.crystals 200");
    Do("twice PreLosePopup.AddMoves");
    Do("wait 4");
    // The moves cost 180 and the button was pressed twice, so 200 - 180 = 20 shows that they were
    // paid for once.
    EXPECT_EQ(UserData::CrystalsCount(), 20);
    // The lost level had no moves left, so the five that were bought are the whole limit.
    EXPECT_EQ(Level().turn.turnLimit, 5);
    EXPECT_EQ(Level().turn.GameState(), engine::M3GameState::PlayerTurn);

    Lose();
    Do("wait 1");
    Do("twice PreLosePopup.Exit");
    Do("until PreBoosterWindow.OnPlayClicked 5");
    Do("wait 1");
    Do("twice PreBoosterWindow.OnPlayClicked");
    Do("until \"Match3 Start Panel\" 10");
    Do("gone \"Match3 Start Panel\" 10");
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives - 1);
    EXPECT_TRUE(UserData::IsLevelStarted());
    // A level begun anew has its full limit again, without the five that were bought for the one
    // before.
    EXPECT_EQ(Level().turn.turnLimit, moves);

    Do("press MatchWindow.OnSettingsClick");
    Do("wait 1");
    Do("twice SettingsPopup.OnLevelExitClicked");
    BackInTheRoom();
    // Beginning anew took one life and leaving now takes the second.
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives - 2);
    EXPECT_THAT(Errors(), IsEmpty());
}

// The store may bring late what was paid for.
TEST_F(PlayingALevel, TakesWhatWasPaidForAtAnyMoment) {
    StartHardLevel();
    Do("wait 2");
    const int moves = Level().turn.turnLimit, shovels = UserData::GetBoosterCountByKind(game::M3BoosterKind::Shovel);
    // Delivers a purchase that nobody has pressed for in this game. The bar must show three
    // shovels more without being opened anew.
    Do(R"(service store {"deliver": "boosters_pack_03"})");
    Do("wait 0.1");
    EXPECT_THAT(Do("screen").dump(), HasSubstr("UseHammerBooster\",\"text\":\"" + std::to_string(shovels + 3)));
    Do(R"(service store {"deliver": "offer_turns"})");
    Do("wait 6");
    // In a running level the five moves are added to those that are left.
    EXPECT_EQ(Level().turn.turnLimit, moves + 5);
    EXPECT_EQ(Level().turn.GameState(), engine::M3GameState::PlayerTurn);

    Lose();
    Do("wait 1");
    Do(R"(service store {"deliver": "offer_turns"})");
    Do("wait 6");
    // In a lost level the delivery takes the popup away and the level goes on, with the five moves
    // as its whole limit.
    EXPECT_FALSE(Sees("Pre Lose Popup"));
    EXPECT_EQ(Level().turn.turnLimit, 5);
    EXPECT_EQ(Level().turn.GameState(), engine::M3GameState::PlayerTurn);
    EXPECT_THAT(Errors(), IsEmpty());
}

// The player may have been asked already how the lost level shall end.
TEST_F(PlayingALevel, GoesOnWithPaidMovesWhateverIsAsked) {
    StartHardLevel();
    Do("wait 2");
    const int moves = Level().turn.turnLimit;
    // Delivers five moves over whatever window is open, and expects all the questions to be gone
    // and the board to be playable.
    const auto goesOn = [&] {
        Do(R"(service store {"deliver": "offer_turns"})");
        Do("wait 3");
        for (const char* window : {"Pre Lose Popup", "Pre Booster Window", "Lives Popup", "Offer Popup"})
            EXPECT_FALSE(Sees(window)) << window;
        EXPECT_TRUE(Sees("BoosterBar.UseHammerBooster"));
        EXPECT_EQ(Level().turn.turnLimit, 5);
        EXPECT_EQ(Level().turn.GameState(), engine::M3GameState::PlayerTurn);
    };
    // Loses the level and declines to save it, which leaves the window that offers another try.
    const auto giveUp = [&] {
        Level().cheats.CheatLose();
        Do("until PreLosePopup.Exit 5");
        Do("wait 1");
        Do("press PreLosePopup.Exit");
        Do("until \"Pre Booster Window\" 5");
        Do("wait 1");
    };
    giveUp();
    goesOn();
    Do("set progress.levelIndex 29");  // there are videos and the happy pack
    // Adds a negative number, which takes full lives down to one. Asking for another try then
    // opens the window about lives.
    UserData::AddLives(1 - UserData::MaxLives, true);
    for (const char* window : {"Lives Popup", "Offer Popup"}) {
        giveUp();
        Do("press PreBoosterWindow.OnPlayClicked");
        Do("wait 1");
        EXPECT_TRUE(Sees(window));
        goesOn();
        // Prepares the second pass, in which the same press has to bring up the offer instead.
        UserData::LooseCountInOneLevel = 10;
    }
    // Both values were changed for the loop only, and the rest of the test needs them as usual.
    UserData::LooseCountInOneLevel = 0;
    UserData::AddLives(UserData::MaxLives, false);

    Do(R"(service videos {"late": 3})");
    Level().cheats.CheatLose();
    Do("until PreLosePopup.AddAdMoves 5");
    Do("wait 1");
    Do("press PreLosePopup.AddAdMoves");
    Do("until PreLosePopup.Exit 30");
    // The video is over but its reward is still on its way. When it comes, it has to close the
    // window that Exit opens, and the level goes on with the one move it brought.
    Do("press PreLosePopup.Exit");
    Do("wait 6");
    EXPECT_FALSE(Sees("Pre Booster Window"));
    EXPECT_EQ(Level().turn.turnLimit, 1);

    Do(R"(service store {"deliver": "offer_turns"})");
    Do("wait 0.5");
    // The level is lost again half a second after the delivery. The flying moves must still land
    // and save it.
    Level().cheats.CheatLose();  // while they fly
    Do("wait 3");
    EXPECT_FALSE(Sees("Pre Lose Popup"));
    EXPECT_EQ(Level().turn.GameState(), engine::M3GameState::PlayerTurn);

    giveUp();
    Do("press PreBoosterWindow.OnPlayClicked");
    Do("until \"Match3 Start Panel\" 10");
    Do("gone \"Match3 Start Panel\" 10");
    Do("wait 3");
    EXPECT_EQ(Level().turn.turnLimit, moves + 5) << "at the start of every level, as long as the offer is on";
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(PlayingALevel, IsGoneWhenTheGameHasStartedAnewBeforeItsVideoIsRewarded) {
    StartHardLevel();
    Do("set progress.levelIndex 29");  // there are videos
    Do(R"(service videos {"late": 2.9})");
    Level().cheats.CheatLose();
    Do("until PreLosePopup.AddAdMoves 5");
    Do("wait 1");
    Do("press PreLosePopup.AddAdMoves");
    Do("wait 1.5");
    platform::Scenes::Load("StartupScene");
    // The reward was due 2.9 seconds after the press and 1.5 had passed, so it comes within this
    // wait, when its level no longer exists.
    Do("wait 4");
    EXPECT_THAT(Errors(), IsEmpty());
}

// The first of two boards is no win yet.
TEST_F(PlayingALevel, MayBeLeftOrPaidForBetweenItsBoards) {
    Do("set progress.levelIndex 2");
    StartLevel();
    // Ends the first board only. The level is then left before the second one has come.
    Level().finalBlow.DeclareWin();
    Do("press MatchWindow.OnSettingsClick");
    Do("wait 1");
    Do("press SettingsPopup.OnLevelExitClicked");
    BackInTheRoom();

    StartLevel();
    Level().finalBlow.DeclareWin();
    Do(R"(service store {"deliver": "offer_turns"})");
    Do("wait 2");
    Level().lifeCycle.StartSwitchToNextTier();
    Do("wait 2");
    // Read after the second board has come but before the moves have landed. Those delivered
    // between the boards must be added to this one.
    const int moves = Level().turn.turnLimit;
    Do("wait 4");
    EXPECT_EQ(Level().turn.turnLimit, moves + 5);
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(PlayingALevel, PutsTheBoosterInHandThatTheShopHasPaidFor) {
    using game::M3BoosterKind;
    StartHardLevel();
    Do("wait 2");
    // Takes away as many shovels as there are, so that the press on the bar has to offer one for
    // sale.
    UserData::AddBoosterCount(M3BoosterKind::Shovel, -UserData::GetBoosterCountByKind(M3BoosterKind::Shovel),
                              game::TAnalyticsResourceFlowPlace::None);
    Do("set general.crystals 0");
    Do("press BoosterBar.UseHammerBooster");
    Do("until \"Buy Booster Popup\" 2");
    Do("wait 1");
    Do("press BuyBoosterPopup.OnBuyClicked");
    Do("until \"Shop Window\" 2");
    Do("wait 1");
    Do("press ShopCard.OnBuyClick 1");
    Do("gone \"Shop Window\" 5");
    Do("wait 1");
    EXPECT_FALSE(Sees("Buy Booster Popup"));
    // The purchase runs from the bar through the popup to the shop and back. Afterwards the shovel
    // is already selected, with no second press on the bar.
    EXPECT_EQ(Level().boosters.SelectedBooster(), M3BoosterKind::Shovel);
    EXPECT_TRUE(Sees("Booster Help Popup"));

    Level().cheats.CheatWin();  // as by a rocket that was on its way
    Do("wait 1");
    // A won level has no more use for a booster, so it has to leave the hand together with its
    // help.
    EXPECT_EQ(Level().boosters.SelectedBooster(), M3BoosterKind::None);
    EXPECT_FALSE(Sees("Booster Help Popup"));
    EXPECT_THAT(Errors(), IsEmpty());
}

// An early press on Continue only hurries the coins. Once they have landed the way leads to the room, unless the next
// level has been chosen meanwhile.
TEST_F(PlayingALevel, LeadsToTheNextOneWhileItsCoinsHurry) {
    Do("set progress.levelIndex 24");
    StartLevel();
    Level().cheats.CheatWin();
    const int won = UserData::GetCachedReward(game::RewardType::Coin), coins = UserData::CoinsCount();
    Do("until WinPopup.OnPlayNextLevelClicked 5");
    // This delivery credits the waiting coins early. The popup must still show the full sum, and
    // the purse may receive it only once.
    Do(R"(service store {"deliver": "gems_pack_01"})");  // with which the coins are credited, too
    Do("wait 1");
    Do("press WinPopup.Continue");
    // Pressed straight after Continue. The choice of the next level has to win over the way to the
    // room, so the window before a level opens.
    Do("press WinPopup.OnPlayNextLevelClicked");
    Do("wait 5");
    EXPECT_TRUE(Sees("Pre Booster Window"));
    EXPECT_THAT(Do("screen").dump(), HasSubstr("\"" + std::to_string(won) + "\""));
    Do("press PreBoosterWindow.OnCloseClicked");
    Do("wait 1");
    Do("press WinPopup.Continue");
    BackInTheRoom();
    EXPECT_EQ(UserData::CoinsCount(), coins + won);
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(PlayingALevel, SellsNoMovesThatCouldNotBeMade) {
    StartLevel();
    Level().turnMachine.SpendLimit();
    // Lost because no move is possible. More moves would not help, so neither way of getting them
    // may be offered and only Restart remains.
    Level().turnMachine.Lose(engine::M3LoseReasone::NoTurnsAvailable);
    Do("until \"Pre Lose Popup\" 20");
    Do("wait 1");
    for (const char* offer : {"Buy", "For A Video"}) EXPECT_FALSE(Sees(offer)) << offer;
    EXPECT_TRUE(Sees("Restart"));
}

// Who knows the game sees an offer of moves, once a day, before crystals are asked for.
TEST_F(PlayingALevel, OffersMovesWhenItIsNearlyLost) {
    Do("set progress.levelIndex 29");
    Do("set general.policyAcceptDate 1");
    StartLevel();
    Level().cheats.CheatLose();
    Do("until \"Pre Lose Popup\" 20");
    Do("wait 1");
    Do("press PreLosePopup.AddMoves");
    Do("wait 1");
    EXPECT_TRUE(Sees("Offer Popup"));
    // Closing takes two presses: after the first the offer is still open, after the second it is
    // gone.
    for (const bool isOpen : {true, false}) {
        Do("press OfferPopup.OnCloseClicked");
        Do("wait 1.5");
        EXPECT_EQ(Sees("Offer Popup"), isOpen) << "the first press says what is lost";
    }
    EXPECT_TRUE(Sees("Pre Lose Popup"));

    // Forgets that the offer was declined a moment ago, so that it can appear again on the same
    // day.
    Do("set general.turnsOfferBuyOrCancelTime 0");
    Do("press PreLosePopup.AddMoves");
    Do("wait 1");
    Do("press OfferUIContent.OnLeftItemClicked");
    Do("wait 7");
    EXPECT_FALSE(Sees("Offer Popup"));
    EXPECT_EQ(Level().turn.turnLimit, 5);
    EXPECT_EQ(Level().turn.GameState(), engine::M3GameState::PlayerTurn);
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(PlayingALevel, ShowsTheStarsFallThatAreLostWithIt) {
    Do("set winStreak.winStreakLevel 2");
    // The streak must still be running, or there would be no stars to lose.
    UserData::WinStreakEndTime = game::GameSettings::Timestamp() + 1000;
    StartLevel();
    Do("press MatchWindow.OnSettingsClick");
    Do("wait 1");
    Do("press SettingsPopup.OnLevelExitClicked");
    Do("wait 1");
    Do("press WinStreakPrelosePopup.OnCloseClicked");
    // The falling stars are shown for a short time only, so the test looks for them frame by frame
    // and not after a fixed wait.
    EXPECT_TRUE(game->PlayUntil([] { return meta::UIManager::CreateWinStreakFlashPopup.Current(); }, 1));
    BackInTheRoom();
    EXPECT_EQ(UserData::WinStreakLevel(), 0);
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(PlayingALevel, MayBeLeftWhileBoughtMovesAreOnTheirWay) {
    StartHardLevel();
    Lose();
    Do("set general.crystals 200");
    Do("wait 1");
    Do("press PreLosePopup.AddMoves");
    // The moves are paid for and in flight. They must find no broken level when they arrive after
    // it has been left.
    Do("wait 0.5");
    Do("press MatchWindow.OnSettingsClick");
    Do("wait 0.3");
    Do("press SettingsPopup.OnLevelExitClicked");
    BackInTheRoom();
    EXPECT_THAT(Errors(), IsEmpty());
}

// What a kill leaves is the data folder as it is at that moment.
TEST_F(PlayingALevel, PaysBackTheMovesThatItDidNotLiveToSee) {
    StartHardLevel();
    Lose();
    Do("set general.crystals 200");
    Do("wait 1");
    Do("press PreLosePopup.AddMoves");
    const std::filesystem::path whileTheyFly = folder / "while they fly", afterTwo = folder / "after two",
                                afterTheWin = folder / "after the win";
    // Copies the files that lie directly in the data folder; without further options, folders
    // inside it are not followed.
    const auto keep = [&](const auto& place) { std::filesystem::copy(options.data, place); };
    // Taken right after the purchase, before a single bought move could be made.
    keep(whileTheyFly);
    platform::Random random(1);
    const auto player = auto_player::AutoPlayer(Level());
    Do("wait 4");
    // The five bought moves go down to three, so two have been used when the next copy is made.
    while (Level().turn.turnLimit > 3) {
        if (Level().turn.GameState() == engine::M3GameState::PlayerTurn) {
            const engine::Position move = player.AnyMove(random).value();
            Do("tap " + std::to_string(move.Row) + " " + std::to_string(move.Column));
        }
        Do("wait 0.25");
    }
    keep(afterTwo);
    Level().cheats.CheatWin();
    Do("wait 0.1");
    keep(afterTheWin);

    options.isOnline = false;  // else the next game offers what this one has reached
    const auto crystalsAfterAKill = [&](const auto& place) {
        // Starts from a copy, as if the game had been ended at the moment the copy was taken.
        options.data = place;
        StartGame();
        ReachRoom();
        Do("wait 4");
        EXPECT_FALSE(UserData::IsLevelStarted());
        return UserData::CrystalsCount();
    };
    // None of the five moves was used, so the whole price comes back: 20 + 180 = 200.
    EXPECT_EQ(crystalsAfterAKill(whileTheyFly), 200);
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives - 1);
    // Three of the five moves were left, so three fifths of the price come back: 20 + 108 = 128.
    EXPECT_EQ(crystalsAfterAKill(afterTwo), 20 + 180 * 3 / 5);
    // The win ended the level properly. Nothing is paid back, no life is taken and the next level
    // is open.
    EXPECT_EQ(crystalsAfterAKill(afterTheWin), 20);
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives);
    EXPECT_EQ(UserData::GetLevelIndex(), 12);
}

TEST_F(PlayingALevel, EndsAsADeveloperWants) {
    // The fixture has already started a game without this setting, so a second start is needed for
    // it to take effect.
    options.settings.emplace_back("useCheats", "true");
    StartGame();
    ReachRoom();
    StartLevel();
    Do("cheat Level/Win");
    EXPECT_EQ(UserData::GetLevelIndex(), 1);
    // Asked directly and not through Do, which would fail the test for the very error that is
    // expected.
    EXPECT_TRUE(lab->Answer("cheat Level/Won").contains("error"));
    Do("wait 3");
    Do("press WinPopup.Continue");
    BackInTheRoom();

    // StartLevel would wait for the panel to go, but the exit has to happen while it is still
    // there.
    meta::RoomManager::Instance().PlayMainLevel(true);
    Do("until \"Match3 Start Panel\" 10");
    Do("cheat Exit");  // while the curtain opens
    BackInTheRoom();
    EXPECT_FALSE(Sees("Match3 Start Panel"));

    StartLevel();
    Do("cheat Lose");
    Do("until \"Pre Lose Popup\" 10");
    Do("set general.crystals 200");
    Do("press PreLosePopup.AddMoves");
    EXPECT_EQ(UserData::CrystalsCount(), 200) << "the tap was meant for the board";
    EXPECT_THAT(Errors(), IsEmpty());
}

// In level 13 a finger points at a bomb.
TEST_F(PlayingALevel, TakesItsLessonsAlongWhenADeveloperGoesToTheWorld) {
    options.settings.emplace_back("useCheats", "true");
    StartGame();
    ReachRoom();
    Do("set progress.levelIndex 12");
    StartLevel();
    auto* const lessons = platform::Scenes::Named("Match Canvas")->FindBelow<meta::TutorialEngineVisualizer>(true);
    // Puts another lesson behind the one on the screen. Neither may outlive the level when it is
    // left.
    lessons->ShowUITutorial("Later", "", meta::TutorialBubblePosition::Top, 3, {});
    Do("cheat \"Go to world\"");
    Do("wait 6");
    EXPECT_FALSE(engine::M3EngineLine::SharedEngine);
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(PlayingALevel, BeginsAnewWithThePiecesOfAnotherLook) {
    options.settings.emplace_back("useCheats", "true");
    StartGame();
    ReachRoom();
    StartHardLevel();
    const int moves = Level().turn.turnLimit;
    const Json pieces = Do("board")["pieces"];
    // Does something on the board before the first change of look, so each restart has to bring
    // back the full limit of moves.
    Do("tap 0 0");
    for (const char* set : {"Blockers/Apply A", "Bonuses/Apply A", "Blockers/Apply B", "Bonuses/Apply B"}) {
        Do("cheat \"" + std::string(set) + "\"");
        Do("until \"Match3 Start Panel\" 10");
        Do("gone \"Match3 Start Panel\" 10");
        Do("wait 1");
        EXPECT_EQ(Do("board")["state"], "PlayerTurn") << set;
        EXPECT_EQ(Level().turn.turnLimit, moves);
    }
    // Only the number of pieces is compared with the board before.
    EXPECT_EQ(Do("board")["pieces"].size(), pieces.size());
    EXPECT_THAT(Errors(), IsEmpty());
}

// A win in a level of the editor leads the player no further.
TEST_F(PlayingALevel, IsReadyAtOnceForTheEditor) {
    StartLevel();
    engine::M3Level edited;
    edited.Config(engine::ParseRecord<engine::M3LevelModel>(
                      platform::Files::Read(platform::Files::ContentFolder() / "levels/garden_2.json").value()),
                  0);
    // Replaces the level that is being played. There is no wait after it, because the window and
    // the limit of moves must be there when the call returns.
    engine::MatchDependencies::Instance().Manager->PlayConstructorLevel(edited,
                                                                        {{engine::PreBoosterType::Lightning, 1}});
    EXPECT_TRUE(Sees("Match Window"));
    EXPECT_GT(Level().turn.turnLimit, 0);
    Do("wait 3");
    EXPECT_EQ(Level().turn.GameState(), engine::M3GameState::PlayerTurn);
    // The pre-booster that was passed along has to lie on the board once play begins.
    EXPECT_FALSE(Level().board.GetAllElementsOfKind(engine::M3ElementKind::Lightning).empty());
    Level().cheats.CheatWin();
    // The win belongs to the editor's level, so neither the player's index nor the cached coins
    // may move.
    EXPECT_EQ(UserData::GetLevelIndex(), 0);
    EXPECT_EQ(UserData::GetCachedReward(game::RewardType::Coin), 0);
    EXPECT_THAT(Errors(), IsEmpty());
}

}  // namespace
}  // namespace gamelab

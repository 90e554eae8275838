#include "auto_player/auto_player.h"
#include "engine/board/turn_facts.h"
#include "engine/turn/m3_engine_line.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/wallet.h"
#include "lab_test.h"
#include "meta/room/room_manager.h"

// From the room into a level, to its end, and back.
namespace gamelab {
namespace {

namespace UserData = game::UserData;
using testing::IsEmpty;

class PlayingALevel : public LabTest {
protected:
    PlayingALevel() {
        StartGame();
        ReachRoom();
    }

    static engine::M3EngineLine& Level() { return *engine::M3EngineLine::SharedEngine; }

    void StartLevel() {
        meta::RoomManager::Instance().PlayMainLevel(true);
        Do("until \"Match3 Start Panel\" 10");
        Do("gone \"Match3 Start Panel\" 10");
    }

    // Move after move, as long as there is one to make.
    template <typename Choose>
    void Play(const Choose& choose) {
        const auto isOver = [this] { return Sees("Win Popup") || Sees("Pre Lose Popup"); };
        while (!isOver()) {
            if (const std::optional<engine::Position> move = choose())
                Do("tap " + std::to_string(move->Row) + " " + std::to_string(move->Column));
            ASSERT_TRUE(game->PlayUntil(
                [&] { return isOver() || Level().turn.GameState() == engine::M3GameState::PlayerTurn; }, 60));
            game->PlayFrames(2);
        }
    }
    void Win() {
        Play([player = auto_player::AutoPlayer(Level())] { return player.BestMove(); });
        ASSERT_TRUE(Sees("Win Popup"));
    }
    // Somebody who doesn't look, with few moves.
    void Lose() {
        platform::Random random(1);
        Play([&, player = auto_player::AutoPlayer(Level())] { return player.AnyMove(random); });
    }
    std::vector<std::string> Errors() {
        std::vector<std::string> found;
        for (const Json& line : Do("errors"))
            if (line["level"] == "error") found.push_back(line["text"]);
        return found;
    }
    void BackInTheRoom() {
        ASSERT_TRUE(game->PlayUntil([] { return meta::RoomManager::Instance().IsRoomEntered(); }, 20));
        Do("wait 4");
    }
};

TEST_F(PlayingALevel, PaysForAWinInTheRoom) {
    const int lives = UserData::GetLivesCount(), coins = UserData::CoinsCount();
    StartLevel();
    EXPECT_TRUE(UserData::IsLevelStarted());
    Win();
    EXPECT_EQ(UserData::GetLevelIndex(), 1);
    EXPECT_FALSE(UserData::IsLevelStarted());
    const int won = UserData::GetCachedReward(game::RewardType::Coin);
    EXPECT_GE(won, 750);

    Do("wait 4");
    Do("twice WinPopup.Continue");
    BackInTheRoom();
    EXPECT_EQ(UserData::CoinsCount(), coins + won);
    EXPECT_EQ(UserData::GetLivesCount(), lives);
    EXPECT_EQ(UserData::GetLevelIndex(), 1);
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(PlayingALevel, TakesOneLifeWhenItIsLostAndGivenUp) {
    StartLevel();
    Lose();
    Do("wait 1");
    ASSERT_TRUE(Sees("Pre Lose Popup"));
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives) << "it can still be saved";
    Do("twice PreLosePopup.Exit");
    Do("wait 1");
    if (Sees("PreBoosterWindow.OnCloseClicked")) Do("twice PreBoosterWindow.OnCloseClicked");
    BackInTheRoom();
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives - 1);
    EXPECT_EQ(UserData::GetLevelIndex(), 0);
    EXPECT_THAT(Errors(), IsEmpty());
}

}  // namespace
}  // namespace gamelab

/*
 * Plays whole levels by chance and then checks that the game comes to rest in the room with no
 * window waiting and no error noted. StepUntil repeats Step until a condition holds. Step makes a
 * move when the board is free and otherwise reads the screen and presses a button of the front
 * window. Press marks the board as covered, so the following step looks at the screen again before
 * it moves.
 */
#include <algorithm>
#include <cstdlib>

#include "auto_player/auto_player.h"
#include "engine/board/turn_facts.h"
#include "engine/turn/m3_engine_line.h"
#include "game/profile/level_progress.h"
#include "lab_test.h"
#include "meta/ports/rewards_port.h"
#include "meta/room/room_manager.h"
#include "meta/windows/window_queue_manager.h"

namespace gamelab {
namespace {

// Somebody who wins and loses, buys, thinks better of it, and presses whatever is there.
class Evening : public LabTest {
protected:
    struct Button {
        std::string calls, window;
        int x, y;
    };

    static const engine::M3EngineLine* Level() { return engine::M3EngineLine::SharedEngine; }
    static bool IsInRoom() { return meta::RoomManager::Instance().IsRoomEntered(); }
    // The room is ruled out first, and the engine is checked for null before its turn is asked
    // for.
    static bool IsPlayersTurn() {
        return !IsInRoom() && Level() && Level()->turn.GameState() == engine::M3GameState::PlayerTurn;
    }

    std::vector<Button> Buttons() {  // of the window in front that has some
        const Json screen = Do("screen");
        std::vector<Button> found;
        for (const Json& window : screen["windows"]) {
            std::vector<Button> own;
            for (const Json& control : window["controls"]) {
                const std::string calls = control["calls"];
                // Left out are controls that call nothing, those that can't be reached, and
                // whatever has to do with settings.
                if (calls.empty() || !control["reachable"] || calls.find("Settings") != calls.npos) continue;
                // The point kept is the middle of the control: one at x 100 that is 50 wide is
                // pressed at 125.
                own.push_back({calls, window["name"], control["x"].get<int>() + control["w"].get<int>() / 2,
                               control["y"].get<int>() + control["h"].get<int>() / 2});
            }
            // A later window replaces an earlier one, so the last in the list that has buttons
            // wins, and all the buttons returned belong to that window.
            if (!own.empty()) found = std::move(own);
        }
        return found;
    }
    // The pointer leads into the list that was passed in, so it may be used only as long as that
    // list lives.
    static const Button* PlayButton(const std::vector<Button>& buttons) {
        const auto play = std::ranges::find(buttons, "RoomManager.PlayMainLevel", &Button::calls);
        return play == buttons.end() ? nullptr : &*play;
    }

    void Press(const Button& button) {
        last = button.window + ": " + button.calls;
        isBoardFree = false;
        Do("at " + std::to_string(button.x) + " " + std::to_string(button.y));
        Do("wait 0.7");
    }
    void Move() {
        const auto_player::AutoPlayer player(*engine::M3EngineLine::SharedEngine);
        // A tired player takes any move, so that levels are lost as well as won.
        const auto move = isTired ? player.AnyMove(chance) : player.BestMove();
        if (move) Do("tap " + std::to_string(move->Row) + " " + std::to_string(move->Column));
        Do("wait 0.5");
    }
    void Step() {
        constexpr const char* Results[]{"bought", "cancelled", "failed", "pending"};
        // One step in 40 is restless and presses something even though the board could be played.
        const bool isRestless = chance.Below(40) == 0;
        // The flag from the last look at the screen is trusted here, which saves reading the
        // screen before every move.
        if (IsPlayersTurn() && isBoardFree && !isRestless) return Move();
        const std::vector<Button> buttons = Buttons();
        isBoardFree = buttons.empty() || buttons.front().window == "Match Window";
        if (buttons.empty() || (isBoardFree && !isRestless)) {
            if (IsInRoom()) Do("at 960 540");  // whoever talks there goes on
            // Two times in three the play button is taken when there is one; otherwise any button
            // may be pressed, that one included. How the store will answer is drawn just before.
            Do("wait 0.2");
        } else if (const Button* play = PlayButton(buttons); play && chance.Below(3) > 0) {
            isTired = chance.Below(3) == 0;
            Do(std::string(R"(service store {"result": ")") + Results[chance.Below(4)] + "\"}");
            Press(*play);
        } else {
            // The list can't be empty here, as that case was taken above, so there is at least one
            // button to draw from.
            Press(buttons[static_cast<std::size_t>(chance.Below(static_cast<int>(buttons.size())))]);
        }
    }
    template <typename Condition>
    void StepUntil(const Condition& isSo) {
        constexpr int Patience = 3000, Nap = 6000;
        for (int steps = 1; !isSo(); ++steps) {
            // A failed assertion leaves only this function, so the test's own loop has to ask for
            // HasFatalFailure.
            ASSERT_LT(steps, Patience) << "nothing leads on after " << last;
            if (steps % 100 == 0 && IsInRoom()) Do("away " + std::to_string(Nap));  // the lives come back
            Step();
        }
    }

    // The fixed seed draws the same numbers in every run.
    platform::Random chance{7};
    std::string last;
    bool isTired = false;      // then any move will do
    bool isBoardFree = false;  // nothing lies over it
};

// EVENING=40 plays so many levels.
TEST_F(Evening, EndsInTheRoomWithNothingWaiting) {
    constexpr int LastLevel = 40;
    const char* wanted = std::getenv("EVENING");
    StartGame();
    Do("until \"Welcome Window\" 10");
    for (const char* known :
         {"progress.levelIndex 30", "general.sessionsCount 3", "tutorials.isTutorialFinished true",
          R"(tutorials.rooms [{"roomIndex": 0, "tutorialStepId": 100}])",
          R"(rooms.roomItems [{"roomIndex": 0, "selectedItems": [{"type": 1002}, {"type": 1}, {"type": 2}]}])"})
        Do(std::string("set ") + known);
    ReachRoom();
    // Two levels are played if nothing is wanted. Text that isn't a number gives 0, and then only
    // the end is checked.
    for (int levels = wanted ? std::atoi(wanted) : 2; levels > 0 && !HasFatalFailure(); --levels) {
        if (game::UserData::GetLevelIndex() >= LastLevel) Do("set progress.levelIndex 22");
        StepUntil([] { return game::UserData::IsLevelStarted(); });
        // The start is awaited first; otherwise this condition would already hold in the room
        // before the level.
        StepUntil([] { return !game::UserData::IsLevelStarted() && IsInRoom(); });
    }
    StepUntil([this] {
        while (meta::RewardsPort::Current().AreFlying()) Do("wait 1");  // the next window waits for it
        // Gives a window that was held back by the rewards time to open before the buttons are
        // read.
        Do("wait 1");
        return IsInRoom() && PlayButton(Buttons());
    });
    EXPECT_EQ(meta::WindowQueueManager::Instance().GetQueueCount(), 0);
    EXPECT_EQ(meta::WindowQueueManager::Instance().CurrentPopup(), nullptr);
    for (const Json& line : Do("errors")) EXPECT_NE(line["level"], "error") << line;
}

}  // namespace
}  // namespace gamelab

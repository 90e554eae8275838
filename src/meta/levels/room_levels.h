#pragma once

#include <optional>

#include "board_window/board_window.h"
#include "meta/ports/match_port.h"

namespace meta {

// Plays the levels that the room asks for in the plain window of the board. What they bring waits in the profile until
// the player is back.
class RoomLevels : public MatchPort {
public:
    void PlayLevel(std::function<void()> onReady) override;
    const plain_game::PlainGame* Running() const;  // none while no level is open

private:
    using Choice = board_window::BoardHud::Choice;

    void MakeWindow();
    plain_game::PlainGame& Game() { return window->Game(); }
    platform::Routine Play(engine::M3LevelModel level, std::function<void()> onReady);
    void Store();  // what was won until now
    void End();
    void ReturnToRoom();

    std::optional<board_window::BoardWindow> window;
    std::optional<Choice> choice;
    int storedCoins = 0;
    bool isWinStored = false;
};

}  // namespace meta

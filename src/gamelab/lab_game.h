#pragma once

#include <functional>
#include <optional>

#include "gamelab/lab_folders.h"
#include "meta/start/game_process.h"
#include "platform/device.h"
#include "tools/cheats/cheats.h"
#include "tools/editor/level_editor.h"

namespace gamelab {

// The whole game without a window. Time passes only while somebody plays it, as fast as it can be computed.
class LabGame {
public:
    explicit LabGame(const LabOptions& theOptions);
    LabGame(const LabGame&) = delete;
    LabGame& operator=(const LabGame&) = delete;
    ~LabGame();  // quits as a player does

    void PlayFrames(int count);
    void Play(double seconds);
    bool PlayUntil(const std::function<bool()>& isSo, double mostSeconds);  // false when the time is over first

    void ShiftClock(double seconds);  // nothing is played
    void GoAway(double seconds);      // the game is put away, and comes back
    platform::WallClock::Instant Now() const;

    services::LocalServices& Outside() { return editor ? editor->Process().outside : process->outside; }
    const tools::LevelEditor* Editor() const { return editor ? &*editor : nullptr; }  // none when the game runs

private:
    void Begin();
    void Change(game::StartSettings& settings) const;
    void Quit();

    LabOptions options;
    LabFolders folders{options};
    platform::Device deviceBefore = platform::Device::Here();
    platform::WallClock::Instant clock = options.clock;  // Now() adds game time
    std::optional<meta::GameProcess> process;
    std::optional<tools::LevelEditor> editor;
    std::optional<tools::Cheats> cheats;
    bool isToBeginAnew = false;
};

}  // namespace gamelab

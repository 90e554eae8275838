#pragma once

#include <memory>

#include "meta/level/match_game_start.h"
#include "meta/start/game_process.h"
#include "meta/start/passing_data_folder.h"
#include "tools/editor/level_constructor.h"

namespace tools {

// Makes the editor's views known to templates.
void AddEditor();

// The level editor as a program of its own. Its levels lie in the data folder; whoever tries one plays with a profile
// that is forgotten, and never with his own. It needs the content.
class LevelEditor : private LevelConstructor::Host {
public:
    explicit LevelEditor(const std::function<void(game::StartSettings&)>& changeSettings = {});
    ~LevelEditor() override;
    LevelEditor(const LevelEditor&) = delete;

    meta::GameProcess& Process() { return process; }
    bool IsPlaying() const override { return played != nullptr; }
    bool AsksBeforeItCloses() const { return constructor->AsksBeforeItCloses(); }  // then the window has to stay

private:
    struct OfTheEditor {  // how the match scene is told that no game runs
        OfTheEditor();
        ~OfTheEditor();
    };
    void PlayLevel(std::unique_ptr<M3Level> level, const engine::PreBoosterCounts& preboosters) override;
    void StopLevel() override;
    void TakeScreenshots(const std::string& levelName, bool withUI) override;
    platform::Routine TakeTouches();
    platform::Routine Leave();

    OfTheEditor mode;
    meta::PassingDataFolder folder;
    std::unique_ptr<M3Level> played;  // destroyed only when the engine has let go of it
    meta::GameProcess process;
    meta::MatchGameStart* match = nullptr;
    platform::Object* world = nullptr;
    LevelConstructor* constructor = nullptr;
    bool isStopping = false;
};

}  // namespace tools

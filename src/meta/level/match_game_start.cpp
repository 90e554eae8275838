#include "meta/level/match_game_start.h"

#include <algorithm>
#include <array>

#include "engine/model/levels_manager.h"
#include "engine/ports/board_config.h"
#include "game/profile/level_progress.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/room_port.h"
#include "meta/sounds/sound_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/stage/canvas.h"
#include "platform/templates.h"

namespace meta {
namespace {

constexpr std::array LevelBacks{"garden"_picture};

}  // namespace

void MatchGameStart::Prepare() {
    if (engine) return;
    current = this;
    levelCamera.Use(*camera);
    input.Use(*touch);
    Object& canvas = Object::Make("Match Canvas", &GetObject());
    canvas.SetParent(nullptr);
    canvas.Add<stage::Canvas>();
    windowCanvas = canvas;
    ui.Use(platform::Templates::Make<MatchWindow>("Match Window"_template, &canvas));
    ui.HideMatchWindow();

    visualizer = std::make_unique<board_view::TolvarMatchVisualizer>();
    auto& shaker = board->Add<engine::MatchShaker>(*board);
    engine = Object::Make("Match 3").Add<engine::M3EngineLine>(engine::MatchScene{.manager = &manager,
                                                                                  .ui = &ui,
                                                                                  .matchInput = &input,
                                                                                  .config = &config,
                                                                                  .soundManager = &sounds,
                                                                                  .cameraShaker = &shaker,
                                                                                  .visualizer = visualizer.get(),
                                                                                  .tutorials = &tutorials,
                                                                                  .progress = &progress,
                                                                                  .analytics = &analytics,
                                                                                  .windows = &windows,
                                                                                  .keys = &keys,
                                                                                  .camera = &levelCamera});
    run = std::make_unique<engine::LevelRun>(*engine);
    auto& dependencies = engine::MatchDependencies::Instance();
    dependencies.UI = &ui;
    dependencies.Manager = &manager;
}

void MatchGameStart::Destroyed() {
    if (current == this) current = nullptr;
    auto& dependencies = engine::MatchDependencies::Instance();
    if (dependencies.UI == &ui) dependencies.UI = nullptr;
    if (dependencies.Manager == &manager) dependencies.Manager = nullptr;
    if (engine) engine->GetObject().Destroy();
    if (windowCanvas) windowCanvas->Destroy();
}

// ---- Into a level

void MatchGameStart::PlayLevel(std::function<void()> onReady) {
    Prepare();
    ui.ShowMatchWindow(false);
    SetLevelBack(game::UserData::CurrentRoomIndex());
    ShowLevelBack(true);
    std::unique_ptr<engine::M3Level> next = NextLevel();
    if (!next) {  // nothing was played, so nothing is lost
        platform::LogError("The level can't be played.");
        game::UserData::IsLevelStarted = false;
        return ReturnToRoom();
    }
    run->Start(std::move(next), {.beforeHandOver = [onReady = std::move(onReady)]() -> platform::Routine {
                   if (onReady) onReady();
                   co_return;
               },
               .startPanel = [this] { return ShowGoals(); },
               .onRefused = [this](const std::string& reason) {
                   platform::LogError("The level can't be played: {}", reason);
                   game::UserData::IsLevelStarted = false;
                   ReturnToRoom();
               }});
}

// A player who is past the last level plays that one again.
std::unique_ptr<engine::M3Level> MatchGameStart::NextLevel() {
    constexpr auto Main = engine::M3LevelKind::Main;
    engine::LevelsManager levels(game::DataManager::Instance());
    const int index = std::min(game::UserData::GetLevelIndex(), levels.GetLevelsCountByKind(Main) - 1);
    const auto model = levels.GetLevel(index, Main);
    if (!model) return nullptr;
    auto level = std::make_unique<engine::M3Level>();
    level->Config(*model, index);
    return level;
}

// The picture fills what the camera sees in both directions.
void MatchGameStart::SetLevelBack(int currentRoomIndex) {
    const auto room = static_cast<std::size_t>(std::max(0, currentRoomIndex));
    levelBack->SetSprite(LevelBacks[room % LevelBacks.size()]);
    const stage::Box view = camera->View();
    levelBack->SetSize({view.Width(), view.Height()});
}

platform::Routine MatchGameStart::ShowGoals() { co_return; }

// ---- And back

void MatchGameStart::ExitLevel() {
    UIManager::Instance().CreateLoadingScreen().Show([this] { run->Leave([this] { ReturnToRoom(); }); });
}

void MatchGameStart::ReturnToRoom() {
    UIManager& screens = UIManager::Instance();
    ui.HideMatchWindow();
    ShowLevelBack(false);
    camera->SetOn(false);
    screens.SetUIState(true);
    screens.HideSettingsPopup();
    if (RoomPort* room = RoomPort::Current()) room->ShowAfterLevel();
    screens.HideLoadingScreen([] {
        SoundManager::Instance().PlayMetaMusic();
        if (RoomPort* room = RoomPort::Current()) room->OnRoomEnterFromMatch3();
    });
}

}  // namespace meta

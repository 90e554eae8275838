/*
 * Runs the level constructor as a program of its own and lends it a match to try levels in. The
 * settings, the managers, the database and a profile are set up first, then the match, the board's
 * world and the screen. PlayLevel takes over a level, hides the world and starts the engine;
 * StopLevel starts Leave, which waits for the engine to stop, clears up and shows the editor
 * again. In between played holds the level, and that is what IsPlaying reports to the constructor.
 */
#include "tools/editor/level_editor.h"

#include <fmt/chrono.h>

#include "engine/board/engine_input.h"
#include "engine/ports/board_config.h"
#include "engine/rules/goal_progress.h"
#include "engine/turn/level_life_cycle.h"
#include "game/databases/db_manager.h"
#include "game/profile/lives.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/economy/economy.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"
#include "platform/guarded.h"
#include "platform/log.h"
#include "platform/stage/camera.h"
#include "platform/stage/screen.h"
#include "platform/templates.h"
#include "platform/wall_clock.h"
#include "tools/editor/constructor_module.h"

namespace tools {

using platform::Object;

namespace {

// Goes down from the place given, its own modules before those of its children, and calls the
// given method on each.
void BroadcastMessageToModules(const Object& place, void (ConstructorModuleBehaviour::*message)()) {
    for (const auto& component : place.Components())
        if (auto* module = dynamic_cast<ConstructorModuleBehaviour*>(component.get())) (module->*message)();
    for (const Object* below : place.Children()) BroadcastMessageToModules(*below, message);
}

}  // namespace

void AddEditor() {
    // Has to run before a LevelEditor is made, since that builds the board and the screen from
    // templates.
    platform::ComponentTypes::Add<EditorBoard, PaletteItem, TetrisSetting, TierSettings, ItemPicker,
                                  LevelLibraryCellView, LevelShelf, ToolPalette, LevelConstructor, ProgressPanel,
                                  FilterToggle, CreateLevelPopup, Tap2SmartDropPopup, AspectConfigurator>();
}

// Lasts as long as the editor: mode is its first member, so the flag falls before the process is
// made and rises after the process is gone.
LevelEditor::OfTheEditor::OfTheEditor() { engine::MatchSettings::Instance().IsGame = false; }
LevelEditor::OfTheEditor::~OfTheEditor() { engine::MatchSettings::Instance().IsGame = true; }

LevelEditor::LevelEditor(const std::function<void(game::StartSettings&)>& changeSettings) {
    game::StartSettings& settings = process.settings;
    // The caller changes the settings first, so the application type set below holds whatever he
    // chose.
    if (changeSettings) changeSettings(settings);
    settings.launch.appType = game::LaunchSettings::ApplicationType::LevelDesigner;
    Object& surroundings = Object::Make("Settings");
    surroundings.Add<game::GameSettings>(settings.launch, settings.app, settings.installation);
    surroundings.Add<game::DataManager>();
    surroundings.Add<meta::UIManager>();
    surroundings.Add<meta::Economy>();
    game::DBManager::Instance().SetupDB();
    game::UserData::Config();
    // In seconds: 31,536,000.
    constexpr std::int64_t Year = 365 * 24 * 3600;
    game::UserData::AddInfinityLives(Year);  // whoever tries a level may lose it as often as he likes
    match = &platform::Templates::Make<meta::MatchGameStart>(engine::MatchDependencies::Instance().MatchSceneName);
    match->onLeft = [this] { StopLevel(); };
    world = &platform::Templates::Make("Constructor"_template);
    constructor = &platform::Templates::Make<LevelConstructor>("Constructor Screen"_template);
    constructor->Start(folder.before, *world->FindBelow<EditorBoard>(), *this);
}

// Members go in reverse order, so process ends before played, and a level still being tried
// outlives it.
LevelEditor::~LevelEditor() = default;

// ---- Trying a level

void LevelEditor::PlayLevel(std::unique_ptr<M3Level> level, const engine::PreBoosterCounts& preboosters) {
    BroadcastMessageToModules(*world, &ConstructorModuleBehaviour::OnSwitchingToMatchScreen);
    // Set before the constructor is switched off, which asks IsPlaying and would otherwise leave
    // its panels on the screen.
    played = std::move(level);
    constructor->SetConstructorActivated(false);
    world->SetActive(false);
    try {
        match->RunLevelFromConstructor(*played, preboosters);
        // Checked once the level has been opened, since the engine then knows its goals. The
        // return keeps TakeTouches from starting for a level that is already being left.
        if (match->Engine().goals.CheckAllTaskFinished()) {
            constructor->ShowErrorWithInfoText(
                "This board asks for nothing that is on it, so it would be won at once.\n"
                "A click on a goal above it chooses one; the number beside says how many.");
            return Leave().CompleteNow();
        }
        match->Start(TakeTouches());
    } catch (const std::exception& error) {
        constructor->ShowErrorWithInfoText(fmt::format("This level can't be played:\n{}", error.what()));
        // The world is hidden by now, so an error has to lead back through Leave, or the editor
        // would stay away.
        StopLevel();
    }
}

// The engine starts after its first level was opened, and then lets nobody touch a board of the editor.
platform::Routine LevelEditor::TakeTouches() {
    co_await platform::NextStep();
    match->Engine().input.ChangeInputPanelState(true);
}

void LevelEditor::StopLevel() {
    // Does nothing when no level is played or Leave is already under way, so a second Escape
    // during the wait can't start it twice.
    if (played && !std::exchange(isStopping, true)) match->Start(Leave());
}

// The engine is only ready for another level when it has let go of this one.
platform::Routine LevelEditor::Leave() {
    BroadcastMessageToModules(*world, &ConstructorModuleBehaviour::OnSwitchingToConstructorScreen);
    co_await match->Engine().lifeCycle.StopM3Engine({});
    meta::UIManager& windows = meta::UIManager::Instance();
    // Goes over a copy of the children, since despawning may take a window out of the list.
    for (const Object* layer : {&windows.PopupContainer(), &windows.WindowsParent()})
        for (Object* window : std::vector(layer->Children()))
            meta::UIManager::UIPool().Despawn(*window);  // whatever the level has left open
    match->UI().HideAllWindows();
    match->UI().HideMatchWindow();
    match->ShowLevelBack(false);
    // The engine has stopped, so the level may go. From here on IsPlaying is false, and with
    // isStopping cleared the next try can be stopped again.
    played.reset();
    isStopping = false;
    world->SetActive(true);
    constructor->SetConstructorActivated(true);
}

// Each layer of the board as a picture of its own.
void LevelEditor::TakeScreenshots(const std::string& levelName, bool withUI) {
    const auto place = [&](const std::string& layer) {
        const stage::Vector2 size = stage::Screen::Size();
        // The time is already that of the local clock, so gmtime writes it down without shifting
        // it once more.
        const auto now = platform::WallClock::LocalNow().time_since_epoch();
        return fmt::format("Screenshots/{}_{}x{}_{:%Y-%m-%d_%H-%M-%S}_{}.png", levelName, size.x, size.y,
                           fmt::gmtime(platform::WallClock::Instant(now)), layer);
    };
    std::filesystem::create_directories("Screenshots");
    const auto* camera = match->GetObject().FindBelow<stage::Camera>();
    const std::vector<Object*> layers = match->Engine().visualizer.GetVisualContainers();
    match->ShowLevelBack(false);
    // All layers go dark first, so that each picture holds just the one that is switched on for
    // it.
    for (Object* layer : layers) layer->SetActive(false);
    platform::Guarded([&] {  // the level goes on, also where no picture can be written
        for (Object* layer : layers) {
            layer->SetActive(true);
            const stage::Vector2 size = stage::Screen::Size();
            camera->TakePicture(static_cast<int>(size.x), static_cast<int>(size.y)).Save(place(layer->Name()));
            layer->SetActive(false);
        }
    });
    // Stands outside the guarded part, so the layers come back even if a picture has failed. The
    // picture with the interface is taken after this and shows them all.
    for (Object* layer : layers) layer->SetActive(true);
    match->ShowLevelBack(true);
    if (withUI) stage::Screen::TakePicture().Save(place("gui"));
}

}  // namespace tools

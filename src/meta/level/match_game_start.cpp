/*
 * Carries a match from the room to the board and back. Prepare builds camera, window and engine
 * once. PlayLevel then leaves any former level and lets Begin start the next, with PrepareBoard
 * and WaitForGoals as steps of that start, while levels from the editor go through RunEditedLevel
 * instead. Leaving passes through ExitLevel or Refuse and ends in ReturnToRoom or LeaveToEditor.
 * Waiting is done in routines that outlast a frame, so they check isLeaving, playedCount or their
 * panel again after each wait.
 */
#include "meta/level/match_game_start.h"

#include <algorithm>
#include <array>

#include "board_view/board_shaker.h"
#include "engine/board/turn_facts.h"
#include "engine/model/levels_manager.h"
#include "engine/model/levels_utils.h"
#include "engine/ports/board_config.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/cheats.h"
#include "engine/rules/level_result.h"
#include "engine/rules/player_hints.h"
#include "engine/turn/level_life_cycle.h"
#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/level/hud/match3_start_panel.h"
#include "meta/level/results/cheering.h"
#include "meta/level/template_profile/providers.h"
#include "meta/ports/ad_video_port.h"
#include "meta/ports/offers_port.h"
#include "meta/ports/room_port.h"
#include "meta/ports/win_streak_port.h"
#include "meta/windows/notices/settings_popup.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/log.h"
#include "platform/scenes.h"
#include "platform/stage/canvas.h"
#include "platform/stage/keys.h"
#include "platform/stage/screen.h"
#include "platform/templates.h"
#include "ui/sounds/sound_manager.h"
#include "ui/widgets/screens/screen_manager.h"

namespace meta {
namespace {

namespace UserData = game::UserData;
constexpr auto Main = engine::M3LevelKind::Main;

constexpr std::array kLevelBacks{"garden"_picture, "garden_rosy"_picture, "garden_after_rain"_picture};  // by room

// The editor object may not exist, in which case the world is simply opened.
void GoToWorld() {
    if (platform::Object* editor = platform::Scenes::Named("Constructor", true)) editor->Destroy();
    ui::ScreenManager::OpenScreen("world");
}

}  // namespace

// ---- The scene

void MatchGameStart::Prepare() {
    // PlayLevel and RunLevelFromConstructor both call this each time, and the engine marks that
    // the work is done. The order below matters: camera, input and screen are set up before
    // MakeEngine passes their adapters on.
    if (engine) return;
    instance = *this;
    camera = &cameraPlace->Add<stage::Camera>();
    camera->SetHalfHeight(5.4);
    camera->SetRoot(GetObject());
    levelCamera.Use(*camera);
    input.Use(*touch);
    MakeScreen();
    MakeEngine();
    ui.onRestart = [this] { Restart(); };
    ui.onJoy = [this] { Cheer(engine->board, *visualizer); };
    onExitClicked = SettingsPopup::LevelExitClicked.Subscribe([this] {
        UIManager::Instance().HideSettingsPopup();
        // With a win streak at stake the player is asked first. The level may be won while that
        // popup is open, so CanBeGivenUp is tested when the answer comes.
        if (!WinStreakPort::Current().NeedWinStreakShow()) return GoToLoseLevel();
        UIManager::CreateWinStreakPrelosePopup({}, [this] {
            if (CanBeGivenUp()) ResultFlow::LoseStreak();
        });
    });
    // The size of the picture is worked out from the camera's view, so it has to be worked out
    // again when the screen changes.
    onResized = stage::Screen::Resized().Subscribe([this] { SetLevelBack(UserData::CurrentRoomIndex()); });
}

void MatchGameStart::MakeScreen() {
    constexpr int BelowTheRoomsWindows = 5;
    canvas = Object::Make("Match Canvas");
    canvas->Add<stage::Canvas>().SetOrder(BelowTheRoomsWindows);
    // Made under the canvas and destroyed with it in Destroyed. The lambdas below hold the window
    // by reference, so they must not be called after that.
    auto& window = platform::Templates::Make<MatchWindow>("Match Window"_template, &*canvas);
    ui.Use(window, *levelBack);
    tutorials.Use(window.Tutorial());
    if (dialogs) ui.SpeakThrough(window.Tutorial());
    tutorials.remind = [&window](engine::M3BoosterKind kind, const char* text) {
        // Not each kind needs to have a button in the bar, and without one the reminder is
        // dropped.
        if (Match3BoosterButton* button = window.Boosters().GetBoosterButtonByKind(kind))
            button->StartTutorialScaleBounce(text);
    };
    // The engine does not exist yet at this point. The lambda captures this and reads the engine
    // when a button is tapped.
    window.Boosters().Serve(tutorials,
                            [this](engine::M3BoosterKind kind) { engine->boosters.BoosterButtonClicked(kind); });
    ui.HideMatchWindow();
    UIManager::Instance().SetLevelLayers(
        {.popupContainer = window.Windows(),
         .setUIVisibility = [&window](bool isVisible) { window.SetUIVisibility(isVisible); }});
}

void MatchGameStart::MakeEngine() {
    // Comes before the engine, which gets a plain pointer to it. This object stays the owner and
    // has to keep it for as long as the engine lives.
    visualizer = std::make_unique<board_view::TolvarMatchVisualizer>();
    auto& shaker = GetObject().Add<board_view::BoardShaker>(*board);
    // Nearly all of these are addresses of members of this object, so the engine must not outlive
    // it. Destroyed takes the engine down for that reason.
    engine = Object::Make("Match 3").Add<engine::M3EngineLine>(engine::MatchScene{.manager = &manager,
                                                                                  .ui = &ui,
                                                                                  .matchInput = &input,
                                                                                  .soundManager = &sounds,
                                                                                  .cameraShaker = &shaker,
                                                                                  .visualizer = visualizer.get(),
                                                                                  .tutorials = &tutorials,
                                                                                  .progress = &progress,
                                                                                  .analytics = &analytics,
                                                                                  .windows = &windows,
                                                                                  .keys = &keys,
                                                                                  .camera = &levelCamera,
                                                                                  .match3Container = &*board});
    run = std::make_unique<engine::LevelRun>(*engine);
    auto& dependencies = engine::MatchDependencies::Instance();
    dependencies.UI = &ui;
    dependencies.Manager = &manager;
}

void MatchGameStart::Destroyed() {
    auto& dependencies = engine::MatchDependencies::Instance();
    // The dependencies are shared by the whole program, and another scene may have put its own
    // there since. Only pointers that are still ours are cleared.
    if (dependencies.UI == &ui) dependencies.UI = nullptr;
    if (dependencies.Manager == &manager) dependencies.Manager = nullptr;
    tutorials.ResetAllTutorialSequences();  // they point at the board
    // Both are missing if no level was ever prepared.
    if (engine) engine->GetObject().Destroy();
    if (canvas) canvas->Destroy();
}

// A developer holds this key to see things ten times as slow.
void MatchGameStart::Update() {
    if (!game::GameSettings::UseCheats()) return;
    if (stage::Keys::WentDown("`")) platform::Clock::SetScale(0.1);
    if (stage::Keys::WentUp("`")) platform::Clock::SetScale(1);
}

// The picture covers what the camera sees, and keeps its shape. What is too much of it lies below and on the left, away
// from the house.
void MatchGameStart::SetLevelBack(int currentRoomIndex) {
    // A negative index becomes 0 before the cast, which would otherwise turn it into a huge
    // number. Rooms past the third begin the pictures again: room 4 gives 4 % 3 = 1, the rosy
    // garden.
    const auto room = static_cast<std::size_t>(std::max(0, currentRoomIndex));
    levelBack->SetSprite(kLevelBacks[room % kLevelBacks.size()]);
    // Without a picture there is no size to scale from.
    if (!levelBack->GetSprite()) return;
    const platform::Vector2 own = levelBack->GetSprite()->Size();
    const stage::Box view = camera->View();
    // The larger ratio makes both sides cover the view. For a view of 20 by 10.8 and a picture of
    // 16 by 12 the ratios are 1.25 and 0.9, so the picture becomes 20 by 15. Its position is then
    // (0, -2.1), which leaves all the surplus height at the bottom.
    const platform::Vector2 size = own * std::max(view.Width() / own.x, view.Height() / own.y);
    levelBack->SetSize(size);
    levelBack->GetObject().SetPosition({(view.Width() - size.x) / 2, (view.Height() - size.y) / 2});
}

// ---- Into a level

void MatchGameStart::PlayLevel(std::function<double()> onReady) {
    Prepare();
    openCurtain = std::move(onReady);
    // Both flags belong to one level. Left over from the last one, isLeaving would make ExitLevel
    // do nothing.
    isLeaving = hasLookedForOffer = false;
    restarting.Stop();
    // Lets a BringBoughtMoves that still waits for the former level notice that its level is gone.
    ++playedCount;
    // The former level has to be left before the next is started on the same engine, so Begin
    // waits for the callback.
    run->Leave([this] { Begin(); });
}

void MatchGameStart::Begin() {
    template_profile::Profile& profile = template_profile::ProfileProviderObject().Profile();
    auto& levelData = profile.CurrentLevelData;
    // Fills in a main flow level when none was chosen. NextLevel reads CurrentLevelData without a
    // check and relies on this.
    if (!levelData) levelData.emplace().Type = template_profile::LevelType::MainFlow;
    UIManager::Instance().HideLevelWindows();
    // In the main flow the pet alternates with the counter: 6 gives 0 and 7 gives 1. Other levels
    // use 0.
    ui.petIndex = levelData->Type == template_profile::LevelType::MainFlow ? profile.LevelCounter % 2 : 0;
    ui.ShowMatchWindow(false);
    SetLevelBack(UserData::CurrentRoomIndex());
    ShowLevelBack(true);
    AdVideoPort::Current().Init();
    try {
        // The start can fail in two ways, by a call to onRefused or by an exception, for example
        // from choosing the level. Both end in Refuse.
        run->Start(chooseLevel(), {.beforeHandOver = [this] { return PrepareBoard(); },
                                   .startPanel = [this] { return WaitForGoals(); },
                                   .onRefused = [this](const std::string& reason) { Refuse(reason); }});
    } catch (const std::exception& error) {
        Refuse(error.what());
    }
}

// A player who is past the last level plays that one again.
std::unique_ptr<engine::M3Level> MatchGameStart::NextLevel() {
    auto level = std::make_unique<engine::M3Level>();
    const template_profile::LevelData& data = *template_profile::ProfileProviderObject().Profile().CurrentLevelData;
    if (data.Type != template_profile::LevelType::MainFlow) {
        // These levels are loaded by file name and have no place in the main list, hence the index
        // -1.
        level->Config(engine::LevelsUtils::LoadLevel(engine::LevelLocation::Resources, data.FileName), -1);
        return level;
    }
    engine::LevelsManager levels(game::DataManager::Instance());
    // With 300 levels the last index is 299, so a player whose index has reached 300 gets 299.
    const int index = std::min(UserData::GetLevelIndex(), levels.GetLevelsCountByKind(Main) - 1);
    const auto model = levels.GetLevel(index, Main);
    // Caught in Begin, which logs the reason and brings the player back to the room.
    if (!model) throw std::runtime_error("there is no text for it");
    level->Config(*model, index);
    return level;
}

// Nothing was played, so nothing is lost.
void MatchGameStart::Refuse(const std::string& reason) {
    // The index counts from zero, while the log counts levels from one.
    platform::LogError("Level {} can't be played: {}", UserData::GetLevelIndex() + 1, reason);
    UserData::IsLevelStarted = false;
    // Keeps a late ExitLevel from leaving a second time.
    isLeaving = true;
    ReturnToRoom();
}

platform::Routine MatchGameStart::PrepareBoard() {
    constexpr double UntilMovesCome = 4;
    // Started but not awaited, so the goals are on the screen while the offered moves wait their
    // four seconds. WaitForGoals joins this routine later.
    goalsShown = Start(ShowGoals());
    co_await GiveOfferedMoves(UntilMovesCome);
}

platform::Routine MatchGameStart::GiveOfferedMoves(double untilTheyCome) {
    constexpr int Moves = 5;
    // No wait lies between this and the test below. A purchase made earlier is found by the test,
    // and one made later goes through GiveBoughtMoves.
    hasLookedForOffer = true;
    if (UserData::TurnsOfferEndTime() <= game::GameSettings::Timestamp()) co_return;
    co_await platform::Seconds(untilTheyCome);
    const auto haveArrived = std::make_shared<bool>(false);  // they may fly on when the player has left
    ui.FlyMoves(Moves, [haveArrived] { *haveArrived = true; });
    while (!*haveArrived) co_await platform::NextStep();
}

platform::Routine MatchGameStart::ShowGoals() {
    const auto panel =
        UIManager::UIPool().Spawn("Match3 Start Panel"_template, &UIManager::Instance().PopupContainer());
    startPanel = panel;
    // The curtain function answers how many seconds the opening takes, and the panel shows its
    // goals after that. Without one there is no delay.
    const double opening = openCurtain ? openCurtain() : 0;
    co_await platform::Seconds(opening);
    // ReturnToRoom can despawn the panel during the wait, so it is tested again. The routine ends
    // when the panel is gone, whoever removed it.
    if (panel) panel->Find<Match3StartPanel>()->Show(run->Level()->levelName);
    while (panel) co_await platform::NextStep();
}

platform::Routine MatchGameStart::WaitForGoals() {
    // Nothing below may happen while the goals still cover the board.
    co_await goalsShown;
    engine->finalBlow.ShowFlyingPomexyChest();
    input.SetActive(!tutorials.CanProcess(0));                 // a lesson needs the board untouched
    while (ui.IsGuestComing()) co_await platform::NextStep();  // before a lesson dims the screen
    input.SetActive(true);
}

void MatchGameStart::RunLevelFromConstructor(engine::M3Level& level, const engine::PreBoosterCounts& preboosters) {
    Prepare();
    isLeaving = false;
    onRestarted.End();  // the level before may have ended while it began anew
    ui.petIndex = 0;
    SetLevelBack(UserData::CurrentRoomIndex());
    ShowLevelBack(true);
    // The routine holds the level and the preboosters by reference, so it is completed here and
    // not left to run on after the caller's objects are gone.
    RunEditedLevel(level, preboosters).CompleteNow();
}

platform::Routine MatchGameStart::RunEditedLevel(engine::M3Level& level, const engine::PreBoosterCounts& preboosters) {
    // The engine has to stop before another level is opened in it. This path shows no goals panel
    // and gives no offered moves.
    co_await engine->lifeCycle.StopM3Engine({});
    ui.ResetProgressInfo();
    ui.ShowMatchWindow(true);
    co_await engine->lifeCycle.OpenNewLevel(level, true, &preboosters);
    co_await engine->lifeCycle.RunLevel();
    engine->lifeCycle.LetPlayerPlay(true, true);
}

// ---- Once more

void MatchGameStart::Restart() {
    // A restart asked for while the engine can't take it is dropped, not kept for later.
    if (!engine->lifeCycle.CanRestartLevel()) return;
    UserData::IsLevelStarted = true;
    // The routine of an earlier restart may still be waiting, and would show its lesson and moves
    // in the new attempt.
    restarting.Stop();
    hasLookedForOffer = false;
    // Subscribed before RestartLevel is called, so the loading can't be missed. The handler ends
    // its own subscription, and so serves one restart.
    onRestarted = engine::Match3Callbacks::OnLevelLoaded().Subscribe([this] {
        onRestarted.End();
        if (manager.IsLevelDesigner()) return void(UIManager::Instance().HideLoadingScreen());
        ui::SoundManager::Instance().PlayMatch3Music();
        restarting = Start(GoOnAfterRestart());
    });
    engine->lifeCycle.RestartLevel(true);
}

platform::Routine MatchGameStart::GoOnAfterRestart() {
    // Here the goals are awaited at once, unlike in PrepareBoard, so the offered moves at the end
    // need no delay of their own.
    co_await ShowGoals();
    while (!engine->lifeCycle.CanRestartLevel()) co_await platform::NextStep();
    engine->hints.ProcessTutorial();
    engine->finalBlow.ShowFlyingPomexyChest();
    co_await GiveOfferedMoves(0);
}

// ---- While it runs, and back

// Not when it is won already.
bool MatchGameStart::CanBeGivenUp() const { return !isLeaving && !engine->finalBlow.IsLevelWon(); }

void MatchGameStart::GoToLoseLevel() {
    if (CanBeGivenUp()) engine->result.GoToLoseLevel();
}

bool MatchGameStart::IsBusy() const {
    // Without a run or a level it is not busy, and the engine is not touched. Otherwise it is busy
    // while the level starts and whenever it is not the player's turn.
    return run && run->Level() && (run->IsStarting() || engine->turn.GameState() != engine::M3GameState::PlayerTurn);
}

Object* MatchGameStart::ButtonOf(M3BoosterKind booster) const {
    // Null when there is no bar at the moment, or no button for this booster.
    const BoosterBar* bar = BoosterBar::Current();
    const Match3BoosterButton* button = bar ? bar->GetBoosterButtonByKind(booster) : nullptr;
    return button ? &button->GetObject() : nullptr;
}

void MatchGameStart::UpdateBoosterButtons() {
    if (BoosterBar* bar = BoosterBar::Current()) bar->UpdateBoosterButtons();
}

// Moves that were bought before GiveOfferedMoves has looked for the offer are given there.
void MatchGameStart::GiveBoughtMoves() {
    if (engine && !isLeaving && hasLookedForOffer) Start(BringBoughtMoves());
}

// A board that is not ready, or done while another follows, can't take them.
platform::Routine MatchGameStart::BringBoughtMoves() {
    // Remembered to tell this level from the next: if it is 4 here and PlayLevel makes it 5, the
    // loop gives up.
    const int level = playedCount;
    // A won tier with the level still open is worth waiting out, because another board follows. A
    // won level ends the wait without giving the moves.
    while (!engine->lifeCycle.CanRestartLevel() || engine->finalBlow.IsTierWon()) {
        if (level != playedCount || isLeaving || engine->finalBlow.IsLevelWon()) co_return;
        co_await platform::NextStep();
    }
    ui.AddBoughtMoves();
}

void MatchGameStart::ExitLevel() {
    // Sets the flag and reads the old value in one step, so a second request to leave does
    // nothing.
    if (std::exchange(isLeaving, true)) return;
    if (manager.IsLevelDesigner()) return LeaveToEditor();
    // The level is left from the loading screen's callback, and the room returns once that is
    // done.
    UIManager::Instance().CreateLoadingScreen().Show([this] { run->Leave([this] { ReturnToRoom(); }); });
}

void MatchGameStart::LeaveToEditor() {
    // The callback is optional here, and so is the room.
    if (onLeft) onLeft();
    if (RoomPort* room = RoomPort::Current()) room->SetRoomEntered(true);
}

void MatchGameStart::ReturnToRoom() {
    UIManager& screens = UIManager::Instance();
    RoomPort* room = RoomPort::Current();
    camera->SetOn(false);
    screens.HideSettingsPopup();
    ShowLevelBack(false);
    if (startPanel) UIManager::UIPool().Despawn(*startPanel);  // who left at once has not read it
    ui.HideAllWindows();
    ui.HideMatchWindow();
    // With no room to go back to, onLeft takes over the rest and has to be set by then.
    if (!room) return onLeft();
    OffersPort::Current().CheckOffers();
    // The room is brought back before the loading screen is told to hide. Music and the room's own
    // entry follow in its callback.
    room->ShowAfterLevel();
    screens.HideLoadingScreen([room] {
        room->SetRoomEntered(true);
        ui::SoundManager::Instance().PlayMetaMusic();
        room->OnRoomEnterFromMatch3();
    });
}

// ---- For developers

void MatchGameStart::AddCheatsMenuOptions(CheatMenu& menu) {
    if (!engine) return;
    // Wraps a method of Cheats in a menu action: ending(&engine::Cheats::CheatWin) gives a
    // function that calls CheatWin on the engine's cheats. It does nothing while the level can't
    // be restarted, so a cheat does not cut into a running turn or a start.
    const auto ending = [this](void (engine::Cheats::*end)()) {
        return [this, end] {
            if (engine->lifeCycle.CanRestartLevel()) (engine->cheats.*end)();
        };
    };
    using Rule = engine::MatchStrategyType;
    CheatMenu::CheatMenuGroup& strategy = menu.AddGroup("Strategy");
    // The rule is captured by value, since the loop variable is gone by the time an entry is
    // chosen.
    for (const auto& [name, rule] : {std::pair("Tap 2", Rule::Tap2), {"Line", Rule::Line}, {"Swap", Rule::Swap}})
        strategy.AddAction(name, [this, rule] { engine->SetMatchStrategy(rule); });
    CheatMenu::CheatMenuGroup& level = menu.AddGroup("Level");
    level.AddAction("Lose", ending(&engine::Cheats::CheatLose));
    level.AddAction("Win", ending(&engine::Cheats::CheatWin));
    // Goes straight to the engine, without the test that Lose and Win pass through.
    level.AddAction("Exit", [this] { engine->result.RequestLevelQuit(); });
    level.AddAction("Go to world", GoToWorld);
}

}  // namespace meta

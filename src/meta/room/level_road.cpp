/*
 * Leads from the room into a main level and back again. PlayMainLevel tests whether a level may
 * start, StartLevel records the attempt, and OpenLevel runs from the loading screen's callback
 * until OnBoardReady turns the room's UI and camera off. ShowAfterLevel and OnRoomEnterFromMatch3
 * undo this on the way back. `IsLevelStarted` spans the trip: it blocks a second start, and when
 * it is still set, EndInterruptedLevel counts a loss. After each choice, OnIterationMaked brings
 * zoom, story, guests and waiting windows into order.
 */
#include "meta/room/level_road.h"

#include "engine/ports/board_config.h"
#include "game/boot/analytics_calls.h"
#include "game/boot/game_events.h"
#include "game/boot/track_time_manager.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/match_port.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/story_port.h"
#include "meta/ports/win_streak_port.h"
#include "meta/room/city_sounds.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_building.h"
#include "meta/room/room_parts.h"
#include "meta/room/room_rewards.h"
#include "meta/room/room_story.h"
#include "meta/room/room_zoom.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"
#include "platform/scenes.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using namespace game;

namespace {

constexpr M3LevelKind Main = M3LevelKind::Main;

// Both counters go back to 0 when the level differs from the last one played. After level 7, the
// first try at 8 counts as 1 and the next as 2.
void CountAttempt() {
    if (UserData::GetLastPlayedLevelIndexForM3LevelKind(Main) != UserData::GetLevelIndex()) {
        UserData::SetRealAttemptCountForM3LevelKind(Main, 0);
        UserData::SetAttemptCountForM3LevelKind(Main, 0);
    }
    UserData::IncRealAttemptCountForM3LevelKind(Main);
    UserData::IncAttemptCountForM3LevelKind(Main);
    UserData::SetLastPlayedLevelIndexForM3LevelKind(Main, UserData::GetLevelIndex());
}

}  // namespace

// ---- Into a level

void LevelRoad::PlayMainLevel(bool runLevel) {
    // Also ignores a second press while the pre-booster popup is open.
    if (!canRunLevel || UserData::IsLevelStarted() || UIManager::CreatePreBoosterPopup.Current()) return;
    // The next room is only tried when no word is waiting. Either one takes the place of the level
    // for this press.
    if (parts.story.HasNextWord() || parts.story.ShowNextRoomIfDue()) return;
    if (!DataManager::Instance().IsLevelLeft()) {
        UIManager::Instance().CreateTutorialTooltipDialog("locked_level_tooltip"_text, false, true,
                                                          TooltipPosition::Bottom, 5);
        return;
    }
    const Vector2 button = parts.scene.hud.playBtn->WorldPosition();
    if (UserData::GetLivesCount() > 0 || UserData::IsHaveInfinityLives()) {
        // `runLevel` skips the question about boosters, but not the tests above nor the need for a
        // life.
        const bool isAsked = GameSettings::UsePreBoosters() && !runLevel;
        const auto start = [this] { StartLevel(); };
        // When the popup can't be made, nobody would call `start`, so the level starts directly.
        if (!isAsked || !UIManager::CreatePreBoosterPopup(button, start, false)) StartLevel();
        return;
    }
    // Once lives are obtained everything is tested again from the top, as the state may have
    // changed meanwhile.
    parts.scene.hud.OfferLives(button, [this] { PlayMainLevel(false); });
}

void LevelRoad::StartLevel() {
    parts.scene.hud.PauseOfferTimers();
    if (parts.shown.GetZoomValue() <= 0) parts.zoom.ZoomCameraToCenter(2);
    UserData::SetCurrentLevelAdUsage(UserData::GetLevelIndex(), false);
    UIManager::Instance().CreateLoadingScreen().Show([this] { parts.scene.manager.Start(OpenLevel()); });
    ui::SoundManager::Instance().StopMetaMusic();
    // Must come before the events below, which send the count that it raises.
    CountAttempt();
    UserData::IsLevelStarted = true;
    UserData::SendLevelStartEvent(Main, UserData::GetLevelIndex(), UserData::RealAttemptCountForM3LevelKind(Main));
    UserData::AnalyticsGained(AnalyticsCall::LevelStart,
                              {game::sections::M3Base(UserData::PlayersAttempt(Main, UserData::GetLevelIndex())),
                               game::sections::M3RunMethod(/*isFree=*/true, /*isRestart=*/false)});
}

// The scene of the levels comes with the first one, and stays.
platform::Routine LevelRoad::OpenLevel() {
    UIManager& windows = UIManager::Instance();
    windows.HideTutorialPanel();
    parts.iterations.CheckPlayButtonSequence();
    windows.HideTooltip();
    windows.HideClickEffect();
    windows.HideSettingsPopup();
    WinStreakPort::Current().ApplyWinStreakReward();
    // The port is there once the scene of the levels has been loaded, so later levels skip the
    // wait. After the wait it is used without a test: the scene has to have set it by then.
    if (!MatchPort::Current()) {
        const platform::SceneLoad scene =
            platform::Scenes::LoadBeside(engine::MatchDependencies::Instance().MatchSceneName);
        co_await scene;
    }
    // Called back when the board is ready. The number returned is what HideLoadingScreen gave.
    MatchPort::Current()->PlayLevel([this] { return OnBoardReady(); });
}

// The room's UI and camera stay on until now, behind the loading screen.
double LevelRoad::OnBoardReady() {
    UIManager& windows = UIManager::Instance();
    const double opening = windows.HideLoadingScreen([] {
        ui::SoundManager::Instance().PlayMatch3Music();
        if (auto* times = TrackTimeManager::Instance()) times->ChangeState(TrackTimeStateType::Match3);
    });
    windows.SetUIState(false);
    parts.scene.cam.Camera().SetOn(false);
    isRoomEntered = false;
    windows.SetUIVisibility(true);
    return opening;
}

// ---- And back

void LevelRoad::ShowAfterLevel() {
    UIManager& windows = UIManager::Instance();
    windows.SetUIState(true);
    parts.scene.cam.Camera().SetOn(true);
    if (!parts.shown.IsPlayersOwn())
        parts.building.SetupRoom({}, true);  // who was on a visit comes home with the coins
    // Goes close almost at once, so that the unzoom below can be seen as a slow move back out.
    windows.ZoomCameraToCenter(0.05);
    parts.scene.hud.UpdateCounters();
    parts.iterations.ShowIterationButtons();
    windows.UnzoomCameraToCenter();
    // Passes over buttons that aren't active, so it has to follow ShowIterationButtons.
    parts.iterations.CheckAvailableIterationButtons();
    windows.ShowLoadingScreenLastSibling();  // also above the hint that may come now
}

void LevelRoad::OnRoomEnterFromMatch3() {
    PlayRandomCitySound();
    isExitFromMatch3 = true;
    UserData::PrelooseBoosterBuyCount = 0;
    UIManager::Instance().SetInteractionState(true);
    for (RoomGuest* guest : RoomGuest::All()) guest->OnLevelLeft();
    if (auto* times = TrackTimeManager::Instance()) times->ChangeState(TrackTimeStateType::Meta);
    // From here PlayMainLevel accepts a new start, and EndInterruptedLevel finds nothing to count.
    UserData::IsLevelStarted = false;
    parts.rewards.ApplyCachedRewards(TAnalyticsResourceFlowPlace::M3Main, false);
    UserData::DisarmPreBoosters();
    parts.story.RemindOfNextRoom();
}

// The game ended while a level ran. That is a loss, and costs a life, unless it would be back by now.
void LevelRoad::EndInterruptedLevel() {
    if (!UserData::IsLevelStarted()) return;
    // True while less than `TimeToResetLive` has passed since the start. If that were 1800
    // seconds, a level begun 600 seconds ago gives true and one begun 2000 seconds ago false.
    UserData::OnLevelLose(GameSettings::Timestamp() - UserData::LevelStartTimestamp() < UserData::TimeToResetLive);
    UserData::OnLevelLoseAnalyticsCalls(M3LevelKind::Main, /*loseByGameQuit=*/true, false, 0);
    // Cleared at the end, so that the same loss isn't counted twice.
    UserData::IsLevelStarted = false;
}

// ---- After each choice

void LevelRoad::OnIterationMaked(int iterationId) {
    // While the zoom changes, the story isn't asked and "onDialogClosed" isn't sent; both wait for
    // the second call. `told` stays Nothing, so the buttons and the window queue below are handled
    // in both calls.
    const bool isZoomChanging = parts.zoom.CheckRoomZoom(true);  // it calls this again when it is done
    StoryPort& story = StoryPort::Current();
    StoryPort::Told told = StoryPort::Told::Nothing;
    // The story is only told when it has a dialog for this choice and the tutorial allows one.
    // Otherwise `told` stays Nothing and waiting steps go on.
    if (!isZoomChanging && story.ContainsGameplayDialogAt(iterationId) && parts.tutorials.CanOpenDialog())
        told = story.OnIterationMaked(iterationId);
    // Steps of the script wait for the end of a dialog. When none comes now, they go on at once.
    if (!isZoomChanging && told != StoryPort::Told::Dialog) ActionBus::OnAction("onDialogClosed"_action);
    if (told == StoryPort::Told::Dialog)
        for (RoomGuest* guest : RoomGuest::All()) guest->OnStoryTold();
    parts.scene.hud.LookAtButtons(RoomMoment::ChoiceMade);
    // Waiting windows get their turn after a dialog too, but not when the story answers IsOver.
    if (told != StoryPort::Told::IsOver) WindowQueueManager::Instance().CheckQueue();
}

}  // namespace meta

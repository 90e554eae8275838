#include "meta/room/room_manager.h"

#include <algorithm>

#include "game/boot/game_events.h"
#include "game/boot/notification_manager.h"
#include "game/boot/timers_manager.h"
#include "game/boot/track_time_manager.h"
#include "game/databases/db_manager.h"
#include "game/profile/boosters.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/ports/story_port.h"
#include "meta/ports/win_streak_port.h"
#include "meta/room/city_sounds.h"
#include "meta/room/finish/finish_show.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_objects_event.h"
#include "meta/room/room_rewards.h"
#include "meta/room/room_zoom.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/notices/update_app_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/services/publisher.h"
#include "platform/services/social.h"
#include "platform/services/store.h"
#include "platform/stage/canvas.h"
#include "platform/stage/keys.h"
#include "platform/stage/screen.h"
#include "platform/templates.h"
#include "views/text_field.h"

namespace meta {

using namespace game;

namespace {

platform::Ref<RoomManager> shared;

Object& MakeCanvas(std::string name, int order) {
    Object& made = Object::Make(std::move(name));
    made.Add<stage::Canvas>().SetOrder(order);
    return made;
}

}  // namespace

RoomManager& RoomManager::Instance() {
    if (!shared) throw std::logic_error("there is no room yet");
    return *shared;
}

// ---- The scene

void RoomManager::Made() {
    shared = *this;
    screen = MakeCanvas("Room Screen", 0);
    windows = MakeCanvas("Room Windows", 10);
    auto& hud = platform::Templates::Make<RoomHud>("Room Hud"_template, &*screen);
    std::vector<stage::SpriteView*> layers;
    for (Object* layer : backgrounds->Children()) layers.push_back(layer->Find<stage::SpriteView>());
    parts = std::make_unique<RoomParts>(RoomScene{*this,
                                                  *cam,
                                                  *items,
                                                  *effects,
                                                  layers,
                                                  *rockets,
                                                  {&*completeParticles, &*blinkParticles},
                                                  hud,
                                                  *hud.iterationButtonsParent,
                                                  *windows,
                                                  *hud.flashParent});
    hud.Serve(*parts);
    UIManager::Instance().SetRoomLayers(
        {.windowsParent = windows, .uiRoomParent = hud.GetObject(), .uiRoomMessagesParent = *hud.messagesParent});
    onPaused = stage::Screen::Paused().Subscribe([this] { OnPause(true); });
    onResumed = stage::Screen::Resumed().Subscribe([this] { OnPause(false); });
}

void RoomManager::Started() {
    if (LoadedProfile()) parts->iterations.PreparePlayBtn();
}

void RoomManager::Destroyed() {
    for (const platform::Ref<Object>& canvas : {screen, windows})
        if (canvas) canvas->Destroy();
}

void RoomManager::Update() {
    if (TimersManager* tick = TimersManager::Instance()) tick->Update(platform::Clock::RealDelta());
    const bool isDevelopers = GameSettings::UseCheats() && !views::TextField::Writing();
    if (isDevelopers && IsRoomEntered() && stage::Keys::WentDown("Space")) parts->finishShow.ShowRoomFinishAnim();
}

void RoomManager::LateUpdate() { parts->iterations.FollowItems(); }

void RoomManager::OnPause(bool isPaused) {
    TrackTimeManager* times = TrackTimeManager::Instance();
    if (times) times->SetActiveState(!isPaused);
    if (isPaused) {
        if (LoadedProfile()) NotificationManager::SetupNotifications();
        UserData::IsFirstLaunch = false;
        if (times) times->ResetTimer();
        return;
    }
    services::Social::Here().Activate();
    if (!IsRoomEntered()) return;
    parts->scene.hud.UpdateRoomUI();
    if (TimersManager* tick = TimersManager::Instance()) tick->ConfigTimers();
}

// ---- The start

void RoomManager::StartGame() { Start(Begin()); }

platform::Routine RoomManager::Begin() {
    UIManager::Instance().CreateWelcomeWindow();
    co_await stage::Screen::Hurry();
    CheckNextMessageIdForRoom();
    co_await stage::Screen::Hurry();
    parts->building.SetupRoom({}, false);
    co_await stage::Screen::Hurry();
    parts->scene.hud.UpdateRoomUI();
    co_await stage::Screen::Hurry();
    DataManager::Instance().LoadLevelsBundle();
}

// The story's database has changed: finds the line at which this room goes on.
void RoomManager::CheckNextMessageIdForRoom() {
    if (!UserData::NeedToRestoreDialogs()) {
        isDialogRestored = true;
        return;
    }
    UserData::NeedToRestoreDialogs = false;
    const int room = UserData::CurrentRoomIndex();
    DialogsService& story = *DBManager::Instance().dialogsDB;
    const std::vector<DBMessage> lines = story.GetAllMessagesForRoom(room);
    const auto next = std::ranges::find_if(lines, [done = UserData::GetIterationCountForRoom(room)](
                                                      const DBMessage& line) { return line.iterationId >= done; });
    const std::optional<DBMessage> last = story.GetMessageWithId(UserData::LastMessageId());
    const auto passage = [](const DBMessage& line) { return std::tuple(line.dialogId, line.roomId, line.iterationId); };
    if (next == lines.end() || (last && passage(*last) == passage(*next))) return;
    UserData::LastMessageId = next->id;
    UserData::RemoveAlreadyShowedMessages(next->id);
    isDialogRestored = true;
}

// ---- After the welcome window

void RoomManager::OnRoomEntered() { Start(Enter()); }

platform::Routine RoomManager::Enter() {
    isWelcomeDialogClosed = true;
    co_await platform::EndOfFrame();
    PlayRandomCitySound();
    GiveCrossBoosterIfNeed();
    co_await platform::EndOfFrame();
    ContinueStory();
    EndInterruptedLevel();
    FixFirstRoomTutorial();
    services::Store::Here().RestorePurchases();
    const RoomSO* room = parts->shown.model;
    if (room && room->m3RoomObjectsTime > 0 &&
        UserData::GetRoomByIndex(UserData::CurrentRoomIndex()).roomObjectsEventTime <= 0)
        UserData::SetRoomObjectsTime(GameSettings::Timestamp() + room->m3RoomObjectsTime);
    WinStreakPort::Current().CheckWinStreak(true);
    co_await platform::EndOfFrame();
    UpdateAppManager::Instance().StartCheckAvailableUpdates();
}

void RoomManager::ContinueStory() {
    const int room = UserData::CurrentRoomIndex();
    const std::optional<int> next = StoryPort::Current().RoomOfNextMessage();
    if (room != 0 && next && room < *next && UserData::IsInstagramPostExist(room) &&
        !DataManager::Instance().IsLastRoom(room))
        UIManager::CreateSelectRoomWindow(-1, true);
    else if (isDialogRestored)
        parts->levels.OnIterationMaked(PlayersChoices());
}

// The game ended while a level ran. That is a loss, and costs a life unless one has come back since.
void RoomManager::EndInterruptedLevel() {
    if (!UserData::IsLevelStarted()) return;
    UserData::OnLevelLose(GameSettings::Timestamp() - UserData::LevelStartTimestamp() < UserData::TimeToResetLive);
    UserData::OnLevelLoseAnalyticsCalls(M3LevelKind::Main, /*loseByGameQuit=*/true, false, 0);
    UserData::IsLevelStarted = false;
}

// Everything is chosen there, but the script still waits for it.
void RoomManager::FixFirstRoomTutorial() {
    constexpr int LastStepBefore = 339, StepAfterAll = 341;
    const RoomSO* room = parts->shown.model;
    if (UserData::CurrentRoomIndex() != 0 || !room) return;
    const int chosen = UserData::GetIterationCountForRoom(0);
    if (chosen < static_cast<int>(room->GetAllInteractions().size())) return;
    const std::vector<DBMessage> lines = DBManager::Instance().dialogsDB->GetAllMessagesForRoom(0);
    const auto last = std::ranges::find(lines, chosen, &DBMessage::iterationId);
    if (last == lines.end() || parts->tutorials.GetCurrentStepId() > LastStepBefore) return;
    UserData::LastMessageId = last->id;
    parts->tutorials.GoToStepWithId(StepAfterAll);
}

// To who was past its level before there was this booster.
void RoomManager::GiveCrossBoosterIfNeed() {
    constexpr int LevelOfCross = 22;
    if (UserData::BoosterIsViewed(M3BoosterKind::Cross) || UserData::GetLevelIndex() < LevelOfCross) return;
    UserData::AddRewardedLevel(LevelOfCross);
    parts->rewards.ApplyCachedRewards(TAnalyticsResourceFlowPlace::None, false);
}

// ---- For the windows below

int RoomManager::CurrentRoomIndex() const { return parts->shown.currentRoomIndex; }
Object& RoomManager::CenterPoint() const { return *parts->scene.hud.centerPoint; }
std::string RoomManager::GetGamplayAudioClipName() const { return parts->shown.GetGamplayAudioClipName(); }
void RoomManager::StartTutorial() { parts->tutorials.StartTutorial(); }
void RoomManager::CheckTutorials() { parts->scene.hud.CheckTutorials(); }
void RoomManager::ShowIterationButtons() { parts->iterations.ShowIterationButtons(); }
void RoomManager::ConfigureIterationButtons() { parts->iterations.ConfigureIterationButtons(false); }
void RoomManager::ReturnToPrevRoom(std::function<void()> onFinish) {
    parts->building.ReturnToPrevRoom(std::move(onFinish));
}
void RoomManager::ApplyCachedRewards() { parts->rewards.ApplyCachedRewards(TAnalyticsResourceFlowPlace::M3Main, true); }
void RoomManager::CheckRoomZoom() { parts->zoom.CheckRoomZoom(false); }
void RoomManager::ZoomCameraToCenter(double time) { parts->zoom.ZoomCameraToCenter(time); }
void RoomManager::UnzoomCameraToCenter() { parts->zoom.UnzoomCameraToCenter(); }
void RoomManager::SetMetaBlurState(bool isBehind) { parts->items.SetMetaBlurState(isBehind); }
bool RoomManager::IsRoomEvent() const { return parts->shown.IsRoomEvent(); }
int RoomManager::GetTutorialStepId() const { return parts->tutorials.GetCurrentStepId(); }
bool RoomManager::IsCloseButtonHiddenNext() const {
    return parts->tutorials.GetNextStepType() == TutorialStepType::HideCloseBtnInDialog;
}
bool RoomManager::IsM3RoomObjectEventActive() const { return meta::IsM3RoomObjectEventActive(); }
bool RoomManager::IsHaveDoubleObjects() const { return meta::IsHaveDoubleObjects(); }
std::string RoomManager::GetM3RoomObject() const { return meta::GetM3RoomObject(); }

void RoomManager::FBLog(const std::string& call, int param) {
    if (services::Social::Here().IsStarted()) services::Social::Here().Log(call, param);
    services::Publisher::Here().RecordMetric(call, param);
}

}  // namespace meta

/*
 * Owns the room scene and ties its parts together, from creation to the end. MakeParts builds the
 * canvases, the hud and the RoomParts that the other calls go through, so none of them may come
 * before it. StartGame sets up the room behind the welcome window, and OnRoomEntered runs a fixed
 * list of steps once the player comes in. Both are routines that spread their work over several
 * frames. The remaining methods mostly hand requests from elsewhere to the part that deals with
 * them.
 */
#include "meta/room/room_manager.h"

#include "game/boot/social_network.h"
#include "game/boot/timers_manager.h"
#include "game/boot/track_time_manager.h"
#include "game/profile/profile.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/win_streak_port.h"
#include "meta/room/city_sounds.h"
#include "meta/room/finish/finish_show.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_rewards.h"
#include "meta/room/room_story.h"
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

// Set after the parts are complete, so that nobody gets hold of a half-made room through
// Instance().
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

// When a part can't be made there is no room at all, and Instance() throws.
void RoomManager::Made() {
    try {
        MakeParts();
        shared = *this;
    } catch (...) {
        GetObject().Destroy();
        throw;
    }
}

void RoomManager::MakeParts() {
    // The orders stack the canvases: windows at 10 lie over the room at 0, and flights at 11 pass
    // over the windows.
    screen = MakeCanvas("Room Screen", 0);
    windows = MakeCanvas("Room Windows", 10);
    flights = MakeCanvas("Room Flights", 11);
    // The hud is made before the parts, because the scene needs references to places inside it. It
    // gets the parts in return through Serve, once they exist.
    auto& hud = platform::Templates::Make<RoomHud>("Room Hud"_template, &*screen);
    std::vector<stage::SpriteView*> layers;
    // The order of the children counts: RoomBuilding puts the first layer of a room on the first
    // of these views, and so on.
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
                                                  *flights,
                                                  *hud.flashParent});
    hud.Serve(*parts);
    for (const RoomButton& button : RoomButtons::All())
        places.push_back(std::make_unique<Operation>(*this, button.operation, UnlessChoosing(button.open)));
    UIManager::Instance().SetRoomLayers(
        {.windowsParent = windows, .uiRoomParent = hud.GetObject(), .uiRoomMessagesParent = *hud.messagesParent});
    // The subscriptions are kept as members, since a dropped one would no longer report pauses.
    onPaused = stage::Screen::Paused().Subscribe([this] { OnPause(true); });
    onResumed = stage::Screen::Resumed().Subscribe([this] { OnPause(false); });
}

// For buttons that do nothing while the player chooses a look for the room.
RoomManager::Callback RoomManager::UnlessChoosing(Callback open) {
    // Whether the panel is open is asked at each press, not when the button is wrapped, as it
    // comes and goes during play.
    return [open = std::move(open)] {
        if (!UIManager::CreateRoomItemVariantsPanel.Current()) open();
    };
}

void RoomManager::Started() {
    // Without a loaded profile there is nothing to prepare the play button from.
    if (LoadedProfile()) parts->iterations.PreparePlayBtn();
}

void RoomManager::Destroyed() {
    // The canvases are objects of their own, so they have to be destroyed by hand. One may be none
    // if MakeParts failed before reaching it.
    for (const platform::Ref<Object>& canvas : {screen, windows, flights})
        if (canvas) canvas->Destroy();
}

void RoomManager::Update() {
    if (TimersManager* tick = TimersManager::Instance()) tick->Update(platform::Clock::RealDelta());
    // A space typed into a text field must not start the finish animation.
    const bool isDevelopers = GameSettings::UseCheats() && !views::TextField::Writing();
    if (isDevelopers && IsRoomEntered() && stage::Keys::WentDown("Space")) parts->finishShow.ShowRoomFinishAnim();
}

void RoomManager::LateUpdate() {
    parts->iterations.FollowItems();
    parts->rewards.KeepFlightsInRoom();
}

// A pause stops the time tracking, resets its timer and does nothing more. On the way back the
// social network is told in any case, but the hud and the timers are refreshed only if the player
// has already entered the room.
void RoomManager::OnPause(bool isPaused) {
    TrackTimeManager* times = TrackTimeManager::Instance();
    if (times) times->SetActiveState(!isPaused);
    if (isPaused) {
        if (times) times->ResetTimer();
        return;
    }
    Start(game::TellSocialNetwork());
    if (!IsRoomEntered()) return;
    parts->scene.hud.UpdateRoomUI();
    if (TimersManager* tick = TimersManager::Instance()) tick->ConfigTimers();
}

// ---- The start

void RoomManager::StartGame() { Start(Begin()); }

// The welcome window comes first, so that it's there while the room is made behind it. The waits
// between the steps split the work, so that it doesn't fall into a single frame.
platform::Routine RoomManager::Begin() {
    UIManager::Instance().CreateWelcomeWindow();
    co_await stage::Screen::Hurry();
    parts->story.CheckNextMessageIdForRoom();
    co_await stage::Screen::Hurry();
    // Returns before the room is complete, so the hud below is updated while the build may still
    // be running. No callback is needed, as nothing here waits for the end.
    parts->building.SetupRoom({}, false);
    co_await stage::Screen::Hurry();
    parts->scene.hud.UpdateRoomUI();
    co_await stage::Screen::Hurry();
    DataManager::Instance().LoadLevelsBundle();
}

// ---- After the welcome window

void RoomManager::OnRoomEntered() { Start(Enter()); }

// What has to be seen to when the player comes in, in this order; each stands with its subject.
constexpr struct {
    // A plain function pointer is enough, because the lambdas capture nothing; what they need
    // comes in as parts. A step that needs more has to get it from there or from a shared
    // instance.
    void (*act)(RoomParts& parts);
    bool endsFrame = false;
} EntrySteps[]{
    {[](RoomParts&) { PlayRandomCitySound(); }},
    {[](RoomParts& parts) { parts.rewards.GiveCrossBoosterIfNeed(); }, true},
    {[](RoomParts& parts) { parts.story.Continue(); }},
    {[](RoomParts& parts) { parts.levels.EndInterruptedLevel(); }},
    {[](RoomParts& parts) { parts.tutorials.FixFinishedFirstRoom(); }},
    {[](RoomParts&) { services::Store::Here().RestorePurchases(); }},
    {[](RoomParts&) { WinStreakPort::Current().CheckWinStreak(true); }},
    {[](RoomParts&) {
         for (RoomGuest* guest : RoomGuest::All()) guest->OnRoomEntered();
     },
     true},
    {[](RoomParts&) { UpdateAppManager::Instance().StartCheckAvailableUpdates(); }},
};

platform::Routine RoomManager::Enter() {
    // Set before the first wait, so that whoever asks during the steps already finds the dialog
    // closed.
    isWelcomeDialogClosed = true;
    co_await platform::EndOfFrame();
    // The steps run in the order of the table, and one with endsFrame lets the frame end before
    // the next. As it stands, the first two share a frame, the following six share another, and
    // the check for updates comes after that.
    for (const auto& step : EntrySteps) {
        step.act(*parts);
        if (step.endsFrame) co_await platform::EndOfFrame();
    }
}

// ---- What others ask for

int RoomManager::CurrentRoomIndex() const { return parts->shown.currentRoomIndex; }
Object& RoomManager::CenterPoint() const { return *parts->scene.hud.centerPoint; }
std::string RoomManager::GetGamplayAudioClipName() const { return parts->shown.GetGamplayAudioClipName(); }
void RoomManager::StartTutorial() { parts->tutorials.StartTutorial(); }
void RoomManager::CheckTutorials() { parts->scene.hud.CheckTutorials(); }
void RoomManager::ShowIterationButtons() { parts->iterations.ShowIterationButtons(); }
void RoomManager::HideIterationButtons() { parts->iterations.HideIterationButtons(true, true); }
void RoomManager::ConfigureIterationButtons() { parts->iterations.ConfigureIterationButtons(false); }
void RoomManager::ReturnToPrevRoom(std::function<void()> onFinish) {
    parts->building.ReturnToPrevRoom(std::move(onFinish));
}
void RoomManager::CheckRoomZoom() { parts->zoom.CheckRoomZoom(false); }
void RoomManager::ZoomCameraToCenter(double time) { parts->zoom.ZoomCameraToCenter(time); }
void RoomManager::UnzoomCameraToCenter() { parts->zoom.UnzoomCameraToCenter(); }
void RoomManager::SetMetaBlurState(bool isBehind) { parts->items.SetMetaBlurState(isBehind); }
int RoomManager::GetTutorialStepId() const { return parts->tutorials.GetCurrentStepId(); }
void RoomManager::OnFirstRoomSkipped() { parts->tutorials.OnFirstRoomSkipped(); }
// True for both steps of the tutorial that lead to the comment, opening the post and clicking on
// the comment itself.
bool RoomManager::IsCommentAwaited() const {
    const TutorialStepType step = parts->tutorials.GetCurrentStepType();
    return step == TutorialStepType::ClickOnInstagramComment || step == TutorialStepType::OpenInstagramPost;
}
bool RoomManager::IsCloseButtonHiddenNext() const {
    // Asks for the next step and not the present one, so that a dialog can be made without its
    // button before that step begins.
    return parts->tutorials.GetNextStepType() == TutorialStepType::HideCloseBtnInDialog;
}

void RoomManager::FBLog(const std::string& call, int param) {
    // The social service gets the call only once it has started, while the publisher gets it
    // either way.
    if (services::Social::Here().IsStarted()) services::Social::Here().Log(call, param);
    services::Publisher::Here().RecordMetric(call, param);
}

}  // namespace meta

#include "gallery/exhibits/window_exhibits.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/rules/goal_progress.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_machine.h"
#include "framework/popups/popup_manager.h"
#include "gallery/exhibits/bubble_exhibits.h"
#include "gallery/exhibits/conversation_exhibits.h"
#include "gallery/exhibits/event_exhibits.h"
#include "gallery/exhibits/feed_exhibits.h"
#include "gallery/exhibits/reward_exhibits.h"
#include "gallery/exhibits/season_exhibits.h"
#include "gallery/exhibits/shop_exhibits.h"
#include "game/boot/timers_manager.h"
#include "game/profile/identity.h"
#include "game/profile/lives.h"
#include "game/profile/profile.h"
#include "game/profile/room_progress.h"
#include "game/records/reward_traits.h"
#include "meta/level/boosters/booster_bar.h"
#include "meta/level/boosters/level_boosters.h"
#include "meta/level/hud/match3_start_panel.h"
#include "meta/level/results/pre_lose_popup.h"
#include "meta/ports/start_port.h"
#include "meta/room/finish/finish_room_emotion.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_manager.h"
#include "meta/room/shown_room.h"
#include "meta/start/welcome_popup.h"
#include "meta/windows/entrance/app_loader_screen.h"
#include "meta/windows/notices/development_logger.h"
#include "meta/windows/rewards/flying_objects_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/services/content.h"
#include "platform/stage/screen.h"
#include "platform/stage/texts.h"
#include "platform/templates.h"
#include "platform/tween.h"
#include "ui/popups/ui_controller.h"
#include "views/button.h"

namespace gallery {
namespace {

using meta::UIManager;
using meta::WelcomeDialog;
using platform::Object;
using platform::Ref;
using services::Done;
using services::Reply;
using services::Request;

// A download that stands still at a bit less than a half, or fails.
class StuckContent : public services::Content {
public:
    // The progress is set at once, so whoever asks finds it at 45.6 percent.
    explicit StuckContent(bool itFails) : fails(itFails) { reply.Progress(0.456); }

    // Nothing here completes the reply, so whoever waits for it goes on waiting.
    Request<> Start() override { return reply.Asked(); }
    Request<> UseCatalogue(const std::string&) override { return reply.Asked(); }
    Request<std::int64_t> SizeToDownload(const std::string&) override { return {}; }
    Request<> Download(const std::string&) override {
        // Fails before the request is handed out, so the caller gets one that has already failed.
        if (fails) reply.Fail("there is no network");
        return reply.Asked();
    }
    Request<std::filesystem::path> Load(const std::string&) override { return {}; }
    Request<> Forget(const std::string&) override { return reply.Asked(); }

private:
    bool fails;
    // One reply stands behind four of the requests, so its progress and its failure belong to all
    // of them.
    Reply<> reply;
};

// Answers that the game needs an update and lets a login fail at once, before LogIn returns.
// OldGame keeps one for a moment, and Fault has one for the length of its call.
class OldStart : public meta::StartPort {
    bool NeedToUpdateGame() const override { return true; }
    void SetApplicationLoaded() override {}
    void LogIn(std::function<void()>, std::function<void()> onFailed) override { onFailed(); }
};

// What the open exhibit has made. Some keep the parent of what they made, so that Remove takes the
// whole of it.
Ref<Object> shown;

void Remove() {
    if (shown) shown->Destroy();
}

void Welcome() { shown = UIManager::Instance().CreateWelcomeWindow().GetObject(); }

// Throws with the name in it when the child isn't there, so a renamed part of the template is easy
// to find.
Object& Below(Object& above, std::string_view name) {
    if (Object* found = above.Child(name)) return *found;
    throw std::logic_error("there is no " + std::string(name));
}

void WelcomeForTheFirstTime() {
    Welcome();
    // Works on the window a moment after it was made; it may be closed by then, hence the check.
    platform::After(0.1, [] {
        if (shown) Below(Below(*shown, "Way"), "Policy").SetActive(true);
    });
}

// The framework's popups come by their signals.
framework::PopupManager& SignalledPopups() {
    // Static, as the popup manager stays on the layer and goes on using the bus after this
    // function returns.
    static framework::SignalBus signals;
    Object& layer = UIManager::Instance().WindowsParent();
    // The layer keeps its manager, so later calls, the closer's among them, get the same one and
    // don't set it up twice.
    if (auto* popups = layer.Find<framework::PopupManager>()) return *popups;
    auto& popups = layer.Add<framework::PopupManager>();
    popups.Construct(signals);
    // The popup has to be known and its signal declared before anybody fires it, so both happen
    // before the manager is handed out.
    popups.Know<meta::WelcomePopup>("Welcome Popup");
    popups.DeclareShowPopUpSignal<framework::ShowWelcomePopupSignal, meta::WelcomePopup>();
    return popups;
}

void OldGame() {
    static std::unique_ptr<OldStart> start;
    // In place before the window is made, so that the window finds this port when it asks.
    start = std::make_unique<OldStart>();
    Welcome();
    // The port goes after 0.1, so that it doesn't answer for the exhibits that come later.
    platform::After(0.1, [] { start.reset(); });
}

void Download(bool fails) {
    // Static, because the download goes on waiting for this content after the function has
    // returned.
    static std::unique_ptr<StuckContent> content;
    content = std::make_unique<StuckContent>(fails);
    Welcome();
    // Comes after the content is replaced and the window made, as the download starts here.
    shown->Find<WelcomeDialog>()->ShowDownloadHandler("kitchen");
}

void Fault() {
    const OldStart start;
    game::UserData::AdvertisingIdentifier = "8b1e03c6-52f4-4d0a-9d7c-2f6a51e0b394";
    auto& logger = meta::DevelopmentLogger::Open();
    // The logger sits inside a larger object, so its parent is kept and goes with it on Remove.
    shown = logger.GetObject().Parent();
    logger.ShowError();
}

void FullDisk() {
    Welcome();
    shown->Find<WelcomeDialog>()->ShowError(stage::Texts::Of("error_window_unsaved"_text),
                                            "4f2a...1.5.0...abl_Old...lvlv_9");
}

meta::AppLoaderScreen& Loader() {
    auto& loader = meta::AppLoaderScreen::Open();
    shown = loader.GetObject().Parent();
    // Goes up to 60 and stops there, so the loader stays until somebody sets it to 100, as
    // LoaderThatEnds does.
    loader.SetProgress(10);
    loader.SetProgress(60);
    return loader;
}

void LoaderThatEnds() {
    Loader();
    platform::After(2, [] {
        // Asked for anew after the wait, since the loader may have been closed in the meantime.
        if (auto* loader = meta::AppLoaderScreen::Instance()) loader->SetProgress(100);
    });
}

// The curtain belongs to UIManager and isn't kept in the shared reference, so it needs its own
// closer.
void CloseCurtain() { UIManager::Instance().CreateLoadingScreen().Show(); }
void OpenCurtain() { UIManager::Instance().HideLoadingScreen(); }

void Support() {
    auto& logger = meta::DevelopmentLogger::Open();
    shown = logger.GetObject().Parent();
    logger.ShowInternetError(404);
}

// On the popup's button, with a finger that presses it.
void Highlight() {
    UIManager::CreateNoInternetPopup();
    // The popup gets half a second before its button is marked. It may be closed by then, so it is
    // looked up again.
    platform::After(0.5, [] {
        const Object* popup = UIManager::CreateNoInternetPopup.Current();
        if (!popup) return;
        // Takes the first button found below the popup, and the popup has to have one.
        Object& button = popup->FindBelow<views::Button>()->GetObject();
        UIManager::Instance().CreateTutorialPanel(button, meta::TutorialMaskType::Square, 1.1, 1.25);
        UIManager::Instance().ShowClickEffect(button, false);
    });
}

void HideHighlight() {
    // The panel and the click effect are shown apart from the popup, so each is taken away by its
    // own call.
    UIManager::Instance().HideTutorialPanel();
    UIManager::Instance().HideClickEffect();
    UIManager::CreateNoInternetPopup.Call("OnCloseClicked");
}

void BeforeLevel(int number, bool isAgain) {
    game::M3ProgressModel& progress = game::ChangeProfile().progress;
    // Levels count from 1 and the index from 0, so level 7 is stored as 6.
    progress.levelIndex = number - 1;
    // Ensure gives the entry for this kind, so it can be set even if the profile had none.
    progress.preBonusesCount.Ensure(game::PreBoosterType::Lightning) = 2;
    UIManager::CreatePreBoosterPopup({}, {}, isAgain);
}
void CloseBeforeLevel() { UIManager::CreatePreBoosterPopup.Call("OnCloseClicked"); }

void Boosters() {
    // Static, as the bar holds on to the tutorials after this function returns.
    static engine::DummyTutorials tutorials;
    auto& bar = platform::Templates::Make<meta::BoosterBar>("Booster Bar", &UIManager::Instance().WindowsParent());
    shown = bar.GetObject();
    bar.Serve(tutorials, {});
    bar.UpdateBoosterButtons();
    // Told by hand that the UFO is selected, as nobody presses the button here.
    bar.OnBoosterSelectStateChanged(game::M3BoosterKind::UFO, true);
}

// ---- In the room

platform::Ref<meta::RoomManager> room;

// Uses the open room without a check: it needs both the slot's data from the model and the item
// that stands in the room.
void ChooseBed() {
    const auto& parts = room->Parts();
    const auto type = game::RoomObjectType::z1;
    UIManager::CreateRoomItemVariantsPanel(*parts.shown.model->Find(type),
                                           parts.items.GetItemParamsByType(type)->GetObject(), nullptr, {}, false);
}

// It can be left when all its buttons are there.
void LeaveChoice() {
    platform::After(1, [] { UIManager::CreateRoomItemVariantsPanel.Call("OnCancelPressed"); });
}

void LeaveRooms() {
    platform::After(1, [] { UIManager::CreateSelectRoomWindow.Call("HideWindow"); });
}

void OfferLives(int left) {
    // Refreshed before the number is set, so that the count of lives starts from the present
    // moment.
    game::UserData::CacheLastIncLiveDate(game::TimersManager::Timestamp());
    game::ChangeProfile().general.lives.livesCount = left;
    // The number is written straight into the profile, so those who show it have to be told by
    // hand.
    game::UserData::OnLivesChanged().Raise();
    platform::After(0.1, [] { UIManager::CreateLivesPopup({}, {}, {}); });  // when the counter knows of it
}

// ---- In a level and after it

// With an engine that has played nothing.
ui::UIController& LevelScreen() {
    auto& overlays =
        platform::Templates::Make<ui::UIController>("Level Overlays", &UIManager::Instance().WindowsParent());
    shown = overlays.GetObject();
    // The board lies below the overlays, so removing these takes the board too.
    Object& board = Object::Make("Board", &*shown);
    // Goals and NearlyLost use SharedEngine, so they have to call this function before they touch
    // it.
    shown->Add<engine::M3EngineLine>(
        engine::MatchScene{.match3Container = &board, .match3ContainerOffset = &Object::Make("Offset", &board)});
    return overlays;
}

// Kept apart from the shared reference, as the panel belongs to the pool and must go back there.
platform::Spawned<meta::Match3StartPanel> startPanel;

void Goals() {
    LevelScreen();
    engine::GoalProgress& goals = engine::M3EngineLine::SharedEngine->goals;
    // The tasks are added before the panel is shown, so that it has goals to tell of.
    goals.AddTask(engine::M3TaskKind::Ice, 24);
    goals.AddTask(engine::M3TaskKind::Box, 8);
    startPanel = UIManager::UIPool().Spawn<meta::Match3StartPanel>("Match3 Start Panel", &*shown);
    startPanel->Show("Cold feet");
}

void RemoveGoals() {
    // Goes first, because the panel hangs below the overlays and would be destroyed together with
    // them.
    if (startPanel) UIManager::UIPool().Despawn(startPanel->GetObject());
    Remove();
}

// All that can be won, one above the other.
void FlyRewards() {
    Object& layer = Object::Make("Flights", &UIManager::Instance().WindowsParent());
    // All flights start on one layer of their own, so Remove takes them away in one go.
    shown = layer;
    const platform::Vector2 screen = stage::Screen::Size();
    double height = 0.9;
    for (const auto& [type, name] : platform::EnumMembers<game::RewardType>) {
        // A type without a picture is skipped before the height changes, so it leaves no gap.
        if (!game::TraitsOf(type).picture) continue;
        meta::FlyingObjectsManager::SpawnFlyingObjects({.type = type,
                                                        .from = {screen.x * 0.8, screen.y * height},
                                                        .to = {screen.x * 0.2, screen.y * height},
                                                        .count = 8},
                                                       layer);
        // Each row is 7 percent of the screen further on: 0.9, 0.83, 0.76. The flights go from 80
        // to 20 percent of the width.
        height -= 0.07;
    }
}

void Won() {
    game::M3ProgressModel& progress = game::ChangeProfile().progress;
    progress.levelIndex = 24;
    // The coins are put into the profile before the popup opens, so that it has a reward to show.
    progress.cachedRewards.Ensure(game::RewardType::Coin) = 760;
    LevelScreen().ShowPopup("win", {});
}

void NearlyLost(int turnsLeft) {
    game::ChangeProfile().progress.levelIndex = 7;
    ui::UIController& screen = LevelScreen();
    // The limit belongs to the engine that LevelScreen has just made, so it can't be set any
    // earlier.
    engine::M3EngineLine::SharedEngine->turnMachine.SetTurnLimit(turnsLeft);
    // One goal that is nearly reached: 5 of 8, so 3 are still missing.
    const meta::PreLosePopup::Goals goals{{engine::M3TaskKind::Ice, {.curProgress = 5, .targetProgress = 8}}};
    screen.ShowPopup("pre_lose", ui::PopupArgs().Add("tasks", goals));
}

// One of the table of windows; without a way to close it, it is taken away.
template <auto& Window, typename... Given>
WindowExhibit Popup(std::string name, std::string_view closes, Given... given) {
    // The arguments are copied into the opener, so each opening gets the same ones. The window is
    // a template parameter and needs no capture.
    return {std::move(name), [given...] { Window(given...); },
            [closes] {
                // A given name calls that handler of the window. An empty one sends the window
                // back to the pool, if it is still there. The name is a view, so it has to outlive
                // the list, as literals do.
                if (!closes.empty())
                    Window.Call(closes);
                else if (Object* window = Window.Current())
                    UIManager::UIPool().Despawn(*window);
            }};
}

// Appends the lists of the other exhibits to the given one. The order of these lines is the order
// of the finished list.
std::vector<WindowExhibit> WithBubbles(std::vector<WindowExhibit> all) {
    std::ranges::move(FeedExhibits(), std::back_inserter(all));
    std::ranges::move(BubbleExhibits(), std::back_inserter(all));
    std::ranges::move(RewardExhibits(), std::back_inserter(all));
    std::ranges::move(ConversationExhibits(), std::back_inserter(all));
    std::ranges::move(ShopExhibits(), std::back_inserter(all));
    std::ranges::move(EventExhibits(), std::back_inserter(all));
    std::ranges::move(SeasonExhibits(), std::back_inserter(all));
    return all;
}

}  // namespace

void OpenRoom() {
    // A room that is open stays as it is, so a second call shows nothing of what the profile has
    // gained since. Callers set the profile first for that reason.
    if (room) return;
    room = platform::Templates::Make<meta::RoomManager>("Room");
    // The room is set up from the profile before its buttons are brought up to date.
    room->Parts().building.SetupRoom({}, false);
    room->Parts().scene.hud.UpdateRoomUI();
}

const std::vector<WindowExhibit>& WindowExhibits() {
    // Built on the first call and kept, so the returned reference stays good. Building it opens
    // nothing; the openers and closers run when they are called.
    static const std::vector<WindowExhibit> all = WithBubbles({
        {"Loader", LoaderThatEnds, Remove},
        {"Loader, stuck", [] { Loader().ShowRestartHolder(); }, Remove},
        {"Welcome", Welcome, Remove},
        {"Welcome, first time", WelcomeForTheFirstTime, Remove},
        {"Welcome by signal", [] { SignalledPopups().Signals().Fire<framework::ShowWelcomePopupSignal>(); },
         [] { SignalledPopups().HideAll(); }},
        {"Download", [] { Download(false); }, Remove},
        {"Download, failed", [] { Download(true); }, Remove},
        {"Old game", OldGame, Remove},
        {"Fault", Fault, Remove},
        {"Full disk", FullDisk, Remove},
        {"Support", Support, Remove},
        {"Curtain", CloseCurtain, OpenCurtain},
        Popup<UIManager::CreateUpdateAppWindow>("New version", ""),
        Popup<UIManager::CreateRestoreProgressWindow>("Restored", ""),
        Popup<UIManager::CreateNoInternetPopup>("No network", "OnCloseClicked"),
        Popup<UIManager::CreateAttentionPopup>("Attention", "Hide", "room_1_title", "loading_hint_6"),
        Popup<UIManager::CreateMetaSettings>("Settings", "Hide"),
        Popup<UIManager::CreateM3Settings>("Settings, level", "Hide"),
        Popup<UIManager::CreateNotEnoughtMoneyPopup>("No coins", "OnClaimClicked", platform::Vector2()),
        Popup<UIManager::CreateDeliverPopup>("Parcel", "OnClaimClicked"),
        Popup<UIManager::CreateDeliveryPopup>("Third look", "Hide"),
        {"Message", [] { UIManager::CreateTempMessagePopup(stage::Texts::Of("loading_hint_10")); },
         [] { UIManager::CreateTempMessagePopup.Call("OnClaimClicked"); }},
        {"Hint", [] { UIManager::Instance().CreateTooltipDialog("loading_hint_11", true, true, 0); },
         [] { UIManager::Instance().HideTooltip(); }},
        {"Hint on top",
         [] {
             UIManager::Instance().CreateTutorialTooltipDialog("loading_hint_4", true, true, meta::TooltipPosition::Top,
                                                               5);
         },
         [] { UIManager::Instance().HideTooltip(); }},
        {"Highlight", Highlight, HideHighlight},
        {"Level", [] { BeforeLevel(7, false); }, CloseBeforeLevel},
        {"Hard level", [] { BeforeLevel(25, false); }, CloseBeforeLevel},
        {"Level, again", [] { BeforeLevel(13, true); }, CloseBeforeLevel},
        {"No lives", [] { OfferLives(0); }, [] { UIManager::CreateLivesPopup.Call("OnCancel"); }},
        {"All lives again", [] { OfferLives(5); }, [] { UIManager::CreateLivesPopup.Call("OnCancel"); }},
        {"Choice", ChooseBed, LeaveChoice},
        {"Hold", [] { UIManager::Instance().CreateEditProgressCircle(room->GetObject(), [] {}); },
         [] { UIManager::Instance().RemoveEditProgressCircle(); }},
        Popup<UIManager::CreateChatPopup>("Chat", "OnBottomCloseClicked", 0, false, false),
        Popup<UIManager::CreateRoomCompletedPopup>("Room complete", ""),
        Popup<UIManager::CreateComingSoonPopup>("No more rooms", "Hide"),
        {"Rooms", [] { UIManager::CreateSelectRoomWindow(0, false); }, LeaveRooms},
        Popup<UIManager::CreateFlash>("Flash", "", false, meta::OnCancel()),
        {"Glad about the room",
         [] { UIManager::CreateFinishRoomEmotion()->Find<meta::FinishRoomEmotion>()->Show("wake_up"_movement); },
         [] { UIManager::CreateFinishRoomEmotion.Hide(); }},
        {"Boosters", Boosters, Remove},
        Popup<UIManager::CreateBuyBoosterPopup>("Booster for sale", "Hide", game::M3BoosterKind::UFO),
        Popup<UIManager::CreateBoosterHelpPopup>("Booster in hand", "OnCloseClicked", game::M3BoosterKind::Tornado),
        Popup<UIManager::CreateLevelCompletePopup>("Level complete", "Hide", meta::OnCancel()),
        Popup<UIManager::CreateTapToSkipPopup>("Tap to skip", ""),
        {"Goals", Goals, RemoveGoals},
        {"Rewards", FlyRewards, Remove},
        {"Won", Won, Remove},
        {"Nearly lost", [] { NearlyLost(0); }, Remove},
        {"No move left", [] { NearlyLost(3); }, Remove},
    });
    return all;
}

}  // namespace gallery

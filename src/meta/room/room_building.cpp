/*
 * Builds a room in a routine that spans many frames and handles the way from one room to another.
 * SetupRoom picks the model and starts Build, which gets the download, then the items, then the
 * backgrounds, and at last the buttons. Each build takes a number from builds, and after a wait
 * the steps compare it, so that an outdated build stops touching the room. ChangeRoom and GoTo
 * wrap this in a loading screen, and FinishChange lifts it once the build reports back.
 */
#include "meta/room/room_building.h"

#include <algorithm>

#include "game/boot/analytics_calls.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/season_port.h"
#include "meta/ports/story_port.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/level_road.h"
#include "meta/room/room_items.h"
#include "meta/room/room_parts.h"
#include "meta/room/room_zoom.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/entrance/app_loader_screen.h"
#include "meta/windows/room_picture.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/log.h"
#include "platform/services/content.h"
#include "platform/templates.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using namespace game;
using Slot = RoomObjectType;

namespace {

// What fails leaves a gap in the room, and never the player before a closed curtain.
platform::Routine LetFail(platform::Routine step) {
    // The exception ends here, so Build goes on with its next step and still reaches onFinish. The
    // step is taken by value, which keeps it alive in this routine while it is awaited.
    try {
        co_await std::move(step);
    } catch (const std::exception& error) {
        platform::LogError("A part of the room can't be shown: {}", error.what());
    }
}

}  // namespace

// ---- Building

void RoomBuilding::SetupRoom(Callback onFinish, bool useRoomScale, bool setupButtons, int roomIndex) {
    static_cast<void>(useRoomScale);  // buttons stay with their objects at any scale
    ShownRoom& shown = parts.shown;
    shown.currentRoomIndex = roomIndex == PlayersRoomIndex ? UserData::CurrentRoomIndex() : roomIndex;
    shown.model = DataManager::Instance().GetRoomByIndex(shown.currentRoomIndex);
    if (!shown.model) ShowLastRoomInstead();
    // With no room at all the old objects and buttons go, but Build is started even so: it skips
    // the room and still calls onFinish.
    if (!shown.model) {
        parts.items.Clear();
        parts.iterations.DespawnIterationButtos();
    }
    parts.scene.manager.Start(Build(std::move(onFinish), setupButtons));
}

// Whoever has played a newer game elsewhere may live in a room that this one doesn't have yet.
void RoomBuilding::ShowLastRoomInstead() {
    platform::LogWarning("There is no room {}", parts.shown.currentRoomIndex);
    // The loop doesn't stop at the first match, so the last room in the list that isn't an event
    // room wins.
    for (const RoomSO& room : DataManager::Instance().rooms)
        if (!room.isEvent) parts.shown.model = &room;
    if (parts.shown.model) parts.shown.currentRoomIndex = parts.shown.model->roomIndex;
    parts.scene.hud.UpdateCounters();  // ShowIterationButtons does so only when there is a room
}

platform::Routine RoomBuilding::Build(Callback onFinish, bool setupButtons) {
    // The first build gets 1, so leftBuild, which starts at 0, can't match a build before a
    // download has failed.
    const int build = ++builds;
    if (const RoomSO* room = parts.shown.model) {
        // Settled before the first wait and kept for the whole build, so that objects and their
        // companions are taken from the same distance.
        isZoomed = room->GetCurrentZoomParams(parts.shown.ChoicesMade())->isZoomed;
        companions.clear();
        parts.scene.cam.ShowRoom(*room);
        parts.scene.cam.UnZoom();
        StoryPort::Current().PrepareGameplayDialogs();
        // The objects must be there before the waits, since ShowItems only dresses those it finds
        // in the list.
        parts.items.RoomItemsFromPool();
        ShowEffect();
        platform::Routine download = Download(build);
        co_await LetFail(std::move(download));
        // This is the one way out that skips onFinish. A build that is merely outdated goes on,
        // finds its steps returning at once, and calls it below.
        if (build == leftBuild) co_return;  // the player has gone back to another room
        co_await ShowItems(build);
        platform::Routine backgrounds = ShowBackgrounds(build);
        co_await LetFail(std::move(backgrounds));
        // The buttons wait until items and backgrounds are done, and an outdated build must not
        // set them up for a room that isn't its own.
        if (build == builds) {
            parts.zoom.ReturnToStage();
            if (setupButtons) parts.iterations.ConfigureIterationButtons(true);
            parts.iterations.ShowIterationButtons();
            parts.iterations.ShowInEventRoom();
            SeasonPort::Current().ConfigEvent(room->eventJsonName);
            parts.scene.hud.LookAtButtons(RoomMoment::RoomBuilt);
        }
    }
    if (AppLoaderScreen* loader = AppLoaderScreen::Instance()) loader->SetProgress(100);
    if (onFinish) onFinish();
    // Fetches the next room ahead of time, after onFinish, so that it doesn't hold up the room
    // being shown.
    if (const RoomSO* next = DataManager::Instance().GetNextRoom()) next->DownloadDependencies();
}

void RoomBuilding::ShowEffect() {
    if (visualEffect) visualEffect->Destroy();
    const std::string& effect = parts.shown.model->roomVisualEffect;
    visualEffect = effect.empty() ? nullptr : &platform::Templates::Make(effect, &parts.scene.effectsParent);
}

// What a room needs comes with its first picture. When its size can't be asked for, the download itself decides.
platform::Routine RoomBuilding::Download(int build) {
    const std::string key = parts.shown.model->Key();
    if (RoomPicture::ComesWithGame(key)) co_return;
    const services::Request<std::int64_t> size = services::Content::Here().SizeToDownload(key);
    co_await size;
    // A known size of 0 means there is nothing to fetch. When the question failed, the size says
    // nothing and the download is tried.
    if (build != builds || (size.HasSucceeded() && size.Answer() < 1)) co_return;
    const services::Request<> download = UIManager::Instance().CreateDownloadHandlerWindow().ShowDownloadHandler(key);
    co_await download;
    // Remembers the number rather than a flag, so that a failed download ends its own build and
    // not a later one.
    if (!download.HasSucceeded()) leftBuild = build;
}

RoomBuilding::Look RoomBuilding::LookAs(const RoomObjectParams& params, bool isZoomed) {
    // Picture and position change together: a look without a picture from nearby also keeps its
    // ordinary place.
    if (isZoomed && !params.spriteZoomedName.empty()) return {params.spriteZoomedName, params.objectZoomedPosition};
    return {params.spriteName, params.objectPosition};
}

platform::Routine RoomBuilding::ShowItems(int build) {
    if (build != builds) co_return;
    const std::vector<RoomItemParams*> items = parts.items.All();
    // Objects are dressed one after another, and each failure is caught on its own, so one missing
    // picture costs one object. The check after the wait matters because a newer build has put
    // these views back into the pool.
    for (RoomItemParams* item : items) {
        platform::Routine show = ShowItem(build, item);
        co_await LetFail(std::move(show));
        if (build != builds) co_return;
    }
}

platform::Routine RoomBuilding::ShowItem(int build, RoomItemParams* item) {
    const RoomSO& room = *parts.shown.model;
    item->itemSpriteRenderer->SetColor(RoomItems::FadeOutColor);
    // This slot was already dressed together with another one, and its own look would overwrite
    // that.
    if (companions.contains(item->type)) co_return;
    const RoomObjectSO* slot = room.Find(item->type);
    const bool isOffered = std::ranges::count(room.GetAllInteractions(), item->type) > 0;
    const int choice = parts.shown.ChoiceFor(item->type);
    const bool isDefaultSlot = item->type >= Slot::DefaultRoom;
    // A slot from DefaultRoom on stands for the state before a choice, so it disappears once its
    // choice is 0 or more. Other slots are switched on in either case.
    item->GetObject().SetActive(!isDefaultSlot || choice < 0);
    if (!slot || !isOffered || !item->GetObject().IsActiveSelf()) co_return;

    const RoomObjectSO* parent = room.FindParent(item->type);
    if (isDefaultSlot && parent && parts.shown.ChoiceFor(parent->type) >= 0) co_return;  // it changes with its parent
    const RoomObjectParams* chosen = parts.shown.LookOf(item->type);
    // A chosen look that has no picture from nearby isn't shown in a zoomed room. The fallback in
    // LookAs therefore serves default looks and companions here.
    if (choice >= 0 && (!chosen || (isZoomed && chosen->spriteZoomedName.empty()))) co_return;

    const Look look = LookAs(chosen ? *chosen : slot->defaultParams, isZoomed);
    const RoomPicture picture(look.picture);
    co_await picture;
    // The item may belong to another room after the wait, so this has to come before anything is
    // shown on it.
    if (build != builds) co_return;
    item->Show(picture.Sprite(), look.position);
    // An object without a choice keeps the collider it was given when it came from the pool, and
    // has no companion to dress.
    if (!chosen) co_return;
    item->spriteDetector->UpdatePolygonCollider2D(picture.Sprite());

    RoomItemParams* companion = parts.items.GetItemParamsByType(slot->subType);
    const RoomObjectSO* companionSlot = room.Find(slot->subType);
    // The companion takes the look with the same index as this slot. With choice 2 it needs at
    // least 3 looks; if it has 2, it's left as it is.
    if (!companion || !companionSlot || choice >= static_cast<int>(companionSlot->objects.size())) co_return;
    // Noted before the wait, so that a companion later in the list is skipped even if its picture
    // fails. One that came earlier has its look replaced here.
    companions.insert(slot->subType);
    const Look companionLook = LookAs(companionSlot->objects[static_cast<std::size_t>(choice)], isZoomed);
    const RoomPicture companionPicture(companionLook.picture);
    co_await companionPicture;
    if (build != builds) co_return;
    companion->Show(companionPicture.Sprite(), companionLook.position);
    companion->spriteDetector->UpdatePolygonCollider2D(companionPicture.Sprite());
}

platform::Routine RoomBuilding::ShowBackgrounds(int build) {
    if (build != builds) co_return;
    const std::vector<stage::SpriteView*>& views = parts.scene.bgItems;
    const std::vector<RoomBGParams>& layers = parts.shown.model->bgParams;
    for (std::size_t i = 0; i < views.size(); ++i) {
        // With 3 views and 2 layers the third view is switched off, so that it doesn't keep a wall
        // of the former room. Layers beyond the number of views aren't shown.
        views[i]->GetObject().SetActive(i < layers.size());
        if (i >= layers.size()) continue;
        const RoomPicture picture(layers[i].bgSpriteName.empty() ? layers[i].bgSprite : layers[i].bgSpriteName);
        co_await picture;
        if (build != builds) co_return;
        views[i]->SetSprite(picture.Sprite());
        views[i]->GetObject().SetPosition(layers[i].position);
    }
}

// ---- From room to room

void RoomBuilding::ChangeRoom(int index, Callback onLoadingShowed, bool needToOverrideUserdata,
                              Callback onChangedFinish) {
    UserData::AnalyticsGained(AnalyticsCall::OnRoomFinished, {game::sections::RoomInfo(UserData::PlayersRoom())});
    // A visit to the room already on the screen ends here without calling either callback. A move
    // goes on, since the player's own index may still differ from the shown one.
    if (index == parts.shown.currentRoomIndex && !needToOverrideUserdata) return;
    if (!DataManager::Instance().GetRoomByIndex(index)) {
        // The caller may wait for this call to take down what it shows. onChangedFinish isn't
        // called, because no room was changed.
        if (onLoadingShowed) onLoadingShowed();
        UIManager::CreateComingSoonPopup();
        return;
    }
    GoTo(index, std::move(onLoadingShowed), needToOverrideUserdata, std::move(onChangedFinish));
    ActionBus::OnAction("roomChanged"_action);
}

void RoomBuilding::GoTo(int index, Callback onLoadingShowed, bool needToOverrideUserdata, Callback onChangedFinish) {
    // The player's index changes before the tutorials are configured and before the build, so both
    // find the new room as the player's own.
    if (needToOverrideUserdata) MoveIn(index);
    parts.tutorials.Config();
    // The old room is replaced from within this callback, when the loading screen is up. The
    // callbacks are copied into it, because it may run after GoTo has returned.
    UIManager::Instance().CreateLoadingScreen().Show(
        [this, index, onLoadingShowed, needToOverrideUserdata, onChangedFinish] {
            parts.scene.cam.UnZoom();
            if (onLoadingShowed) onLoadingShowed();
            const auto finish = [this, onChangedFinish, needToOverrideUserdata] {
                FinishChange(onChangedFinish, needToOverrideUserdata);
            };
            SetupRoom(finish, true, true, index);
        });
}

void RoomBuilding::MoveIn(int index) {
    // Comes first, since guests and the hud are told of the move next and may ask for the index.
    UserData::SetRoomIndex(index);
    for (RoomGuest* guest : RoomGuest::All()) guest->OnMovedIn();
    parts.scene.hud.UpdateRoomUI();
}

void RoomBuilding::FinishChange(const Callback& onChangedFinish, bool needToOverrideUserdata) {
    if (onChangedFinish) onChangedFinish();
    ui::SoundManager::Instance().PlayMetaMusic();
    // What follows waits until the loading screen is gone. A move reports the player's choices to
    // the levels, a return home lets queued windows through, and a visit does neither.
    UIManager::Instance().HideLoadingScreen([this, needToOverrideUserdata] {
        if (needToOverrideUserdata)
            parts.levels.OnIterationMaked(PlayersChoices());
        else if (parts.shown.IsPlayersOwn())
            WindowQueueManager::Instance().CheckQueue();
    });
    UIManager::Instance().HideTutorialPanel();
    needToOverrideUserdata ? parts.tutorials.MoveIn() : parts.tutorials.StartTutorial();
}

// From a visit to the previous room it leads back to the player's own one.
void RoomBuilding::ReturnToPrevRoom(Callback onFinish) {
    const int own = UserData::CurrentRoomIndex();
    // With the player's own room at 5, a call from room 5 leads to 4, and one from 4 leads back to
    // 5. From room 2 it leads to 4 as well.
    const int other = parts.shown.currentRoomIndex == own - 1 ? own : own - 1;
    ChangeRoom(other, {}, false, [this, onFinish = std::move(onFinish)] {
        if (parts.levels.isRoomEntered) UIManager::CreateSelectRoomWindow(parts.shown.currentRoomIndex, false);
        UIManager::Instance().ShowLoadingScreenLastSibling();
        if (onFinish) onFinish();
    });
}

}  // namespace meta

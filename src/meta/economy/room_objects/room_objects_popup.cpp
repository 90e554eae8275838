/*
 * Shows how many objects of the room were found, lets the player claim the doubled present, and
 * keeps the room's button up to date. Show fills the popup from RoomObjectsPort and the profile.
 * Hide, the play button and the end of the time all leave through CloseAnd, which stops the
 * countdowns, brings the UI back and clears the queue of this popup. The flag _canClickHide guards
 * that way: ClaimAnimation lowers it while the present flies and raises it again just before it
 * hides the popup.
 */
#include "meta/economy/room_objects/room_objects_popup.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "game/content/name_of_room.h"
#include "game/profile/identity.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/room_objects_port.h"
#include "meta/ports/room_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"

namespace meta {

namespace UserData = game::UserData;

namespace {

// The condition picks the rooms with an event time above 0. In the others Begin starts no event,
// so the popup needs no words for them.
const game::NameOfRoom Description(platform::AskedName::Kind::Text, "room_{}_event_description", 0,
                                   [](const game::RoomSO& room) { return room.m3RoomObjectsTime > 0; });

const game::RoomModel& Progress() { return UserData::GetRoomByIndex(UserData::CurrentRoomIndex()); }
// The countdowns get these as functions and not as values, so the end can be read anew while they
// run.
std::int64_t End() { return Progress().roomObjectsEventTime; }
std::int64_t EndOfDouble() { return Progress().doubleObjectsEndTimestamp; }

// Null when the room is missing; the callers then show an empty sprite.
const game::DialogAuthorScriptableObject* Owner() {
    const game::RoomSO* room = game::DataManager::Instance().GetRoomByIndex(UserData::CurrentRoomIndex());
    return room ? game::DataManager::Instance().GetDialogAuthorByName(room->roomOwner) : nullptr;
}

// Where the room's own present waits.
const platform::Object& GiftOf(const platform::Object* bar) {
    // Once a step finds nothing, bar stays null to the end of the loop, so one check afterwards
    // covers a missing bar as well as a missing child.
    for (const char* below : {"Holder", "Body", "Gift"}) bar = bar ? bar->Child(below) : nullptr;
    if (!bar) throw std::logic_error("there is no present behind the room's progress");
    return *bar;
}

}  // namespace

void M3RoomObjectsEventPopup::Show() {
    const RoomObjectsPort& event = RoomObjectsPort::Current();
    // At least 1, since the greatest count is 0 without a room and the fill divides by it. With 3
    // of 10 found the label says 3/10 and the fill is 0.3.
    const int most = std::max(event.GetM3RoomObjectMaxCount(), 1), found = Progress().roomObjectsCount;
    const bool isReached = found >= most;
    // CloseAnd refuses to close while this is false, as it is at first.
    _canClickHide = true;
    UIManager::Instance().SetUIVisibility(false);
    SetOpenPosition(RoomHudPort::Current().ButtonPlace("Room Objects Button"_template));
    CalculatePivot();
    roomObjectImg->SetSprite(event.GetM3RoomObject());
    progressLbl->SetText(fmt::format("{}/{}", found, most));
    progressImg->SetFill(static_cast<double>(found) / most);
    descLbl->SetText(game::DataManager::GetUILocalization(Description.Of(UserData::CurrentRoomIndex())));
    claimBtnLbl->SetKey(isReached ? "claim"_text : "prebooster_play"_text);
    const auto* owner = Owner();
    characterImg->SetSprite(owner ? owner->GetEmotionSprite(game::DialogAuthorEmotion::Neutral) : "");
    // A claim leaves the present hidden, so a popup that is shown again has to bring it back.
    giftRect->SetActive(true);
    giftRect->SetScale(1);
    timerHolder->SetActive(!isReached);
    closeObject->SetActive(!isReached);
    cleverCountdown.Follow(*cleverTimerHolder, *cleverTimerLbl, EndOfDouble);
    BaseShowAnim();
    // With all objects found there is no countdown, as the end of the time would hide the popup
    // before the claim.
    if (!isReached) countdown.Follow(*timerLbl, End, [this] { Hide(); });
}

void M3RoomObjectsEventPopup::OnPlayClicked() {
    if (!_canClickHide || IsClosing()) return;
    // The popup stays open for a claim, because the present flies out of it, and ClaimAnimation
    // closes it in the end. A level starts only from the callback, once the popup is closing
    // properly.
    if (Progress().roomObjectsCount >= RoomObjectsPort::Current().GetM3RoomObjectMaxCount()) return ClaimAnimation();
    CloseAnd([] {
        if (RoomPort* room = RoomPort::Current()) room->PlayMainLevel(false);
    });
}

// The present itself comes with the finished room; here the player sees that it counts twice.
void M3RoomObjectsEventPopup::ClaimAnimation() {
    // Turns away clicks on play and on close, which would start a second claim or close the popup
    // under the flying present.
    _canClickHide = false;
    const platform::Spawned<> bar = UIManager::CreateMetaProgressbar();
    UIManager::CreateMetaProgressbar.Call("ShowRoom");
    // The steps run later, when the bar may be gone, so each use of it tests it again.
    const auto call = [bar](const char* what) {
        if (bar) UIManager::CreateMetaProgressbar.Call(what);
    };
    platform::Sequence claiming;
    const Vector2 home = giftRect->Position();
    claiming.Insert(1, [this, bar] {  // by now the bar stands in its place
        if (!bar) return;
        platform::JumpInWorld(*giftRect, GiftOf(bar.GetObject()).WorldPosition(), 500).Over(0.75).Play();
    });
    // The flight starts at 1 and takes 0.75, so it is over at 1.75. Its tweens are stopped before
    // the present goes back to its first place, so that none can move it away again.
    claiming.Insert(1.75, [this, home, call] {
        platform::KillTweensOf(*giftRect);
        giftRect->SetActive(false);
        giftRect->SetPosition(home);
        call("ShowX2Animation");
    });
    claiming.Insert(2.75, [this, call] {
        call("Hide");
        // Has to come before Hide, which would do nothing otherwise.
        _canClickHide = true;
        Hide();
        RoomHudPort::Current().UpdateRoomUI();
    });
    claiming.SetTarget(*this).Play();
}

void M3RoomObjectsEventPopup::Hide() { CloseAnd({}); }

// The popup may have been opened by its button. Then the one that waits in the queue has nothing more to say. When the
// player goes on to a level, no other popup comes before that.
void M3RoomObjectsEventPopup::CloseAnd(Callback then) {
    if (!_canClickHide || IsClosing()) return;
    countdown.Stop();
    cleverCountdown.Stop();
    UIManager::Instance().SetUIVisibility(true);
    Close([then = std::move(then)] {
        // Without a callback the last argument is true, with one it is false. The entry is removed
        // before the callback runs, so it can't come up once the level was asked for.
        WindowQueueManager::Instance().RemoveWindowFromQueueByType(WindowKind::MetaM3RoomObjectsEventWindow, !then);
        if (then) then();
    });
}

void MetaM3RoomObjectsButton::Update() {
    const auto* owner = Owner();
    icon->SetSprite(owner ? owner->GetAuthorSpriteByTypeAndEmotion(UserData::CharacterVariant()) : "");
    // Update can run often, but the countdown is started once for each time the button appears:
    // Enabled raises isNew, and the exchange reads and lowers it in one go. Disabled stops the
    // countdown, so the next appearance needs a new one.
    if (!std::exchange(isNew, false)) return;
    roomObjectImg->SetSprite(RoomObjectsPort::Current().GetM3RoomObject());
    countdown.Follow(*timerLbl, End, [this] {
        GetObject().SetActive(false);
        RoomHudPort::Current().UpdateRoomUI();  // the offer to double the objects goes, too
    });
}

void MetaM3RoomObjectsButton::Bounce() {
    // A second object may arrive within the 0.2 that a bounce takes. Without the reset the new
    // bounce would start from a scale somewhere between 0.96 and 1.
    platform::KillTweensOf(GetObject());
    GetObject().SetScale(1);
    platform::Sequence bouncing;
    bouncing.Append(platform::ScaleTo(GetObject(), 0.96).Over(0.1));
    bouncing.Append(platform::ScaleTo(GetObject(), 1).Over(0.1));
    bouncing.Play();
}

}  // namespace meta

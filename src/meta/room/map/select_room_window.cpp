/*
 * Shows the rooms as a row of pooled cards around curIndex, from which each card's place and scale
 * are worked out. Show builds the row through ConfigWindow; Step changes curIndex and
 * CenterNextRoom slides the cards to match. When a room has been finished, ShowAnimateFinishRoom
 * first plays that card's show and then slides on to the next room to do. Presses and keys count
 * only while canHide is set, from the end of the opening animation until HideWindow. The cards go
 * back to the pool when the closing animation has ended.
 */
#include "meta/room/map/select_room_window.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/ports/action_bus.h"
#include "meta/room/finish/room_completion.h"
#include "meta/room/menu/task_item.h"
#include "meta/room/room_building.h"
#include "meta/room/room_manager.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"
#include "views/text_field.h"

namespace meta {

namespace UserData = game::UserData;
using game::DataManager;
using platform::Object;
using platform::Vector2;

namespace {

constexpr double sideOffset = 677;  // between the middles of two cards
constexpr platform::Color screenBlockerGlowColor{0.62, 0.5, 0.3, 0.8};
constexpr Vector2 Reference{1920, 1080};

}  // namespace

void SelectRoomWindow::Show(int currentRoomIndex, bool needAnimation) {
    trackTransform = {};
    isLeaving = canHide = false;
    curIndex = currentRoomIndex == PlayersRoom ? UserData::CurrentRoomIndex() : currentRoomIndex;
    // The layout has to be up to date before the screen's size is read below.
    views::LayOut();
    const Vector2 size = screen->Size();
    // The shares of width and height are multiplied and capped at 1: 1440 by 1080 gives 0.75,
    // while 2400 by 1080 would give 1.25 and stays at 1.
    contentRect->SetScale(std::min(size.x / Reference.x * size.y / Reference.y, 1.0));
    closeBtn->SetActive(!needAnimation);
    for (stage::SpriteView* arrow : {&*leftArrow, &*rightArrow}) arrow->SetColor({});  // they may still be half faded
    UIManager::Instance().SetUIVisibility(false);
    ConfigWindow();
    if (needAnimation) {
        // Stays off through the finish show; the end of CenterNextRoom's slide, or HideWindow,
        // turns it on again.
        UIManager::Instance().SetInteractionState(false);
        // Done before the window opens, or the card would be seen complete ahead of its own show.
        if (auto& centred = spawnedItems.at(curIndex)) centred->HideContent();
    }
    BaseShowAnim([this, needAnimation] {
        canHide = true;
        if (!needAnimation) return;
        ShowAnimateFinishRoom();
        ActionBus::OnAction("selectRoomShowed"_action);
    });
}

// A finished room unlocks the next one, and who has moved back finds open what he had reached.
void SelectRoomWindow::ConfigWindow() {
    const int current = UserData::CurrentRoomIndex();
    // With room 3 current and unfinished, cards up to 3 are open; once it is finished, 4 is too.
    // Beyond that, only TaskItem::IsOpen can open a card.
    const int unlocked = current + (RoomManager::Instance().Parts().completion.IsRoomFinished() ? 1 : 0);
    spawnedItems.clear();
    const auto& rooms = DataManager::Instance().rooms;
    // A card's place in the row is also used as its room index, so the ordinary rooms have to fill
    // indexes 0 to count - 1 without a gap.
    const auto count = static_cast<int>(std::ranges::count(rooms, false, &game::RoomSO::isEvent));
    for (int i = 0; i < count; ++i) {
        const game::RoomSO* room = DataManager::Instance().GetRoomByIndex(i);
        if (room && !room->isEvent) CreateItem(i > unlocked && !TaskItem::IsOpen(i), i, false);
    }
    // The last card takes the index after the last room. With 10 rooms it is card 10, locked until
    // there is a post for room 9.
    CreateItem(!UserData::IsInstagramPostExist(count - 1), count, true);
    // The card just added means that the row isn't empty, so the upper bound is at least 0, as
    // clamp needs.
    curIndex = std::clamp(curIndex, 0, static_cast<int>(spawnedItems.size()) - 1);
    for (std::size_t i = 0; i < spawnedItems.size(); ++i) {
        Object& card = spawnedItems[i]->GetObject();
        card.SetPosition(PlaceOf(static_cast<int>(i)));
        card.SetScale(ScaleOf(static_cast<int>(i)));
    }
    CheckArrows();
}

void SelectRoomWindow::CreateItem(bool isLocked, int roomIndex, bool isComingSoon) {
    // Being locked is tested first, so a locked card for the rooms to come uses the locked layout
    // as well.
    const std::string_view layout = isLocked       ? "SelectRoom_LockedObject"_template
                                    : isComingSoon ? "Room Card"_template  // nobody moves in there
                                                   : "SelectRoom_Object"_template;
    auto card = UIManager::UIPool().Spawn<SelectRoomObject>(layout, &*contentRect);
    card->Config(roomIndex, isLocked, isComingSoon);
    // Has to come after Config, which clears this callback. With room 3 current, a locked card 4
    // still gets it, but a locked card 5 doesn't.
    if (!isComingSoon && (!isLocked || roomIndex <= UserData::CurrentRoomIndex() + 1))
        card->SetClickCallback([this](int index) { OnChangeClicked(index); });
    card->SetCardClickCallback([this](int index) { OnCardClicked(index); });
    spawnedItems.push_back(card);
}

// With curIndex 2, card 2 is at 0, card 1 at -677 and card 4 at 1354.
Vector2 SelectRoomWindow::PlaceOf(int index) const { return {(index - curIndex) * sideOffset, 0}; }

double SelectRoomWindow::ScaleOf(int index) const {
    double scale = 1, part = 0.44;
    // Each step away takes off less than the one before: 1 in the middle, then 0.56, 0.34 and
    // about 0.19.
    for (int away = 1; away <= std::abs(index - curIndex); ++away) scale -= part /= away;
    return scale;
}

void SelectRoomWindow::CheckArrows() {
    leftArrow->GetObject().SetActive(curIndex > 0);
    rightArrow->GetObject().SetActive(curIndex < static_cast<int>(spawnedItems.size()) - 1);
}

void SelectRoomWindow::CenterNextRoom(bool needToInterval, std::function<void()> onComplete) {
    // The wait of half a second leaves the finished card in the middle a little longer before the
    // row moves.
    const double start = needToInterval ? 0.5 : 0;
    sliding.Kill();
    platform::Sequence slide;
    for (std::size_t i = 0; i < spawnedItems.size(); ++i) {
        Object& card = spawnedItems[i]->GetObject();
        slide.Insert(start, platform::MoveTo(card, PlaceOf(static_cast<int>(i))).Over(1));
        slide.Insert(start, platform::ScaleTo(card, ScaleOf(static_cast<int>(i))).Over(1));
    }
    for (stage::SpriteView* arrow : {&*leftArrow, &*rightArrow}) {
        slide.Insert(start, platform::Fade(*arrow, 0).Over(0.15));
        slide.Insert(start + 0.6, platform::Fade(*arrow, 1).Over(0.5));
    }
    slide.OnComplete([then = std::move(onComplete)] {
        UIManager::Instance().SetInteractionState(true);
        if (then) then();
    });
    sliding = slide.SetTarget(*this).Play();
}

void SelectRoomWindow::Step(int by) {
    const int count = static_cast<int>(spawnedItems.size());
    if (!canHide || count == 0) return;
    // The row wraps round: from card 0 of 6, a step of -1 gives 5. Adding count keeps the sum from
    // going negative, as % would keep the sign; so a step back has to be smaller than the row.
    curIndex = (curIndex + by + count) % count;
    CheckArrows();
    CenterNextRoom(false, {});
}

void SelectRoomWindow::MoveToNextItem() { Step(1); }
void SelectRoomWindow::MoveToPrevItem() { Step(-1); }

void SelectRoomWindow::OnCardClicked(int index) {
    if (canHide && index != curIndex) Step(index - curIndex);
}

// A press before the window has opened is none: it couldn't close, but the room would change.
void SelectRoomWindow::OnChangeClicked(int index) {
    if (!canHide) return;
    if (index != curIndex) return Step(index - curIndex);
    const bool isAhead = index > UserData::CurrentRoomIndex();  // he moves in there
    // Set before HideWindow, because the closing callback reads it to decide whether the window
    // queue goes on.
    isLeaving = index != RoomManager::Instance().Parts().shown.currentRoomIndex;
    HideWindow();
    RoomManager::Instance().Parts().building.ChangeRoom(index, {}, isAhead, {});
    ActionBus::OnAction("roomSelected"_action);
}

void SelectRoomWindow::HighlightCentred() const {
    UIManager::Instance().HighlightThing(spawnedItems.at(curIndex)->WayIn());
}

void SelectRoomWindow::ShowAnimateFinishRoom() {
    auto& finished = spawnedItems.at(curIndex);
    // From here on Update keeps the particles on this card, even while it slides aside.
    trackTransform = *finished;
    platform::Sequence show = finished->AnimateShow(0.3);
    // Runs later, so it holds a handle of its own instead of a reference into spawnedItems, and
    // tests it before use.
    show.Append([this, card = finished] {
        rewardParticles->Play();
        if (card) card->ShowGlowEffect(*screenBlocker, screenBlockerGlowColor);
    });
    show.AppendPause(1);
    show.Append([this] {
        // Who has moved back goes on to the next room that isn't finished.
        const int last = static_cast<int>(spawnedItems.size()) - 1;
        // Goes at least one card on, then past rooms that have a post. From room 2 with posts up
        // to 4 it stops at 5; if all have one, it ends on the card for the rooms to come.
        do {
            curIndex = std::min(curIndex + 1, last);
        } while (curIndex < last && UserData::IsInstagramPostExist(curIndex));
        CheckArrows();
        CenterNextRoom(true, [this] {
            if (auto& centred = spawnedItems.at(curIndex)) centred->ShowSelectAnim();
        });
    });
    finishing = show.SetTarget(*this).Play();
}

void SelectRoomWindow::Update() {
    if (trackTransform) {
        Object& sparks = rewardParticles->GetObject();
        // The particles and the card may have different parents, so the place is taken through
        // world coordinates.
        sparks.SetPosition(sparks.Parent()->ToLocal(trackTransform->GetObject().WorldPosition()));
        sparks.SetScale(trackTransform->GetObject().Scale());
    }
    if (!canHide || !stage::Pointer::AreTargetsOn() || views::TextField::Writing()) return;
    if (stage::Keys::WentDown("Right")) MoveToNextItem();
    if (stage::Keys::WentDown("Left")) MoveToPrevItem();
    if (game::GameSettings::UseCheats() && stage::Keys::WentDown("T")) {
        spawnedItems.at(curIndex)->HideContent();
        ShowAnimateFinishRoom();
    }
}

void SelectRoomWindow::HideWindow() {
    // Only the first call after opening gets through, so the cards are despawned once.
    if (!std::exchange(canHide, false)) return;
    trackTransform = {};
    // Both sequences have callbacks that look up spawnedItems, which is emptied below.
    finishing.Kill();
    sliding.Kill();
    // A slide that is killed doesn't get to turn the interaction on again, so it is done here.
    UIManager::Instance().SetInteractionState(true);
    UIManager::Instance().SetUIVisibility(true);
    // The cards are kept until the closing has ended, as they are still seen during it.
    Close([this] {
        for (auto& card : spawnedItems)
            if (card) UIManager::UIPool().Despawn(*card.GetObject());
        spawnedItems.clear();
        if (!isLeaving) WindowQueueManager::Instance().CheckQueue();  // what has waited behind it
    });
}

}  // namespace meta

#pragma once

#include <functional>
#include <vector>

#include "meta/room/map/select_room_object.h"
#include "platform/stage/particles.h"
#include "ui/popups/base_popup.h"
#include "views/rect.h"

namespace meta {

// The rooms of the house as a row of cards, the one in the middle full size, and after them one for those to come. From
// here the player visits a room again, or moves on when his own is finished.
class SelectRoomWindow : public ui::BasePopup {
public:
    static constexpr int PlayersRoom = -1;

    // Animated: the player's room is finished; its card shows it, and then the next one is offered.
    void Show(int currentRoomIndex, bool needAnimation);
    void HideWindow();

    void MoveToNextItem();
    void MoveToPrevItem();
    void OnCardClicked(int index);
    void OnChangeClicked(int index);
    void HighlightCentred() const;

protected:
    void Update() override;

private:
    void ConfigWindow();
    void CreateItem(bool isLocked, int roomIndex, bool isComingSoon);
    void CenterNextRoom(bool needToInterval, std::function<void()> onComplete);
    void CheckArrows();
    void ShowAnimateFinishRoom();
    void Step(int by);
    platform::Vector2 PlaceOf(int index) const;
    double ScaleOf(int index) const;

    views::Part<> contentRect{*this, "Cards"};
    views::Part<> closeBtn{*this, "Close"};
    views::Part<stage::SpriteView> leftArrow{*this, "Left Arrow"};
    views::Part<stage::SpriteView> rightArrow{*this, "Right Arrow"};
    views::Part<stage::Particles> rewardParticles{*this, "Reward Particles"};
    views::Part<views::Rect> screen{*this};
    views::Operation next{*this, "MoveToNextItem", [this] { MoveToNextItem(); }};
    views::Operation previous{*this, "MoveToPrevItem", [this] { MoveToPrevItem(); }};
    views::Operation highlight{*this, "HighlightCentred", [this] { HighlightCentred(); }};
    views::Operation hide{*this, "HideWindow", [this] { HideWindow(); }};

    std::vector<platform::Spawned<SelectRoomObject>> spawnedItems;
    int curIndex = 0;
    bool isLeaving = false;  // for another room
    bool canHide = false;
    platform::Ref<SelectRoomObject> trackTransform;  // the particles follow it
    platform::Tween finishing, sliding;
};

}  // namespace meta

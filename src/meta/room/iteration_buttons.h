#pragma once

#include <vector>

#include "game/content/room_content.h"
#include "platform/pool.h"
#include "platform/tween.h"

namespace meta {

class UIIterationButton;

// The buttons that float over what can be decorated next, and the one that leads into the next level: early in the
// first room the player is led to decorate first.
class IterationButtons {
public:
    explicit IterationButtons(struct RoomParts& allParts) : parts(allParts) {}

    void ConfigureIterationButtons(bool hideButtons);  // makes them anew; a visited room has none
    void DespawnIterationButtos();
    void ShowIterationButtons();
    void HideIterationButtons(bool hidePlayBtn, bool needToShowIterationBtns);  // false: nor with the next show
    void CheckAvailableIterationButtons();                                      // after the player's coins have changed
    void ShowInEventRoom();  // whether they may show at all, which only that room asks

    UIIterationButton* ButtonOf(game::RoomObjectType type) const;  // none when there is none

    void PreparePlayBtn();  // as the room is made
    void HardShowPlayBtn() { hardShowPlayBtn = true; }
    void BouncePlayBtn();
    void CheckPlayButtonSequence();  // ends the bouncing

    void FollowItems();  // in each frame: where their objects are seen now

private:
    const game::RoomIterationQueueModel* CurrentStep() const;
    bool MayPlay() const;

    RoomParts& parts;
    std::vector<platform::Spawned<UIIterationButton>> ui_iterationButton;  // in the order of the room's slots
    bool needToShowIterationButtons = true;
    bool hardShowPlayBtn = false;
    platform::Sequence showInteractionsSeq;  // of a step that has just opened
    platform::Tween playBtnScaleSeq;
};

}  // namespace meta

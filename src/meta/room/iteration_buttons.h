#pragma once

#include <vector>

#include "game/content/room_content.h"
#include "platform/pool.h"
#include "platform/tween.h"

namespace meta {

class UIIterationButton;

// The buttons that float over what can be decorated next, and the one that leads into the next level. Early in the
// first room that one is hidden, so that the player decorates first.
class IterationButtons {
public:
    explicit IterationButtons(struct RoomParts& allParts) : parts(allParts) {}

    void ConfigureIterationButtons(bool hideButtons);  // makes them anew; a visited room has none
    void DespawnIterationButtos();
    void ShowIterationButtons();
    // With needToShowIterationBtns the next ShowIterationButtons brings them back, otherwise only the one after it.
    void HideIterationButtons(bool hidePlayBtn, bool needToShowIterationBtns);
    void CheckAvailableIterationButtons();  // after the player's coins have changed
    void ShowInEventRoom();                 // in the season's room they only show when its story lets them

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
    std::vector<platform::Spawned<UIIterationButton>> ui_iterationButton;  // in the order in which they are offered
    bool needToShowIterationButtons = true;
    bool hardShowPlayBtn = false;
    platform::Sequence showInteractionsSeq;  // of a step in which nothing is chosen yet
    platform::Tween playBtnScaleSeq;
};

}  // namespace meta

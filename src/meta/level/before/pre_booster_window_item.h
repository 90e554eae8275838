#pragma once

#include <functional>

#include "game/settings/vocabulary.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using game::PreBoosterType;
using platform::Object;
using platform::Vector2;
using views::Part;

// One booster that the player may take into the level: bought or taken with a tap, and put back with the next.
class PreBoosterWindowItem : public views::View {
public:
    PreBoosterType type = PreBoosterType::None;
    int preboosterActivateLvl = 0;  // the number of the level from which it is there
    int price = 150;                // in crystals

    void PrepareToShow(bool isFree, bool isAvailable, std::function<void(PreBoosterWindowItem&)> onBoosterClicked);
    void ShowOwned();  // unless it is selected
    void OnClick();
    void SetLock() { lockClick = true; }
    bool IsSelected() const { return !canClick; }
    bool IsThere() const { return isPreboosterAvailable || count > 0; }

    void StopAvailableShowAnimation();
    // What is selected is armed for the level at once. Its picture jumps to the room's play button a little later, in
    // front of the window.
    void CheckForUsedPreBooster(double timeToStartAnimation, Object& inFront);

protected:
    void Disabled() override;

private:
    bool Pay();
    void Select();
    void Deselect();
    void Arm() const;
    void ShowPrice();
    void StartSelectedEffect();
    void StopSelectedSeq();
    platform::Routine AvailableTooltipShow();

    Part<stage::SpriteView> bg{*this, "Back"};
    Part<stage::SpriteView> icon{*this, "Icon"};
    Part<> lockedIcon{*this, "Locked"};
    Part<stage::TextView> priceLbl{*this, "Price"};
    Part<> selectedBG{*this, "Selected Back"};
    Part<> selectedIcon{*this, "Selected"};
    Part<stage::Group> availableTooltipObject{*this, "Tooltip"};
    Part<stage::TextView> availableTooltipText{*this, "Tooltip Words"};
    views::Operation click{*this, "OnClick", [this] { OnClick(); }};

    std::function<void(PreBoosterWindowItem&)> _onBoosterClicked;
    bool _isFree = false;
    bool isPreboosterAvailable = false;
    bool canClick = true;
    bool lockClick = false;
    int count = 0;
    platform::Running availableTooltipShowCoroutine;
    platform::Sequence selectedSeq;
};

}  // namespace meta

#pragma once

#include "game/settings/vocabulary.h"
#include "meta/popups/base_popup.h"
#include "platform/stage/text_view.h"

namespace meta {

// Says what the booster in hand does. The board stays free, since the player aims there.
class BoosterHelpPopup : public BasePopup {
public:
    void Show(game::M3BoosterKind boosterKind);
    void Hide();

private:
    Part<stage::SpriteView> boosterImage{*this, "Booster"};
    Part<stage::TextView> descriptionText{*this, "Words"};
    Operation close{*this, "OnCloseClicked", [this] { Hide(); }};

    bool isClosing = false;
};

}  // namespace meta

#pragma once

#include "game/settings/vocabulary.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// Says what the booster in hand does. The board stays free, since the player aims there.
class BoosterHelpPopup : public ui::BasePopup {
public:
    void Show(game::M3BoosterKind boosterKind);
    void Hide() { Close(); }

private:
    Part<stage::SpriteView> boosterImage{*this, "Booster"};
    Part<stage::TextView> descriptionText{*this, "Words"};
    Operation close{*this, "OnCloseClicked", [this] { Hide(); }};
};

}  // namespace meta

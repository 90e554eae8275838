#pragma once

#include <string>
#include <vector>

#include "game/settings/vocabulary.h"
#include "platform/content_names.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

struct BoosterPopupParams {
    game::M3BoosterKind kind = game::M3BoosterKind::None;
    platform::TextKey boosterName, boosterDesc;
    platform::PictureName boosterImg;  // where this or boosterDesc is empty, the booster's own is shown
    int onePrice = 0, threePrice = 0;  // in crystals

    std::string Fault() const;
};

// Sells one or three of a booster that the player has run out of, and takes it in hand at once.
class BuyBoosterPopup : public ui::BasePopup {
public:
    std::vector<BoosterPopupParams> boostersParams;

    void Show(game::M3BoosterKind kind);
    void Hide() { Close(); }

protected:
    void Made() override;

private:
    void OnBuyClicked(bool isOne);

    Part<stage::TextView> titleLbl{*this, "Title"};
    Part<stage::TextView> descLbl{*this, "Words"};
    Part<stage::SpriteView> boosterImg{*this, "Booster"};
    Part<stage::SpriteView> oneBtn{*this, "One"};
    Part<stage::SpriteView> threeBtn{*this, "Three"};
    Part<stage::TextView> buyOneBtnLbl{*this, "One Label"};
    Part<stage::TextView> buyThreeBtnLbl{*this, "Three Label"};
    Operation buy{*this, "OnBuyClicked", [this](bool isOne) { OnBuyClicked(isOne); }};
    Operation hide{*this, "Hide", [this] { Hide(); }};

    const BoosterPopupParams* _boosterParams = nullptr;
};

}  // namespace meta

#pragma once

#include <string>
#include <vector>

#include "game/records/reward_traits.h"
#include "platform/content_names.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

struct RewartPopupItem {
    game::RewardType type = game::RewardType::Coin;
    int count = 1;
    platform::PictureName spriteName;
    platform::TextKey locDescKey;
    int levelIndex = 0;  // the number of the level whose win brings it; a booster comes with the first that has it

    int Level() const;
    std::string Fault() const;
};

// What some levels give besides coins, once. After the last room it says instead that there is more to come.
class RewardPopup : public ui::BasePopup {
public:
    std::vector<RewartPopupItem> rewards;

    void Show();
    void ShowCommingSoon();
    void Hide();

protected:
    void Update() override;

private:
    const RewartPopupItem* TakeReward() const;  // of the first level that still has one
    void OnClaimClicked();

    views::Part<> linesContainer{*this, "Rays"};
    views::Part<stage::SpriteView> rewardIcon{*this, "Reward", views::Missing::IsAllowed};
    views::Part<stage::TextView> countLbl{*this, "Count", views::Missing::IsAllowed};
    views::Part<stage::TextView> descLbl{*this, "Words"};
    views::Operation claim{*this, "OnClaimClicked", [this] { OnClaimClicked(); }};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};

    bool isCommingSoon = false;
};

}  // namespace meta

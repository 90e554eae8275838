/*
 * Sells one or three of a booster for crystals. Show finds the prices for the kind, fills in the
 * popup and remembers the params that OnBuyClicked reads, so a purchase needs a Show before it.
 * Without enough crystals the shop opens, with a callback that tries the same purchase again. Once
 * paid, the reward is cached and applied, the popup closes, and the bar behaves as if the booster
 * had been tapped.
 */
#include "meta/level/boosters/buy_booster_popup.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

#include "game/profile/cached_rewards.h"
#include "game/profile/wallet.h"
#include "game/records/reward_traits.h"
#include "meta/level/boosters/booster_bar.h"
#include "meta/ports/rewards_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/stage/texts.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

using game::M3BoosterKind;
namespace UserData = game::UserData;

// Only a tint: the button still takes taps, and OnBuyClicked then leads to the shop.
constexpr platform::Color TooDear{0.62F, 0.62F, 0.68F, 1};

// A price equal to the player's crystals is still affordable, so 50 crystals leave a price of 50
// untinted. The translated pattern is known only at run time and gets the amount first, then the
// price.
void Offer(int amount, int price, stage::SpriteView& button, stage::TextView& label) {
    button.SetColor(UserData::CrystalsCount() < price ? TooDear : platform::Color());
    label.SetText(fmt::format(fmt::runtime(stage::Texts::Of("buy_booster_popup_btn"_text)), amount, price));
}

}  // namespace

// An empty result means no fault. The description and the picture may be missing, as Show has a
// substitute for them.
std::string BoosterPopupParams::Fault() const {
    if (boosterName.empty()) return "\"boosterName\" is missing";
    return onePrice < 1 || threePrice < 1 ? "\"onePrice\" and \"threePrice\" are needed" : "";
}

void BuyBoosterPopup::Made() {
    for (const game::RewardTraits& reward : game::Boosters())
        if (std::ranges::count(boostersParams, reward.booster.kind, &BoosterPopupParams::kind) == 0)
            platform::LogError("{}: nobody sells the booster {}", GetObject().Way(),
                               platform::NameOf(reward.booster.kind));
}

void BuyBoosterPopup::Show(M3BoosterKind kind) {
    const auto params = std::ranges::find(boostersParams, kind, &BoosterPopupParams::kind);
    const game::RewardTraits* booster = game::FindBooster(kind);
    if (params == boostersParams.end() || !booster)
        throw std::logic_error(fmt::format("the booster {} is not sold", platform::NameOf(kind)));
    // Points into boostersParams, so the vector must not change between Show and the last
    // purchase.
    _boosterParams = &*params;
    titleLbl->SetKey(params->boosterName);
    descLbl->SetKey(params->boosterDesc.empty() ? booster->booster.help : params->boosterDesc);
    boosterImg->SetSprite(params->boosterImg.empty() ? booster->picture : params->boosterImg);
    Offer(1, params->onePrice, *oneBtn, *buyOneBtnLbl);
    Offer(3, params->threePrice, *threeBtn, *buyThreeBtnLbl);
    const BoosterBar* bar = BoosterBar::Current();
    // The popup opens from the booster's button, or from a default position when no bar is active
    // or the bar lacks the kind.
    const Match3BoosterButton* button = bar ? bar->GetBoosterButtonByKind(kind) : nullptr;
    SetOpenPosition(button ? button->GetObject().WorldPosition() : Vector2());
    CalculatePivot();
    BaseShowAnim();
}

void BuyBoosterPopup::OnBuyClicked(bool isOne) {
    if (IsOpening() || IsClosing()) return;  // a tap before it is seen was meant for the board
    const int price = isOne ? _boosterParams->onePrice : _boosterParams->threePrice;
    // Payment comes first, so nothing is given when it fails.
    if (!UserData::SpendCrystals(price, game::CoinsSpendTargetKind::BuyBoosterWindow)) {
        const Object& pressed = (isOne ? oneBtn : threeBtn)->GetObject();
        UIManager::CreateShopWindow(pressed.WorldPosition(),
                                    [popup = platform::Ref(*this), isOne] {
                                        // The popup may be gone by the time the shop calls back.
                                        if (popup) popup->OnBuyClicked(isOne);
                                    },
                                    {});
        return;
    }
    const M3BoosterKind kind = _boosterParams->kind;
    ui::SoundManager::Instance().PlaySound("sfx_main_buy"_sound);
    UserData::CacheReward(game::FindBooster(kind)->type, isOne ? 1 : 3, false);
    RewardsPort::Current().ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::BuyBoosterWindow, false);
    Hide();
    if (BoosterBar* bar = BoosterBar::Current()) {
        // The bought boosters are already applied here, so the button shows the new count before
        // the tap is passed on.
        bar->UpdateBoosterButtons();
        bar->BoosterButtonClicked(kind);
    }
}

}  // namespace meta

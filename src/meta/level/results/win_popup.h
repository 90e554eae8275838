#pragma once

#include <vector>

#include "meta/ports/video_offer.h"
#include "meta/windows/rewards/coins_counter.h"
#include "meta/windows/rewards/snooze.h"
#include "meta/windows/rewards/turns_offer_counter.h"
#include "platform/stage/particles.h"
#include "ui/popups/popup_controller.h"

namespace meta {

using views::Operation;
using views::Part;

// What the level has earned flies into the player's purse, fifty coins at a time. The coins themselves wait in the
// profile until the room credits them.
class WinPopup : public ui::PopupController {
public:
    double SpeedUpMultiplier = 5;
    double FlyingTapDuration = 0.25;
    double FlyingTapNextDelay = 0.05;

    static constexpr int kWinRewardCoins = 250;  // for a video

    void Init(const ui::PopupArgs& args) override;
    void Continue();  // out of the level; coins that still fly hurry and land first
    platform::Routine ShowFlyingTapsRoutine();

protected:
    void OnClosing() override;
    void Destroyed() override;

private:
    void ShowOffers();
    void ShowIntro();
    void TurnLights();
    platform::Routine CountUp();
    void Fly();
    void Land(Object& tap);
    platform::Routine SpeedUp();
    void ContinueByItself();
    void OnAddWinAdReward();
    void OnPlayNextLevelClicked();

    Part<> titleRect{*this, "Title"};
    Part<> coinRect{*this, "Won"};
    Part<stage::TextView> coinsCounterText{*this, "Won Coins"};
    Part<CoinsCounter> coinsCounter{*this, "Purse"};
    Part<> FlyingTapsContainer{*this, "Flying Taps"};
    Part<stage::SpriteView> character{*this, "Character"};
    Part<Snooze> snooze{*this, "Snooze"};
    Part<stage::SpriteView> coinGlowImage{*this, "Rays"};
    Part<stage::SpriteView> gradientImage{*this, "Glow"};
    Part<stage::Particles> confetti{*this, "Confetti"};
    Part<> adRewardButton{*this, "For A Video"};
    Part<> playNextBtn{*this, "Next Level"};
    Part<stage::SpriteView> playNextBtnImg{*this, "Next Level"};
    Part<stage::TextView> playNextLbl{*this, "Next Level Number"};
    Part<TurnsOfferCounter> playBtnTurnsOffer{*this, "More Moves"};
    Operation goOn{*this, "Continue", [this] { Continue(); }};
    Operation fly{*this, "ShowFlyingTapsRoutine", [this] { Start(ShowFlyingTapsRoutine()); }};
    Operation watch{*this, "OnAddWinAdReward", [this] { OnAddWinAdReward(); }};
    Operation next{*this, "OnPlayNextLevelClicked", [this] { OnPlayNextLevelClicked(); }};

    static constexpr VideoOffer video{game::AdVideoCfg::PlacementType::Win};
    VideoChanges videos;
    std::function<void()> continueCallback;
    int wonCoins = 0;                     // the profile may credit them while they are shown
    int coinsToCount = 0;                 // until the purse shows them all
    std::vector<platform::Tween> tweens;  // of the coins that fly
    int tapsLeft = 0;                     // until all have landed
    bool isSpeedUp = false;
    platform::Running counting;
    platform::Subscription onLevelLoaded;  // set when the next level has been asked for
};

}  // namespace meta

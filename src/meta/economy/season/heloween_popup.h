#pragma once

#include "game/settings/vocabulary.h"
#include "meta/windows/rewards/countdown.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// The pages of the season: the way in, a night that can be bought, another run, and the reward.
class HeloweenPopup : public ui::BasePopup {
public:
    void Open(bool isRestart, bool isStart, bool isReward);
    void ShowStart();
    void ShowReward();
    void Show(bool isRestart);
    void Hide() { HideAnd({}); }

    static constexpr int Crystals = 100;  // for an ending, whichever it was

private:
    void ShowPrices();
    void OpenPage(platform::Object& page, const char* titleKey, bool needToAutoHide);
    void HideAnd(Callback after);
    static void Buy(game::OfferType what);
    void OnBought(const std::string& inappId);
    void OnNightBought();
    void OnRestartBought();

    void OnStartClicked();
    void OnClaimClicked();
    void OnCloseClicked();          // out of the event's room
    void OnCloseFromMetaClicked();  // nothing else shall open now
    void OnCloseMetaClicked();      // on with what waits

    Part<> card{*this, "Card"};  // what all pages share but the reward, which leaves the ending to be seen
    Part<stage::TextView> titleLbl{*this, "Title"};
    Part<> timerPlate{*this, "Time Plate"};
    Part<stage::TextView> timerLbl{*this, "Time"};
    Part<> startContent{*this, "Start Page"};
    Part<> buyContent{*this, "Buy Page"};
    Part<> restartContent{*this, "Restart Page"};
    Part<> rewardContent{*this, "Reward Page"};
    Part<stage::TextView> startDescLbl{*this, "Start Words"};
    Part<stage::TextView> descLbl{*this, "Buy Words"};
    Part<stage::TextView> restartDescLbl{*this, "Restart Words"};
    Part<stage::TextView> buyPriceLbl{*this, "Buy Price"};
    Part<stage::TextView> restartPriceLbl{*this, "Restart Price"};
    Part<stage::TextView> crystalsLbl{*this, "Crystals"};

    Operation start{*this, "OnStartClicked", [this] { OnStartClicked(); }};
    Operation buy{*this, "OnBuyClicked", [] { Buy(game::OfferType::HeloweenStart); }};
    Operation restart{*this, "OnRestartClicked", [] { Buy(game::OfferType::HeloweenRestart); }};
    Operation claim{*this, "OnClaimClicked", [this] { OnClaimClicked(); }};
    Operation close{*this, "OnCloseClicked", [this] { OnCloseClicked(); }};
    Operation closeFromMeta{*this, "OnCloseFromMetaClicked", [this] { OnCloseFromMetaClicked(); }};
    Operation closeMeta{*this, "OnCloseMetaClicked", [this] { OnCloseMetaClicked(); }};

    Countdown countdown;
    platform::Subscription onBought, onPending;
};

void AddHeloweenPopup();

}  // namespace meta

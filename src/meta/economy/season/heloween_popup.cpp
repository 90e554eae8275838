/*
 * Shows one of four pages of the season and carries out what the player chooses there. Open picks
 * the page; OpenPage switches it on, listens for granted purchases and starts the countdown. A buy
 * button only asks for the purchase, and OnBought goes on from the grant, judging by the page that
 * is active. The ways out pass through HideAnd, which hands the next step, such as tidying the
 * window queue or changing rooms, to Close.
 */
#include "meta/economy/season/heloween_popup.h"

#include <utility>

#include "game/profile/season.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "game/shop/offer_catalogue.h"
#include "game/shop/vq_purchase.h"
#include "meta/economy/season/event_manager.h"
#include "meta/economy/season/season.h"
#include "meta/economy/shop/buying.h"
#include "meta/economy/shop/product_views.h"
#include "meta/windows/players_name.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"

namespace meta {

namespace UserData = game::UserData;
using game::OfferType;

namespace {

const game::ShopItemModel& ProductOf(OfferType type) { return game::OfferCatalogue::GetOfferByType(type).product; }

std::string Words(const char* key) { return WithPlayersName(game::DataManager::GetUILocalization(key)); }

// The kinds as which the season's pages wait in the queue. When one page is done, the others have had their turn, too.
constexpr WindowKind Kinds[]{WindowKind::HeloweenBuyPopup, WindowKind::HeloweenContinuePopup};

// With checkNextWindow false the queue is only thinned out, which suits callers that are about to
// change the room.
void LeaveQueue(bool checkNextWindow) {
    for (const WindowKind kind : Kinds)
        WindowQueueManager::Instance().RemoveWindowFromQueueByType(kind, checkNextWindow);
}

void EmptyQueue() {
    WindowQueueManager::Instance().ClearAllQueue();
    WindowQueueManager::Instance().ClearCurrentPopup();
}

}  // namespace

// ---- The pages

void HeloweenPopup::Open(bool isRestart, bool isStart, bool isReward) {
    // isStart wins over isReward, and isRestart counts only when both are false. With all three
    // false the page that sells the night opens.
    if (isStart)
        ShowStart();
    else if (isReward)
        ShowReward();
    else
        Show(isRestart);
}

void HeloweenPopup::ShowStart() {
    startDescLbl->SetText(Words("hell_desc_start"_text));
    OpenPage(*startContent, "hell_title"_text, true);
}

void HeloweenPopup::ShowReward() {
    crystalsLbl->SetText(std::to_string(Crystals));
    OpenPage(*rewardContent, "hell_title"_text, false);
}

void HeloweenPopup::Show(bool isRestart) {
    descLbl->SetText(Words("hell_desc_end"_text));
    restartDescLbl->SetText(Words("hell_desc_restart"_text));
    ShowPrices();
    // Prices are drawn again whenever the pending purchases change, for as long as the
    // subscription is held.
    onPending = game::VQPurchase::Pending.Subscribe([this] { ShowPrices(); });
    if (isRestart)
        OpenPage(*restartContent, "hell_title_restart"_text, true);
    else
        OpenPage(*buyContent, "hell_title"_text, false);
    UIManager::CreateMetaDialog.Hide();
}

void HeloweenPopup::ShowPrices() {
    ShowPrice(*buyPriceLbl, ProductOf(OfferType::HeloweenStart));
    ShowPrice(*restartPriceLbl, ProductOf(OfferType::HeloweenRestart));
}

// needToAutoHide says whether the page closes by itself when the season ends. The start and
// restart pages do; the buy and reward pages stay, as the player is in the middle of the story or
// has something to claim.
void HeloweenPopup::OpenPage(platform::Object& page, const char* titleKey, bool needToAutoHide) {
    // Exactly one page is left active. OnBought relies on this to tell which purchase the popup is
    // waiting for.
    for (platform::Object* each : {&*startContent, &*buyContent, &*restartContent, &*rewardContent})
        each->SetActive(each == &page);
    const bool isReward = &page == &*rewardContent;
    card->SetActive(!isReward);
    fadeVal = isReward ? 0.1 : 0.39;
    titleLbl->SetKey(titleKey);
    onBought = game::VQPurchase::Granted.Subscribe([this](const auto& item) { OnBought(item.inappId); });
    BaseShowAnim();
    const bool isCounted = game::GameSettings::Timestamp() < Season::End();
    timerPlate->SetActive(isCounted);
    // Opened after the end, a page has no countdown and so does not close by itself either.
    if (isCounted)
        countdown.Follow(*timerLbl, Season::End, [this, needToAutoHide] {
            if (needToAutoHide) OnCloseMetaClicked();
        });
}

// The steps passed in here capture nothing of the popup, so they do not depend on it still being
// there when they run. Keep it that way when adding one.
void HeloweenPopup::HideAnd(Callback after) {
    countdown.Stop();
    Close(std::move(after));
}

// ---- What is pressed

// The first thing to be seen in the season's room is its story. Popups that wait come after that.
void HeloweenPopup::OnStartClicked() {
    HideAnd([] {
        // Set only on this way in. From then on Season::OpenPage leads straight to the room, until
        // the story is finished.
        UserData::IsHeloweenStarted = true;
        LeaveQueue(false);
        Season::Enter();
    });
}

void HeloweenPopup::Buy(OfferType what) { BuyProduct(ProductOf(what).inappId); }

// The player may have bought it long ago, and it arrives only now.
void HeloweenPopup::OnBought(const std::string& inappId) {
    // A grant that does not belong to the active page is left to the subscription in season.cpp or
    // to the next entry into the room.
    if (buyContent->IsActive() && inappId == ProductOf(OfferType::HeloweenStart).inappId) OnNightBought();
    if (restartContent->IsActive() && inappId == ProductOf(OfferType::HeloweenRestart).inappId) OnRestartBought();
}

// Whatever waits comes after the narrator has spoken.
void HeloweenPopup::OnNightBought() {
    HideAnd([] {
        EventManager::I().OnHeloweenBuyed();
        // Without a line to wait for, the pages leave the queue and the next window may open at
        // once. Otherwise the current popup is held under both kinds, as it may have been queued
        // as either.
        if (!UIManager::Instance().RemoveQueueAfterLine()) return LeaveQueue(true);
        for (const WindowKind kind : Kinds) WindowQueueManager::Instance().HoldCurrentPopup(kind);
    });
}

// The story has begun anew with the purchase.
void HeloweenPopup::OnRestartBought() {
    HideAnd([] {
        // Emptied before entering, so that no window queued for the old run opens in the new one.
        EmptyQueue();
        Season::Enter();
    });
}

void HeloweenPopup::OnClaimClicked() {
    HideAnd([] {
        EmptyQueue();
        // Leave puts the crystals into the profile before it shows the house, and they are paid
        // out there.
        Season::Leave(Crystals);
    });
}

void HeloweenPopup::OnCloseClicked() {
    HideAnd([] {
        EmptyQueue();
        // Without an amount Leave caches no reward.
        Season::Leave();
    });
}

void HeloweenPopup::OnCloseFromMetaClicked() { HideAnd(EmptyQueue); }

void HeloweenPopup::OnCloseMetaClicked() {
    HideAnd([] { LeaveQueue(true); });
}

void AddHeloweenPopup() {
    platform::ComponentTypes::Add<HeloweenPopup>();
    UIManager::CreateHeloweenPopup.Is<HeloweenPopup>(&HeloweenPopup::Open);
}

}  // namespace meta

/*
 * Holds the four popups of the win streak: the sale, the running streak, the brief flash after a
 * win or loss, and the question before the stars are lost. They read the level, end time and free
 * flag from the profile when shown. The flash runs on one sequence that also removes it at the
 * end.
 */
#include "meta/economy/win_streak/win_streak_popups.h"

#include <utility>

#include "game/profile/win_streak.h"
#include "game/shop/offer_catalogue.h"
#include "meta/economy/shop/buying.h"
#include "meta/economy/win_streak/winstreak_manager.h"
#include "meta/economy/zodiac/zodiak_signs.h"
#include "meta/ports/match_port.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"

namespace meta {

namespace UserData = game::UserData;

namespace {

const game::ShopItemModel& Sale() {
    return game::OfferCatalogue::GetOfferByType(game::OfferType::WinStreakSale).product;
}

}  // namespace

// ---- Before a streak

void WinStreakSalePopup::Show() {
    const bool isFree = UserData::WinStreakIsFree();
    SetOpenPosition(RoomHudPort::Current().ButtonPlace("Win Streak Button"_template));
    CalculatePivot();
    winStreak->SetLevel(WinstreakManager::MaxLevel);  // what one can reach
    closeBtnHolder->SetActive(!isFree);
    // The struck price appears only beside a free offer. Otherwise the claim label itself carries
    // the price.
    oldPrice->GetObject().SetActive(isFree);
    oldPrice->Show(Sale().inappId, Sale().defaultPrice);
    if (isFree)
        claimLbl->SetKey("winstreak_try_to_free"_text);
    else
        ShowPrice(*claimLbl, Sale());
    BaseShowAnim();
}

void WinStreakSalePopup::OnClaimClicked() {
    if (IsClosing()) return;
    if (UserData::WinStreakIsFree()) {
        WinstreakManager::Instance().OnWinstreakBuyed(true);
        return Hide();
    }
    // The popup may be gone when the purchase ends, so the callback holds a Ref and looks at it
    // first.
    BuyProduct(Sale().inappId, [popup = platform::Ref(*this)] {
        if (popup) popup->Hide();
    });
}

// ---- While a streak runs

void WinStreakPopup::Show() {
    SetOpenPosition(RoomHudPort::Current().ButtonPlace("Win Streak Button"_template));
    CalculatePivot();
    winStreak->SetLevel(UserData::WinStreakLevel());
    const ZodiakSignsObject* sign = ZodiakSignsContainer::Players();
    userSign->GetObject().SetActive(sign != nullptr);
    if (sign) userSign->SetSprite(sign->itemSprite);
    sky->Brighten();
    BaseShowAnim();
    countdown.Follow(
        *timerText, [] { return UserData::WinStreakEndTime(); }, [this] { Hide(); });
}

void WinStreakPopup::Hide() {
    countdown.Stop();
    Close();
}

// ---- Won or lost

void WinStreakFlashPopup::Show(bool decrease) {
    constexpr double Up = 1, Down = 0.7, Below = -360;
    const int level = UserData::WinStreakLevel();
    platform::Sequence looksIn;
    // A win starts from the level before it, so the new star can light up. A loss starts with all
    // the stars still lit.
    body->SetLevel(decrease ? level : level - 1);
    // The stars go out from the last to the first. At level 3, star 2 starts at 1 second, star 1
    // at 1.65 and star 0 at 2.3.
    if (decrease)
        for (int i = 0; i < level; ++i)
            looksIn.Insert(1 + 0.65 * i, [this, which = level - 1 - i] { body->Star(which).AnimateLevelBack(); });
    else if (level > 0)
        looksIn.Insert(1, [this, which = level - 1] { body->Star(which).AnimateLevel(); });
    // Indexed by the level, so it must lie between 0 and 3. At level 3 the body leaves at 2.65,
    // when the last star turns dark.
    constexpr double Lost[]{1, 1.3, 1.95, 2.65};
    // The first star has no line to fill, which takes the others 1.5 seconds more: 2.7 instead of
    // 1.2.
    const double leaving = decrease ? Lost[level] : 1 + (level == 1 ? 1.2 : 2.7);
    bodyRect->SetPosition({0, Below});
    looksIn.Insert(0, platform::MoveYTo(*bodyRect, 0).Over(Up).With(platform::Ease::OutBack));
    looksIn.Insert(leaving, platform::MoveYTo(*bodyRect, Below).Over(Down).With(platform::Ease::InQuad));
    looksIn.OnComplete([this, decrease] {
        Hide();
        if (decrease && MatchPort::Current()) MatchPort::Current()->GoToLoseLevel();
        WindowQueueManager::Instance().CheckQueue();
    });
    showing = looksIn.SetTarget(*this).Play();
}

void WinStreakFlashPopup::Hide() {
    // Killed before the object returns to the pool, or the sequence could go on moving it there.
    showing.Kill();
    UIManager::UIPool().Despawn(GetObject());
}

void WinStreakPrelosePopup::Show(Callback continueCallback, Callback closeCallback) {
    onContinue = std::move(continueCallback);
    onClose = std::move(closeCallback);
    winStreak->SetLevel(UserData::WinStreakLevel());
    BaseShowAnim();
}

}  // namespace meta

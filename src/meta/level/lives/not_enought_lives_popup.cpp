/*
 * Runs the popup that offers lives for crystals or for a video. Show stores the callbacks, then
 * the timer and the video changes keep the labels and the buttons up to date until Hide stops
 * both. The cancel and buy buttons close the popup first and go on afterwards, while a watched
 * video closes it at the end. Buying continues in Refill, a free function that can come back to
 * itself through the shop.
 */
#include "meta/level/lives/not_enought_lives_popup.h"

#include <fmt/core.h>

#include <utility>

#include "game/boot/timers_manager.h"
#include "game/profile/lives.h"
#include "game/profile/wallet.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"
#include "platform/device.h"
#include "platform/stage/texts.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

// Shared by ShowVideoOffer and OnAdRewardClicked, so the button is shown for the same placement
// that it plays.
constexpr VideoOffer Video{game::AdVideoCfg::PlacementType::OutOfLives};
// Only a tint: the button still works when the crystals are short, because Refill then opens the
// shop.
constexpr platform::Color TooDear{0.62F, 0.62F, 0.68F, 1};

// The exact price is enough: 180 crystals can pay, 179 can't.
bool IsTooDear() { return UserData::CrystalsCount() < NotEnoughtLivesPopup::RewardCrystalPrice; }

// Lives come back while the popup is open.
bool AreAllUp() { return UserData::GetLivesCount() >= UserData::MaxLives || UserData::IsHaveInfinityLives(); }

// Picks one of three word forms by count: up to 1, from 2 to 4, and from 5 on. Lives(3) gives "+3
// " followed by the text of loc_key_few_lives.
std::string Lives(int count) {
    const char* const lives = count < 2   ? "loc_key_life"_text
                              : count < 5 ? "loc_key_few_lives"_text
                                          : "loc_key_lives"_text;
    return fmt::format("+{} {}", count, stage::Texts::Of(lives));
}

// By now the popup has been closed. When the crystals are short, the shop may bring them.
void Refill(const ui::BasePopup::Callback& onSuccess, const OnCancel& onShopCancel) {
    // Lives may have come back during the visit to the shop, so this is tested on each pass and
    // nothing is charged for them.
    if (AreAllUp()) {
        if (onSuccess) onSuccess();
        return;
    }
    constexpr int Price = NotEnoughtLivesPopup::RewardCrystalPrice;
    if (!UserData::SpendCrystals(Price, game::CoinsSpendTargetKind::RestoreLives)) {
        // After the shop the whole of Refill runs again, and opens the shop once more if the
        // crystals are still short. The lambda copies both callbacks, since the references may not
        // last until the shop answers.
        UIManager::CreateShopWindow(
            {}, [=] { Refill(onSuccess, onShopCancel); }, onShopCancel);
        return;
    }
    ui::SoundManager::Instance().PlaySound("sfx_main_buy"_sound);
    RoomHudPort::Current().UpdateCounters();
    UserData::AddLives(UserData::MaxLives, false);
    if (onSuccess) onSuccess();
}

}  // namespace

void NotEnoughtLivesPopup::Show(Callback onSuccess, OnCancel onCancel, OnCancel onShopCancel) {
    mOnSuccess = std::move(onSuccess);
    mOnCancel = std::move(onCancel);
    mOnShopCancel = std::move(onShopCancel);
    // Without a timers manager the labels are filled by the call below and then stay as they are.
    if (auto* tick = game::TimersManager::Instance())
        onTick = tick->OnTimerUpdate.Subscribe([this](double) { ShowOffers(); });
    ShowOffers();
    // Video offers can change between two ticks, so they refresh their button on their own.
    videos.Follow([this] { ShowVideoOffer(); });
    rewardAdAmountLbl->SetText(Lives(RewardAmount));
    CalculatePivot();
    BaseShowAnim();
}

void NotEnoughtLivesPopup::ShowVideoOffer() {
    // The video is for a player with no lives at all. With one life left the button is hidden,
    // though the refill for crystals is still offered.
    adRewardButton->SetActive(Video.IsAvailable() && UserData::GetLivesCount() <= 0 &&
                              !UserData::IsHaveInfinityLives() && platform::Device::Here().isOnline);
}

void NotEnoughtLivesPopup::Hide() {
    // Both sources call back into this popup, so they are stopped before it starts to close.
    videos.Stop();
    onTick.End();
    Close();
}

// With all lives there is nothing left to sell, and the same button leads on.
void NotEnoughtLivesPopup::ShowOffers() {
    // Taken once, so that title, amount, price and tint agree within one refresh. If the maximum
    // were 5 and the player had 3, the amount would read "+2".
    const bool isOver = AreAllUp();
    const std::string time = RoomHudPort::Current().LivesTime();
    // The title comes from the localized texts, so its format is known only at run time. Once the
    // lives are back, the time moves to the amount label.
    timerLbl->SetText(isOver ? stage::Texts::Of("alarm_title_lives_restored"_text)
                             : fmt::format(fmt::runtime(stage::Texts::Of("not_enought_lives_title"_text)), time));
    rewardAmountLbl->SetText(isOver ? time : Lives(UserData::MaxLives - UserData::GetLivesCount()));
    rewardCrystalPriceLbl->SetText(isOver ? stage::Texts::Of("error_window_go_on"_text)
                                          : fmt::format("<sprite=crystal>{}", RewardCrystalPrice));
    // The default colour takes away the tint that an earlier refresh may have left.
    btnImg->SetColor(!isOver && IsTooDear() ? TooDear : platform::Color());
    ShowVideoOffer();
}

void NotEnoughtLivesPopup::OnCancelClicked() {
    // A second tap while the popup is closing would otherwise run the callback again.
    if (IsClosing()) return;
    Hide();
    if (mOnCancel) mOnCancel();
}

void NotEnoughtLivesPopup::OnBuyClicked() {
    if (IsClosing()) return;
    Hide();
    Refill(mOnSuccess, mOnShopCancel);
}

void NotEnoughtLivesPopup::OnAdRewardClicked() {
    if (IsClosing()) return;
    // The popup stays open during the video and may be gone when it ends. The lives are therefore
    // added before the popup is looked at, and only the closing depends on it.
    Video.Watch([popup = platform::Ref(*this)] {
        UserData::AddLives(RewardAmount, false);
        if (popup) popup->OnRewarded();
    });
}

void NotEnoughtLivesPopup::OnRewarded() {
    // If the popup was cancelled during the video, its cancel callback has already run, so success
    // is not reported as well.
    if (IsClosing()) return;
    Hide();
    if (mOnSuccess) mOnSuccess();
}

void AddLivesPopup() {
    platform::ComponentTypes::Add<NotEnoughtLivesPopup>();
    UIManager::CreateLivesPopup.Is<NotEnoughtLivesPopup>(
        [](auto& popup, Vector2 openPos, Callback onSuccess, const OnCancel& onCancel) {
            popup.SetOpenPosition(openPos);
            popup.Show(std::move(onSuccess), onCancel, onCancel);
        });
}

}  // namespace meta

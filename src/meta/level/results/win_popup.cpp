/*
 * Shows the coins of a won level, lets them fly into the purse and leads on to the way out or the
 * next level. Init reads the cached reward once into wonCoins, and the counting and flying work
 * from that number. ShowFlyingTapsRoutine sends the taps, Land books each one, and tapsLeft tells
 * Continue whether it may close or must hurry them first. A subscription to the level's loading
 * marks that the next level was chosen, which holds back the closing that would otherwise follow
 * by itself.
 */
#include "meta/level/results/win_popup.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/turn/level_life_cycle.h"
#include "game/boot/web_controller.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "meta/ports/room_port.h"
#include "meta/windows/rewards/sparkle.h"
#include "platform/stage/pointer_target.h"
#include "platform/templates.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

namespace UserData = game::UserData;
using game::RewardType;
using platform::Ease;
using platform::Vector2;

constexpr int CoinsInStep = 50;

}  // namespace

// ---- It opens

void WinPopup::Init(const ui::PopupArgs& args) {
    continueCallback = args.Get<std::function<void()>>("continue_callback");
    wonCoins = UserData::GetCachedReward(RewardType::Coin);
    coinsCounter->SetCounter(UserData::CoinsCount());
    snooze->Fill(0);
    if (const auto* hedgehog = game::DataManager::Instance().GetMainCharacter())
        character->SetSprite(hedgehog->GetEmotionSprite(game::DialogAuthorEmotion::Joy));
    ui::SoundManager::Instance().PlayJingle("m3_win"_sound);
    ShowOffers();
    ShowIntro();
    TurnLights();
}

// The level that was won is the one before the player's.
void WinPopup::ShowOffers() {
    constexpr int LastLevelWithoutNext = 22;
    const int level = UserData::GetLevelIndex();
    const int levels = game::DataManager::Instance().GetLevelsCountByKind(game::M3LevelKind::Main);
    // Whether the won level was hard is settled once, while the video and the connection are asked
    // each time this runs.
    videos.Follow([this, isHard = game::DataManager::IsLevelHard(level - 1)] {
        adRewardButton->SetActive(video.IsAvailable() && game::WebController::HasInternetConnection() && !isHard);
    });
    // The button appears from 23 on. With 100 main levels, index 99 can be played and is labelled
    // 100. At index 100 the button is half transparent and takes no taps.
    playNextBtn->SetActive(level > LastLevelWithoutNext);
    playNextBtnImg->SetColor({1, 1, 1, level < levels ? 1 : 0.5F});
    playNextBtn->Find<stage::PointerTarget>()->SetOn(level < levels);
    playNextLbl->SetText(std::to_string(level + 1));
    playBtnTurnsOffer->Follow();
}

void WinPopup::ShowIntro() {
    // Both parts grow from nothing to a little over full size and settle back, in 0.35 seconds.
    for (const auto* part : {&titleRect, &coinRect}) {
        Object& appearing = **part;
        appearing.SetScale(0);
        platform::Sequence pop;
        pop.Append(platform::ScaleTo(appearing, 1.1).Over(0.25));
        pop.Append(platform::ScaleTo(appearing, 1).Over(0.1));
        pop.Play();
    }
    counting = Start(CountUp());
}

void WinPopup::TurnLights() {
    constexpr double Turn = 10, Breath = 2;
    confetti->Play();
    gradientImage->GetObject().SetScale(2);
    // The turn is linear, so one round runs into the next without slowing down.
    platform::TurnBy(coinGlowImage->GetObject(), 360).Over(Turn).With(Ease::Linear).Loop(platform::Endless).Play();
    platform::ScaleTo(gradientImage->GetObject(), 2.1)
        .Over(Breath)
        .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
        .Play();
}

platform::Routine WinPopup::CountUp() {
    // For 120 coins the steps show 0, 50 and 100. The loop ends there, and the line after it sets
    // the exact sum.
    for (int shown = 0; shown <= wonCoins; shown += CoinsInStep) {
        coinsCounterText->SetText(fmt::format("+{}", shown));
        co_await platform::NextStep();
    }
    coinsCounterText->SetText(std::to_string(wonCoins));
}

// ---- The coins fly

platform::Routine WinPopup::ShowFlyingTapsRoutine() {
    coinsToCount = wonCoins;
    // Rounded up, so a remainder gets a tap of its own: 120 coins make (120 + 49) / 50 = 3 taps,
    // worth 50, 50 and 20. All are counted before the first one flies, so Continue sees at once
    // that coins are under way.
    tapsLeft = (coinsToCount + CoinsInStep - 1) / CoinsInStep;
    // The loop has its own counter because Land lowers tapsLeft while later taps are still being
    // sent.
    for (int toFly = tapsLeft; toFly > 0; --toFly) {
        Fly();
        // The speed is read anew for each pause, so a hurry takes effect in the middle: 0.05
        // seconds become 0.01.
        co_await platform::Seconds(FlyingTapNextDelay / (isSpeedUp ? SpeedUpMultiplier : 1));
    }
}

void WinPopup::Fly() {
    constexpr double Height = -100;
    const Vector2 start = coinsCounterText->GetObject().WorldPosition();
    Object& tap = platform::Templates::Make("Flying Tap"_template, &*FlyingTapsContainer);
    tap.SetWorldPosition(start);
    tap.SetScale(1.3);
    Sparkle("UICoinShowEffect"_template, *FlyingTapsContainer, start);
    platform::Sequence flight;
    flight.Insert(0, platform::JumpInWorld(tap, coinsCounter->coinRect().WorldPosition(), Height)
                         .Over(FlyingTapDuration)
                         .With(Ease::InCubic));
    flight.Insert(0, platform::ScaleTo(tap, 1).Over(FlyingTapDuration).With(Ease::InCubic));
    flight.OnComplete([this, &tap] { Land(tap); });
    // Continue speeds up only the flights that exist when it is called. Those that start later
    // take the speed here.
    if (isSpeedUp) flight.SetTimeScale(SpeedUpMultiplier);
    tweens.push_back(flight.SetTarget(*this).Play());
}

void WinPopup::Land(Object& tap) {
    Sparkle("UICoinEffect"_template, *FlyingTapsContainer, tap.WorldPosition());
    ui::SoundManager::Instance().PlayCoinSound();
    // The last tap carries what is left, as with the 20 of 120 coins.
    const int coinsInOneTap = std::min(CoinsInStep, coinsToCount);
    coinsToCount -= coinsInOneTap;
    coinsCounter->UpdateCounter(coinsInOneTap);
    tap.Destroy();
    --tapsLeft;
    // wonCoins is above zero here, since without coins no tap flies. For 120 coins the fill goes
    // to about 0.42, 0.83 and 1.
    snooze->Fill(1 - static_cast<double>(coinsToCount) / wonCoins);
    if (tapsLeft == 0) snooze->WakeForASecond();
}

// ---- And the way on

void WinPopup::Continue() {
    if (State() >= ui::PopupState::Closing) return;
    onLevelLoaded.End();  // the player may have asked for the next level, and closed its window again
    if (tapsLeft > 0) {
        // The first call during the flight starts the hurry, and later ones change nothing until
        // the last coin has landed. SpeedUp then comes back here with tapsLeft at 0.
        if (std::exchange(isSpeedUp, true)) return;
        for (const platform::Tween& flight : tweens) flight.SetTimeScale(SpeedUpMultiplier);
        Start(SpeedUp());
        return;
    }
    Close();
    if (continueCallback) continueCallback();
}

platform::Routine WinPopup::SpeedUp() {
    while (tapsLeft > 0) co_await platform::NextStep();
    ContinueByItself();
}

// The player may have chosen the next level meanwhile.
void WinPopup::ContinueByItself() {
    if (!onLevelLoaded) Continue();
}

void WinPopup::OnAddWinAdReward() {
    // The video may outlast the popup, so only a weak reference is kept. The coins are cached
    // either way.
    video.Watch([popup = platform::Ref(*this)] {
        UserData::CacheReward(RewardType::Coin, kWinRewardCoins, false);
        if (!popup) return;
        // Stopped first, or a later change could show the button again.
        popup->videos.Stop();
        popup->adRewardButton->SetActive(false);
        popup->ContinueByItself();
    });
}

// It stays until the next board is ready behind the curtain.
void WinPopup::OnPlayNextLevelClicked() {
    if (State() >= ui::PopupState::Closing) return;
    // Subscribed before the level is asked for, so its loading cannot be missed.
    onLevelLoaded = engine::Match3Callbacks::OnLevelLoaded().Subscribe([this] { Close(ui::CloseWay::Immediately); });
    if (RoomPort* room = RoomPort::Current()) room->PlayMainLevel(false);
}

void WinPopup::OnClosing() { onLevelLoaded.End(); }

void WinPopup::Destroyed() {
    // Each flight ends in Land with this popup and its tap, and must not do so once they are gone.
    for (const platform::Tween& flight : tweens) flight.Kill();
    ui::PopupController::Destroyed();
}

}  // namespace meta

/*
 * Credits the rewards waiting in the profile and then shows them flying to their counters and
 * buttons. ApplyCachedRewards has the profile credit them, and LetFly lines up a stream for each
 * kind on one Timeline, each starting where the last ends. Coins are the exception: they wait in
 * `flyingCoins` until they land or CreditFlyingCoins is called. `flightsLeft` counts the timelines
 * still running, and when the last one completes, LetWindowsCome lets the queued windows go on.
 */
#include "meta/room/room_rewards.h"

#include <algorithm>
#include <utility>

#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/room_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/wallet.h"
#include "game/records/reward_traits.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/match_port.h"
#include "meta/ports/offers_port.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_objects_port.h"
#include "meta/ports/win_streak_port.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/level_road.h"
#include "meta/room/room_parts.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/canvas.h"
#include "ui/sounds/sound_manager.h"
#include "views/operation.h"

namespace meta {

using namespace game;
using Flight = FlyingObjectsManager::Flight;

namespace {

constexpr int Most = 12;  // things of one kind that fly, which takes two seconds: windows wait until all has landed

}  // namespace

// Each stream begins when the one before has landed. What stands where is read when it begins.
void RoomRewards::Add(Timeline& timeline, Flight flight, Object& from, Object& to) {
    // Limits only what is seen. The amount credited is settled elsewhere, so 30 boosters show as
    // 12.
    flight.count = std::min(flight.count, Most);
    ui::SoundManager::Instance().PlaySound("Coins counter updated"_sound);
    // Three things take 0.8 + 0.3 = 1.1 seconds, the full twelve take 2.
    const double length = flight.type == RewardType::InfinityLives ? 1 : 0.8 + 0.1 * flight.count;
    // `flight` is copied, but `from` and `to` are held by reference until the stream begins, so
    // both objects must live that long.
    timeline.sequence.Insert(timeline.at, [this, flight, &from, &to]() mutable {
        flight.from = from.WorldPosition();
        flight.to = to.WorldPosition();
        // KeepFlightsInRoom switches the flights' canvas off while the room's HUD is hidden. A
        // target that is still active then lies in a level, so the flight goes under the windows'
        // parent to be seen.
        const bool isSeenInLevel = !parts.scene.hud.GetObject().IsActive() && to.IsActive();
        FlyingObjectsManager::SpawnFlyingObjects(
            flight, isSeenInLevel ? UIManager::Instance().WindowsParent() : parts.scene.flightsParent);
    });
    timeline.at += length;
}

// All but the coins is the player's before anything flies.
void RoomRewards::ApplyCachedRewards(TAnalyticsResourceFlowPlace place, bool ignoreCheckMatch3) {
    RoomObjectsPort& objects = RoomObjectsPort::Current();
    // Objects are credited double while that bonus runs, and the room's maximum goes along as
    // their limit.
    const UserData::CreditedRewards credited = UserData::CreditCachedRewards(
        place, {.objectsInOne = objects.IsHaveDoubleObjects() ? 2 : 1, .maxCount = objects.GetM3RoomObjectMaxCount()});
    const auto& counts = credited.counts;
    if (credited.isCollectionComplete) objects.OnM3RoomObjectMaxReached();
    if (place == TAnalyticsResourceFlowPlace::DailyReward) CheckBonuses();
    LetFly(counts, place);
    // LetFly clears `isExitFromMatch3` when its timeline completes. CheckWhatIsNew needs the flag
    // as well, so it is called here and not after the landing.
    if (parts.levels.isExitFromMatch3 || ignoreCheckMatch3) CheckWhatIsNew(place);
    WindowQueueManager::Instance().CheckQueue();
}

void RoomRewards::LetFly(const platform::OrderedMap<RewardType, int>& counts, TAnalyticsResourceFlowPlace place) {
    RoomHud& hud = parts.scene.hud;
    Object& center = *hud.centerPoint;
    // With 300 coins and 3 boosters of one kind, the coins fly from 0 to 1.1 seconds and the
    // boosters from 1.1 to 2.2.
    Timeline timeline;
    if (counts.Has(RewardType::Coin)) AddCoins(timeline, counts.Get(RewardType::Coin), place);
    // Turns have no flight; the counters are just refreshed.
    if (counts.Has(RewardType::Turns)) {
        hud.UpdateCounters();
        hud.UpdateRoomUI();
    }
    if (counts.Has(RewardType::Crystal)) AddCrystals(timeline, counts.Get(RewardType::Crystal));
    for (const RewardTraits& reward : Boosters())
        if (const int count = counts.Get(reward.type); count > 0)
            AddBooster(timeline, reward.type, reward.booster.kind, count);
    for (const RewardTraits& reward : PreBoosters())
        if (const int count = counts.Get(reward.type); count > 0)
            Add(timeline, {.type = reward.type, .count = count, .startScale = 1.5, .middleScale = 1}, center,
                *hud.playBtn);
    if (counts.Has(RewardType::M3RoomObjects)) AddRoomObjects(timeline, counts.Get(RewardType::M3RoomObjects));
    if (counts.Has(RewardType::InfinityLives)) {
        timeline.sequence.Insert(timeline.at, [&hud] { hud.liveCounter->SparkleForEndlessLives(); });
        Add(timeline, {.type = RewardType::InfinityLives, .count = 1, .startScale = 1.5, .middleScale = 1}, center,
            hud.liveCounter->GetObject());
    }
    // By now `at` is the end of the last stream, so this is announced when everything has had its
    // time to land.
    timeline.sequence.Insert(timeline.at, [] { ActionBus::OnAction("onRewardsApplied"_action); });
    timeline.sequence.OnComplete([this] {
        --flightsLeft;  // first, since windows wait for it, whatever fails below
        parts.scene.hud.UpdateRoomUI();
        parts.levels.isExitFromMatch3 = false;
        // Several timelines may overlap when rewards are applied again during a flight; only the
        // last to complete lets the windows come.
        if (!AreFlying()) parts.scene.manager.Start(LetWindowsCome());
    });
    // Counted before Play, so that the completion always has a flight to take off and never brings
    // the number below zero.
    ++flightsLeft;
    timeline.sequence.Play();
}

// They lie over windows, but not over the curtain that closes meanwhile, nor over the next level.
void RoomRewards::KeepFlightsInRoom() const {
    if (!AreFlying()) return;
    constexpr int OverWindows = 11, UnderCurtain = 1;
    const int order = UIManager::Instance().IsCurtainClosed() ? UnderCurtain : OverWindows;
    parts.scene.flightsParent.Find<stage::Canvas>()->SetOrder(order);
    parts.scene.flightsParent.SetActive(parts.scene.hud.GetObject().IsActive());
}

// Those that have waited for the flight, but never over what the player has opened meanwhile. After a choice the story
// has the next word.
platform::Routine RoomRewards::LetWindowsCome() {
    // Remembers how many choices there were. If the player makes another during the wait, the
    // queue is left alone. The routine is static and runs on the scene's manager, so it doesn't
    // depend on this object.
    const int choices = PlayersChoices();
    while (UIManager::Instance().HasPlayerOpenedAny()) co_await platform::NextStep();
    if (PlayersChoices() == choices) WindowQueueManager::Instance().CheckQueue();
}

void RoomRewards::AddCoins(Timeline& timeline, int count, TAnalyticsResourceFlowPlace place) {
    CoinsCounter& counter = *parts.scene.hud.coinsCounter;
    // One flying coin stands for at least 100, and for more when there would be over twelve: 250
    // coins fly as 2, and 2400 as 12 of 200 each.
    const int inOne = std::max(100, count / Most);
    const Coins coins{count, place};
    flyingCoins.push_back(coins);
    parts.iterations.CheckAvailableIterationButtons();
    const auto arrive = [&counter, inOne] {  // after a purchase the counter may show them all already
        // The clamp keeps a late coin from counting the display backwards or past the player's
        // total.
        counter.UpdateCounter(std::clamp(UserData::CoinsWithFlying() - counter.Shown(), 0, inOne));
        ui::SoundManager::Instance().PlayCoinSound();
    };
    const auto credit = [this, &counter, coins] {
        // The entry is missing if CreditFlyingCoins has already paid it out, and then nothing is
        // credited twice. Two equal entries can stand in for each other, since count and place are
        // all that is credited.
        if (const auto own = std::ranges::find(flyingCoins, coins); own != flyingCoins.end()) {
            flyingCoins.erase(own);
            UserData::CreditCoins(coins.count, coins.place);
        }
        // Sets the full sum, which also makes up for the remainder: 2 coins of 100 leave 50 of 250
        // unshown until here.
        counter.SetCounter(UserData::CoinsCount());
        parts.iterations.CheckAvailableIterationButtons();
    };
    Add(timeline,
        {.type = RewardType::Coin,
         .count = count / inOne,
         .onItemFinished = arrive,
         .onAllFinished = credit,
         .startScale = 0.7,
         .middleScale = 1.2,
         .endScale = 0.8,
         .randomize = true},
        *parts.scene.hud.playBtn, counter.coinRect());
}

void RoomRewards::CreditFlyingCoins() {
    // The list is emptied before the crediting, so the flights still in the air find no entry of
    // theirs when they land.
    for (const Coins& coins : std::exchange(flyingCoins, {})) UserData::CreditCoins(coins.count, coins.place);
}

// In a level it flies to its own button there.
void RoomRewards::AddBooster(Timeline& timeline, RewardType type, M3BoosterKind kind, int count) {
    // In the room there is no level to ask. Without a level, or without a button for this kind in
    // it, the booster flies to the play button.
    const MatchPort* level = parts.levels.isRoomEntered ? nullptr : MatchPort::Current();
    Object* button = level ? level->ButtonOf(kind) : nullptr;
    Add(timeline, {.type = type, .count = count, .startScale = 2, .middleScale = 1, .endScale = 2},
        *parts.scene.hud.centerPoint, button ? *button : *parts.scene.hud.playBtn);
}

void RoomRewards::AddCrystals(Timeline& timeline, int count) {
    CoinsCounter& counter = *parts.scene.hud.crystalsCounter;
    // The crystals are already credited, so the counter is first set back by what is about to fly
    // in.
    counter.SetCounter(UserData::CrystalsCount() - count);
    // Of 45 crystals each one flying stands for 4, so 11 fly and show 44; `finish` then sets the
    // true number. Below 10 this is 0, and the check further down avoids dividing by it.
    const int inOne = count / 10;
    const auto arrive = [&counter, inOne] {  // after a purchase the counter may show them all already
        counter.UpdateCounter(std::clamp(UserData::CrystalsCount() - counter.Shown(), 0, inOne));
    };
    const auto finish = [this, &counter] {
        counter.SetCounter(UserData::CrystalsCount());
        parts.scene.hud.UpdateCounters();
        parts.iterations.CheckAvailableIterationButtons();
    };
    Add(timeline,
        {.type = RewardType::Crystal,
         .count = inOne > 0 ? count / inOne : 0,
         .onItemFinished = arrive,
         .onAllFinished = finish,
         .startScale = 0.7,
         .middleScale = 1.2,
         .endScale = 0.8,
         .randomize = true},
        *parts.scene.hud.playBtn, counter.coinRect());
}

void RoomRewards::AddRoomObjects(Timeline& timeline, int count) {
    const RoomHud& hud = parts.scene.hud;
    Object* button = hud.ButtonFor(RewardType::M3RoomObjects);
    const auto bounce = [button] {
        // Asked at each landing, because the button may have been hidden since the start.
        if (button && button->IsActive()) views::Operation::Call(*button, "Bounce");
    };
    Add(timeline,
        {.type = RewardType::M3RoomObjects,
         .count = count,
         .onItemFinished = bounce,
         .startScale = 0.7,
         .middleScale = 0.6,
         .endScale = 0.5,
         .customSprite = RoomObjectsPort::Current().GetM3RoomObject()},
        *hud.playBtn, button ? *button : *hud.playBtn);
}

void RoomRewards::CheckWhatIsNew(TAnalyticsResourceFlowPlace place) {
    CheckBonuses();
    OffersPort::Current().CheckOffers();
    WinStreakPort::Current().CheckWinStreak(false);
    // The guests are asked only on the way back from a main level, not after other gifts.
    if (place != TAnalyticsResourceFlowPlace::M3Main || !parts.levels.isExitFromMatch3) return;
    for (RoomGuest* guest : RoomGuest::All())
        if (WindowQueueManager::Instance().GetQueueCount() == 0) guest->OnNothingToShow();
}

void RoomRewards::CheckBonuses() {
    // Both flags are needed: rewards can also be applied in the room without a level before them,
    // or while the player is still in a level.
    const bool isAfterLevel = parts.levels.isRoomEntered && parts.levels.isExitFromMatch3;
    for (RoomGuest* guest : RoomGuest::All()) guest->OnRewardsGiven(isAfterLevel);
    parts.scene.hud.LookAtButtons(RoomMoment::RewardsGiven);
}

// Gives the cross to who was past its level before the game had it. The first crosses may still be on their way.
void RoomRewards::GiveCrossBoosterIfNeed() {
    const int levelOfCross = game::TraitsOf(RewardType::Cross).booster.firstLevel + 1;
    // A cross that is cached but not yet credited counts as had, so a second call in between gives
    // no other.
    const bool hasHad =
        UserData::BoosterIsViewed(M3BoosterKind::Cross) || UserData::GetCachedReward(RewardType::Cross) > 0;
    if (hasHad || UserData::GetLevelIndex() < levelOfCross) return;
    UserData::AddRewardedLevel(levelOfCross);
    // Goes the usual way of rewards, so the cross is credited and flies like one that was won.
    ApplyCachedRewards(TAnalyticsResourceFlowPlace::None, false);
}

}  // namespace meta

#include "meta/room/room_rewards.h"

#include "game/profile/ad_limits.h"
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/room_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/wallet.h"
#include "game/profile/weekly_calendar.h"
#include "game/settings/game_settings.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/match_port.h"
#include "meta/ports/offers_port.h"
#include "meta/ports/win_streak_port.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/level_road.h"
#include "meta/room/room_objects_event.h"
#include "meta/room/room_parts.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using namespace game;
using Flight = FlyingObjectsManager::Flight;

namespace {

constexpr int CoinsInOne = 100;

constexpr std::pair<RewardType, M3BoosterKind> Boosters[]{{RewardType::Vacuum, M3BoosterKind::UFO},
                                                          {RewardType::Brush, M3BoosterKind::Tornado},
                                                          {RewardType::Cross, M3BoosterKind::Cross},
                                                          {RewardType::Hammer, M3BoosterKind::Shovel}};
constexpr std::pair<RewardType, PreBoosterType> PreBoosters[]{
    {RewardType::Prebooster_DoubleKite, PreBoosterType::DoubleKite},
    {RewardType::Prebooster_Bomb_Line, PreBoosterType::KitePlusBomb},
    {RewardType::Prebooster_Lightning, PreBoosterType::Lightning}};

void Queue(auto model) { WindowQueueManager::Instance().EnqueueWindow(std::move(model)); }

}  // namespace

// Each stream begins when the one before is nearly done. What stands where is read when it begins.
void RoomRewards::Add(Timeline& timeline, Flight flight, Object& from, Object& to) {
    ui::SoundManager::Instance().PlaySound("Coins counter updated"_sound);
    const double length = flight.type == RewardType::InfinityLives ? 1 : 0.8 + 0.1 * flight.count;
    timeline.sequence.Insert(timeline.at, [this, flight, &from, &to]() mutable {
        flight.from = from.WorldPosition();
        flight.to = to.WorldPosition();
        Object& room = *parts.scene.hud.flights;
        const bool isSeenInLevel = !room.IsActive() && to.IsActive();
        FlyingObjectsManager::SpawnFlyingObjects(flight, isSeenInLevel ? UIManager::Instance().WindowsParent() : room);
    });
    timeline.at += length;
}

void RoomRewards::ApplyCachedRewards(TAnalyticsResourceFlowPlace place, bool ignoreCheckMatch3) {
    RoomHud& hud = parts.scene.hud;
    Object& play = *hud.playBtn;
    Object& center = *hud.centerPoint;
    Timeline timeline;
    AddCoins(timeline, place);
    if (UserData::GetCachedReward(RewardType::Turns) > 0) OpenTurnsOffer();
    if (const int count = UserData::GetCachedReward(RewardType::Crystal); count > 0)
        AddCrystals(timeline, count, place);
    for (const auto& [type, kind] : Boosters)
        if (const int count = UserData::GetCachedReward(type); count > 0) {
            UserData::AddBoosterCount(kind, count, place);
            AddBooster(timeline, type, kind, count);
        }
    for (const auto& [type, kind] : PreBoosters)
        if (const int count = UserData::GetCachedReward(type); count > 0) {
            UserData::AddPreBoosterCount(kind, count);
            Add(timeline, {.type = type, .count = count, .startScale = 1.5, .middleScale = 1}, center, play);
        }
    if (const int count = UserData::GetCachedReward(RewardType::M3RoomObjects); count > 0)
        AddRoomObjects(timeline, count);
    if (const int seconds = UserData::GetCachedReward(RewardType::InfinityLives); seconds > 0) {
        UserData::AddLives(UserData::MaxLives, false);
        UserData::AddInfinityLives(seconds);
        timeline.sequence.Insert(timeline.at, [&hud] { hud.liveCounter->SparkleForEndlessLives(); });
        Add(timeline, {.type = RewardType::InfinityLives, .count = 1, .startScale = 1.5, .middleScale = 1}, center,
            hud.liveCounter->GetObject());
    }
    if (place == TAnalyticsResourceFlowPlace::DailyReward) CheckBonuses();
    UserData::RemoveCachedReward();
    timeline.sequence.Insert(timeline.at, [] { ActionBus::OnAction("onRewardsApplied"_action); });
    timeline.sequence.OnComplete([this] {
        parts.scene.hud.UpdateRoomUI();
        parts.levels.isExitFromMatch3 = false;
    });
    timeline.sequence.Play();
    if (parts.levels.isExitFromMatch3 || ignoreCheckMatch3) CheckWhatIsNew(place);
    WindowQueueManager::Instance().CheckQueue();
}

// Coins alone are the player's only when they have arrived. The profile keeps those on their way.
void RoomRewards::AddCoins(Timeline& timeline, TAnalyticsResourceFlowPlace place) {
    const int count = UserData::SendCachedReward(RewardType::Coin);
    if (count < 1) return;
    CoinsCounter& counter = *parts.scene.hud.coinsCounter;
    const auto arrive = [&counter] {
        counter.UpdateCounter(CoinsInOne);
        ui::SoundManager::Instance().PlayCoinSound();
    };
    const auto credit = [this, &counter, count, place] {
        UserData::AddCoins(count, place);
        UserData::EndRewardFlight(RewardType::Coin, count);
        counter.SetCounter(UserData::CoinsCount());
        parts.iterations.CheckAvailableIterationButtons();
    };
    Add(timeline,
        {.type = RewardType::Coin,
         .count = count / CoinsInOne,
         .onItemFinished = arrive,
         .onAllFinished = credit,
         .startScale = 0.7,
         .middleScale = 1.2,
         .endScale = 0.8,
         .randomize = true},
        *parts.scene.hud.playBtn, counter.coinRect());
}

// In a level it flies to its own button there.
void RoomRewards::AddBooster(Timeline& timeline, RewardType type, M3BoosterKind kind, int count) {
    const MatchPort* level = parts.levels.isRoomEntered ? nullptr : MatchPort::Current();
    Object* button = level ? level->ButtonOf(kind) : nullptr;
    Add(timeline, {.type = type, .count = count, .startScale = 2, .middleScale = 1, .endScale = 2},
        *parts.scene.hud.centerPoint, button ? *button : *parts.scene.hud.playBtn);
}

void RoomRewards::AddCrystals(Timeline& timeline, int count, TAnalyticsResourceFlowPlace place) {
    CoinsCounter& counter = *parts.scene.hud.crystalsCounter;
    UserData::AddCrystals(count, place);
    counter.SetCounter(UserData::CrystalsCount() - count);
    const int inOne = count / 10;
    const auto finish = [this, &counter] {
        counter.SetCounter(UserData::CrystalsCount());
        parts.scene.hud.UpdateCounters();
        parts.iterations.CheckAvailableIterationButtons();
    };
    Add(timeline,
        {.type = RewardType::Crystal,
         .count = inOne > 0 ? count / inOne : 0,
         .onItemFinished = [&counter, inOne] { counter.UpdateCounter(inOne); },
         .onAllFinished = finish,
         .startScale = 0.7,
         .middleScale = 1.2,
         .endScale = 0.8,
         .randomize = true},
        *parts.scene.hud.playBtn, counter.coinRect());
}

void RoomRewards::AddRoomObjects(Timeline& timeline, int count) {
    const int counted = IsHaveDoubleObjects() ? count * 2 : count;
    if (UserData::AddM3RoomObjects(counted, GetM3RoomObjectMaxCount())) Queue(MetaM3RoomObjectsEventModel());
    Add(timeline,
        {.type = RewardType::M3RoomObjects,
         .count = counted,
         .startScale = 0.7,
         .middleScale = 0.6,
         .endScale = 0.5,
         .customSprite = GetM3RoomObject()},
        *parts.scene.hud.playBtn, *parts.scene.hud.roomObjectsEventBtn);
}

void RoomRewards::OpenTurnsOffer() {
    constexpr int Length = 1800;
    UserData::TurnsOfferEndTime = GameSettings::Timestamp() + Length;
    UserData::TurnsOfferBuyOrCancelTime = GameSettings::Timestamp();
    parts.scene.hud.UpdateCounters();
    parts.scene.hud.UpdateRoomUI();
}

void RoomRewards::CheckWhatIsNew(TAnalyticsResourceFlowPlace place) {
    CheckBonuses();
    OffersPort::Current().CheckOffers();
    WinStreakPort::Current().CheckWinStreak(false);
    if (!UserData::GetRewardedLevels().empty()) Queue(RewardPopupModel());
    const bool isAvailable = UserData::GetLevelIndex() >= 20 && UserData::IsAvailableDailyReward();
    if (place != TAnalyticsResourceFlowPlace::M3Main || !isAvailable || !parts.levels.isExitFromMatch3 ||
        isDailyRewardShowed || WindowQueueManager::Instance().GetQueueCount() > 0)
        return;
    Queue(CrystalsPopupModel());
    isDailyRewardShowed = true;
}

void RoomRewards::CheckBonuses() {
    constexpr int FirstLevelOfCalendar = 10, LevelOfBonuses = 20;
    const int level = UserData::GetLevelIndex();
    const bool isFirstTime =
        level == FirstLevelOfCalendar && parts.levels.isRoomEntered && parts.levels.isExitFromMatch3;
    if ((level >= LevelOfBonuses || isFirstTime) && UserData::IsHasWeeklyBonus()) Queue(WeeklyPopupModel(false));
    parts.scene.hud.UpdateDailyRewardBtn();
}

}  // namespace meta

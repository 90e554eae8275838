/*
 * Shows the present that a won level brings, or the word that more is to come. Show takes the
 * first waiting level off the profile and caches its present, and closing the popup applies what
 * was cached. The flag isCommingSoon tells Hide which of the two forms is being closed.
 */
#include "meta/economy/milestones/reward_popup.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/model/lessons.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/user_data.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/rewards_port.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/clock.h"

namespace meta {

namespace UserData = game::UserData;

// A booster's own first level, counted from 0, outweighs levelIndex: a firstLevel of 8 gives level
// 9. Types without one use levelIndex as it stands.
int RewartPopupItem::Level() const {
    const int first = game::TraitsOf(type).booster.firstLevel;
    return first > 0 ? first + 1 : levelIndex;
}

// Checks an item of the content and describes the first fault found. A booster may leave
// levelIndex at 0, but any other number must agree with Level().
std::string RewartPopupItem::Fault() const {
    const int level = Level();
    const auto gives = [level](engine::Lesson gift) {
        // Lessons count levels from 0, hence the 1 taken off.
        return engine::IsTaught(gift, engine::M3LevelKind::Main, level - 1, 0);
    };
    if (count < 1) return "nobody gets anything";
    if (levelIndex > 0 && levelIndex != level) return fmt::format("this booster comes in level {}", level);
    if (!gives(engine::Lesson::Gift) && !gives(engine::Lesson::LastGift))
        return fmt::format("level {} gives nothing for a win, as the table of lessons has no Gift there", level);
    return game::FaultOfGift(type);
}

// The present is the player's before it is seen, so that it can't be missed when the game ends here.
const RewartPopupItem* RewardPopup::TakeReward() const {
    const std::vector<int>& levels = UserData::GetRewardedLevels();
    if (levels.empty()) return nullptr;
    // The number is copied because the list may change when the level is removed.
    const int level = levels.front();
    const game::SavePause together;
    UserData::RemoveRewardedLevel(level);
    UserData::NeedToGivePreboosterByTutorial = false;
    const auto item = std::ranges::find(rewards, level, &RewartPopupItem::Level);
    // A level without an item has still been taken off the list, so it can't come up again and
    // again.
    if (item == rewards.end()) return nullptr;
    UserData::CacheReward(item->type, item->count, false);
    return &*item;
}

void RewardPopup::Show() {
    isCommingSoon = false;
    const RewartPopupItem* reward = TakeReward();
    // With nothing to give, the popup goes back to the pool without being shown.
    if (!reward) return ReturnToPool();
    rewardIcon->SetSprite(reward->spriteName);
    countLbl->SetText(fmt::format("x{}", reward->count));
    descLbl->SetKey(reward->locDescKey);
    BaseShowAnim();
}

// Popups that wait already come before the next milestone, which is queued only when the rewards have been given.
void RewardPopup::OnClaimClicked() {
    Close([] {
        WindowQueueManager::Instance().RemoveWindowFromQueueByType(WindowKind::RewardWindow, true);
        RewardsPort::Current().ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::Tutorials, true);
    });
}

void RewardPopup::ShowCommingSoon() {
    isCommingSoon = true;
    BaseShowAnim();
}

void RewardPopup::Hide() {
    // Closing the popup by any way counts as claiming, so a cached present isn't left unapplied.
    if (!isCommingSoon) return OnClaimClicked();
    Close([] {
        ActionBus::OnAction("commingSoonPopupOpened"_action);
        WindowQueueManager::Instance().CheckQueue();  // what has waited behind the end of the room
    });
}

void RewardPopup::Update() {
    constexpr double Turn = 20;  // degrees a second
    // Scaling by the frame's time keeps the speed the same at any frame rate: a full turn takes 18
    // seconds.
    linesContainer->SetAngle(linesContainer->Angle() + Turn * platform::Clock::Delta());
}

}  // namespace meta

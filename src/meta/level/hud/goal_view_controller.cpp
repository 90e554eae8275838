/*
 * Shows one goal with its picture and what is left of it, and later turns into a counter of the
 * coins won. Setup chooses the picture and calls Refresh, which then follows the progress until
 * SwitchToCoin sets isCoin; from there on IncreaseCoinsCount writes the counter. At the start,
 * PrepareForStartPanel makes the view transparent and Appear brings it in, while HideAnim fades it
 * out and destroys it.
 */
#include "meta/level/hud/goal_view_controller.h"

#include <fmt/core.h>

#include <algorithm>

#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/registry/data_manager.h"
#include "meta/level/goals/goals_config_object.h"
#include "platform/asked_names.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

constexpr double Hidden = 0.8;  // the scale from which a goal comes and to which it goes

}  // namespace

void GoalViewController::Setup(M3TaskKind kind, const M3Task& task) {
    Image->SetSprite(GoalsConfigObject::Instance().GoalIcon(kind, task));
    // Forgets the previous goal, whose progress could make Refresh turn the new one away.
    curTask = {};
    Refresh(task, false);
}

void GoalViewController::Setup(const engine::M3TaskHolder& task) {
    M3Task whole;
    whole.color = task.color;
    whole.targetProgress = task.target;
    // A task with a colour counts as coloured even if its flag isn't set, which matters for the
    // picture of Ground.
    whole.isColored = task.isColored || task.color != engine::M3Color::None;
    coinsCount = tmpCoinsCount = 0;
    Setup(task.kind, whole);
}

void GoalViewController::Refresh(const M3Task& task, bool needSound) {
    // Progress never goes back: after 5 has been shown, a late 3 is ignored, while another 5 still
    // passes. Coins have taken over the counter, so goals no longer touch it.
    if (isCoin || task.curProgress < curTask.curProgress) return;
    // A target of 20 with a progress of 17 shows 3. At 20 nothing is left, so the counter gives
    // way to the checkmark.
    const int left = task.targetProgress - task.curProgress;
    Counter->SetText(fmt::format("{}", left));
    ShowCounter(left > 0);
    const char* const clip = left > 0 ? "idle" : "showCheckmark";
    if (Animator->CurrentState() != clip) Animator->Play(clip);
    Animator->PlayWhenOn(clip);  // the panel is hidden when moves run out, and behind the shop
    if (needSound) {
        ui::SoundManager::Instance().PlaySound(left > 0 ? "Lvl goal updated"_sound : "Lvl goal complete"_sound);
        Bounce();
    }
    curTask = task;
}

void GoalViewController::ShowCounter(bool isShown) {
    Counter->GetObject().SetActive(isShown);
    if (counterBG) counterBG->SetActive(isShown);
}

void GoalViewController::Bounce() {
    constexpr double Step = 0.1;
    // A bounce cut short can leave the view smaller than 1, so the scale is put back before the
    // next one.
    _bounceSeq.Kill();
    GetObject().SetScale(1);
    platform::Sequence bounce;
    bounce.Append(platform::ScaleTo(GetObject(), 0.9).Over(Step));
    bounce.Append(platform::ScaleTo(GetObject(), 1).Over(Step));
    _bounceSeq = bounce.Play();
}

// The level that was won is the one before the player's.
void GoalViewController::SwitchToCoin() {
    const bool isHard = game::DataManager::IsLevelHard(UserData::GetLevelIndex() - 1);
    coinsCount = isHard ? UserData::CoinsFromHardLevel : UserData::CoinsFromLevel;
    isCoin = true;
    Image->SetSprite(GoalsConfigObject::Instance().CoinGoalIcon);
    // Adds the coins that flew in before the switch, which IncreaseCoinsCount had only summed up.
    Counter->SetText(fmt::format("{}", coinsCount + tmpCoinsCount));
    ShowCounter(true);
    Animator->Play("idle"_movement);
    Animator->PlayWhenOn("idle");
}

void GoalViewController::IncreaseCoinsCount(int count) {
    tmpCoinsCount += count;
    if (!isCoin) return;  // the counter still shows the goal
    ShowCounter(true);
    const int paid = UserData::GetCachedReward(game::RewardType::Coin);  // more coins may fly in than are paid
    // With 50 for the level, 10 flown in and 55 paid, the counter stops at 55. A count of 0 adds
    // nothing and shows the paid sum at once.
    const int shown = count != 0 ? std::min(coinsCount + tmpCoinsCount, paid) : paid;
    Counter->SetText(fmt::format("{}", shown));
}

void GoalViewController::PrepareForStartPanel() { group->SetColor({1, 1, 1, 0}); }

// The fade and the growth both start at 0 and run together. The sequence is returned without being
// played, so starting it is up to the caller.
platform::Tween GoalViewController::Appear(double scale) {
    constexpr double Duration = 0.2;
    GetObject().SetScale(Hidden);
    platform::Sequence show;
    show.Insert(0, platform::Fade(*group, 1).Over(Duration).With(platform::Ease::InOutQuad));
    show.Insert(0, platform::ScaleTo(GetObject(), scale).Over(Duration).With(platform::Ease::InOutQuad));
    return show;
}

void GoalViewController::HideAnim() {
    constexpr double Duration = 0.6;
    // Takes as long as the fade, whose completion destroys the object, so the shrinking is not cut
    // short.
    platform::ScaleTo(GetObject(), Hidden).Over(Duration).With(platform::Ease::InOutQuad).Play();
    platform::Fade(*group, 0)
        .Over(Duration)
        .With(platform::Ease::InOutQuad)
        .OnComplete([this] { GetObject().Destroy(); })
        .Play();
}

}  // namespace meta

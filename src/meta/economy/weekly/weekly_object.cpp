/*
 * Fills the tile of one day and, if its present can be taken now, plays the sequence that brings
 * out the button. Config first puts back all that an earlier opening may have changed and then
 * applies the state, so a tile can be configured again at any time, even in the middle of its
 * animation. Open builds on this resting state.
 */
#include "meta/economy/weekly/weekly_object.h"

#include <fmt/core.h>

#include <utility>

#include "game/records/reward_traits.h"
#include "platform/asked_names.h"
#include "platform/stage/texts.h"

namespace meta {
namespace {

using platform::Color;
using platform::Ease;
using platform::ScaleTo;

constexpr Color CompletedColor{0.80F, 0.94F, 0.72F, 1}, CurrentColor{1, 0.93F, 0.55F, 1}, ClosedColor{1, 1, 1, 1};

}  // namespace

void WeeklyObject::Config(int day, const WeeklyDayModel& dayModel, State state, std::function<void()> onGet) {
    onGetClicked = std::move(onGet);
    // A sequence still running would go on changing the scales and colours set below.
    opening.Kill();
    GetObject().SetScale(1);
    ShowReward(*icon, *countLbl, dayModel, 0);
    ShowReward(*secondIcon, *secondCountLbl, dayModel, 1);
    // The pattern is a text looked up at run time, so fmt can't check it while compiling. Its
    // placeholder must suit a whole number, or fmt throws.
    dayLbl->SetText(fmt::format(fmt::runtime(stage::Texts::Of("weekly_day_day_lbl"_text)), day));
    dayLbl->GetObject().SetScale(1);
    completeObj->SetActive(state == State::Completed);
    openBtnObj->SetActive(false);
    rotatingStar->GetObject().SetActive(false);
    // Today's tile starts in the colour of a closed one; Open turns it to CurrentColor later.
    bg->SetColor(state == State::Completed ? CompletedColor : ClosedColor);
    if (state == State::Current) Open();
}

void WeeklyObject::ShowReward(stage::SpriteView& picture, stage::TextView& count, const WeeklyDayModel& day,
                              std::size_t which) {
    // A day with one present hides the second picture here. The count is not touched then.
    const bool isThere = which < day.rewards.size();
    picture.GetObject().SetActive(isThere);
    if (!isThere) return;
    const WeeklyRewardModel& reward = day.rewards[which];
    picture.SetSprite(reward.spriteName.empty() ? game::TraitsOf(reward.type).picture : reward.spriteName.c_str());
    count.SetText(fmt::format("x{}", reward.count));
}

// The day's present can be taken now, and the tile says so.
void WeeklyObject::Open() {
    constexpr double Begin = 0.7;
    platform::Object& tile = GetObject();
    platform::Object& star = rotatingStar->GetObject();
    opening = {};
    // The tile's scales follow each other without a gap: 0.7 to 1, then to 1.2, 1.5, 1.9 and 2.3,
    // each starting where the one before ends. Changing one duration means moving the later
    // starts.
    opening.Insert(Begin, ScaleTo(tile, 0.7).Over(0.3));
    // The star must be clear before it fades in, and the button is shrunk to nothing now so that
    // it can grow from 1 on.
    opening.Insert(Begin, [this, &star] {
        openBtnObj->SetActive(true);
        openBtnObj->SetScale(0);
        star.SetActive(true);
        star.SetScale(1);
        star.SetAngle(0);
        rotatingStar->SetColor({1, 1, 1, 0});
    });
    opening.Insert(Begin, platform::Fade(*rotatingStar, 1).Over(0.4));
    // The star is fully seen at 1.1 and gone at 1.8, while its turn runs on to 2.1 unseen.
    opening.Insert(Begin + 0.4, platform::Fade(*rotatingStar, 0).Over(0.7));
    opening.Insert(Begin, ScaleTo(star, 1.5).Over(0.7));
    opening.Insert(Begin + 0.7, ScaleTo(star, 1.3).Over(0.7));
    opening.Insert(Begin, platform::TurnBy(star, -90).Over(1.4));
    opening.Insert(1, [this] { startParticles->Play(); });
    // The day's label shrinks away while the button grows over the same 0.4. Config gives the
    // label its size back.
    opening.Insert(1, ScaleTo(dayLbl->GetObject(), 0).Over(0.4));
    opening.Insert(1, ScaleTo(*openBtnObj, 1).Over(0.4));
    opening.Insert(1, platform::ColorTo(*bg, CurrentColor).Over(0.2));
    opening.Insert(1, ScaleTo(tile, 1.2).Over(0.2));
    opening.Insert(1.2, ScaleTo(tile, 0.9).Over(0.3));
    opening.Insert(1.5, ScaleTo(tile, 1.1).Over(0.4));
    opening.Insert(1.9, ScaleTo(tile, 1).Over(0.4));
    opening.Play();
}

}  // namespace meta

/*
 * Declares what the calendar's content holds and the tile that shows one day of it. A day is a
 * list of rewards, and each model has a Fault that returns an empty text when the content is in
 * order. The tile gets its day through Config, which also brings the function that the claim
 * button calls.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/records/reward_traits.h"
#include "platform/content_names.h"
#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

struct WeeklyRewardModel {
    game::RewardType type = game::RewardType::Coin;
    int count = 0;
    platform::PictureName spriteName{};  // empty: the one that its kind has everywhere

    // The count is looked at first, so a reward with a count of 0 is reported for that and its
    // type isn't examined.
    std::string Fault() const { return count < 1 ? "nobody gets anything" : game::FaultOfGift(type); }
};

struct WeeklyDayModel {
    std::vector<WeeklyRewardModel> rewards;  // one or two

    // The tile has two pictures and two counts, so a third present could not be shown.
    std::string Fault() const { return rewards.empty() || rewards.size() > 2 ? "a day has one present or two" : ""; }
};

// One day of the calendar.
class WeeklyObject : public views::View {
public:
    enum class State { Completed, Current, Locked };

    void Config(int day, const WeeklyDayModel& dayModel, State state, std::function<void()> onGet);

private:
    void ShowReward(stage::SpriteView& picture, stage::TextView& count, const WeeklyDayModel& day, std::size_t which);
    void Open();

    views::Part<stage::SpriteView> bg{*this, "Paper"};
    views::Part<stage::SpriteView> icon{*this, "Reward"};
    views::Part<stage::TextView> countLbl{*this, "Count"};
    views::Part<stage::SpriteView> secondIcon{*this, "Second Reward"};
    views::Part<stage::TextView> secondCountLbl{*this, "Second Count"};
    views::Part<stage::TextView> dayLbl{*this, "Day"};
    views::Part<> completeObj{*this, "Done"};
    views::Part<> openBtnObj{*this, "Claim"};
    views::Part<stage::SpriteView> rotatingStar{*this, "Star"};
    views::Part<stage::Particles> startParticles{*this, "Sparks"};
    // Calls what Config stored, so Config has to come before the first tap.
    views::Operation get{*this, "OnGetClicked", [this] { onGetClicked(); }};

    std::function<void()> onGetClicked;
    // Kept as a member so that Config can stop it when the tile gets another day or state.
    platform::Sequence opening;
};

}  // namespace meta

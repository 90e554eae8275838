#include "meta/level/hud/match3_flying_object.h"

#include "meta/level/hud/goals_config_object.h"
#include "platform/asked_names.h"
#include "platform/random.h"

namespace meta {
namespace {

platform::Pool& Windows() { return platform::Pool::Named("UIPool"); }

}  // namespace

void Match3FlyingObject::Fly(MatchWindow& window, const engine::M3FlyingUIObject& object, platform::Vector2 from,
                             std::function<void()> onComplete) {
    const GoalsConfigObject& pictures = GoalsConfigObject::Instance();
    const bool isCoin = object.kind == engine::FlyingObjectKind::Coin;
    const std::string& picture =
        isCoin ? pictures.CoinGoalIcon
               : pictures.FlyingIcon(object.taskKind, object.task ? object.task->color : object.color, false);
    GoalViewController* goal = window.Info().GetTask(object.taskKind);
    if (!goal) goal = window.Info().GetFirstTask();
    const auto flyer = goal && picture != pictures.UnknownGoalIcon
                           ? Windows().Spawn<Match3FlyingObject>("Match3 Flying Object"_template, &window.Flights())
                           : platform::Spawned<Match3FlyingObject>();
    if (!flyer) {
        if (onComplete) onComplete();
        return;
    }
    flyer->flyingObjectImg->SetSprite(picture);
    flyer->GetObject().SetWorldPosition(from);
    flyer->Show(goal->Icon(), object.randomSize, std::move(onComplete));
}

void Match3FlyingObject::Show(Object& target, bool isRandomSize, std::function<void()> onComplete) {
    constexpr double Height = 250;
    constexpr double StartScale = 1.2;
    constexpr double BiggestScale = 2;
    platform::Random& random = platform::Random::ForLooks();
    const double duration = random.Real(flyingTimeMin, flyingTimeMax);
    GetObject().SetScale(isRandomSize ? random.Real(StartScale, BiggestScale) : StartScale);

    platform::Sequence flight;
    flight.Insert(0, platform::JumpInWorld(GetObject(), target.WorldPosition(), Height)
                         .Over(duration)
                         .With(platform::Ease::OutSine));
    flight.Insert(0, platform::ScaleTo(GetObject(), 1).Over(duration));
    flight.OnComplete([this, onComplete = std::move(onComplete)] {
        if (onComplete) onComplete();
        if (const auto spark = Windows().Spawn("UICoinEffect"_template, GetObject().Parent()))
            spark->SetWorldPosition(GetObject().WorldPosition());
        Windows().Despawn(GetObject());
    });
    flight.Play();
}

}  // namespace meta

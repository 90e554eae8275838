/*
 * Sends a picture from the board to a goal on the panel and calls back when it lands. Show takes a
 * flyer from the pool, asks the caller's Stream for its times and plays one sequence that reveals,
 * moves and scales it; at the end the flyer goes back to the pool. Pieces that are to leave in
 * turn must share one Stream, since it remembers the last departure and landing.
 */
#include "meta/level/hud/match3_flying_object.h"

#include <algorithm>

#include "meta/level/goals/goals_config_object.h"
#include "meta/level/hud/match_window.h"
#include "meta/windows/rewards/sparkle.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/random.h"
#include "platform/tween.h"

namespace meta {
namespace {

using platform::Ease;

}  // namespace

Match3FlyingObject::Stream::Flight Match3FlyingObject::Stream::Next() {
    constexpr double Apart = 0.04, LongestWait = 0.6;
    const double now = platform::Clock::Now();
    departure = std::clamp(departure + Apart, now, now + LongestWait);
    landing = std::clamp(landing + Apart, departure + platform::Random::ForLooks().Real(flyingTimeMin, flyingTimeMax),
                         departure + flyingTimeMax + LongestWait);
    return {departure - now, landing - departure};
}

void Match3FlyingObject::Show(MatchWindow& window, Vector2 from, engine::M3TaskKind kind, const engine::M3Task* task,
                              bool isRandomSize, Stream& stream, std::function<void()> onComplete) {
    constexpr double Height = 250;
    constexpr double StartScale = 1.2, BiggestScale = 2;
    const std::string* picture = GoalsConfigObject::Instance().FlyingIcon(kind, task);
    GoalViewController* goal = window.Info().GetTask(kind);
    if (!goal) goal = window.Info().GetFirstTask();
    if (!picture || !goal) {
        if (onComplete) onComplete();
        return;
    }
    const auto flyer =
        UIManager::UIPool().Spawn<Match3FlyingObject>("Match3 Flying Object"_template, &window.Flights());
    Object& object = flyer->GetObject();
    flyer->flyingObjectImg->SetSprite(*picture);
    flyer->flyingObjectImg->SetVisible(false);
    object.SetWorldPosition(from);
    platform::Random& random = platform::Random::ForLooks();
    object.SetScale(isRandomSize ? random.Real(StartScale, BiggestScale) : StartScale);
    const auto [delay, duration] = stream.Next();

    platform::Sequence flight;
    flight.Insert(delay, [flyer] {
        if (flyer) flyer->flyingObjectImg->SetVisible(true);
    });
    flight.Insert(
        delay, platform::JumpInWorld(object, goal->Icon().WorldPosition(), Height).Over(duration).With(Ease::OutSine));
    flight.Insert(delay, platform::ScaleTo(object, 1).Over(duration).With(Ease::InQuad));
    // The sparkle needs the flyer's parent and place, so despawning comes last. A flyer that is
    // gone by now reports no arrival.
    flight.OnComplete([flyer, &object, onComplete = std::move(onComplete)] {
        if (!flyer) return;
        if (onComplete) onComplete();
        Sparkle("UICoinEffect"_template, *object.Parent(), object.WorldPosition());
        UIManager::UIPool().Despawn(object);
    });
    flight.Play();
}

}  // namespace meta

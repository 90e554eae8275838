#pragma once

#include <optional>
#include <variant>
#include <vector>

#include "engine/model/vocabulary.h"
#include "platform/tween.h"

namespace engine {

// The parts of a piece's view that the short motions below move.
class TweenedView {
public:
    virtual ~TweenedView() = default;
    virtual platform::Object& PushTrans() = 0;       // takes pushes and punches
    virtual platform::Object& ElemView() = 0;        // the piece's own picture
    virtual platform::Object& ScaleContainer() = 0;  // the inner part of that picture
    virtual void AnimateFallBounce(platform::Vector2 scale, double duration) = 0;
};

// Recipes for short motions of a piece: a bounce, a push, a hint. Each makes a motion that has yet to be played, and
// says how long the turn reckons with it.
struct PunchMoveTween {
    platform::Tween Create(TweenedView& view, platform::Vector2 value) const;
    double GetDuration() const { return Duration; }

    double Duration = 0;
    double Multiplier = 1;
    int Vibrato = 4;
    double Elasticity = 1;
    platform::Ease Easing = platform::Ease::OutQuad;
    M3Direction Direction = M3Direction::Down;  // by which the value is turned; Down leaves it as it is
};

struct ScaleBounceData {
    double Duration = 0;
    platform::Vector2 Scale{1, 1};
    platform::Vector2 Position{};  // where the picture moves, when it does
    bool needToChangePos = false;
    platform::Ease moveEase = platform::Ease::Linear;
    double Delay = 0;  // after this step, before the next one
};

struct ScaleBounceTween {
    platform::Sequence Create(TweenedView& view, platform::Vector2 gravity) const;
    double GetDuration() const;

    std::vector<ScaleBounceData> Steps;
};

struct ScalePivotBounceTween : ScaleBounceTween {
    platform::Sequence Create(TweenedView& view, platform::Vector2 gravity) const;

    platform::Vector2 PivotOffset{};  // from the middle of a piece that falls down
};

struct BombPushNormal {
    platform::Tween Create(TweenedView& view, platform::Vector2 value) const;  // out and back
    double GetDuration() const { return Duration; }                            // of the way out

    double Multiplier = 0;
    double Duration = 0;
    platform::Ease Easing = platform::Ease::OutQuad;
};

using TweenFactory = std::variant<PunchMoveTween, ScaleBounceTween, ScalePivotBounceTween, BombPushNormal>;
platform::Tween CreateTween(const TweenFactory& factory, TweenedView& view, platform::Vector2 value);
double GetDuration(const TweenFactory& factory);

// Which motion goes with what happens on the board. One that is left out is not shown.
struct TweenFactoriesConfig {
    using Slot = std::optional<TweenFactory>;

    const Slot& GetFactoryForDestroyPush(M3ElementKind bonus) const;  // of the bonus that explodes nearby

    Slot FallBounce;
    Slot SlideLeftBounce;
    Slot SlideRightBounce;
    Slot BlockerFallBounce;
    Slot BlockerSlideLeftBounce;
    Slot BlockerSlideRightBounce;
    Slot EvoBomb2Push;
    Slot EvoBomb3Push;
    Slot EvoBomb4Push;
    Slot KitePush;
    Slot LinePush;
    Slot BonusSpawn;
    Slot PreboosterSpawn;
    Slot MarbleTurnHighlight;
};

}  // namespace engine

#pragma once

#include <functional>

#include "engine/model/goals.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

class MatchWindow;
using platform::Vector2;

// What has left the board, on its way to the counter that it feeds. Places are screen pixels.
class Match3FlyingObject : public views::View {
public:
    static constexpr double flyingTimeMin = 0.5;  // in seconds
    static constexpr double flyingTimeMax = 1.5;

    // However many are freed at once, they leave one by one, and land in that order.
    class Stream {
    public:
        struct Flight {
            double delay;
            double duration;
        };
        Flight Next();

    private:
        double departure = 0;  // of the last one, as its landing
        double landing = 0;
    };

    // A piece or a coin to its goal, or at once when nothing shows it.
    static void Show(MatchWindow& window, Vector2 from, engine::M3TaskKind kind, const engine::M3Task* task,
                     bool isRandomSize, Stream& stream, std::function<void()> onComplete);

private:
    views::Part<stage::SpriteView> flyingObjectImg{*this, "Picture"};
};

}  // namespace meta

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

    // What is freed at once leaves one by one, and lands in that order. Of very many the last ones leave together.
    class Stream {
    public:
        struct Flight {
            double delay;
            double duration;
        };
        Flight Next();

    private:
        double departure = 0;  // both by the clock, of the flight that was planned last
        double landing = 0;
    };

    // Lets a piece or a coin fly to its goal. Without a picture, or a goal on the panel, it has arrived at once.
    static void Show(MatchWindow& window, Vector2 from, engine::M3TaskKind kind, const engine::M3Task* task,
                     bool isRandomSize, Stream& stream, std::function<void()> onComplete);

private:
    views::Part<stage::SpriteView> flyingObjectImg{*this, "Picture"};
};

}  // namespace meta

#pragma once

#include <functional>

#include "engine/ports/m3_flying_ui_object.h"
#include "meta/level/hud/match_window.h"
#include "platform/pool.h"

namespace meta {

// What has left the board for its goal, on its way there.
class Match3FlyingObject : public views::View {
public:
    double flyingTimeMin = 0.5;
    double flyingTimeMax = 1.5;

    // From where it was on the board, in screen pixels.
    static void Fly(MatchWindow& window, const engine::M3FlyingUIObject& object, platform::Vector2 from,
                    std::function<void()> onComplete);

private:
    void Show(Object& target, bool isRandomSize, std::function<void()> onComplete);

    views::Part<stage::SpriteView> flyingObjectImg{*this, "Picture"};
};

}  // namespace meta

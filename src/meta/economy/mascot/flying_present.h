#pragma once

#include <functional>

#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// What a bonus throws into the mascot's suitcase.
class FlyingPresent : public views::View {
public:
    static void Show(platform::Object& flights, platform::Vector2 from, const platform::Object& to,
                     std::function<void()> onArrived);  // from a screen pixel

private:
    views::Part<stage::SpriteView> picture{*this, "Picture"};
    views::Part<stage::Particles> trail{*this, "Trail"};
};

// The points of a present, rising from the suitcase.
class Match3FlyingScores : public views::View {
public:
    void Show(int scores);

private:
    views::Part<stage::TextView> lbl{*this, "Points"};
};

}  // namespace meta

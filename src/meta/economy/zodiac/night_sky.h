#pragma once

#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// What lies behind everything about stars: it turns slowly, and comes nearer while somebody looks.
class NightSky : public views::View {
public:
    double rototeSpeed = -5;  // in degrees a second

    void Brighten();  // anew, from now on

protected:
    void Update() override;

private:
    views::Part<> linesContainer{*this, "Stars"};
    views::Part<stage::SpriteView> milkyWayImg{*this, "Milky Way"};
    platform::Sequence nearing;
};

}  // namespace meta

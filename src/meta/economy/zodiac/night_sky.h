#pragma once

#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// What lies behind the windows about stars. Its rays turn slowly.
class NightSky : public views::View {
public:
    double rototeSpeed = -5;  // in degrees a second

    void Brighten();  // the milky way comes nearer, then shines brighter

protected:
    void Update() override;

private:
    views::Part<> linesContainer{*this, "Stars"};
    views::Part<stage::SpriteView> milkyWayImg{*this, "Milky Way"};
    platform::Sequence nearing;
};

}  // namespace meta

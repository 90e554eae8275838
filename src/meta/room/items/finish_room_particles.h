#pragma once

#include "platform/stage/particles.h"
#include "views/view.h"

namespace meta {

// Particles that fly off an object of the room when it has come or is cleared away, and then go.
class FinishRoomParticles : public views::View {
public:
    void Show(stage::SpriteView& renderer);

private:
    views::Part<stage::Particles> linesParticles{*this, "Lines"};
    views::Part<stage::Particles> starsParticles{*this, "Stars"};
    platform::Subscription onEnd;
};

}  // namespace meta

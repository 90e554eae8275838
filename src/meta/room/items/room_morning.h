#pragma once

#include <string>
#include <vector>

#include "platform/event.h"
#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

// The hour in a room. Each choice there lets in more morning.
class RoomMorning : public views::View {
public:
    std::vector<std::string> colors;  // of the light, for no choice, for one and so on; the last one stays

protected:
    void Made() override;
    void Started() override;

private:
    platform::Color Present() const;

    views::Part<stage::SpriteView> light{*this, "Light"};
    views::Part<stage::Particles> dust{*this, "Dust"};
    platform::Subscription onAction;
};

}  // namespace meta

#pragma once

#include <string>
#include <vector>

#include "platform/event.h"
#include "platform/stage/group.h"
#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

// The hour in a room. While the player decorates it, morning comes.
class RoomMorning : public views::View {
public:
    // From the time before the first choice to that after the last one.
    std::vector<std::string> colors;  // of the light
    std::vector<double> nights;       // how much shows of the parts Night and Steam

protected:
    void Made() override;
    void Started() override;
    void Destroyed() override;

private:
    void Show(double time);

    platform::Ref<stage::Group> light;  // on all that stands in the room
    views::Part<stage::SpriteView> night{*this, "Night", views::Missing::IsAllowed};
    views::Part<stage::SpriteView> steam{*this, "Steam", views::Missing::IsAllowed};
    views::Part<stage::Particles> dust{*this, "Dust"};
    platform::Subscription onAction;
};

}  // namespace meta

#pragma once

#include <string>

#include "game/settings/vocabulary.h"
#include "platform/content_names.h"
#include "platform/event.h"
#include "platform/ordered_map.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "platform/vector2.h"
#include "views/view.h"

namespace meta {

// The player's hedgehog in her room. She sits in her bed, whatever that looks like, and has feelings about changes.
class RoomDweller : public views::View {
public:
    game::RoomObjectType bed = game::RoomObjectType::None;
    platform::OrderedMap<platform::PictureName, platform::Vector2> places;  // by the bed's picture

protected:
    void Made() override;
    void Started() override;
    void Update() override;

private:
    void Feel(const std::string& mood);
    platform::Routine SeeSomethingNew();
    bool IsUp() const;  // the room is done

    views::Part<stage::SpriteView> portrait{*this};
    platform::Tween breath;
    platform::Running feeling;
    platform::Subscription onAction;
};

}  // namespace meta

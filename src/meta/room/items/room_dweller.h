#pragma once

#include <string>
#include <vector>

#include "game/content/room_content.h"
#include "platform/content_names.h"
#include "platform/event.h"
#include "platform/ordered_map.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "platform/vector2.h"
#include "views/view.h"

namespace meta {

// Who lives in a room or visits it. They may sit in or behind one of its things, whatever that looks like, and have
// feelings about changes.
class RoomDweller : public views::View {
public:
    std::string person;          // whose portraits; those of "bramble" have the quills that the player has chosen
    int wakesAt = 0;             // with so many choices; asleep before
    std::vector<int> comesWith;  // only there with one of these numbers of choices
    bool comesLast = false;      // or when everything is chosen; when neither is set, any number will do
    int afterLine = 0;           // only there when the story is past this line
    game::RoomObjectType bed = game::RoomObjectType::None;
    platform::OrderedMap<platform::PictureName, platform::Vector2>
        places;  // by the bed's picture; without any they stand where the template says, once the bed was chosen

    std::string FaultIn(const game::RoomSO& room) const;  // what doesn't fit the room; empty when all is well

protected:
    void Made() override;
    void Started() override;
    void Update() override;

private:
    platform::Routine SeeSomethingNew();
    std::string Calm() const;
    std::string PictureOf(const std::string& mood, game::MainAuthorEmotionsVariants look) const;
    void LookForPictures() const;
    bool HasCome() const;
    bool IsThere();

    views::Part<stage::SpriteView> portrait{*this};
    std::string felt;  // the mood that shows
    platform::Tween breath;
    platform::Running feeling;
    platform::Subscription onAction;
};

}  // namespace meta

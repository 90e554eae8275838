#pragma once

#include "platform/routine.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// A room in the list of the house's rooms. One that the player can't go to keeps to itself what it is.
class TaskItem : public views::View {
public:
    int roomIndex = 0;

    static bool IsOpen(int roomIndex);
    void UpdateItem();
    void OnClicked();

private:
    platform::Routine ShowPicture();

    views::Part<stage::SpriteView> roomImg{*this, "Picture"};
    views::Part<stage::TextView> titleLbl{*this, "Title"};
    views::Part<> lockedIconObject{*this, "Lock", views::Missing::IsAllowed};
    views::Part<> doneMark{*this, "Done"};
    views::Part<stage::SpriteView> dweller{*this, "Dweller"};  // the player, in his own room
    views::Operation click{*this, "OnClicked", [this] { OnClicked(); }};
    platform::Running loading;
};

}  // namespace meta

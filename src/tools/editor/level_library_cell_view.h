/*
 * A cell that knows a level only by its name, its picture and two callbacks, and leaves opening
 * and deleting to whoever filled it.
 */
#pragma once

#include <functional>

#include "engine/model/m3_level.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/button.h"
#include "views/view.h"

namespace tools {

// A level on the shelf. Two quick clicks open it.
class LevelLibraryCellView : public views::View {
public:
    // The defaults stand for an empty place: a blank name hides the cell, and callbacks that
    // aren't set are skipped.
    struct Shown {
        std::string name;
        std::string picture;  // a file
        bool isOpen = false;
        std::function<void()> onOpen;
        std::function<void()> onDelete;
    };
    void Show(Shown level);

protected:
    void Made() override;

private:
    views::Part<stage::SpriteView> levelImage{*this, "Picture"};
    views::Part<stage::TextView> levelNameText{*this, "Name"};
    views::Part<> opened{*this, "Opened"};
    views::Part<views::Button> deleteButton{*this, "Delete"};

    Shown shown;
    // In seconds of the real clock; -1 before the first click.
    double prevClickTime = -1;
    platform::Subscription onClick, onDelete;
};

}  // namespace tools

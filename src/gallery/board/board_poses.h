#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/object.h"

namespace gallery {

// What a view of the board can be asked for: to look like something, or to do something.
struct BoardPose {
    std::string caption;
    std::function<void(platform::Object& view)> strike;
};

struct BoardView {
    std::string name;  // of the template
    std::vector<BoardPose> looks;
    std::vector<BoardPose> deeds;  // movements
    double round = 0;              // seconds until a deed is done again
};

// Every template of the board in the order of its files. All that a view shows follows from its class: each look that
// differs from those before stands once.
std::vector<BoardView> AllBoardViews();

// Makes the view as the board does, ready for a pose. None when it is gone again.
platform::Object* MakeBoardView(const std::string& name, platform::Object& parent);

}  // namespace gallery

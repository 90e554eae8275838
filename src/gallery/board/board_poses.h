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

// Every view of the board that can be seen, in the order of the templates' files. All but effects and breaking pieces
// are tried in all looks; looks that give the same picture stand there once.
std::vector<BoardView> AllBoardViews();

// Makes the view as the board does, ready for a pose. None when the view went back to the pool at once.
platform::Object* MakeBoardView(const std::string& name, platform::Object& parent);

}  // namespace gallery

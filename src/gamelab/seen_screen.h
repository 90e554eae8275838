#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/stage/pointer_target.h"

namespace gamelab {

// Boxes are screen pixels from the lower left.
struct SeenText {
    std::string name;
    std::string text;
    stage::Box box;
    bool isCut = false;  // letters don't fit, or only at less than half their size
};

struct SeenControl {
    stage::PointerTarget* target = nullptr;
    std::string name;
    std::string calls;  // the operation, with its class in front
    std::string text;   // all texts that stand on it
    stage::Box box;
    std::optional<double> value;  // of a slider, from 0 to 1

    std::optional<stage::Vector2> PressPoint() const;  // where a finger gets it; none when covered or off the screen
};

// Something that fills up.
struct SeenBar {
    std::string name;
    stage::Box box;
    double value = 0;  // from 0 to 1
};

struct SeenWindow {
    std::string name;
    std::vector<SeenControl> controls;
    std::vector<SeenText> texts;
    std::vector<SeenBar> bars;
};

// All controls, texts and bars on the screen, also those that something covers.
class SeenScreen {
public:
    SeenScreen();

    std::vector<SeenWindow> windows;  // from the back to the front

    bool Has(const std::string& name) const;  // a window, a control or a text
    // A control goes by its name or its operation; where none does, by the name of what it is a part of. Several come
    // from left to right and top to bottom.
    std::vector<SeenControl> Find(const std::string& name) const;
};

stage::Vector2 OnScreen(stage::Vector2 point);  // the nearest one that a finger can reach

// Things of which there are many carry what tells them apart, as "z1" or "variant 2".
std::string NameOf(const stage::Object& object);

}  // namespace gamelab

/*
 * Each type here differs from the others only in the string that MarbleName() returns; all other
 * behaviour is inherited from M3NativeMarbleView. The types hold no state of their own, and the
 * names are string literals, so the returned string_view stays valid for the life of the program.
 * An override that built its name at run time would need storage that outlives the call.
 */
#pragma once

#include "board_view/pieces/marble_views.h"

namespace board_view {

// Marbles with names of their own, for boards without bonus signs.

struct M3PigView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "pig"; }
};
struct M3RedBirdView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "red-bird"; }
};
struct M3MouseView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "mouse"; }
};
struct M3OwlView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "owl"; }
};
struct M3CatView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "cat"; }
};
struct M3ChickenView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "chicken"; }
};
struct M3RabbitView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "rabbit"; }
};
struct M3FrogView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "frog"; }
};
struct M3FoxView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "fox"; }
};
struct M3CoinView : M3NativeMarbleView {
    std::string_view MarbleName() const override { return "coin"; }
};

}  // namespace board_view

/*
 * Gives the motion templates one way to read and write a value of an object: a static Get and Set
 * around its accessors. A type here is passed as a template argument and keeps no state.
 */
#pragma once

#include "platform/object.h"

namespace platform {

// What can be tweened of an object.
struct LocalPlace {
    using Value = Vector2;
    static Value Get(const Object& object) { return object.Position(); }
    static void Set(Object& object, Value value) { object.SetPosition(value); }
};

struct WorldPlace {
    using Value = Vector2;
    static Value Get(const Object& object) { return object.WorldPosition(); }
    static void Set(Object& object, Value value) { object.SetWorldPosition(value); }
};

struct LocalX {
    using Value = double;
    static Value Get(const Object& object) { return object.Position().x; }
    // The other coordinate is read afresh at each write, so that a tween of x and one of y can run
    // together: at (3, 7), setting x to 5 gives (5, 7).
    static void Set(Object& object, Value value) { object.SetPosition({value, object.Position().y}); }
};

struct LocalY {
    using Value = double;
    static Value Get(const Object& object) { return object.Position().y; }
    static void Set(Object& object, Value value) { object.SetPosition({object.Position().x, value}); }
};

struct LocalScale {
    using Value = Vector2;
    static Value Get(const Object& object) { return object.Scale(); }
    static void Set(Object& object, Value value) { object.SetScale(value); }
};

struct LocalAngle {
    using Value = double;
    static Value Get(const Object& object) { return object.Angle(); }
    static void Set(Object& object, Value value) { object.SetAngle(value); }
};

}  // namespace platform

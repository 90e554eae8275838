#pragma once

#include "platform/ref.h"
#include "platform/routine.h"

namespace platform {

class Object;

// What an object can do. A component overrides the hooks that it needs.
class Component : public virtual Watched {
public:
    virtual ~Component() = default;

    Object& GetObject() const { return *componentState.object; }
    bool IsActive() const;  // its object and all above it are switched on

    // The routine ends silently when the component is destroyed or switched off. On one that is off it doesn't start.
    Running Start(Routine routine);
    void StopRoutines();

protected:
    friend class Object;
    friend class World;
    friend class Routines;

    virtual void Created() {}  // at the end of Add; those of a template when all of them are made
    virtual void Started() {}  // once, before the first update
    virtual void Enabled() {}  // when its object becomes active in the tree, and after Created on an active one
    virtual void Disabled() {}
    virtual void Update() {}
    virtual void LateUpdate() {}  // later in the same step as Update
    virtual void Destroyed() {}

private:
    struct State {
        Object* object = nullptr;
        unsigned long age = 0;  // its number in the order in which components were made
        bool isCreated = false;
        bool isEnabled = false;  // what it was told last
        bool hasStarted = false;
        bool hasRoutines = false;
    };
    State componentState;  // in a struct, so that derived classes may use the names of its members
};

}  // namespace platform

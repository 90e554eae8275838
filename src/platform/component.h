#pragma once

#include "platform/ref.h"
#include "platform/routine.h"

namespace platform {

class Object;

// What an object can do. The frame loop calls the hooks that a component overrides.
class Component : public virtual Watched {
public:
    virtual ~Component() = default;

    Object& GetObject() const { return *componentState.object; }
    bool IsActive() const;  // its object and all above it are switched on

    // Ends silently when the component is destroyed or switched off. On one that is off, nothing runs.
    Running Start(Routine routine);
    void StopRoutines();

protected:
    friend class Object;
    friend class World;
    friend class Routines;

    virtual void Created() {}  // inside the call that makes the object, before the caller gets it
    virtual void Started() {}  // once, before the first update
    virtual void Enabled() {}  // on every change of "active in the tree", and first when made on an active object
    virtual void Disabled() {}
    virtual void Update() {}
    virtual void LateUpdate() {}  // later in the same step as Update
    virtual void Destroyed() {}

private:
    struct State {
        Object* object = nullptr;
        unsigned long age = 0;  // counted from the first component on
        bool isCreated = false;
        bool isEnabled = false;  // what it was told last
        bool hasStarted = false;
        bool hasRoutines = false;
    };
    State componentState;  // one name, so that those who derive have the others
};

}  // namespace platform

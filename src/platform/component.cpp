/*
 * Lets a component start and stop routines of its own through the shared Routines.
 */
#include "platform/component.h"

#include "platform/log.h"
#include "platform/object.h"
#include "platform/routine_stack.h"

namespace platform {

bool Component::IsActive() const { return componentState.object && componentState.object->IsActive(); }

Running Component::Start(Routine routine) {
    if (IsActive()) return Routines::Shared().Start(std::move(routine), this);
    const Object* object = componentState.object;
    // The object may be null here, because IsActive is also false for a component that has none.
    LogWarning("A routine was not started, because {} is switched off", object ? object->Name() : "its component");
    return {};
}

void Component::StopRoutines() { Routines::Shared().StopOf(*this); }

}  // namespace platform

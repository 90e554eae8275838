#pragma once

#include "platform/event.h"

namespace platform {

class Object;

// Raised with an object that is about to leave its parent for another one.
Event<const Object&>& ParentChangesAhead();

}  // namespace platform

#pragma once

#include "platform/event.h"

namespace platform {

class Object;

// Raised with an object that is about to get another parent, or none.
Event<const Object&>& ParentChangesAhead();

}  // namespace platform

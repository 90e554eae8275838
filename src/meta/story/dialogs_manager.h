#pragma once

#include "meta/ports/story_port.h"

namespace meta {

// Where the story stands, and what may be told now.
class DialogsManager : public StoryPort {
public:
    DialogsManager() { Connect(); }
};

}  // namespace meta

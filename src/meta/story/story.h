#pragma once

#include "meta/story/dialogs_manager.h"
#include "platform/component.h"

namespace meta {

// What is told in the house, as long as the start scene lives.
class Story : public platform::Component {
    friend class DialogsManager;
    DialogsManager dialogs;
};

}  // namespace meta

#pragma once

#include <optional>

#include "meta/ports/open_port.h"

namespace meta {

// What others ask of the story. As long as nobody tells one, there is nothing to hear.
class StoryPort : public OpenPort<StoryPort> {
public:
    enum class Told {
        Nothing,
        Dialog,  // it has put one into the queue
        IsOver   // nothing is left to tell here, and the room leaves the queue of windows alone
    };
    virtual void Setup() {}                   // once, when the profile is there
    virtual void PrepareGameplayDialogs() {}  // of the player's room
    virtual bool ContainsGameplayDialogAt(int /*iterationId*/) const { return false; }
    virtual Told OnIterationMaked(int /*iterationId*/) { return Told::Nothing; }
    virtual void IncCurrentMessageId() {}
    virtual std::optional<int> RoomOfNextMessage() const { return {}; }
};

}  // namespace meta

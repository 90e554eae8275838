#pragma once

#include <optional>

namespace meta {

// What the room asks of the story, which stands above it. As long as nobody tells one, there is nothing to hear.
class StoryPort {
public:
    static StoryPort& Current() { return current ? *current : nobody; }

    enum class Told {
        Nothing,
        Dialog,  // it has put one into the queue
        IsOver   // there is no next message, and the room lets everything else be
    };
    virtual void PrepareGameplayDialogs() {}  // of the player's room
    virtual bool ContainsGameplayDialogAt(int /*iterationId*/) const { return false; }
    virtual Told OnIterationMaked(int /*iterationId*/) { return Told::Nothing; }
    virtual void IncCurrentMessageId() {}
    virtual std::optional<int> RoomOfNextMessage() const { return {}; }

    StoryPort(const StoryPort&) = delete;
    StoryPort& operator=(const StoryPort&) = delete;

protected:
    StoryPort() = default;
    virtual ~StoryPort() {
        if (current == this) current = nullptr;
    }
    void Connect() { current = this; }

private:
    static StoryPort nobody;
    static inline StoryPort* current = nullptr;
};

inline StoryPort StoryPort::nobody;

}  // namespace meta

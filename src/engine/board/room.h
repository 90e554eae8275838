#pragma once

#include <concepts>
#include <memory>
#include <utility>
#include <vector>

namespace engine {

// A rule or another room of the engine that has a part in every tier, every match loop or every reset.
class Room {
public:
    virtual ~Room() = default;

    virtual void TakeTier() {}  // its cells and pieces lie on the board; each room finds its own
    virtual void StartMatchLoop() {}
    virtual void Reset(bool /*fullReset: of the level, not only its tier*/) {}
};

// Owns the rooms of all floors. The youngest is destroyed first.
class RoomKeeper {
public:
    RoomKeeper() = default;
    RoomKeeper(const RoomKeeper&) = delete;
    ~RoomKeeper() {
        while (!owned.empty()) owned.pop_back();
    }

    template <typename Made, typename... Args>
    Made& Make(Args&&... args) {
        auto made = std::make_shared<Made>(std::forward<Args>(args)...);
        if constexpr (std::derived_from<Made, Room>) rooms.push_back(made.get());
        owned.push_back(made);
        return *made;
    }

    const std::vector<Room*>& Rooms() const { return rooms; }  // in the order in which they were made

private:
    std::vector<std::shared_ptr<void>> owned;
    std::vector<Room*> rooms;
};

}  // namespace engine

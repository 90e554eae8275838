#include "platform/ref.h"

#include <vector>

namespace platform {
namespace {

// Every entry says whose turn it is; a thing that is destroyed ends its turn and leaves the entry to the next.
struct Lives {
    std::vector<std::uint32_t> turns{0};
    std::vector<std::uint32_t> free;
};

Lives& AllLives() {
    static auto* lives = new Lives;  // outlives every static thing that is watched
    return *lives;
}

}  // namespace

Watched::Watched() {
    Lives& lives = AllLives();
    if (lives.free.empty()) {
        life = static_cast<std::uint32_t>(lives.turns.size());
        lives.turns.push_back(1);
        AnyRef::turns = lives.turns.data();
    } else {
        life = lives.free.back();
        lives.free.pop_back();
    }
    lifeTurn = lives.turns[life];
}

Watched::~Watched() {
    Lives& lives = AllLives();
    ++lives.turns[life];
    lives.free.push_back(life);
}

}  // namespace platform

#pragma once

#include <functional>

#include "game/settings/vocabulary.h"
#include "platform/object.h"

namespace meta {

// What others ask of the levels. Before the first one there may be nobody to answer.
class MatchPort {
public:
    static MatchPort* Current() { return current; }

    // The next main level, while a curtain covers the screen. Whenever its board is ready, at the start and after each
    // restart, the room opens the curtain and answers how long that takes. What can't be played is over at once.
    virtual void PlayLevel(std::function<double()> onReady) = 0;
    virtual void GoToLoseLevel() {}                    // the player gives up the one that runs
    virtual void UpdateBoosterButtons() {}             // the player may have more boosters
    virtual void GiveBoughtMoves() {}                  // to the level that runs, if any
    virtual bool IsTeaching() const { return false; }  // a lesson is on
    virtual bool IsBusy() const { return false; }      // a level runs, and it isn't the player's turn
    virtual platform::Object* ButtonOf(game::M3BoosterKind /*booster*/) const { return nullptr; }  // beside the board

    MatchPort(const MatchPort&) = delete;
    MatchPort& operator=(const MatchPort&) = delete;

protected:
    MatchPort() { current = this; }
    virtual ~MatchPort() {
        if (current == this) current = nullptr;
    }

private:
    static inline MatchPort* current = nullptr;
};

}  // namespace meta

/*
 * Keeps one event for each name and passes a raised one on to its listeners. An event comes into
 * being when its name is first asked for, so it doesn't matter whether a listener or a raiser
 * comes first.
 */
#include "ui/widgets/utilities/game_event.h"

#include <algorithm>
#include <map>
#include <ranges>

#include "platform/guarded.h"

namespace ui {

GameEventObject& GameEventObject::Named(const std::string& name) {
    // A map doesn't move its entries, so references given out stay good when more names are added.
    static std::map<std::string, GameEventObject> all;
    return all[name];
}

void GameEventObject::RegisterListener(GameEventListener& listener) {
    if (std::ranges::count(eventListeners, &listener) == 0) eventListeners.push_back(&listener);
}

void GameEventObject::UnregisterListener(GameEventListener& listener) { std::erase(eventListeners, &listener); }

void GameEventObject::Raise(const GameEventData* data) {
    const std::vector<GameEventListener*> told = eventListeners;  // they may leave meanwhile
    // The current list is asked again before each call: a listener that an earlier one has taken
    // off is skipped, and one that joins meanwhile waits for the next raise.
    for (GameEventListener* listener : told | std::views::reverse)
        if (std::ranges::count(eventListeners, listener) > 0) platform::Guarded([&] { listener->OnEventRaised(data); });
}

}  // namespace ui

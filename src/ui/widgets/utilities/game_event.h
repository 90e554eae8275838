#pragma once

#include <string>
#include <vector>

#include "platform/component.h"
#include "views/caller.h"

namespace ui {

// The base of whatever goes with an event.
struct GameEventData {
    virtual ~GameEventData() = default;
};

class GameEventListener;

// An event that layouts know by its name.
class GameEventObject {
public:
    static GameEventObject& Named(const std::string& name);

    void RegisterListener(GameEventListener& listener);
    void UnregisterListener(GameEventListener& listener);
    void Raise(const GameEventData* data = nullptr);  // the latest listener first

private:
    std::vector<GameEventListener*> eventListeners;
};

// Calls an operation, which its layout names, whenever its event is raised.
class GameEventListener : public platform::Component, public views::Caller {
public:
    std::string Event;

    virtual void OnEventRaised(const GameEventData*) { Call(GetObject()); }

protected:
    void Enabled() override { GameEventObject::Named(Event).RegisterListener(*this); }
    void Disabled() override { GameEventObject::Named(Event).UnregisterListener(*this); }
};

}  // namespace ui

#pragma once

#include "platform/event.h"
#include "views/caller.h"
#include "views/view.h"

namespace views {

// On or off, which a press changes. Its part "On" is seen when it is on, "Off" when it is off.
class Toggle : public View, public Caller {
public:
    Toggle() { with = false; }

    bool IsOn() const { return isOn; }
    void SetOn(bool on);  // tells nobody

    platform::Event<bool> Switched;  // by the player; the operation is called with it

protected:
    void Made() override;

private:
    Part<> on{*this, "On", Missing::IsAllowed};
    Part<> off{*this, "Off", Missing::IsAllowed};
    bool isOn = false;
    platform::Subscription onClick;
};

}  // namespace views

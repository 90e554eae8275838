#pragma once

#include <string>

#include "meta/ports/open_port.h"

namespace meta {

// What others tell and ask the season. While there is none, nobody listens.
class SeasonPort : public OpenPort<SeasonPort> {
public:
    virtual bool HasRoom() const { return false; }  // of its own, in which the player may be
    virtual bool IsHeloweenAvailable() const { return false; }
    virtual void ConfigEvent(const std::string& /*eventJsonName*/) {}  // of the room that was built
    virtual void RestoreProgress() {}
    virtual void OnIterationMaked() {}
    virtual void OnMessageReceived(int /*messageId*/) {}
    virtual void OnDialogClosed() {}

    virtual void GoToHeloweenEvent() {}
    virtual void ResetHeloween() {}                      // its story begins anew, and the player is there
    virtual void ExitFromEvent(bool /*showRestart*/) {}  // back to the house
};

}  // namespace meta

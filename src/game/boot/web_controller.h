#pragma once

#include <functional>
#include <string>

#include "platform/component.h"
#include "platform/event.h"

namespace game {

// Keeps a copy of the profile with the player's account at the backend, under the key "UserData". After a login into an
// older account it first looks whether the copy there is ahead of this device; if so, the copy takes the profile's
// place. Until this is known nothing is written there (UserData::NeedToLoadOldUserData).
class WebController : public platform::Component {
public:
    static WebController* Instance();  // none before the boot scene

    static bool HasInternetConnection();
    static bool ReadyToComunicateWithServer();  // logged in, with all that it takes
    static bool CannotSendDataToServer();

    void OnUserDataChanged() { needToSendUserData = true; }
    void SendToServer();  // when something has changed since the last time

    void LoadOldUserData();
    platform::Routine UntilPlayerIsFree();

    enum class CopyFrom { Cloud, Elsewhere };
    // Whether the copy has taken the profile's place. If it is refused, the game may write to the cloud again, but only
    // when the copy came from there: older progress from elsewhere says nothing of what lies in the cloud.
    bool CheckRemoteUserData(const std::string& json, CopyFrom place, bool mayRestore);
    std::function<void()> onRestored;    // the game has to start anew with what it has now
    std::function<bool()> isPlayerBusy;  // with what changes the profile; until it is over, a copy waits

protected:
    void Created() override;

private:
    platform::Routine SendUserData();
    platform::Routine FetchUserData();
    void EndWait();

    bool needToSendUserData = false;
    bool isReplaced = false;  // the profile, by one that waits for a new start
    platform::Subscription onTime;
};

}  // namespace game

#pragma once

#include <string>

#include "meta/windows/entrance/room_entrance.h"
#include "platform/stage/group.h"

namespace meta {

// Lies over the fresh room until the player has drawn the sun across. The same window tells of a download that the room
// needs, of an update without which nobody plays on, and of a fault.
class WelcomeDialog : public views::View, public RoomEntrance {
public:
    static inline bool IsDownloadShowed = false;  // a download was shown since the game last started

    static bool IsLeaving() { return static_cast<bool>(leaving); }  // the player is in; his rewards fly once it is gone

    WelcomeDialog() : RoomEntrance(static_cast<views::View&>(*this)) {}

    void ShowError(const std::string& error, const std::string& debugInfo);
    void Hide() { Close(); }

protected:
    void Started() override;
    void Update() override;
    void Destroyed() override { ShowRoomButtons(); }

private:
    void SetUp();
    void EnterRoom() override;
    void AcceptPolicy();
    void DownloadDependencies() override;
    void Close() override;
    static void OnUpdateClicked();
    static void OnRestartFromErrorClicked();
    void OnGoOnFromErrorClicked();

    static inline platform::Ref<WelcomeDialog> leaving;

    Part<stage::Group> group{*this};
    Part<> policyAcceptObj{*this, "Policy", Missing::IsAllowed};
    Part<> blockGameHolder{*this, "Update", Missing::IsAllowed};
    Part<> errorHolder{*this, "Error"};
    Part<stage::TextView> errorText{*this, "Error Words"};
    Part<stage::TextView> debugInfoText{*this, "Debug Info"};
    Operation update{*this, "OnUpdateClicked", [] { OnUpdateClicked(); }};
    Operation restart{*this, "OnRestartFromErrorClicked", [] { OnRestartFromErrorClicked(); }};
    Operation goOn{*this, "OnGoOnFromErrorClicked", [this] { OnGoOnFromErrorClicked(); }};
};

}  // namespace meta

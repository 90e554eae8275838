#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "game/calls/call_object.h"

// What goes over the framework's bus. Those that open or close popups stand in popups/popup_signals.h.
namespace framework {

struct UserDataChangedSignal {};  // the framework's profile was saved
struct SendDataToServerSignal {};
struct AnalyticsCallGeneratedSignal {
    const game::CallObject& Call;
};
struct SessionExpiredSignal {};  // the server has refused the token
struct ServerRequestPerformedSignal {
    std::string Url, Method;
    std::int64_t Code = 0;
    std::uint64_t BytesUploaded = 0, BytesDownloaded = 0;
};
struct ServerApiErrorSignal {
    std::string Info;
};
struct UpdateAddressablesSignal {
    std::function<void()> OnComplete;
};

struct GameLoadingProgressChangedSignal {
    int Progress = 0;
};
struct GameLoadedSignal {};
struct UserProgressRestoredSignal {};  // progress of an older build has replaced the player's profile
struct RestoreUserProgressSignal {};
struct SendAnalyticsToServerSignal {};

}  // namespace framework

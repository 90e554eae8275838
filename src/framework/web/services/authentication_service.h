#pragma once

#include "framework/core/local_storage/player_prefs_connector.h"
#include "framework/web/services/base_service.h"
#include "framework/web/services/token_client.h"

namespace framework {

// Logs this installation in at the studio's server and keeps the token that the other calls need. The installation is
// known there by a password of its own.
class AuthenticationService : public BaseService {
public:
    AuthenticationService(WebController& web, GameSettings& settings, SignalBus& bus, UserData& itsUserData)
        : BaseService(web, settings, bus), userData(itsUserData) {}
    ~AuthenticationService() { StopTokenCheck(); }

    struct Authenticated {
        bool authenticated = false;
        bool isNew = false;
    };
    struct Linked {
        bool success = false;
        api::Text conflictedUserData;  // of the account that has the login already
        api::Text conflictedUserId;
    };

    services::Request<Authenticated> AuthenticateAsync(std::string login, std::string loginType);
    services::Request<std::optional<TokenResponse>> RequestAccessTokenAsync(std::string userId);
    services::Request<bool> AuthenticateAndRequestAccessTokenAsync(std::string login, std::string loginType);
    services::Request<Linked> LinkLoginAsync(std::string login, std::string loginType);
    services::Request<bool> ResolveConflictAsync(std::string deactivatedUserId, std::string chosenUserId);

    bool HasToken() const { return !gameSettings.ServerToken.value_or("").empty(); }
    bool IsTokenExpired() const;  // also as long as nobody knows when it expires
    bool IsTokenValid() const { return HasToken() && !IsTokenExpired(); }
    void StartTokenCheck();  // asks for a new token every TokenExpireCallsDelay seconds
    void StopTokenCheck() { tokenCheck.Stop(); }

    void LoadIdfa();
    std::string Password() const;  // made when it is asked for the first time
    void SetPassword(const std::string& password) const;

private:
    std::string IdentityUrl() const;
    platform::Routine RequestAccessToken(std::string userId, services::Reply<std::optional<TokenResponse>> reply);
    platform::Routine AuthenticateAndRequestAccessToken(std::string login, std::string loginType,
                                                        services::Reply<bool> reply);
    platform::Routine CheckTokenExpire();

    UserData& userData;
    TokenClient tokens{webController};
    PlayerPrefsConnector preferences{"AuthenticationService", {"password"}};
    platform::Running tokenCheck;
};

}  // namespace framework

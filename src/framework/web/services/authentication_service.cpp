/*
 * Logs the player in with a stored password, fetches the token for the server and keeps renewing
 * it, and links further logins. A login puts the user's id and session into gameSettings, and the
 * token request that follows takes the id from there, so the login has to come first. A token
 * answer that isn't refused starts the check anew, which after a delay asks for the next token.
 */
#include "framework/web/services/authentication_service.h"

#include "framework/core/clock/time_manager.h"
#include "framework/web/api/auth_records.h"
#include "game/settings/unique_id.h"
#include "platform/log.h"

namespace framework {

using services::Reply;
using services::Request;

std::string AuthenticationService::IdentityUrl() const {
    return "https://" + gameSettings.GameURLName + "-identity." + gameSettings.BaseDomain;
}

std::string AuthenticationService::Password() const {
    // The first use makes up a password and stores it, so that later logins and token requests
    // show the same one.
    if (preferences.ReadString("password", "").empty()) SetPassword(game::NewGuid());
    return preferences.ReadString("password", "");
}

void AuthenticationService::SetPassword(const std::string& password) const {
    preferences.WriteString("password", password);
}

void AuthenticationService::LoadIdfa() {
    if (userData.GetAdvertisingIdentifier().empty())
        userData.SetAdvertisingIdentifier(UserData::DefaultAdvertisingIdentifier);
}

// ---- The login

Request<AuthenticationService::Authenticated> AuthenticationService::AuthenticateAsync(std::string login,
                                                                                       std::string loginType) {
    api::AuthRequest body;
    body.Platform = gameSettings.Platform;
    body.Environment = gameSettings.Environment;
    body.Password = Password();
    body.Login = std::move(login);
    body.Locale = "en";
    body.LoginType = std::move(loginType);
    if (gameSettings.GameVersion) body.BuildVersion = gameSettings.GameVersion->Text();
    return Post<api::AuthResponse>("/auth", body, [this](const api::AuthResponse* answer) {
        if (!IsOk(answer)) return Authenticated();
        // Checked before anything is stored, so an id that no header can hold doesn't leave the
        // settings half changed.
        if (!HttpTransport::FitsIntoHeader(answer->SessionID.value_or("")))
            throw std::runtime_error("the session's id can't be sent");
        gameSettings.UserId = answer->UserId;
        gameSettings.SessionId = answer->SessionID;
        gameSettings.ServerUserData = answer->UserData;
        gameSettings.ServerUserDataCRC = answer->UserDataCRC;
        return Authenticated{true, answer->IsNew};
    });
}

Request<bool> AuthenticationService::AuthenticateAndRequestAccessTokenAsync(std::string login, std::string loginType) {
    const Reply<bool> reply;
    return Run(reply, AuthenticateAndRequestAccessToken(std::move(login), std::move(loginType), reply));
}

platform::Routine AuthenticationService::AuthenticateAndRequestAccessToken(std::string login, std::string loginType,
                                                                           Reply<bool> reply) {
    const auto authenticated = AuthenticateAsync(login, loginType);
    co_await authenticated;
    bool hasToken = false;
    // A login call that failed throws here and fails the reply; a login that isn't authenticated
    // skips the token and gives false.
    if (Needed(authenticated).authenticated) {
        const auto token = RequestAccessTokenAsync(gameSettings.UserId.value_or(""));
        co_await token;
        // The token is empty when the endpoint wasn't found, which gives false as well.
        hasToken = Needed(token) && !token.Answer()->IsError();
    }
    reply.Give(hasToken);
}

// ---- The token

Request<std::optional<TokenResponse>> AuthenticationService::RequestAccessTokenAsync(std::string userId) {
    const Reply<std::optional<TokenResponse>> reply;
    return Run(reply, RequestAccessToken(std::move(userId), reply));
}

// Whatever goes wrong, the token that is held may still be good.
platform::Routine AuthenticationService::RequestAccessToken(std::string userId,
                                                            Reply<std::optional<TokenResponse>> reply) {
    const Request<std::string> endpoint = tokens.Discover(IdentityUrl());
    co_await endpoint;
    // Unlike a failed token request below, which throws, this gives an empty answer; the token and
    // the running check stay.
    if (!endpoint.HasSucceeded()) {
        reply.Give(std::nullopt);
        co_return;
    }
    const auto asked = tokens.RequestClientCredentialsToken(endpoint.Answer(), userId, Password(), "link_server");
    co_await asked;
    const TokenResponse token = Needed(asked);
    if (token.IsExplained) platform::LogInfo("[Auth] Error on token request: {}", token.Error);
    // A refusal changes neither the token nor the check. Another answer starts the check anew, but
    // only one without an error replaces the token.
    if (!token.IsRefused) {
        if (!token.IsError()) gameSettings.ServerToken = token.AccessToken;
        StartTokenCheck();
    }
    reply.Give(token);
}

bool AuthenticationService::IsTokenExpired() const { return gameSettings.TokenExpires < TimeManager::TsLocal(); }

void AuthenticationService::StartTokenCheck() {
    StopTokenCheck();
    // The call may come from a renewal that the check itself has asked for: unless it's refused,
    // the old loop ends and a new one starts with a full delay ahead.
    tokenCheck = webController.Start(CheckTokenExpire());
}

platform::Routine AuthenticationService::CheckTokenExpire() {
    while (true) {
        co_await platform::Seconds(gameSettings.TokenExpireCallsDelay);
        // The outcome isn't looked at, so after a refused or failed renewal the loop goes on and
        // tries again after the next delay.
        const auto renewed = RequestAccessTokenAsync(gameSettings.UserId.value_or(""));
        while (!renewed.IsDone()) co_await platform::NextStep();
    }
}

// ---- A second login

Request<AuthenticationService::Linked> AuthenticationService::LinkLoginAsync(std::string login, std::string loginType) {
    const api::LinkLoginRequest body{std::move(login), std::move(loginType)};
    return Post<api::LinkLoginResponse>("/link-login", body, [](const api::LinkLoginResponse* answer) {
        // An answer that IsOk turns down still hands on its user data and id; the settings aren't
        // touched.
        return answer ? Linked{IsOk(answer), answer->UserData, answer->UserId} : Linked();
    });
}

Request<bool> AuthenticationService::ResolveConflictAsync(std::string deactivatedUserId, std::string chosenUserId) {
    // This only sends the choice; the settings keep the user they hold.
    const api::ResolveConflictRequest body{std::move(deactivatedUserId), std::move(chosenUserId)};
    return Post<api::ResolveConflictResponse>("/resolve-conflict", body, &IsOk);
}

}  // namespace framework

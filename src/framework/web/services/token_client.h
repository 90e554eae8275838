#pragma once

#include <string>

#include "platform/component.h"
#include "platform/services/request.h"

namespace framework {

// What the identity host says to a wish for a token.
struct TokenResponse {
    std::string AccessToken;
    std::string TokenType;
    int ExpiresIn = 0;         // seconds
    std::string Error;         // empty when there is none
    bool IsRefused = false;    // the host has answered with JSON, but gives no token
    bool IsExplained = false;  // the host has named the error

    bool IsError() const { return !Error.empty(); }
};

// Asks an identity host for tokens, as OpenID Connect and OAuth 2.0 have it.
class TokenClient {
public:
    explicit TokenClient(platform::Component& itsOwner) : owner(itsOwner) {}

    // The address where the host gives tokens. Fails when the host names none, or one on another host, which must not
    // hear the secret.
    services::Request<std::string> Discover(std::string identityUrl);
    services::Request<TokenResponse> RequestClientCredentialsToken(std::string endpoint, std::string clientId,
                                                                   std::string clientSecret, std::string scope);

private:
    platform::Routine FindEndpoint(std::string identityUrl, services::Reply<std::string> reply);
    platform::Routine RequestToken(std::string endpoint, std::string credentials, std::string scope,
                                   services::Reply<TokenResponse> reply);

    platform::Component& owner;
};

}  // namespace framework

#include "framework/web/services/token_client.h"

#include <fmt/core.h>

#include <algorithm>
#include <cctype>
#include <nlohmann/json.hpp>

#include "framework/core/local_storage/encryption.h"
#include "framework/web/async.h"
#include "framework/web/http/http_exchange.h"

namespace framework {
namespace {

using nlohmann::json;
using services::Reply;
using services::Request;

constexpr std::size_t LongestDocument = 100'000;  // in bytes; reading more would hold up the frame

std::string Encoded(std::string_view text) {  // so that a web form can hold it
    std::string encoded;
    for (const char letter : text) {
        const auto byte = static_cast<unsigned char>(letter);
        const bool isPlain =
            byte < 0x80 && (std::isalnum(byte) || std::string_view("-_.~").find(letter) != std::string_view::npos);
        encoded += isPlain ? std::string(1, letter) : fmt::format("%{:02X}", byte);
    }
    return encoded;
}

// The protocol, the host and the port of an address, in small letters and without the usual port.
std::string Origin(std::string_view url) {
    const std::size_t host = std::min(url.find("://"), url.size()) + 3;
    std::string origin(url.substr(0, std::min(url.find_first_of("/?#", host), url.size())));
    std::ranges::transform(origin, origin.begin(), [](unsigned char letter) { return std::tolower(letter); });
    if (origin.ends_with(":443")) origin.resize(origin.size() - 4);
    return origin;
}

// Null for a text that is no object, is too long, or is nested deeply, which could use up the stack.
json ReadObject(const std::string& text) {
    if (text.size() > LongestDocument) return {};
    const auto isFlat = [](int depth, json::parse_event_t, json&) {
        if (depth > 10) throw std::runtime_error("it is nested too deeply");
        return true;
    };
    try {
        json document = json::parse(text, isFlat);
        return document.is_object() ? document : json();
    } catch (const std::exception&) {
        return {};
    }
}

std::string TextOf(const json& object, const char* name) {
    const auto found = object.find(name);
    return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

}  // namespace

Request<std::string> TokenClient::Discover(std::string identityUrl) {
    const Reply<std::string> reply;
    return Answer(owner, reply, FindEndpoint(std::move(identityUrl), reply));
}

platform::Routine TokenClient::FindEndpoint(std::string identityUrl, Reply<std::string> reply) {
    HttpExchange request;
    request.Url = identityUrl + "/.well-known/openid-configuration";
    request.Headers.emplace_back("Accept", "application/json");
    const Request<HttpExchange> sent = HttpTransport::Send(std::move(request));
    co_await sent;
    if (sent.Answer().HasFailed()) throw std::runtime_error("the identity host: " + sent.Answer().Error);
    const std::string endpoint = TextOf(ReadObject(sent.Answer().Body), "token_endpoint");
    if (endpoint.empty() || Origin(endpoint) != Origin(identityUrl))
        throw std::runtime_error("the identity host names no place of its own for tokens");
    reply.Give(endpoint);
}

Request<TokenResponse> TokenClient::RequestClientCredentialsToken(std::string endpoint, std::string clientId,
                                                                  std::string clientSecret, std::string scope) {
    const Reply<TokenResponse> reply;
    return Answer(
        owner, reply,
        RequestToken(std::move(endpoint), Encryption::Encrypt(Encoded(clientId) + ":" + Encoded(clientSecret)),
                     std::move(scope), reply));
}

platform::Routine TokenClient::RequestToken(std::string endpoint, std::string credentials, std::string scope,
                                            Reply<TokenResponse> reply) {
    HttpExchange request;
    request.Url = endpoint;
    request.Method = "POST";
    request.Data = "grant_type=client_credentials&scope=" + Encoded(scope);
    request.Headers = {{"Authorization", "Basic " + credentials},
                       {"Content-Type", "application/x-www-form-urlencoded"},
                       {"Accept", "application/json"}};
    const Request<HttpExchange> sent = HttpTransport::Send(std::move(request));
    co_await sent;
    const HttpExchange& answered = sent.Answer();
    const json document = ReadObject(answered.Body);
    TokenResponse token;
    token.AccessToken = TextOf(document, "access_token");
    token.TokenType = TextOf(document, "token_type");
    if (const auto seconds = document.find("expires_in"); seconds != document.end() && seconds->is_number_integer())
        token.ExpiresIn = seconds->get<int>();
    token.Error = TextOf(document, "error");
    if (token.Error.empty() && answered.HasFailed()) token.Error = answered.Error;
    if (token.Error.empty() && (token.AccessToken.empty() || !HttpTransport::FitsIntoHeader(token.AccessToken)))
        token.Error = "there is no token in the answer";
    if (token.IsError()) token.AccessToken.clear();
    token.IsRefused = token.IsError() && document.is_object();
    token.IsExplained = token.IsRefused && document.contains("error");
    reply.Give(token);
}

}  // namespace framework

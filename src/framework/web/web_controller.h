#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "framework/core/game_settings.h"
#include "framework/core/signals.h"
#include "framework/profile/user_data.h"
#include "framework/web/async.h"
#include "framework/web/http/http_exchange.h"
#include "framework/web/request_parameters.h"
#include "framework/web/wire/message.h"
#include "platform/component.h"

namespace framework {

// Where an answer comes from: the server, or this client, because the server is switched off or the caller avoids it.
NAMED_ENUM(ServerInteractionType, Real = 0, SimulatedServer = 1, SimulatedRequest = 2);

// Calls the studio's server. A call is done when onComplete or onError has run; both may be left out, and nothing is
// tried twice. A call fails when a callback throws or the answer can't be read, not when the server refuses.
class WebController : public platform::Component {
public:
    using CompletedHandler = std::function<void(const HttpExchange& request, ServerInteractionType)>;
    // For an empty answer `response` is none, or an empty std::string.
    template <typename T>
    using AnswerHandler = std::function<void(const T* response, ServerInteractionType)>;
    using ErrorHandler = std::function<void(const HttpExchange& request)>;
    using Call = services::Request<>;

    WebController(GameSettings& itsSettings, UserData& itsUserData, SignalBus& bus)
        : settings(itsSettings), userData(itsUserData), signalBus(bus) {}

    Call GetAsync(std::string url, CompletedHandler onComplete, ErrorHandler onError = {},
                  bool simulateServerForce = false);
    Call GetServerJsonAsync(std::string url, AnswerHandler<std::string> onComplete, ErrorHandler onError = {},
                            bool simulateServerForce = false);
    template <typename Response>
    Call GetServerMsgPackAsync(std::string url, AnswerHandler<Response> onComplete, ErrorHandler onError = {},
                               bool simulateServerForce = false) {
        return Send(RequestParameters::GetMsgPack(std::move(url)), std::move(onComplete), std::move(onError),
                    simulateServerForce);
    }
    template <typename Body, typename Response>  // the body isn't sent: the address has to say it all
    Call GetServerMsgPackAsync(std::string url, const Body& body, AnswerHandler<Response> onComplete,
                               ErrorHandler onError = {}, bool simulateServerForce = false) {
        return Send(RequestParameters::GetMsgPack(std::move(url), WriteMessage(body)), std::move(onComplete),
                    std::move(onError), simulateServerForce);
    }
    template <typename Body, typename Response>
    Call PostServerMsgPackAsync(std::string url, const Body& body, AnswerHandler<Response> onComplete,
                                ErrorHandler onError = {}, bool simulateServerForce = false) {
        return Send(RequestParameters::PostMsgPack(std::move(url), WriteMessage(body)), std::move(onComplete),
                    std::move(onError), simulateServerForce);
    }
    template <typename Body>
    Call PostServerMsgPackAsync(std::string url, const Body& body, CompletedHandler onComplete,
                                ErrorHandler onError = {}, bool simulateServerForce = false) {
        return Send(RequestParameters::PostMsgPack(std::move(url), WriteMessage(body)), std::move(onComplete),
                    std::move(onError), simulateServerForce);
    }
    template <typename Body, typename Response>
    Call PutServerMsgPackAsync(std::string url, const Body& body, AnswerHandler<Response> onComplete,
                               ErrorHandler onError = {}, bool simulateServerForce = false) {
        return Send(RequestParameters::PutMsgPack(std::move(url), WriteMessage(body)), std::move(onComplete),
                    std::move(onError), simulateServerForce);
    }

    HttpExchange CreateServerRequest(const RequestParameters& parameters) const;
    Call MakeServerRequestAsync(HttpExchange request, CompletedHandler onComplete, ErrorHandler onError,
                                bool simulateRequest);
    template <typename Response>  // a record, or std::string for the body as it is
    Call MakeServerRequestAsync(HttpExchange request, AnswerHandler<Response> onComplete, ErrorHandler onError,
                                bool simulateRequest) {
        const auto response = std::make_shared<std::optional<Response>>();
        if constexpr (!std::same_as<Response, std::string>)
            request.Read = [response](const std::string& body) {
                if (!body.empty()) *response = ReadMessage<Response>(body);
            };
        const auto handOn = [response, onComplete = std::move(onComplete)](const HttpExchange& answered,
                                                                           ServerInteractionType type) {
            if (!onComplete) return;
            if constexpr (std::same_as<Response, std::string>)
                onComplete(&answered.Body, type);
            else
                onComplete(*response ? &**response : nullptr, type);
        };
        return MakeServerRequestAsync(std::move(request), CompletedHandler(handOn), std::move(onError),
                                      simulateRequest);
    }
    Call DoServerRequestAsync(HttpExchange request, CompletedHandler onComplete, ErrorHandler onError);

    static bool HasInternetConnection();
    bool ReadyToCommunicateWithServer();
    bool CannotSendDataToServer() { return !ReadyToCommunicateWithServer(); }

protected:
    void Destroyed() override { HttpTransport::EndAll(); }

private:
    template <typename Handler>
    Call Send(const RequestParameters& parameters, Handler onComplete, ErrorHandler onError, bool simulate) {
        return MakeServerRequestAsync(CreateServerRequest(parameters), std::move(onComplete), std::move(onError),
                                      simulate);
    }
    platform::Routine Do(HttpExchange request, CompletedHandler onComplete, ErrorHandler onError,
                         services::Reply<> done);
    void TellOfFailure(const HttpExchange& request) const;

    GameSettings& settings;
    UserData& userData;
    SignalBus& signalBus;
};

}  // namespace framework

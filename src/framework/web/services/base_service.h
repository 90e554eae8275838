#pragma once

#include <memory>
#include <optional>
#include <string>

#include "framework/web/api/response.h"
#include "framework/web/web_controller.h"

namespace framework {

// What the services of the studio's server have in common. Each call's result starts as none, and only an answer that
// the service accepts changes that.
class BaseService {
public:
    BaseService(WebController& web, GameSettings& settings, SignalBus& bus)
        : webController(web), gameSettings(settings), signalBus(bus) {}
    BaseService(const BaseService&) = delete;
    BaseService& operator=(const BaseService&) = delete;

    std::string BaseUrl() const { return gameSettings.BaseUrl(); }
    std::string ServerApiUrl() const { return BaseUrl() + "/api"; }

protected:
    ~BaseService() = default;

    // An answer on its way into a routine. The routine may have ended by then, so it is held by both.
    template <typename Response>
    struct Expected {
        std::shared_ptr<std::optional<Response>> held = std::make_shared<std::optional<Response>>();

        WebController::AnswerHandler<Response> Handler() const {
            return [held = held](const Response* response, ServerInteractionType) {
                if (response) *held = *response;
            };
        }
        explicit operator bool() const { return held->has_value(); }
        Response* operator->() const { return &**held; }
        bool IsOk() const { return *held && (*held)->Status == api::APIStatusCode::OK; }
    };

    template <typename Value>
    services::Request<Value> Run(const services::Reply<Value>& reply, platform::Routine work) {
        return Answer(webController, reply, std::move(work));
    }

    WebController& webController;
    GameSettings& gameSettings;
    SignalBus& signalBus;
};

}  // namespace framework

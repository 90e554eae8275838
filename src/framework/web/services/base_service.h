#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

#include "framework/web/api/response.h"
#include "framework/web/web_controller.h"

namespace framework {

// What the services of the studio's server have in common. A call that gets no answer has an empty result, such as
// false, -1 or none.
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

    // They send a call, and `read` makes its result of the answer: read(const Response*), which is null without one.
    template <typename Response, typename Read>
    auto Get(const char* path, Read read) {
        const Expected<Response> answer;
        return ResultOf(webController.GetServerMsgPackAsync<Response>(ServerApiUrl() + path, answer.Keep()), answer,
                        std::move(read));
    }
    template <typename Response, typename Body, typename Read>
    auto Post(const char* path, const Body& body, Read read) {
        const Expected<Response> answer;
        return ResultOf(
            webController.PostServerMsgPackAsync<Body, Response>(ServerApiUrl() + path, body, answer.Keep()), answer,
            std::move(read));
    }
    template <typename Response, typename Body, typename Read>
    auto Put(const char* path, const Body& body, Read read) {
        const Expected<Response> answer;
        return ResultOf(webController.PutServerMsgPackAsync<Body, Response>(ServerApiUrl() + path, body, answer.Keep()),
                        answer, std::move(read));
    }
    static bool IsOk(const api::BaseResponse* answer) { return answer && answer->Status == api::APIStatusCode::OK; }

    // An answer on its way. Who waits for it may end before it comes, so the call holds it, too.
    template <typename Response>
    struct Expected {
        std::shared_ptr<std::optional<Response>> held = std::make_shared<std::optional<Response>>();

        WebController::AnswerHandler<Response> Keep() const {
            return [held = held](const Response* response, ServerInteractionType) {
                if (response) *held = *response;
            };
        }
    };
    template <typename Response, typename Read>
    auto ResultOf(const WebController::Call& sent, const Expected<Response>& answer, Read read) {
        using Value = std::invoke_result_t<Read, const Response*>;
        const services::Reply<Value> reply;
        return Run(reply, Finish<Response, Value>(sent, answer, std::move(read), reply));
    }

    template <typename Value>
    services::Request<Value> Run(const services::Reply<Value>& reply, platform::Routine work) {
        return Answer(webController, reply, std::move(work));
    }

    WebController& webController;
    GameSettings& gameSettings;
    SignalBus& signalBus;

private:
    template <typename Response, typename Value>
    static platform::Routine Finish(WebController::Call sent, Expected<Response> answer,
                                    std::function<Value(const Response*)> read, services::Reply<Value> reply) {
        co_await sent;
        Needed(sent);
        reply.Give(read(*answer.held ? &**answer.held : nullptr));
    }
};

}  // namespace framework

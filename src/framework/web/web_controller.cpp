#include "framework/web/web_controller.h"

#include <array>
#include <cctype>

#include "platform/device.h"
#include "platform/log.h"

namespace framework {
namespace {

constexpr const char* Name = "Tolvar.Core.Web.WebController";
constexpr std::array Methods = {"GET", "POST", "PUT"};
constexpr std::array ContentTypes = {"application/json", "application/x-msgpack", "text/plain"};

constexpr const char* OutcomeNames[] = {"InProgress", "Success", "ConnectionError", "ProtocolError"};

constexpr int Unauthorized = 401, InternalServerError = 500;

}  // namespace

// ---- Calls

WebController::Call WebController::GetAsync(std::string url, CompletedHandler onComplete, ErrorHandler onError,
                                            bool simulateServerForce) {
    return Send(RequestParameters::Get(std::move(url)), std::move(onComplete), std::move(onError), simulateServerForce);
}

WebController::Call WebController::GetServerJsonAsync(std::string url, AnswerHandler<std::string> onComplete,
                                                      ErrorHandler onError, bool simulateServerForce) {
    return Send(RequestParameters::GetJson(std::move(url)), std::move(onComplete), std::move(onError),
                simulateServerForce);
}

HttpExchange WebController::CreateServerRequest(const RequestParameters& parameters) const {
    HttpExchange request;
    request.Url = parameters.Url;
    request.Method = Methods.at(static_cast<std::size_t>(parameters.Method));
    if (parameters.Method != RequestMethod::Get) request.Data = parameters.Data;
    if (parameters.UseCustomTimeout) request.TimeLimit = settings.RequestTimeout;
    const bool isHome = (parameters.Url + "/").starts_with(settings.BaseUrl() + "/");  // nobody else gets the token
    if (const std::string token = settings.ServerToken.value_or(""); parameters.UseToken && !token.empty() && isHome) {
        request.Headers.emplace_back("Authorization", "Bearer " + token);
        request.Headers.emplace_back("sessionID", settings.SessionId.value_or(""));
    }
    if (parameters.ContentType != ContentType::None)
        request.Headers.emplace_back("Content-Type", ContentTypes.at(static_cast<std::size_t>(parameters.ContentType)));
    return request;
}

WebController::Call WebController::MakeServerRequestAsync(HttpExchange request, CompletedHandler onComplete,
                                                          ErrorHandler onError, bool simulateRequest) {
    if (settings.UseServer && !simulateRequest)
        return DoServerRequestAsync(std::move(request), std::move(onComplete), std::move(onError));
    const services::Reply<> done;
    try {
        if (onComplete)
            onComplete(request, simulateRequest ? ServerInteractionType::SimulatedRequest
                                                : ServerInteractionType::SimulatedServer);
        done.Give({});
    } catch (const std::exception& error) {
        done.Fail(error.what());
    }
    return done.Asked();
}

WebController::Call WebController::DoServerRequestAsync(HttpExchange request, CompletedHandler onComplete,
                                                        ErrorHandler onError) {
    const services::Reply<> done;
    return Answer(*this, done, Do(std::move(request), std::move(onComplete), std::move(onError), done));
}

platform::Routine WebController::Do(HttpExchange request, CompletedHandler onComplete, ErrorHandler onError,
                                    services::Reply<> done) {
    const services::Request<HttpExchange> sent = HttpTransport::Send(std::move(request));
    co_await sent;
    const HttpExchange& answered = sent.Answer();
    if (answered.HasFailed()) {
        if (settings.IsWebDebugLogEnabled)
            platform::LogWarning("{}: url = {}, error = {}, code = {}", Name, answered.Url, answered.Error,
                                 answered.Code);
        if (onError) onError(answered);
        TellOfFailure(answered);
    } else {
        if (settings.IsWebDebugLogEnabled)
            platform::LogInfo("{}: url = {}, result = {}, code = {}", Name, answered.Url,
                              OutcomeNames[static_cast<std::size_t>(answered.Result)], answered.Code);
        if (answered.ReadingFault) std::rethrow_exception(answered.ReadingFault);
        if (onComplete) onComplete(answered, ServerInteractionType::Real);
    }
    if (settings.IsWebDebugSignalsEnabled)
        signalBus.Fire<ServerRequestPerformedSignal>(
            {answered.Url, answered.Method, answered.Code, answered.BytesUploaded, answered.BytesDownloaded});
    done.Give({});
}

void WebController::TellOfFailure(const HttpExchange& request) const {
    if (request.Code == Unauthorized) signalBus.Fire<SessionExpiredSignal>();
    if (request.Code == InternalServerError && settings.IsWebDebugSignalsEnabled)
        signalBus.Fire<ServerApiErrorSignal>({request.Url + " " + request.Method + ": " + request.Error});
}

// ---- Whether there is any use in calling

bool WebController::HasInternetConnection() { return platform::Device::Here().isOnline; }

bool WebController::ReadyToCommunicateWithServer() {
    return settings.UseServer && HasInternetConnection() && !settings.ServerToken.value_or("").empty() &&
           !userData.GetAdvertisingIdentifier().empty() && !userData.ServerId.empty();
}

}  // namespace framework

#include "framework/web/services/data_services.h"

#include "platform/log.h"

namespace framework {

using services::Reply;
using services::Request;

// ---- The profile

Request<ServerUserDataService::UserData> ServerUserDataService::GetUserDataAsync(std::uint64_t userDataCRC) {
    const Reply<UserData> reply;
    return Run(reply, GetUserData(userDataCRC, reply));
}

platform::Routine ServerUserDataService::GetUserData(std::uint64_t userDataCRC, Reply<UserData> reply) {
    const Expected<api::UserDataResponse> answer;
    const api::UserDataRequest body{userDataCRC};
    const auto sent = webController.PostServerMsgPackAsync<api::UserDataRequest, api::UserDataResponse>(
        ServerApiUrl() + "/userdata", body, answer.Handler());
    co_await sent;
    Needed(sent);
    UserData result;
    if (answer) result = {answer->UserData, answer->UserDataCRC};
    if (!result.Text.value_or("").empty()) {
        gameSettings.ServerUserData = result.Text;
        gameSettings.ServerUserDataCRC = result.CRC;
    }
    reply.Give(result);
}

Request<std::uint64_t> ServerUserDataService::UpdateUserDataAsync(std::string newUserData,
                                                                  api::List<std::string> analytics) {
    const Reply<std::uint64_t> reply;
    return Run(reply, UpdateUserData(std::move(newUserData), std::move(analytics), reply));
}

platform::Routine ServerUserDataService::UpdateUserData(std::string newUserData, api::List<std::string> analytics,
                                                        Reply<std::uint64_t> reply) {
    const Expected<api::WriteUserDataResponse> answer;
    api::WriteUserDataRequest body;
    body.UserData = std::move(newUserData);
    if (analytics) body.Analytics = std::move(analytics);
    const auto sent = webController.PutServerMsgPackAsync<api::WriteUserDataRequest, api::WriteUserDataResponse>(
        ServerApiUrl() + "/userdata", body, answer.Handler());
    co_await sent;
    Needed(sent);
    if (answer.IsOk()) gameSettings.ServerUserDataCRC = answer->UserDataCRC;
    reply.Give(answer.IsOk() ? answer->UserDataCRC : 0);
}

// ---- Prizes

Request<PrizeService::Prizes> PrizeService::GetAsync(std::vector<api::PrizeStatus> statuses) {
    const Reply<Prizes> reply;
    return Run(reply, Get(std::move(statuses), reply));
}

platform::Routine PrizeService::Get(std::vector<api::PrizeStatus> statuses, Reply<Prizes> reply) {
    const Expected<api::GetPrizesResponse> answer;
    const api::GetPrizesRequest body(statuses);
    const auto sent = webController.PostServerMsgPackAsync<api::GetPrizesRequest, api::GetPrizesResponse>(
        ServerApiUrl() + "/prizes/get/v2", body, answer.Handler());
    co_await sent;
    Needed(sent);
    reply.Give(answer.IsOk() ? answer->entities : Prizes());
}

Request<PrizeService::Results> PrizeService::ChangeStatusAsync(std::vector<Change> prizes) {
    const Reply<Results> reply;
    return Run(reply, ChangeStatus(std::move(prizes), reply));
}

platform::Routine PrizeService::ChangeStatus(std::vector<Change> prizes, Reply<Results> reply) {
    const Expected<api::ApplyPrizeResponse> answer;
    const api::ApplyPrizesRequest body(prizes);
    const auto sent = webController.PostServerMsgPackAsync<api::ApplyPrizesRequest, api::ApplyPrizeResponse>(
        ServerApiUrl() + "/prizes/apply/v2", body, answer.Handler());
    co_await sent;
    Needed(sent);
    reply.Give(answer.IsOk() ? answer->models : Results());
}

// ---- The time

Request<std::int64_t> TimeService::GetAsync() {
    const Reply<std::int64_t> reply;
    return Run(reply, Get(reply));
}

platform::Routine TimeService::Get(Reply<std::int64_t> reply) {
    const Expected<api::TimeResponse> answer;
    const auto sent =
        webController.GetServerMsgPackAsync<api::TimeResponse>(ServerApiUrl() + "/server-time", answer.Handler());
    co_await sent;
    Needed(sent);
    const std::int64_t time = answer ? answer->Time : -1;
    platform::LogInfo("Time: {}", time);
    reply.Give(time);
}

}  // namespace framework

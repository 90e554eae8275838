#include "framework/web/services/data_services.h"

#include "platform/log.h"

namespace framework {

using services::Request;

Request<ServerUserDataService::UserData> ServerUserDataService::GetUserDataAsync(std::uint64_t userDataCRC) {
    const api::UserDataRequest body{userDataCRC};
    return Post<api::UserDataResponse>("/userdata", body, [this](const api::UserDataResponse* answer) {
        if (!answer) return UserData();
        if (!answer->UserData.value_or("").empty()) {
            gameSettings.ServerUserData = answer->UserData;
            gameSettings.ServerUserDataCRC = answer->UserDataCRC;
        }
        return UserData{answer->UserData, answer->UserDataCRC};
    });
}

Request<std::uint64_t> ServerUserDataService::UpdateUserDataAsync(std::string newUserData,
                                                                  api::List<std::string> analytics) {
    api::WriteUserDataRequest body;
    body.UserData = std::move(newUserData);
    if (analytics) body.Analytics = std::move(analytics);
    return Put<api::WriteUserDataResponse>("/userdata", body, [this](const api::WriteUserDataResponse* answer) {
        if (!IsOk(answer)) return std::uint64_t{0};
        return gameSettings.ServerUserDataCRC = answer->UserDataCRC;
    });
}

Request<PrizeService::Prizes> PrizeService::GetAsync(const std::vector<api::PrizeStatus>& statuses) {
    const api::GetPrizesRequest body(statuses);
    return Post<api::GetPrizesResponse>("/prizes/get/v2", body, [](const api::GetPrizesResponse* answer) {
        return IsOk(answer) ? answer->entities : Prizes();
    });
}

Request<PrizeService::Results> PrizeService::ChangeStatusAsync(const std::vector<Change>& prizes) {
    const api::ApplyPrizesRequest body(prizes);
    return Post<api::ApplyPrizeResponse>("/prizes/apply/v2", body, [](const api::ApplyPrizeResponse* answer) {
        return IsOk(answer) ? answer->models : Results();
    });
}

Request<std::int64_t> TimeService::GetAsync() {
    return Get<api::TimeResponse>("/server-time", [](const api::TimeResponse* answer) {
        const std::int64_t time = answer ? answer->Time : -1;
        platform::LogInfo("Time: {}", time);
        return time;
    });
}

}  // namespace framework

#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "framework/web/api/data_records.h"
#include "framework/web/services/base_service.h"

namespace framework {

// The player's profile on the server, as a text with its checksum.
class ServerUserDataService : public BaseService {
public:
    using BaseService::BaseService;

    struct UserData {
        api::Text Text;
        std::uint64_t CRC = 0;
    };
    services::Request<UserData> GetUserDataAsync(std::uint64_t userDataCRC);  // the CRC is that of the client's profile

    // The checksum of what is stored now, 0 when the update failed. Calls of analytics may go along.
    services::Request<std::uint64_t> UpdateUserDataAsync(std::string newUserData,
                                                         api::List<std::string> analytics = {});
};

// What the server has for the player.
class PrizeService : public BaseService {
public:
    using BaseService::BaseService;

    using Prizes = api::List<api::ServerPrize>;
    using Results = api::List<api::PrizeApplyResult>;
    using Change = std::pair<std::int64_t, api::PrizeStatus>;  // which prize, and what it shall be

    services::Request<Prizes> GetAsync(const std::vector<api::PrizeStatus>& statuses);
    services::Request<Results> ChangeStatusAsync(const std::vector<Change>& prizes);
};

// The server's clock.
class TimeService : public BaseService {
public:
    using BaseService::BaseService;

    services::Request<std::int64_t> GetAsync();  // -1 without an answer
};

}  // namespace framework

/*
 * Holds the requests and answers about the profile, the server's time, prizes, versions,
 * downloadable content and analytics. The records are plain data; the numbers under which their
 * members travel are in the WireMembers tables of records.cpp, so a new member needs an entry
 * there as well. Answers build on BaseResponse, and prize records carry statuses mostly as bare
 * numbers, with methods or constructors to convert them.
 */
#pragma once

#include <cstdint>
#include <utility>
#include <variant>
#include <vector>

#include "framework/web/api/response.h"
#include "framework/web/wire/wire_value.h"

namespace framework::api {

// None and an empty list are different values here. Some members start as an empty list, others as
// none, so test before going through one.
template <typename T>
using List = std::optional<std::vector<T>>;

// ---- The profile and the time on the server

struct UserDataRequest {
    std::uint64_t UserDataCRC = 0;  // of the profile that the client has
};
struct UserDataResponse : BaseResponse {
    std::uint64_t UserDataCRC = 0;
    Text UserData;
};
struct WriteUserDataRequest {
    Text UserData;
    List<std::string> Analytics = std::vector<std::string>();
};
struct WriteUserDataResponse : BaseResponse {
    std::uint64_t UserDataCRC = 0;
};

struct TimeResponse : BaseResponse {
    std::int64_t Time = 0;
};

// ---- Prizes

NAMED_ENUM(PrizeStatus, NewServerGift = 0, AppliedServerGift = 1, NewResourceRequest = 2, DonatedResourceRequest = 3,
           AppliedResourceRequest = 4, NewInApp = 5, AppliedInApp = 6);
// The number itself is what ServerPrize carries in perms, so existing values have to keep theirs.
NAMED_ENUM(PrizePermission, ServerGiftAccess = 0, ResourceRequestOwner = 1, ResourceRequestDonater = 2,
           InAppAccess = 3);
NAMED_ENUM(PrizeType, ServerGift = 0, ResourceRequest = 1, InApp = 2, Multiple = 3);
NAMED_ENUM(PrizeTransactionStatus, OK = 0, Forbidden = 1, NotFound = 2, SrvError = 3);

struct GetPrizesRequest {
    List<std::int32_t> status_ids = std::vector<std::int32_t>();

    GetPrizesRequest() = default;
    // Fills the list that the initializer of status_ids has made; were that to start as none,
    // there would be nothing to add to.
    explicit GetPrizesRequest(const std::vector<PrizeStatus>& statuses);
};
struct ServerPrize {
    std::int64_t prizeID = 0;
    std::int16_t statusID = 0;
    std::int32_t perms = 0;
    std::optional<Bytes> data;

    // The cast doesn't check that the number has a name, so a switch over the result needs an
    // answer for others.
    PrizeStatus Status() const { return static_cast<PrizeStatus>(statusID); }
    PrizePermission Permission() const { return static_cast<PrizePermission>(perms); }
};
struct GetPrizesResponse : BaseResponse {
    List<ServerPrize> entities;
};

struct ChangePrizeStatusCommand {
    std::int64_t prizeID = 0;
    std::int16_t targetStatus = 0;

    ChangePrizeStatusCommand() = default;
    // The statuses run from 0 to 6, so nothing is lost in 16 bits.
    ChangePrizeStatusCommand(std::int64_t prize, PrizeStatus target)
        : prizeID(prize), targetStatus(static_cast<std::int16_t>(target)) {}
};
struct ApplyPrizesRequest {
    List<ChangePrizeStatusCommand> models = std::vector<ChangePrizeStatusCommand>();

    ApplyPrizesRequest() = default;
    explicit ApplyPrizesRequest(const std::vector<std::pair<std::int64_t, PrizeStatus>>& prizes);
};
struct PrizeApplyResult {
    std::int64_t prizeID = 0;
    std::int16_t respStatus = 0;

    // A respStatus of 2, for example, gives NotFound.
    PrizeTransactionStatus Status() const { return static_cast<PrizeTransactionStatus>(respStatus); }
};
struct ApplyPrizeResponse : BaseResponse {
    List<PrizeApplyResult> models = std::vector<PrizeApplyResult>();
};

struct CreateTestPrizeRequest {
    Text UserId;
    // Kept as the enum itself, unlike the numbers in ServerPrize and ChangePrizeStatusCommand.
    PrizeStatus Status = PrizeStatus::NewServerGift;
    std::optional<Bytes> Data;
};

// ---- Progress of older builds, and versions

struct AttributeReadResponse : BaseResponse {
    Text AttributeJson;  // the game's profile
};
struct AttributeWriteRequest {
    Text AttributeJson;
};
struct VersionEntity {
    std::int32_t ServerVersion = 0;
    Text Version, MinBuildVersion;
};
struct GetVersionResponse : BaseResponse {
    List<VersionEntity> Versions;
};

// ---- Content that can be downloaded, and analytics

struct AddressablesRequest {
    Text Platform, Env;
};
struct AdressableVersionEntity {
    Text Version, MinBuildVersion, URL;
};
struct AddressablesResponse : BaseResponse {
    List<AdressableVersionEntity> Versions;
};

struct AnalyticReportRequest {
    Text ReportId;
    List<std::string> Events;  // each as JSON
};

}  // namespace framework::api

#pragma once

#include <optional>
#include <string>

#include "platform/named_enum.h"

// The records of the studio server. An absent text, list or block of bytes is none.
namespace framework::api {

using Text = std::optional<std::string>;

NAMED_ENUM(APIStatusCode, UNKNOWN = -1, OK = 0, InvalidUserToken = 100, AuthTokenExpired = 101, InvalidPassword = 102,
           InvalidLogin = 103, InvalidLoginType = 104, InvalidUserID = 105, InvalidLocale = 106,
           InvalidBuildVersion = 107, InvalidPlatform = 108, InvalidEnvironment = 109, InternalServerError = 200,
           InvalidArgument = 202, Conflict = 300, NewVersionNotFound = 400);

// What every answer begins with.
struct BaseResponse {
    APIStatusCode Status = APIStatusCode::OK;
    Text Error = {};
};

struct DefaultResponse : BaseResponse {};

}  // namespace framework::api

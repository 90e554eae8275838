#pragma once

#include <cstdint>

#include "framework/web/api/response.h"

// Logging in, a second login for the same account, and which account stays when that login has one already.
namespace framework::api {

struct AuthRequest {
    Text Platform, Environment, Password, Login, Locale, LoginType, BuildVersion;
};
struct AuthResponse : BaseResponse {
    Text UserId;
    bool IsNew = false;
    Text SessionID;
    Text UserData;  // the profile that the server has
    std::uint64_t UserDataCRC = 0;
};

struct LinkLoginRequest {
    Text Login, LoginType;
};
struct LinkLoginResponse : BaseResponse {
    Text UserId, UserData;  // of the account that has the login already
};

struct ResolveConflictRequest {
    Text DeactivatedUserId, ChosenUserId;
};
struct ResolveConflictResponse : DefaultResponse {};

// Older forms, which no service uses any more.
namespace V1 {
struct LinkIDFARequest {
    Text IDFA;
};
}  // namespace V1

namespace V2 {
struct RegisterRequest {
    Text Platform, Environment, Password;
};
struct RegisterResponse : BaseResponse {
    Text UserId;
};
}  // namespace V2

namespace V3 {
struct RegisterRequest {
    Text Platform, Environment, Password, Idfa;
};
struct RegisterResponse : BaseResponse {
    Text UserId;
    bool IsNew = false;
};
}  // namespace V3

}  // namespace framework::api

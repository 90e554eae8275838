#pragma once

#include <variant>

#include "framework/web/api/auth_records.h"
#include "framework/web/api/data_records.h"

namespace framework::api {

// An answer that comes with the number of its kind. Any other kind is read as none.
using AnyResponse =
    std::variant<std::monostate, DefaultResponse, AttributeReadResponse, V2::RegisterResponse, AddressablesResponse>;

std::string WriteAnyResponse(const AnyResponse& response);
AnyResponse ReadAnyResponse(std::string_view bytes);

}  // namespace framework::api

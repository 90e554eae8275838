#pragma once

#include <optional>
#include <string>

#include "platform/ordered_map.h"
#include "platform/services/request.h"
#include "platform/services/service.h"

namespace services {

struct Login {
    std::string playerId;
    bool isNewlyCreated = false;
};

// The player's account at the backend, with texts kept there under keys.
class Account : public Service<Account> {
public:
    using Texts = platform::OrderedMap<std::string, std::string>;
    enum class Unknown { Fail, CreateAccount };

    virtual Request<Login> LogIn(const std::string& customId, Unknown unknown) = 0;

    // These need a login.
    virtual Request<std::optional<Texts>> Read(const std::string& playerId) = 0;
    virtual Request<> Write(const Texts& changed) = 0;  // the other texts stay as they are
    virtual Request<> RegisterForPushMessages(const std::string& token) = 0;
};

}  // namespace services

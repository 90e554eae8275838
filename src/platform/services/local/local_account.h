#pragma once

#include <filesystem>
#include <string>

#include "platform/services/account.h"
#include "platform/services/local/stand_in.h"

namespace services {

// Keeps accounts in a folder, a file each: {"playerId": "...", "data": {"KEY": "TEXT"}}.
class LocalAccount : public Account, public StandIn {
public:
    LocalAccount();

    Request<Login> LogIn(const std::string& customId, Unknown unknown) override;
    Request<std::optional<Texts>> Read(const std::string& playerId) override;
    Request<> Write(const Texts& changed) override;
    Request<> RegisterForPushMessages(const std::string& token) override;

    std::filesystem::path folder;
    NextAnswer<> next;

private:
    Login Open(const std::string& customId, Unknown unknown);

    std::filesystem::path file;  // of who has logged in
};

}  // namespace services

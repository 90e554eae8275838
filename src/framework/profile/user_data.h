#pragma once

#include <string>

#include "framework/signal_bus.h"

namespace framework {

// What the framework's services know of the player, whatever version the profile has.
class UserData {
public:
    static constexpr const char* DefaultAdvertisingIdentifier = "defaultIDFA";  // while there is no other

    explicit UserData(SignalBus& bus) : signalBus(bus) {}
    UserData(const UserData&) = delete;
    UserData& operator=(const UserData&) = delete;
    virtual ~UserData() = default;

    std::string ServerId;  // of the player on the studio's server; not saved

    virtual std::string GetAdvertisingIdentifier() = 0;
    virtual void SetAdvertisingIdentifier(const std::string& id) = 0;
    virtual std::string Serialize() = 0;

protected:
    SignalBus& signalBus;
};

}  // namespace framework

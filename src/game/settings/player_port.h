#pragma once

#include <string>

#include "game/settings/vocabulary.h"

namespace game {

// What the settings and the databases ask about the player, whose profile stands above them. As long as there is no
// profile, the answers are those of nobody.
class PlayerPort {
public:
    static PlayerPort& Current();

    virtual std::string ServerId() const { return ""; }  // at the backend; empty before the first login
    virtual void SetServerId(const std::string&) {}
    virtual std::string AdvertisingId() const { return ""; }
    virtual UserLevelsABTests LevelsGroup() const { return UserLevelsABTests::Old; }
    virtual bool SaveNow() { return true; }  // whether the disk has everything

protected:
    PlayerPort() = default;
    virtual ~PlayerPort();
    void Connect();  // it answers from now on

private:
    static inline PlayerPort* connected = nullptr;
};

}  // namespace game

/*
 * Hands out the connected port, or a default one while there is none.
 */
#include "game/settings/player_port.h"

namespace game {

PlayerPort& PlayerPort::Current() {
    static PlayerPort nobody;
    return connected ? *connected : nobody;
}

PlayerPort::~PlayerPort() {
    // Another port may have connected since; its connection must outlast this one.
    if (connected == this) connected = nullptr;
}

void PlayerPort::Connect() { connected = this; }

}  // namespace game

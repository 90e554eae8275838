/*
 * Starts the social network if it isn't running, waits for the outcome, and activates it unless
 * that start has failed.
 */
#include "game/boot/social_network.h"

#include "platform/services/social.h"

namespace game {

platform::Routine TellSocialNetwork() {
    services::Social& network = services::Social::Here();
    if (!network.IsStarted()) {
        const services::Request<> started = network.Start();
        co_await started;
        if (!started.HasSucceeded()) co_return;
    }
    network.Activate();
}

}  // namespace game

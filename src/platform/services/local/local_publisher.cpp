/*
 * The device id and the installation facts come through Tell, so neither needs a network, and one
 * that is set to fail stays silent.
 */
#include "platform/services/local/local_publisher.h"

namespace services {

Request<std::string> LocalPublisher::DeviceId() {
    Note("device id");
    const Reply<std::string> reply;
    Tell(nextId, [this, reply] { reply.Give(nextId.value); });
    return reply.Asked();
}

void LocalPublisher::SetUserId(const std::string& id) { Note("user id", {{"id", id}}); }

void LocalAttribution::Start(const Settings&) {
    Note("start");
    Tell(next, [this] { Installed.Raise(next.value); });
}

}  // namespace services

#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <utility>

#include "platform/component.h"
#include "platform/services/request.h"

namespace framework {

// A call has failed that other work needed. StartOrFail doesn't log this again.
struct CallFailed : std::runtime_error {
    using std::runtime_error::runtime_error;
};

template <typename Value>
const Value& Needed(const services::Request<Value>& call) {
    if (!call.HasSucceeded()) throw CallFailed(call.Failure());
    return call.Answer();
}

void StartOrFail(platform::Component& owner, platform::Routine work, std::function<void(std::string)> fail);

// Runs work that gives its answer to the reply. When the work throws, the reply fails.
template <typename Value>
services::Request<Value> Answer(platform::Component& owner, const services::Reply<Value>& reply,
                                platform::Routine work) {
    StartOrFail(owner, std::move(work), [reply](std::string why) { reply.Fail(std::move(why)); });
    return reply.Asked();
}

}  // namespace framework

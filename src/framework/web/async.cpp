/*
 * Runs a routine for an owner and turns an exception from it into one call of fail with the
 * reason; when the owner isn't active, the work never starts and fail is called at once.
 */
#include "framework/web/async.h"

#include "platform/log.h"

namespace framework {
namespace {

platform::Routine Watch(platform::Routine work, std::function<void(std::string)> fail) {
    std::string failure;
    try {
        co_await std::move(work);
        co_return;
    } catch (const CallFailed& error) {
        failure = error.what();
    } catch (const std::exception& error) {
        failure = error.what();
        platform::LogWarning("A call to the studio's server has failed: {}", failure);
    }
    // Reached only after an exception, as success has returned above.
    fail(std::move(failure));
}

}  // namespace

void StartOrFail(platform::Component& owner, platform::Routine work, std::function<void(std::string)> fail) {
    if (owner.IsActive())
        owner.Start(Watch(std::move(work), std::move(fail)));
    else
        fail("who would do it is switched off");
}

}  // namespace framework

/*
 * Looks for a newer game and, when one may be installed at once, queues a popup about it. Check
 * keeps the answer in updateInfo, which AskForUpdate later hands to the store, so StartUpdate
 * needs a check that has succeeded. Both run as routines, and starting either one again stops its
 * earlier run.
 */
#include "meta/windows/notices/update_app_manager.h"

#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/log.h"
#include "platform/object.h"

namespace meta {
namespace {

using services::Request;
using services::UpdateResult;

constexpr double Pause = 1;  // seconds until the store is asked again

platform::Ref<UpdateAppManager> shared;

}  // namespace

UpdateAppManager& UpdateAppManager::Instance() {
    return shared ? *shared : platform::Object::Make("UpdateAppManager").Add<UpdateAppManager>();
}

// Instance finds the component through this; while it is empty, each call makes another one.
void UpdateAppManager::Created() { shared = *this; }

void UpdateAppManager::StartCheckAvailableUpdates() {
    checkUpdateCor.Stop();
    checkUpdateCor = Start(Check());
}

platform::Routine UpdateAppManager::Check() {
    Request<services::UpdateInfo> looked = services::Updates::Here().Look();
    co_await looked;
    // A failed look is repeated after the pause, with no limit on the attempts, so updateInfo is
    // only ever filled from a successful one.
    while (!looked.HasSucceeded()) {
        co_await platform::RealSeconds(Pause);
        looked = services::Updates::Here().Look();
        co_await looked;
    }
    updateInfo = looked.Answer();
    if (!updateInfo.isAvailable || !updateInfo.isImmediateAllowed) co_return;
    // Queued right away, but the queue is only checked once the player has no opened window left.
    WindowQueueManager::Instance().EnqueueWindow(UpdateAppPopupModel());
    while (UIManager::Instance().HasPlayerOpenedAny()) co_await platform::NextStep();  // the answer may be late
    WindowQueueManager::Instance().CheckQueue();
}

void UpdateAppManager::StartUpdate() {
    updateCor.Stop();
    updateCor = Start(AskForUpdate());
}

// The store's own screen comes again whenever the player leaves it.
platform::Routine UpdateAppManager::AskForUpdate() {
    while (true) {
        const Request<UpdateResult> updated = services::Updates::Here().UpdateNow(updateInfo);
        co_await updated;
        if (!updated.HasSucceeded())
            platform::LogError("The update has failed: {}", updated.Failure());
        else if (updated.Answer() == UpdateResult::Failed)
            platform::LogError("The update has failed");
        co_await platform::RealSeconds(Pause);
    }
}

}  // namespace meta

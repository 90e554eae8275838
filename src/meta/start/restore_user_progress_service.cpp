/*
 * Reads the stored progress from the server, waits until the player is free and lets the
 * WebController decide whether it replaces the profile. The signal is fired just when that check
 * says yes.
 */
#include "meta/start/restore_user_progress_service.h"

#include "framework/web/api/data_records.h"
#include "framework/web/async.h"
#include "game/boot/web_controller.h"

namespace meta {

using framework::api::AttributeReadResponse;
using services::Reply;
using services::Request;

Request<> RestoreUserProgressService::RestoreUserDataAsync() {
    const Reply<> reply;
    return Run(reply, Restore(reply));
}

platform::Routine RestoreUserProgressService::Restore(Reply<> reply) {
    const Request<std::optional<std::string>> read =
        Get<AttributeReadResponse>("/v3/attribute", [](const AttributeReadResponse* answer) {
            // An answer without the attribute becomes an empty string and goes on to the check,
            // while no answer at all becomes nullopt.
            return answer ? std::optional(answer->AttributeJson.value_or("")) : std::nullopt;
        });
    co_await read;
    if (const std::optional<std::string> json = framework::Needed(read)) {
        game::WebController& profiles = *game::WebController::Instance();
        co_await profiles.UntilPlayerIsFree();
        if (profiles.CheckRemoteUserData(*json, game::WebController::CopyFrom::Elsewhere,
                                         gameSettings.UseRestoreProgress))
            signalBus.Fire<framework::UserProgressRestoredSignal>();
    }
    // Reached also when nothing was restored, so success here means decided, not replaced.
    reply.Give({});
}

}  // namespace meta

#include "meta/start/restore_user_progress_service.h"

#include "framework/web/api/data_records.h"
#include "game/boot/web_controller.h"

namespace meta {

using framework::api::AttributeReadResponse;

services::Request<> RestoreUserProgressService::RestoreUserDataAsync() {
    return Get<AttributeReadResponse>("/v3/attribute", [this](const AttributeReadResponse* answer) {
        if (answer) webController.Start(Decide(answer->AttributeJson.value_or("")));
        return services::Done();
    });
}

platform::Routine RestoreUserProgressService::Decide(std::string json) {
    game::WebController& profiles = *game::WebController::Instance();
    co_await profiles.UntilPlayerIsFree();
    if (profiles.CheckRemoteUserData(json, game::WebController::CopyFrom::Elsewhere, gameSettings.UseRestoreProgress))
        signalBus.Fire<framework::UserProgressRestoredSignal>();
}

}  // namespace meta

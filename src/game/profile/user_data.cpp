/*
 * Passes the game's calls on to the current ProfileStore. SavePause gathers several changes into
 * one save: it stops saving while it lives and lets it go on at its end.
 */
#include "game/profile/user_data.h"

#include <stdexcept>

#include "game/databases/db_manager.h"
#include "game/profile/profile_store.h"

namespace game {
namespace {

ProfileStore& Store() {
    // Calls that need a store throw here; bdUserData(), CanBeSaved() and SavePause check for one
    // themselves.
    if (!ProfileStore::Current()) throw std::logic_error("Nobody holds the profile yet");
    return *ProfileStore::Current();
}

}  // namespace

void UserData::Config() {
    NeedToLoadOldUserData = false;
    Store().Load();
}

void UserData::OnUserDataChanged() { Store().Save(); }
void UserData::SetUserDataSaveState(bool canSave) { Store().SetCanSave(canSave); }
void UserData::SetCustomUserData(UserProgressModel model) { Store().Replace(std::move(model)); }
void UserData::ResetUserData() { Store().BeginAnew(); }
const BDUserData* UserData::bdUserData() { return ProfileStore::Current() ? Store().Row() : nullptr; }
bool UserData::SaveNow() { return Store().Write(); }
bool UserData::CanBeSaved() {
    return DBManager::Instance().userDataDB->IsLasting() &&
           (!ProfileStore::Current() || ProfileStore::Current()->CanBeSaved());
}
bool UserData::IsProfileReal() { return Store().IsReal(); }

// In nested pauses the inner one finds saving off and leaves it so; only the outermost turns it on
// again.
SavePause::SavePause() : wasSaving(ProfileStore::Current() && Store().CanSave()) {
    if (wasSaving) Store().SetCanSave(false);
}

SavePause::~SavePause() {
    // The store may have gone during the pause, and a destructor mustn't throw.
    if (wasSaving && ProfileStore::Current()) Store().SetCanSave(true);
}

}  // namespace game

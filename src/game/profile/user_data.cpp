#include "game/profile/user_data.h"

#include <stdexcept>

namespace game {
namespace {

ProfileStore& Store() {
    if (!ProfileStore::Current()) throw std::logic_error("Nobody holds the profile yet");
    return *ProfileStore::Current();
}

}  // namespace

void UserData::Config() {
    NeedToLoadOldUserData = false;
    Store().Config();
}

void UserData::SetUserDataSaveState(bool canSave) { Store().SetUserDataSaveState(canSave); }
void UserData::SetCustomUserData(UserProgressModel model) { Store().SetCustomUserData(std::move(model)); }
void UserData::ResetUserData() { Store().ResetUserData(); }
BDUserData* UserData::bdUserData() { return ProfileStore::Current() ? Store().Row() : nullptr; }
void UserData::SaveNow() { Store().Write(); }

}  // namespace game

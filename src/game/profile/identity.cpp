/*
 * Reads and stores the parts of the player's identity that need more than a plain saved value.
 * ServerId goes through PlayerPort, the other values through the profile's general section. The
 * advertising id also decides whether the device is known, and is what the profile store receives
 * as login identifier.
 */
#include "game/profile/identity.h"

#include "game/profile/profile_store.h"
#include "game/settings/game_settings.h"

namespace game {

int UserData::SessionsCount() { return Profile().general.sessionsCount; }

void UserData::IncSessionsCount() {
    ++ChangeProfile().general.sessionsCount;
    ProfileStore::Current()->Host().OnSessionStarted();
}

// Phones whose owners don't want to be followed all have the same id, of zeros.
bool UserData::IsDeviceKnown() {
    const std::string id = AdvertisingIdentifier();
    // An id of nothing but zeros and dashes gives npos. The default id has letters and would pass
    // that test, so it is compared separately.
    return id.find_first_not_of("0-") != id.npos && id != DefaultAdvertisingIdentifier;
}

void UserData::CacheLoginIdentifier() { ProfileStore::Current()->SetLoginIdentifier(AdvertisingIdentifier()); }

bool UserData::UserDataRestoredValue::operator()() const {
    // Hides the flag only on reading; an assignment in the level editor is still stored.
    return !GameSettings::IsLevelDesigner() && Profile().general.isUserDataRestored;
}

void UserData::UserDataRestoredValue::operator=(bool isRestored) const {
    ChangeProfile().general.isUserDataRestored = isRestored;
}

std::string UserData::AdvertisingIdentifierValue::operator()() const { return Profile().general.idfa.value_or(""); }

void UserData::AdvertisingIdentifierValue::operator=(const std::string& id) const {
    // An id that was never set differs from every string, so the first assignment is always
    // stored.
    if (Profile().general.idfa != id) ChangeProfile().general.idfa = id;
}

std::string UserData::ServerIdValue::operator()() const { return PlayerPort::Current().ServerId(); }
void UserData::ServerIdValue::operator=(const std::string& id) const { PlayerPort::Current().SetServerId(id); }

}  // namespace game

#include "game/profile/identity.h"

#include "game/settings/game_settings.h"

namespace game {
namespace {

BDUserData* Row() { return ProfileStore::Current() ? ProfileStore::Current()->Row() : nullptr; }

}  // namespace

int Identity::SessionsCount() { return Profile().general.sessionsCount; }

void Identity::IncSessionsCount() {
    ++Profile().general.sessionsCount;
    ProfileStore::Current()->Host().OnSessionStarted();
    SaveProfile();
}

bool Identity::WasRestored() { return !GameSettings::IsLevelDesigner() && Profile().general.isUserDataRestored; }

void Identity::MarkRestored(bool isRestored) {
    Profile().general.isUserDataRestored = isRestored;
    SaveProfile();
}

std::string Identity::GetIdfa() { return Profile().general.idfa.value_or(""); }

void Identity::SetIdfa(const std::string& id) {
    if (std::exchange(Profile().general.idfa, id) != id) SaveProfile();
}

std::string Identity::GetServerId() {
    const BDUserData* row = Row();
    return row ? row->serverId : "";
}

void Identity::SetServerId(const std::string& id) {
    BDUserData* row = Row();
    if (row && std::exchange(row->serverId, id) != id) SaveProfile();
}

}  // namespace game

/*
 * Keeps the profile and the worlds in memory and moves them to and from files below the data
 * folder. The first call of Instance loads the profile and then the world it names, and makes a
 * new pair if there is no file or reading fails. Changes stay in memory until SaveProfile or
 * SaveWorld is called, each of which writes only its own part. World uids become file names and
 * are checked before a file is touched.
 */
#include "meta/level/template_profile/user_data_manager.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "game/settings/unique_id.h"
#include "platform/json_record.h"
#include "platform/log.h"

namespace platform {

using namespace meta::template_profile;

// These lists must stand before the first code that reads or writes the types, as C++ asks of a
// specialisation.
template <>
constexpr auto JsonMembers<LevelData> = std::tuple{
    JsonMember{"Type", &LevelData::Type}, JsonMember{"ViewName", &LevelData::ViewName},
    JsonMember{"FileName", &LevelData::FileName}, JsonMember{"CustomReturnScreen", &LevelData::CustomReturnScreen}};

template <>
constexpr auto JsonMembers<LevelCompletionResult> =
    std::tuple{JsonMember{"Type", &LevelCompletionResult::Type}, JsonMember{"Reason", &LevelCompletionResult::Reason},
               JsonMember{"SavedTaps", &LevelCompletionResult::SavedTaps}};

// The strings are the keys in the saved file. If one is renamed, that field of older saves is no
// longer found.
template <>
constexpr auto JsonMembers<Profile> = std::tuple{JsonMember{"MaxLives", &Profile::MaxLives},
                                                 JsonMember{"WorldUid", &Profile::WorldUid},
                                                 JsonMember{"Taps", &Profile::Taps},
                                                 JsonMember{"LevelCounter", &Profile::LevelCounter},
                                                 JsonMember{"PendingLevelResults", &Profile::PendingLevelResults},
                                                 JsonMember{"CurrentLevelData", &Profile::CurrentLevelData},
                                                 JsonMember{"Lives", &Profile::Lives},
                                                 JsonMember{"IntroCompleted", &Profile::IntroCompleted}};

}  // namespace platform

namespace meta::template_profile {
namespace {

using platform::Files;

constexpr const char* ProfileFile = "profile.pomex";
constexpr const char* WorldsFolder = "Worlds";

// It becomes a part of a path.
bool IsSafe(std::string_view uid) {
    // An empty uid is refused, and so is "../x" for its dots and slash. The letter is taken as
    // unsigned because isalnum is undefined for negative values.
    return !uid.empty() && std::ranges::all_of(uid, [](unsigned char letter) {
        return std::isalnum(letter) || letter == '-' || letter == '_';
    });
}

Profile NewProfile() {
    Profile profile;
    profile.WorldUid = game::NewGuid();
    std::erase(profile.WorldUid, '-');
    return profile;
}

}  // namespace

bool Profile::AddLives(int count) {
    // From 4 lives, adding 3 gives 5 and true. At 5, adding 1 changes nothing and gives false, as
    // does taking one away at 0.
    const int before = std::exchange(Lives, std::clamp(Lives + count, 0, MostLives));
    return Lives != before;
}

bool Profile::SpendTaps(int value) {
    // All or nothing: with 3 taps a price of 5 is refused and the 3 remain.
    if (!EnoughTaps(value)) return false;
    Taps -= value;
    return true;
}

UserDataManager& UserDataManager::Instance() {
    static UserDataManager manager = [] {
        UserDataManager fresh;
        // Loaded on the local object. LoadProfile must not call Instance, which would enter this
        // initialisation a second time.
        fresh.LoadProfile();
        return fresh;
    }();
    return manager;
}

void UserDataManager::LoadProfile() {
    const Files::Path file = GetProfileDirectory() / ProfileFile;
    try {
        // A first start is no error, so it gives no warning.
        if (!std::filesystem::exists(file)) return CreateProfile();
        Profile = LoadProfileFromFile(file);
        // Not strict: a profile whose world has no file keeps its uid and gets an empty world.
        LoadWorld(Profile.WorldUid, false);
    } catch (const std::exception& error) {
        platform::LogWarning("Failed to load profile, creating new: {}", error.what());
        // Only memory changes here. The file that could not be read stays until the next save.
        CreateProfile();
    }
}

void UserDataManager::CreateProfile() {
    Profile = NewProfile();
    // Worlds loaded earlier stay in the map beside the new one.
    Worlds[Profile.WorldUid] = {};
}

void UserDataManager::SaveProfile() { SaveProfile(Profile, GetProfileDirectory() / ProfileFile); }

Files::Path UserDataManager::GetProfileDirectory() { return Files::DataFolder() / "UserData"; }

Profile UserDataManager::LoadProfileFromFile(const Files::Path& file) {
    const auto text = Files::Read(file);
    // During LoadProfile this ends in its catch, and a new profile follows.
    if (!text) throw std::runtime_error("Profile file not found.");
    return LoadProfileFromData(*text);
}

Profile UserDataManager::LoadProfileFromData(std::string_view data) {
    // Reading starts from a fresh profile, which already has a world uid and the default lives.
    template_profile::Profile read = NewProfile();
    platform::ReadJson(data, read);
    return read;
}

std::string UserDataManager::SerializeProfile(const template_profile::Profile& profile) {
    return platform::WriteJson(profile, platform::JsonStyle::Whole);
}

void UserDataManager::SaveProfile(const template_profile::Profile& profile, const Files::Path& file) {
    Files::Write(file, SerializeProfile(profile));
}

Files::Path UserDataManager::WorldFile(const std::string& uid) {
    return GetProfileDirectory() / WorldsFolder / (uid + ".pomex");
}

bool UserDataManager::WorldExists(const std::string& uid) {
    return IsSafe(uid) && std::filesystem::exists(WorldFile(uid));
}

void UserDataManager::LoadWorld(const std::string& uid, bool strict) {
    const bool isThere = WorldExists(uid);
    // An unsafe uid counts as missing, so the strict way throws for it too.
    if (!isThere && strict)
        throw std::runtime_error("Failed to load world at " + WorldFile(uid).string() + ", file not found.");
    // This replaces a world already in memory under the uid, with any unsaved changes. A file that
    // cannot be read any more after the check is taken as an empty object.
    Worlds[uid] = isThere ? World::Read(Files::Read(WorldFile(uid)).value_or("{}")) : World();
}

void UserDataManager::SaveWorld(const std::string& uid) const {
    const auto found = Worlds.find(uid);
    // Being in the map is not enough: a load that is not strict also puts an empty world under an
    // unsafe uid, which must not become a path.
    if (found == Worlds.end() || !IsSafe(uid)) throw std::invalid_argument("World " + uid + " not found.");
    Files::Write(WorldFile(uid), found->second.Write());
}

}  // namespace meta::template_profile

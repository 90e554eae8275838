/*
 * Loads the rooms and the story cast when the component is created, and answers lookups in them,
 * in the text tables and in the levels. Levels come from two sources: a downloaded container held
 * in memory, which goes first, and the database behind it. UpdateLevels fills the container in the
 * background, so the level methods check whether it is there yet. Until then, or when the download
 * fails or is no newer, the database answers.
 */
#include "game/registry/data_manager.h"

#include <algorithm>

#include "game/content/room_files.h"
#include "game/databases/db_manager.h"
#include "game/databases/level_set.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/room_progress.h"
#include "game/profile/test_groups.h"
#include "game/registry/localization.h"
#include "game/settings/game_settings.h"
#include "platform/log.h"
#include "platform/object.h"
#include "platform/preferences.h"
#include "platform/services/content.h"
#include "platform/shared_settings.h"

namespace game {
namespace {

using services::Content;
using services::Request;

constexpr const char* LevelsKey = "Levels";

platform::Ref<DataManager> shared;

// The first match, or null. The pointer leads into the vector and holds only until that vector is
// changed.
template <typename Record, typename Key>
const Record* FindBy(const std::vector<Record>& records, Key Record::*member, const Key& key) {
    const auto found = std::ranges::find(records, key, member);
    return found == records.end() ? nullptr : &*found;
}

std::string TextOf(LocalizationTable& table, const std::string& key, const std::string& lang) {
    return table.GetLocalization(key, lang.empty() ? DataManager::Instance().localizationLanguage : lang);
}

// The higher of two records of the version, so a bundle has to be newer than both to be taken.
int StoredLevelsVersion() {
    return std::max(platform::Preferences::Whole("LevelsVersion", -1), GameSettings::CachedLevelsVersion());
}

LocalizationService& Texts() { return *DBManager::Instance().localizationDB; }

}  // namespace

DataManager& DataManager::Instance() {
    return shared ? *shared : platform::Object::Make("DataManager").Add<DataManager>();
}

void DataManager::Created() {
    // Set before the reading below, so that a call of Instance() from there finds this object
    // instead of making a second one.
    shared = *this;
    rooms = ReadRooms(platform::Files::ContentFolder() / "rooms");
    story = ReadStoryCast();
    if (LoadedProfile()) CheckLocalizationLanguage();  // when the game starts anew, the loader shows texts already
}

// ---- Rooms

const RoomSO* DataManager::GetRoomByIndex(int roomIndex) const { return FindBy(rooms, &RoomSO::roomIndex, roomIndex); }
const RoomSO* DataManager::GetNextRoom() const { return GetRoomByIndex(UserData::CurrentRoomIndex() + 1); }

bool DataManager::IsLastRoom(int roomIndex) const {
    // Only ordinary rooms are counted, which relies on their indexes running from 0 without gaps.
    // With 10 of them, 9 and anything above is last, while the season's -2 is not.
    return roomIndex >= std::ranges::count(rooms, false, &RoomSO::isEvent) - 1;
}

RoomObjectType DataManager::GetParentObjectType(int roomIndex, RoomObjectType subType) const {
    const RoomSO* room = GetRoomByIndex(roomIndex);
    const RoomObjectSO* parent = room ? room->FindParent(subType) : nullptr;
    return parent ? parent->type : RoomObjectType::None;
}

// ---- The story

const DialogScriptableObject* DataManager::GetDialogInfoById(int id) const {
    return FindBy(story.dialogs, &DialogScriptableObject::id, id);
}

const DialogAuthorScriptableObject* DataManager::GetDialogAuthorByName(const std::string& name) const {
    return FindBy(story.authors, &DialogAuthorScriptableObject::authorName, name);
}

// ---- Texts

void DataManager::CheckLocalizationLanguage() {
    // A valid language in the profile wins over the device's. An empty or unknown one is replaced
    // in the profile too, so the next start finds it there.
    if (!Localization::IsValidLanguageName(UserData::Language())) UserData::Language = Localization::OfDevice();
    localizationLanguage = UserData::Language();
}

std::string DataManager::GetUILocalization(const std::string& key, const std::string& lang) {
    return TextOf(Texts().ui, key, lang);
}

std::string DataManager::GetDialogLocalization(const std::string& key, const std::string& lang) {
    return TextOf(Texts().dialogs, key, lang);
}

std::string DataManager::GetShortAnswer(const std::string& name, const std::string& lang) {
    // No name means that no answer was given, and the text for that stands in the dialog table,
    // not among the short answers.
    return name.empty() ? GetDialogLocalization("short_answer_none", lang) : TextOf(Texts().shortAnswers, name, lang);
}

// ---- Levels

void DataManager::LoadLevelsBundle() { Start(UpdateLevels()); }

// Each failed request ends the routine quietly, and the levels stay as they were.
platform::Routine DataManager::UpdateLevels() {
    Content::Here().Forget(LevelsKey);
    const Request<std::int64_t> size = Content::Here().SizeToDownload(LevelsKey);
    co_await size;
    if (!size.HasSucceeded()) co_return;
    platform::LogInfo("Levels download size {}", size.Answer());
    const Request<std::filesystem::path> loaded = Content::Here().Load(LevelsKey);
    co_await loaded;
    if (!loaded.HasSucceeded()) co_return;
    try {
        LevelsContainer found = ReadLevelsContainer(platform::Files::Read(loaded.Answer()).value());
        // An equal version is skipped as well: with 7 stored, a bundle of 7 changes nothing and
        // one of 8 is taken.
        if (StoredLevelsVersion() >= found.levelsVersion) co_return;
        // Mended before it is put into the member, because the level methods may run while this
        // routine waits and read the member as soon as it is filled.
        co_await MendLevels(found);
        downloaded = std::move(found);
        // The levels are in use already when storing begins. If it throws, they are still played
        // until the game ends, and only the warning tells of it.
        co_await SaveLevels(*downloaded);
    } catch (const std::exception& error) {
        platform::LogWarning("The downloaded levels can't be read or stored: {}", error.what());
    }
}

// Needs a finished download: the container is read without a check, so callers test it first.
const std::vector<std::string>& DataManager::DownloadedLevels() const {
    const bool isOld = UserData::GetUserLevelABTest() == UserLevelsABTests::Old;
    return isOld ? downloaded->defaultLevels : downloaded->branchB;
}

std::optional<std::string> DataManager::GetLevelByIndex(int index, M3LevelKind kind) {
    if (downloaded && index >= 0) {
        const auto& texts = DownloadedLevels();
        const auto place = static_cast<std::size_t>(index);
        // A gap in the download, be it an index past its end or an empty text, is filled from the
        // database. The negative index was ruled out above, before the cast could turn it into a
        // huge number.
        if (place < texts.size() && !texts[place].empty()) return texts[place];
    }
    const std::optional<BDLevel> stored = DBManager::Instance().levelsDB->GetLevelByIndex(index, kind);
    return stored ? std::optional(stored->json) : std::nullopt;
}

int DataManager::GetLevelsVersion() const { return downloaded ? downloaded->levelsVersion : StoredLevelsVersion(); }

// Level indexes start at 0: with 300 levels a player at 299 has one left, and at 300 none.
bool DataManager::IsLevelLeft() { return UserData::GetLevelIndex() < GetLevelsCountByKind(M3LevelKind::Main); }

int DataManager::GetLevelsCountByKind(M3LevelKind kind) {
    const int held = downloaded ? static_cast<int>(DownloadedLevels().size()) : 0;
    // The download counts only while the player is still inside it. With 300 held, a player at 299
    // gets 300, and one at 300 gets the database's count.
    return UserData::GetLevelIndex() < held ? held : DBManager::Instance().levelsDB->GetLevelsCountByKind(kind);
}

bool DataManager::IsLevelHard(int levelIndex) {
    const auto& held = Instance().downloaded;
    // An empty list in the download doesn't mean that no level is hard; the list in the settings
    // is used then.
    const bool hasList = held && !held->hardLevelsIndexes.empty();
    const auto& hard = hasList ? held->hardLevelsIndexes : platform::Settings<LevelsContainer>().hardLevelsIndexes;
    return std::ranges::count(hard, levelIndex) > 0;
}

}  // namespace game

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/model/levels_manager.h"
#include "game/content/room_content.h"
#include "game/databases/levels_container.h"
#include "game/registry/story_cast.h"
#include "platform/component.h"

namespace game {

// What there is in the game: its rooms, who speaks in them, its texts and its levels.
class DataManager : public platform::Component, public engine::LevelTexts {
public:
    static DataManager& Instance();  // the one of the boot scene; without one it makes itself

    // ---- Rooms
    std::vector<RoomSO> rooms;  // by their index, those of events last

    const RoomSO* GetRoomByIndex(int roomIndex) const;  // none when there is no such room
    const RoomSO* GetNextRoom() const;                  // after the player's
    bool IsLastRoom(int roomIndex) const;
    // The room's slot whose companion is subType; None when there is none.
    RoomObjectType GetParentObjectType(int roomIndex, RoomObjectType subType) const;

    // ---- The story
    StoryCast story;
    double dialogShowTimeByOneSymbol = 0.02;  // seconds of typing

    const DialogScriptableObject* GetDialogInfoById(int id) const;
    const DialogAuthorScriptableObject* GetDialogAuthorByName(const std::string& name) const;
    const DialogAuthorScriptableObject* GetMainCharacter() const { return GetDialogAuthorByName("Me"); }

    // ---- Texts, in the player's language where none is named. A key without a text stands for itself.
    std::string localizationLanguage = "ru";

    void CheckLocalizationLanguage();  // chosen at the first start and kept since
    static std::string GetUILocalization(const std::string& key, const std::string& lang = "");
    static std::string GetDialogLocalization(const std::string& key, const std::string& lang = "");
    static std::string GetShortAnswer(const std::string& name, const std::string& lang = "");

    // ---- Levels. Newer ones from a download are played as soon as they are here, and stored for the next start.
    void LoadLevelsBundle();
    std::optional<std::string> GetLevelByIndex(int index, M3LevelKind kind) override;
    int GetLevelsCountByKind(M3LevelKind kind) override;
    bool IsLevelLeft();  // else the player waits for new ones
    int GetLevelsVersion() const;
    static bool IsLevelHard(int levelIndex);

protected:
    void Created() override;

private:
    platform::Routine UpdateLevels();

    const std::vector<std::string>& DownloadedLevels() const;  // of the player's group

    std::optional<LevelsContainer> downloaded;
};

}  // namespace game

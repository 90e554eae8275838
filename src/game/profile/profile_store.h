#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/databases/user_data_service.h"
#include "game/profile/profile_host.h"
#include "game/profile/user_progress_model.h"
#include "platform/event.h"

namespace game {

// Holds the one live copy of the player's profile and its row in "UserData.db": loads it, saves it whole after every
// change and replaces it. The saves of a frame reach the disk as one, before anything is drawn. A profile that can't be
// read is put aside, never written over.
class ProfileStore {
public:
    explicit ProfileStore(ProfileHost& surroundings);
    ProfileStore(const ProfileStore&) = delete;
    ProfileStore& operator=(const ProfileStore&) = delete;
    ~ProfileStore();

    static ProfileStore* Current();  // the one made last, none before that

    void Config();                                    // loads the profile
    void OnUserDataChanged();                         // saves it
    void SetUserDataSaveState(bool canSave);          // pauses saving; going on saves once
    void SetCustomUserData(UserProgressModel model);  // puts another one in its place, also while saving is paused
    void ResetUserData();                             // begins a new one
    void Write();  // stores now what waits to be saved; when that fails, the next save tries again

    UserProgressModel* Tree() const { return tree.get(); }  // none before the load
    BDUserData* Row() { return row ? &*row : nullptr; }     // none while there is none that may be written
    ProfileHost& Host() const { return host; }
    bool CanSave() const { return canSaveUserData; }

private:
    void Load();
    bool ReadRow();
    void Replace(UserProgressModel model);
    bool Store();

    ProfileHost& host;
    std::unique_ptr<UserProgressModel> tree;
    std::vector<std::unique_ptr<UserProgressModel>> replaced;  // callers may still hold a record of theirs
    std::optional<BDUserData> row;
    bool canSaveUserData = true;
    bool isBehind = false;   // the disk lacks a change
    bool isAsked = false;    // to save, in this frame
    bool isFailing = false;  // at saving, and the player knows
    platform::Subscription beforeDraw;
};

UserProgressModel* LoadedProfile();  // none before the load
UserProgressModel& Profile();        // an error before the load
void SaveProfile();

// Saves several changes as one, also when something throws between them.
class SavePause {
public:
    SavePause();
    SavePause(const SavePause&) = delete;
    SavePause& operator=(const SavePause&) = delete;
    ~SavePause();

private:
    bool wasSaving;
};

}  // namespace game

#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/databases/user_data_service.h"
#include "game/profile/profile.h"
#include "game/profile/profile_host.h"
#include "game/settings/player_port.h"
#include "platform/event.h"

namespace game {

// Holds the one live copy of the player's profile and its row in "UserData.db": loads it, saves it whole after every
// change and replaces it. The saves of a frame reach the disk as one, before anything is drawn. A profile that can't be
// read is put aside, never written over. The game reaches it through game/profile/user_data.h.
class ProfileStore : public PlayerPort {
public:
    explicit ProfileStore(ProfileHost& surroundings);
    ProfileStore(const ProfileStore&) = delete;
    ProfileStore& operator=(const ProfileStore&) = delete;
    ~ProfileStore() override;

    static ProfileStore* Current();  // the one made last, none before that

    void Load();
    void Save();                            // with this frame
    void SetCanSave(bool canSave);          // pauses saving; going on saves once
    void Replace(UserProgressModel model);  // puts another one in its place, also while saving is paused
    void BeginAnew();
    void Write();  // stores now what waits to be saved; when that fails, the next save tries again

    UserProgressModel* Tree() const { return tree.get(); }           // none before the load
    const BDUserData* Row() const { return row ? &*row : nullptr; }  // none while there is none that may be written
    ProfileHost& Host() const { return host; }
    bool CanSave() const { return canSave; }

    std::string ServerId() const override { return row ? row->serverId : ""; }
    void SetServerId(const std::string& id) override;  // saves only a new one
    std::string AdvertisingId() const override;
    UserLevelsABTests LevelsGroup() const override;
    bool SaveNow() override;

private:
    void Read();
    bool ReadRow();
    void Hold(UserProgressModel model);
    bool Store();

    ProfileHost& host;
    std::unique_ptr<UserProgressModel> tree;
    std::vector<std::unique_ptr<UserProgressModel>> replaced;  // callers may still hold a record of theirs
    std::optional<BDUserData> row;
    bool canSave = true;
    bool isBehind = false;   // the disk lacks a change
    bool isAsked = false;    // to save, in this frame
    bool isFailing = false;  // at saving, and the player knows
    platform::Subscription beforeDraw;
};

}  // namespace game

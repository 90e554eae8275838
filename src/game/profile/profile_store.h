#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/profile/profile.h"
#include "game/profile/profile_file.h"
#include "game/profile/profile_host.h"
#include "game/settings/player_port.h"
#include "platform/event.h"

namespace game {

// Holds the one live copy of the player's profile: loads it, saves it whole after every change and replaces it. The
// saves of a frame reach the disk as one, before anything is drawn. Most of the game reaches it through the headers of
// UserData.
class ProfileStore : public PlayerPort {
public:
    explicit ProfileStore(ProfileHost& surroundings);
    ProfileStore(const ProfileStore&) = delete;
    ProfileStore& operator=(const ProfileStore&) = delete;
    ~ProfileStore() override;

    static ProfileStore* Current();  // the one made last, as long as it lives

    void Load();
    void Save();                            // on the disk before this frame is drawn
    void SetCanSave(bool canSave);          // pauses saving; going on saves once
    void Replace(UserProgressModel model);  // puts another one in its place, also while saving is paused
    void BeginAnew();
    // Stores now what waits to be saved. False: the disk lacks something, if only what a pause holds back.
    bool Write();

    UserProgressModel* Tree() const { return tree.get(); }  // none before the load
    const BDUserData* Row() const { return file.Row(); }    // none until the database could be read
    ProfileHost& Host() const { return host; }
    bool CanSave() const { return canSave; }
    bool CanBeSaved() const { return !tree || (isReal && !file.HasFailed()); }
    bool IsReal() const { return isReal; }  // false: it only stands in for one that can't be reached

    void SetLoginIdentifier(const std::string& id);

    std::string ServerId() const override { return Row() ? Row()->serverId : ""; }
    void SetServerId(const std::string& id) override;
    std::string AdvertisingId() const override;
    UserLevelsABTests LevelsGroup() const override;
    bool SaveNow() override { return Write(); }

private:
    void Hold(UserProgressModel model);
    void LookForDisk();
    void TakeOverStoryRepair();
    void ChangeRow(std::string BDUserData::*column, const std::string& value);  // saves only when the value is new

    ProfileHost& host;
    ProfileFile file;
    std::unique_ptr<UserProgressModel> tree;
    std::vector<std::unique_ptr<UserProgressModel>> replaced;  // kept, as callers may still hold records of them
    bool isReal = false;                                       // the player's own
    bool canSave = true;
    bool isBehind = false;  // the disk lacks a change
    bool isAsked = false;   // to save, in this frame
    platform::Subscription beforeDraw;
};

}  // namespace game

#pragma once

#include "game/databases/user_data_service.h"
#include "game/records/user_progress_model.h"

// The player's profile as a whole. What it holds is read and changed through the headers of its subjects, under the
// same name:
//     UserData::AddCoins(750, TAnalyticsResourceFlowPlace::M3Main);  // game/profile/wallet.h
namespace game::UserData {

void Config();                            // loads it
void OnUserDataChanged();                 // saves it; only for who has changed a record that was taken earlier
void SetUserDataSaveState(bool canSave);  // better with a SavePause
void SetCustomUserData(UserProgressModel model);
void ResetUserData();
const BDUserData* bdUserData();  // its row as of the last save, even a failed one; may be none

// The saves of a frame reach the disk before it is drawn. This is for who can't wait, as when an outside service is
// about to forget what was granted here. False: the disk lacks something, if only what a pause holds back.
bool SaveNow();
bool CanBeSaved();     // false: the disk has refused the last change, or can't be used at all
bool IsProfileReal();  // false: this one only stands in for the player's own, which can't be reached

// After a login, until it is sure that this profile stays, nothing is written over the copy in the cloud, and no
// analytics call is made.
inline bool NeedToLoadOldUserData = false;
inline bool NeedToRegisterNotifications = true;  // not while a rewarded video is shown

}  // namespace game::UserData

namespace game {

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

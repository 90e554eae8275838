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
const BDUserData* bdUserData();  // its row as it was saved last; may be none

// The saves of a frame reach the disk at its end. This is for who can't wait, because an outside service is about to
// forget what was granted here. It answers whether the disk has everything, also what a pause holds back.
bool SaveNow();
bool CanBeSaved();     // false: the disk has refused the last change, or can't be used at all
bool IsProfileReal();  // false: the player's own can't be reached, and this one ends with the program

// While the copy in the cloud may still replace the profile, it is not written and no analytics call is made.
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

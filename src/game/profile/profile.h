#pragma once

#include "game/records/user_progress_model.h"

// The live copy of the player's profile. Who reads takes Profile(), who writes takes ChangeProfile(), and so no change
// can be forgotten: it is on the disk before the frame is drawn.
namespace game {

const UserProgressModel& Profile();        // an error before the load
const UserProgressModel* LoadedProfile();  // none before the load
UserProgressModel& ChangeProfile();        // not for keeping: a change in a later frame may get lost

// For what may get lost: it is stored when something else is saved.
UserProgressModel& ChangeProfileWithoutSaving();

}  // namespace game

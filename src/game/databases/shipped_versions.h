#pragma once

namespace game {

// Which versions of the shipped databases the data folder holds, as "versions.txt" there says.
struct CachingVersions {
    int cachedLocalizationVersion = 0;
    int cachedDialogsVersion = 0;
    int cachedLevelsVersion = 0;
};

// Deletes copies that may be older than what this build comes with, so that they are copied afresh when the databases
// are opened next. A newer story asks for a repair of the player's place in it (GameSettings::NoodToRepairDialogs).
// Such a story counts as held once the profile knows of the repair, so that a killed program asks again.
void CheckVersions();
void KeepDialogsVersion();
void ForgetDialogsVersion();  // the next start looks for the player's place in the story anew

}  // namespace game

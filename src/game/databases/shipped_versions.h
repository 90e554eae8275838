#pragma once

namespace game {

// Which versions of the shipped databases the data folder holds, as "versions.txt" there says.
struct CachingVersions {
    int cachedLocalizationVersion = 0;
    int cachedDialogsVersion = 0;
    int cachedLevelsVersion = 0;
};

// Deletes the copies that are older than what this build comes with, so that they are copied afresh when the databases
// are opened next.
void CheckVersions();

}  // namespace game

/*
 * Compiles the code that saves and loads profiles, and finds the version of a saved text before
 * its full type is known. The tables in saved_records.h are visible here, and the templates are
 * instantiated from them for the listed records.
 */
#include "framework/profile/records/member_places.h"
#include "framework/profile/records/saved_records.h"

namespace framework {

// PlacesOf sees the static type of *this, so each version needs its own override: this one would
// know only the members of BaseProfile.
std::vector<MemberPlace> BaseProfile::Members() { return PlacesOf(*this); }
std::vector<MemberPlace> ProfileV1::Members() { return PlacesOf(*this); }

// The rest of the text may be of a later build, and is skipped.
int ReadSavedVersion(std::string_view text) {
    // The whole object is walked, as Version may come after the other keys. For
    // {"rooms":{},"Version":1} it skips rooms and returns 1. Without the key the result is 0, and
    // if the key occurs twice the last one counts. Broken syntax before the closing brace throws
    // SavedError.
    SavedReader reader(text);
    int version = 0;
    reader.OpenObject();
    for (bool isFirst = true; const auto key = reader.NextKey(isFirst);)
        if (*key == "Version")
            version = ReadSavedValue<int>(reader);
        else
            reader.Skip();
    return version;
}

template std::string WriteSaved(const ProfileV1&);
// There is no argument to deduce the record from, so the return type picks it.
template std::optional<ProfileV1> ReadSaved(std::string_view);
template std::string WriteSaved(const CoreModel&);
template std::optional<CoreModel> ReadSaved(std::string_view);
template std::string WriteSaved(const game::RoomModel&);
template std::optional<game::RoomModel> ReadSaved(std::string_view);
template std::string WriteSaved(const game::UserGeneralModel&);
template std::optional<game::UserGeneralModel> ReadSaved(std::string_view);
template std::string WriteSaved(const game::LevelsPathProgress&);
template std::optional<game::LevelsPathProgress> ReadSaved(std::string_view);
template std::string WriteSaved(const game::UserWinStreakModel&);
template std::optional<game::UserWinStreakModel> ReadSaved(std::string_view);

}  // namespace framework

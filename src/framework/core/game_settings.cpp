/*
 * Connects GameSettings with JSON. The table of members serves reading and writing alike: Load
 * fills the settings from those shipped with the game, Change reads a single member over the
 * present ones, and ToJson writes them out. The two specializations before the table teach the
 * JSON code about types that the settings use.
 */
#include "framework/core/game_settings.h"

#include "platform/shared_settings.h"

using framework::GameSettings;
using platform::JsonMember;

// A version is kept in JSON as text; Read answers an empty optional for text that it can't take.
template <>
struct platform::JsonText<game::Version> {
    static std::string Write(const game::Version& version) { return version.Text(); }
    static std::optional<game::Version> Read(const std::string& text) { return game::Version::Read(text); }
};

template <>
struct platform::JsonWholeRange<std::uint64_t> {  // what the reader can hold
    // ServerUserDataCRC is unsigned, but the range is given in signed 64 bits, so the upper half
    // of what its type could hold is out of reach.
    static constexpr std::int64_t least = 0;
    static constexpr std::int64_t most = std::numeric_limits<std::int64_t>::max();
};

// The names are those in the settings' JSON, and Change takes the same ones. A new field of
// GameSettings needs its entry here to be read or written.
template <>
constexpr auto platform::JsonMembers<GameSettings> = std::tuple{
    JsonMember{"GameVersion", &GameSettings::GameVersion},
    JsonMember{"Platform", &GameSettings::Platform},
    JsonMember{"ServerUserData", &GameSettings::ServerUserData},
    JsonMember{"ServerUserDataCRC", &GameSettings::ServerUserDataCRC},
    JsonMember{"Environment", &GameSettings::Environment},
    JsonMember{"AdVideoKey", &GameSettings::AdVideoKey},
    JsonMember{"ServerApiUrl", &GameSettings::ServerApiUrl},
    JsonMember{"BaseDomain", &GameSettings::BaseDomain},
    JsonMember{"GameURLName", &GameSettings::GameURLName},
    JsonMember{"UseServer", &GameSettings::UseServer},
    JsonMember{"RequestTimeout", &GameSettings::RequestTimeout},
    JsonMember{"IsWebDebugLogEnabled", &GameSettings::IsWebDebugLogEnabled},
    JsonMember{"IsWebDebugSignalsEnabled", &GameSettings::IsWebDebugSignalsEnabled},
    JsonMember{"SendUserDataToServerInterval", &GameSettings::SendUserDataToServerInterval},
    JsonMember{"TokenExpireCallsDelay", &GameSettings::TokenExpireCallsDelay},
    JsonMember{"SessionId", &GameSettings::SessionId},
    JsonMember{"UseRestoreProgress", &GameSettings::UseRestoreProgress},
    JsonMember{"SendAnalyticsToServerInterval", &GameSettings::SendAnalyticsToServerInterval},
    JsonMember{"AnalyticsPackSize", &GameSettings::AnalyticsPackSize},
    JsonMember{"ServerToken", &GameSettings::ServerToken},
    JsonMember{"UserId", &GameSettings::UserId},
    JsonMember{"TokenExpires", &GameSettings::TokenExpires},
    JsonMember{"NeedToUpdateCatalog", &GameSettings::NeedToUpdateCatalog},
    JsonMember{"AddressablesDownloadUrl", &GameSettings::AddressablesDownloadUrl},
    JsonMember{"AddressablesDownloadUrlTemplate", &GameSettings::AddressablesDownloadUrlTemplate},
    JsonMember{"AvailableLocales", &GameSettings::AvailableLocales},
};

namespace framework {

GameSettings GameSettings::Load() { return platform::ShippedSettings<GameSettings, "framework_settings">(); }

// Wraps the value in an object of one member: RequestTimeout and 20 become {"RequestTimeout":20}.
// The value is put in as it is, so a text must bring its own quotes.
void GameSettings::Change(std::string_view name, std::string_view json) {
    std::string change = "{";
    platform::WriteJsonText(change, name);
    change.append(":").append(json).append("}");
    // Has to live until ReadJson is done, as it makes an unknown name an error.
    const platform::StrictReading unknownNamesAreSlips;
    // Read into a copy, so that a value which fails to read leaves the present settings as they
    // were.
    GameSettings changed = *this;
    // Without this, a list of one language read over the two default ones would make three.
    if (name == "AvailableLocales") changed.AvailableLocales.clear();  // what is read is added
    platform::ReadJson(change, changed);
    *this = std::move(changed);
}

std::string GameSettings::ToJson() const { return platform::WriteJson(*this, platform::JsonStyle::Whole); }

}  // namespace framework

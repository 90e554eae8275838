#pragma once

#include <string>

#include "game/profile/saved_value.h"

// Who the player is, and on which device.
namespace game::UserData {

inline constexpr const char* DefaultAdvertisingIdentifier = "defaultIDFA";  // until the device tells its own
inline constexpr const char* DefaultCountry = "link_country";
inline constexpr const char* DefaultDevice = "link_device";

inline constexpr SavedValue<&UserGeneralModel::userName> UserName{};
inline constexpr SavedValue<&UserGeneralModel::userTitle> UserTitle{};
inline constexpr SavedValue<&UserGeneralModel::userAvatar> UserAvatar{};
inline constexpr SavedValue<&UserGeneralModel::characterVariant> CharacterVariant{};
inline constexpr SavedValue<&UserGeneralModel::languageKey> Language{};
inline constexpr SavedValue<&UserGeneralModel::country> Country{};
inline constexpr SavedValue<&UserGeneralModel::device> Device{};
inline constexpr SavedValue<&UserGeneralModel::pushToken, Asked::Early> PushToken{};

inline constexpr SavedValue<&UserGeneralModel::policyAcceptBuildVersion> PolicyAcceptBuildVersion{};
inline constexpr SavedValue<&UserGeneralModel::policyAcceptDate> PolicyAcceptDate{};

int SessionsCount();
void IncSessionsCount();
inline constexpr SavedValue<&UserGeneralModel::callsGenerated> CallsGenerated{};  // to analytics

bool IsDeviceKnown();         // by an advertising id, with which the player logs in
void CacheLoginIdentifier();  // notes the advertising id that the player has just logged in with

// These read and store in ways of their own, and the last two save only what is new.
inline constexpr struct UserDataRestoredValue {  // never so in the level editor
    bool operator()() const;
    void operator=(bool isRestored) const;
} UserDataRestored{};
inline constexpr struct AdvertisingIdentifierValue {
    std::string operator()() const;
    void operator=(const std::string& id) const;
} AdvertisingIdentifier{};
inline constexpr struct ServerIdValue {  // kept in the profile's row, not in its document
    std::string operator()() const;
    void operator=(const std::string& id) const;
} ServerId{};

}  // namespace game::UserData

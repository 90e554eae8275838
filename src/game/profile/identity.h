#pragma once

#include <string>

#include "game/profile/saved_value.h"

namespace game {

// Who the player is, and on which device.
class Identity {
    template <auto member, bool isAskedEarly = false>
    using General = SavedValue<&UserProgressModel::general, member, isAskedEarly>;

    static bool WasRestored();
    static void MarkRestored(bool isRestored);
    static std::string GetIdfa();
    static void SetIdfa(const std::string& id);
    static std::string GetServerId();
    static void SetServerId(const std::string& id);

public:
    static constexpr const char* DefaultAdvertisingIdentifier = "defaultIDFA";  // until the device tells its own
    static constexpr const char* DefaultCountry = "link_country";
    static constexpr const char* DefaultDevice = "link_device";

    static constexpr General<&UserGeneralModel::userName> UserName{};
    static constexpr General<&UserGeneralModel::userTitle> UserTitle{};
    static constexpr General<&UserGeneralModel::userAvatar> UserAvatar{};
    static constexpr General<&UserGeneralModel::characterVariant> CharacterVariant{};
    static constexpr General<&UserGeneralModel::languageKey> Language{};
    static constexpr General<&UserGeneralModel::country> Country{};
    static constexpr General<&UserGeneralModel::device> Device{};
    static constexpr General<&UserGeneralModel::pushToken, true> PushToken{};

    static constexpr General<&UserGeneralModel::policyAcceptBuildVersion> PolicyAcceptBuildVersion{};
    static constexpr General<&UserGeneralModel::policyAcceptDate> PolicyAcceptDate{};

    static int SessionsCount();
    static void IncSessionsCount();
    static constexpr General<&UserGeneralModel::callsGenerated> CallsGenerated{};  // to analytics

    static constexpr Property<WasRestored, MarkRestored> UserDataRestored{};  // never so in the level editor
    static constexpr Property<GetIdfa, SetIdfa> AdvertisingIdentifier{};
    static constexpr Property<GetServerId, SetServerId> ServerId{};  // kept in the profile's row, not in its document
};

}  // namespace game

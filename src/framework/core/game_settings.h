#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/texts/language.h"
#include "game/settings/version.h"

namespace framework {

// What the framework goes by, from content/settings/framework_settings.json. Its services also keep here what they have
// learned from the server, for as long as the program runs.
struct GameSettings {
    using Text = std::optional<std::string>;

    std::optional<game::Version> GameVersion;
    std::string Platform;
    Text ServerUserData;  // the profile as the server sent it last
    std::uint64_t ServerUserDataCRC = 0;
    std::string Environment;
    std::string AdVideoKey;  // none: no videos

    std::string ServerApiUrl;
    std::string BaseDomain = "studio.invalid";
    std::string GameURLName = "game";
    bool UseServer = false;  // without it WebController answers every call itself, with nothing
    int RequestTimeout = 0;  // seconds, for requests with UseCustomTimeout
    bool IsWebDebugLogEnabled = false;
    bool IsWebDebugSignalsEnabled = false;
    float SendUserDataToServerInterval = 30;

    float TokenExpireCallsDelay = 3600;  // seconds from one token to the next
    Text SessionId;

    bool UseRestoreProgress = true;  // progress of older builds on the server may replace the player's profile

    float SendAnalyticsToServerInterval = 30;
    int AnalyticsPackSize = 50;

    Text ServerToken;
    Text UserId;
    std::int64_t TokenExpires = -1;

    bool NeedToUpdateCatalog = false;  // the address of the content has just become another one
    std::string AddressablesDownloadUrl;
    std::string AddressablesDownloadUrlTemplate = "{0}/catalog_vq.json";

    std::vector<Language> AvailableLocales{Language::English, Language::Russian};

    std::string BaseUrl() const { return "https://" + GameURLName + "." + BaseDomain; }  // of the studio's server

    static GameSettings Load();                                 // those that the game comes with
    void Change(std::string_view name, std::string_view json);  // throws when there is no such member
    std::string ToJson() const;
};

}  // namespace framework

#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/texts/language.h"

namespace framework {

struct MemberPlace;

// What the framework itself knows of a player. Its members are saved under their own names, so these never change; -1
// is not known yet.
struct CoreModel {
    using Text = std::optional<std::string>;

    int sessionsCount = 0;
    Text idfa = "";
    Text country = "";
    Text campaign = "";
    int campaignId = -1;
    Text mediaSource = "";
    std::int64_t installTime = -1;
    std::int64_t clickCampaignTime = -1;
    float coastCentsUSD = -1;
    Text retargetingConversionType = "";
    Text device = "";
    Text policyAcceptBuildVersion = "";
    std::int64_t policyAcceptDate = -1;
    std::int64_t lastPayDate = -1;  // on the local clock
    bool isUserDataRestored = false;
    Language language = Language::Unknown;
    std::int64_t callsGenerated = 0;
};

// One version of the saved profile. Each is a class of its own, which says its number and describes its members.
struct BaseProfile {
    int Version = 0;
    std::optional<CoreModel> core = CoreModel();  // none only when the saved text says so

    BaseProfile() = default;
    explicit BaseProfile(int version) : Version(version) {}
    virtual ~BaseProfile() = default;
    virtual std::vector<MemberPlace> Members();  // for the step to the next version

protected:
    BaseProfile(const BaseProfile&) = default;
    BaseProfile(BaseProfile&&) = default;
    BaseProfile& operator=(const BaseProfile&) = default;
    BaseProfile& operator=(BaseProfile&&) = default;
};

int ReadSavedVersion(std::string_view text);  // of a saved profile; throws SavedError

}  // namespace framework

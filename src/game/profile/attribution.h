#pragma once

#include "game/profile/saved_value.h"
#include "platform/event.h"

namespace game {

// Where the install came from. The attribution service tells it once, early or late.
class Attribution {
    template <auto member>
    using General = SavedValue<&UserProgressModel::general, member>;

public:
    static constexpr const char* WithoutDeeplinkValue = "organic";

    static constexpr General<&UserGeneralModel::campaign> Campaign{};
    static constexpr General<&UserGeneralModel::campaignId> CampaignId{};
    static constexpr General<&UserGeneralModel::mediaSource> MediaSource{};
    static constexpr General<&UserGeneralModel::installTime> InstallTime{};
    static constexpr General<&UserGeneralModel::clickCampaignTime> ClickCampaignTime{};
    static constexpr General<&UserGeneralModel::coastCentsUSD> CentCost{};
    static constexpr General<&UserGeneralModel::retargetingConversionType> RetargetingConversionType{};

    static inline bool DidConversionDataReaded = false;  // the profile has it, in this process
    static void TakeConversionData();

    // Looks for it twice a second for a while. The tick tells how much time has passed.
    static void ConfigDeeplinkTimer(platform::Event<double>& tick);

private:
    static void DeeplinkTimer(double elapsed);

    static constexpr double deeplinkTimerDelay = 0.5;
    static inline double deeplinkTimer = 0;
    static inline int deeplinkTimerTriesCount = 10;
    static inline platform::Subscription onTick;
};

}  // namespace game

#pragma once

#include "game/profile/saved_value.h"
#include "platform/event.h"

// Where the install came from. The attribution service tells it once, early or late.
namespace game::UserData {

inline constexpr const char* WithoutDeeplinkValue = "organic";

inline constexpr SavedValue<&UserGeneralModel::campaign> Campaign{};
inline constexpr SavedValue<&UserGeneralModel::campaignId> CampaignId{};
inline constexpr SavedValue<&UserGeneralModel::mediaSource> MediaSource{};
inline constexpr SavedValue<&UserGeneralModel::installTime> InstallTime{};
inline constexpr SavedValue<&UserGeneralModel::clickCampaignTime> ClickCampaignTime{};
inline constexpr SavedValue<&UserGeneralModel::coastCentsUSD> CentCost{};
inline constexpr SavedValue<&UserGeneralModel::retargetingConversionType> RetargetingConversionType{};

inline bool DidConversionDataReaded = false;  // the profile has taken the data since the program started
void TakeConversionData();

// Looks for the conversion data twice a second for a while. The tick tells how much time has passed.
void ConfigDeeplinkTimer(platform::Event<double>& tick);

}  // namespace game::UserData

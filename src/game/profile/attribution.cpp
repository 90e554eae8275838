/*
 * Polls the host for conversion data and copies it into the saved profile values.
 * ConfigDeeplinkTimer subscribes DeeplinkTimer, which gathers elapsed time and calls
 * TakeConversionData once at least half a second has passed. The flag shared by both ways in makes
 * later calls return without writing.
 */
#include "game/profile/attribution.h"

#include "game/profile/profile_store.h"

namespace game {
namespace {

constexpr double deeplinkTimerDelay = 0.5;
double deeplinkTimer = 0;
constexpr int deeplinkTimerTries = 10;
int deeplinkTimerTriesCount = deeplinkTimerTries;
platform::Subscription onTick;

void DeeplinkTimer(double elapsed) {
    deeplinkTimer += elapsed;
    if (deeplinkTimer < deeplinkTimerDelay) return;
    UserData::TakeConversionData();
    deeplinkTimer = 0;
    if (--deeplinkTimerTriesCount < 0) onTick.End();
}

}  // namespace

void UserData::TakeConversionData() {
    const ConversionData* data = ProfileStore::Current()->Host().GetConversionData();
    // Null leaves the flag unset, so that a later try can still take the data.
    if (!data || DidConversionDataReaded) return;
    DidConversionDataReaded = true;
    Campaign = data->campaignName.empty() ? WithoutDeeplinkValue : data->campaignName;
    CampaignId = data->campaignId;
    MediaSource = data->mediaSource;
    InstallTime = data->installTime;
    ClickCampaignTime = data->clickTime;
    CentCost = data->costCentUSD;
    RetargetingConversionType = data->conversionType;
}

void UserData::ConfigDeeplinkTimer(platform::Event<double>& tick) {
    deeplinkTimerTriesCount = deeplinkTimerTries;
    onTick = tick.Subscribe(DeeplinkTimer);
}

}  // namespace game

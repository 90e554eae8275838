#include "game/profile/attribution.h"

namespace game {

void Attribution::TakeConversionData() {
    const ConversionData* data = ProfileStore::Current()->Host().GetConversionData();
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

void Attribution::ConfigDeeplinkTimer(platform::Event<double>& tick) { onTick = tick.Subscribe(DeeplinkTimer); }

void Attribution::DeeplinkTimer(double elapsed) {
    deeplinkTimer += elapsed;
    if (deeplinkTimer < deeplinkTimerDelay) return;
    TakeConversionData();
    deeplinkTimer = 0;
    if (--deeplinkTimerTriesCount < 0) onTick.End();
}

}  // namespace game

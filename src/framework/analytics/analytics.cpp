/*
 * Builds the records that analytics calls consist of, from the player's profile and the game's
 * settings. The static Fire looks up a call's names and passes them to the inherited Fire, which
 * asks CreateCallBase for the common part and UserDataSection for the player's state, then adds
 * the caller's sections. DoRepair later rewrites the identity and campaign of a stored record. The
 * static functions that read the profile go through Instance, so Initialize must have run.
 */
#include "framework/analytics/analytics.h"

#include "game/calls/analytics_keys.h"
#include "game/settings/unique_id.h"

namespace framework {

using namespace game::UserData;  // CampaignKey and the other keys of analytics
using game::CallObject;
using game::CallSection;
namespace sections = game::sections;

game::CallNames AnalyticsCallExtensions::GetCallType(game::AnalyticsCall call) {
    return call == game::AnalyticsCall::TrackTime ? game::CallNames() : game::NamesOfCall(call);
}

Analytics::~Analytics() {
    // Another object may have become the instance since; it then stays in place.
    if (instance == this) instance = nullptr;
}

Analytics& Analytics::Instance() {
    if (!instance) throw std::logic_error("the framework's analytics have not been started");
    return *instance;
}

void Analytics::Fire(game::AnalyticsCall call, std::int64_t timestamp, const game::CallSections& callSections) {
    // The first argument is now CallNames, which selects the inherited member Fire and not this
    // function again.
    Instance().Fire(AnalyticsCallExtensions::GetCallType(call), timestamp, callSections);
}

// ---- The whole call

namespace {

// Where the install came from, as far as it is known by now.
CallObject& SetCampaign(CallObject& call, const auto& userData) {
    // Shared by CreateCallBase and DoRepair, so that a repaired call carries the same campaign
    // keys as a new one.
    return call.Set(CampaignKey, userData.Campaign())
        .Set(MediaSourceKey, userData.MediaSource())
        .Set(CampaignIdKey, userData.CampaignId())
        .Set(InstallTimeKey, userData.InstallTime())
        .Set(ClickTimeKey, userData.ClickCampaignTime())
        .Set(CostCentUSDKey, userData.CentCost())
        .Set(ConversionTypeKey, userData.RetargetingConversionType());
}

}  // namespace

CallObject Analytics::CreateCallBase(game::CallNames names, std::int64_t timestamp) {
    CallObject call;
    // A call without a name still has the key, with null as its value; an absent type, further
    // down, leaves its key out.
    if (names.call.empty())
        call.Set(TACallNameKey, nullptr);
    else
        call.Set(TACallNameKey, names.call);
    // Only -1 stands for the present time; a timestamp of 0 is written as 0.
    call.Set(TATimestampKey, timestamp == -1 ? TimeManager::TsUtc() : timestamp)
        .Set(TAPlatformKey, gameSettings.Platform)
        .Set(TAEnvironmentKey, gameSettings.Environment)
        .Set(TAGameVersionKey, gameSettings.GameVersion ? gameSettings.GameVersion->Text() : "")
        .Set(TAAdsIdKey, userData.GetAdvertisingIdentifier())
        .Set(UserCountry, userData.Country());
    SetCampaign(call, userData)
        .Set(UserDeviceModelKey, userData.Device())
        .Set(CallID, game::NewGuid())
        .Set(CallsGeneratedKey, userData.CallsGenerated())
        .Set(InstallSourceKey, nullptr)
        .Set(TAPolicyAcceptBuildVersionKey, userData.PolicyAcceptBuildVersion())
        .Set(TAPolicyAcceptDateKey, userData.PolicyAcceptDate())
        .Set(TAIsDonaterKey, userData.IsDonater())
        .Set(TAAtLeastOnePaymentKey, userData.MadeAtLeastOneInApp())
        .Set(LevelsABTestKey, static_cast<int>(userData.GetUserLevelABTest()));
    if (!names.type.empty()) call.Set(TATypeNameKey, names.type);
    // A player without a server id gets no login here; DoRepair writes one into marked calls
    // later.
    if (!userData.ServerId.empty()) call.Set(TALoginKey, userData.ServerId);
    return call;
}

CallSection Analytics::UserDataSection() {
    using game::M3BoosterKind;
    using game::PreBoosterType;
    const CallObject resources =
        CallObject()
            .Set(LivesKey, userData.GetLivesCount())
            .Set(CoinsKey, userData.CoinsCount())
            .Set(CrystalKey, userData.CrystalsCount())
            .Set(BoosterShovelKey, userData.GetBoosterCountByKind(M3BoosterKind::Shovel))
            .Set(BoosterTornadoKey, userData.GetBoosterCountByKind(M3BoosterKind::Tornado))
            .Set(BoosterUFOKey, userData.GetBoosterCountByKind(M3BoosterKind::UFO))
            .Set(BoosterCrossKey, userData.GetBoosterCountByKind(M3BoosterKind::Cross))
            .Set(PreboosterLightningKey, userData.GetPreBoosterCountByType(PreBoosterType::Lightning))
            .Set(PreboosterDobuleKiteKey, userData.GetPreBoosterCountByType(PreBoosterType::DoubleKite))
            .Set(PreboosterLineBomboKey, userData.GetPreBoosterCountByType(PreBoosterType::KitePlusBomb));
    // Resources and progress are objects nested in the section, while the session count stands
    // directly in it.
    return {TAUDSectionKey, CallObject()
                                .Set(TAUDResourcesKey, resources)
                                .Set(TAUDProgressKey, CallObject().Set("Main", userData.GetLevelIndex()))
                                .Set(TAUDSessionCountKey, userData.SessionsCount())};
}

// Changes only who the player is and where the install came from; time, resources and the other
// sections keep the values they had when the call was made. Text that can't be read throws, which
// BaseAnalytics::Repaired catches.
std::string Analytics::DoRepair(const std::string& record) {
    CallObject call = CallObject::Read(record);
    call.Set(TALoginKey, userData.ServerId).Set(TAAdsIdKey, userData.GetAdvertisingIdentifier());
    SetCampaign(call, userData);
    // Without this the record would be found again by the search for marked calls and repaired
    // anew at the next start.
    call.Remove(BadUserDataMark);
    return call.Text();
}

// ---- Its sections

namespace {

sections::Level OfFirstBundle(sections::Level level) {
    // The level came by value, so the caller's own keeps its version.
    level.levelsVersion = 1;
    return level;
}

}  // namespace

CallSection Analytics::M3Base(Level level) { return sections::M3Base(OfFirstBundle(level)); }
CallSection Analytics::M3Closeness(Level level, int tierIndex, const engine::M3TaskResult& goal, bool isWin) {
    return sections::M3Closeness(OfFirstBundle(level), tierIndex, goal, isWin);
}
CallSection Analytics::M3Complete(Level level) {
    // The cached reward is read at the moment the section is made, so it must still be in the
    // profile then.
    return sections::M3Complete(OfFirstBundle(level), Instance().userData.GetCachedReward());
}
CallSection Analytics::M3Lose(Level level, int tierIndex, bool isByQuit) {
    return sections::M3Lose(OfFirstBundle(level), Instance().userData.GetCachedReward(), tierIndex, isByQuit);
}

CallSection Analytics::WeeklyBonusGet() {
    const game::WeeklyModel* week = Instance().userData.GetWeeklyBonus();
    // Three used bonuses in cycle 2 give 3 and 2; without a weekly bonus the section gets 0 and
    // -1.
    return sections::WeeklyBonusGet(week ? static_cast<int>(week->usedBonuses.size()) : 0, week ? week->cycle : -1);
}

sections::Room Analytics::Room() {
    client::UserData& player = Instance().userData;
    // The iteration count belongs to the same current room as the index before it.
    return {player.CurrentRoomIndex(), player.GetIterationCountForRoom(player.CurrentRoomIndex())};
}

}  // namespace framework

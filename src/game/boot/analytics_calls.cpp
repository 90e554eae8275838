/*
 * Builds analytics calls and hands them to the subscribers of CallGenerated. AnalyticsGained
 * decides whether a call may be made, counts it and raises the event; GenerateCall puts it
 * together from who calls, the sections given by the caller and how the player stands. The helpers
 * read the profile and the settings directly, so a call tells the state at the moment it is built.
 * PlayersAttempt and PlayersRoom prepare what the sections tell of a level or a room.
 */
#include "game/boot/analytics_calls.h"

#include "game/calls/analytics_keys.h"
#include "game/profile/attribution.h"
#include "game/profile/boosters.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/room_progress.h"
#include "game/profile/test_groups.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "game/settings/unique_id.h"

namespace game {

using namespace UserData;

namespace {

CallObject WhoCalls(AnalyticsCall code, std::int64_t timestamp) {
    const CallNames names = NamesOfCall(code);
    const UserABTests& groups = Profile().abTests;
    CallObject call;
    // The name is written even when there is none, as null, while an empty type is left out
    // altogether.
    if (names.call.empty())
        call.Set(TACallNameKey, nullptr);
    else
        call.Set(TACallNameKey, names.call);
    if (!names.type.empty()) call.Set(TATypeNameKey, names.type);
    // The clock used for -1 counts in milliseconds, so a timestamp handed in has to be in them
    // too.
    call.Set(TATimestampKey, timestamp == -1 ? GameSettings::TimestampMilliseconds() : timestamp)
        .Set(TAPlatformKey, GameSettings::Platform())
        .Set(TAEnvironmentKey, GameSettings::Environment())
        .Set(TAGameVersionKey, GameSettings::GameVersion().Text())
        .Set(TAAdsIdKey, AdvertisingIdentifier())
        .Set(UserCountry, Country())
        .Set(CampaignKey, Campaign())
        .Set(MediaSourceKey, MediaSource())
        .Set(CampaignIdKey, CampaignId())
        .Set(InstallTimeKey, InstallTime())
        .Set(ClickTimeKey, ClickCampaignTime())
        .Set(CostCentUSDKey, CentCost())
        .Set(ConversionTypeKey, RetargetingConversionType())
        .Set(UserDeviceModelKey, Device())
        .Set(CallID, NewGuid())
        .Set(CallsGeneratedKey, CallsGenerated())
        .Set(InstallSourceKey, nullptr);
    // A player without an id gets no login field at all, not an empty one.
    if (const std::string id = GameSettings::UserID(); !id.empty()) call.Set(TALoginKey, id);
    return call.Set(TAPolicyAcceptBuildVersionKey, PolicyAcceptBuildVersion())
        .Set(TAPolicyAcceptDateKey, PolicyAcceptDate())
        .Set(TAIsDonaterKey, IsDonater())
        .Set(TAAtLeastOnePaymentKey, MadeAtLeastOneInApp())
        .Set(LevelsABTestKey, static_cast<int>(groups.userLevelsABTest))
        .Set(AdsABTestKey, static_cast<int>(groups.adPlacementsAbTest))
        .Set(Match3SlideABTestKey, static_cast<int>(groups.match3SlideABTest));
}

// Puts the goods, the level and the room into objects of their own and the number of sessions
// beside them. A change to the profile has to be made before the call if the call is to tell of
// it.
CallObject HowThePlayerStands() {
    const CallObject resources =
        CallObject()
            .Set(LivesKey, GetLivesCount())
            .Set(CoinsKey, CoinsCount())
            .Set(CrystalKey, CrystalsCount())
            .Set(RoomResourceKey, GetRoomResource())
            .Set(BoosterShovelKey, GetBoosterCountByKind(M3BoosterKind::Shovel))
            .Set(BoosterTornadoKey, GetBoosterCountByKind(M3BoosterKind::Tornado))
            .Set(BoosterUFOKey, GetBoosterCountByKind(M3BoosterKind::UFO))
            .Set(PreboosterLightningKey, GetPreBoosterCountByType(PreBoosterType::Lightning))
            .Set(PreboosterDobuleKiteKey, GetPreBoosterCountByType(PreBoosterType::DoubleKite))
            .Set(PreboosterLineBomboKey, GetPreBoosterCountByType(PreBoosterType::KitePlusBomb))
            .Set(BoosterCrossKey, GetBoosterCountByKind(M3BoosterKind::Cross));
    return CallObject()
        .Set(TAUDResourcesKey, resources)
        .Set(TAUDProgressKey, CallObject().Set("Main", GetLevelIndex()))
        .Set(TAUDMetaKey, CallObject().Set(InteractionsCountKey, PlayersRoom().Text()))
        .Set(TAUDSessionCountKey, SessionsCount());
}

}  // namespace

void UserData::AnalyticsGained(AnalyticsCall call, const CallSections& about) {
    if (NeedToLoadOldUserData || !LoadedProfile()) return;
    // Raised before the call is built, because WhoCalls reads it and a call counts itself: after
    // 41 calls the next one carries 42. Calls that nobody listens to are counted too, though they
    // are not built; those turned away above are not.
    CallsGenerated = CallsGenerated() + 1;
    if (CallGenerated.HasHandlers()) CallGenerated.Raise(GenerateCall(call, -1, about));
}

CallObject UserData::GenerateCall(AnalyticsCall code, std::int64_t timestamp, const CallSections& about) {
    CallObject call = WhoCalls(code, timestamp);
    // These lie on the same level as the fields from WhoCalls, so a section needs a key that none
    // of those has.
    for (const CallSection& section : about) call.Set(section.key, section.object);
    return call.Set(TAUDSectionKey, HowThePlayerStands());
}

// Both attempt counts are looked up by the kind alone and don't depend on levelIndex, which is
// just passed through. Boosters and bonuses are not filled in here; OnLevelLoseAnalyticsCalls adds
// them itself.
sections::Level UserData::PlayersAttempt(M3LevelKind kind, int levelIndex) {
    return {.kind = kind,
            .index = levelIndex,
            .attempt = AttemptCountForM3LevelKind(kind),
            .realAttempt = RealAttemptCountForM3LevelKind(kind),
            .levelsVersion = DataManager::Instance().GetLevelsVersion()};
}

sections::Room UserData::PlayersRoom() { return {CurrentRoomIndex(), GetIterationCountForRoom(CurrentRoomIndex())}; }

}  // namespace game

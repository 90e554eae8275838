/*
 * Collects the strings under which values are written into analytics calls, as compile-time views
 * of literals, which own nothing and stay valid for the whole run. A constant's name often says
 * more than its string: short words such as "kind", "count", "place" and "id" come back in several
 * groups. Keys with equal strings can't stand side by side in one JSON object without colliding,
 * so they need sections of their own. Changing a string changes what the receiver of the analytics
 * sees, while renaming a constant doesn't.
 */
#pragma once

#include <string_view>

namespace game {

// The names under which analytics carry the values of the profile and the game.
class AnalyticsKeys {
    using Key = std::string_view;

public:
    // Attribution and device:
    static constexpr Key CampaignKey = "campaign";
    static constexpr Key MediaSourceKey = "mediaSource";
    static constexpr Key CampaignIdKey = "campaignId";
    static constexpr Key InstallTimeKey = "installTime";
    static constexpr Key ClickTimeKey = "clickTime";
    static constexpr Key CostCentUSDKey = "costCentUSD";
    static constexpr Key ConversionTypeKey = "conversionType";
    static constexpr Key UserCountry = "country";
    static constexpr Key UserDeviceModelKey = "device";
    static constexpr Key CallsGeneratedKey = "callsGenerated";
    static constexpr Key CallID = "callID";
    static constexpr Key InstallSourceKey = "installSource";

    // Resources and A/B:
    static constexpr Key CountKey = "count";
    static constexpr Key ResourcesSpendTargetKey = "target";
    static constexpr Key ResourcesGetPlaceKey = "place";
    static constexpr Key ResourcesTypeKey = "resourceType";
    // The strings for coins, crystals and lives are singular, "coin", "crystal" and "live",
    // whatever the constant says.
    static constexpr Key CoinsKey = "coin";
    static constexpr Key CrystalKey = "crystal";
    static constexpr Key RoomResourceKey = "roomResource";
    static constexpr Key LivesKey = "live";
    // Three A/B keys stand here and four more with the player's keys below; "abLevels" and
    // "abNewLevels2Group" are different strings, so one can't stand in for the other.
    static constexpr Key LevelsABTestKey = "abLevels";
    static constexpr Key AdsABTestKey = "abDailyAd";
    static constexpr Key Match3SlideABTestKey = "abSlide";
    // Has the same string as TAM3LevelsBundleVersionKey, so a change to one must be made in the
    // other if they are to stay equal.
    static constexpr Key M3LevelsVersion = "m3LevelsBundleVersion";
    static constexpr Key InteractionsCountKey = "interaction";

    // Booster names:
    static constexpr Key BoosterShovelKey = "hammer";
    // The constant and the string name different things here: UFO is sent as "vacuum" and tornado
    // as "brush", as shovel above is "hammer". Go by the string, not the constant, when matching
    // received data.
    static constexpr Key BoosterUFOKey = "vacuum";
    static constexpr Key BoosterTornadoKey = "brush";
    static constexpr Key BoosterCrossKey = "cross";
    static constexpr Key PreboosterLightningKey = "lightning";
    static constexpr Key PreboosterDobuleKiteKey = "doubleKite";
    static constexpr Key PreboosterLineBomboKey = "linePlusBomb";

    // Server call header and player:
    static constexpr Key TAABNewLevels2GroupKey = "abNewLevels2Group";
    static constexpr Key TAABCardDropEvenOddGroupKey = "abCardDropEvenOddGroup";
    static constexpr Key TAABMetaGroupKey = "abMetaGroup";
    static constexpr Key TAABMatch3GroupKey = "abMatch3Group";
    static constexpr Key TACallNameKey = "call";
    static constexpr Key TATypeNameKey = "type";
    static constexpr Key TATimestampKey = "timestamp";
    static constexpr Key TALoginKey = "login";
    // Begins with a capital letter, unlike the other strings here. JSON keys are case-sensitive,
    // so "adsId" would be another key.
    static constexpr Key TAAdsIdKey = "AdsId";
    static constexpr Key TAPolicyAcceptDateKey = "policyAcceptDate";
    static constexpr Key TAPolicyAcceptBuildVersionKey = "policyAcceptBuildVersion";
    static constexpr Key TAIsDonaterKey = "isDonater";
    static constexpr Key TAAtLeastOnePaymentKey = "anyPaymentMade";
    static constexpr Key TAPlatformKey = "platform";
    static constexpr Key TAEnvironmentKey = "env";
    static constexpr Key TAGameVersionKey = "version";

    // Rewarded video, rooms, weekly, dialogs:
    static constexpr Key TARewardVideoPlaceKey = "rewardVideoPlace";
    static constexpr Key TARewardVideoShowingResultKey = "rewardVideoShowingResult";
    static constexpr Key TARewardVideoKey = "rewardVideo";
    static constexpr Key TARoomInfoKey = "roomInfo";
    // The string is "meta", the same as that of TAUDMetaKey, while "iteration" belongs to
    // TARoomIteration below. Mixing up these two constants changes the key without any error from
    // the compiler.
    static constexpr Key TARoomIterationKey = "meta";
    static constexpr Key TARoomIndex = "roomIndex";
    static constexpr Key TARoomIteration = "iteration";
    static constexpr Key TARoomObjectTypeKey = "interactionID";
    static constexpr Key TARoomSelectedIndexKey = "variant";
    static constexpr Key TARoomAttemptsKey = "attempt";
    static constexpr Key TAWeeklyBonusKey = "weeklyBonus";
    static constexpr Key TAWeeklyBonusItemIndexKey = "bonusNumber";
    static constexpr Key TAWeeklyBonusCycleIndexKey = "weeklyCycle";
    static constexpr Key TADialogInfoKey = "dialogParams";
    // "id" is also the string of TACollectionIDKey and TACollectionItemIDKey, so on its own it
    // doesn't tell what it identifies; the object around it has to.
    static constexpr Key TADialogIdKey = "id";
    static constexpr Key TADialogSkippedKey = "skip";

    // Player section:
    static constexpr Key TAUDSectionKey = "userData";
    // Equal to TAResourcesSectionKey, as TAUDPowerupsKey is to TAPowerupsSectionKey. The pairs are
    // separate constants, so either string can be changed without the other.
    static constexpr Key TAUDResourcesKey = "resources";
    static constexpr Key TAUDUniqueCollectionItemsCountKey = "uniqueCardCount";
    static constexpr Key TAUDUsedCollectionItemsCountKey = "usedCardCount";
    static constexpr Key TAUDAllCollectionItemsCountKey = "allCardCount";
    static constexpr Key TAUDOpenedChestCount = "openedChestCount";
    static constexpr Key TAUDProgressKey = "progress";
    static constexpr Key TAUDMetaKey = "meta";
    static constexpr Key TAUDLiveLiftersKey = "liveLifters";
    static constexpr Key TAUDPowerupsKey = "powerups";
    static constexpr Key TAUDSessionCountKey = "sessionNumber";

    // Match-3 section:
    static constexpr Key TAM3SectionKey = "match3";
    static constexpr Key TAM3LevelKindKey = "m3LevelKind";
    static constexpr Key TAM3LevelNumberKey = "m3LevelNumber";
    // Attempts have three strings in this group, "m3AttemptNumber", "m3RealAttemptNumber" and
    // "m3LoopAttempt", and the rooms use a fourth, "attempt".
    static constexpr Key TAM3AttemptNumberKey = "m3AttemptNumber";
    static constexpr Key TAM3RealAttemptNumberKey = "m3RealAttemptNumber";
    static constexpr Key TAM3CompleteResultKey = "m3CompleteResult";
    static constexpr Key TAM3BoosterUsedKey = "m3BoosterUsed";
    static constexpr Key TAM3LevelsBundleVersionKey = "m3LevelsBundleVersion";
    static constexpr Key TAM3LoopAttemptKey = "m3LoopAttempt";
    static constexpr Key TAM3MaxPassedIndexKey = "m3MaxPassedIndex";
    static constexpr Key TAM3TierNumberKey = "m3TierNumber";
    // "isLevelLoseByGameQuit" and "usedSuperBonusCount" go without the "m3" prefix that the other
    // strings inside this section have.
    static constexpr Key TAM3LoseByQuitKey = "isLevelLoseByGameQuit";
    static constexpr Key TAM3ResultKindKey = "m3ResultKind";
    static constexpr Key TAM3ResultValueKey = "m3ResultValue";
    static constexpr Key TAM3ResultCountKey = "m3ResultCount";
    static constexpr Key TAM3ResultTargetKey = "m3ResultTarget";
    static constexpr Key TAM3RewardsKey = "m3Rewards";
    static constexpr Key TAM3SuperBonusCountKey = "usedSuperBonusCount";
    static constexpr Key TAM3RunMethodSectionKey = "m3RunMethod";
    static constexpr Key TAM3RunIsFreeKey = "m3RunIsFree";
    static constexpr Key TAM3RunIsRestartKey = "m3RunIsRestart";
    // The price of a run takes three keys, for type, resource kind and count, and the chest keys
    // below repeat the same three: "m3RunPriceType" has its counterpart in "chestPriceType".
    static constexpr Key TAM3RunPriceTypeKey = "m3RunPriceType";
    static constexpr Key TAM3RunResPriceKindKey = "m3RunResPriceKind";
    static constexpr Key TAM3RunPriceCountKey = "m3RunPriceCount";

    // Chests, resources, boosters, power-ups, degree, collections:
    static constexpr Key TAChestParamsSectionKey = "chestParams";
    static constexpr Key TACPInteractionPlaceKey = "chestInteractionPlace";
    static constexpr Key TACPRarityKey = "chestRarity";
    // "getPlace" carries no "chest" prefix and differs from the plain "place" used for resources,
    // boosters, power-ups and collection items.
    static constexpr Key TACPGetPlaceKey = "getPlace";
    static constexpr Key TACPOpenWayKey = "chestOpenWay";
    static constexpr Key TACPOpenPriceTypeKey = "chestPriceType";
    static constexpr Key TACPOpenResPriceKindKey = "chestResPriceKind";
    static constexpr Key TACPOpenPriceCountKey = "chestPriceCount";
    static constexpr Key TACPSlotIndexKey = "slotIndex";
    static constexpr Key TAResourcesSectionKey = "resources";
    static constexpr Key TAResourcesKindKey = "kind";
    // Same string as CountKey, TABoosterGetCountKey and TACollectionItemCountKey, though each is a
    // constant of its own.
    static constexpr Key TAResourcesCountKey = "count";
    static constexpr Key TAResourcesPlaceKey = "place";
    static constexpr Key TACoinsSpendSectionKey = "coinsSpend";
    static constexpr Key TACoinsGetSectionKey = "coinsGet";
    static constexpr Key TAGameCurrencyParamsKey = "gameCurrencyParams";
    static constexpr Key TABoostersSectionKey = "boosters";
    static constexpr Key TABoosterKindKey = "kind";
    static constexpr Key TABoosterUseIsFreeKey = "isFree";
    static constexpr Key TABoosterGetPlaceKey = "place";
    static constexpr Key TABoosterGetCountKey = "count";
    static constexpr Key TABoosterGroupKey = "groupID";
    static constexpr Key TAPowerupsSectionKey = "powerups";
    static constexpr Key TAPowerupKindKey = "kind";
    static constexpr Key TAPowerupGetPlaceKey = "place";
    static constexpr Key TADegreeSectionKey = "degree";
    // Shortened to "lvl", unlike the match-3 level, which is "m3LevelNumber".
    static constexpr Key TADegreeNumberKey = "lvl";
    static constexpr Key TACollectionSectionKey = "collection";
    static constexpr Key TACollectionIDKey = "id";
    // This string and the next use an underscore, unlike the camel case of the other compound
    // strings.
    static constexpr Key TALeftCollectionIDKey = "id_left";
    static constexpr Key TARightCollectionIDKey = "id_right";
    static constexpr Key TACollectionItemSectionKey = "collectionItem";
    static constexpr Key TACollectionItemIDKey = "id";
    static constexpr Key TACollectionItemCountKey = "count";
    static constexpr Key TACollectionItemGetPlaceKey = "place";

    // Sale, purchases, comics, time tracking:
    static constexpr Key TAX2SectionKey = "x2sale";
    static constexpr Key TAInAppSectionKey = "inApp";
    static constexpr Key TAIAItemIDKey = "itemID";
    static constexpr Key TAIATransactionKey = "transactionID";
    // "place" once more, here for purchases; the time tracking below uses "screen" instead.
    static constexpr Key TAIAPlaceKey = "place";
    static constexpr Key TAIACurrencyKey = "currency";
    static constexpr Key TAIACurrencyVakueKey = "currencyValue";
    static constexpr Key TAIAErrorReasonKey = "errorReason";
    static constexpr Key TAComixSectionKey = "comix";
    static constexpr Key TAComixLocationIDKey = "locationID";
    static constexpr Key TATimeTrackPlaceKey = "screen";
    static constexpr Key TATimeTrackDurationKey = "duration";
    static constexpr Key TATimeTrackSectionKey = "trackParams";
};

}  // namespace game

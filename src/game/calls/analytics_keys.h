/*
 * Gives the names used by analytics one constant each, so that code can share them without
 * spelling them out again. They are views of string literals, fixed at compile time and good for
 * the whole run; inline makes each one object for the program. Renaming a constant changes nothing
 * in the data, while changing its text does. Some constants hold equal texts, "place" and "count"
 * among them, so their values can be told apart only by the section around them.
 */
#pragma once

#include <string_view>

// The names under which analytics carry the values of the profile and the game.
namespace game::UserData {

using AnalyticsKey = std::string_view;

// Attribution, device and calls:
inline constexpr AnalyticsKey CampaignKey = "campaign";
inline constexpr AnalyticsKey MediaSourceKey = "mediaSource";
inline constexpr AnalyticsKey CampaignIdKey = "campaignId";
inline constexpr AnalyticsKey InstallTimeKey = "installTime";
inline constexpr AnalyticsKey ClickTimeKey = "clickTime";
inline constexpr AnalyticsKey CostCentUSDKey = "costCentUSD";
inline constexpr AnalyticsKey ConversionTypeKey = "conversionType";
inline constexpr AnalyticsKey UserCountry = "country";
// The identifier speaks of a model, but the text is just "device".
inline constexpr AnalyticsKey UserDeviceModelKey = "device";
inline constexpr AnalyticsKey CallsGeneratedKey = "callsGenerated";
inline constexpr AnalyticsKey CallID = "callID";
inline constexpr AnalyticsKey InstallSourceKey = "installSource";  // null, as no store names it

// Resources, A/B, levels and choices:
inline constexpr AnalyticsKey CountKey = "count";
// The two directions have names of their own: a target for what is spent, a place for what is got.
inline constexpr AnalyticsKey ResourcesSpendTargetKey = "target";
inline constexpr AnalyticsKey ResourcesGetPlaceKey = "place";
inline constexpr AnalyticsKey ResourcesTypeKey = "resourceType";
// Singular here, while the calls for coins and crystals in analytics_call.cpp have the first names
// "coins" and "crystals".
inline constexpr AnalyticsKey CoinsKey = "coin";
inline constexpr AnalyticsKey CrystalKey = "crystal";
inline constexpr AnalyticsKey RoomResourceKey = "roomResource";
inline constexpr AnalyticsKey LivesKey = "live";
// The texts of the tests begin with "ab", here and among the player's keys below. No two are
// equal, so they can stand side by side in one section.
inline constexpr AnalyticsKey LevelsABTestKey = "abLevels";
inline constexpr AnalyticsKey AdsABTestKey = "abDailyAd";
inline constexpr AnalyticsKey Match3SlideABTestKey = "abSlide";
// The same text as TAM3LevelsBundleVersionKey; within one section the two would be one value.
inline constexpr AnalyticsKey M3LevelsVersion = "m3LevelsBundleVersion";
// "interaction" is also the first name of the call OnIterationMaked, and "interactionID" further
// down is another key.
inline constexpr AnalyticsKey InteractionsCountKey = "interaction";

// Booster names:
inline constexpr AnalyticsKey BoosterShovelKey = "hammer";
// The texts name other tools than the identifiers: the shovel above is "hammer", the UFO "vacuum"
// and the tornado "brush". Whoever searches the data has to use the texts.
inline constexpr AnalyticsKey BoosterUFOKey = "vacuum";
inline constexpr AnalyticsKey BoosterTornadoKey = "brush";
inline constexpr AnalyticsKey BoosterCrossKey = "cross";
inline constexpr AnalyticsKey PreboosterLightningKey = "lightning";
inline constexpr AnalyticsKey PreboosterDobuleKiteKey = "doubleKite";
inline constexpr AnalyticsKey PreboosterLineBomboKey = "linePlusBomb";

// Server call header and player:
inline constexpr AnalyticsKey TAABNewLevels2GroupKey = "abNewLevels2Group";
inline constexpr AnalyticsKey TAABCardDropEvenOddGroupKey = "abCardDropEvenOddGroup";
inline constexpr AnalyticsKey TAABMetaGroupKey = "abMetaGroup";
inline constexpr AnalyticsKey TAABMatch3GroupKey = "abMatch3Group";
// This text and the next are also the names of the two members of CallNames. For LevelWin,
// NamesOfCall gives "match3" and "win".
inline constexpr AnalyticsKey TACallNameKey = "call";
inline constexpr AnalyticsKey TATypeNameKey = "type";
inline constexpr AnalyticsKey TATimestampKey = "timestamp";
inline constexpr AnalyticsKey TALoginKey = "login";
// The only text here that begins with a capital; a search that minds case won't find it as
// "adsId".
inline constexpr AnalyticsKey TAAdsIdKey = "AdsId";
inline constexpr AnalyticsKey TAPolicyAcceptDateKey = "policyAcceptDate";
inline constexpr AnalyticsKey TAPolicyAcceptBuildVersionKey = "policyAcceptBuildVersion";
inline constexpr AnalyticsKey TAIsDonaterKey = "isDonater";
// A value apart from "isDonater", so neither may stand in for the other.
inline constexpr AnalyticsKey TAAtLeastOnePaymentKey = "anyPaymentMade";
inline constexpr AnalyticsKey TAPlatformKey = "platform";
inline constexpr AnalyticsKey TAEnvironmentKey = "env";
// The bare word is for the game itself; the level bundle and the build of the accepted policy have
// longer names.
inline constexpr AnalyticsKey TAGameVersionKey = "version";

// Rewarded video, rooms, weekly, dialogs:
inline constexpr AnalyticsKey TARewardVideoPlaceKey = "rewardVideoPlace";
inline constexpr AnalyticsKey TARewardVideoShowingResultKey = "rewardVideoShowingResult";
// The calls for these videos are named "rewarded_video", which differs from this text in more than
// the underscore.
inline constexpr AnalyticsKey TARewardVideoKey = "rewardVideo";
inline constexpr AnalyticsKey TARoomInfoKey = "roomInfo";
// The text is "meta", the same as that of TAUDMetaKey. The text "iteration" belongs to
// TARoomIteration below.
inline constexpr AnalyticsKey TARoomIterationKey = "meta";
inline constexpr AnalyticsKey TARoomIndex = "roomIndex";
inline constexpr AnalyticsKey TARoomIteration = "iteration";
inline constexpr AnalyticsKey TARoomObjectTypeKey = "interactionID";
// Like the line before it, this one doesn't keep the identifier's wording: the object type is
// "interactionID", the selected index "variant".
inline constexpr AnalyticsKey TARoomSelectedIndexKey = "variant";
inline constexpr AnalyticsKey TARoomAttemptsKey = "attempt";
// Also the first name of the call WeeklyBonusGet, so a search for this text may hit a call as well
// as a key.
inline constexpr AnalyticsKey TAWeeklyBonusKey = "weeklyBonus";
inline constexpr AnalyticsKey TAWeeklyBonusItemIndexKey = "bonusNumber";
inline constexpr AnalyticsKey TAWeeklyBonusCycleIndexKey = "weeklyCycle";
inline constexpr AnalyticsKey TADialogInfoKey = "dialogParams";
// Collections and their items use "id" too; only the surrounding section tells whose it is.
inline constexpr AnalyticsKey TADialogIdKey = "id";
inline constexpr AnalyticsKey TADialogSkippedKey = "skip";

// Player section:
inline constexpr AnalyticsKey TAUDSectionKey = "userData";
// Equal to TAResourcesSectionKey, as "powerups" below is equal to TAPowerupsSectionKey. Such a
// pair needs different sections, or one value would take the other's name.
inline constexpr AnalyticsKey TAUDResourcesKey = "resources";
// The texts say "card" where the identifiers say collection item. Unique, used and all are three
// separate counts.
inline constexpr AnalyticsKey TAUDUniqueCollectionItemsCountKey = "uniqueCardCount";
inline constexpr AnalyticsKey TAUDUsedCollectionItemsCountKey = "usedCardCount";
inline constexpr AnalyticsKey TAUDAllCollectionItemsCountKey = "allCardCount";
inline constexpr AnalyticsKey TAUDOpenedChestCount = "openedChestCount";
inline constexpr AnalyticsKey TAUDProgressKey = "progress";
inline constexpr AnalyticsKey TAUDMetaKey = "meta";
inline constexpr AnalyticsKey TAUDLiveLiftersKey = "liveLifters";
inline constexpr AnalyticsKey TAUDPowerupsKey = "powerups";
inline constexpr AnalyticsKey TAUDSessionCountKey = "sessionNumber";

// Match-3 sections:
inline constexpr AnalyticsKey TAM3SectionKey = "match3";
// From here to the last run key the texts begin with "m3", which keeps them apart from general
// ones such as "count". The exceptions are "isLevelLoseByGameQuit" and "usedSuperBonusCount".
inline constexpr AnalyticsKey TAM3LevelKindKey = "m3LevelKind";
inline constexpr AnalyticsKey TAM3LevelNumberKey = "m3LevelNumber";
inline constexpr AnalyticsKey TAM3AttemptNumberKey = "m3AttemptNumber";
// Attempts have three names, the plain one, the real one and the loop's, and these are not
// interchangeable.
inline constexpr AnalyticsKey TAM3RealAttemptNumberKey = "m3RealAttemptNumber";
inline constexpr AnalyticsKey TAM3CompleteResultKey = "m3CompleteResult";
inline constexpr AnalyticsKey TAM3BoosterUsedKey = "m3BoosterUsed";
inline constexpr AnalyticsKey TAM3LevelsBundleVersionKey = "m3LevelsBundleVersion";
inline constexpr AnalyticsKey TAM3LoopAttemptKey = "m3LoopAttempt";
inline constexpr AnalyticsKey TAM3MaxPassedIndexKey = "m3MaxPassedIndex";
inline constexpr AnalyticsKey TAM3TierNumberKey = "m3TierNumber";
inline constexpr AnalyticsKey TAM3LoseByQuitKey = "isLevelLoseByGameQuit";
inline constexpr AnalyticsKey TAM3ResultKindKey = "m3ResultKind";
inline constexpr AnalyticsKey TAM3ResultValueKey = "m3ResultValue";
inline constexpr AnalyticsKey TAM3ResultCountKey = "m3ResultCount";
inline constexpr AnalyticsKey TAM3ResultTargetKey = "m3ResultTarget";
inline constexpr AnalyticsKey TAM3RewardsKey = "m3Rewards";
inline constexpr AnalyticsKey TAM3SuperBonusCountKey = "usedSuperBonusCount";
inline constexpr AnalyticsKey TAM3RunMethodSectionKey = "m3RunMethod";
inline constexpr AnalyticsKey TAM3RunIsFreeKey = "m3RunIsFree";
inline constexpr AnalyticsKey TAM3RunIsRestartKey = "m3RunIsRestart";
inline constexpr AnalyticsKey TAM3RunPriceTypeKey = "m3RunPriceType";
inline constexpr AnalyticsKey TAM3RunResPriceKindKey = "m3RunResPriceKind";
inline constexpr AnalyticsKey TAM3RunPriceCountKey = "m3RunPriceCount";

// Chests, resources, boosters, power-ups, degree, collections:
inline constexpr AnalyticsKey TAChestParamsSectionKey = "chestParams";
inline constexpr AnalyticsKey TACPInteractionPlaceKey = "chestInteractionPlace";
inline constexpr AnalyticsKey TACPRarityKey = "chestRarity";
// This text and "slotIndex" lack the "chest" with which the other keys of the section begin.
inline constexpr AnalyticsKey TACPGetPlaceKey = "getPlace";
inline constexpr AnalyticsKey TACPOpenWayKey = "chestOpenWay";
// A price has three parts: type, resource kind and count. The run of a level uses the same three,
// and the prefixes keep the two prices apart.
inline constexpr AnalyticsKey TACPOpenPriceTypeKey = "chestPriceType";
inline constexpr AnalyticsKey TACPOpenResPriceKindKey = "chestResPriceKind";
inline constexpr AnalyticsKey TACPOpenPriceCountKey = "chestPriceCount";
inline constexpr AnalyticsKey TACPSlotIndexKey = "slotIndex";
inline constexpr AnalyticsKey TAResourcesSectionKey = "resources";
// "kind", "count" and "place" come back for boosters, and in part for power-ups and collection
// items. Two of these groups can't share one flat section without a clash.
inline constexpr AnalyticsKey TAResourcesKindKey = "kind";
inline constexpr AnalyticsKey TAResourcesCountKey = "count";
inline constexpr AnalyticsKey TAResourcesPlaceKey = "place";
inline constexpr AnalyticsKey TACoinsSpendSectionKey = "coinsSpend";
inline constexpr AnalyticsKey TACoinsGetSectionKey = "coinsGet";
inline constexpr AnalyticsKey TAGameCurrencyParamsKey = "gameCurrencyParams";
inline constexpr AnalyticsKey TABoostersSectionKey = "boosters";
inline constexpr AnalyticsKey TABoosterKindKey = "kind";
inline constexpr AnalyticsKey TABoosterUseIsFreeKey = "isFree";
inline constexpr AnalyticsKey TABoosterGetPlaceKey = "place";
inline constexpr AnalyticsKey TABoosterGetCountKey = "count";
inline constexpr AnalyticsKey TABoosterGroupKey = "groupID";
inline constexpr AnalyticsKey TAPowerupsSectionKey = "powerups";
inline constexpr AnalyticsKey TAPowerupKindKey = "kind";
inline constexpr AnalyticsKey TAPowerupGetPlaceKey = "place";
inline constexpr AnalyticsKey TADegreeSectionKey = "degree";
// "lvl" is the number of the degree; the number of a match-3 level is "m3LevelNumber".
inline constexpr AnalyticsKey TADegreeNumberKey = "lvl";
inline constexpr AnalyticsKey TACollectionSectionKey = "collection";
inline constexpr AnalyticsKey TACollectionIDKey = "id";
// This and the next are the only texts here with an underscore.
inline constexpr AnalyticsKey TALeftCollectionIDKey = "id_left";
inline constexpr AnalyticsKey TARightCollectionIDKey = "id_right";
inline constexpr AnalyticsKey TACollectionItemSectionKey = "collectionItem";
inline constexpr AnalyticsKey TACollectionItemIDKey = "id";
inline constexpr AnalyticsKey TACollectionItemCountKey = "count";
inline constexpr AnalyticsKey TACollectionItemGetPlaceKey = "place";

// Sale, purchases, comics, time tracking:
inline constexpr AnalyticsKey TAX2SectionKey = "x2sale";
inline constexpr AnalyticsKey TAInAppSectionKey = "inApp";
inline constexpr AnalyticsKey TAIAItemIDKey = "itemID";
inline constexpr AnalyticsKey TAIATransactionKey = "transactionID";
inline constexpr AnalyticsKey TAIAPlaceKey = "place";
inline constexpr AnalyticsKey TAIACurrencyKey = "currency";
// The identifier and the text are spelled differently; the data has "currencyValue".
inline constexpr AnalyticsKey TAIACurrencyVakueKey = "currencyValue";
inline constexpr AnalyticsKey TAIAErrorReasonKey = "errorReason";
inline constexpr AnalyticsKey TAComixSectionKey = "comix";
inline constexpr AnalyticsKey TAComixLocationIDKey = "locationID";
// Together with "duration" this matches what TrackTimeManager reports: the name of a screen and
// whole seconds.
inline constexpr AnalyticsKey TATimeTrackPlaceKey = "screen";
inline constexpr AnalyticsKey TATimeTrackDurationKey = "duration";
inline constexpr AnalyticsKey TATimeTrackSectionKey = "trackParams";

}  // namespace game::UserData

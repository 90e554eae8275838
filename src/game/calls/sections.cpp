/*
 * Puts game events into keyed sections, each a small JSON object made by chaining Set. The level
 * sections build on each other: M3Base gives the members about the attempt, M3Closeness and
 * M3Complete add to them, and M3Lose adds to M3Complete. Changing a lower one thus changes those
 * above it. The other builders stand alone and pass their arguments on nearly as they get them.
 */
#include "game/calls/sections.h"

#include <cmath>

#include "game/calls/analytics_keys.h"

namespace game::sections {

using namespace UserData;

// The level's index counts from 0 and is reported from 1, so index 0 goes out as 1. A
// levelsVersion that isn't set is written as null.
CallSection M3Base(const Level& level) {
    return {TAM3SectionKey, CallObject()
                                .Set(TAM3LevelKindKey, level.kind)
                                .Set(TAM3LevelNumberKey, level.index + 1)
                                .Set(TAM3AttemptNumberKey, level.attempt)
                                .Set(TAM3RealAttemptNumberKey, level.realAttempt)
                                .Set(TAM3LevelsBundleVersionKey, level.levelsVersion)};
}

// The result is rounded to one decimal in double. A float of 0.7 widens to about 0.69999999; times
// 10 and rounded it is 7, and 7 / 10 is written as 0.7. Rounded as a float, it would be widened
// afterwards and show the stray digits.
CallSection M3Closeness(const Level& level, int tierIndex, const engine::M3TaskResult& goal, bool isWin) {
    CallSection section = M3Base(level);
    section.object.Set(TAM3TierNumberKey, tierIndex + 1)
        .Set(TAM3ResultKindKey, goal.taskKind)
        .Set(TAM3ResultValueKey, std::nearbyint(double{goal.result} * 10) / 10)
        .Set(TAM3ResultCountKey, goal.count)
        .Set(TAM3ResultTargetKey, goal.target)
        .Set(TAM3CompleteResultKey, isWin)
        .Set(TAM3BoosterUsedKey, level.isBoosterUsed)
        .Set(TAM3SuperBonusCountKey, level.superBonusCount);
    return section;
}

CallSection M3Complete(const Level& level, const Rewards& rewards) {
    CallObject won;
    // The reward's name becomes the member's name. Without rewards the object stays empty and is
    // written as {}.
    for (const auto& [type, count] : rewards) won.Set(platform::NameOf(type), count);
    CallSection section = M3Base(level);
    // The rewards are turned into text here, so the loop must have finished.
    section.object.Set(TAM3RewardsKey, won)
        .Set(TAM3BoosterUsedKey, level.isBoosterUsed)
        .Set(TAM3SuperBonusCountKey, level.superBonusCount);
    return section;
}

// A lost level also carries the rewards, booster and bonus members, since it starts from the
// section of a completed one.
CallSection M3Lose(const Level& level, const Rewards& rewards, int tierIndex, bool isByQuit) {
    CallSection section = M3Complete(level, rewards);
    section.object.Set(TAM3TierNumberKey, tierIndex + 1).Set(TAM3LoseByQuitKey, isByQuit);
    return section;
}

CallSection M3RunMethod(bool isFree, bool isRestart) {
    return {TAM3RunMethodSectionKey, CallObject().Set(TAM3RunIsFreeKey, isFree).Set(TAM3RunIsRestartKey, isRestart)};
}

CallSection BoosterUsed(M3BoosterKind booster, bool isFree) {
    return {TABoostersSectionKey, CallObject().Set(TABoosterKindKey, booster).Set(TABoosterUseIsFreeKey, isFree)};
}

// Uses the same section key as BoosterUsed, so the two differ only in the members beside the
// booster's kind.
CallSection BoosterGet(M3BoosterKind booster, int count, TAnalyticsResourceFlowPlace place) {
    return {
        TABoostersSectionKey,
        CallObject().Set(TABoosterKindKey, booster).Set(TABoosterGetCountKey, count).Set(TABoosterGetPlaceKey, place)};
}

CallSection ResourcesGet(const ResourceGain& gain) {
    return {
        TAGameCurrencyParamsKey,
        CallObject().Set(CountKey, gain.count).Set(ResourcesGetPlaceKey, gain.place).Set(ResourcesTypeKey, gain.type)};
}

// Shares the section key with ResourcesGet. The count goes out as it is given, with no sign added
// for spending.
CallSection ResourcesSpend(const ResourceSpending& spending) {
    return {TAGameCurrencyParamsKey, CallObject()
                                         .Set(CountKey, spending.count)
                                         .Set(ResourcesSpendTargetKey, spending.target)
                                         .Set(ResourcesTypeKey, spending.type)};
}

// Has a section key of its own and no resource type, but borrows the count and target keys of
// ResourcesSpend.
CallSection CrystalsSpend(CoinsSpendTargetKind target, int count) {
    return {TACoinsSpendSectionKey, CallObject().Set(CountKey, count).Set(ResourcesSpendTargetKey, target)};
}

CallSection InApp(const std::string& product, const std::string& order, float price, const std::string& currency,
                  TPurchasePlace place) {
    return {TAInAppSectionKey, CallObject()
                                   .Set(TAIAItemIDKey, product)
                                   .Set(TAIATransactionKey, order)
                                   .Set(TAIAPlaceKey, place)
                                   .Set(TAIACurrencyKey, currency)
                                   .Set(TAIACurrencyVakueKey, price)};
}

// Without a result the member is left out altogether. Handing the optional itself to Set would
// write null instead.
CallSection RewardVideo(const std::string& placement, std::optional<int> result) {
    CallSection section{TARewardVideoKey, CallObject().Set(TARewardVideoPlaceKey, placement)};
    if (result) section.object.Set(TARewardVideoShowingResultKey, *result);
    return section;
}

CallSection RoomInfo(const Room& room) {
    return {TARoomInfoKey, CallObject().Set(TARoomIndex, room.index).Set(TARoomIteration, room.iteration)};
}

// The object's type is prefixed with the room's index, so interaction "Lamp" in room 3 becomes
// "3_Lamp" and stays distinct from the same interaction in room 4.
CallSection IterationMaker(const Room& room, const std::string& interaction, int attempts, int variant) {
    return {TARoomIterationKey, CallObject()
                                    .Set(TARoomIndex, room.index)
                                    .Set(TARoomIteration, room.iteration)
                                    .Set(TARoomObjectTypeKey, std::to_string(room.index) + "_" + interaction)
                                    .Set(TARoomAttemptsKey, attempts)
                                    .Set(TARoomSelectedIndexKey, variant)};
}

CallSection DialogInfo(const std::string& dialog, bool isSkipped) {
    return {TADialogInfoKey, CallObject().Set(TADialogIdKey, dialog).Set(TADialogSkippedKey, isSkipped)};
}

CallSection WeeklyBonusGet(int claimedDays, int cycle) {
    return {TAWeeklyBonusKey,
            CallObject().Set(TAWeeklyBonusItemIndexKey, claimedDays).Set(TAWeeklyBonusCycleIndexKey, cycle)};
}

// The screen is the member's name, not a value: 40 seconds on "map" give {"map":40}.
CallSection TimeTrack(std::string_view screen, int seconds) {
    return {TATimeTrackSectionKey, CallObject().Set(screen, seconds)};
}

}  // namespace game::sections

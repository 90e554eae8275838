/*
 * Declares the builders of call sections and the small structs that they read. Each builder
 * returns a finished CallSection by value and keeps nothing between calls, so they can be called
 * in any order. Level and Room only carry numbers; shifting an index to count from 1 is left to
 * the builders.
 */
#pragma once

#include <optional>
#include <string>

#include "engine/model/goals.h"
#include "game/calls/call_object.h"
#include "game/records/resource_flow.h"
#include "game/settings/vocabulary.h"

// Sections that a call can have.
namespace game::sections {

// An attempt at a level, and what has happened in it when the call is made.
struct Level {
    M3LevelKind kind = M3LevelKind::Main;
    // Counts from 0; hand it over unshifted, since M3Base adds the 1.
    int index = 0;
    int attempt = 0;
    int realAttempt = 0;
    // Empty when no version is known; the call then says null.
    std::optional<int> levelsVersion{};
    bool isBoosterUsed = false;
    int superBonusCount = 0;
};
using Rewards = platform::OrderedMap<RewardType, int>;

CallSection M3Base(const Level& level);
// The tier's index counts from 0 here and in M3Lose, and both report it plus one.
CallSection M3Closeness(const Level& level, int tierIndex, const engine::M3TaskResult& goal, bool isWin);
CallSection M3Complete(const Level& level, const Rewards& rewards);
CallSection M3Lose(const Level& level, const Rewards& rewards, int tierIndex, bool isByQuit);
CallSection M3RunMethod(bool isFree, bool isRestart);

CallSection BoosterUsed(M3BoosterKind booster, bool isFree);
CallSection BoosterGet(M3BoosterKind booster, int count, TAnalyticsResourceFlowPlace place);
CallSection ResourcesGet(const ResourceGain& gain);
CallSection ResourcesSpend(const ResourceSpending& spending);
CallSection CrystalsSpend(CoinsSpendTargetKind target, int count);
CallSection InApp(const std::string& product, const std::string& order, float price, const std::string& currency,
                  TPurchasePlace place);
CallSection RewardVideo(const std::string& placement, std::optional<int> result = {});  // no result: the video begins

// How far the player is in a room.
struct Room {
    int index = 0;
    int iteration = 0;

    // Room 3 in iteration 2 gives "3_2".
    std::string Text() const { return std::to_string(index) + "_" + std::to_string(iteration); }
};
CallSection RoomInfo(const Room& room);
CallSection IterationMaker(const Room& room, const std::string& interaction, int attempts, int variant);
CallSection DialogInfo(const std::string& dialog, bool isSkipped);
CallSection WeeklyBonusGet(int claimedDays, int cycle);
CallSection TimeTrack(std::string_view screen, int seconds);

}  // namespace game::sections

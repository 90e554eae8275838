/*
 * Sends the events of play to the analytics service. Each SendEvent function turns its arguments
 * into named values for Record, which puts the player's standing in front and passes the whole on.
 * Of and HowItWasPlayed hold the fields that several level events share, so that these are named
 * alike everywhere. The two On functions send an event and then ask AnalyticsGained for a call;
 * that one has conditions of its own, which don't hold the event back.
 */
#include "game/boot/game_events.h"

#include <fmt/core.h>

#include <algorithm>
#include <cctype>
#include <cmath>

#include "game/boot/analytics_calls.h"
#include "game/profile/attribution.h"
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/room_progress.h"
#include "game/profile/test_groups.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "platform/services/analytics.h"

namespace game {

using platform::NameOf;
using services::NamedValue;
using services::NamedValues;

namespace {

// The letters are taken as unsigned char because std::toupper is undefined for a negative char.
// "de" becomes "DE".
std::string InUpperCase(std::string text) {
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return text;
}

// Read anew for each event, so coins or lives have to be changed before the event is sent if it is
// to show the change.
NamedValues HowThePlayerStands() {
    const std::string campaign = UserData::Campaign();
    // The date is held in seconds; as an Instant it goes out as a point in time and not as a plain
    // number.
    const platform::WallClock::Instant registered{std::chrono::seconds(UserData::PolicyAcceptDate())};
    return {{"abLevels", static_cast<int>(UserData::GetUserLevelABTest())},
            {"acquisitionChannel", campaign.empty() ? "organic" : campaign},
            {"callsGenerated", std::int64_t{UserData::CallsGenerated()}},
            {"clientVersion", GameSettings::GameVersion().Text()},
            {"coins", UserData::CoinsCount()},
            {"crystals", UserData::CrystalsCount()},
            {"currentMeta", UserData::PlayersRoom().Text()},
            {"deviceName", UserData::Device()},
            {"env", GameSettings::Environment()},
            {"installSource", "direct"},  // no store says that it has installed the game
            {"lives", UserData::GetLivesCount()},
            {"mainProgress", UserData::GetLevelIndex()},
            {"storePlatform", GameSettings::Platform()},
            {"preDoubleKite", UserData::GetPreBoosterCountByType(PreBoosterType::DoubleKite)},
            {"preLightning", UserData::GetPreBoosterCountByType(PreBoosterType::Lightning)},
            {"preLineBomb", UserData::GetPreBoosterCountByType(PreBoosterType::KitePlusBomb)},
            {"registerDate", registered},
            {"registerVersion", UserData::PolicyAcceptBuildVersion()},
            {"sessionNumber", UserData::SessionsCount()},
            {"shovel", UserData::GetBoosterCountByKind(M3BoosterKind::Shovel)},
            {"tornado", UserData::GetBoosterCountByKind(M3BoosterKind::Tornado)},
            {"ufo", UserData::GetBoosterCountByKind(M3BoosterKind::UFO)},
            {"country", InUpperCase(UserData::Country())},
            {"accountID", UserData::ServerId()}};
}

// Levels count from 0 in the code and from 1 in the event, so index 0 goes out as number 1. The
// attempt is whatever the caller has put into the level; it is not looked up here.
NamedValues Of(const UserData::PlayedLevel& level) {
    return {{"m3LevelKind", NameOf(level.kind)},
            {"m3LevelNumber", level.index + 1},
            {"m3RealAttemptNumber", level.realAttempt},
            {"m3LevelsBundleVersion", DataManager::Instance().GetLevelsVersion()}};
}

// Kept apart from Of because m3LevelStart and boosterUsed tell only which level it is.
NamedValues HowItWasPlayed(const UserData::PlayedLevel& level) {
    return {{"m3BoosterUsed", level.isBoosterUsed}, {"m3SuperBonusCount", level.superBonusCount}};
}

// Appends the lists in the order given. With no lists the fold does nothing, so sessionStarted
// carries just the player's standing. Equal names are not merged here, so a list should not repeat
// a name that another one has.
template <typename... Parts>
void Record(const char* event, const Parts&... parts) {
    NamedValues all = HowThePlayerStands();
    (all.insert(all.end(), parts.begin(), parts.end()), ...);
    services::Analytics::Here().Record({event, std::move(all)});
}

}  // namespace

void UserData::SendEventSessionStarted() { Record("sessionStarted"); }
void UserData::SendEventLevelStart(const PlayedLevel& level) { Record("m3LevelStart", Of(level)); }
void UserData::SendEventLevelWin(const PlayedLevel& level) { Record("m3LevelWin", Of(level), HowItWasPlayed(level)); }

// The tier goes out as given, so it has to count from 1 already. SendEventLevelCloseness takes an
// index instead and adds the one itself.
void UserData::SendEventLevelLose(const PlayedLevel& level, bool isByQuit, int tierNumber) {
    Record("m3LevelLose", Of(level), HowItWasPlayed(level),
           NamedValues{{"m3LoseByQuit", isByQuit}, {"m3TierNumber", tierNumber}});
}

void UserData::SendEventLevelCloseness(const PlayedLevel& level, int tierIndex, const engine::M3TaskResult& goal,
                                       bool isWin) {
    // Rounds to one decimal: 0.46 becomes 0.5. In the usual rounding mode nearbyint takes halves
    // to the even neighbour, so 0.25 becomes 2.5, then 2, and goes out as 0.2.
    const double part = std::nearbyint(double{goal.result} * 10) / 10;
    Record("m3Closeness", Of(level),
           NamedValues{{"m3TierNumber", tierIndex + 1},
                       {"m3ClosenessKind", goal.taskKind},
                       {"m3ClosenessPercent", part},
                       {"m3ClosenessCount", goal.count},
                       {"m3ClosenessTarget", goal.target},
                       {"m3CompleteIsWin", isWin}},
           HowItWasPlayed(level));
}

void UserData::SendEventBoosterUsed(const PlayedLevel& level, M3BoosterKind booster, bool isFree, bool isPrebooster) {
    Record("boosterUsed", Of(level),
           NamedValues{
               {"boosterKind", NameOf(booster)}, {"boosterIsFree", isFree}, {"boosterIsPrebooster", isPrebooster}});
}

// The place and the kind go out as the text NameOf gives, so a change to those names changes what
// the service receives.
void UserData::SendEventResourceGet(const ResourceGain& gain) {
    Record("resourceGet",
           NamedValues{{"resCount", gain.count}, {"resGetPlace", NameOf(gain.place)}, {"resKind", NameOf(gain.type)}});
}

void UserData::SendEventResourceSpend(const ResourceSpending& spending) {
    Record("resourceSpend", NamedValues{{"resCount", spending.count},
                                        {"resSpendTarget", NameOf(spending.target)},
                                        {"resKind", NameOf(spending.type)}});
}

// The price is widened to a double but gets no more exact by it: a float of 4.99 goes out as about
// 4.98999977.
void UserData::SendEventInAppConfirmed(const std::string& product, const std::string& order, float price,
                                       const std::string& currency, TPurchasePlace place) {
    Record("inAppConfirmed", NamedValues{{"inAppItemID", product},
                                         {"inAppTransactionID", order},
                                         {"inAppPlace", NameOf(place)},
                                         {"inAppCurrency", currency},
                                         {"inAppCurrencyCount", double{price}}});
}

// The answer's number is sent unchanged; whether it counts from 0 or 1 is up to the caller.
void UserData::SendEventDialogAnswered(const std::string& dialog, int answerNumber) {
    Record("dialogAnswered", NamedValues{{"dialogAnswerID", dialog}, {"dialogAnswerNum", answerNumber}});
}

void UserData::SendEventDialogFinished(const std::string& dialog, bool isSkipped) {
    Record("dialogCompleted",
           NamedValues{{"dialogID", dialog}, {"dialogSkipped", isSkipped}, {"dialogFastReaded", false}});
}

void UserData::SendEventInteractionChanged(const std::string& interaction, int attempts, int variant) {
    // The room stands in front of the interaction, so "4" in room 2 becomes "2_4" and differs from
    // "4" in room 3.
    Record("interactionChanged",
           NamedValues{{"metaInteractionID", fmt::format("{}_{}", PlayersRoom().index, interaction)},
                       {"metaAttempt", attempts},
                       {"metaVariant", variant}});
}

// The number of choices serves as the interaction's name, in the event and in the call alike. Both
// also read the player's current room, so this has to run before he moves on to another.
void UserData::OnInteractionChanged(int choices, int attempts, int variant) {
    const std::string interaction = std::to_string(choices);
    SendEventInteractionChanged(interaction, attempts, variant);
    AnalyticsGained(AnalyticsCall::OnIterationMaked,
                    {sections::IterationMaker(PlayersRoom(), interaction, attempts, variant)});
}

// The level index and the attempts are read from the profile here, so it has to be called before
// the profile goes on to the next attempt.
void UserData::OnLevelLoseAnalyticsCalls(M3LevelKind kind, bool loseByGameQuit, bool isBoosterUsed,
                                         int superBonusCount) {
    const int attempt = RealAttemptCountForM3LevelKind(M3LevelKind::Main);
    constexpr int Tier = 1;  // whichever it was
    // The level is filled by position, so these values must keep the order of the fields in
    // PlayedLevel.
    SendEventLevelLose({kind, GetLevelIndex(), attempt, isBoosterUsed, superBonusCount}, loseByGameQuit, Tier);
    sections::Level lost = PlayersAttempt(kind, GetLevelIndex());
    // PlayersAttempt takes its numbers from the profile and the level data, so what happened in
    // this attempt is added before the section is built.
    lost.isBoosterUsed = isBoosterUsed;
    lost.superBonusCount = superBonusCount;
    AnalyticsGained(AnalyticsCall::LevelLose, {sections::M3Lose(lost, GetCachedReward(), 0, loseByGameQuit)});
}

}  // namespace game

#pragma once

#include <string>

#include "engine/model/goals.h"
#include "game/records/resource_flow.h"
#include "game/settings/vocabulary.h"

// What the analytics service hears of players. Each event also tells how the player stands when it happens.
namespace game::UserData {

// One attempt at a level, and what has happened in it when the event is sent.
struct PlayedLevel {
    M3LevelKind kind;
    int index;
    int realAttempt;
    bool isBoosterUsed = false;
    int superBonusCount = 0;
};

void SendEventSessionStarted();
void SendEventLevelStart(const PlayedLevel& level);
void SendEventLevelWin(const PlayedLevel& level);
void SendEventLevelLose(const PlayedLevel& level, bool isByQuit, int tierNumber);
void SendEventLevelCloseness(const PlayedLevel& level, int tierIndex, const engine::M3TaskResult& goal, bool isWin);
void SendEventBoosterUsed(const PlayedLevel& level, M3BoosterKind booster, bool isFree, bool isPrebooster);
void SendEventResourceGet(const ResourceGain& gain);
void SendEventResourceSpend(const ResourceSpending& spending);
void SendEventInAppConfirmed(const std::string& product, const std::string& order, float price,
                             const std::string& currency, TPurchasePlace place);
void SendEventDialogAnswered(const std::string& dialog, int answerNumber);
void SendEventDialogFinished(const std::string& dialog, bool isSkipped);
void SendEventInteractionChanged(const std::string& interaction, int attempts, int variant);  // in the player's room

// Both send an event and make an analytics call: after a choice in the room, and after a lost level. `choices` is how
// many the room has now.
void OnInteractionChanged(int choices, int attempts, int variant);
void OnLevelLoseAnalyticsCalls(M3LevelKind kind, bool loseByGameQuit, bool isBoosterUsed, int superBonusCount);

}  // namespace game::UserData

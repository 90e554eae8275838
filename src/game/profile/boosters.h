#pragma once

#include "game/records/resource_flow.h"
#include "game/settings/vocabulary.h"

// Boosters that the player uses inside a level.
namespace game::UserData {

int GetBoosterCountByKind(M3BoosterKind kind);
bool BoosterIsViewed(M3BoosterKind kind);  // granted at least once
void AddBoosterCount(M3BoosterKind kind, int count, TAnalyticsResourceFlowPlace place);
void SetBoosterCount(M3BoosterKind kind, int count);

}  // namespace game::UserData

#pragma once

#include "engine/model/vocabulary.h"

// How the kinds of the board belong together: what a piece counts for, what a spawner makes. Each is a fixed table.
// A kind without an answer gets None, or throws where it must have one.
namespace engine {

M3ElementKind ToElementKind(M3TaskKind task, bool throwOnFail = false);  // the piece that a goal counts
FlyingObjectKind ToFlyingObjectKind(M3TaskKind task);
bool IsAutomaticGoal(M3TaskKind task);  // a level names it, and the board says how much is asked for
M3ElementBlockerKind ToElementBlockerKind(M3TaskKind task);

M3TaskKind ToTaskKind(M3ElementKind kind);
M3TaskKind ToTaskKind(M3CellBlockerKind kind);
M3TaskKind ToTaskKind(M3ElementBlockerKind kind);
QuestKind ToQuestKind(M3ElementKind kind);
M3MoldKind ToMoldKind(M3ElementKind kind, M3Color color);
M3MoldKind ToMoldKind(M3ElementBlockerKind kind);
ShakeReason ToShakeReason(M3ElementKind kind);

M3ElementKind ToElementKind(M3SpawnKind kind);
M3Color GetColor(M3SpawnKind kind);
int GetLives(M3SpawnKind kind);
M3SpawnKind ToSpawnKind(M3ElementKind kind, M3Color color, int lives);

bool IsAlwaysHidden(FlyingObjectKind kind);     // its picture never flies visibly
bool CanDamageNearby(M3DamageType damageType);  // a marble or ice bomb that it destroys hurts what stands beside

bool IsMulticellKind(M3ElementKind kind);
bool IsMulticellFillerKind(M3ElementKind kind);
bool IsGrowKind(M3ElementKind kind);

}  // namespace engine

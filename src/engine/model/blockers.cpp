/*
 * Carries the blockers of cells and pieces to and from their models. The base class handles what
 * they share, the layer and the lives, and each derived class adds its own kind. Config reads a
 * model and ToModel writes one, so a blocker configured from another's model has the same layer,
 * lives and kind.
 */
#include "engine/model/blockers.h"

namespace engine {

// Only the layer and the lives are set, so the kind held by a derived blocker stays until it is
// configured again.
void M3Blocker::Reset(M3BlockerKind layer) {
    blockerKind = layer;
    SetLives(0);
}

void M3Blocker::Config(const M3BlockerModel& model) {
    blockerKind = model.Target;
    lives = model.Lives;
}

// Fills just the shared part of a model that the derived class has made, which then adds its kind.
void M3Blocker::FillModel(M3BlockerModel& model) const {
    model.Target = blockerKind;
    model.Lives = lives;
}

// The base method must be named in full, because this Reset hides the one that takes a layer.
void M3CellBlocker::Reset() { M3Blocker::Reset(M3BlockerKind::kCell); }

void M3CellBlocker::Config(const M3CellBlockerModel& model) {
    M3Blocker::Config(model);
    cellBlockerKind = model.Kind;
}

M3CellBlockerModel M3CellBlocker::ToModel() const {
    M3CellBlockerModel model;
    FillModel(model);
    model.Kind = cellBlockerKind;
    return model;
}

void M3CellDynamicBlocker::Reset() { M3Blocker::Reset(M3BlockerKind::CellDynamic); }

void M3CellDynamicBlocker::Config(const M3CellDynamicBlockerModel& model) {
    M3Blocker::Config(model);
    kind = model.Kind;
}

M3CellDynamicBlockerModel M3CellDynamicBlocker::ToModel() const {
    M3CellDynamicBlockerModel model;
    FillModel(model);
    model.Kind = kind;
    return model;
}

void M3ElementBlocker::Reset() { M3Blocker::Reset(M3BlockerKind::kElement); }

void M3ElementBlocker::Config(const M3ElementBlockerModel& model) {
    M3Blocker::Config(model);
    elemBlockerKind = model.Kind;
}

M3ElementBlockerModel M3ElementBlocker::ToModel() const {
    M3ElementBlockerModel model;
    FillModel(model);
    model.Kind = elemBlockerKind;
    return model;
}

// The caller owns the new blocker. Only kind and lives are set here; the layer stays as
// construction leaves it.
std::unique_ptr<M3CellBlocker> MakeCellBlocker(M3CellBlockerKind kind, int lives) {
    auto blocker = std::make_unique<M3CellBlocker>();
    blocker->cellBlockerKind = kind;
    blocker->SetLives(lives);
    return blocker;
}

std::unique_ptr<M3ElementBlocker> MakeElementBlocker(M3ElementBlockerKind kind, int lives) {
    auto blocker = std::make_unique<M3ElementBlocker>();
    blocker->elemBlockerKind = kind;
    blocker->SetLives(lives);
    return blocker;
}

}  // namespace engine

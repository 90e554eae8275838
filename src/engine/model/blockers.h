#pragma once

#include <memory>

#include "engine/model/level_records.h"
#include "engine/model/lives_over_time.h"

namespace engine {

// What lies on a cell or holds a piece.
class M3Blocker : public LivesOverTime {
public:
    M3BlockerKind blockerKind = M3BlockerKind::kNone;  // its layer

protected:
    explicit M3Blocker(M3BlockerKind layer) : blockerKind(layer) {}
    // A copy has as many lives, but not the record of how many there were earlier in the turn.
    M3Blocker(const M3Blocker& source) : LivesOverTime(source.lives), blockerKind(source.blockerKind) {}
    void Reset(M3BlockerKind layer);
    void Config(const M3BlockerModel& model);
    void FillModel(M3BlockerModel& model) const;
};

class M3CellBlocker : public M3Blocker {
public:
    M3CellBlocker() : M3Blocker(M3BlockerKind::kCell) {}
    M3CellBlocker(const M3CellBlocker&) = default;
    void Reset();
    void Config(const M3CellBlockerModel& model);
    M3CellBlockerModel ToModel() const;

    M3CellBlockerKind cellBlockerKind = M3CellBlockerKind::None;
};

// A cover that moves: mist. Its lives are the number of the cloud that it belongs to.
class M3CellDynamicBlocker : public M3Blocker {
public:
    M3CellDynamicBlocker() : M3Blocker(M3BlockerKind::CellDynamic) {}
    M3CellDynamicBlocker(const M3CellDynamicBlocker&) = default;
    void Reset();
    void Config(const M3CellDynamicBlockerModel& model);
    M3CellDynamicBlockerModel ToModel() const;

    M3CellDynamicBlockerKind kind = M3CellDynamicBlockerKind::None;
};

class M3ElementBlocker : public M3Blocker {
public:
    M3ElementBlocker() : M3Blocker(M3BlockerKind::kElement) {}
    M3ElementBlocker(const M3ElementBlocker&) = default;
    void Reset();
    void Config(const M3ElementBlockerModel& model);
    M3ElementBlockerModel ToModel() const;

    M3ElementBlockerKind elemBlockerKind = M3ElementBlockerKind::kNone;
};

std::unique_ptr<M3CellBlocker> MakeCellBlocker(M3CellBlockerKind kind, int lives);
std::unique_ptr<M3ElementBlocker> MakeElementBlocker(M3ElementBlockerKind kind, int lives);

}  // namespace engine

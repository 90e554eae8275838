/*
 * Lets counting pieces run down their targets and takes the whole connected mold off the board
 * when one of them reaches zero. TakeTier finds the counting pieces and stores for each the group
 * it belongs to. TrackMoldsOnDelay lowers the targets, and RemoveGroupOf drops the counter from
 * both lists, clears the cells and reports the destruction.
 */
#include "engine/rules/pieces/molds.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/contains.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/destruction.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

constexpr double MoldTrackDelay = 0.25;
constexpr double MoldRemoveDelay = 0.25;

}  // namespace

void Molds::Reset(bool) {
    counterMolds.clear();
    molds.clear();
}

void Molds::TakeTier() {
    for (M3Element* element : rooms.board.Elements())
        if (auto* mold = dynamic_cast<M3MoldElem*>(element); mold && mold->isCounter) counterMolds.push_back(mold);
    for (M3MoldElem* counter : counterMolds) {
        M3MoldGroup group;
        for (M3MoldElem* piece : GetFullMoldFrom(*counter)) group.AddMold(piece);
        molds.emplace_back(counter, std::move(group));
    }
}

std::vector<M3MoldElem*> Molds::GetFullMoldFrom(M3MoldElem& element) const {
    std::vector<M3MoldElem*> full{&element};
    // The vector is both result and queue, and grows while it is walked, hence the index instead
    // of iterators. Pieces already in it are not added again, which ends the walk when connections
    // form a ring.
    for (std::size_t next = 0; next < full.size(); ++next) {
        const M3MoldElem& piece = *full[next];
        for (const M3Direction direction : piece.connectDirections.directions) {
            auto* near = dynamic_cast<M3MoldElem*>(rooms.board.GetElementAt(piece.GetPosition() + direction));
            if (near && !Contains(full, near)) full.push_back(near);
        }
    }
    return full;
}

void Molds::TrackMoldsOnDelay(M3MoldKind kind, double delay, int count) {
    // Groups are removed after the loop, since RemoveGroupOf erases from counterMolds.
    std::vector<M3MoldElem*> satisfied;
    for (M3MoldElem* mold : counterMolds) {
        if (mold->targetKind != kind || mold->targetCount <= 0) continue;
        mold->targetCount = std::max(0, mold->targetCount - count);
        mold->flowDelay = delay + MoldTrackDelay;
        // The remaining count is captured now, so each update shows its own step even if more
        // things are counted before it plays.
        rooms.mainFlow.InsertCallback(mold->flowDelay, [this, mold, left = mold->targetCount] {
            rooms.visualizer.UpdateMoldCounter(*mold, left);
        });
        if (mold->targetCount == 0) satisfied.push_back(mold);
    }
    for (M3MoldElem* mold : satisfied) RemoveGroupOf(*mold);
}

void Molds::RemoveGroupOf(M3MoldElem& counter) {
    // The counter must still have its entry in molds, as the result is used without a test;
    // TakeTier creates both entries and this method removes both.
    const auto found = std::ranges::find(molds, &counter, &std::pair<M3MoldElem*, M3MoldGroup>::first);
    M3MoldGroup group = std::move(found->second);
    molds.erase(found);
    std::erase(counterMolds, &counter);

    // With a delay of 1.0 the counter is updated at 1.25 and the mold goes at 1.5.
    const double end = counter.flowDelay + MoldRemoveDelay;
    for (M3MoldElem* piece : group.elements) {
        const Position at = piece->GetPosition();
        if (rooms.board.GetElementAt(at) != piece) continue;  // went with another counting piece of the same mold
        rooms.destruction.TakeBlockerAlong(*piece, end);
        rooms.board.SetElementAt(at, nullptr);
        rooms.board.SetCellMinDelay(at, end);
    }
    rooms.visualizer.CreateDestroyAnimationForMoldGroup(group, end);
    // The destruction is reported once for the whole group, not per piece.
    M3Element& first = *group.elements.front();
    rooms.destruction.OnElementDestroy(first, M3DamageType::Default, first.GetPosition(), end);
}

bool Molds::IsMoldsCloseToComplete() const {
    return counterMolds.size() == 1 && counterMolds.front()->targetCount == 1;
}

}  // namespace engine

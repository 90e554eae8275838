#pragma once

#include <optional>

#include "tools/board/edited_tier.h"

namespace tools {

// Portals come in pairs: the first press places the entry, which waits for its exit.
class PortalDrawing {
public:
    explicit PortalDrawing(EditedTier& itsTier) : tier(itsTier) {}

    bool IsWaiting() const { return waiting.has_value(); }
    bool CreatePortalAt(Position at, engine::M3Direction direction);
    bool RemovePortalAt(Position at);  // or the entry that waits, wherever it is
    void RemoveCurEnterPortal();
    void RemoveAllAt(Position at);
    void JoinEnds(const engine::M3Conveyor& head, const engine::M3Conveyor& tail);  // by portals, the way the belt runs

private:
    EditedTier& tier;
    std::optional<engine::M3Portal> waiting;
};

}  // namespace tools

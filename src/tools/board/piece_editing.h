#pragma once

#include <functional>

#include "tools/board/edited_tier.h"
#include "tools/board/tool.h"

namespace tools {

// Pieces, and what holds them: what a tool may put where, and what becomes of what was there.
class PieceEditing {
public:
    explicit PieceEditing(EditedTier& itsTier) : tier(itsTier) {}

    bool CreateElementAt(Position at, const Tool& tool, bool justClicked);
    bool RemoveElementAt(Position at, const Tool& tool, bool noCheck = false);
    bool CreateElementBlockerAt(Position at, const Tool& tool);
    bool RemoveElementBlockerAt(Position at, const Tool& tool);

    // Pieces of four squares.
    bool TryAddMulticellObject(Position at, const Tool& tool);
    bool TryRemoveMulticellObject(Position at, const Tool& tool);

    void RemoveWhole(engine::M3Element& piece);  // with all that it is a part of

    std::function<bool(M3ElementKind)> isElementHasColor;  // under the rule that levels are played by

private:
    bool CanEditElementWithCursorAt(Position at, const Tool& tool, bool isCreate) const;
    bool ChangeMoldTarget(engine::M3MoldElem& mold, engine::M3MoldKind target);
    engine::M3AnyElementModel MakeElement(Position at, const Tool& tool);
    M3Color EnsureColor(const Tool& tool) const;
    bool CoverEmptySquare(Position at, const Tool& tool);
    bool ReplaceIced(engine::M3Element& piece, const Tool& tool);
    bool CanPlaceMultiCellAt(Position corner, bool onBelts) const;

    EditedTier& tier;
};

}  // namespace tools

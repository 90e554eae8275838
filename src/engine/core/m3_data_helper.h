#pragma once

#include <string>

#include "engine/model/board_entities.h"

namespace engine {

// Tables over kinds and colours that the engine, the presentation and the level editor share.
struct M3DataHelper {
    static bool KindIsBonus(M3ElementKind kind);               // springs, kites and lightnings
    static bool KindIsEvoBomb(M3ElementKind kind);             // of a size
    static bool ElemKindIsExplosiveBonus(M3ElementKind kind);  // either of them
    static bool IsElementGroup(M3ElementKind kind);
    static bool KindIsSelfBlocker(M3ElementKind kind);
    static bool IsElementTileable(const M3Element& element);
    static bool IsElementBlockerTilable(const M3ElementBlocker* blocker);
    static bool IsNeedColorTint(M3ElementKind kind, M3Color color);
    static double OffsetForTileDestroy(M3CellBlockerKind kind);
    static M3Color NextColorForMarbleTask(M3Color color, bool backward);

    static std::string ColorSuffix(M3Color color);
    static std::string BaseViewName(const M3Element& element);
    static std::string IcedViewName(const M3Element& element);  // the picture inside an ice cube
};

}  // namespace engine

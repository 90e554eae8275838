#pragma once

#include <string>

#include "engine/model/board_entities.h"
#include "platform/vector2.h"

namespace engine {

// Tables over kinds and colours that the engine, the presentation and the level editor share.
struct M3DataHelper {
    static bool KindIsBonus(M3ElementKind kind);               // springs, kites and lightnings
    static bool KindIsEvoBomb(M3ElementKind kind);             // of a known size
    static int EvoBombLevel(M3ElementKind bomb);               // 2, 3 or 4, and 1 for EvoBombRandom
    static bool ElemKindIsExplosiveBonus(M3ElementKind kind);  // a bonus or a bomb
    static bool KindIsLikeMarble(M3ElementKind kind) { return kind == M3ElementKind::Marble; }
    static bool IsElementGroup(M3ElementKind kind);
    static bool KindIsSelfBlocker(M3ElementKind kind);
    static bool IsElementTileable(const M3Element& element);
    static bool IsElementDamagableByNearby(const M3Element& element);
    static bool IsElementBlockerTilable(const M3ElementBlocker* blocker);
    static bool IsNeedColorTint(M3ElementKind kind, M3Color color);
    static double OffsetForTileDestroy(M3CellBlockerKind kind);
    static platform::Vector2 OffsetForBoosterShovelVisualAndElem(const M3Element&) { return {}; }
    static double OffsetForBonusPreappear(const M3Element&) { return 0.3; }
    static platform::Vector2 AdditionalScaleForElem(const M3Element& element);  // no two boxes look the same
    static M3Color NextColorForMarbleTask(M3Color color, bool backward);

    static std::string ColorSuffix(M3Color color);
    static std::string BaseViewName(const M3Element& element);
    static std::string IcedViewName(const M3Element& element);  // the piece's picture in the ice that holds it
    static const char* FindIcedView(const M3Element& element);  // likewise; none when there is none
};

}  // namespace engine

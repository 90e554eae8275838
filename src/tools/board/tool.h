#pragma once

#include "engine/model/vocabulary.h"

namespace tools {

using engine::M3Color;
using engine::M3Direction;
using engine::M3ElementKind;
using platform::NameOf;

NAMED_ENUM(PaletteItemKind, kNone = 0, Cell = 1, Element = 2, Blocker = 3, Spawner = 4, Wall = 5, Portal = 6, Exit = 7,
           Topaz = 8, Tetris = 9, Gravity = 10, Conveyor = 13, KeysBunchSpawnIgnoreCell = 14);

// What is drawn with: the kind of thing, and everything that can be chosen about it.
struct Tool {
    bool IsElement(M3ElementKind wanted) const { return kind == PaletteItemKind::Element && elemKind == wanted; }
    bool IsElementBlocker(engine::M3ElementBlockerKind wanted) const {
        return kind == PaletteItemKind::Blocker && blockerKind == engine::M3BlockerKind::kElement &&
               elemBlockerKind == wanted;
    }
    bool IsMist() const {
        return kind == PaletteItemKind::Blocker && blockerKind == engine::M3BlockerKind::CellDynamic &&
               cellDynamicBlockerKind == engine::M3CellDynamicBlockerKind::Mist;
    }
    int Lives() const { return IsElement(M3ElementKind::Cupcake) ? curLevel - 1 : curLevel; }  // of what it draws
    engine::M3MoldKind CursorMoldKind() const;  // what a mold asks for that is clicked with it

    // Each goes round at its ends, except for the number of a mist's cloud.
    void ChangeLevelTo(int level);
    void ChangeTimerTo(int value);
    void ChangeTopazTo(int level);
    void ChangeIcedElem(bool isNext);
    void ChangePortalDirection(bool isNext);
    void ChangeRocketDirection(bool isNext);

    PaletteItemKind kind = PaletteItemKind::kNone;
    M3ElementKind elemKind = M3ElementKind::None;
    M3Color elemColor = M3Color::None;
    engine::M3BlockerKind blockerKind = engine::M3BlockerKind::kNone;
    engine::M3CellBlockerKind cellBlockerKind = engine::M3CellBlockerKind::None;
    engine::M3ElementBlockerKind elemBlockerKind = engine::M3ElementBlockerKind::kNone;
    engine::M3CellDynamicBlockerKind cellDynamicBlockerKind = engine::M3CellDynamicBlockerKind::None;

    int curLevel = 1;  // lives or strength; of mist the number of its cloud
    int maxLives = 1;
    bool isDestroyableWall = false;
    int timerValue = 0;
    int minTimerValue = 1;
    int maxTimerValue = 1;
    int timerStep = 1;
    int rocketTaskAmount = 1;
    M3Direction rocketDirection = M3Direction::Up;
    int spawnerLevel = 0;
    int topazLevel = 1;  // one of the nine sizes of plates
    int topazWidth = 1;
    int topazHeight = 1;
    bool springIsHor = false;
    engine::M3IcedElement icedElem = engine::M3IcedElement::None;
    M3Direction currentPortalDirection = M3Direction::None;
};

}  // namespace tools

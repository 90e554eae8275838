#pragma once

#include <string>
#include <vector>

#include "engine/model/vocabulary.h"
#include "engine/ports/match_tutorials_base.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"
#include "platform/vector2.h"

namespace meta {

NAMED_ENUM(TutorialKind, BoosterTutorial = 0, ElementTutorial = 1, UITutorial = 2);
NAMED_ENUM(TutorialBubblePosition, Top = 0, Bottom = 1);

// One step: what is said, what is lit up, and what the player may do meanwhile.
struct TierTutorial {
    TutorialKind tutorialKind = TutorialKind::BoosterTutorial;
    int step = -1;  // after so many moves; -1 is at the first chance
    platform::TextKey tutorialText;
    TutorialBubblePosition textPosition = TutorialBubblePosition::Top;
    double delay = 0;         // of a step about the screen
    bool needToClick = true;  // a finger shows the piece to tap, if there is one

    std::vector<platform::Vector2> clickableElements;  // columns and rows of the pieces that may start the turn
    bool clickByKind = false;                          // in their place any piece of elementKind
    bool highlightByKind = false;
    engine::M3ElementKind elementKind = engine::M3ElementKind::None;
    engine::M3ElementBlockerKind blockerKind = engine::M3ElementBlockerKind::kNone;
    engine::M3CellBlockerKind cellBlockerKind = engine::M3CellBlockerKind::None;
    int elementsCountForHighlight = -1;  // no limit

    platform::ObjectName uiElementName;                                 // what is lit up on the screen
    engine::M3BoosterKind boosterKind = engine::M3BoosterKind::Shovel;  // free until the next step
};

struct TutorialSequence {
    std::vector<TierTutorial> Tutorials;
};

struct Tutorial {
    platform::OrderedMap<int, TutorialSequence> Tier;
    engine::M3BoosterKind boosterKind = engine::M3BoosterKind::None;  // given with each tier
    int amount = 0;
};

// What the levels teach, by their indexes. It stands in content/settings/tutorials_collection.json.
struct TutorialsCollection {
    static const TutorialsCollection& Instance();

    platform::OrderedMap<int, Tutorial> Turorials;
};

}  // namespace meta

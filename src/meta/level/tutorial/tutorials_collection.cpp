/*
 * Ties the tutorials' structs to the keys of their JSON and hands out the one shared collection.
 * The data nests from the outside in: the collection maps a level's index to a Tutorial, its Tier
 * maps a number to a sequence, and a sequence lists the steps. Callers enter through Instance(),
 * which goes through Settings to SharedSettings. The specialisations come first because C++ wants
 * them declared before any use that would instantiate them.
 */
#include "meta/level/tutorial/tutorials_collection.h"

#include "platform/shared_settings.h"

namespace platform {

using namespace meta;

// The strings are the format of the content, the pointers the code's side of it: a member can be
// renamed freely as long as its string stays.
template <>
constexpr auto JsonMembers<TierTutorial> =
    std::tuple{JsonMember{"tutorialKind", &TierTutorial::tutorialKind},
               JsonMember{"step", &TierTutorial::step},
               JsonMember{"tutorialText", &TierTutorial::tutorialText},
               JsonMember{"textPosition", &TierTutorial::textPosition},
               JsonMember{"delay", &TierTutorial::delay},
               JsonMember{"needToClick", &TierTutorial::needToClick},
               JsonMember{"clickableElements", &TierTutorial::clickableElements},
               JsonMember{"clickByKind", &TierTutorial::clickByKind},
               JsonMember{"highlightByKind", &TierTutorial::highlightByKind},
               JsonMember{"elementKind", &TierTutorial::elementKind},
               JsonMember{"blockerKind", &TierTutorial::blockerKind},
               JsonMember{"cellBlockerKind", &TierTutorial::cellBlockerKind},
               JsonMember{"elementsCountForHighlight", &TierTutorial::elementsCountForHighlight},
               JsonMember{"uiElementName", &TierTutorial::uiElementName},
               JsonMember{"boosterKind", &TierTutorial::boosterKind}};

template <>
constexpr auto JsonMembers<TutorialSequence> = std::tuple{JsonMember{"Tutorials", &TutorialSequence::Tutorials}};

template <>
constexpr auto JsonMembers<Tutorial> =
    std::tuple{JsonMember{"Tier", &Tutorial::Tier}, JsonMember{"boosterKind", &Tutorial::boosterKind},
               JsonMember{"amount", &Tutorial::amount}};

template <>
constexpr auto JsonMembers<TutorialsCollection> = std::tuple{JsonMember{"Turorials", &TutorialsCollection::Turorials}};

template <>
TutorialsCollection& Settings<TutorialsCollection>() {
    return SharedSettings<TutorialsCollection, "tutorials_collection">();
}

}  // namespace platform

namespace meta {

const TutorialsCollection& TutorialsCollection::Instance() { return platform::Settings<TutorialsCollection>(); }

}  // namespace meta

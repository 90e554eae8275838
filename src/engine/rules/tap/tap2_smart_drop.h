#pragma once

#include <set>

#include "engine/rules/tap/group_labels.h"

namespace engine {

struct RuleRooms;

// How likely a new piece takes the colour of one below or beside it. A tier may set its own.
struct SmartDropSettings {
    bool generationAtStart = false;  // keeps large groups from growing further before the first move
    double complimentDown = 0.5;
    double complimentSideSingle = 0.5;
    double complimentSideAny = 0.5;
};

// Chooses the colours of open pieces, which have none yet, so that drops tend to form groups instead of lone marbles.
class Tap2SmartDrop {
public:
    Tap2SmartDrop(RuleRooms& allRooms, GroupLabels& labels) : rooms(allRooms), groups(labels) {}

    void Initialize();
    void OnElementsChanged() { usedComplimentaryElements.clear(); }
    M3Color GenerateColorOnLevelStart(M3Element& element);
    M3Color GenerateColorForElement(M3Element& element);  // may colour other open pieces, too

private:
    M3Element* FindPartner(const M3Element& element);
    M3Element* FindComplimetaryDown(const M3Cell& origin);
    M3Element* FindComplimentarySide(const M3Cell& origin, bool findSingle);
    bool IsElementSingle(const M3Element& element) const;

    RuleRooms& rooms;
    GroupLabels& groups;
    SmartDropSettings settings;
    std::set<const M3Element*> usedComplimentaryElements;
    std::size_t maxAreaSize = 0;
};

}  // namespace engine

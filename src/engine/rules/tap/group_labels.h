#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// A node of a set of cells that belong together.
struct Label {
    explicit Label(int name) : Name(name), Root(this) {}
    Label(const Label&) = delete;

    Label* GetRoot();
    void Join(Label& other);  // both are roots

    int Name;
    Label* Root;
    int Rank = 0;
};

// Finds the board's groups: marbles of one colour that touch, and bonuses of any kind that touch.
class GroupLabels {
public:
    explicit GroupLabels(RuleRooms& allRooms) : rooms(allRooms) {}

    void Initialize(int rows, int columns);
    void Clear();
    void RefreshAreas();
    const std::vector<M3Element*>& GetConnectedElements(const M3Element& element) const;  // empty for one in no group
    std::string ToString() const;

    static bool CanMatch(const std::vector<M3Element*>& group);  // a tap would match it

    const std::map<int, std::vector<M3Element*>>& Areas() const { return areas; }

private:
    bool CanLabel(const M3Element* element) const;
    static bool CanConnect(const M3Element* element, const M3Element& sample);
    Label* LabelAt(Position at) const;
    void AssignLabels();
    void AggregateLabels();

    RuleRooms& rooms;
    std::map<int, std::vector<M3Element*>> areas;  // by Label::Name; groups that are gone leave empty lists
    int height = 0;
    int width = 0;
    std::vector<Label*> labels;  // row by row
    std::deque<Label> nodes;     // stay where they are while more are made
};

}  // namespace engine

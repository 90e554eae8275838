/*
 * Splits the board into groups of connected pieces, marbles by colour and bonuses of whatever kind
 * together. RefreshAreas clears the old result, labels the cells in one scan and joins labels that
 * turn out to touch, then collects the pieces under the name of their root label. Lookups go from
 * a cell to its label, from there to the root and on to the group, so they show the board as it
 * was at the last refresh.
 */
#include "engine/rules/tap/group_labels.h"

#include <algorithm>
#include <array>

#include <fmt/core.h>

#include "engine/board/board.h"
#include "engine/rules/damage.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/swap/swap_enum_extensions.h"

namespace engine {
namespace {

constexpr std::size_t MinMatchElements = 2;

}  // namespace

// A root points to itself, which ends the walk. The result is stored in this label, so the next
// walk from here is short.
Label* Label::GetRoot() {
    Label* root = Root;
    while (root->Root != root) root = root->Root;
    return Root = root;
}

// Both labels must be roots, or the link to the old group would be overwritten and lost. The lower
// rank goes below the higher, which keeps the chains short; on a tie the other becomes the root
// and its rank grows.
void Label::Join(Label& other) {
    if (other.Rank < Rank) {
        other.Root = this;
        return;
    }
    Root = &other;
    if (Rank == other.Rank) ++other.Rank;
}

void GroupLabels::Initialize(int rows, int columns) {
    height = rows;
    width = columns;
    labels.assign(static_cast<std::size_t>(rows * columns), nullptr);
    areas.clear();
}

void GroupLabels::Clear() {
    std::ranges::fill(labels, nullptr);
    nodes.clear();
    // The names stay in the map with empty groups, so a name that is not used again yields an
    // empty list.
    for (auto& [name, group] : areas) group.clear();
}

void GroupLabels::RefreshAreas() {
    Clear();
    AssignLabels();
    AggregateLabels();
}

bool GroupLabels::CanLabel(const M3Element* element) const {
    if (!element || (element->blocker && !IsHeld(*element)) || !rooms.damage.CanDamageElement(element)) return false;
    // This relies on the order of the colours: only those after Random are real ones that can form
    // a group.
    if (element->kind == M3ElementKind::Marble) return element->color > M3Color::Random;
    return SwapEnumExtensions::IsBonus(element->kind) && !element->blocker;
}

bool GroupLabels::CanConnect(const M3Element* element, const M3Element& sample) {
    if (!element || (element->blocker && !IsHeld(*element))) return false;
    if (element->kind == M3ElementKind::Marble && sample.kind == M3ElementKind::Marble)
        return element->color == sample.color;
    return SwapEnumExtensions::IsBonus(element->kind) && SwapEnumExtensions::IsBonus(sample.kind);
}

bool GroupLabels::CanMatch(const std::vector<M3Element*>& group) {
    // An empty group ends here as well, since all_of is true for it, so front below always has a
    // piece.
    if (std::ranges::all_of(group, [](const M3Element* element) { return IsHeld(*element); })) return false;
    return group.size() >= MinMatchElements || SwapEnumExtensions::IsBonus(group.front()->kind);
}

Label* GroupLabels::LabelAt(Position at) const {
    if (at.Row < 0 || at.Row >= height || at.Column < 0 || at.Column >= width) return nullptr;
    return labels[static_cast<std::size_t>(at.Column + at.Row * width)];
}

// Take rows R B R and R R R. The first row gets names 1, 2 and 3; the last cell sees 1 on its left
// and 3 above, takes 1 and joins the two, which leaves one group of five and B alone.
void GroupLabels::AssignLabels() {
    for (const Position at : rooms.board.EnumerateCoordinates()) {
        M3Element* element = rooms.board.GetElementAt(at);
        if (!CanLabel(element)) continue;
        // The scan goes forward, so only the neighbours to the left and above can have labels by now.
        Label* chosen = nullptr;
        std::array<Label*, 2> found{};
        for (std::size_t i = 0; i < found.size(); ++i) {
            const Position side = at + (i == 0 ? Position::Left : Position::Up);
            Label* label = LabelAt(side);
            if (!label || !CanConnect(rooms.board.GetElementAt(side), *element)) continue;
            found[i] = label->GetRoot();
            if (!chosen || found[i]->Name < chosen->Name) chosen = found[i];
        }
        if (!chosen) {
            const int name = static_cast<int>(nodes.size()) + 1;
            // Cells and labels keep pointers to the nodes, so the container must not move them as
            // it grows. Names start at 1, which leaves 0 for no label in ToString.
            chosen = &nodes.emplace_back(name);
        }
        for (Label* label : found)
            if (label && label->GetRoot() != chosen->GetRoot()) label->GetRoot()->Join(*chosen->GetRoot());
        labels[static_cast<std::size_t>(at.Column + at.Row * width)] = chosen;
    }
}

// This needs a scan of its own, because a root is final only when the last cell has been labelled.
void GroupLabels::AggregateLabels() {
    for (const Position at : rooms.board.EnumerateCoordinates())
        if (Label* label = LabelAt(at)) areas[label->GetRoot()->Name].push_back(rooms.board.GetElementAt(at));
}

// The reference leads to the stored group, whose content changes with the next refresh; copy it to
// keep it longer. A piece without a label gets the shared empty list.
const std::vector<M3Element*>& GroupLabels::GetConnectedElements(const M3Element& element) const {
    static const std::vector<M3Element*> none;
    Label* label = LabelAt(element.GetPosition());
    const auto group = label ? areas.find(label->GetRoot()->Name) : areas.end();
    return group == areas.end() ? none : group->second;
}

std::string GroupLabels::ToString() const {
    const auto nameAt = [this](int row, int column) {
        Label* label = LabelAt({row, column});
        return label ? label->GetRoot()->Name : 0;
    };
    int largest = 0;
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) largest = std::max(largest, nameAt(row, column));
    // The largest name sets the width of the columns: with 12 each number takes two places.
    const std::size_t digits = fmt::formatted_size("{}", largest);
    std::string text;
    for (int row = 0; row < height; ++row) {
        for (int column = 0; column < width; ++column) text += fmt::format("{:>{}} ", nameAt(row, column), digits);
        text += '\n';
    }
    return text;
}

}  // namespace engine

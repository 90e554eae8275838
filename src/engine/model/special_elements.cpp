/*
 * Resets, loads, saves and copies the pieces that carry data of their own. Loading and saving go
 * in two steps: M3Element::Config or FillModel handles the shared fields, then the class's own are
 * added. Pieces whose copy constructor is deleted are copied by making a fresh one and configuring
 * it from the source. A heart owns the squares of its path and its second half, and a separate
 * pass works out the shape of each square from its neighbours. The cupcake and mold groups only
 * point at pieces.
 */
#include "engine/model/special_elements.h"

#include <algorithm>
#include <optional>

#include "engine/model/contains.h"

namespace engine {
namespace {

using Alignment = M3WallLikeAlignment;

// How far a hit is put off when its time is taken, in the unit of the delays.
constexpr double HitSpacing = 0.01;

// Names a square by the side the path comes in from and the side it leaves by. Neighbours that
// share a row or a column make a straight piece; otherwise the square is a corner. With before (2,
// 1), at (2, 2) and after (3, 2), the path comes along row 2 from the left and goes down:
// LeftToDown. Empty when a corner shares neither row nor column with the square before.
std::optional<Alignment> AlignmentBetween(Position before, Position at, Position after) {
    if (before.Row == after.Row) return after.Column < before.Column ? Alignment::RightToLeft : Alignment::LeftToRight;
    if (before.Column == after.Column) return after.Row < before.Row ? Alignment::DownToUp : Alignment::UpToDown;
    if (at.Row == before.Row) {
        const bool goesDown = at.Row < after.Row;
        if (before.Column < after.Column) return goesDown ? Alignment::LeftToDown : Alignment::LeftToUp;
        return goesDown ? Alignment::RightToDown : Alignment::RightToUp;
    }
    // Here the path came in vertically and leaves sideways: (1, 2), (2, 2), (2, 3) gives
    // UpToRight.
    if (at.Column == before.Column) {
        const bool comesFromAbove = before.Row < after.Row;
        if (at.Column < after.Column) return comesFromAbove ? Alignment::UpToRight : Alignment::DownToRight;
        return comesFromAbove ? Alignment::UpToLeft : Alignment::DownToLeft;
    }
    return std::nullopt;
}

// The path stops in the centre of its last square, so only the way in counts: (2, 1) to (2, 2)
// gives LeftToCenter.
std::optional<Alignment> AlignmentAtEnd(Position before, Position at) {
    if (at.Row == before.Row) return at.Column < before.Column ? Alignment::RightToCenter : Alignment::LeftToCenter;
    if (at.Column == before.Column) return at.Row < before.Row ? Alignment::DownToCenter : Alignment::UpToCenter;
    return std::nullopt;
}

// The mirror of the end, where only the way out counts: (2, 2) to (2, 3) gives CenterToRight.
std::optional<Alignment> AlignmentAtStart(Position at, Position after) {
    if (at.Row == after.Row) return at.Column < after.Column ? Alignment::CenterToRight : Alignment::CenterToLeft;
    if (at.Column == after.Column) return at.Row < after.Row ? Alignment::CenterToDown : Alignment::CenterToUp;
    return std::nullopt;
}

}  // namespace

// Overrides in derived classes call this one and not M3Element::Reset, or the kind could be lost.
void M3AdvancedElement::Reset() {
    const M3ElementKind own = kind;
    M3Element::Reset();
    kind = own;
}

M3RocketElement::M3RocketElement(int id, int taskAmount, M3Direction flight) : M3RocketElement() {
    rocketId = id;
    rocketTaskAmount = taskAmount;
    direction = flight;
}

void M3RocketElement::Reset() {
    M3AdvancedElement::Reset();
    rocketId = 0;
    direction = M3Direction::None;
    rocketTaskAmount = 0;
}

M3AnyElementModel M3RocketElement::ToModel() const {
    M3RocketElementModel model;
    FillModel(model);
    // These must come after FillModel, which may have set them from the piece.
    model.DestroyColor = M3Color::None;
    model.TimerValue = 0;
    model.Blocker.reset();
    return model;
}

void M3SpringElement::Reset() {
    M3AdvancedElement::Reset();
    isHor = false;
}

void M3SpringElement::Config(const M3SpringElementModel& model) {
    M3Element::Config(model);
    isHor = model.IsHorizontal;
}

M3AnyElementModel M3SpringElement::ToModel() const {
    M3SpringElementModel model;
    FillModel(model);
    model.IsHorizontal = isHor;
    return model;
}

std::unique_ptr<M3Element> M3SpringElement::Copy() const { return std::make_unique<M3SpringElement>(*this); }

M3HeartsElem::M3HeartsElem() : M3AdvancedElement(M3ElementKind::Heart) { MakePair(Position::Invalid); }

// Puts a new second half in place. The old one stays in made, so a pointer to it held elsewhere is
// good for as long as the heart lives.
void M3HeartsElem::MakePair(Position at) {
    auto pair = std::make_unique<M3HeartPair>(this);
    pair->row = at.Row;
    pair->col = at.Column;
    // Taken before the move below, which leaves pair empty.
    _pair = pair.get();
    made.push_back(std::move(pair));
}

// Builds new squares that point back at this heart. wayPoints only lists them in order while made
// owns them, so clearing the list frees nothing. Alignments have to be worked out again with
// CalcHeartWayAlignment.
void M3HeartsElem::SetWay(const std::vector<Position>& way) {
    wayPoints.clear();
    for (const Position at : way) {
        auto line = std::make_unique<M3HeartsLine>(at.Row, at.Column);
        line->main = this;
        wayPoints.push_back(line.get());
        made.push_back(std::move(line));
    }
}

// Rebuilds the path from positions, so that this heart points at squares of its own and not at
// those of the source. Pending hits are not taken over.
void M3HeartsElem::ConfigHearts(const M3HeartsElem& source) {
    M3Element::Config(source);
    std::vector<Position> way;
    for (const M3HeartsLine* line : source.wayPoints) way.push_back(line->GetPosition());
    SetWay(way);
    // The source's half may no longer stand on the last square, so its own place is used.
    MakePair(source._pair ? source._pair->GetPosition() : Position::Invalid);
}

void M3HeartsElem::Config(const M3HeartsElementModel& model) {
    M3Element::Config(model);
    std::vector<Position> way;
    for (const M3EntityModel& line : model.Lines) way.push_back({line.Row, line.Column});
    SetWay(way);
    // The record lists only the path, so the second half starts on its last square. With an empty
    // path the half made earlier stays.
    if (!way.empty()) MakePair(way.back());
}

M3AnyElementModel M3HeartsElem::ToModel() const {
    M3HeartsElementModel model;
    FillModel(model);
    for (const M3HeartsLine* line : wayPoints) model.Lines.push_back({line->row, line->col});
    return model;
}

std::unique_ptr<M3Element> M3HeartsElem::Copy() const {
    auto copy = std::make_unique<M3HeartsElem>();
    copy->ConfigHearts(*this);
    return copy;
}

// A single square has neither a way in nor a way out, so its alignment is left alone.
void M3HeartsElem::CalcHeartWayAlignment() {
    if (wayPoints.size() < 2) return;
    for (int i = 0; i < static_cast<int>(wayPoints.size()); ++i) CalcAlignmentForLineAt(i);
}

// An index outside the path does nothing. When the squares do not line up, the old alignment
// stays.
void M3HeartsElem::CalcAlignmentForLineAt(int index) {
    const auto lineAt = [this](int i) -> M3HeartsLine* {
        return i >= 0 && i < static_cast<int>(wayPoints.size()) ? wayPoints[static_cast<std::size_t>(i)] : nullptr;
    };
    M3HeartsLine* line = lineAt(index);
    if (!line) return;
    const M3HeartsLine* before = lineAt(index - 1);
    const M3HeartsLine* after = lineAt(index + 1);
    const Position at = line->GetPosition();
    std::optional<Alignment> found;
    if (before && after)
        found = AlignmentBetween(before->GetPosition(), at, after->GetPosition());
    else if (before)
        found = AlignmentAtEnd(before->GetPosition(), at);
    else if (after)
        found = AlignmentAtStart(at, after->GetPosition());
    if (found) line->alignment = *found;
}

void M3HeartsElem::AddDamage(double delay, bool isHead) {
    auto place = delayedDamage.begin();
    for (; place != delayedDamage.end() && place->delay <= delay; ++place)
        if (place->delay == delay) delay += HitSpacing;
    delayedDamage.insert(place, M3HeartDelayedDamage(delay, isHead));
}

void M3CupcakeElem::ConfigCupcake(const M3CupcakeElem& source) {
    M3Element::Config(source);
    connectDirections = source.connectDirections;
}

void M3CupcakeElem::Config(const M3CupcakeElementModel& model) {
    M3Element::Config(model);
    connectDirections.Config(model.Connections);
}

M3AnyElementModel M3CupcakeElem::ToModel() const {
    M3CupcakeElementModel model;
    FillModel(model);
    model.Connections = connectDirections.ToModel();
    return model;
}

std::unique_ptr<M3Element> M3CupcakeElem::Copy() const {
    auto copy = std::make_unique<M3CupcakeElem>();
    copy->ConfigCupcake(*this);
    return copy;
}

// Without this override, a copy would come out as a plain M3CupcakeElem.
std::unique_ptr<M3Element> MatchAroundElement::Copy() const { return std::make_unique<MatchAroundElement>(*this); }

void M3MoldElem::Reset() {
    M3AdvancedElement::Reset();
    connectDirections = {};
    // The empty member is -1 here; 0 would ask for Cat.
    targetKind = M3MoldKind::None;
    targetCount = 0;
    isCounter = false;
}

// Names the mold's own fields one by one, as Reset, Config and ToModel do. A new field has to go
// into all four, or it gets lost in a copy or a saved level.
void M3MoldElem::ConfigMold(const M3MoldElem& source) {
    M3Element::Config(source);
    connectDirections = source.connectDirections;
    targetKind = source.targetKind;
    targetCount = source.targetCount;
    isCounter = source.isCounter;
}

void M3MoldElem::Config(const M3MoldElementModel& model) {
    M3Element::Config(model);
    connectDirections.Config(model.Connections);
    targetKind = model.MoldKind;
    targetCount = model.Count;
    isCounter = model.IsCounter;
}

M3AnyElementModel M3MoldElem::ToModel() const {
    M3MoldElementModel model;
    FillModel(model);
    model.Connections = connectDirections.ToModel();
    model.MoldKind = targetKind;
    model.Count = targetCount;
    model.IsCounter = isCounter;
    return model;
}

std::unique_ptr<M3Element> M3MoldElem::Copy() const {
    auto copy = std::make_unique<M3MoldElem>();
    copy->ConfigMold(*this);
    return copy;
}

// Goes through AddCupcake, so a piece listed twice is held once. The group does not own its
// pieces, which must outlive its use of them.
M3CupcakeGroup::M3CupcakeGroup(const std::vector<M3CupcakeElem*>& pieces) {
    for (M3CupcakeElem* piece : pieces) AddCupcake(piece);
}

void M3CupcakeGroup::AddCupcake(M3CupcakeElem* piece) { AddOnce(elements, piece); }

bool M3CupcakeGroup::ContainsCupcake(const M3CupcakeElem* piece) const { return Contains(elements, piece); }

M3MoldGroup::M3MoldGroup(const std::vector<M3MoldElem*>& pieces) {
    for (M3MoldElem* piece : pieces) AddMold(piece);
}

void M3MoldGroup::AddMold(M3MoldElem* piece) { AddOnce(elements, piece); }

bool M3MoldGroup::ContainsMold(const M3MoldElem* piece) const { return Contains(elements, piece); }

void MatchAroundWholeElement::Config(const M3MatchAroundWholeModel& model) {
    M3Element::Config(model);
    // Fillers are relative to the piece's own cell, so they hold wherever it stands.
    Fillers = model.Fillers;
}

M3AnyElementModel MatchAroundWholeElement::ToModel() const {
    M3MatchAroundWholeModel model;
    FillModel(model);
    model.Fillers = Fillers;
    return model;
}

std::unique_ptr<M3Element> MatchAroundWholeElement::Copy() const {
    return std::make_unique<MatchAroundWholeElement>(*this);
}

// The damaged flag is not part of the record: neither this nor ToModel touches it.
void BonusMatchAroundElement::Config(const M3BonusMatchAroundModel& model) {
    M3Element::Config(model);
    Fillers = model.Fillers;
}

M3AnyElementModel BonusMatchAroundElement::ToModel() const {
    M3BonusMatchAroundModel model;
    FillModel(model);
    model.Fillers = Fillers;
    return model;
}

// The copy constructor passes on only the base part, so damaged is false in the copy.
std::unique_ptr<M3Element> BonusMatchAroundElement::Copy() const {
    return std::make_unique<BonusMatchAroundElement>(*this);
}

}  // namespace engine

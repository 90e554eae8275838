/*
 * Turns level records into live board objects and back, and copies or clears those objects. Config
 * reads a record and ToModel writes one; in both, the entities leave row and column to M3Entity.
 * Cells and pieces own their blockers, so a copy gets blockers of its own, while the ends of a
 * portal are tied by raw pointers that a copy leaves empty. The questions near the end judge a
 * piece by its kind, colour and blocker.
 */
#include "engine/model/board_entities.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/model/contains.h"

namespace engine {
namespace {

// Gives false both for no piece and for a piece without a blocker, so the callers need no null
// checks of their own.
bool IsHeldBy(const M3Element* element, M3ElementBlockerKind kind) {
    return element && element->blocker && element->blocker->elemBlockerKind == kind;
}

// Makes a second object, so that two owners never share a blocker. An empty pointer stays empty.
template <typename Made, typename Source>
std::unique_ptr<Made> CopyOf(const std::unique_ptr<Source>& source) {
    return source ? std::make_unique<Made>(*source) : nullptr;
}

// A missing record gives an empty pointer, and assigning that also drops whatever the owner held
// before. Otherwise a new object is configured, so what its Config does not set keeps the default.
template <typename Made, typename Model>
auto MakeFrom(const std::optional<Model>& model) {
    auto made = model ? std::make_unique<Made>() : nullptr;
    if (made) made->Config(*model);
    return made;
}

}  // namespace

// Counts from 0 through the whole run, across all classes of entity. A copy draws a new number
// too, because the copy constructor of M3Entity passes on row and col alone.
int M3Entity::NextNumber() {
    static int last = 0;
    return last++;
}

void M3Entity::Reset() {
    row = col = -1;
    flowDelay = 0;
}

// Sets the place and nothing else; flowDelay and number keep their values.
void M3Entity::Config(const M3EntityModel& model) {
    row = model.Row;
    col = model.Column;
}

void M3Entity::FillModel(M3EntityModel& model) const {
    model.Row = row;
    model.Column = col;
}

void M3Wall::Reset() {
    M3Entity::Reset();
    horizontal = isDestroyable = false;
    lives = 1;
}

void M3Wall::Config(const M3WallModel& model) {
    M3Entity::Config(model);
    horizontal = model.IsHorizontal;
    isDestroyable = model.IsDestroyable;
    lives = model.Lives;
}

M3WallModel M3Wall::ToModel() const {
    M3WallModel model;
    FillModel(model);
    model.IsHorizontal = horizontal;
    model.IsDestroyable = isDestroyable;
    model.Lives = lives;
    return model;
}

void M3Topaz::Reset() {
    M3Entity::Reset();
    width = height = 1;
}

void M3Topaz::Config(const M3TopazModel& model) {
    M3Entity::Config(model);
    width = model.Width;
    height = model.Height;
}

M3TopazModel M3Topaz::ToModel() const {
    M3TopazModel model;
    FillModel(model);
    model.Width = width;
    model.Height = height;
    return model;
}

void M3DirectionGroup::AddDirection(M3Direction direction) { AddOnce(directions, direction); }

void M3DirectionGroup::RemoveDirection(M3Direction direction) { std::erase(directions, direction); }

bool M3DirectionGroup::Contains(M3Direction direction) const {
    return std::ranges::find(directions, direction) != directions.end();
}

// Clears first, so that a second call replaces the directions instead of adding to them.
// AddDirection drops repeats: Up, Left, Up becomes Up, Left.
void M3DirectionGroup::Config(const M3DirectionGroupModel& model) {
    directions.clear();
    for (const M3Direction direction : model.Directions) AddDirection(direction);
}

void M3Conveyor::Reset() {
    M3Entity::Reset();
    direction = M3Direction::None;
    connectDirections.directions.clear();
    group = NoGroup;
}

// Leaves group as it is. ToModel does not write it either, so the number of the belt is not kept
// in the record.
void M3Conveyor::Config(const M3ConveyorModel& model) {
    M3Entity::Config(model);
    direction = model.Direction;
    connectDirections.Config(model.Connections);
}

M3ConveyorModel M3Conveyor::ToModel() const {
    M3ConveyorModel model;
    FillModel(model);
    model.Direction = direction;
    model.Connections = connectDirections.ToModel();
    return model;
}

// Stores bare pointers, so the tiles must outlive the group. A tile that is listed twice is added
// once.
M3ConveyorGroup::M3ConveyorGroup(const std::vector<M3Conveyor*>& tiles) {
    for (M3Conveyor* tile : tiles) AddConveyor(tile);
}

void M3ConveyorGroup::AddConveyor(M3Conveyor* conveyor) { AddOnce(conveyors, conveyor); }

// The pointers of the source lead to its own cell and its own pair, so they are not taken over.
// The four coordinates are, and they still tell which two cells belong together.
M3Portal::M3Portal(const M3Portal& source)
    : direction(source.direction), row(source.row), col(source.col), tRow(source.tRow), tCol(source.tCol) {}

void M3Portal::Reset() {
    cell = nullptr;
    pair = nullptr;
    isEnter = false;
    direction = M3Direction::None;
}

// Takes only the places of the two ends. The pointers, isEnter and direction must be set
// separately before ToModel can give a full record.
void M3Portal::Config(const M3PortalModel& model) {
    row = model.Row;
    col = model.Column;
    tRow = model.TargetRow;
    tCol = model.TargetColumn;
}

// Reads the places from the linked cells, not from row, col, tRow and tCol, so cell, pair and the
// cell of the pair must not be null. The entering direction comes from the end with isEnter,
// whichever of the two is asked.
M3PortalModel M3Portal::ToModel() const {
    M3PortalModel model;
    model.Row = cell->row;
    model.Column = cell->col;
    model.TargetRow = pair->cell->row;
    model.TargetColumn = pair->cell->col;
    model.EnterDirection = (isEnter ? this : pair)->direction;
    model.ExitDirection = (isEnter ? pair : this)->direction;
    return model;
}

M3Cell::M3Cell() : M3Cell(-1, -1) {}

M3Cell::M3Cell(int r, int c) : M3Entity(r, c) {}

// Starts as a fresh cell at the same place, so what is not listed here, such as isNoCell, aoeDelay
// and both portals, has its default value.
M3Cell::M3Cell(const M3Cell& source) : M3Cell(source.row, source.col) {
    dynamicBlocker = CopyOf<M3CellDynamicBlocker>(source.dynamicBlocker);
    blocker = CopyOf<M3CellBlocker>(source.blocker);
    // All cells over a plate point to the same one, so copying it in each would multiply it. Of a
    // 2 by 2 plate at row 3, column 4, only the cell (3, 4) makes a copy; (3, 5), (4, 4) and (4,
    // 5) come out with none.
    if (source.topaz && source.topaz->GetPosition() == GetPosition()) topaz = std::make_shared<M3Topaz>(*source.topaz);
    hasSpawner = source.hasSpawner;
    spawnerLevel = source.spawnerLevel;
    hasExit = source.hasExit;
    gravity = source.gravity;
    gravityOrder = source.gravityOrder;
}

void M3Cell::Reset() {
    M3Entity::Reset();
    dynamicBlocker = nullptr;
    blocker = nullptr;
    topaz = nullptr;
    isNoCell = false;
    aoeDelay = 0;
    hasSpawner = false;
    spawnerLevel = 0;
    hasExit = false;
    portalEnter = portalExit = nullptr;
    gravity = M3Direction::Down;
}

void M3Cell::Config(const M3CellModel& model) {
    M3Entity::Config(model);
    blocker = MakeFrom<M3CellBlocker>(model.Blocker);
    dynamicBlocker = MakeFrom<M3CellDynamicBlocker>(model.DynamicBlocker);
    topaz = MakeFrom<M3Topaz>(model.Topaz);
    hasSpawner = model.HasSpawner;
    // A record may ask for an advanced spawner without naming a level, and then gets level 1.
    // Level 2 stays 2 with or without the flag, and 0 without the flag stays 0.
    spawnerLevel = model.SpawnerLevel == 0 && model.IsSpawnerAdvanced ? 1 : model.SpawnerLevel;
    hasExit = model.HasExit;
    gravity = model.Gravity;
    gravityOrder = model.GravityOrder;
}

M3CellModel M3Cell::ToModel() const {
    M3CellModel model;
    FillModel(model);
    if (blocker) model.Blocker = blocker->ToModel();
    if (dynamicBlocker) model.DynamicBlocker = dynamicBlocker->ToModel();
    // The same test as in the copy constructor: the plate is written once, by its top-left cell.
    if (topaz && topaz->GetPosition() == GetPosition()) model.Topaz = topaz->ToModel();
    model.HasSpawner = hasSpawner;
    model.SpawnerLevel = spawnerLevel;
    model.HasExit = hasExit;
    model.Gravity = gravity;
    model.GravityOrder = gravityOrder;
    return model;
}

std::string M3Cell::ToString() const { return fmt::format("[{}, {}]", col, row); }

M3Element::M3Element(const M3Element& source) : M3Entity(source), LivesOverTime(source.lives) {
    Config(source);
    // The copy keeps the present number of lives but starts with an empty record of earlier ones.
    liveTimings.clear();
}

void M3Element::Reset() {
    M3Entity::Reset();
    kind = M3ElementKind::None;
    color = M3Color::None;
    timerValue = 0;
    selectionAvailableDelay = 0;
    justDropped = false;
    cellsDropped = cellsSlided = 0;
    lastDropDuration = 0;
    lastDropIsSlide = lastSlideIsLeft = false;
    animationGravity = M3Direction::Down;
    canWakeUp = true;
    blocker = nullptr;
    SetLives(1);
}

// Overwrites this piece with another but leaves flowDelay, justDropped, animationGravity,
// isPredefined and isHaveRoomObject alone. After the copy constructor these therefore have their
// defaults.
void M3Element::Config(const M3Element& source) {
    row = source.row;
    col = source.col;
    kind = source.kind;
    color = source.color;
    destroyColor = source.destroyColor;
    lives = source.lives;
    timerValue = source.timerValue;
    lastDropDuration = source.lastDropDuration;
    lastDropIsSlide = source.lastDropIsSlide;
    lastSlideIsLeft = source.lastSlideIsLeft;
    cellsDropped = source.cellsDropped;
    cellsSlided = source.cellsSlided;
    rocketId = source.rocketId;
    rocketTaskAmount = source.rocketTaskAmount;
    direction = source.direction;
    selectionAvailableDelay = source.selectionAvailableDelay;
    canWakeUp = source.canWakeUp;
    // Replaces the old blocker with a separate copy, or with none if the source has none. Later
    // hits on one piece's blocker do not touch the other's.
    blocker = CopyOf<M3ElementBlocker>(source.blocker);
}

void M3Element::Config(const M3ElementModel& model) {
    M3Entity::Config(model);
    kind = model.Kind;
    color = model.Color;
    destroyColor = model.DestroyColor;
    lives = model.Lives;
    timerValue = model.TimerValue;
    rocketId = model.rocketId;
    rocketTaskAmount = model.rocketTaskAmount;
    direction = model.direction;
    blocker = MakeFrom<M3ElementBlocker>(model.Blocker);
}

// Kept apart from ToModel so that a derived class can fill the common part of its own record with
// it.
void M3Element::FillModel(M3ElementModel& model) const {
    M3Entity::FillModel(model);
    model.Kind = kind;
    model.Color = color;
    model.DestroyColor = destroyColor;
    model.Lives = lives;
    model.TimerValue = timerValue;
    model.direction = direction;
    model.rocketId = rocketId;
    model.rocketTaskAmount = rocketTaskAmount;
    if (blocker) model.Blocker = blocker->ToModel();
}

M3AnyElementModel M3Element::ToModel() const {
    M3ElementModel model;
    FillModel(model);
    return model;
}

// Makes a plain M3Element whatever the class of this object, so a derived class has to override it
// to keep its own fields.
std::unique_ptr<M3Element> M3Element::Copy() const { return std::make_unique<M3Element>(*this); }

std::string M3Element::ToString() const { return fmt::format("[{}, {}] {}", col, row, NameOf(kind)); }

bool IsChained(const M3Element* element) { return IsHeldBy(element, M3ElementBlockerKind::Chain); }

bool IsBlockedByVine(const M3Element* element) { return IsHeldBy(element, M3ElementBlockerKind::Vine); }

bool IsHeld(const M3Element& element) { return IsChained(&element) || IsBlockedByVine(&element); }

bool IsInIce(const M3Element& element) { return IsHeldBy(&element, M3ElementBlockerKind::Ice); }

// Gold and Turn are the only blockers that let a marble move. One with a chain, a vine, ice or any
// other blocker stays, and so does every piece that is not a marble.
bool IsShufflable(const M3Element& element) {
    return element.kind == M3ElementKind::Marble &&
           (!element.blocker || IsHeldBy(&element, M3ElementBlockerKind::Gold) ||
            IsHeldBy(&element, M3ElementBlockerKind::Turn));
}

M3KeyBunchSpawnIgnoreModel M3KeysBunchSpawnIgnore::ToModel() const {
    M3KeyBunchSpawnIgnoreModel model;
    FillModel(model);
    return model;
}

// With the colours red and blue listed, a red piece and a chameleon pass and a green one does not.
// With an empty list all three pass.
bool M3Filter::IsElementMatchByColor(const M3Element& element) const {
    return limitColors.empty() || element.color == M3Color::Chameleon ||
           std::ranges::find(limitColors, element.color) != limitColors.end();
}

}  // namespace engine

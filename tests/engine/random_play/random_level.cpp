/*
 * Makes random levels of one or two tiers that are varied and yet mostly playable. MakeLevel hands
 * the caller's random source to a LevelMaker, whose MakeTier fills one tier in steps: cells,
 * spawners, belt, portal, covers, walls, pieces and finally goals. The steps share the tier, the
 * gravity and a grid of taken places, and later ones build on earlier ones, so their order can't
 * be changed freely. Steps that find no room for their thing leave it out instead of trying again.
 */
#include "random_level.h"

#include <algorithm>
#include <array>
#include <span>

#include "engine/model/contains.h"
#include "engine/model/directions.h"
#include "engine/model/goals.h"
#include "engine/model/grid.h"
#include "engine/model/piece_traits.h"
#include "engine/model/spawn_holder.h"

namespace random_play {
namespace {

using namespace engine;

constexpr std::array Colors{M3Color::Marble3, M3Color::Marble4, M3Color::Marble5,
                            M3Color::Marble7, M3Color::Marble9, M3Color::Marble10};
constexpr std::array Sides{M3Direction::Up, M3Direction::Right, M3Direction::Down, M3Direction::Left};

// mostLives is itself a possible value: MakePiece draws from 1 up to and including it.
struct PieceChoice {
    M3ElementKind kind;
    int mostLives;
};
constexpr std::array Pieces{
    PieceChoice{M3ElementKind::Box, 3},           PieceChoice{M3ElementKind::Granite, 3},
    PieceChoice{M3ElementKind::Ground, 3},        PieceChoice{M3ElementKind::Bush, 1},
    PieceChoice{M3ElementKind::Fireworks, 3},     PieceChoice{M3ElementKind::IceCube, 5},
    PieceChoice{M3ElementKind::GoldGround, 3},    PieceChoice{M3ElementKind::Trash, 3},
    PieceChoice{M3ElementKind::IceBomb, 1},       PieceChoice{M3ElementKind::BoxWithBolts, 1},
    PieceChoice{M3ElementKind::RollWallpaper, 1}, PieceChoice{M3ElementKind::Clue, 1},
    PieceChoice{M3ElementKind::ClueBlocker, 3},   PieceChoice{M3ElementKind::Pinata, 3},
    PieceChoice{M3ElementKind::Shell, 2},         PieceChoice{M3ElementKind::KeysBunch, 3},
    PieceChoice{M3ElementKind::Rocket, 1},        PieceChoice{M3ElementKind::Jar, 2},
    PieceChoice{M3ElementKind::Cake, 4},          PieceChoice{M3ElementKind::JewelryBox, 2},
    PieceChoice{M3ElementKind::EvoBomb3, 1},      PieceChoice{M3ElementKind::Kite, 1},
    PieceChoice{M3ElementKind::Lightning, 1},     PieceChoice{M3ElementKind::Spring, 1},
};

// Rare guests: each is on some of the boards only, so that most boards can be won.
constexpr std::array RarePieces{
    PieceChoice{M3ElementKind::ImmortalBush, 1}, PieceChoice{M3ElementKind::HoneyPot, 3},
    PieceChoice{M3ElementKind::EvoBomb2, 1},     PieceChoice{M3ElementKind::EvoBomb4, 1},
    PieceChoice{M3ElementKind::Souvenir, 1},     PieceChoice{M3ElementKind::EvoBombRandom, 1},
};

constexpr std::array Holders{M3ElementBlockerKind::Chain, M3ElementBlockerKind::Ice, M3ElementBlockerKind::Gold,
                             M3ElementBlockerKind::Turn, M3ElementBlockerKind::Vine};

// One maker can make several tiers in a row: MakeTier empties the tier and the taken places, and
// the steps set gravity, cover and hasExits anew.
class LevelMaker {
public:
    explicit LevelMaker(platform::Random& source) : random(source) {}

    M3TierModel MakeTier() {
        tier = {};
        tier.MaxRowCount = random.Whole(4, 10);
        tier.MaxColumnCount = random.Whole(4, 10);
        // Sized along with the tier, because it also serves as the test for whether a position
        // lies inside the rectangle.
        taken = Grid<bool>(tier.MaxRowCount, tier.MaxColumnCount);
        tier.TurnLimit = random.Whole(3, 16);
        // Takes the first four, five or six of the colours, never a free mixture.
        tier.Colors.assign(Colors.begin(), Colors.begin() + random.Whole(4, 7));
        MakeCells();
        MakeSpawners();
        if (Chance(12)) MakeBelt();
        if (Chance(12)) MakePortal();
        MakeCovers();
        MakeWalls();
        // A belt that didn't fit leaves the list empty, so this asks whether one was really laid
        // and not whether one was drawn.
        if (tier.Conveyors.empty()) MakeLargePieces();
        MakePieces();
        MakeGoals();
        return tier;
    }

private:
    // A percentage of 0 is never met, yet it still takes a number from the source.
    bool Chance(int percent) { return random.Below(100) < percent; }

    template <typename Items>
    auto PickOf(const Items& items) {
        // Returns a copy, so changing it doesn't touch the list. The list must not be empty.
        return items[static_cast<std::size_t>(random.Below(static_cast<int>(items.size())))];
    }

    // Gives null for a hole and for any place outside the tier. The pointer goes into tier.Cells
    // and holds only while no cell is added, which is so once MakeCells is done.
    M3CellModel* CellAt(Position at) {
        const auto found = std::ranges::find_if(tier.Cells, [at](const auto& cell) {
            return Position{cell.Row, cell.Column} == at;
        });
        return found == tier.Cells.end() ? nullptr : &*found;
    }
    Position RandomPlace() { return {random.Below(tier.MaxRowCount), random.Below(tier.MaxColumnCount)}; }
    // The cell is asked for first: it exists only inside the rectangle, so the grid is never read
    // outside its bounds.
    bool IsFree(Position at) { return CellAt(at) && !taken.At(at); }

    void MakeCells() {
        // Four in ten tiers may have holes, each with one share of up to 24 percent for all of its
        // places.
        const int holes = Chance(40) ? random.Below(25) : 0;
        gravity = Chance(12) ? PickOf(Sides) : M3Direction::Down;
        for (int row = 0; row < tier.MaxRowCount; ++row) {
            for (int column = 0; column < tier.MaxColumnCount; ++column) {
                if (Chance(holes)) continue;
                M3CellModel& cell = tier.Cells.emplace_back();
                cell.Row = row;
                cell.Column = column;
                cell.Gravity = gravity;
            }
        }
        // Should every place have become a hole, one cell with default values keeps the tier from
        // being empty.
        if (tier.Cells.empty()) tier.Cells.emplace_back();
    }

    // The first cell of most lines makes pieces. In some levels the last cell of each line lets souvenirs out.
    void MakeSpawners() {
        for (M3SpawnKind* kind : {&tier.Spawner1Kind, &tier.Spawner2Kind, &tier.Spawner3Kind, &tier.Spawner1IceKind,
                                  &tier.Spawner2IceKind, &tier.Spawner3IceKind})
            *kind = M3SpawnKind::None;
        const bool hasProgramme = Chance(35);
        if (hasProgramme) {
            tier.Spawner1Kind = PickOf(M3SpawnHolder::mainKinds());
            tier.Spawner1IceKind = PickOf(M3SpawnHolder::icedKinds());
            // Three in ten programmes get a count of -1, the others one from 1 to 8. The rate is 0
            // to 4, or 3 to 7 with the count of -1.
            tier.Spawner1Count = Chance(30) ? -1 : random.Whole(1, 9);
            tier.Spawner1Rate = random.Below(5) + (tier.Spawner1Count < 0 ? 3 : 0);  // else only one kind might fall
        }
        hasExits = Chance(30) || hasProgramme;
        const Position step = ToPosition(gravity);
        for (M3CellModel& cell : tier.Cells) {
            // Looks from the cell along one direction up to the edge and finds out whether another
            // cell follows. Holes are passed over, so a line with a gap still has one first and
            // one last cell.
            const auto isLast = [&](Position way) {
                for (Position at = Position{cell.Row, cell.Column} + way; taken.Contains(at); at = at + way)
                    if (CellAt(at)) return false;
                return true;
            };
            // Against the gravity the last cell is the one where the line begins. With gravity
            // down and a hole in row 0, the spawner goes to row 1. About one line in twenty gets
            // none.
            cell.HasSpawner = isLast(step * -1) && !Chance(5);
            if (cell.HasSpawner && hasProgramme && Chance(50)) cell.SpawnerLevel = 1;
            cell.HasExit = hasExits && isLast(step);
        }
    }

    // A ring along the edges of a rectangle.
    void MakeBelt() {
        // Width and height are steps between corners, so the ring covers one row and one column
        // more. Each side leaves its final corner to the next one, so no tile comes twice: width 2
        // and height 1 give 2 + 1 + 2 + 1 = 6 tiles.
        const Position corner = RandomPlace();
        const int height = random.Whole(1, 4);
        const int width = random.Whole(1, 4);
        std::vector<M3ConveyorModel> belt;
        const auto add = [&](Position at, M3Direction direction, M3Direction from) {
            M3ConveyorModel tile;
            tile.Row = at.Row;
            tile.Column = at.Column;
            tile.Direction = direction;
            // A tile is connected to where it goes and where it comes from; at corners these are
            // not opposite sides, which is what the conditions below sort out.
            tile.Connections.Directions = {direction, from};
            belt.push_back(tile);
        };
        for (int i = 0; i < width; ++i)
            add(corner + Position{0, i}, M3Direction::Right, i == 0 ? M3Direction::Down : M3Direction::Left);
        for (int i = 0; i < height; ++i)
            add(corner + Position{i, width}, M3Direction::Down, i == 0 ? M3Direction::Left : M3Direction::Up);
        for (int i = width; i > 0; --i)
            add(corner + Position{height, i}, M3Direction::Left, i == width ? M3Direction::Up : M3Direction::Right);
        for (int i = height; i > 0; --i)
            add(corner + Position{i, 0}, M3Direction::Up, i == height ? M3Direction::Right : M3Direction::Down);
        // One tile over a hole or beyond the edge is enough to drop the whole belt, since a ring
        // with a gap could not run round.
        for (const M3ConveyorModel& tile : belt)
            if (!CellAt({tile.Row, tile.Column})) return;
        tier.Conveyors = belt;
    }

    // From the end of one line to the beginning of another one.
    void MakePortal() {
        if (gravity != M3Direction::Down || tier.MaxColumnCount < 2) return;
        // The target column is to the right of the source, so a single portal can't lead back into
        // its own column. Of five columns, the source is one of 0 to 3.
        const int from = random.Below(tier.MaxColumnCount - 1);
        const int to = random.Whole(from + 1, tier.MaxColumnCount);
        M3CellModel* entrance = nullptr;
        M3CellModel* exit = nullptr;
        // The cells are stored row by row, so the last match in one column is its lowest cell and
        // the first match in the other its topmost.
        for (M3CellModel& cell : tier.Cells) {
            if (cell.Column == from) entrance = &cell;
            if (cell.Column == to && !exit) exit = &cell;
        }
        // Either column may consist of holes only.
        if (!entrance || !exit) return;
        // The portal takes over both ends: pieces go through it instead of leaving, and come out
        // of it instead of being made. That is why it must follow MakeSpawners, which sets both
        // flags.
        entrance->HasExit = false;
        exit->HasSpawner = false;
        M3PortalModel& portal = tier.Portals.emplace_back();
        portal.Row = entrance->Row;
        portal.Column = entrance->Column;
        portal.TargetRow = exit->Row;
        portal.TargetColumn = exit->Column;
        portal.EnterDirection = portal.ExitDirection = M3Direction::Down;
    }

    void MakeCovers() {
        constexpr std::array covers{M3CellBlockerKind::Snow, M3CellBlockerKind::Honey, M3CellBlockerKind::Slime};
        const int share = Chance(45) ? random.Below(50) : 0;
        cover = PickOf(covers);
        if (cover == M3CellBlockerKind::Slime) {
            const Position at = RandomPlace();
            M3CellModel* corner = CellAt(at);
            M3TopazModel plate;
            plate.Row = at.Row;
            plate.Column = at.Column;
            // Cut off at the edge: a width of 2 drawn at the last column becomes 1.
            plate.Width = std::min(random.Whole(1, 3), tier.MaxColumnCount - at.Column);
            plate.Height = std::min(random.Whole(1, 3), tier.MaxRowCount - at.Row);
            // If the place is a hole, the plate is dropped, and the tier has slime without one.
            if (corner) corner->Topaz = plate;
        }
        for (M3CellModel& cell : tier.Cells)
            if (Chance(share)) {
                // Honey gets one life, snow and slime get one to three.
                const int lives = cover == M3CellBlockerKind::Honey ? 1 : random.Whole(1, 4);
                cell.Blocker = {{M3BlockerKind::kCell, lives}, cover};
            }
        // The countdown also serves as the number of lives: of two clouds the first has 2 and the
        // second 1, and where they overlap the later one stays.
        for (int cloud = Chance(10) ? random.Whole(1, 3) : 0; cloud > 0; --cloud) {
            const Position middle = RandomPlace();
            for (M3CellModel& cell : tier.Cells) {
                if (std::abs(cell.Row - middle.Row) > 1 || std::abs(cell.Column - middle.Column) > 0) continue;
                cell.DynamicBlocker = {{M3BlockerKind::CellDynamic, cloud}, M3CellDynamicBlockerKind::Mist};
            }
        }
    }

    void MakeWalls() {
        // One tier in four gets one to eight walls. Their places are drawn freely, so a wall may
        // stand at a hole or twice at the same place.
        for (int left = Chance(25) ? random.Whole(1, 9) : 0; left > 0; --left) {
            const bool isHorizontal = Chance(50);
            M3WallModel& wall = (isHorizontal ? tier.HorizontalWalls : tier.VerticalWalls).emplace_back();
            const Position at = RandomPlace();
            wall.Row = at.Row;
            wall.Column = at.Column;
            wall.IsHorizontal = isHorizontal;
            wall.Lives = 1;
        }
    }

    template <typename Record>
    Record& Add(Position at, M3ElementKind kind, int lives = 1) {
        Record record;
        record.Row = at.Row;
        record.Column = at.Column;
        record.Kind = kind;
        record.Lives = lives;
        // Marks just the one place. Pieces that cover more have to mark the others themselves,
        // usually by adding fillers there.
        taken.Set(at, true);
        // The reference goes into the list of elements, so it must be used up before the next Add,
        // which may move the list.
        return std::get<Record>(tier.Elements.emplace_back(record));
    }

    // Places beyond the edge count as not free, so callers needn't check the corner or the size.
    bool HasRoomFor(Position corner, int height, int width) {
        for (int row = 0; row < height; ++row)
            for (int column = 0; column < width; ++column)
                if (!IsFree(corner + Position{row, column})) return false;
        return true;
    }

    void MakeLargePieces() {
        // One to three attempts in three of ten tiers; an attempt without room is simply lost.
        for (int left = Chance(30) ? random.Whole(1, 4) : 0; left > 0; --left) {
            const Position corner = RandomPlace();
            switch (random.Below(6)) {
                case 0:
                    if (HasRoomFor(corner, 2, 2))
                        MakeCovering<M3MatchAroundWholeModel>(corner, M3ElementKind::MatchAroundWhole,
                                                              M3ElementKind::MatchAroundWholeFiller);
                    break;
                case 1:
                    if (HasRoomFor(corner, 2, 2))
                        MakeCovering<M3BonusMatchAroundModel>(corner, M3ElementKind::BonusMatchAround,
                                                              M3ElementKind::BonusMatchAroundFiller);
                    break;
                case 2:
                    if (!HasRoomFor(corner, 2, 2)) break;
                    // Unlike the covering pieces, these four have no fillers: each is a piece of
                    // its own with its own lives.
                    for (const Position step : Square)
                        Add<M3ElementModel>(corner + step, M3ElementKind::MatchRound, random.Whole(1, 3));
                    break;
                case 3:
                    if (HasRoomFor(corner, 2, 1)) MakeJoined<M3CupcakeElementModel>(corner, M3ElementKind::Cupcake);
                    break;
                case 4:
                    if (HasRoomFor(corner, 2, 1)) MakeMold(corner);
                    break;
                default:
                    MakeHeart(corner);
            }
        }
    }

    template <typename Record>
    void MakeCovering(Position corner, M3ElementKind kind, M3ElementKind filler) {
        // The corner's record names the other three places as offsets from itself, while the
        // fillers added next make them taken for MakePieces.
        Add<Record>(corner, kind, random.Whole(1, 6)).Fillers = {Square.begin() + 1, Square.end()};
        for (const Position step : std::span(Square).subspan(1)) Add<M3ElementModel>(corner + step, filler);
    }

    template <typename Record>
    void MakeJoined(Position top, M3ElementKind kind) {
        // Each half points at the other. The lower one is added last, and MakeMold depends on that
        // order.
        Add<Record>(top, kind).Connections.Directions = {M3Direction::Down};
        Add<Record>(top + Position::Down, kind).Connections.Directions = {M3Direction::Up};
    }

    void MakeMold(Position top) {
        constexpr std::array wishes{M3MoldKind::RedBird, M3MoldKind::Mouse,    M3MoldKind::Box,
                                    M3MoldKind::Ice,     M3MoldKind::Souvenir, M3MoldKind::EvoBomb3};
        MakeJoined<M3MoldElementModel>(top, M3ElementKind::Mold);
        // This is the lower half, which alone carries the counter, the wish and the count.
        auto& counter = std::get<M3MoldElementModel>(tier.Elements.back());
        counter.IsCounter = true;
        counter.MoldKind = PickOf(wishes);
        counter.Count = random.Whole(1, 6);
    }

    void MakeHeart(Position start) {
        const int length = random.Whole(3, 6);
        // The whole length must be free at first, though only its two ends are marked as taken.
        if (!HasRoomFor(start, 1, length)) return;
        auto& heart = Add<M3HeartsElementModel>(start, M3ElementKind::Heart);
        for (int i = 0; i < length; ++i) heart.Lines.push_back({start.Row, start.Column + i});
        // Add has marked the start already. The places between stay open, so MakePieces may put
        // ordinary pieces along the line.
        taken.Set(start + Position{0, length - 1}, true);
    }

    void MakePieces() {
        // A tier gets a small cast of up to five draws and perhaps a rare one, so its pieces
        // repeat. The same kind may be drawn twice and then comes up more often.
        std::vector<PieceChoice> cast;
        for (int left = random.Below(6); left > 0; --left) cast.push_back(PickOf(Pieces));
        if (Chance(25)) cast.push_back(PickOf(RarePieces));
        const int share = random.Below(45);
        const int held = Chance(35) ? random.Below(30) : 0;
        const int empty = Chance(15) ? random.Below(30) : 0;
        const std::vector<M3CellModel> cells = tier.Cells;
        for (const M3CellModel& cell : cells) {
            const Position at{cell.Row, cell.Column};
            // Large pieces were placed before and must not be overwritten.
            if (taken.At(at)) continue;
            if (Chance(empty)) {
                Add<M3ElementModel>(at, M3ElementKind::NoPlace);
            } else if (!cast.empty() && Chance(share)) {
                MakePiece(at, PickOf(cast));
            } else if (Chance(30 + held)) {
                // With nothing held, three in ten of the places that get here have a fixed marble.
                // The remaining places get no record at all.
                auto& marble = Add<M3ElementModel>(at, M3ElementKind::Marble);
                marble.Color = Chance(20) ? M3Color::Random : PickOf(tier.Colors);
                if (Chance(held)) Hold(marble);
            }
        }
    }

    void Hold(M3ElementModel& piece) {
        const M3ElementBlockerKind kind = PickOf(Holders);
        // Only ice may have several lives, from one to three; the other holders have one.
        piece.Blocker = {{M3BlockerKind::kElement, kind == M3ElementBlockerKind::Ice ? random.Whole(1, 4) : 1}, kind};
    }

    void MakePiece(Position at, PieceChoice choice) {
        // Without exits a souvenir could never leave the board. The place is then left without a
        // record.
        if (choice.kind == M3ElementKind::Souvenir && !hasExits) return;
        if (choice.kind == M3ElementKind::Spring) {
            Add<M3SpringElementModel>(at, choice.kind).IsHorizontal = Chance(50);
            return;
        }
        if (choice.kind == M3ElementKind::Rocket) {
            auto& rocket = Add<M3RocketElementModel>(at, choice.kind);
            rocket.Color = PickOf(tier.Colors);
            rocket.direction = PickOf(Sides);
            rocket.rocketId = random.Below(3);
            rocket.rocketTaskAmount = random.Whole(1, 9);
            return;
        }
        // The bound is one past the most lives: an IceCube with 5 gets one to five.
        auto& piece = Add<M3ElementModel>(at, choice.kind, random.Whole(1, choice.mostLives + 1));
        if (choice.kind == M3ElementKind::Lightning || choice.kind == M3ElementKind::IceBomb)
            piece.Color = PickOf(tier.Colors);
        if (choice.kind == M3ElementKind::IceBomb) piece.TimerValue = random.Whole(1, 6);
        if (choice.kind == M3ElementKind::Ground && Chance(15)) piece.DestroyColor = PickOf(tier.Colors);
    }

    void MakeGoals() {
        // The first goal is marbles of a colour that this tier really uses, so each tier has at
        // least one goal.
        tier.Task1Kind = M3TaskKind::MarbleOne;
        tier.Marble1Color = PickOf(tier.Colors);
        tier.Marble1Goal = random.Whole(3, 30);
        if (!Chance(40)) return;
        tier.Task2Kind = PickOf(M3TaskHolder::taskKinds());
        if (Chance(60) && !tier.Elements.empty()) {  // rather a goal for a piece that is there
            // Takes the goal that belongs to the kind of some element in the tier, which is why
            // the goals come last. Fillers and marbles are drawn as well, so the result counts
            // only if it is among the allowed goals.
            const M3TaskKind drawn =
                std::visit([](const auto& piece) { return TraitsOf(piece.Kind).goal; }, PickOf(tier.Elements));
            if (Contains(M3TaskHolder::taskKinds(), drawn)) tier.Task2Kind = drawn;
        }
        tier.Marble2Goal = random.Whole(1, 12);
        // This goal needs a colour to go with it, so it is turned into a second marble goal; the
        // amount set above is kept.
        if (tier.Task2Kind != M3TaskKind::PseudoMarble) return;
        tier.Task2Kind = M3TaskKind::MarbleTwo;
        tier.Marble2Color = PickOf(tier.Colors);
    }

    // The corner itself must stay first, as MakeCovering skips the first entry to get the fillers.
    static constexpr std::array Square{Position{0, 0}, Position::Right, Position::Down, Position::DownRight};

    // A reference, so the caller's source moves on with each draw, and moves drawn later depend on
    // how the level was made.
    platform::Random& random;
    M3TierModel tier;
    Grid<bool> taken;
    M3Direction gravity = M3Direction::Down;
    M3CellBlockerKind cover = M3CellBlockerKind::None;
    bool hasExits = false;
};

}  // namespace

M3LevelModel MakeLevel(platform::Random& random) {
    LevelMaker maker(random);
    M3LevelModel level;
    level.Version = "1";
    level.Name = "random";
    level.FirstTier = maker.MakeTier();
    // One level in ten gets a second tier, made from scratch with its own size, gravity and goals.
    if (random.Below(10) == 0) level.SecondTier = maker.MakeTier();
    return level;
}

}  // namespace random_play

/*
 * Translates between the kinds of goals, pieces, spawns, pictures, molds and damage. What belongs
 * to a goal or a piece is read from the rows that FindTraits and TraitsOf give, and the rest from
 * small tables kept here. The spawn table is read both ways: RowOf leads from a spawn kind to its
 * piece, colour and lives, and ToSpawnKind leads back. A kind without an answer gets None or ends
 * in Fail, which throws a logic_error that names it.
 */
#include "engine/model/kind_conversions.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/model/contains.h"
#include "engine/model/goal_traits.h"
#include "engine/model/piece_traits.h"

namespace engine {
namespace {

// How the camera shakes when a bonus goes off.
constexpr std::array BonusShakes{
    std::pair{M3ElementKind::EvoBomb2, ShakeReason::Evobomb2},
    std::pair{M3ElementKind::EvoBomb3, ShakeReason::Evobomb3},
    std::pair{M3ElementKind::EvoBomb4, ShakeReason::Evobomb4},
    std::pair{M3ElementKind::Spring, ShakeReason::Spring},
    std::pair{M3ElementKind::Kite, ShakeReason::Kite},
};

// A run of spawn kinds that make the same piece: marbles of consecutive colours, others with one life more each.
struct SpawnRow {
    // The kinds of a run must have consecutive numbers from this one on, since IndexOf and At only
    // subtract and add.
    M3SpawnKind first;
    int count;
    M3ElementKind element;
    // The colour of the first kind in the run. None also tells GetLives that the place in the run
    // stands for lives.
    M3Color color = M3Color::None;
    // When false, GetColor and GetLives throw for the row, while ToElementKind and ToSpawnKind
    // still answer.
    bool isSpawnable = true;  // the spawners know its colour and lives

    // May be negative or past the run for a kind of another row, so callers compare it with 0 and
    // count.
    constexpr int IndexOf(M3SpawnKind kind) const { return static_cast<int>(kind) - static_cast<int>(first); }
    constexpr M3SpawnKind At(int index) const { return static_cast<M3SpawnKind>(static_cast<int>(first) + index); }
};

// Apart from Marble and None, each element stands in one row. ToSpawnKind relies on it, as its
// search stops at the first row with the element.
constexpr std::array Spawns{
    SpawnRow{M3SpawnKind::Empty, 1, M3ElementKind::NoPlace},
    SpawnRow{M3SpawnKind::Marble2, 9, M3ElementKind::Marble, M3Color::Marble2},
    SpawnRow{M3SpawnKind::Coin, 1, M3ElementKind::Marble, M3Color::Coin},
    SpawnRow{M3SpawnKind::Chameleon, 1, M3ElementKind::Marble, M3Color::Chameleon},
    SpawnRow{M3SpawnKind::MarbleRandom, 1, M3ElementKind::Marble, M3Color::Random},
    SpawnRow{M3SpawnKind::Trash1, 3, M3ElementKind::Trash},
    SpawnRow{M3SpawnKind::Souvenir, 1, M3ElementKind::Souvenir},
    SpawnRow{M3SpawnKind::GlassSouvenir1, 3, M3ElementKind::None},
    SpawnRow{M3SpawnKind::Box1, 3, M3ElementKind::Box},
    SpawnRow{M3SpawnKind::Granite1, 3, M3ElementKind::Granite},
    SpawnRow{M3SpawnKind::Fireworks1, 3, M3ElementKind::Fireworks},
    SpawnRow{M3SpawnKind::Ice1, 5, M3ElementKind::IceCube},
    SpawnRow{M3SpawnKind::HoneyPot1, 3, M3ElementKind::HoneyPot},
    SpawnRow{M3SpawnKind::EvoBomb2, 1, M3ElementKind::EvoBomb2},
    SpawnRow{M3SpawnKind::EvoBomb3, 1, M3ElementKind::EvoBomb3},
    SpawnRow{M3SpawnKind::EvoBomb4, 1, M3ElementKind::EvoBomb4},
    SpawnRow{M3SpawnKind::Spring, 1, M3ElementKind::Spring},
    SpawnRow{M3SpawnKind::Kite, 1, M3ElementKind::Kite},
    SpawnRow{M3SpawnKind::Lightning, 1, M3ElementKind::Lightning},
    SpawnRow{M3SpawnKind::Crown, 1, M3ElementKind::None},
    SpawnRow{M3SpawnKind::Shell1, 2, M3ElementKind::Shell},
    SpawnRow{M3SpawnKind::KeysBunch1, 3, M3ElementKind::KeysBunch, M3Color::None, false},
    SpawnRow{M3SpawnKind::Rocket, 1, M3ElementKind::Rocket, M3Color::None, false},
    SpawnRow{M3SpawnKind::Cake1, 4, M3ElementKind::Cake, M3Color::None, false},
    SpawnRow{M3SpawnKind::JewelryBox1, 2, M3ElementKind::JewelryBox, M3Color::None, false},
};

struct MarbleMold {
    M3Color color;
    M3MoldKind mold;
};

// Colours that are missing here, such as Marble1 and Random, get M3MoldKind::None from ToMoldKind.
constexpr std::array MarbleMolds{
    MarbleMold{M3Color::Marble2, M3MoldKind::Pig},         MarbleMold{M3Color::Marble3, M3MoldKind::RedBird},
    MarbleMold{M3Color::Marble4, M3MoldKind::Mouse},       MarbleMold{M3Color::Marble5, M3MoldKind::Owl},
    MarbleMold{M3Color::Marble6, M3MoldKind::Cat},         MarbleMold{M3Color::Marble7, M3MoldKind::Chicken},
    MarbleMold{M3Color::Marble8, M3MoldKind::Rabbit},      MarbleMold{M3Color::Marble9, M3MoldKind::Frog},
    MarbleMold{M3Color::Marble10, M3MoldKind::Fox},        MarbleMold{M3Color::Coin, M3MoldKind::Coin},
    MarbleMold{M3Color::Chameleon, M3MoldKind::Chameleon},
};

// None is listed as well, so asking about no picture at all gives true and doesn't throw.
constexpr std::array HiddenFlights{
    FlyingObjectKind::None,       FlyingObjectKind::Snow,         FlyingObjectKind::Honey,
    FlyingObjectKind::Cupcake,    FlyingObjectKind::Mold,         FlyingObjectKind::TetrisS,
    FlyingObjectKind::TetrisT,    FlyingObjectKind::TetrisSquare, FlyingObjectKind::TetrisG,
    FlyingObjectKind::TetrisLine, FlyingObjectKind::Box,          FlyingObjectKind::Fireworks,
    FlyingObjectKind::EvoBomb2,   FlyingObjectKind::EvoBomb3,     FlyingObjectKind::EvoBomb4,
    FlyingObjectKind::Ground,     FlyingObjectKind::Granite,      FlyingObjectKind::Ice,
    FlyingObjectKind::Bush,
};

// IsAlwaysHidden throws for these. A member of the enum that is in neither list counts as shown,
// so a new picture is visible until it is entered above.
constexpr std::array NeverAskedAbout{FlyingObjectKind::Turn, FlyingObjectKind::Crown, FlyingObjectKind::Vine,
                                     FlyingObjectKind::Pomexy};

constexpr std::array DamagingNearby{M3DamageType::Activation, M3DamageType::Lightning, M3DamageType::UFO};

// Written out, and not taken as whatever DamagingNearby lacks, so that a new damage type throws in
// CanDamageNearby until it is put into one of the two lists.
constexpr std::array SparingNearby{
    M3DamageType::Default,       M3DamageType::NearbyDamage, M3DamageType::BonusCombo,
    M3DamageType::DropOut,       M3DamageType::Kite,         M3DamageType::HoneyPotKite,
    M3DamageType::EvoBomb,       M3DamageType::Ray,          M3DamageType::HeartsDestroyReason,
    M3DamageType::ShovelDefault, M3DamageType::ShovelHit,    M3DamageType::ShovelThrow,
    M3DamageType::Firepump,      M3DamageType::Earthquake,   M3DamageType::NearbyInfluence,
    M3DamageType::RocketDamage,
};

// As it never returns, functions that must give a value can end with a call to it.
template <typename... Args>
[[noreturn]] void Fail(fmt::format_string<Args...> problem, Args&&... args) {
    throw std::logic_error(fmt::format(problem, std::forward<Args>(args)...));
}

// It is constexpr so that the static_assert below can call it. The kind three after Trash1 has
// index 3, which is past that run of 3, so the search goes on to other rows.
constexpr const SpawnRow* RowOf(M3SpawnKind kind) {
    for (const SpawnRow& row : Spawns)
        if (row.IndexOf(kind) >= 0 && row.IndexOf(kind) < row.count) return &row;
    return nullptr;
}
// Kinds numbered up to Marble1 are let off. A kind above it that no run covers stops the build, so
// a new one needs a row, or a larger count in the run it continues.
static_assert(std::ranges::all_of(platform::EnumMembers<M3SpawnKind>,
                                  [](const auto& known) {
                                      return known.value <= M3SpawnKind::Marble1 || RowOf(known.value);
                                  }),
              "Whatever a spawner may make has its row.");

M3SpawnKind ToMarbleSpawnKind(M3Color color) {
    if (color == M3Color::Marble1) return M3SpawnKind::Marble1;  // can be named, but no spawner makes it
    for (const SpawnRow& row : Spawns) {
        // A colour three numbers after Marble2 has index 3 in that row and gives the spawn kind
        // three after its first. The element must be tested too, because rows without a colour
        // hold None, and the distance from None could fall within their count.
        const int index = static_cast<int>(color) - static_cast<int>(row.color);
        if (row.element == M3ElementKind::Marble && index >= 0 && index < row.count) return row.At(index);
    }
    Fail("Not defined spawn kind for color {}", NameOf(color));
}

}  // namespace

M3ElementKind ToElementKind(M3TaskKind task, bool throwOnFail) {
    // A goal may have a row and still no single piece, so None in the row is treated like a
    // missing row: it throws only if the caller wants that.
    const GoalTraits* goal = FindTraits(task);
    if (goal && goal->piece != M3ElementKind::None) return goal->piece;
    if (throwOnFail) Fail("Not defined element kind for task {}", NameOf(task));
    return M3ElementKind::None;
}

FlyingObjectKind ToFlyingObjectKind(M3TaskKind task) {
    const GoalTraits* goal = FindTraits(task);
    // The picture is optional in the row, so a known goal without one throws just as an unknown
    // kind does.
    if (!goal || !goal->flight) Fail("Not defined flying object kind for task {}", NameOf(task));
    return *goal->flight;
}

bool IsAutomaticGoal(M3TaskKind task) {
    const GoalTraits* goal = FindTraits(task);
    // Other levels, such as Colours and Skips, give a plain false; Fails has no meaningful answer
    // and throws.
    if (!goal || goal->level == GoalTraits::Fails) Fail("Not defined for task {}", NameOf(task));
    return goal->level == GoalTraits::Counts;
}

M3ElementBlockerKind ToElementBlockerKind(M3TaskKind task) {
    return task == M3TaskKind::Vine ? M3ElementBlockerKind::Vine : M3ElementBlockerKind::kNone;
}

M3TaskKind ToTaskKind(M3ElementKind kind) {
    // Marble and GoldGround are stopped before the lookup, because the single goal column of a
    // piece can't say which of several goals is meant.
    if (kind == M3ElementKind::Marble) Fail("Task for {} is ambiguous", NameOf(kind));
    if (kind == M3ElementKind::GoldGround) Fail("Task for {} is more then one", NameOf(kind));
    return TraitsOf(kind).goal;
}

M3TaskKind ToTaskKind(M3CellBlockerKind kind) {
    // There is no default case, so a value that none of the cases names drops out of the switch
    // and reaches Fail.
    switch (kind) {
        case M3CellBlockerKind::None:
            return M3TaskKind::None;
        case M3CellBlockerKind::Snow:
            return M3TaskKind::Snow;
        case M3CellBlockerKind::Honey:
            return M3TaskKind::Honey;
        case M3CellBlockerKind::Slime:
            return M3TaskKind::Topaz;  // slime lies over topazes
    }
    Fail("Not defined task for cell blocker {}", NameOf(kind));
}

M3TaskKind ToTaskKind(M3ElementBlockerKind kind) {
    if (kind != M3ElementBlockerKind::Vine) Fail("Not defined task for element blocker {}", NameOf(kind));
    return M3TaskKind::Vine;
}

QuestKind ToQuestKind(M3ElementKind kind) {
    if (kind == M3ElementKind::Marble) Fail("Quest for {} is ambiguous", NameOf(kind));
    if (kind == M3ElementKind::GoldGround) Fail("Quest for {} is more then one", NameOf(kind));
    return TraitsOf(kind).quest;
}

M3MoldKind ToMoldKind(M3ElementKind kind, M3Color color) {
    // Checked before TraitsOf is asked, so a number outside the enum throws here, with a message
    // about molds.
    if (!IsMember(kind)) Fail("Not defined mold kind for kind {}", NameOf(kind));
    if (kind != M3ElementKind::Marble) return TraitsOf(kind).mold;
    // The colour counts for marbles alone; for other pieces it is ignored, even if it is no member
    // of its enum.
    if (!IsMember(color)) Fail("Not defined mold kind for marble color {}", NameOf(color));
    const auto found = std::ranges::find(MarbleMolds, color, &MarbleMold::color);
    return found == MarbleMolds.end() ? M3MoldKind::None : found->mold;
}

M3MoldKind ToMoldKind(M3ElementBlockerKind kind) {
    if (!IsMember(kind)) Fail("Not defined mold kind for kind {}", NameOf(kind));
    return kind == M3ElementBlockerKind::Gold ? M3MoldKind::Gold : M3MoldKind::None;
}

ShakeReason ToShakeReason(M3ElementKind kind) {
    const PieceTraits::Size size = TraitsOf(kind).size;
    if (!IsMember(kind) || size == PieceTraits::Large || size == PieceTraits::Filler)
        Fail("Not defined Shake reason for element {}", NameOf(kind));
    // A piece that has passed the test above and has no row among the bonuses gets None, which is
    // an answer and no failure.
    const auto found = std::ranges::find(BonusShakes, kind, &std::pair<M3ElementKind, ShakeReason>::first);
    return found == BonusShakes.end() ? ShakeReason::None : found->second;
}

M3ElementKind ToElementKind(M3SpawnKind kind) {
    const SpawnRow* row = RowOf(kind);
    if (!row) Fail("Not defined element kind for spawn kind {}", NameOf(kind));
    // Can be None for a kind that has a row, as for Crown and the run of GlassSouvenir1.
    return row->element;
}

M3Color GetColor(M3SpawnKind kind) {
    const SpawnRow* row = RowOf(kind);
    if (!row || !row->isSpawnable) Fail("Not defined color for spawn kind {}", NameOf(kind));
    if (row->color == M3Color::None) return M3Color::None;
    // Colours and spawn kinds advance together: the kind two after M3SpawnKind::Marble2 has the
    // colour two after M3Color::Marble2.
    return static_cast<M3Color>(static_cast<int>(row->color) + row->IndexOf(kind));
}

int GetLives(M3SpawnKind kind) {
    const SpawnRow* row = RowOf(kind);
    if (!row || !row->isSpawnable) Fail("Not defined lives for spawn kind {}", NameOf(kind));
    // The third kind of the run from Box1 has index 2 and so 3 lives. In a row with a colour the
    // index picks the colour, and the piece has 1 life.
    return row->color == M3Color::None ? row->IndexOf(kind) + 1 : 1;
}

M3SpawnKind ToSpawnKind(M3ElementKind kind, M3Color color, int lives) {
    // Marbles fill several rows, and the search by element would stop at the first of them, so
    // they are found by colour. Their lives are not looked at.
    if (kind == M3ElementKind::Marble) return ToMarbleSpawnKind(color);
    const auto row = std::ranges::find(Spawns, kind, &SpawnRow::element);
    // None needs its own test: it stands in the rows of GlassSouvenir1 and Crown, so the search
    // would find it.
    if (kind == M3ElementKind::None || row == Spawns.end()) Fail("Not defined spawn kind for element {}", NameOf(kind));
    // A run of one ignores lives, so a Kite with 0 lives is still answered and doesn't throw.
    if (row->count == 1) return row->first;
    if (lives < 1 || lives > row->count)
        Fail("Not defined spawn kind for element {} with {} lives", NameOf(kind), lives);
    // The reverse of GetLives: a Box with 2 lives has index 1, the kind after Box1.
    return row->At(lives - 1);
}

bool IsAlwaysHidden(FlyingObjectKind kind) {
    // The hidden list comes first, so the test for unknown kinds can't reject a picture that is
    // listed there.
    if (Contains(HiddenFlights, kind)) return true;
    if (!IsMember(kind) || Contains(NeverAskedAbout, kind)) Fail("Not defined for {}", NameOf(kind));
    return false;
}

bool CanDamageNearby(M3DamageType damageType) {
    if (Contains(DamagingNearby, damageType)) return true;
    if (!Contains(SparingNearby, damageType)) Fail("Not defined nearby damage for damage type {}", NameOf(damageType));
    return false;
}

bool IsMulticellKind(M3ElementKind kind) {
    const PieceTraits::Size size = TraitsOf(kind).size;
    // Fillers count as multicell too; IsMulticellFillerKind tells them from the pieces they belong
    // to.
    return size == PieceTraits::Square || size == PieceTraits::Large || size == PieceTraits::Filler;
}

bool IsMulticellFillerKind(M3ElementKind kind) { return TraitsOf(kind).size == PieceTraits::Filler; }

bool IsGrowKind(M3ElementKind kind) { return kind == M3ElementKind::Bush || kind == M3ElementKind::ImmortalBush; }

}  // namespace engine

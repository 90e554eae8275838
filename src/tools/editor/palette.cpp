/*
 * Builds the one list of tools that the palette offers, and chooses the texts that explain a tool
 * or say why a square refused it. Small helpers turn a caption and a kind into an entry, MakeAll
 * strings them together, corrects a few and logs kinds that were forgotten, and AllTools keeps the
 * result. The two text functions look at nothing but the tool they are given, not at the board.
 * Both ask about special kinds first and end in a general sentence, so the order of their
 * questions matters.
 */
#include "tools/editor/palette.h"

#include <algorithm>
#include <initializer_list>

#include "engine/model/contains.h"
#include "engine/model/kind_conversions.h"
#include "platform/log.h"

namespace tools {
namespace {

using engine::M3BlockerKind;
using engine::M3CellBlockerKind;
using engine::M3ElementBlockerKind;
using Item = PaletteItemKind;
using Kind = M3ElementKind;

// The entry's name comes from the kind, so two entries made from one kind would share a name.
// Whatever is not set here keeps the default of Tool.
PaletteEntry Fixture(const char* caption, Item kind) { return {NameOf(kind), caption, {.kind = kind}}; }

// Leave maxLives at 1 for a piece that bears a single hit: HelpFor then says nothing of the wheel,
// and the palette shows no number.
PaletteEntry Piece(const char* caption, Kind kind, int maxLives = 1) {
    return {NameOf(kind), caption, {.kind = Item::Element, .elemKind = kind, .maxLives = maxLives}};
}

// For pieces with a timer value in place of lives. The arguments are the lowest, the highest and
// the starting value: the ice bomb's 1, 30, 10 starts at 10 and has 1 and 30 as its limits.
// maxLives stays 1.
PaletteEntry Counting(const char* caption, Kind kind, int least, int most, int first) {
    PaletteEntry entry = Piece(caption, kind);
    entry.tool.minTimerValue = least;
    entry.tool.maxTimerValue = most;
    entry.tool.timerValue = first;
    return entry;
}

// For blockers that belong to the cell. blockerKind has to agree with the kind field that is
// filled, since HelpFor tells covers from other blockers by blockerKind alone.
PaletteEntry Cover(const char* caption, M3CellBlockerKind kind, int maxLives) {
    return {
        NameOf(kind),
        caption,
        {.kind = Item::Blocker, .blockerKind = M3BlockerKind::kCell, .cellBlockerKind = kind, .maxLives = maxLives}};
}

// The counterpart of Cover for blockers that belong to an element: it fills elemBlockerKind and
// leaves cellBlockerKind at its default.
PaletteEntry Holding(const char* caption, M3ElementBlockerKind kind, int maxLives) {
    return {
        NameOf(kind),
        caption,
        {.kind = Item::Blocker, .blockerKind = M3BlockerKind::kElement, .elemBlockerKind = kind, .maxLives = maxLives}};
}

// Named after the colour, because all marbles share one element kind and would otherwise all get
// the same name.
PaletteEntry Marble(const char* caption, M3Color color) {
    return {NameOf(color), caption, {.kind = Item::Element, .elemKind = Kind::Marble, .elemColor = color}};
}

// Whatever the board knows needs a tool of its own, except for `others`.
template <typename Known>
void LookForAll(const std::vector<PaletteEntry>& tools, Known Tool::*drawn, std::initializer_list<Known> others) {
    // Compares one member of Tool, chosen by the caller, in all entries, whatever their kind. A
    // value that an entry carries merely as its default therefore counts as found as well. A
    // missing tool is only logged, and the palette is still built without it.
    for (const auto& [kind, name] : platform::EnumMembers<Known>)
        if (!engine::Contains(others, kind) &&
            std::ranges::none_of(tools, [&](const PaletteEntry& entry) { return entry.tool.*drawn == kind; }))
            platform::LogError("palette.cpp has no tool for {}", name);
}

// The list comes first, then the corrections for values that the helpers don't take, then the
// checks, which need the full list.
std::vector<PaletteEntry> MakeAll() {
    // AllTools hands the entries out in this order. The weak wall is written out by hand because
    // it shares Item::Wall with the plain one: Fixture would give both the same name, and could
    // not set its lives or isDestroyableWall.
    std::vector<PaletteEntry> all{
        Fixture("Square", Item::Cell),
        Fixture("Spawner", Item::Spawner),
        Fixture("Way out", Item::Exit),
        Fixture("Portal", Item::Portal),
        Fixture("Gravity", Item::Gravity),
        Fixture("Belt", Item::Conveyor),
        Fixture("Wall", Item::Wall),
        {"DestroyableWall", "Weak wall", {.kind = Item::Wall, .maxLives = 3, .isDestroyableWall = true}},
        Fixture("Plate", Item::Topaz),
        Fixture("No keys here", Item::KeysBunchSpawnIgnoreCell),

        Cover("Snow", M3CellBlockerKind::Snow, 2),
        Cover("Honey", M3CellBlockerKind::Honey, 1),
        Cover("Slime", M3CellBlockerKind::Slime, 2),
        {"Mist",
         "Mist",
         {.kind = Item::Blocker,
          .blockerKind = M3BlockerKind::CellDynamic,
          .cellDynamicBlockerKind = engine::M3CellDynamicBlockerKind::Mist,
          .maxLives = 99}},
        Holding("Chain", M3ElementBlockerKind::Chain, 2),
        Holding("Ice", M3ElementBlockerKind::Ice, 5),
        Holding("Gold", M3ElementBlockerKind::Gold, 1),
        Holding("Vine", M3ElementBlockerKind::Vine, 1),

        Marble("Firefly", M3Color::Marble1),
        Marble("Pig", M3Color::Marble2),
        Marble("Red bird", M3Color::Marble3),
        Marble("Mouse", M3Color::Marble4),
        Marble("Owl", M3Color::Marble5),
        Marble("Cat", M3Color::Marble6),
        Marble("Chicken", M3Color::Marble7),
        Marble("Rabbit", M3Color::Marble8),
        Marble("Frog", M3Color::Marble9),
        Marble("Fox", M3Color::Marble10),
        Marble("Coin", M3Color::Coin),
        Marble("Chameleon", M3Color::Chameleon),

        Piece("Left empty", Kind::NoPlace),
        Piece("Kite", Kind::Kite),
        Piece("Spring", Kind::Spring),
        Piece("Lightning", Kind::Lightning),
        Piece("Any bomb", Kind::EvoBombRandom),
        Piece("Small bomb", Kind::EvoBomb2),
        Piece("Bomb", Kind::EvoBomb3),
        Piece("Large bomb", Kind::EvoBomb4),
        Counting("Ice bomb", Kind::IceBomb, 1, 30, 10),
        Piece("Souvenir", Kind::Souvenir),
        Piece("Trash", Kind::Trash, 3),
        Piece("Box", Kind::Box, 3),
        Piece("Bolted box", Kind::BoxWithBolts, 4),
        Piece("Granite", Kind::Granite, 3),
        Piece("Ground", Kind::Ground, 4),
        Piece("Bush", Kind::Bush),
        Piece("Old bush", Kind::ImmortalBush),
        Piece("Fireworks", Kind::Fireworks, 3),
        Piece("Honey pot", Kind::HoneyPot, 3),
        Piece("Hearts", Kind::Heart),
        Piece("Cupcake", Kind::Cupcake, 2),
        Counting("Mold", Kind::Mold, 1, 99, 10),
        Piece("Four plates", Kind::MatchRound),
        Piece("Plate pile", Kind::MatchAroundWhole, 4),
        Piece("Pool", Kind::BonusMatchAround, 4),
        Piece("Wallpaper", Kind::RollWallpaper),
        Piece("Clue", Kind::Clue),
        Piece("Hidden clue", Kind::ClueBlocker, 3),
        Piece("Pinata", Kind::Pinata, 3),
        Piece("Shell", Kind::Shell, 2),
        Piece("Keys", Kind::KeysBunch, 3),
        Piece("Robot", Kind::Rocket),
        Piece("Jar", Kind::Jar),
        Piece("Cake", Kind::Cake, 4),
        Piece("Jewelry box", Kind::JewelryBox, 2),
    };
    // Piece sets no colour, but a robot needs one to begin with. It is looked up by kind and not
    // by position, so the list above can be reordered freely.
    for (PaletteEntry& entry : all)
        if (entry.tool.IsElement(Kind::Rocket)) entry.tool.elemColor = M3Color::Marble3;
    // 2 is also the maxLives that the list gives the cupcake, so the tool starts at its highest
    // level.
    for (PaletteEntry& entry : all)
        if (entry.tool.IsElement(Kind::Cupcake)) entry.tool.curLevel = 2;  // without its cakes
    // The kinds in braces have no palette entry on purpose. A kind newly added to the enum is
    // logged until it gets either an entry above or a place here.
    LookForAll(all, &Tool::elemKind,
               {Kind::HoneyKite, Kind::HeartPair, Kind::IceCube, Kind::GoldGround, Kind::TetrisS, Kind::TetrisT,
                Kind::TetrisSquare, Kind::TetrisG, Kind::TetrisLine, Kind::MatchAroundWholeFiller,
                Kind::BonusMatchAroundFiller});
    // No exceptions here: each cell blocker that the enum knows has to occur in some entry.
    LookForAll(all, &Tool::cellBlockerKind, {});
    LookForAll(all, &Tool::elemBlockerKind, {M3ElementBlockerKind::Turn});
    return all;
}

}  // namespace

// The list is made at the first call and then kept until the program ends, so references to its
// entries stay valid, and the checks in MakeAll log at most once.
const std::vector<PaletteEntry>& AllTools() {
    static const std::vector<PaletteEntry> all = MakeAll();
    return all;
}

// A case either returns a text of its own or breaks to the general sentence at the end. A new kind
// of tool without a case still gets a usable text.
std::string HelpFor(const Tool& tool) {
    switch (tool.kind) {
        case Item::Wall:
            return "Draw at the side of a square that the wall stands on. The right button takes it away.";
        case Item::Portal:
            return "First where pieces go in, then where they come out. The wheel turns it, Escape forgets the first.";
        case Item::Conveyor:
            return "Pull it over the squares the way that it runs. Close the ring, or put portals at both ends.";
        case Item::Gravity:
            return "Press, and leave the square on the side to which its pieces shall fall.";
        case Item::Topaz:
            return "The wheel changes its size. The square under the pointer is its upper left one.";
        case Item::Tetris:
            return "The wheel over the board changes how many are asked for; with Shift of which colour.";
        case Item::KeysBunchSpawnIgnoreCell:
            return "Keys never fly to a square that is marked so.";
        case Item::Blocker:
            // Mist is asked about before the covers, as its blockerKind is CellDynamic and not
            // kCell. Chain and vine match none of these questions and go on to the general
            // sentence.
            if (tool.IsMist()) return "Each stroke is a cloud of its own. Begin on a cloud to go on with it.";
            if (tool.blockerKind == M3BlockerKind::kCell)
                return "A board looks best with snow, honey or slime alone. The wheel changes how much it bears.";
            if (tool.IsElementBlocker(M3ElementBlockerKind::Ice))
                return "The wheel changes how thick the ice is; with Ctrl what lies in it.";
            if (tool.IsElementBlocker(M3ElementBlockerKind::Gold))
                return "Gold lies in ground, so draw that first. A click on a mold makes it want gold.";
            break;
        case Item::Element:
            if (tool.elemKind == Kind::Marble)
                return "A right click on the palette says whether this board has the marble. The wheel changes the "
                       "colour.";
            if (tool.elemKind == Kind::Souvenir)
                return "Souvenirs leave the board by a way out. Draw one where they fall to.";
            if (tool.elemKind == Kind::Heart) return "Pull from one half to the other, along the way that they go.";
            if (tool.elemKind == Kind::Cupcake)
                return "One stroke is one tray. Begin on a tray to make it larger. The wheel puts its cakes in.";
            if (tool.elemKind == Kind::Mold)
                return "One stroke is one mold; the wheel changes how much it wants. Then click it with what it wants.";
            if (tool.elemKind == Kind::Rocket)
                return "The wheel changes its colour; with Ctrl the way it drives, with Shift how many it collects "
                       "first.";
            if (tool.elemKind == Kind::Spring) return "The wheel turns it.";
            // Has to come before the question about multicell kinds: here the pointer marks the
            // upper left square, there the lower left one.
            if (tool.elemKind == Kind::MatchRound)
                return "It takes four squares. The one under the pointer is its upper left one.";
            // Comes last, so that kinds with a text of their own have already returned. This one
            // serves the remaining large pieces alike.
            if (engine::IsMulticellKind(tool.elemKind))
                return "It takes four squares. The one under the pointer is its lower left one. The wheel changes how "
                       "much it bears.";
            break;
        default:
            break;
    }
    // The wheel is mentioned only where there is more than one life to choose from: a chain with 2
    // gets the longer text, a vine with 1 the shorter one.
    return tool.maxLives > 1 ? "The left button draws, the right one takes away. The wheel changes how much it bears."
                             : "The left button draws, the right one takes away.";
}

// Knows the tool but not what stood in the way, so the texts name the possible reasons together.
// The special kinds have to be asked about before the general answer at the end.
std::string RefusalOf(const Tool& tool) {
    if (tool.kind == Item::Tetris) return HelpFor(tool);  // no square takes it: the wheel sets it
    if (tool.kind == Item::Wall)
        return "Not here: a wall stands between two squares. Point at the side that they share.";
    if (tool.kind == Item::Conveyor)
        return "Not here: belts lie on squares without a cover, and never beside another belt.";
    // Plates are a palette kind of their own and not an element kind, so IsMulticellKind can't
    // answer for them and they are named apart.
    if (tool.kind == Item::Topaz || engine::IsMulticellKind(tool.elemKind))
        return "Not here: one of the squares that it takes is missing, or holds something already.";
    if (tool.IsElementBlocker(M3ElementBlockerKind::Gold))
        return "Not here: gold lies in ground, so draw that first. A mold can want it, too.";
    return "Not here: the square is missing, or holds it already, or something else, which has to go first.";
}

}  // namespace tools

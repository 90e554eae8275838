/*
 * Fills the palette with one item for each known tool and keeps the tool at the pointer in step
 * with clicks and the wheel. A left click goes through SelectTool to CreateCursor, which copies
 * the item's tool into the board editor. A right click changes the item's own tool first and then
 * selects it, except for marbles, which switch a colour of the tier on or off. The wheel changes
 * the editor's copy and leaves the item alone. Use must come before any of this, and onToolChanged
 * must be set, because it is called without a check.
 */
#include "tools/editor/tool_palette.h"

#include <algorithm>

#include "board_view/config/m3_elements_config.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/right_button.h"
#include "platform/templates.h"
#include "tools/editor/constructor_helper.h"
#include "tools/editor/palette.h"

namespace tools {
namespace {

using Kind = M3ElementKind;

// Rockets are left out although they carry a colour: ScrollElement adds them itself, and
// CreateCursor gives them no first colour.
bool HasColor(Kind kind) { return kind == Kind::Marble || kind == Kind::Lightning; }  // under the tap rule

// The next or the previous colour that the present look has.
M3Color ScrollColor(M3Color color, bool isNext) {
    std::vector<M3Color> colors;
    for (const auto& [known, hex] : board_view::PresentLook().Colors) colors.push_back(known);
    if (colors.empty()) {
        platform::LogWarning("Colors config required, but not found.");
        return color;
    }
    const auto found = std::ranges::find(colors, color);
    // A colour that isn't in the list, such as None, enters it at the front going forward and at
    // the back going backward. CreateCursor relies on this to get a first colour.
    if (found == colors.end()) return isNext ? colors.front() : colors.back();
    const auto index = static_cast<std::size_t>(found - colors.begin());
    // Going back adds size - 1 instead of subtracting 1, which would wrap the unsigned index at 0.
    // With 4 colours, back from index 0 is (0 + 3) % 4 = 3.
    return colors[(index + (isNext ? 1 : colors.size() - 1)) % colors.size()];
}

}  // namespace

void ToolPalette::Made() {
    constexpr std::size_t Columns = 3;
    constexpr double Width = 177, WholeHeight = 1064.8;
    // Rounded up so that a last, partly filled row still counts: 10 tools give (10 + 2) / 3 = 4
    // rows.
    const std::size_t rows = (AllTools().size() + Columns - 1) / Columns;
    const double height = WholeHeight / static_cast<double>(rows);
    for (const PaletteEntry& entry : AllTools()) {
        auto& item = platform::Templates::Make<PaletteItem>("Palette Item"_template, &*items);
        item.GetObject().SetName(entry.name);
        // The palette's size is the index of this item, since it is added to the list only at the
        // end of the loop. Items run down a column before the next begins: with 4 rows, index 5
        // lands in column 1, row 1, at x = 177 + 90 = 267.
        item.GetObject().SetPosition({static_cast<double>(palette.size() / rows) * Width + 90,
                                      -static_cast<double>(palette.size() % rows) * height - 30});
        item.Show(entry.tool, entry.caption);
        item.onClick = [this](PaletteItem& clicked) { SelectTool(clicked); };
        item.onRightClick = [this](PaletteItem& clicked) { ChangeLevelOf(clicked); };
        palette.push_back(&item);
    }
    // Looks at the topmost target alone, so an item covered by something else doesn't react. Items
    // without a handler for the right button are passed over.
    onRightClick = stage::RightButton::Clicked().Subscribe([](stage::Vector2 place) {
        const stage::PointerTarget* target = stage::PointerTargets::TopAt(place);
        auto* item = target ? target->GetObject().Find<PaletteItem>() : nullptr;
        if (item && item->onRightClick) item->onRightClick(*item);
    });
}

void ToolPalette::Use(BoardEditor& itsEditor, TierSettings& itsSettings) {
    editor = &itsEditor;
    settings = &itsSettings;
    // The board's pieces get the same rule for coloured elements as the palette uses.
    editor->pieces.isElementHasColor = HasColor;
}

void ToolPalette::SelectTool(PaletteItem& item) {
    // While the portals wait, the tool and the highlight both stay as they are.
    if (editor->portals.IsWaiting()) return;
    if (m_selectedPaletteItem) m_selectedPaletteItem->SetSelected(false);
    m_selectedPaletteItem = &item;
    item.SetSelected(true);
    CreateCursor(item.Shown());
}

void ToolPalette::CreateCursor(const Tool& tool) {
    editor->tool = tool;
    // An element that needs a colour but comes without one gets the first of the present look.
    if (tool.kind == PaletteItemKind::Element && tool.elemColor == M3Color::None && HasColor(tool.elemKind))
        editor->tool->elemColor = ScrollColor(M3Color::None, true);
    editor->ResetMistToolLevel();
    onToolChanged();
}

// A marble is given to the tier, or taken from it. Many others change in strength, size or number.
void ToolPalette::ChangeLevelOf(PaletteItem& item) {
    Tool tool = item.Shown();
    if (tool.IsElement(Kind::Marble)) {
        if (!editor->tier.IsOpen()) return;
        const auto& colors = editor->tier->colors;
        // The second argument is true when the tier lacks the colour, which makes this a switch.
        editor->SetColorUsed(tool.elemColor, std::ranges::find(colors, tool.elemColor) == colors.end());
        return ShowColors();
    }
    const int step = ConstructorHelper::ShiftPressed() ? -1 : 1;
    // With a timerStep of 5, a timer at 20 is asked to become 25, or 15 with Shift.
    if (tool.IsElement(Kind::IceBomb) || tool.IsElement(Kind::Mold))
        tool.ChangeTimerTo(tool.timerValue + step * tool.timerStep);
    else if (tool.kind == PaletteItemKind::Topaz)
        tool.ChangeTopazTo(tool.topazLevel + step);
    else
        tool.ChangeLevelTo(tool.curLevel + 1);
    item.Show(tool);
    // Has to follow Show, because SelectTool reads the tool back from the item.
    SelectTool(item);
}

void ToolPalette::ShowColors() {
    for (PaletteItem* item : palette) {
        if (!item->Shown().IsElement(Kind::Marble)) continue;
        const auto& colors = editor->tier->colors;
        item->SetUsed(std::ranges::find(colors, item->Shown().elemColor) != colors.end());
    }
}

// ---- The wheel

void ToolPalette::ScrollCursorItem(bool up) {
    // A tool must already be at the pointer. This is a reference, so the changes below land in the
    // editor directly.
    Tool& tool = *editor->tool;
    switch (tool.kind) {
        case PaletteItemKind::Element:
            ScrollElement(tool, up);
            break;
        case PaletteItemKind::Blocker:
            if (tool.IsElementBlocker(engine::M3ElementBlockerKind::Ice) && ConstructorHelper::CtrlPressed())
                tool.ChangeIcedElem(up);
            else
                tool.ChangeLevelTo(tool.curLevel + (up ? 1 : -1));
            break;
        case PaletteItemKind::Wall:
            if (tool.isDestroyableWall) tool.ChangeLevelTo(tool.curLevel + (up ? 1 : -1));
            break;
        case PaletteItemKind::Portal:
            tool.ChangePortalDirection(up);
            break;
        case PaletteItemKind::Topaz:
            tool.ChangeTopazTo(tool.topazLevel + (up ? 1 : -1));
            break;
        case PaletteItemKind::Tetris:
            // The tool itself stays the same here; the shape goal in the settings is what changes.
            settings->ScrollTetris(tool.elemKind, up, ConstructorHelper::ShiftPressed());
            break;
        // Other kinds have nothing for the wheel to change, so onToolChanged isn't called for
        // them.
        default:
            return;
    }
    onToolChanged();
}

void ToolPalette::ScrollElement(Tool& tool, bool up) {
    const bool ctrl = ConstructorHelper::CtrlPressed(), shift = ConstructorHelper::ShiftPressed();
    const bool isRocket = tool.elemKind == Kind::Rocket;
    if ((HasColor(tool.elemKind) || isRocket) && !shift && !ctrl) tool.elemColor = ScrollColor(tool.elemColor, up);
    // The order of the branches decides which property the wheel turns. A spring has two states,
    // so both directions flip it. A rocket turns with Ctrl and changes its amount with Shift,
    // never below 1.
    if (tool.elemKind == Kind::IceBomb || tool.elemKind == Kind::Mold)
        tool.ChangeTimerTo(tool.timerValue + (up ? tool.timerStep : -tool.timerStep));
    else if (tool.elemKind == Kind::Spring)
        tool.springIsHor = !tool.springIsHor;
    else if (isRocket && ctrl)
        tool.ChangeRocketDirection(up);
    else if (isRocket && shift)
        tool.rocketTaskAmount = std::max(1, tool.rocketTaskAmount + (up ? 1 : -1));
    else if (tool.maxLives > 1)
        tool.ChangeLevelTo(tool.curLevel + (up ? 1 : -1));
}

}  // namespace tools

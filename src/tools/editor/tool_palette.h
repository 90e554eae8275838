#pragma once

#include <functional>
#include <vector>

#include "tools/board/board_editor.h"
#include "tools/editor/tier_settings.h"

namespace tools {

// The tools beside the board: which one is at the pointer, and what the right button and the wheel change about it.
class ToolPalette : public views::View {
public:
    void Use(BoardEditor& itsEditor, TierSettings& itsSettings);
    void SelectTool(PaletteItem& item);
    void ScrollCursorItem(bool up);
    void ShowColors();  // those that the tier has
    std::function<void()> onToolChanged;

protected:
    void Made() override;

private:
    void CreateCursor(const Tool& tool);
    void ChangeLevelOf(PaletteItem& item);
    static void ScrollElement(Tool& tool, bool up);

    views::Part<> items{*this, "Items"};

    BoardEditor* editor = nullptr;
    TierSettings* settings = nullptr;
    std::vector<PaletteItem*> palette;
    PaletteItem* m_selectedPaletteItem = nullptr;
    platform::Subscription onRightClick;
};

}  // namespace tools

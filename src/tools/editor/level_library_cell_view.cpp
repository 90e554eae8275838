/*
 * Shows one level in a cell that can be used again for another. Made subscribes once, and its
 * handlers read whatever Show has stored last.
 */
#include "tools/editor/level_library_cell_view.h"

#include <utility>

#include "platform/clock.h"

namespace tools {

void LevelLibraryCellView::Made() {
    constexpr double doubleClickDelay = 0.3;
    onClick = GetObject().Find<stage::PointerTarget>()->Clicked.Subscribe([this] {
        const double now = platform::Clock::RealNow();
        const auto open = shown.onOpen;  // a copy, since opening fills the list anew
        if (now - std::exchange(prevClickTime, now) <= doubleClickDelay && open) open();
    });
    onDelete = deleteButton->Clicked.Subscribe([this] {
        const auto remove = shown.onDelete;
        if (remove) remove();
    });
}

void LevelLibraryCellView::Show(Shown level) {
    shown = std::move(level);
    // Keeps a click on the former level from counting as the first of two: from -1, a clock at 0
    // or later is at least 1 second away, more than 0.3.
    prevClickTime = -1;
    GetObject().SetActive(!shown.name.empty());
    GetObject().SetName(shown.name);
    deleteButton->GetObject().SetName(shown.name + " delete");
    levelNameText->SetText(shown.name);
    opened->SetActive(shown.isOpen);
    if (!shown.name.empty()) levelImage->SetSprite(stage::Sprites::FromFile(shown.picture));
}

}  // namespace tools

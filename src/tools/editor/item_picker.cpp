/*
 * Fills a popup with one clickable item per choice, in rows of thirteen, and puts its paper below
 * the item that asked. Open begins with Close, so the items of the last time are gone before new
 * ones are made; a click runs the choice's action and then closes.
 */
#include "tools/editor/item_picker.h"

#include <algorithm>

#include "platform/asked_names.h"
#include "platform/templates.h"
#include "ui/popups/second_tap.h"

namespace tools {

void ItemPicker::Open(const std::vector<Choice>& choices, const PaletteItem& asks) {
    Close();
    constexpr int InARow = 13;
    constexpr double Step = 48;
    for (std::size_t i = 0; i < choices.size(); ++i) {
        auto& item = platform::Templates::Make<PaletteItem>("Small Item"_template, &*items);
        item.GetObject().SetName("pick " + choices[i].name);
        item.GetObject().SetPosition(
            {static_cast<double>(i % InARow) * Step + 30, -static_cast<double>(i / InARow) * Step - 30});
        item.Show(choices[i].shown);
        item.onClick = [this, take = choices[i].take](PaletteItem&) {
            take();
            Close();
        };
    }
    // Rounds up, so that a part of a row counts whole: 14 choices give (14 + 12) / 13 = 2 rows and
    // a height of 2 * 48 + 12 = 108.
    const auto rows = (choices.size() + InARow - 1) / InARow;
    paper->size.y = static_cast<double>(rows) * Step + 12;
    GetObject().SetActive(true);
    PlaceBelow(asks);
    ui::ShieldFromSecondTap(GetObject());
}

void ItemPicker::PlaceBelow(const PaletteItem& item) {
    views::LayOut();
    const stage::Box itself = item.GetObject().Find<views::Rect>()->Inside();
    const stage::Box page = paper->Inside();
    const stage::Vector2 corner = GetObject().ToLocal(item.GetObject().ToWorld({itself.left, itself.bottom}));
    // Further right than this, the paper would reach beyond the picker's right edge.
    const double mostLeft = GetObject().Find<views::Rect>()->Inside().right - page.Width();
    paper->GetObject().SetPosition({std::min(corner.x, mostLeft) - page.left, corner.y - page.top});
}

void ItemPicker::Close() {
    for (platform::Object* item : std::vector(items->Children())) item->Destroy();
    GetObject().SetActive(false);
}

}  // namespace tools

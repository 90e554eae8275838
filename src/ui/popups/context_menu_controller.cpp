/*
 * Fills a menu with one item for each variant and turns a click on an item into a choice. Init may
 * be called again: it drops the old subscriptions and items before it makes new ones.
 */
#include "ui/popups/context_menu_controller.h"

#include <utility>

#include "platform/templates.h"

namespace ui {

void ContextMenuController::Init(std::vector<ContextMenuVariant> newVariants) {
    onItems.clear();
    for (const auto& item : std::exchange(items, {}))
        if (item) item->Destroy();
    variants = std::move(newVariants);
    for (const ContextMenuVariant& variant : variants) {
        auto& item = platform::Templates::Make<ContextMenuItem>(itemTemplate, &*itemsContainer);
        item.Name->SetText(variant.Name);
        item.Icon->SetSprite(variant.Sprite);
        // The size before the item is added, so the first gets 0 and the index matches its place
        // in variants.
        const int index = static_cast<int>(items.size());
        onItems.push_back(item.Button->OnClick.Subscribe([this, index](const auto&) {
            Select(index);
            Close();
        }));
        items.emplace_back(item.GetObject());
    }
}

void ContextMenuController::Select(int index) {
    // Set before the event, so that listeners can already read Result.
    result = index;
    const ContextMenuVariant chosen = variants[static_cast<std::size_t>(index)];  // who hears of it may offer others
    ItemSelected.Raise(chosen, index);
}

}  // namespace ui

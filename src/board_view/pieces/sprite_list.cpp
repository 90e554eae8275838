/*
 * Walks a tree of objects depth first, parents before children, to list sprites or to note tints
 * and put them back later.
 */
#include "board_view/pieces/sprite_list.h"

namespace board_view {

void SpriteList::Collect(platform::Object& root) {
    if (auto* sprite = root.Find<stage::SpriteView>()) sprites.push_back(sprite);
    for (platform::Object* child : root.Children()) Collect(*child);
}

void MadeColors::Restore(platform::Object& view) {
    // Colours are noted on the first call alone, so that call must come before anything is tinted.
    if (colors.empty()) Note(view);
    for (const auto& [tinted, color] : colors) tinted->SetColor(color);
}

void MadeColors::Note(const platform::Object& object) {
    for (const auto& component : object.Components())
        if (auto* tinted = dynamic_cast<platform::Tinted*>(component.get()))
            colors.emplace_back(tinted, tinted->GetColor());
    for (const platform::Object* child : object.Children()) Note(*child);
}

}  // namespace board_view

#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tools/editor/palette_item.h"
#include "views/rect.h"

namespace tools {

// Shows things to choose one from, below the item that asks.
class ItemPicker : public views::View {
public:
    struct Choice {
        std::string name;
        Tool shown;
        std::function<void()> take;
    };
    void Open(const std::vector<Choice>& choices, const PaletteItem& asks);
    void Close();

private:
    void PlaceBelow(const PaletteItem& item);

    views::Part<views::Rect> paper{*this, "Paper"};
    views::Part<> items{*this, "Items"};
    views::Operation close{*this, "Close", [this] { Close(); }};
};

}  // namespace tools

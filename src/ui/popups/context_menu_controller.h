#pragma once

#include <string>
#include <vector>

#include "platform/content_names.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "ui/popups/light_overlay.h"
#include "ui/widgets/input/animated_button.h"

namespace ui {

struct ContextMenuVariant {
    const stage::Sprite* Sprite = nullptr;
    std::string Name;
};

class ContextMenuItem : public views::View {
public:
    views::Part<stage::TextView> Name{*this, "Name"};
    views::Part<stage::SpriteView> Icon{*this, "Icon"};
    views::Part<AnimatedButton> Button{*this};
};

// Offers a few things to choose from, each with a name and a picture, and closes with the choice.
class ContextMenuController : public LightOverlay {
public:
    platform::TemplateName itemTemplate = "Context Menu Item"_template;

    platform::Event<const ContextMenuVariant&, int> ItemSelected;  // with its index
    int Result() const { return result; }                          // the index of the last choice; -1 before

    void Init(std::vector<ContextMenuVariant> newVariants);

private:
    void Select(int index);

    views::Part<> itemsContainer{*this, "Items"};
    std::vector<ContextMenuVariant> variants;
    std::vector<platform::Ref<Object>> items;
    std::vector<platform::Subscription> onItems;
    int result = -1;
};

}  // namespace ui

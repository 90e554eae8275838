#pragma once

#include <string_view>

#include "meta/windows/window_table.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/button.h"
#include "views/view.h"

namespace meta {

// Slides in from the left, with what is to be found in the house besides levels.
class SideMenu : public views::View {
public:
    void Show(Callback onItemClicked);
    void Hide();
    void OnTasksClicked();
    void OnInstagramClicked();
    void OnMessagesClicked();

private:
    template <auto& Window>
    void Open(std::string_view action);
    void Slide(double to, double dark, Callback onEnd = {});

    views::Part<stage::SpriteView> blockerImg{*this, "Blocker"};
    views::Part<> menuRect{*this, "Menu"};
    views::Part<views::Button> instagramButton{*this, "Instagram Menu Button"};
    views::Part<stage::Group> instagramGroup{*this, "Instagram Menu Button"};
    views::Operation hides{*this, "Hide", [this] { Hide(); }};
    views::Operation opensTasks{*this, "OnTasksClicked", [this] { OnTasksClicked(); }};
    views::Operation opensFeed{*this, "OnInstagramClicked", [this] { OnInstagramClicked(); }};
    views::Operation opensMessages{*this, "OnMessagesClicked", [this] { OnMessagesClicked(); }};

    Callback onMenuItemClicked;
    bool isOpen = false;  // while it goes, it takes no second press
    platform::Tween sliding;
};

}  // namespace meta

/*
 * Declares the component through which overlays are opened and later closed or listed. Named parts
 * find the containers in the layout, the collections and the prefab name say which template to
 * make, and the show methods return the new overlay so that the caller can go on working with it.
 * Popups and dialogs are also remembered, and the Active queries filter those lists at each call;
 * tooltips and context menus are not.
 */
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "ui/popups/context_menu_controller.h"
#include "ui/popups/dialog_controller.h"
#include "ui/popups/overlay_collection.h"
#include "ui/popups/tooltip_controller.h"

namespace ui {

// Opens what lies over the level's screen: popups by their names, dialogs and tooltips by their styles, context menus.
// The layout has a container for each kind.
class UIController : public views::View {
public:
    // A collection has to be set before its overlays are asked for; while it is null, the matching
    // show methods throw std::invalid_argument.
    const OverlayCollection* PopupCollection = nullptr;
    const OverlayCollection* TooltipCollection = nullptr;
    const OverlayCollection* DialogStyles = nullptr;
    std::string ContextMenuPrefab = "Context Menu"_template;
    // While it is empty, ShowSettings only writes a line to the log.
    std::function<void()> OpenSettings;  // set by the level's screen, which knows the window

    PopupController& ShowPopup(std::string_view name, const PopupArgs& args = {});
    DialogController& ShowDialog(std::string text, std::string_view style = "default", PopupArgs args = {});
    DialogController& ShowDialog(std::vector<DialogPage> pages, std::string_view style = "default",
                                 PopupArgs args = {});
    TooltipController& ShowTooltip(const TooltipRect& rect, const std::string& text,
                                   std::string_view style = "default");
    TooltipController& ShowTooltip(const TooltipRect& rect, TooltipController::Getter textGetter,
                                   std::string_view style = "default");
    ContextMenuController& ShowContextMenu(Vector2 screenPosition, std::vector<ContextMenuVariant> variants);
    void ShowSettings() const;

    void CloseAll(CloseWay way = CloseWay::Animated);  // but for dialogs

    std::vector<PopupController*> ActivePopups() const { return Open(popups); }  // shown and not yet closed
    std::vector<DialogController*> ActiveDialogs() const { return Open(dialogs); }
    Object& PopupContainer() const { return *popupContainer; }

private:
    // The result holds plain pointers: use them at once and ask again later, since an overlay can
    // close and be destroyed in between.
    template <typename T>
    static std::vector<T*> Open(const std::vector<platform::Ref<T>>& all) {
        std::vector<T*> open;
        for (const auto& known : all)
            if (known && !known->IsClosed()) open.push_back(known.Get());
        return open;
    }
    TooltipController& CreateTooltip(std::string_view style, const TooltipRect& rect);

    views::Part<> popupContainer{*this, "Popups"};
    views::Part<> tooltipContainer{*this, "Tooltips"};
    views::Part<> contextMenuContainer{*this, "Context Menus"};
    views::Part<> dialogContainer{*this, "Dialogs"};
    // Both lists may hold overlays that are closed or gone until the next one of the same kind is
    // shown, so read them through Open.
    std::vector<platform::Ref<PopupController>> popups;
    std::vector<platform::Ref<DialogController>> dialogs;
};

}  // namespace ui

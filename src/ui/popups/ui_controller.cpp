/*
 * Makes overlays from templates inside the container of their kind, sets them up and shows them.
 * Popups, dialogs and tooltips go through Make, which turns a name or style into a template by way
 * of a collection; context menus take theirs from ContextMenuPrefab. Content and place are set
 * before Show, and popups and dialogs are then entered in the lists that the header's queries
 * read.
 */
#include "ui/popups/ui_controller.h"

#include <fmt/core.h>

#include <stdexcept>
#include <utility>

#include "platform/log.h"
#include "platform/templates.h"
#include "ui/popups/screen_place.h"

namespace ui {
namespace {

using platform::Templates;

template <typename T>
T& Make(const OverlayCollection* collection, std::string_view name, const char* kind, Object& container) {
    // A missing collection and an unknown name end the same way, in std::invalid_argument; kind
    // only serves the message.
    const std::string* view = collection ? collection->Find(name) : nullptr;
    if (!view) throw std::invalid_argument(fmt::format("Unknown {} \"{}\".", kind, name));
    return Templates::Make<T>(*view, &container);
}

template <typename T>
void CloseChildren(const Object& container, CloseWay way) {
    // Works on a copy of the list, because an overlay that closes at once may leave the container
    // while the loop still runs.
    for (Object* child : std::vector(container.Children()))
        if (auto* overlay = child->Find<T>()) overlay->Close(way);
}

template <typename T>
void Remember(std::vector<platform::Ref<T>>& all, T& shown) {
    // References that are empty or closed are dropped whenever a new overlay is added, so the list
    // doesn't keep growing with overlays long gone.
    std::erase_if(all, [](const auto& known) { return !known || known->IsClosed(); });
    all.emplace_back(shown);
}

}  // namespace

PopupController& UIController::ShowPopup(std::string_view name, const PopupArgs& args) {
    auto& popup = Make<PopupController>(PopupCollection, name, "popup", *popupContainer);
    popup.Init(args);
    popup.Show();
    Remember(popups, popup);
    return popup;
}

DialogController& UIController::ShowDialog(std::string text, std::string_view style, PopupArgs args) {
    return ShowDialog(std::vector{DialogPage{std::move(text)}}, style, std::move(args));
}

DialogController& UIController::ShowDialog(std::vector<DialogPage> pages, std::string_view style, PopupArgs args) {
    // Init receives the pages only through args, so this entry has to be there before it is
    // called.
    args.Add("pages", std::move(pages));
    auto& dialog = Make<DialogController>(DialogStyles, style, "dialog style", *dialogContainer);
    dialog.Init(args);
    dialog.Show();
    Remember(dialogs, dialog);
    return dialog;
}

// Leaves the tooltip unshown, so that the callers can give it words first.
TooltipController& UIController::CreateTooltip(std::string_view style, const TooltipRect& rect) {
    auto& tooltip = Make<TooltipController>(TooltipCollection, style, "tooltip style", *tooltipContainer);
    tooltip.Configure(rect);
    return tooltip;
}

TooltipController& UIController::ShowTooltip(const TooltipRect& rect, const std::string& text, std::string_view style) {
    auto& tooltip = CreateTooltip(style, rect);
    tooltip.SetText(text);
    tooltip.Show();
    return tooltip;
}

TooltipController& UIController::ShowTooltip(const TooltipRect& rect, TooltipController::Getter textGetter,
                                             std::string_view style) {
    auto& tooltip = CreateTooltip(style, rect);
    tooltip.SetTextGetter(std::move(textGetter));
    tooltip.Show();
    return tooltip;
}

ContextMenuController& UIController::ShowContextMenu(Vector2 screenPosition, std::vector<ContextMenuVariant> variants) {
    auto& menu = Templates::Make<ContextMenuController>(ContextMenuPrefab, &*contextMenuContainer);
    menu.Init(std::move(variants));
    auto& place = *menu.GetObject().Find<views::Rect>();
    PutOnScreen(place, screenPosition, place.pivot.value_or(place.anchor));
    menu.Show();
    return menu;
}

void UIController::ShowSettings() const {
    if (OpenSettings)
        OpenSettings();
    else
        platform::LogInfo("The settings are not available here");
}

void UIController::CloseAll(CloseWay way) {
    CloseChildren<PopupController>(*popupContainer, way);
    CloseChildren<LightOverlay>(*tooltipContainer, way);
    CloseChildren<LightOverlay>(*contextMenuContainer, way);
}

}  // namespace ui

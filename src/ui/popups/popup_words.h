/*
 * Pairs words of a template with small functions that write the value into a field of the overlay.
 * The first table needs only Shaded, so it also fits overlays that are not a PopupController. A
 * word that is left out leaves its field as the constructor set it; for a PopupController,
 * timingsFromAnimation is then false.
 */
#pragma once

#include "ui/popups/popup_controller.h"
#include "views/template_words.h"

namespace ui {

// What the templates of overlays can say. Who makes a popup of his own known gives it both tables:
//     ComponentTypes::Add<WinPopup>(ShadedWords, PopupWords);
inline constexpr platform::TemplateWord<Shaded> ShadedWords[]{
    {"timingsFromAnimation", [](auto& overlay, auto& value) { overlay.BgTimingsFromAnimation = value.Bool(); }},
    {"fadeInTime", [](auto& overlay, auto& value) { overlay.BgFadeInTime = value.Number(); }},
    {"fadeOutTime", [](auto& overlay, auto& value) { overlay.BgFadeOutTime = value.Number(); }},
    {"shadeAlpha", [](auto& overlay, auto& value) { overlay.BackgroundAlpha = value.Number(); }},
    {"shadeColor", [](auto& overlay, auto& value) { overlay.bgColor = views::ColorOf(value); }},
    {"hasShade", [](auto& overlay, auto& value) { overlay.BackgroundEnabled = value.Bool(); }},
    {"showsShade", [](auto& overlay, auto& value) { overlay.BackgroundVisible = value.Bool(); }},
    {"tapsGoThrough", [](auto& overlay, auto& value) { overlay.BgPassThrough = value.Bool(); }}};

// Kept apart because CloseOnBgClick belongs to PopupController and not to Shaded.
inline constexpr platform::TemplateWord<PopupController> PopupWords[]{
    {"closesOnShadeTap", [](auto& popup, auto& value) { popup.CloseOnBgClick = value.Bool(); }}};

}  // namespace ui

/*
 * Turns clicks on a text into opened links: Created finds the text and subscribes, and a click is
 * looked up by its position.
 */
#include "meta/story/bubbles/clickable_text.h"

#include <algorithm>
#include <array>
#include <stdexcept>
#include <string_view>

#include "platform/log.h"
#include "platform/stage/links.h"
#include "platform/stage/text_view.h"

namespace meta {

void ClickableText::Created() {
    text = GetObject().Find<stage::TextView>();
    // Fails at creation, since Covers and the handler below use the text without a check.
    if (!text) throw std::logic_error("links stand in a text");
    onTouch = Happened.Subscribe([this](const stage::PointerEvent& event) {
        if (event.phase == stage::PointerPhase::Click) OnPointerClick(text->LinkAt(event.position));
    });
}

bool ClickableText::Covers(platform::Vector2 world) const { return !text->LinkAt(world).empty(); }

void ClickableText::OnPointerClick(const std::string& link) {
    constexpr std::array<std::string_view, 3> Allowed{"https:", "http:", "mailto:"};
    // The comparison heeds case, so "HTTPS:" is refused. An empty link matches no start either and
    // ends in the warning.
    if (std::ranges::any_of(Allowed, [&](std::string_view start) { return link.starts_with(start); }))
        stage::Links::Open(link);
    else
        platform::LogWarning("Not a link that a text may open: {}", link);
}

}  // namespace meta

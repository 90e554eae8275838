/*
 * Declares the popup that presents one dialog author.
 */
#pragma once

#include "game/registry/story_cast.h"
#include "platform/stage/text_view.h"
#include "ui/popups/growing_popup.h"

namespace meta {

// Who somebody in the house is.
class DialogAuthorInfoWindow : public ui::GrowingPopup {
public:
    // The author is only read during the call: the views are filled at once and no reference is
    // kept.
    void Show(const game::DialogAuthorScriptableObject& author);
    void Hide() { Close(); }

private:
    ui::Part<stage::SpriteView> authorImg{*this, "Who"};
    ui::Part<stage::TextView> authorNameLbl{*this, "Title"};
    ui::Part<stage::TextView> authorDescLbl{*this, "Words"};
    ui::Operation hides{*this, "Hide", [this] { Hide(); }};
};

}  // namespace meta

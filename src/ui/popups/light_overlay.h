#pragma once

#include <string>

#include "platform/asked_names.h"
#include "platform/routine.h"
#include "ui/popups/shaded.h"

namespace ui {

// What tooltips and context menus share: a tap beside them closes them, and they are gone when "hide" has ended.
class LightOverlay : public views::View, public Shaded {
public:
    std::string showSoundName = "meta_thought_bubble"_sound;

    LightOverlay() : Shaded(static_cast<View&>(*this)) {}

    void Show();
    void Close(CloseWay way = CloseWay::Animated);  // only the first counts

protected:
    void Made() override;
    void Destroyed() override { RemoveShade(); }
    bool IsClosing() const { return closing; }

private:
    platform::Routine HideAndDestroy();

    bool closing = false;
};

}  // namespace ui

#pragma once

#include <string>

#include "meta/widgets/popups/shaded.h"
#include "platform/asked_names.h"
#include "platform/routine.h"

namespace meta {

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

}  // namespace meta

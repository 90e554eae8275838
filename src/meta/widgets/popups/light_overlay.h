#pragma once

#include "meta/widgets/popups/shaded.h"
#include "platform/routine.h"

namespace meta {

// What tooltips and context menus share: a tap beside them closes them, and they are gone when "hide" has ended.
class LightOverlay : public views::View, public Shaded {
public:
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

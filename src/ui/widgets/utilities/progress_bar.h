#pragma once

#include "platform/event.h"
#include "views/rect.h"
#include "views/view.h"

namespace ui {

// A bar whose part "Fill" is as long as its amount says.
class ProgressBar : public views::View {
public:
    double Amount = 0;  // 0 to 1

protected:
    void Enabled() override;
    void Disabled() override { onLaidOut.End(); }

private:
    void Apply();

    views::Part<views::Rect> fullRect{*this};
    views::Part<views::Rect> fill{*this, "Fill"};
    platform::Subscription onLaidOut;
};

}  // namespace ui

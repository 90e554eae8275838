#pragma once

#include "views/rect.h"
#include "views/view.h"

namespace meta {

// A bar whose part "Fill" is as long as its amount says.
class ProgressBar : public views::View {
public:
    double Amount = 0;  // 0 to 1

protected:
    void Made() override { Apply(); }
    void LateUpdate() override { Apply(); }

private:
    void Apply();

    views::Part<views::Rect> fullRect{*this};
    views::Part<views::Rect> fill{*this, "Fill"};
};

}  // namespace meta

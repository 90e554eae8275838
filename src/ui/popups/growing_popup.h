#pragma once

#include "ui/popups/base_popup.h"

namespace ui {

// Comes from nothing and goes into nothing, in a quarter of a second, as lists and cards do.
class GrowingPopup : public BasePopup {
protected:
    void BaseShowAnim(Callback onShow = {}) override;
    void BaseHideAnim(Callback onHide = {}) override;

private:
    void Scale(double scale, double dark, Callback onEnd);

    platform::Tween growing;
};

}  // namespace ui

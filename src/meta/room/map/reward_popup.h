#pragma once

#include "ui/popups/base_popup.h"

namespace meta {

// The rooms that stand are all awake. It shows where somebody is still to be heard.
class RewardPopup : public ui::BasePopup {
public:
    void ShowCommingSoon();
    void Hide();

protected:
    void Update() override;

private:
    views::Part<> linesContainer{*this, "Rays"};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};
    bool canHide = false;
};

}  // namespace meta

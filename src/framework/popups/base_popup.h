#pragma once

#include "framework/signal_bus.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace framework {

using platform::Object;
using views::Missing;
using views::Operation;
using views::Part;

// A popup that a signal opens: its content grows out of the middle over a darkened screen. In the layout these are
// "Content" and "Background", which can be a button.
class BasePopup : public views::View {
public:
    bool closeFromTapOnBack = false;

    platform::Event<> WillShow, Shown, WillHide, Hidden;

    void Construct(SignalBus& injectedBus) { signalBus = &injectedBus; }
    virtual void Hide() { DefaultHide(); }

protected:
    void Made() override;
    void DefaultShow();
    void DefaultHide();
    virtual void RunShowAnimation();
    virtual void RunHideAnimation();  // ends with Hidden, or the popup never goes back to its pool

    SignalBus* signalBus = nullptr;
    Part<> contentHolder{*this, "Content"};

private:
    void TakePresses(bool takes);
    void Move(double scale, double darkness, const platform::Event<>& whenDone);

    Part<stage::SpriteView> background{*this, "Background"};
    Operation hide{*this, "Hide", [this] { Hide(); }};
    platform::Tween zoom, fade;
    platform::Subscription onBackgroundTap;
};

// A popup that one kind of signal opens.
template <typename Signal>
class SignalPopup : public BasePopup {
public:
    virtual void Show(const Signal&) { DefaultShow(); }
};

}  // namespace framework

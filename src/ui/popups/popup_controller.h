#pragma once

#include "platform/routine.h"
#include "ui/popups/base_popup.h"
#include "ui/popups/popup_args.h"
#include "ui/popups/shaded.h"

namespace ui {

enum class PopupState { Unknown, Showing, Shown, Closing, Closed };

// A popup of the level's screen. Its host gives it its arguments, then shows it; it closes itself, or is closed.
class PopupController : public BasePopup, public Shaded {
public:
    bool CloseOnBgClick = false;

    PopupController() : BasePopup(Missing::IsAllowed), Shaded(static_cast<views::View&>(*this)) {
        BgTimingsFromAnimation = false;
    }

    PopupState State() const { return state; }
    platform::Event<> Closing, Closed;  // each is raised once
    bool IsClosed() const { return isClosed; }

    virtual void Init(const PopupArgs&) {}
    void Show();
    void Close(CloseWay way = CloseWay::Animated);
    platform::Routine WaitTillClosing();  // may be awaited by what outlives the popup

protected:
    void Made() override;
    void Destroyed() override { RemoveShade(); }

    virtual void OnBackgroundClick();
    virtual void OnShowing() {}
    virtual void OnShown() {}
    virtual void OnClosing() {}
    virtual void OnClosed() {}

private:
    platform::Routine SetShownAfter(double seconds);
    platform::Routine DestroyAfter(double seconds);
    static platform::Routine WaitFor(platform::Ref<PopupController> popup);
    void SetShown();
    void RaiseClosed();

    PopupState state = PopupState::Unknown;
    bool isClosed = false;
    platform::Running setShownStateRoutine;

    Operation close{*this, "Close", [this] { Close(); }};
    Operation sayOpened{*this, "OnPopupOpened", [this] { OnPopupOpened(); }};  // for clips, which make the sound
    Operation sayClosed{*this, "OnPopupClosed", [this] { OnPopupClosed(); }};
};

}  // namespace ui

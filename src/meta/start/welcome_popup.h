#pragma once

#include "framework/popups/base_popup.h"
#include "framework/popups/popup_signals.h"
#include "meta/windows/entrance/room_entrance.h"
#include "platform/stage/group.h"

namespace meta {

// The welcome window as a popup that a signal opens. It logs the player in before it downloads anything.
class WelcomePopup : public framework::SignalPopup<framework::ShowWelcomePopupSignal>, public RoomEntrance {
public:
    WelcomePopup() : RoomEntrance(static_cast<views::View&>(*this)) {}

    void Show(const framework::ShowWelcomePopupSignal& signal) override;

protected:
    void Started() override { HearSlider(); }
    void RunShowAnimation() override;
    void RunHideAnimation() override;

private:
    void EnterRoom() override;
    void Close() override { Hide(); }
    void DownloadDependencies() override;

    Part<stage::Group> group{*this};
};

}  // namespace meta

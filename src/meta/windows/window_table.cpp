#include "meta/windows/window_table.h"

#include "game/profile/offer_progress.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_port.h"
#include "meta/windows/ui_manager.h"

namespace meta {
namespace {

// Shows the buttons before anything else goes on, as what goes on may hide them again or select one.
template <typename Told>
void ShowUIBefore(Told& told) {
    told = [told = std::move(told)] {
        UIManager::Instance().SetUIVisibility(true);
        if (told) told();
    };
}

}  // namespace

template class AllWindows<>;  // also those that nobody opens are looked at when the content is checked

// A window takes the place of whatever looks in by itself: a hint, and in the room the stars of a won level.
void WindowPreparations::HideHint() {
    UIManager::Instance().HideTooltipDialog();
    const RoomPort* room = RoomPort::Current();
    if (room && room->IsRoomEntered()) WindowTable::CreateWinStreakFlashPopup.Hide();
}

void WindowPreparations::HideUIBehind(Vector2& /*openPos*/, Callback& onHide, OnCancel& onCancel) {
    if (UIManager::Instance().IsRoomUIHidden()) return;  // who has hidden it shows it again
    UIManager::Instance().SetUIVisibility(false);
    ShowUIBefore(onHide);
    ShowUIBefore(onCancel);
}

void WindowPreparations::FindOffer(game::OfferType& type, OnCancel& /*onCancel*/, Callback& /*onSuccess*/) {
    if (type == game::OfferType::Unknown) type = game::UserData::CurrentOfferType();
}

void WindowPreparations::TellTutorials(std::string& /*text*/) { ActionBus::OnAction("commingSoonPopupOpened"_action); }

}  // namespace meta

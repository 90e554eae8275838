/*
 * Runs the delivery popups and the lesson about delivery. One class, DeliverPopup, serves the
 * delivery, the lack of money and short messages, each prepared by its own opener in AddDelivery.
 * The lesson is queued when the room is entered and due; closing it marks the restore tutorial as
 * started and lets the room check its tutorials again.
 */
#include "meta/economy/delivery/deliver_popup.h"

#include <utility>

#include "game/profile/tutorial_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/component_types.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

constexpr double Time = 0.25;  // seconds

bool IsLessonDue() {
    // The last test keeps a second lesson from opening over one that is already on the screen.
    return !UserData::IsRestoreTutorialStarted() && UserData::IsDeliveryTutorialTime() &&
           !UIManager::CreateDeliveryPopup.Current();
}

struct LessonModel : WindowQueueModel {
    LessonModel() : WindowQueueModel(WindowKind::DeliveryPopup) {}
    void Open() override {
        // Asked again, because things may have changed while the model waited in the queue.
        if (!IsLessonDue()) return;
        UserData::IsRestoreDeliveryTutorialCompleted = true;
        UIManager::CreateDeliveryPopup();
    }
};

// The lesson comes with the end of the talk about the fourth choice. Where the game has ended before the lesson was
// read, it waits in the queue at the next start.
class DeliveryLesson final : public RoomGuest {
    void OnRoomEntered() override {
        if (IsLessonDue()) WindowQueueManager::Open(LessonModel());
    }
};

}  // namespace

void DeliverPopup::Show() {
    // Layouts with a body use the animation of the base popup. Those without one have their whole
    // object scaled from 0 to 1, which is why presses are switched on by hand here.
    if (bodyRect) {
        CalculatePivot();
        BaseShowAnim();
    } else {
        TakePresses(true);
        GetObject().SetScale(0);
        platform::ScaleTo(GetObject(), 1).Over(Time).Play();
    }
    // Sent as soon as the opening starts, without waiting for the animation.
    ActionBus::OnAction("onDeliverPopupOpened"_action);
}

void DeliverPopup::ShowHedgehog() {
    if (const auto* hedgehog = game::DataManager::Instance().GetMainCharacter())
        who->SetSprite(hedgehog->GetEmotionSprite(game::DialogAuthorEmotion::Discontent));
}

void DeliverPopup::BaseHideAnim(Callback onHide) {
    // Presses stop first, so that nothing can be pressed while the popup shrinks.
    TakePresses(false);
    if (bodyRect && screenBlocker) platform::Fade(*screenBlocker, 0).Over(Time).Play();
    // Called when the closing begins, whereas onHide comes 0.25 seconds later with the end of the
    // animation.
    OnPopupClosed();
    (bodyRect ? ScaleBody(0) : platform::ScaleTo(GetObject(), 0)).Over(Time).OnComplete(std::move(onHide)).Play();
}

void DeliverPopup::OnClaimClicked() {
    // The action follows the closing, so whoever listens finds the popup gone.
    Close([] { ActionBus::OnAction("onDeliverPopupClosed"_action); });
}

void DeliverPopup::OnPlayClicked() {
    // A second press during the closing would otherwise start the level twice.
    if (IsClosing()) return;
    OnClaimClicked();
    if (const RoomPort* room = RoomPort::Current())
        views::Operation::Call(room->CenterPoint(), "RoomManager.PlayMainLevel", false);
}

void DeliveryTutorialPopup::Hide() {
    // Set before the tutorials are checked, so that the check sees it. It also makes IsLessonDue
    // false from here on.
    UserData::IsRestoreTutorialStarted = true;
    Close();
    if (RoomPort* room = RoomPort::Current()) room->CheckTutorials();
}

void AddDelivery() {
    platform::ComponentTypes::Add<DeliverPopup, DeliveryTutorialPopup>();
    UIManager::CreateDeliveryPopup.Is<DeliveryTutorialPopup>(&DeliveryTutorialPopup::Show);
    UIManager::CreateDeliverPopup.Is<DeliverPopup>(&DeliverPopup::Show);
    UIManager::CreateNotEnoughtMoneyPopup.Is<DeliverPopup>([](auto& popup, Vector2 openPos) {
        // The position and the picture are set before Show, which starts the animation.
        popup.SetOpenPosition(openPos);
        popup.ShowHedgehog();
        popup.Show();
    });
    UIManager::CreateTempMessagePopup.Is<DeliverPopup>([](auto& popup, const std::string& text) {
        // An empty text leaves the one that the layout has.
        if (!text.empty()) popup.SetText(text);
        popup.Show();
    });
    // Static, since the guest is registered by reference and must stay alive after this function.
    static DeliveryLesson lesson;
    RoomGuest::Add(lesson);
}

}  // namespace meta

#pragma once

#include <string>
#include <vector>

#include "game/settings/vocabulary.h"
#include "meta/economy/season/event_script.h"
#include "platform/event.h"

namespace meta {

// Follows the script of the event's room: at fixed points of its story the room's pictures change, the narrator speaks,
// or one of the event's pages opens. Of the steps that wait for the same moment only the first one is ever done.
class EventManager {
public:
    static EventManager& I();

    void ConfigEvent(const std::string& eventName);  // of the room that was built; most have none
    void RestoreProgress();

    void OnMessageReceived(int messageId);
    void OnIterationMaked();
    void OnDialogClosed();
    void OnHeloweenBuyed();
    // Gives a night that was bought when its page had closed already. It waits for the end of a talk, and after an
    // ending for the next run. Where the game has ended just before that page opened, this opens it.
    void GiveBoughtNight();

    void ExecuteStep(EventObject step, bool ignorePassedCheck);

private:
    template <typename Value>
    void RunFirst(Value EventObject::*moment, Value now);
    void Do(const EventObject& step);
    void ShowRoomAsLeft();

    void OfferNight();
    void TellNight(int step);
    void FinishEvent();

    std::vector<EventObject> steps;
    platform::Subscription onNightTold;
};

}  // namespace meta

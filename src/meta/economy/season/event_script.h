#pragma once

#include <string>
#include <vector>

#include "platform/files.h"
#include "platform/named_enum.h"

namespace meta {

// What a step of the season does. Scripts know these by name; profiles keep only the ids of steps.
NAMED_ENUM(EventActionType, HideLightnings = 0, ShowLightning = 1, ShowPlotChosen = 2, ShowBuyHeloweenPopup = 3,
           HeloweenBuyed = 4, HideSleep = 5, ShowSleep = 6, ShowEnd_1 = 7, ShowEnd_2 = 8, ShowEnd_3 = 9, ShowEnd_4 = 10,
           ShowEnd_5 = 11, FinishEvent = 12, ShowEnd_6 = 13, HideEndImage = 14, ShowIterationButtons = 15,
           ShowIterationButtonsAndHideLightnings = 16);

// One step of the event's script. Whichever of its three moments comes runs it, once.
struct EventObject {
    int id = 0;
    int startFromMessageId = 0;      // the story has come to this line
    int iterationNumber = -1;        // so many choices are made
    int dialogClosedMessageId = -1;  // a talk has closed, and the story goes on with this line
    EventActionType actionType = EventActionType::HideLightnings;
    bool needToRestore = true;  // may be done again when the player comes back

    std::string Fault() const;
};

// The steps in the order of their ids. None when there is no such script.
std::vector<EventObject> ReadEventScript(const platform::Files::Path& script);

}  // namespace meta

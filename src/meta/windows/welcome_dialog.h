#pragma once

#include <string>

#include "platform/routine.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/slider.h"
#include "views/view.h"

namespace meta {

// Lies over the fresh room until the player slides it open. The same window tells of a download that the room needs, of
// an update without which nobody plays on, and of a fault.
class WelcomeDialog : public views::View {
public:
    static inline bool IsDownloadShowed = false;  // one has been shown in this run

    // Downloads a picture of the room with all that belongs to it, and closes the window. The room waits for it:
    //     co_await window.ShowDownloadHandler("kitchen_oven_1");
    platform::Routine ShowDownloadHandler(std::string spriteName);
    void ShowError(const std::string& error, const std::string& debugInfo);
    void Hide();
};

}  // namespace meta

/*
 * Passes presses, releases and clicks on to a squash, which scales the object, and stops it when
 * the target is disabled, so that no shrunken scale stays.
 */
#include "views/springy_target.h"

namespace views {

void SpringyTarget::Created() {
    squash.Begin(GetObject());
    onTouch = Happened.Subscribe([this](const stage::PointerEvent& event) {
        if (event.phase == stage::PointerPhase::Down) squash.Press();
        if (event.phase == stage::PointerPhase::Up) squash.Release();
        if (event.phase == stage::PointerPhase::Click) squash.Click();
    });
}

void SpringyTarget::Disabled() {
    PointerTarget::Disabled();
    squash.Stop();
}

}  // namespace views

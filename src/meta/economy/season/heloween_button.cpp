/*
 * Counts down to the season's end while the button is enabled. When the time runs out the button
 * hides; enabled later, it shows without its time plate.
 */
#include "meta/economy/season/heloween_button.h"

#include "game/settings/game_settings.h"
#include "meta/economy/season/season.h"
#include "platform/component_types.h"

namespace meta {

void HeloweenButton::ConfigTimer() {
    const bool isCounted = game::GameSettings::Timestamp() < Season::End();
    plate->SetActive(isCounted);
    if (isCounted) countdown.Follow(*timerLbl, Season::End, [this] { GetObject().SetActive(false); });
}

void AddHeloweenButton() { platform::ComponentTypes::Add<HeloweenButton>(); }

}  // namespace meta

/*
 * Plays one random sound of the city by putting a drawn number into a numbered sound name.
 */
#include "meta/room/city_sounds.h"

#include "platform/asked_names.h"
#include "platform/random.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

void PlayRandomCitySound() {
    const int which = platform::Random::ForLooks().Whole(1, 4);
    ui::SoundManager::Instance().PlaySound(platform::Numbered("sfx_main_city_0{1..3}_1"_sound, which));
}

}  // namespace meta

#pragma once

namespace meta {

void PlayRandomCitySound();  // what comes in from outside when the player enters the room

}  // namespace meta

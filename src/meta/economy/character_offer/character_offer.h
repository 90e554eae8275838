#pragma once

namespace meta {

// Offers other looks for the player's hedgehog.
void AddCharacterOffer();

}  // namespace meta

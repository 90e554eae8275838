#pragma once

namespace meta {

// Another look for the host.
void AddCharacterOffer();

}  // namespace meta

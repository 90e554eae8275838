#pragma once

namespace meta {

// The stars under which the player was born, asked once.
void AddZodiac();

}  // namespace meta

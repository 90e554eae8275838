#pragma once

namespace meta {

// The stars under which the player was born. Each streak that begins asks for them, until he has chosen.
void AddZodiac();

}  // namespace meta

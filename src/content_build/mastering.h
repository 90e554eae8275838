#pragma once

#include <array>

#include "content_build/instruments.h"

namespace content_build {

using Sides = std::array<Samples, 2>;

// Puts the sound into a small wooden room; the sides grow by the time the room rings on.
void AddRoom(Sides& sides, double amount);

// Lays what sounds on after the end over the beginning, so that the end meets it without a seam.
void CloseLoop(Sides& sides, double seconds);

// Cuts silence from the end of a sound that plays once.
void TrimEnd(Sides& sides);

// Brings the loudest moment, as an ear weighs it, to a loudness in decibels, and rounds off what would be too high.
void Level(Sides& sides, double loudness);

}  // namespace content_build

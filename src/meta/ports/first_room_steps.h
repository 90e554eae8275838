#pragma once

// The steps of the first room's script on which screens depend. What lies between them is the script's own matter.
namespace meta::FirstRoomSteps {

constexpr int BeforePlaying = 100;                                  // then the play button comes,
constexpr int PlayingPauses = 107, PlayingGoesOn = 220;             // is gone after the one, and back after the other
constexpr int FirstWithoutClosing = 262, LastWithoutClosing = 263;  // a chat can't be closed before its end
constexpr int LastOfDecorating = 339;
constexpr int TakePicture = 341;  // a script that still waits when all is chosen goes on here
constexpr int LastTalk = 410;     // then the button to the map comes

}  // namespace meta::FirstRoomSteps

#pragma once

// The steps of the first room's script by which screens go. What lies between them is the script's own matter.
namespace meta::FirstRoomSteps {

constexpr int BeforePlaying = 100;                                  // then the play button comes,
constexpr int PlayingPauses = 107, PlayingGoesOn = 220;             // is gone after the one, and back after the other
constexpr int FirstWithoutClosing = 262, LastWithoutClosing = 263;  // chats have no button that closes them
constexpr int LastOfDecorating = 339;
constexpr int TakePicture = 341;  // here it goes on once everything is chosen
constexpr int LastTalk = 410;     // then the picture feed has its button

}  // namespace meta::FirstRoomSteps

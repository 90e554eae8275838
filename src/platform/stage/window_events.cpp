/*
 * Empties SDL's event queue and feeds what it finds to Pointer, RightButton, Keys and Screen. Take
 * sorts the events by type and gives most of them to a small function for their kind, which turns
 * places into those of the screen, counted from the bottom left, and keys into names. The table of
 * fingers outlives a call, so that a finger keeps its pointer number from touch to lift.
 */
#include "platform/stage/window_events.h"

#include <SDL.h>

#include <algorithm>
#include <vector>

#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"
#include "platform/stage/right_button.h"
#include "platform/stage/screen.h"

namespace stage {
namespace {

// -1 marks a free place. Places aren't erased, as that would renumber the fingers behind them.
std::vector<SDL_FingerID> fingers;  // by pointer number

// Gives the finger's own place, else the first free one, else a new one at the end. With fingers 7
// and 9 as 0 and 1, lifting 7 frees 0; a new finger 12 gets 0 while 9 stays 1.
int PointerOf(SDL_FingerID finger) {
    auto place = std::find(fingers.begin(), fingers.end(), finger);
    if (place == fingers.end()) place = std::find(fingers.begin(), fingers.end(), -1);
    if (place == fingers.end()) place = fingers.insert(fingers.end(), finger);
    *place = finger;
    return static_cast<int>(place - fingers.begin());
}

// Takes parts from 0 to 1 with y counted downwards, and turns y over: on a screen of 1920 by 1080,
// (0.25, 0.25) becomes (480, 810).
Vector2 PartOfScreen(double x, double y) { return {x * Screen::Size().x, (1 - y) * Screen::Size().y}; }

// The window system may count in points that are larger than a pixel.
Vector2 MousePlace(Uint32 windowId, int x, int y) {
    int width = 1, height = 1;
    if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &width, &height);
    // Half a point more aims at the point's middle: with 800 points across 1600 pixels, point 0
    // lands at 1, between its two pixels.
    return PartOfScreen((x + 0.5) / width, (y + 0.5) / height);
}

void TakeWindow(const SDL_WindowEvent& event) {
    if (event.event == SDL_WINDOWEVENT_MINIMIZED) Screen::PutAway(true);
    if (event.event == SDL_WINDOWEVENT_RESTORED) Screen::PutAway(false);
}

void TakeMouse(const SDL_MouseButtonEvent& event) {
    Vector2 place = MousePlace(event.windowID, event.x, event.y);
    if (event.button == SDL_BUTTON_RIGHT)
        event.state == SDL_PRESSED ? RightButton::FeedDown(place) : RightButton::FeedUp(place);
    if (event.button != SDL_BUTTON_LEFT) return;
    event.state == SDL_PRESSED ? Pointer::FeedDown(place) : Pointer::FeedUp(place);
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
    int pointer = PointerOf(event.fingerId);
    Vector2 place = PartOfScreen(event.x, event.y);
    if (event.type == SDL_FINGERDOWN) Pointer::FeedDown(place, pointer);
    if (event.type == SDL_FINGERMOTION) Pointer::FeedMove(place, pointer);
    if (event.type != SDL_FINGERUP) return;
    Pointer::FeedUp(place, pointer);
    // Freed for the next finger; otherwise the table would grow with new finger ids.
    fingers[static_cast<std::size_t>(pointer)] = -1;
}

// A key goes by its letter in the player's layout. Where that isn't in ASCII the key's place counts, and so it always
// does for the key beside the 1, which is another sign on every keyboard.
const char* NameOf(const SDL_Keysym& key) {
    // Keys without a character, such as F1, carry the mask and so go by their name. A Cyrillic
    // letter such as 0x444 has neither mark and goes by its place.
    const bool isLatin = key.sym < 0x80 || (key.sym & SDLK_SCANCODE_MASK) != 0;
    const bool goesByPlace = !isLatin || key.scancode == SDL_SCANCODE_GRAVE;
    return goesByPlace ? SDL_GetScancodeName(key.scancode) : SDL_GetKeyName(key.sym);
}

void TakeKey(const SDL_KeyboardEvent& event) {
    const char* key = NameOf(event.keysym);
    event.state == SDL_PRESSED ? Keys::FeedDown(key) : Keys::FeedUp(key);
}

}  // namespace

void WindowEvents::Take() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT:
                Screen::Quit();
                break;
            case SDL_WINDOWEVENT:
                TakeWindow(event.window);
                break;
            case SDL_MOUSEMOTION:
                Pointer::FeedMove(MousePlace(event.motion.windowID, event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                TakeMouse(event.button);
                break;
            case SDL_MOUSEWHEEL:
                Pointer::FeedWheel(event.wheel.preciseY);
                break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP:
                TakeFinger(event.tfinger);
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                TakeKey(event.key);
                break;
            case SDL_TEXTINPUT:
                Keys::FeedText(event.text.text);
                break;
            default:
                break;
        }
    }
}

}  // namespace stage

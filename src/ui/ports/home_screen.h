#pragma once

#include <string>

#include "platform/object.h"

namespace ui {

// The screen that the game comes home to. It chooses the music, and popups open over it. There is none at first.
class HomeScreen {
public:
    static HomeScreen* Current() { return current; }

    virtual platform::Object& CenterPoint() const = 0;        // on the canvas, where popups and rewards come from
    virtual std::string GetGamplayAudioClipName() const = 0;  // the music of the room that is shown

    HomeScreen(const HomeScreen&) = delete;
    HomeScreen& operator=(const HomeScreen&) = delete;

protected:
    HomeScreen() { current = this; }
    virtual ~HomeScreen() {
        if (current == this) current = nullptr;
    }

private:
    static inline HomeScreen* current = nullptr;
};

}  // namespace ui

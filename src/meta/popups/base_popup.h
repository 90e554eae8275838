#pragma once

#include <functional>
#include <string>

#include "platform/asked_names.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

using platform::Object;
using platform::Vector2;

// What the popups of rooms and levels share: their body breathes in over a darkened screen, with a sound.
class BasePopup : public views::View {
public:
    using Callback = std::function<void()>;

    std::string openSoundName = "Popup open"_sound;
    std::string closeSoundName = "Popup closed"_sound;
    double fadeVal = 0.3921;  // how dark the screen behind gets

    void SetOpenPosition(Vector2 pos) { openPosition = pos; }  // in screen pixels, as a button has it

protected:
    virtual void OnPopupOpened();
    virtual void OnPopupClosed();
    virtual void BaseShowAnim(Object& bodyRect, stage::SpriteView* screenBlocker, const Callback& onShow = {});
    virtual void BaseHideAnim(Object& bodyRect, stage::SpriteView* screenBlocker, const Callback& onHide = {});

    // Lets what is scaled from now on shrink towards the opening point; the middle of the room when there is none.
    void CalculatePivot(Object& windowContent);

private:
    Vector2 openPosition;
};

}  // namespace meta

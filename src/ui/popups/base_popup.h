#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/asked_names.h"
#include "platform/event.h"
#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace ui {

using platform::Object;
using platform::Vector2;
using views::Missing;
using views::Operation;
using views::Part;

// What the popups of rooms and levels share. The body of most breathes in over a darkened screen, with a sound, and
// goes the same way. In the layout these are "Body" and "Blocker".
class BasePopup : public views::View, public platform::PoolListener {
public:
    using Callback = std::function<void()>;

    // One is back in its pool, and what belongs to its end is done: whatever has waited for that may come.
    static inline platform::Event<> Gone;
    static bool IsOneLeaving() { return leaving > 0; }  // back in its pool, while its `then` still runs

    std::string openSoundName = "Popup open"_sound;
    std::string closeSoundName = "Popup closed"_sound;
    double fadeVal = 0.3921;  // how dark the screen behind gets

    void SetOpenPosition(Vector2 pos) { openPosition = pos; }  // in screen pixels, as a button has it

protected:
    explicit BasePopup(Missing whenBodyIsMissing = Missing::IsAFault);  // one that opens in its own way needs no body

    // Closes it, once: it goes back to its pool when that has been seen, and `then` comes right after.
    void Close(Callback then = {});
    void ReturnToPool(const Callback& then = {});  // at once
    bool IsClosing() const { return isClosing; }   // or has closed
    bool IsOpening() const { return bodyAnim && !isClosing; }

    void OnSpawned() override { isClosing = false; }
    virtual void OnPopupOpened();
    virtual void OnPopupClosed();
    virtual void BaseShowAnim(Callback onShow = {});
    virtual void BaseHideAnim(Callback onHide = {});
    void TakePresses(bool takes);  // for popups that open or close in their own way

    // From now on the body grows from the opening point and shrinks to it; that is the middle of the room's screen
    // where none was set.
    void CalculatePivot();
    platform::Tween ScaleBody(double scale) const;

    Part<> bodyRect;
    Part<stage::SpriteView> screenBlocker{*this, "Blocker", Missing::IsAllowed};

private:
    struct Pivot {
        Vector2 point;
        Vector2 place;  // of the body in its full size
        Vector2 PlaceAt(double scale) const { return point + (place - point) * scale; }
    };
    Vector2 openPosition;
    std::optional<Pivot> pivot;
    platform::Tween bodyAnim, blockerAnim;
    bool isClosing = false;
    static inline int leaving = 0;
};

}  // namespace ui

#pragma once

#include <stdexcept>

#include "engine/model/vocabulary.h"
#include "engine/ports/port.h"
#include "platform/event.h"
#include "platform/vector2.h"

namespace engine {

// A rectangle of the screen in pixels from the lower left.
struct ScreenRect {
    platform::Vector2 bottomLeft;
    platform::Vector2 topRight;

    platform::Vector2 Middle() const { return (bottomLeft + topRight) / 2; }
};

// The match screen as a whole, and the panel that the board is fitted into.
class BoardScreen : public virtual Port {
public:
    platform::Event<> OnSizeChanged;  // the board panel changed its size

    virtual ScreenRect GetBoardPanel() { throw std::logic_error("GetBoardPanel is not implemented"); }
    virtual void InvokeRectTransformListener() { OnCalled(__func__); }  // raises OnSizeChanged
    virtual void RandomSize() { OnCalled(__func__); }                   // changes the panel's size by a hair
    virtual bool IsFromConstructor() const { return false; }
    virtual void SetScale(platform::Vector2) { OnCalled(__func__); }
    virtual void SetBackground(M3LevelKind) { OnCalled(__func__); }
    virtual void SetBackgroundActive(bool) { OnCalled(__func__); }
    virtual void SetBackgroundParticlesActive(bool) { OnCalled(__func__); }
    virtual void DarklightBackground(bool /*dark*/) { OnCalled(__func__); }
    virtual void ResetBackDarkTween() { OnCalled(__func__); }
    virtual void ResetEffects() { OnCalled(__func__); }

    virtual void ShowMatchWindow(bool /*isFromConstructor*/) { OnCalled(__func__); }
    virtual void HideMatchWindow() { OnCalled(__func__); }
    virtual void HideAllWindows() { OnCalled(__func__); }
    virtual void HideMainScreen() { OnCalled(__func__); }
    virtual void SetAllGuiVisible(bool) { OnCalled(__func__); }
    virtual void SetBordersVisible(bool) { OnCalled(__func__); }
    virtual void SetScreenshotHelperActive(bool) { OnCalled(__func__); }
};

}  // namespace engine

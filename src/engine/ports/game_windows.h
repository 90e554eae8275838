/*
 * Lets the engine drive the input state, popups, scenes and texts around the board through calls
 * that have a default here, so an implementation overrides just what it supports.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/model/vocabulary.h"
#include "engine/ports/port.h"

namespace engine {

// The game around the board, first of all its windows and texts.
class GameWindows : public virtual Port {
public:
    virtual void SetInteractionState(bool) { OnCalled(__func__); }
    virtual void SetUIVisibility(bool) { OnCalled(__func__); }
    virtual void CreateLevelCompletePopup() { OnCalled(__func__); }
    virtual void CreateTapToSkipPopup() { OnCalled(__func__); }
    virtual void HideTapToSkipPopup() { OnCalled(__func__); }
    virtual void OnBoosterSelectStateChanged(M3BoosterKind, bool /*selected*/) { OnCalled(__func__); }
    // Without an override the key itself serves as the text, returned as a string of its own.
    virtual std::string GetUILocalization(std::string_view key) const { return std::string(key); }
    virtual void LoadBootScene() { OnCalled(__func__); }
};

}  // namespace engine

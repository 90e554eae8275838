/*
 * Puts messages, dialogs, tooltips and short effects in front of the board at the engine's
 * request. The defaults record the actions through OnCalled and show nothing, and the questions
 * about open dialogs fit that: none is ever shown. Questions do not reach OnCalled, so a host's
 * record holds actions only.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/model/vocabulary.h"
#include "engine/ports/dialogs.h"
#include "engine/ports/port.h"
#include "platform/vector2.h"

namespace engine {

// Messages, hints and effects in front of the board. Places are in the world.
class MessageScreen : public virtual Port {
public:
    double SuperbonusMessageTime = 1;

    virtual void ShowStartGameMessage() { OnCalled(__func__); }
    virtual void ShowCongratulation(platform::Vector2, int /*level*/, double /*delay*/) { OnCalled(__func__); }
    virtual void ShowNoMoves(platform::Vector2, double /*delay*/) { OnCalled(__func__); }
    virtual void ShowSuperbonusMessage(M3ElementKind, int /*kites*/) { OnCalled(__func__); }

    // The key and the tooltip are borrowed for the call; an override that shows them later has to
    // keep its own copies.
    virtual void ShowDialogTooltip(std::string_view /*key*/, const DialogTooltip&) { OnCalled(__func__); }
    virtual void ShowBoosterHintDialog(const ScenarioItem&, DialogGender, DialogEmotion) { OnCalled(__func__); }
    virtual std::string GetHelpAnimationName(UIHelpDialogType) { return ""; }
    virtual std::string GetRandomSaveTurnsDialogPhrase() { return ""; }
    virtual std::string GetLocalization(std::string_view) { return ""; }
    // These three answer false by default, so code that holds back while a dialog is open goes on
    // at once.
    virtual bool IsTopDialogShown() { return false; }
    virtual bool IsHelpDialogShown() { return false; }
    virtual bool IsClickToShowShown() { return false; }
    virtual void HideDialog(std::string_view) { OnCalled(__func__); }
    virtual void HideAllDialogs() { OnCalled(__func__); }
    virtual void HideClickToShow() { OnCalled(__func__); }
    virtual void HideTooltipWindow() { OnCalled(__func__); }
    virtual void ShowCoinsTooltip() { OnCalled(__func__); }
    virtual void ShowFiveMovesTooltip() { OnCalled(__func__); }
    virtual void ShowTurnsTooltip() { OnCalled(__func__); }
    virtual void ShowTaskTooltip(M3TaskKind) { OnCalled(__func__); }

    // The two overloads share a name: a class that overrides just one hides the other from calls
    // made through that class, unless it brings both in with a using declaration.
    virtual void ShowEffect(std::string_view /*name*/, platform::Vector2) { OnCalled(__func__); }
    virtual void ShowEffect(std::string_view /*name*/, platform::Vector2, M3Color) { OnCalled(__func__); }
    virtual void ShowFingerEffect(platform::Vector2, const std::vector<platform::Vector2>& /*path*/,
                                  double /*duration*/) {
        OnCalled(__func__);
    }
    virtual void StopFingerEffect() { OnCalled(__func__); }
    virtual void SetAvailableForSelectBombs(const std::vector<M3ElementKind>&) { OnCalled(__func__); }
    virtual void ShowHeartOutEffect(platform::Vector2) { OnCalled(__func__); }
    // Zero matches the default heart effect, which shows nothing and so needs no time.
    virtual double GetHeartAnimationDuration() { return 0; }
    virtual void ShowSouvenirOutEffect(platform::Vector2) { OnCalled(__func__); }
    virtual void ResetToggleCheats() { OnCalled(__func__); }
};

}  // namespace engine

#pragma once

#include "engine/model/vocabulary.h"
#include "engine/ports/port.h"

namespace engine {

// A booster's button on the match screen.
class MatchBoosterButton {
public:
    virtual ~MatchBoosterButton() = default;
    virtual void StopTutorialScaleBounce() {}
};

// The boosters beside the board, and those that were taken into the level.
class BoosterScreen : public virtual Port {
public:
    bool IsShovelTutorialCompleted = false;
    bool IsUfoTutorialCompleted = false;

    virtual void UpdateBoosterButtons() { OnCalled(__func__); }
    virtual void UpdateBoosterCount(M3BoosterKind) { OnCalled(__func__); }
    virtual void SetBoosterVisualSelected(M3BoosterKind, bool) { OnCalled(__func__); }
    virtual void SetSelectedBoosterBlockState(bool) { OnCalled(__func__); }
    virtual void ShowBoosterShopPopupCards(M3BoosterKind) { OnCalled(__func__); }
    virtual void ShowBoosterHelpPopup(M3BoosterKind) { OnCalled(__func__); }
    virtual void HideBoosterHelpPopup() { OnCalled(__func__); }
    virtual MatchBoosterButton* GetBoosterByKind(M3BoosterKind) { return nullptr; }
    virtual bool TryHighlightBoosterButton(M3BoosterKind) { return OnCalled(__func__), false; }
    virtual void StopTornadoTutorial() { OnCalled(__func__); }
    virtual int HasPreBonusByType(PreBoosterType) { return OnCalled(__func__), 0; }
    virtual void AddPreBonusByType(PreBoosterType, int) { OnCalled(__func__); }
    virtual void OnPreBonusPlaced(PreBoosterType) { OnCalled(__func__); }  // it lies on the board, or doubles the kites
};

}  // namespace engine

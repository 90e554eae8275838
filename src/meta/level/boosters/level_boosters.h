#pragma once

#include "engine/ports/screen/booster_screen.h"

namespace meta {

// What the board asks of the screen about boosters: the bar beside it, the help for the one in hand, the shop, and
// pre-boosters.
class LevelBoosters : public virtual engine::BoosterScreen {
public:
    void UpdateBoosterButtons() override;
    void UpdateBoosterCount(engine::M3BoosterKind kind) override;
    engine::MatchBoosterButton* GetBoosterByKind(engine::M3BoosterKind kind) override;
    void ShowBoosterShopPopupCards(engine::M3BoosterKind kind) override;
    void ShowBoosterHelpPopup(engine::M3BoosterKind boosterKind) override;
    void HideBoosterHelpPopup() override;
    int HasPreBonusByType(engine::PreBoosterType type) override;
    void AddPreBonusByType(engine::PreBoosterType type, int count) override;
    void OnPreBonusPlaced(engine::PreBoosterType type) override;
};

// Makes the bar and its popups known to templates and to the table of windows.
void AddBoosters();

}  // namespace meta

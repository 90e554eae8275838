#pragma once

#include <array>
#include <functional>

#include "meta/level/boosters/match3_booster_button.h"

namespace meta {

// The boosters beside the board. Whoever runs the level says what a tap on one does, and who teaches them.
class BoosterBar : public views::View {
public:
    static BoosterBar* Current();  // the one on the screen

    void Serve(engine::MatchTutorialsBase& itsTutorials, std::function<void(M3BoosterKind)> boosterButtonClicked);
    void OnLevelStarted() { UpdateBoosterButtons(); }

    void UpdateBoosterButtons();
    void UpdateBoosterButtonByKind(M3BoosterKind kind);
    Match3BoosterButton* GetBoosterButtonByKind(M3BoosterKind kind) const;  // none when the bar lacks it
    void OnBoosterSelectStateChanged(M3BoosterKind kind, bool state);
    void BoosterButtonClicked(M3BoosterKind kind) const;  // what a tap on its button does

protected:
    void Made() override;
    void Enabled() override;

private:
    Part<> boostersBG{*this, "Boosters Back"};
    Part<Match3BoosterButton> shovel{*this, "Shovel"};
    Part<Match3BoosterButton> vacuum{*this, "UFO"};
    Part<Match3BoosterButton> brush{*this, "Tornado"};
    Part<Match3BoosterButton> cross{*this, "Cross"};
    views::Operation useShovel{*this, "UseHammerBooster", [this] { BoosterButtonClicked(M3BoosterKind::Shovel); }};
    views::Operation useVacuum{*this, "UseVacuumBooster", [this] { BoosterButtonClicked(M3BoosterKind::UFO); }};
    views::Operation useBrush{*this, "UseHammerBrush", [this] { BoosterButtonClicked(M3BoosterKind::Tornado); }};
    views::Operation useCross{*this, "UseCross", [this] { BoosterButtonClicked(M3BoosterKind::Cross); }};
    views::Operation useTest{*this, "TestBooster", [this] { BoosterButtonClicked(M3BoosterKind::UFO); }};

    std::array<Match3BoosterButton*, 4> Buttons() const { return {&*shovel, &*vacuum, &*brush, &*cross}; }

    const engine::MatchTutorialsBase* tutorials = nullptr;
    std::function<void(M3BoosterKind)> onClicked;
};

}  // namespace meta

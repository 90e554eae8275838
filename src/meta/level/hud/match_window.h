#pragma once

#include <optional>

#include "engine/ports/screen/board_screen.h"
#include "meta/level/boosters/booster_bar.h"
#include "meta/level/hud/info_panel.h"
#include "meta/level/tutorial/tutorial_engine_visualizer.h"
#include "meta/ports/level_guest.h"
#include "ui/popups/ui_controller.h"
#include "ui/widgets/utilities/rect_transform_listener.h"

namespace meta {

// The screen of a level: the place for the board, the panel and the guests beside it, and what lies over them.
class MatchWindow : public views::View {
public:
    InfoPanel& Info() const { return *infoPanel; }
    const std::vector<LevelGuest*>& Guests() const { return guests; }  // beside the board
    ui::UIController& Overlays() const { return *overlays; }
    BoosterBar& Boosters() const { return *boosterBar; }
    Object& Windows() const { return *windows; }  // for windows of WindowPlan::Layer::Level
    Object& Flights() const { return *flights; }  // what is on its way to a counter
    TutorialEngineVisualizer& Tutorial() const { return *tutorial; }
    ui::RectTransformListener& PanelListener() const { return *boardPanel; }

    engine::ScreenRect BoardPanel() const;
    void RandomSize();  // moves that panel's left edge by a hair
    void SetUIVisibility(bool isVisible) { buttons->SetActive(isVisible); }
    void EndFlights();  // nothing arrives any more

protected:
    void Made() override;

private:
    views::Part<> buttons{*this, "Buttons"};
    views::Part<InfoPanel> infoPanel{*this, "Info Panel"};
    views::Part<BoosterBar> boosterBar{*this, "Boosters"};
    views::Part<> guestsPlace{*this, "Guests"};
    views::Part<ui::RectTransformListener> boardPanel{*this, "Board Panel"};
    views::Part<> flights{*this, "Flights"};
    views::Part<TutorialEngineVisualizer> tutorial{*this, "Tutorial"};
    views::Part<> windows{*this, "Windows"};
    views::Part<ui::UIController> overlays{*this, "Overlays"};
    std::vector<LevelGuest*> guests;
    std::optional<double> xMin;
    views::Operation settings{*this, "OnSettingsClick", [this] { overlays->ShowSettings(); }};
};

}  // namespace meta

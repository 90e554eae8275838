#pragma once

#include "engine/ports/screen/board_screen.h"
#include "meta/level/hud/info_panel.h"
#include "views/rect.h"

namespace meta {

// The screen of a level: the place for the board, the panel beside it, and what darkens behind a chosen booster.
class MatchWindow : public views::View {
public:
    InfoPanel& Info() const { return *infoPanel; }
    Object& Flights() const { return *flights; }
    engine::ScreenRect BoardPanel() const;
    void Darken(bool isDark);

    platform::Event<> PanelResized;

protected:
    void Update() override;

private:
    views::Part<InfoPanel> infoPanel{*this, "Info Panel"};
    views::Part<views::Rect> boardPanel{*this, "Board Panel"};
    views::Part<stage::SpriteView> shade{*this, "Shade"};
    views::Part<Object> flights{*this, "Flights"};
    engine::ScreenRect lastPanel;
};

}  // namespace meta

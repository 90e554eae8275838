#include "meta/level/hud/match_window.h"

namespace meta {

engine::ScreenRect MatchWindow::BoardPanel() const {
    const stage::Box inside = boardPanel->Inside();
    const Object& panel = boardPanel->GetObject();
    return {.bottomLeft = panel.ToWorld({inside.left, inside.bottom}), .topRight = panel.ToWorld({inside.right, inside.top})};
}

void MatchWindow::Darken(bool isDark) {
    constexpr double Dark = 0.6;
    constexpr double Duration = 0.25;  // timeToFadeBG
    Object& object = shade->GetObject();
    if (isDark) object.SetActive(true);
    platform::KillTweensOf(*shade);
    platform::Fade(*shade, isDark ? Dark : 0)
        .Over(Duration)
        .OnComplete([&object, isDark] { object.SetActive(isDark); })
        .Play();
}

// The board is fitted anew when its place has changed.
void MatchWindow::Update() {
    const engine::ScreenRect now = BoardPanel();
    if (now.bottomLeft == lastPanel.bottomLeft && now.topRight == lastPanel.topRight) return;
    lastPanel = now;
    PanelResized.Raise();
}

}  // namespace meta

/*
 * Assembles the screen of a level and tells where the board may stand. Made creates one view for
 * each registered guest, BoardPanel converts the panel's inner corners to world places, and
 * EndFlights empties the layer of flyers.
 */
#include "meta/level/hud/match_window.h"

#include "meta/windows/ui_manager.h"
#include "platform/random.h"
#include "platform/templates.h"
#include "views/rect.h"

namespace meta {

void MatchWindow::Made() {
    overlays->OpenSettings = [] { UIManager::CreateM3Settings(); };
    for (const platform::TemplateName& view : LevelGuest::All())
        guests.push_back(platform::Templates::Make(view, &*guestsPlace).Find<LevelGuest>());
}

engine::ScreenRect MatchWindow::BoardPanel() const {
    const Object& panel = boardPanel->GetObject();
    const views::Box inside = panel.Find<views::Rect>()->Inside();
    return {.bottomLeft = panel.ToWorld({inside.left, inside.bottom}),
            .topRight = panel.ToWorld({inside.right, inside.top})};
}

void MatchWindow::RandomSize() {
    constexpr double Most = 5;
    auto& rect = *boardPanel->GetObject().Find<views::Rect>();
    // The first width is kept as the base, so repeated calls do not add up: from 400 a draw of 3
    // gives 401.5, and a following draw of 1 gives 400.5. The position moves by the same
    // difference.
    if (!xMin) xMin = *rect.fillWidth;
    const double before = *rect.fillWidth;
    rect.fillWidth = *xMin + platform::Random::ForLooks().Real(0, Most) / 2;
    rect.GetObject().SetPosition(rect.GetObject().Position() + Vector2{*rect.fillWidth - before, 0});
}

void MatchWindow::EndFlights() {
    platform::KillTweensOf(*flights);
    // The list is copied because despawning a flyer may change the children while the loop runs.
    for (Object* flyer : std::vector(flights->Children())) UIManager::UIPool().Despawn(*flyer);
}

}  // namespace meta

/*
 * Plays one sound and sends a hop through the board's marbles, delayed by column so that it runs
 * across as a wave.
 */
#include "meta/level/results/cheering.h"

#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "engine/board/board.h"
#include "platform/asked_names.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

void Cheer(const engine::Board& board, const board_view::TolvarMatchVisualizer& views) {
    constexpr platform::Vector2 Hop{0, 0.42};
    constexpr double Length = 0.5, NextColumn = 0.055, Landing = 0.2;
    ui::SoundManager::Instance().PlaySound("board_cheer"_sound);
    for (const engine::M3Element* animal : board.GetAllElementsOfKind(engine::M3ElementKind::Marble)) {
        board_view::M3ElementView* view = views.GetElementView(*animal);
        // Marbles without a view, or held by a blocker, stay still.
        if (!view || animal->blocker) continue;
        // Column 4 starts after 0.22 seconds and is done at 0.72.
        platform::Punch(view->PushTrans(), Hop, 2, Landing)
            .Over(Length)
            .With(platform::Ease::Linear)
            .StartAfter(NextColumn * animal->col)
            .Play();
    }
}

}  // namespace meta

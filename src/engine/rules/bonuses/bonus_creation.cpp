/*
 * Makes a bonus out of a piece that is already there and sets the volume of the wick sound.
 * GenerateBonusFrom only builds the new piece; CreateBonus also puts it on the board, tells the
 * rules and swaps the views.
 */
#include "engine/rules/bonuses/bonus_creation.h"

#include <algorithm>
#include <array>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/rule_rooms.h"
#include "platform/asked_names.h"

namespace engine {

M3Element& BonusCreation::GenerateBonusFrom(const M3Element& element, M3ElementKind kind,
                                            std::optional<bool> isHorizontal) {
    if (const auto* spring = dynamic_cast<const M3SpringElement*>(&element)) isHorizontal = !spring->isHor;
    M3Element& bonus = rooms.board.MakePiece(kind, element.GetPosition(), isHorizontal);
    // The bonus gets its own copy of the blocker, so the old piece keeps its blocker untouched.
    if (element.blocker) bonus.blocker = std::make_unique<M3ElementBlocker>(*element.blocker);
    // A source without a color would leave a colored kind colorless, so a random color steps in.
    if (rooms.Rule().IsElementHasColor(kind))
        bonus.color = element.color == M3Color::None ? rooms.colorChoice.GetRandomedColor() : element.color;
    return bonus;
}

M3Element& BonusCreation::CreateBonus(M3Element& element, M3ElementKind kind, bool isPrebooster,
                                      std::optional<bool> isHorizontal) {
    M3Element& bonus = GenerateBonusFrom(element, kind, isHorizontal);
    // The board holds the bonus before the rules hear of the change, and only then do the views
    // follow.
    rooms.board.SetElementAt(element.GetPosition(), &bonus);
    rooms.Rule().OnElementsChanged();
    rooms.visualizer.TryRemoveM3ElementViewForElem(element);
    rooms.visualizer.CreateAndShowElementView(bonus);
    if (isPrebooster)
        rooms.visualizer.AnimatePreboosterSpawn(bonus, 0);
    else
        rooms.visualizer.AnimateBonusSpawn(bonus, 0);
    return bonus;
}

void BonusCreation::CheckBonusesForWickSound() {
    constexpr std::array Volumes{0.0, 0.15, 0.25, 0.35, 0.5};
    const auto bonuses = std::ranges::count_if(rooms.board.Elements(), [](const M3Element* element) {
        return element && !element->blocker &&
               (M3DataHelper::KindIsEvoBomb(element->kind) || element->kind == M3ElementKind::Kite);
    });
    // The count is capped at the last index: 2 unblocked bombs or kites give 0.25, while 4 or 7
    // both give 0.5.
    const auto step = std::min(static_cast<std::size_t>(bonuses), Volumes.size() - 1);
    rooms.soundManager.PlayContinuousSoundWithVolume("sfx_wick"_sound, Volumes[step]);
}

}  // namespace engine

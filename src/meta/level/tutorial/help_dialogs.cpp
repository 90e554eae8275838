/*
 * Shows and hides the dialogs beside the board, and decides when help about joined bombs or puzzle
 * stars is due. All dialogs opened here pass through ShowTooltip, which records their key; hiding
 * works from that list. Help dialogs are further bound to a kind of level and to a flag held by
 * the engine's hints, which allows one a turn. The bomb help also looks for a chain on the board
 * and keeps its progress in the match manager's counters.
 */
#include "meta/level/tutorial/help_dialogs.h"

#include <algorithm>
#include <optional>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/selection.h"
#include "engine/turn/m3_engine_line.h"
#include "platform/log.h"

namespace meta {
namespace {

using namespace engine;
using Position = TutorialDialogPosition;

M3EngineLine& Engine() { return *M3EngineLine::SharedEngine; }

// The place serves as the key, so dialogs at the same place share one. None gives an empty key,
// which ShowTooltip turns down with a warning.
std::string KeyOf(Position position) {
    switch (position) {
        case Position::Up:
            return "TopDialog";
        case Position::Bottom:
            return "BotDialog";
        case Position::Booster:
            return "BoosterDialog";
        case Position::None:
            return "";
    }
    return "";
}

DialogIconPosition SideOf(DialogGender gender) {
    return gender == DialogGender::Boy    ? DialogIconPosition::Left
           : gender == DialogGender::Girl ? DialogIconPosition::Right
                                          : DialogIconPosition::None;
}

// Two bombs that one line can join, and a third when there is one.
struct BombChain {
    std::vector<M3ElementKind> kinds;
    bool IsTriple() const { return kinds.size() == 3; }
};

// Returns no kinds, two, or three. Pairs are tried forward in the order of the board's list, and
// the third bomb must come after the second and be selectable from it.
BombChain FindBombChain() {
    std::vector<const M3Element*> bombs;
    for (const M3Element* element : Engine().board.Elements())
        if (element && M3DataHelper::KindIsEvoBomb(element->kind)) bombs.push_back(element);
    const auto mayFollow = [](const M3Element* next, const M3Element* before) {
        return Engine().selection.ElementCanBeSelectedFrom(*next, before, 1);
    };
    BombChain found;
    for (auto outer = bombs.begin(); outer != bombs.end(); ++outer)
        for (auto inner = outer + 1; inner != bombs.end(); ++inner) {
            if (!mayFollow(*inner, *outer)) continue;
            const auto third =
                std::find_if(inner + 1, bombs.end(), [&](const M3Element* next) { return mayFollow(next, *inner); });
            // The pair is kept as a fallback while the search for a triple goes on. A later pair
            // replaces it, and the first triple ends the search.
            found.kinds = {(*outer)->kind, (*inner)->kind};
            if (third == bombs.end()) continue;
            found.kinds.push_back((*third)->kind);
            return found;
        }
    return found;
}

}  // namespace

// ---- Shown and hidden

void HelpDialogs::ShowTooltip(const std::string& key, const DialogTooltip& tooltip) {
    if (key.empty()) return platform::LogWarning("No key for tooltip");
    if (tooltip.tutorialPos == Position::Up) Engine().ui.HideClickToShow();
    // HideDialogForKey ignores a key that is not in this list, so it has to be recorded for the
    // dialog to be hidden again.
    dialogTooltipKeys.push_back(key);
    Engine().ui.ShowDialogTooltip(key, tooltip);
}

bool HelpDialogs::ShowHelpDialogIfCan(UIHelpDialogType dialogType, M3LevelKind forLevelKind) {
    if (Engine().level.levelKind != forLevelKind || Engine().hints.HelpDialogShowedThisTurn()) return false;
    // The type alone is not enough, because ResetAndHideDialogTooltips takes dialogs away without
    // resetting it. Hence the UI is asked as well.
    if (Engine().ui.IsHelpDialogShown() && curHelpDialogType == dialogType) return false;
    curHelpDialogType = dialogType;
    Engine().hints.SetHelpDialogShowedThisTurn(true);
    // Clears every recorded dialog, tutorial texts included, and must come before ShowTooltip or
    // the new one would be hidden too.
    ResetAndHideDialogTooltips();
    ShowTooltip(Engine().ui.GetHelpAnimationName(dialogType), {.tutorialPos = Position::Bottom,
                                                               .gender = DialogGender::Girl,
                                                               .iconPos = DialogIconPosition::Right,
                                                               .dialogType = dialogType});
    return true;
}

void HelpDialogs::ShowTutorialDialog(Position position, const std::string& localizedKey, DialogGender gender,
                                     DialogEmotion emotion) {
    if (!Engine().level.IsMain()) return;
    ShowTooltip(KeyOf(position), {.localizedKey = localizedKey,
                                  .tutorialPos = position,
                                  .gender = gender,
                                  .iconPos = SideOf(gender),
                                  .emotion = emotion,
                                  .dialogWindow = UIEffectWindow::M3WinDialog});
}

void HelpDialogs::HideDialogForKey(const std::string& key) {
    const auto shown = std::ranges::find(dialogTooltipKeys, key);
    if (shown == dialogTooltipKeys.end()) return;
    dialogTooltipKeys.erase(shown);
    Engine().ui.HideDialog(key);
}

void HelpDialogs::HideHelpDialog() {
    // Lifts the limit for this turn, so another help dialog may follow at once.
    Engine().hints.SetHelpDialogShowedThisTurn(false);
    // The key is derived from the current type, so the type can be reset only after this.
    HideDialogForKey(Engine().ui.GetHelpAnimationName(curHelpDialogType));
    curHelpDialogType = UIHelpDialogType::None;
}

void HelpDialogs::ResetAndHideDialogTooltips() {
    // The list is emptied before the first dialog is hidden, so a call that comes back here
    // meanwhile finds nothing left to hide.
    for (const std::string& key : std::exchange(dialogTooltipKeys, {})) Engine().ui.HideDialog(key);
}

// ---- What they are about

void HelpDialogs::CheckToShowLevelKindTutorials() {
    const int level = Engine().level.levelIndex;
    if (Engine().level.levelKind != M3LevelKind::Puzzle || level < 1 || level > 2) return;
    // Levels 1 and 2 use slots 0 and 1. The count rises before the dialog is tried, so the single
    // try is spent even when the dialog cannot be shown.
    if (puzzleStarsTried[level - 1]++ == 0) ShowHelpDialogIfCan(UIHelpDialogType::PuzzleStars, M3LevelKind::Puzzle);
}

void HelpDialogs::ShowBombMatchHelpDialogIfNeeded() {
    constexpr int LastLevel = 14;
    if (Engine().level.levelIndex > LastLevel || Engine().goals.CheckAllTaskFinished()) return;
    const LevelCounters& counters = Engine().manager.counters;
    // Both counters must reach six. Until then one kind of chain can still bring help, even if the
    // other has had its share.
    const bool isKnown = counters.wasShownBombsMatchDoubleCount >= 6 && counters.wasShownBombsMatchThirdCount >= 6;
    // The finger that draws a line goes first: the dialog waits while one runs or is still to
    // come.
    if (!isKnown && (HasTutorialTween("line") || HasLinesToShow())) return;
    // Once all is known no new help is tried, but a dialog still on the screen may have to be
    // hidden.
    if ((isKnown || !TryBombMatchHelp()) && Engine().hints.NeedToHideMatchEvoBombsDialog()) HideHelpDialog();
}

// Every other time it says nothing.
bool HelpDialogs::TryBombMatchHelp() {
    constexpr int MostCombinations = 2, LastTry = 6;
    const BombChain chain = FindBombChain();
    // Done before any early return, so the UI gets the present chain even when no help follows,
    // and an empty list when there is none.
    Engine().ui.SetAvailableForSelectBombs(chain.kinds);
    if (chain.kinds.empty() || Engine().combinations.SuperBonusCreatedCount() >= MostCombinations) return false;
    LevelCounters& counters = Engine().manager.counters;
    // A reference, so the steps below change the manager's own counter. Doubles and triples are
    // counted apart.
    int& count = chain.IsTriple() ? counters.wasShownBombsMatchThirdCount : counters.wasShownBombsMatchDoubleCount;
    if (count > LastTry) return false;
    // Odd counts are the silent calls. A negative count is silent too and climbs to zero: from -2,
    // two calls pass before the first help.
    if (count < 0 || count % 2 != 0) return ++count, false;
    // For a pair, counts 0 and 4 show the match help, 2 and 6 the kite help. For a triple, 6 shows
    // the match help again and only 2 is about kites.
    const bool isAboutKites = count == 2 || (count == LastTry && !chain.IsTriple());
    const UIHelpDialogType help =
        chain.IsTriple() ? (isAboutKites ? UIHelpDialogType::DynamiteKiteCount : UIHelpDialogType::EvoBombMatch3)
                         : (isAboutKites ? UIHelpDialogType::KiteCount : UIHelpDialogType::EvoBombMatch);
    const bool isShown = ShowHelpDialogIfCan(help, M3LevelKind::Main);
    // Help refused at 0, 2 or 4 leaves the count alone and is tried again at the next call. At 6
    // the count moves on to 7 either way, which ends the series.
    if (isShown || count == LastTry) ++count;
    return isShown;
}

}  // namespace meta

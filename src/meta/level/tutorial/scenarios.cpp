/*
 * Plays the dialog scripts that the loaded dialog data holds for a level and tier. The entry for
 * the current level is looked up, its items are turned into one sequence of pauses and dialogs,
 * and that runs as a tutorial tween under its own name until it completes. Start scripts are
 * filtered by turn, while win scripts run whole. RunTutorialDialogs also starts the level's
 * fingers when asked to.
 */
#include "meta/level/tutorial/scenarios.h"

#include <algorithm>

#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/turn/m3_engine_line.h"
#include "platform/log.h"

namespace meta {
namespace {

using namespace engine;

M3EngineLine& Engine() { return *M3EngineLine::SharedEngine; }

// Any other value, an empty one included, gives the girl; in the same way an unknown emotion
// becomes Normal.
DialogGender GenderOf(const ScenarioItem& item) { return item.sex == "male" ? DialogGender::Boy : DialogGender::Girl; }

DialogEmotion EmotionOf(const ScenarioItem& item) {
    return item.emotion == "nice"   ? DialogEmotion::Nice
           : item.emotion == "hard" ? DialogEmotion::Hard
                                    : DialogEmotion::Normal;
}

}  // namespace

// The pointer leads into the loaded dialogs, so it must not be kept beyond them. Null means no
// data or no entry for this level and tier.
const DialogItemLink* Scenarios::GetDialogItem() const {
    if (!dialogs) return nullptr;
    const auto found = std::ranges::find_if(dialogs->dialogs, [](const DialogItemLink& link) {
        return link.level == Engine().level.levelIndex && link.tier == Engine().level.tierIndex;
    });
    return found == dialogs->dialogs.end() ? nullptr : &*found;
}

void Scenarios::RunTutorialDialogs(bool needToCheckFingers) {
    // A call for the fingers gets through even after a script has been found.
    if (!needToCheckAfterFirstFindedScenario && !needToCheckFingers) return;
    if (!dialogs) return platform::LogWarning("Dialogs json has errors. Can't parse");
    if (!Engine().level.IsMain()) return;
    if (const DialogItemLink* link = GetDialogItem()) {
        std::vector<ScenarioItem> due;
        std::ranges::copy_if(link->startScenario, std::back_inserter(due), [](const ScenarioItem& item) {
            // An item with after_turn 0 is due at any turn, one with 3 only when three turns have
            // been made.
            return item.after_turn == 0 || item.after_turn == Engine().turn.turnsMaked;
        });
        // The first script found ends the search for the calls that follow. A call for the fingers
        // does not use it up.
        if (!due.empty() && !needToCheckFingers) needToCheckAfterFirstFindedScenario = false;
        ParseScenario(due, "startDialog");
    }
    // Stands outside the lookup, so a level without dialogs still gets its fingers.
    if (needToCheckFingers) AddFingersOfLevel();
}

void Scenarios::PlayWinScenario() {
    if (const DialogItemLink* link = GetDialogItem()) ParseScenario(link->winScenario, "winScenario");
}

void Scenarios::ShowSavedTurnsDialog(std::string_view phrase) {
    if (phrase.empty()) return;
    ShowTutorialDialog(TutorialDialogPosition::Bottom, std::string(phrase), DialogGender::Boy, DialogEmotion::Nice);
}

// One that still runs under this name gives way.
void Scenarios::ParseScenario(const std::vector<ScenarioItem>& scenario, const std::string& sequenceName) {
    // Win scripts come here without a check of their own, so the kind of level is tested again.
    if (!Engine().level.IsMain() || !Engine().manager.IsGame()) return;
    platform::Sequence script;
    for (const ScenarioItem& item : scenario) {
        // Items run in their given order: a dialog, a delay of 2 and a dialog speak, wait and
        // speak again. Other kinds add nothing.
        if (item.kind == "delay") script.AppendPause(item.duration);
        // The item is copied, because the list of due items is gone by the time a later step runs.
        if (item.kind == "dialog") script.Append([this, item] { Say(item); });
        if (item.kind == "dialog_booster")
            script.Append([item] { Engine().ui.ShowBoosterHintDialog(item, GenderOf(item), EmotionOf(item)); });
    }
    // Frees the name once the script is through, so that it no longer counts as running.
    script.OnComplete([this, sequenceName] { RemoveTutorialTweenForKey(sequenceName); });
    AddTutorialTween(sequenceName, script.Play());
}

void Scenarios::Say(const ScenarioItem& item) {
    ShowTutorialDialog(item.pos == "top" ? TutorialDialogPosition::Up : TutorialDialogPosition::Bottom,
                       item.localizedKey, GenderOf(item), EmotionOf(item));
}

}  // namespace meta

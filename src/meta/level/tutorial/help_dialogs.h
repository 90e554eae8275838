#pragma once

#include <string>
#include <vector>

#include "engine/ports/dialogs.h"
#include "meta/level/tutorial/tutorial_tweens.h"

namespace meta {

// What a character says beside the board: help of a certain type, at most once a turn, or any other text. Which of it
// can be seen is the screen's affair.
class HelpDialogs : public virtual TutorialTweens {
public:
    engine::UIHelpDialogType CurHelpDialogType() const override { return curHelpDialogType; }
    bool ShowHelpDialogIfCan(engine::UIHelpDialogType dialogType, engine::M3LevelKind forLevelKind) override;
    void HideHelpDialog() override;
    void ResetAndHideDialogTooltips() override;
    void CheckToShowLevelKindTutorials() override;    // the stars of two puzzles, each once until the game starts anew
    void ShowBombMatchHelpDialogIfNeeded() override;  // two or three bombs that go off together

protected:
    // Only on main levels. The dialog's place is also the key by which it is hidden.
    void ShowTutorialDialog(engine::TutorialDialogPosition position, const std::string& localizedKey,
                            engine::DialogGender gender, engine::DialogEmotion emotion);

private:
    void ShowTooltip(const std::string& key, const engine::DialogTooltip& tooltip);
    bool TryBombMatchHelp();  // whether a dialog was shown
    void HideDialogForKey(const std::string& key);

    engine::UIHelpDialogType curHelpDialogType = engine::UIHelpDialogType::None;
    std::vector<std::string> dialogTooltipKeys;
    int puzzleStarsTried[2] = {0, 0};
};

}  // namespace meta

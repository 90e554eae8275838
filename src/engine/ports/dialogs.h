#pragma once

#include <string>
#include <vector>

#include "engine/model/vocabulary.h"

namespace engine {

enum class TutorialDialogPosition { None = -1, Up = 0, Bottom = 1, Booster = 2 };
enum class DialogGender { None = -1, Boy = 0, Girl = 1 };
enum class DialogIconPosition { None = -1, Left = 0, Right = 1 };
enum class DialogEmotion { Normal = 0, Nice = 1, Hard = 2 };
enum class UIEffectWindow { None = -1, Main = 0, Collection = 1, FollowMap = 2, M3Dialog = 3, M3WinDialog = 4 };

// What a character says beside the board: the text of localizedKey, or the help dialog of dialogType.
struct DialogTooltip {
    std::string localizedKey = {};
    TutorialDialogPosition tutorialPos = TutorialDialogPosition::None;
    DialogGender gender = DialogGender::None;
    DialogIconPosition iconPos = DialogIconPosition::None;
    DialogEmotion emotion = DialogEmotion::Normal;
    UIHelpDialogType dialogType = UIHelpDialogType::None;
    UIEffectWindow dialogWindow = UIEffectWindow::M3Dialog;
};

// A step of a scenario: a speech, a hint at a booster or a pause.
struct ScenarioItem {
    std::string kind;  // "delay", "dialog" or "dialog_booster"
    double duration = 0;
    std::string localizedKey = {};
    std::string sex = {};
    std::string pos = {};
    std::string emotion = {};
    int after_turn = 0;
    int booster_index = 0;
};

// What is said on a tier, at its start or after a move, and when the level is won.
struct DialogItemLink {
    int level = 0;
    int tier = 0;
    std::vector<ScenarioItem> startScenario = {};
    std::vector<ScenarioItem> winScenario = {};
};

struct DialogsHolder {
    std::vector<DialogItemLink> dialogs;
};

}  // namespace engine

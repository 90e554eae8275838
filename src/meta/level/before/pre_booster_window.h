#pragma once

#include <array>
#include <string>
#include <vector>

#include "meta/level/before/goal_preview.h"
#include "meta/level/before/pre_booster_window_item.h"
#include "meta/windows/rewards/countdown.h"
#include "platform/content_names.h"
#include "platform/pool.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

struct PreboosterTutorialModel {
    PreBoosterType type = PreBoosterType::None;
    int levelIndex = 0;            // there it is taught, and from there on it can be had
    platform::TextKey tooltipKey;  // of the text that says what it does
};

// Between the play button and a level: its goals, and what the player takes along. It may open once more when a level
// was lost, and then asks whether to try again or to give up.
class PreBoosterWindow : public ui::BasePopup {
public:
    std::vector<PreboosterTutorialModel> tutorials;

    // What the window that was opened last teaches, and gives for free.
    static inline bool isTutorial = false;
    static inline PreBoosterType tutorialType = PreBoosterType::None;

    void Show(Callback onPlayClicked, bool restart);
    void Hide(Callback onComplete = {});

protected:
    void Made() override;

private:
    void ConfigTutorial();
    void PrepareItems();
    void ShowTutorial();
    void ShowLabels();
    void ShowTasks();
    void ShowCountdowns();
    void ShowSpiders();
    const PreboosterTutorialModel* TutorialOf(PreBoosterType type) const;
    bool IsTaught(const PreBoosterWindowItem& item) const { return isTutorial && item.type == tutorialType; }

    void OnBoosterClicked(const PreBoosterWindowItem& item);
    void OnPlayClicked();
    void OnCloseClicked();
    bool TakeLastClick();  // false when it was taken before
    platform::Routine Play();

    Part<stage::TextView> titleLbl{*this, "Title"};
    Part<stage::SpriteView> titleBG{*this, "Ribbon"};
    Part<> hardLevelObjects{*this, "Hard Level"};
    Part<> tasksContainer{*this, "Goals"};
    Part<stage::TextView> takeAlongLbl{*this, "Take Along"};
    Part<PreBoosterWindowItem> kiteAndBomb{*this, "KitePlusBomb"};
    Part<PreBoosterWindowItem> lightning{*this, "Lightning"};
    Part<PreBoosterWindowItem> doubleKite{*this, "DoubleKite"};
    Part<> playBtnRect{*this, "Play"};
    Part<stage::TextView> playLbl{*this, "Play Label"};
    Part<> closeBtnRect{*this, "Close"};
    Part<> cleverTimerHolder{*this, "Double Objects"};
    Part<stage::SpriteView> roomObject{*this, "Room Object"};
    Part<stage::TextView> cleverTimerLbl{*this, "Double Objects Time"};
    Part<> turnsTimerHolder{*this, "More Moves"};
    Part<stage::TextView> turnsTimerLbl{*this, "More Moves Time"};
    Part<> spiders{*this, "Spiders"};
    Operation play{*this, "OnPlayClicked", [this] { OnPlayClicked(); }};
    Operation close{*this, "OnCloseClicked", [this] { OnCloseClicked(); }};

    std::array<PreBoosterWindowItem*, 3> PreBoosters() const { return {&*kiteAndBomb, &*lightning, &*doubleKite}; }

    Callback _onPlayClicked;
    bool isRestart = false;
    bool _canClick = true;  // until it is decided whether the level is played
    bool isBoosterSelected = false;
    const PreboosterTutorialModel* _curTutorial = nullptr;
    platform::Sequence tutorialSteps;
    Countdown clever, turns;
    std::vector<platform::Spawned<GoalPreview>> spawnedTasks;
};

// Makes it known to templates and to the table of windows.
void AddPreBoosterWindow();

}  // namespace meta

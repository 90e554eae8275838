#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "meta/ports/action_bus.h"
#include "meta/ports/room_end_port.h"
#include "meta/room/tutorial/tutorial_step_model.h"

namespace meta {

// Leads the player through a room by its script: each step does one thing and then waits until the screens tell of an
// action. Where a room's script stands is saved, and it goes on there.
class TutorialManager : public RoomEndPort {
public:
    explicit TutorialManager(struct RoomParts& allParts);

    void Config();     // reads the script of the player's room, and does nothing of it
    void BeginAnew();  // the same, for a profile that has taken the place of the last one
    void StartTutorial();
    void MoveIn();  // like StartTutorial, for who moves into a room
    void OnAction(std::string_view actionName, const ActionBus::Ids& args);

    void GoToStepWithId(int id);  // without saving where it stands
    void GoToLastStep();
    void RewindToStepId(int id);
    void SwitchToNextStep();

    int GetCurrentStepId() const { return curStep ? curStep->id : NoStep; }
    TutorialStepType GetCurrentStepType() const { return curStep ? curStep->type : TutorialStepType::Unset; }
    int GetCurrentStepMessageId() const { return curStep ? curStep->messageId : NoStep; }
    int GetCurrentStepDialogId() const { return curStep ? curStep->dialogId : -1; }
    TutorialStepType GetNextStepType() const;
    std::string GetScreenshotName() const { return curStep ? curStep->screenshotName : ""; }
    bool IsInstagramPost() const { return curStep && curStep->isInstagramPost; }
    bool CanOpenDialog() const;  // one that opens by itself
    bool IsRoomEnding() const override;

    void FixFinishedFirstRoom();
    void OnFirstRoomSkipped() { isFirstRoomLastDialogSkipped = true; }

    static constexpr int NoStep = -99;

private:
    using Step = std::shared_ptr<const TutorialStepModel>;  // it may stay the current one when another script is read
    Step Find(int id) const;
    Step Next() const;
    void ExecuteStep();
    void Save(int id) const;
    void FixFirstRoom() const;
    bool IsFinishedBy(const ActionBus::Ids& args) const;
    void EndStep() const;

    RoomParts& parts;
    std::vector<Step> steps;
    Step curStep;
    std::vector<const TutorialStepModel*> executing;  // each from within the one before
    bool isFirstRoomLastDialogSkipped = false;
    platform::Subscription onAction;
};

}  // namespace meta

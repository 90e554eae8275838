#pragma once

#include "meta/level/tutorial/finger_hints.h"
#include "meta/level/tutorial/help_dialogs.h"

namespace meta {

// Short scripts of what the characters say, at the start of a tier, after a move, or when a level is won. The level's
// host brings them along, if there are any.
class Scenarios : public HelpDialogs, public FingerHints {
public:
    void RunTutorialDialogs(bool needToCheckFingers) override;
    void OnTaughtBoosterUsed() override { needToCheckAfterFirstFindedScenario = false; }
    void PlayWinScenario() override;
    void ShowSavedTurnsDialog(std::string_view phrase) override;

protected:
    void ForgetScenarios() { needToCheckAfterFirstFindedScenario = true; }

private:
    const engine::DialogItemLink* GetDialogItem() const;  // of the tier that runs
    void ParseScenario(const std::vector<engine::ScenarioItem>& scenario, const std::string& sequenceName);
    void Say(const engine::ScenarioItem& item);

    bool needToCheckAfterFirstFindedScenario = true;
};

}  // namespace meta

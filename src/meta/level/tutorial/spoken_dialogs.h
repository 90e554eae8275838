#pragma once

#include "engine/ports/screen/message_screen.h"
#include "meta/level/tutorial/tutorial_engine_visualizer.h"

namespace meta {

// What the characters say in a level, and fingers that show a move. The game leaves them out; who brings scenarios
// along gives them a place.
class SpokenDialogs : public virtual engine::MessageScreen {
public:
    using MessageScreen::ShowEffect;

    void SpeakThrough(TutorialEngineVisualizer& itsVisualizer) { visualizer = &itsVisualizer; }

    void ShowDialogTooltip(std::string_view key, const engine::DialogTooltip& tooltip) override;
    void ShowBoosterHintDialog(const engine::ScenarioItem& item, engine::DialogGender gender,
                               engine::DialogEmotion emotion) override;
    void HideDialog(std::string_view key) override;
    void ShowEffect(std::string_view name, Vector2 place) override;
    void ShowFingerEffect(Vector2 from, const std::vector<Vector2>& path, double duration) override;
    void StopFingerEffect() override;

private:
    bool MaySpeak() const;

    TutorialEngineVisualizer* visualizer = nullptr;
    platform::Tween timeToRead;
};

}  // namespace meta

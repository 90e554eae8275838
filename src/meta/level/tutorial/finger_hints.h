#pragma once

#include "meta/level/tutorial/tutorial_tweens.h"
#include "platform/vector2.h"

namespace meta {

// Fingers that show a tap or a line again and again, in some of the first levels.
class FingerHints : public virtual TutorialTweens {
public:
    void CheckFingersTutorialBeforePlayerTurn() override;
    void CheckFingersTutorial() override;
    void RemoveTutorialTweenForKey(std::string_view key) override;
    bool WasFingerOnBombShowed() const override { return isTutorialFingerOnBombShowed; }

protected:
    bool HasLinesToShow() const override;  // through the bombs of the sixth level, twice at most
    void AddFingersOfLevel();              // those that a tier begins with
    void ForgetFingers();

private:
    void PointAtBomb(const engine::M3Element* bomb, double delayBefore, double delayAfter);
    void DrawLine(const std::vector<engine::M3Element*>& elements, double delayBefore, double delayAfter,
                  double duration);

    bool isTutorialFingerOnBombShowed = false;
    int isTutorialFingerLinesShowedCount = 0;
};

}  // namespace meta

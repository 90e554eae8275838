#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/ports/match_tutorials_base.h"

namespace meta {

// The tweens of hints and dialogs, each under a name by which it can be ended.
class TutorialTweens : public virtual engine::MatchTutorialsBase {
public:
    void AddTutorialTween(std::string_view key, platform::Tween tween) override;
    bool HasTutorialTween(std::string_view key) const override { return tutorialTweens.contains(key); }
    void RemoveTutorialTweenForKey(std::string_view key) override;
    void ResetAllTutorialSequences() override;

protected:
    virtual bool HasLinesToShow() const { return false; }  // lines that a finger has yet to draw; help on bombs waits

private:
    std::map<std::string, platform::Tween, std::less<>> tutorialTweens;
};

}  // namespace meta

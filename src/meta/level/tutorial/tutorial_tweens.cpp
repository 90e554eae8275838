/*
 * Keeps one running tween for each key; a new one ends the one before it.
 */
#include "meta/level/tutorial/tutorial_tweens.h"

#include <utility>

namespace meta {

void TutorialTweens::AddTutorialTween(std::string_view key, platform::Tween tween) {
    RemoveTutorialTweenForKey(key);
    tutorialTweens.emplace(key, std::move(tween));
}

void TutorialTweens::RemoveTutorialTweenForKey(std::string_view key) {
    const auto found = tutorialTweens.find(key);
    if (found == tutorialTweens.end()) return;
    // Copied out and erased before the kill, so that whatever Kill sets off finds the map already
    // without it.
    const platform::Tween ended = found->second;
    tutorialTweens.erase(found);
    ended.Kill();
}

void TutorialTweens::ResetAllTutorialSequences() {
    for (const auto& [key, tween] : std::exchange(tutorialTweens, {})) tween.Kill();
}

}  // namespace meta

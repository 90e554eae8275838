#pragma once

#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// A star of the streak with the bonuses that it brings, and the line to it from the one before.
class WinStreakLevel : public views::View {
public:
    bool isFirstLevel = false;  // no line leads to it

    void SetActive(bool state);
    void AnimateLevel();      // it was won
    void AnimateLevelBack();  // it is lost

private:
    void ScaleAll(platform::Sequence& to, double at, double scale, double seconds, platform::Ease ease);
    void ColorBonuses(platform::Color color);

    views::Part<stage::SpriteView> streakStarActive{*this, "Lit Star"};
    views::Part<stage::SpriteView> streakStarInactive{*this, "Dark Star"};
    views::Part<stage::SpriteView> streakLineActive{*this, "Lit Line"};
    views::Part<> streakLineInactive{*this, "Dark Line"};
    views::Part<stage::SpriteView> starGlow{*this, "Glow"};
    views::Part<stage::SpriteView> rotatingStar{*this, "Turning Star"};
    views::Part<stage::Particles> particleSystem{*this, "Sparks"};
    views::Part<> bonusesTransform{*this, "Bonuses"};
    platform::Sequence animSequence;
};

// All three stars.
class WinStreak : public views::View {
public:
    void SetLevel(int level);
    void Reset() { SetLevel(0); }
    WinStreakLevel& Star(int which) const;

private:
    views::Part<WinStreakLevel> first{*this, "First"}, second{*this, "Second"}, third{*this, "Third"};
};

}  // namespace meta

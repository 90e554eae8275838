/*
 * Draws the three stars of a win streak and plays the change when one is won or lost. SetActive
 * puts a star into a still state at once, while AnimateLevel and AnimateLevelBack build a timed
 * sequence that swaps the lit and dark sprites midway. All three kill the star's running sequence
 * first, so they may interrupt one another. WinStreak only spreads a level over its stars.
 */
#include "meta/economy/win_streak/streak_stars.h"

namespace meta {
namespace {

using platform::Color;
using platform::Ease;
using platform::Fade;
using platform::ScaleTo;

constexpr Color kActiveColor{1, 1, 1, 1}, kInactiveColor{0.5F, 0.5F, 0.5F, 1}, Unseen{1, 1, 1, 0};

}  // namespace

void WinStreakLevel::ColorBonuses(Color color) {
    for (platform::Object* bonus : bonusesTransform->Children()) bonus->Find<stage::SpriteView>()->SetColor(color);
}

// Resets whatever the animations change, since a killed sequence leaves its parts halfway. The
// fill goes back to 1, for instance, because AnimateLevelBack drains it to 0.
void WinStreakLevel::SetActive(bool state) {
    animSequence.Kill();
    streakLineActive->SetFill(1);
    streakLineActive->GetObject().SetActive(state && !isFirstLevel);
    streakLineInactive->SetActive(!isFirstLevel);
    streakStarActive->GetObject().SetActive(state);
    streakStarInactive->GetObject().SetActive(!state);
    streakStarActive->GetObject().SetScale(1);
    streakStarInactive->GetObject().SetScale(1);
    bonusesTransform->SetScale(1);
    starGlow->SetColor(Unseen);
    rotatingStar->SetColor(Unseen);
    rotatingStar->GetObject().SetScale(1.2);
    rotatingStar->GetObject().SetAngle(0);
    particleSystem->Clear();
    ColorBonuses(state ? kActiveColor : kInactiveColor);
}

// Both stars are scaled together with the bonuses, so the sprite that takes over in the swap
// already has the right size.
void WinStreakLevel::ScaleAll(platform::Sequence& to, double at, double scale, double seconds, Ease ease) {
    for (platform::Object* part :
         {&streakStarActive->GetObject(), &streakStarInactive->GetObject(), &*bonusesTransform})
        to.Insert(at, ScaleTo(*part, scale).Over(seconds).With(ease));
}

void WinStreakLevel::AnimateLevel() {
    constexpr double Line = 1.5;
    animSequence.Kill();
    animSequence = {};
    double at = 0;
    if (!isFirstLevel) {
        streakLineActive->GetObject().SetActive(true);
        streakLineActive->SetFill(0);
        animSequence.Insert(0, platform::Change(0, 1, [this](double part) { streakLineActive->SetFill(part); })
                                   .Over(Line)
                                   .With(Ease::OutBack));
        at = Line;
    }
    ScaleAll(animSequence, at, 0.7, 0.3, Ease::OutQuad);
    at += 0.3;
    animSequence.Insert(at, [this] {
        streakStarInactive->GetObject().SetActive(false);
        streakStarActive->GetObject().SetActive(true);
        starGlow->SetColor({});
        starGlow->GetObject().SetScale(1);
        particleSystem->Play();
        ColorBonuses(kActiveColor);
    });
    platform::Object& star = rotatingStar->GetObject();
    animSequence.Insert(at, ScaleTo(starGlow->GetObject(), 2).Over(0.7));
    animSequence.Insert(at, Fade(*starGlow, 0).Over(0.7));
    animSequence.Insert(at, Fade(*rotatingStar, 1).Over(0.7));
    animSequence.Insert(at + 0.7, Fade(*rotatingStar, 0).Over(0.7));
    animSequence.Insert(at, ScaleTo(star, 1.5).Over(0.7));
    animSequence.Insert(at + 0.7, ScaleTo(star, 1.3).Over(0.7));
    animSequence.Insert(at, platform::TurnBy(star, -90).Over(1.4));
    // Each step begins where the one before ends: 0.2, 0.5 and 0.9 seconds after the swap,
    // settling at scale 1 after 1.3.
    ScaleAll(animSequence, at, 1.2, 0.2, Ease::OutQuad);
    ScaleAll(animSequence, at + 0.2, 0.9, 0.3, Ease::InOutSine);
    ScaleAll(animSequence, at + 0.5, 1.1, 0.4, Ease::InOutSine);
    ScaleAll(animSequence, at + 0.9, 1, 0.4, Ease::InOutSine);
    animSequence.Play();
}

void WinStreakLevel::AnimateLevelBack() {
    // The three scalings below last 0.15, 0.1 and 0.1 seconds, so the star goes dark just as they
    // end. The line drains only after that.
    constexpr double Out = 0.35;
    animSequence.Kill();
    animSequence = {};
    ScaleAll(animSequence, 0, 1.2, 0.15, Ease::InOutSine);
    ScaleAll(animSequence, 0.15, 0.9, 0.1, Ease::InOutSine);
    ScaleAll(animSequence, 0.25, 1, 0.1, Ease::InOutSine);
    animSequence.Insert(Out, [this] {
        streakStarInactive->GetObject().SetActive(true);
        streakStarActive->GetObject().SetActive(false);
        ColorBonuses(kInactiveColor);
    });
    if (!isFirstLevel)
        animSequence.Insert(Out, platform::Change(1, 0, [this](double part) { streakLineActive->SetFill(part); })
                                     .Over(0.3)
                                     .With(Ease::Linear));
    animSequence.Play();
}

// The index must be 0, 1 or 2, as it isn't checked.
WinStreakLevel& WinStreak::Star(int which) const {
    const views::Part<WinStreakLevel>* stars[]{&first, &second, &third};
    return **stars[which];
}

void WinStreak::SetLevel(int level) {
    // Level 2 lights stars 0 and 1, and level 0 lights none.
    for (int i = 0; i < 3; ++i) Star(i).SetActive(i < level);
}

}  // namespace meta

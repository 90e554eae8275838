/*
 * Fades a black sprite in for two effects: one holds it for Duration() and fades it out by itself,
 * the other keeps it until ResetEffect.
 */
#include "board_view/effects/dark_effects.h"

namespace board_view {
namespace {

constexpr double InDuration = 0.1;
constexpr double OutDuration = 0.3;
constexpr stage::Color ClearBlack{0, 0, 0, 0};

}  // namespace

void M3ScreenDarkEffect::Show() {
    black->SetColor(ClearBlack);
    black->GetObject().SetActive(true);
    showSeq = {};
    showSeq.Append(platform::Fade(*black, targetAlpha).Over(InDuration));
    // The hold lies between the two fades, so a Duration() of 1 takes 1.4 seconds in all.
    showSeq.AppendPause(Duration());
    showSeq.Append(platform::Fade(*black, 0).Over(OutDuration));
    showSeq.OnComplete([this] { AnimationFinished(); });
    showSeq.Play();
}

void M3ScreenDarkEffect::ResetEffect() {
    M3Effect::ResetEffect();
    showSeq.Kill();
    black->GetObject().SetActive(false);
}

void M3BackDarkEffect::Show(double alpha) {
    // Makes the black clear first, so that a repeated call fades in from nothing.
    ResetEffect();
    black->GetObject().SetActive(true);
    showSeq = platform::Fade(*black, alpha).Over(InDuration).Play();
}

void M3BackDarkEffect::ResetEffect() {
    M3Effect::ResetEffect();
    showSeq.Kill();
    black->SetColor(ClearBlack);
}

}  // namespace board_view

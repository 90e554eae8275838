/*
 * Closes and opens the curtain: Show unrolls the strips one after the other while two shades fade
 * in, and Hide rolls them up and gives the object back to the pool. Either may cut the other
 * short; the callbacks left waiting are then called at once, so nobody waits in vain. Hide only
 * prepares the rolling, and OpenOnceAllIsThere plays it when the textures have come. The state
 * tells Show whether to start afresh, go on from halfway or roll nothing.
 */
#include "meta/windows/entrance/loading_screen.h"

#include <algorithm>
#include <utility>

#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite.h"
#include "platform/stage/texture.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

constexpr double RollRadius = 50;
constexpr Vector2 StripSize{384, 1440};
constexpr double AfterOpening = 0.5;  // seconds until it goes back to the pool

using platform::Sequence;

void TakeTouches(const stage::SpriteView& curtain, bool takes) {
    curtain.GetObject().Find<stage::PointerTarget>()->SetOn(takes);
}

}  // namespace

// ---- A strip

void LoadingScreenPart::Made() {
    // Taken before Reset or a colour change can overwrite what the layout has.
    startColor = wallpaperImg->GetColor();
    Unroll(0);
}

void LoadingScreenPart::Reset(double wallHeight, double part, stage::Color color) {
    platform::KillTweensOf(*this);
    height = wallHeight;
    wallpaperImg->SetColor(color);
    Unroll(part);
}

void LoadingScreenPart::ColorizeWallpaper(stage::Color color) {
    // Colour tweens hang on the image and the roll on the strip, so a new colour does not stop the
    // rolling.
    platform::KillTweensOf(*wallpaperImg);
    platform::ColorTo(*wallpaperImg, color).Over(colorTime).Play();
}

void LoadingScreenPart::RollTo(double part, double seconds) {
    // Starts from where the strip is now, so a curtain that turns round halfway does not jump.
    platform::ChangeTo([this] { return unrolled; }, part, [this](double now) { Unroll(now); })
        .Over(seconds)
        .SetTarget(*this)
        .Play();
}

// The roll starts above the screen and ends below it. The wallpaper hangs down as far as the roll has come.
void LoadingScreenPart::Unroll(double part) {
    unrolled = part;
    // With a height of 1000, part 0 gives -50, 0.5 gives 500 and 1 gives 1050. At 500 the fill is
    // 500 / 1440, about 0.35; the clamp catches the -50.
    const double bottom = part * (height + 2 * RollRadius) - RollRadius;
    roll->SetPosition({0, -bottom});
    wallpaperImg->SetFill(std::clamp(bottom / StripSize.y, 0.0, 1.0), stage::SpriteView::Fill::Down);
}

// ---- The curtain

void LoadingScreen::Made() {
    gradient = {&*gradientImg, gradientImg->GetColor()};
    mask = {&*maskImg, maskImg->GetColor()};
}

void LoadingScreen::Update() {
    if (state == State::Closed) stage::Texture::LetComeLater();
}

// The routine was started apart from this view and uses it, so it must be stopped here.
void LoadingScreen::Destroyed() { opening.Stop(); }

void LoadingScreen::FitToScreen() {
    const Vector2 screen = stage::Screen::Size() / stage::Canvas::PixelsPerUnit();
    const auto& all = strips->Children();
    // Enlarges the strips where they would not cover the screen, and never shrinks them. Five
    // strips are 1920 wide: a screen of 2400 by 1440 gives a scale of 1.25 and a height of 1152.
    const double scale =
        std::max({1.0, screen.x / (StripSize.x * static_cast<double>(all.size())), screen.y / StripSize.y});
    strips->SetScale(scale);
    height = screen.y / scale;
    parts.clear();
    for (Object* strip : all) {
        // Positions count from the middle, and a strip is seen if its inner edge is. At a width of
        // 1000 and scale 1, the strip at 384 begins at 192 and is seen; the one at 768 begins at
        // 576 and is not.
        const bool isSeen = std::abs(strip->Position().x) - StripSize.x / 2 < screen.x / scale / 2;
        strip->SetActive(isSeen);
        if (isSeen) parts.push_back(strip->Find<LoadingScreenPart>());
    }
}

void LoadingScreen::Show(Callback whenShowed) {
    onShowed.push_back(std::move(whenShowed));
    // The closing under way will call the new callback too.
    if (state == State::Closing) return;
    opening.Stop();
    running.Kill();
    TakeTouches(*gradientImg, true);
    End(onHided);
    Sequence closing;
    // If it is closed already, the sequence stays empty and just its completion is left.
    if (state != State::Closed) {
        if (state == State::Open) gradient.Set(0), mask.Set(0);
        FitToScreen();
        for (LoadingScreenPart* part : parts) {
            // A strip caught while opening keeps its place and rolls down from there.
            if (state == State::Open) part->ResetToShow(height);
            closing.Append([part] { part->Show(); });
            // RollTo runs on its own, so this pause is what makes the next strip wait for it.
            closing.AppendPause(part->showTime);
            part->ColorizeWallpaper({});
        }
        gradient.FadeTo(1, closing.Duration());
        mask.FadeTo(1, closing.Duration());
        ui::SoundManager::Instance().PlaySound("Wallpaper transition"_sound);
    }
    state = State::Closing;
    running = closing.OnComplete([this] {
        // Set before the callbacks run: one that called Show while the state was still Closing
        // would be queued and not answered.
        state = State::Closed;
        stage::Texture::LetComeLater();
        End(onShowed);
    });
    running.Play();
}

double LoadingScreen::Hide(Callback whenHided) {
    opening.Stop();
    running.Kill();
    End(onShowed);
    onHided.push_back(std::move(whenHided));
    // Holds at once, even if Show was cut short, because shades and strips are put in their closed
    // places here.
    state = State::Closed;
    gradient.Set(1), mask.Set(1);
    FitToScreen();
    Sequence rolling;
    for (LoadingScreenPart* part : parts) {
        part->ResetToHide(height);
        rolling.Append([this, part] {
            part->Hide(hideTimingMultiplier);
            ui::SoundManager::Instance().PlaySound("Tile wallpaper removed"_sound);
        });
        // Five strips take 5 * 0.12 * 1.5 = 0.9 seconds; with AfterOpening the answer is 1.4.
        rolling.AppendPause(part->showTime * hideTimingMultiplier);
    }
    rolling.Append([this] {
        TakeTouches(*gradientImg, false);  // from now on what can be seen gets the touches
        End(onHided);
    });
    // Keeps the object out of the pool while the mask, which fades longer than the gradient,
    // finishes.
    rolling.AppendPause(AfterOpening);
    running = rolling.OnComplete([this] {
        state = State::Open;
        stage::Sprites::SceneChanged();
        UIManager::UIPool().Despawn(GetObject());
    });
    stage::Texture::LetComeLater();
    opening = platform::StartTask(OpenOnceAllIsThere());  // also while its canvas is switched off
    return running.Duration();
}

platform::Routine LoadingScreen::OpenOnceAllIsThere() {
    while (!stage::Texture::AreAllThere()) co_await platform::EndOfFrame();
    state = State::Opening;
    for (LoadingScreenPart* part : parts) part->ColorizeWallpaper(part->startColor);
    gradient.FadeTo(0, running.Duration() - AfterOpening);
    mask.FadeTo(0, running.Duration());
    running.Play();
}

void LoadingScreen::End(std::vector<Callback>& waiting) {
    // The list is emptied first, so a callback that calls Show or Hide adds to a fresh one. Empty
    // callbacks are allowed.
    for (const Callback& goOn : std::exchange(waiting, {}))
        if (goOn) goOn();
}

stage::Color LoadingScreen::Shade::At(double closed) const {
    // Only the alpha changes: an end alpha of 0.8 gives 0.4 when half closed.
    return {endColor.r, endColor.g, endColor.b, static_cast<float>(closed) * endColor.a};
}

void LoadingScreen::Shade::FadeTo(double closed, double seconds) const {
    platform::KillTweensOf(*image);
    platform::ColorTo(*image, At(closed)).Over(seconds).Play();
}

}  // namespace meta

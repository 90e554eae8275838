#pragma once

#include <functional>
#include <vector>

#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using views::Part;

// A strip of wallpaper that is unrolled, and rolled up again.
class LoadingScreenPart : public views::View {
public:
    double showTime = 0.12;   // seconds until it is unrolled
    double colorTime = 0.35;  // and until its colour has changed

    void ResetToShow(double wallHeight) { Reset(wallHeight, 0, startColor); }
    void Show() { RollTo(1, showTime); }
    void ResetToHide(double wallHeight) { Reset(wallHeight, 1, {}); }
    void Hide(double multiplier) { RollTo(0, showTime * multiplier); }
    void ColorizeWallpaper(stage::Color color);

    stage::Color startColor;  // of its picture while it is rolled up, as its layout has it

protected:
    void Made() override;

private:
    void Reset(double wallHeight, double part, stage::Color color);
    void RollTo(double part, double seconds);
    void Unroll(double part);

    Part<stage::SpriteView> wallpaperImg{*this, "Wallpaper"};
    Part<> roll{*this, "Roll"};
    double height = 0;
    double unrolled = 0;
};

// The curtain behind which everything else changes: strips of wallpaper that roll down one after the other. Who closes
// it goes on when nothing can be seen any more, and opens it when he is done.
class LoadingScreen : public views::View {
public:
    using Callback = std::function<void()>;

    double hideTimingMultiplier = 1.5;  // it opens so much slower than it closes

    void Show(Callback onShowed = {});
    // Tells onHided when all can be seen again. Answers how long the curtain takes to go, once all pictures are there.
    double Hide(Callback onHided = {});

protected:
    void Made() override;
    void Update() override;
    void Destroyed() override;

private:
    enum class State { Open, Closing, Closed, Opening };
    void FitToScreen();  // and finds the strips that can be seen
    void End(std::vector<Callback>& waiting);
    platform::Routine OpenOnceAllIsThere();

    // A colour over the whole screen, which the layout has as it is while the curtain is closed.
    struct Shade {
        stage::SpriteView* image = nullptr;
        stage::Color endColor;

        void Set(double closed) const { image->SetColor(At(closed)); }
        void FadeTo(double closed, double seconds) const;
        stage::Color At(double closed) const;
    };

    Part<> strips{*this, "Strips"};
    Part<stage::SpriteView> gradientImg{*this, "Gradient"};
    Part<stage::SpriteView> maskImg{*this, "Mask"};
    Shade gradient, mask;

    State state = State::Open;
    std::vector<LoadingScreenPart*> parts;  // from the left
    double height = 0;                      // of the screen, in the strips' own units
    platform::Tween running;
    platform::Running opening;
    std::vector<Callback> onShowed, onHided;
};

}  // namespace meta

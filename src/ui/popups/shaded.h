#pragma once

#include <memory>
#include <string_view>

#include "platform/stage/clip_player.h"
#include "ui/popups/background_shade.h"
#include "views/view.h"

namespace ui {

enum class CloseWay { Animated, Immediately };

// What every overlay of the level's screen has: a shade behind it, and a player whose clips "show" and "hide", where
// its layout has them, move it.
class Shaded {
public:
    bool BgTimingsFromAnimation = true;  // the shade takes as long as these clips
    double BgFadeInTime = 0.3;
    double BgFadeOutTime = 0.3;
    double BackgroundAlpha = 0.8;
    Color bgColor{0, 0, 0, 1};
    bool BackgroundEnabled = true;
    bool BackgroundVisible = true;  // an invisible one catches taps, too
    bool BgPassThrough = false;     // taps also reach what lies below

protected:
    explicit Shaded(views::View& overlay) : Animator(overlay, {}, views::Missing::IsAllowed) {}
    ~Shaded() = default;

    void MakeShade(Object& overlay, std::function<void()> onTap);  // right behind it
    void RemoveShade() { shade.reset(); }
    void FadeShadeIn(double time) const;
    void FadeShadeOut(double time) const;

    static void StopTakingPresses(Object& overlay);  // when it is on its way out

    double Length(std::string_view state) const;  // in seconds; 0 where there is no such state
    bool Restart(std::string_view state) const;   // false where there is none

    views::Part<stage::ClipPlayer> Animator;

private:
    std::unique_ptr<BackgroundShade> shade;
    platform::Subscription onShadeTap;
};

}  // namespace ui

#pragma once

#include <functional>

#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// Covers the room for a moment: white when a picture is taken, black before a finished room shows itself once more.
class ScreenshotFlash : public views::View {
public:
    using Callback = std::function<void()>;  // when nothing else can be seen

    void Show(bool isFinish, const Callback& onFlashScreen) {
        isFinish ? ShowEndRoom(onFlashScreen) : Show(onFlashScreen);
    }
    void Show(const Callback& onFlashScreen);
    void ShowEndRoom(const Callback& onFlashScreen);

private:
    void Play(platform::Color color, double closing, double closed, const Callback& onFlashScreen);

    views::Part<stage::SpriteView> flash{*this};
    platform::Sequence playing;
};

}  // namespace meta

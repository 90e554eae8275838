#pragma once

#include <functional>
#include <string_view>

#include "platform/stage/clip_player.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// Looks in from the side and plays a short film: somebody is glad about the finished room.
class FinishRoomEmotion : public views::View {
public:
    void Show(std::string_view clip);
    void Hide();

private:
    void SlideTo(double x, std::function<void()> then);

    views::Part<> panel{*this, "Panel"};
    views::Part<stage::ClipPlayer> player{*this, "Film"};
    platform::Tween sliding;
};

}  // namespace meta

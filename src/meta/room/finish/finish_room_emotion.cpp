#include "meta/room/finish/finish_room_emotion.h"

#include <string>
#include <utility>

#include "meta/windows/ui_manager.h"

namespace meta {
namespace {

constexpr double Away = -300, Here = 40;  // from the screen's lower left corner

}  // namespace

// While the panel slides in it shows the film's first picture.
void FinishRoomEmotion::Show(std::string_view clip) {
    player->Play(clip);
    player->Pose();
    player->StopPlayback();
    panel->SetPosition({Away, Here});
    SlideTo(Here, [this, film = std::string(clip)] { player->Play(film); });
}

void FinishRoomEmotion::Hide() {
    SlideTo(Away, [this] { UIManager::UIPool().Despawn(GetObject()); });
}

void FinishRoomEmotion::SlideTo(double x, std::function<void()> then) {
    constexpr double Time = 0.5;
    sliding.Kill();
    sliding = platform::MoveXTo(*panel, x).Over(Time).OnComplete(std::move(then)).Play();
}

}  // namespace meta

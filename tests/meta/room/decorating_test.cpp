#include "game/profile/room_progress.h"
#include "game/profile/wallet.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_items.h"
#include "platform/stage/screen.h"
#include "room_test.h"

namespace meta {
namespace {

using Slot = game::RoomObjectType;

TEST_F(RoomTest, Looks) {
    Open();
    Picture("empty");
    Enter();
    Picture("entered");
    for (const auto& [width, height] : {std::pair{1024, 768}, {2560, 1080}, {1920, 1080}}) {
        stage::Screen::Resize(width, height);
        Settle(0.2);
        Picture("entered_" + std::to_string(width));
    }
}

}  // namespace
}  // namespace meta

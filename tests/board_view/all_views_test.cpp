#include <gmock/gmock.h>

#include "board_view/config/m3_elements_config.h"
#include "gallery/board/board_poses.h"
#include "platform/log.h"
#include "shown_board.h"

namespace board_view {
namespace {

class AllViews : public ShownBoard {};

// The names of many pictures and movements are put together from what a piece is just now.
TEST_F(AllViews, FindTheirPicturesAndMovementsInEachLook) {
    std::vector<std::string> faults;
    const platform::Subscription onLine = platform::Log::Written().Subscribe([&](const platform::LogLine& line) {
        if (line.level != platform::LogLevel::Info) faults.push_back(line.text);
    });
    for (const char look : {'A', 'B'}) {
        SetLook(look);
        Play();
        platform::Object& wall = platform::Object::Make("Wall");
        for (const gallery::BoardView& view : gallery::AllBoardViews())
            for (const gallery::BoardPose& deed : view.deeds)
                if (platform::Object* made = gallery::MakeBoardView(view.name, wall)) deed.strike(*made);
        platform::FrameLoop::RunFor(2);
    }
    EXPECT_THAT(faults, testing::IsEmpty());
}

}  // namespace
}  // namespace board_view

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/board/match_strategy.h"
#include "platform/log.h"
#include "shown_board.h"

namespace board_view {
namespace {

TEST_F(BoardView, ShowsEveryPieceWhereItStandsAfterEachMove) {
    for (const auto& level : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "levels")) {
        if (level.path().extension() != ".json") continue;
        SCOPED_TRACE(level.path().stem().string());
        session->Open(level.path());
        ExpectAllSeen();
        constexpr int Moves = 3;
        for (int move = 0; move < Moves && !session->HasEnded(); ++move) {
            const auto hint = session->Engine().Rule().FindTurnToHighlight({});
            ASSERT_TRUE(hint);
            session->Tap(hint->HighlightElements.front()->GetPosition());
            session->Settle();
            ExpectAllSeen();
        }
        TakePicture(level.path().stem());
    }
}

TEST_F(BoardView, ReportsALevelWithAColourThatItsLookLacks) {
    std::string heard;
    const platform::Subscription onLine =
        platform::Log::Written().Subscribe([&](const platform::LogLine& line) { heard += line.text; });
    Open({"B Y B", "Y B Y"}, [](engine::M3TierModel& tier) {
        tier.Colors = {engine::M3Color::Marble1, engine::M3Color::Coin, engine::M3Color::Dummy};
    });
    EXPECT_THAT(heard, testing::HasSubstr("forbidden color Dummy"));
    EXPECT_THAT(heard, testing::Not(testing::HasSubstr("forbidden color Coin")));
}

}  // namespace
}  // namespace board_view

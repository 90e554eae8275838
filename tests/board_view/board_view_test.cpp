#include <filesystem>

#include "engine/board/match_strategy.h"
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

}  // namespace
}  // namespace board_view

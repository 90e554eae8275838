/*
 * Checks how pieces answer a tap or a pause: by a shake, a sound or a glow. The shake is read from
 * the scale of the view's inner container, the sound from the host's onlookers, and the glow by
 * whether its effect can be seen shortly before and after one second of waiting.
 */
#include "board_view/effects/cell_glow_effect.h"
#include "shown_board.h"

namespace board_view {
namespace {

using platform::FrameLoop;

class FingerAnswersOfTheBoard : public ShownBoard {
protected:
    // Compares the scale before and after a tenth of a second, so the call itself moves the clock
    // on.
    bool Moves(const engine::M3Element& piece) const {
        const Object& moved = visualizer->GetElementView(piece)->GetElemView()->ScaleContainer();
        const Vector2 before = moved.Scale();
        FrameLoop::RunFor(0.1);
        return (moved.Scale() - before).Length() > 0.01;
    }
};

// A piece that has become another one still answers the finger.
TEST_F(FingerAnswersOfTheBoard, ComeFromAPieceThatHasChanged) {
    Open({"R B", "B R"});
    engine::M3Element& piece = *At(0, 0);
    // The model changes behind the view's back, so the view has to be updated and shown before it
    // can be animated.
    piece.color = engine::M3Color::Marble4;
    visualizer->UpdateElementView(piece);
    visualizer->ShowElementView(piece);
    visualizer->AnimateElementNoAction(piece);
    EXPECT_TRUE(Moves(piece));
}

// A piece that shakes its head at a tap is straight and in its own size again when the next move begins.
TEST_F(FingerAnswersOfTheBoard, EndWhenTheNextMoveBegins) {
    Open({"R B", "B R"});
    engine::M3Element& piece = *At(0, 0);
    visualizer->AnimateElementNoAction(piece);
    FrameLoop::RunFor(0.1);
    visualizer->ShowBonusIcon(piece, engine::M3ElementKind::None, 0, true);
    const Object& moved = visualizer->GetElementView(piece)->GetElemView()->ScaleContainer();
    // Standing still isn't enough, as a shake cut off halfway would do so too; hence the checks
    // for scale 1 and angle 0.
    EXPECT_FALSE(Moves(piece));
    EXPECT_NEAR(moved.Scale().x, 1, 1e-6);
    EXPECT_NEAR(moved.Angle(), 0, 1e-6);
}

// It covers four squares.
TEST_F(FingerAnswersOfTheBoard, AreTheDucksAloneAllOverAPool) {
    using engine::M3ElementKind;
    constexpr engine::Position Pool[] = {{1, 0}, {0, 0}, {0, 1}, {1, 1}};
    Open({"X X R", "X X R"}, [&](engine::M3TierModel& tier) {
        auto& pool = engine::NewPiece<engine::M3BonusMatchAroundModel>(tier, 1, 0, M3ElementKind::BonusMatchAround, 4);
        // Offsets from the pool's own square {1, 0}: {-1, 1} is {0, 1}, for example. They must
        // match the squares that get a filler below.
        pool.Fillers = {{-1, 0}, {-1, 1}, {0, 1}};
        for (const engine::Position at : {Pool[1], Pool[2], Pool[3]})
            engine::NewPiece<engine::M3ElementModel>(tier, at.Row, at.Column, M3ElementKind::BonusMatchAroundFiller);
    });
    std::vector<std::string> heard;
    session->Host().onlookers.onSound = [&](std::string_view clip, const auto&) { heard.emplace_back(clip); };
    for (const engine::Position at : Pool) session->Tap(at);
    // Comparing the whole list also catches a second sound from the same tap.
    EXPECT_EQ(heard, std::vector<std::string>(4, "sfx_duck_tap"));
}

TEST_F(FingerAnswersOfTheBoard, LightUpABonusThatIsWorthATap) {
    Open({"R B", "E R"});
    FrameLoop::RunFor(0.9);
    EXPECT_FALSE(Seen<M3CellGlowEffect>());
    FrameLoop::RunFor(0.2);
    ASSERT_TRUE(Seen<M3CellGlowEffect>());
    EXPECT_EQ(Seen<M3CellGlowEffect>()->GetObject().WorldPosition(), session->Engine().board.WorldPosition({1, 0}));
}

TEST_F(FingerAnswersOfTheBoard, LightUpNothingMoreOnceThePlayerHasChosen) {
    Open({"R B", "E R"});
    FrameLoop::RunFor(0.9);
    // Called at 0.9, before the glow is due; the clock then passes the moment at which it came in
    // the test above.
    visualizer->ResetTurnHighlighting();
    FrameLoop::RunFor(0.2);
    EXPECT_FALSE(Seen<M3CellGlowEffect>());
}

}  // namespace
}  // namespace board_view

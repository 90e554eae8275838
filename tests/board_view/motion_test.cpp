/*
 * Follows pieces frame by frame while they fall, enter, pass portals and leave, and checks their
 * place, size and masks. A test opens a small board, makes one tap or starts an animation, and
 * then steps by a sixtieth of a second, so that a jump lasting a single frame is noticed too.
 * Where a check applies to some frames alone, a counter proves that there were such frames.
 */
#include "platform/stage/mask.h"
#include "platform/stage/surroundings.h"
#include "shown_board.h"

namespace board_view {
namespace {

using platform::FrameLoop;
using platform::Vector2;

class Motion : public ShownBoard {
protected:
    // All that can be seen, also those that are on their way out.
    std::vector<const M3ElementView*> Pieces() const {
        std::vector<const M3ElementView*> seen;
        // A lambda can't call itself by name, so it is handed to itself as self. Children are
        // visited even when their parent is no visible piece.
        const auto collect = [&](const auto& self, const platform::Object& object) -> void {
            const auto* view = object.Find<M3ElementView>();
            if (view && view->GetElemView() && view->GetElemView()->GetObject().IsActive()) seen.push_back(view);
            for (const platform::Object* child : object.Children()) self(self, *child);
        };
        collect(collect, *visualizer->GetVisualContainers()[1]);
        return seen;
    }
};

// A falling piece stays in its column all the way.
TEST_F(Motion, StartsAFallWhereThePieceStands) {
    Open({"B G", "R B", "R Y"}, engine::FillFromAbove);
    engine::M3Element& above = *At(0, 0);
    const Vector2 place = *visualizer->TryGetVisualPosition(above);
    // The two R below vanish, so the B above them falls two squares. Its place was copied before
    // the tap, as the view's own changes from here on.
    session->Tap({1, 0});
    for (int frame = 0; frame < 60; ++frame) {
        FrameLoop::RunFor(1.0 / 60);
        EXPECT_NEAR(visualizer->TryGetVisualPosition(above)->x, place.x, 0.01);
        EXPECT_LE(visualizer->TryGetVisualPosition(above)->y, place.y + 0.01);
    }
    EXPECT_LT(visualizer->TryGetVisualPosition(above)->y, place.y - 1);
}

// A piece falls into a corner from where the way goes on to the left, past a box that a kite has yet to break.
TEST_F(Motion, LandsTheWayItFellWhereItHasToWait) {
    Open({"x G", "x P", "X2 K"},
         [](engine::M3TierModel& tier) { engine::CellOf(tier, 2, 1).Gravity = engine::M3Direction::Left; });
    engine::M3Element& piece = *At(0, 1);
    const double column = visualizer->TryGetVisualPosition(piece)->x;
    session->Tap({2, 1});
    Vector2 least{1, 1};
    // Ends when the piece turns to the left, so a squeeze from that later movement isn't counted;
    // 120 frames are the limit if it never does.
    for (int frame = 0; frame < 120 && visualizer->TryGetVisualPosition(piece)->x == column; ++frame) {
        const Vector2 scale = visualizer->GetElementView(piece)->GetElemView()->GetObject().Scale();
        // The smallest of x and y are kept apart and may come from different frames. A landing
        // from above squeezes y and leaves x nearly whole; the direction of the next step would
        // squeeze x.
        least = {std::min(least.x, scale.x), std::min(least.y, scale.y)};
        FrameLoop::RunFor(1.0 / 60);
    }
    EXPECT_LT(least.y, 0.95);
    EXPECT_GT(least.x, 0.95);
}

TEST_F(Motion, BringsNewPiecesOutFromUnderTheRim) {
    Open({"R B", "R G", "B Y"}, engine::FillFromAbove);
    // The upper edge of the top row: the middle of its square plus half the distance between two
    // squares.
    const double rim = session->Engine().board.WorldPosition({0, 0}).y + engine::CellPitch / 2;
    session->Tap({0, 0});
    int comingIn = 0;
    for (int frame = 0; frame < 60; ++frame) {
        FrameLoop::RunFor(1.0 / 60);
        // The square is empty for a while and then gets another piece, so both are asked for anew
        // in each frame.
        const M3ElementView* view = At(0, 0) ? visualizer->GetElementView(*At(0, 0)) : nullptr;
        if (!view || !view->GetElemView()->GetObject().IsActive()) continue;
        if (view->GetObject().WorldPosition().y <= rim) continue;
        ++comingIn;
        const std::vector<const stage::Mask*> masks = stage::Surroundings::MasksOf(view->GetObject());
        ASSERT_EQ(masks.size(), 1U);
        // A tenth above the rim is hidden and a tenth below is shown, so the edge of the mask lies
        // between them.
        EXPECT_FALSE(masks[0]->Shows({0, rim + 0.1}));
        EXPECT_TRUE(masks[0]->Shows({0, rim - 0.1}));
    }
    EXPECT_GT(comingIn, 0);
    session->Settle();
    // Once the piece has arrived, the mask must be gone, or it would go on clipping the piece.
    EXPECT_TRUE(stage::Surroundings::MasksOf(visualizer->GetElementView(*At(0, 0))->GetObject()).empty());
}

TEST_F(Motion, LetsPortalsSwallowWhatPassesThem) {
    Open({"G B", "x Y", "R R"}, [](engine::M3TierModel& tier) { tier.Portals.emplace_back().TargetRow = 2; });
    const Vector2 wall = session->Engine().board.WorldPosition({1, 0});
    session->Tap({2, 0});
    int passing = 0;
    for (int frame = 0; frame < 90; ++frame) {
        FrameLoop::RunFor(1.0 / 60);
        for (const M3ElementView* view : Pieces()) {
            // Nearer than half a square to the middle of the wall means that the piece is on its
            // way through the portal.
            if ((view->GetObject().WorldPosition() - wall).Length() > engine::CellPitch / 2) continue;
            ++passing;
            const std::vector<const stage::Mask*> masks = stage::Surroundings::MasksOf(view->GetObject());
            EXPECT_TRUE(masks.size() == 1 && !masks[0]->Shows(wall));
        }
    }
    EXPECT_GT(passing, 0);
    ExpectAllSeen();
}

TEST_F(Motion, ShowsASouvenirBeforeItLeaves) {
    Open({"R R X2 B"}, [](engine::M3TierModel& tier) {
        // X2 in the rows just holds the place; the piece is turned into keys here, next to the
        // square with the exit.
        engine::PieceOf(tier, 0, 2).Kind = M3ElementKind::KeysBunch;
        engine::CellOf(tier, 0, 3).HasExit = true;
    });
    session->Tap({0, 0});
    int shown = 0;
    for (int frame = 0; frame < 120; ++frame) {
        FrameLoop::RunFor(1.0 / 60);
        // Adds 1 for a view with that name. The views are searched because the piece may have left
        // the board's model while it is still shown.
        for (const M3ElementView* view : Pieces()) shown += view->GetObject().Name() == "Souvenir";
    }
    EXPECT_GT(shown, 0);
}

TEST_F(Motion, BringsPiecesTogetherAndChangesTheirSize) {
    Open({"R B", "R G", "B Y"});
    // What is created here starts with Play, and both run on the first piece at once: one changes
    // its place, the other its size. The model stays as it is, so At still finds the pieces at
    // their old squares.
    visualizer->CreateElementMergeSequence({At(0, 0), At(2, 1)}, {1, 0}, 0.2, platform::Ease::Linear).Play();
    visualizer->CreateScaleElementTween(*At(0, 0), 0.2, 0.5).Play();
    FrameLoop::RunFor(0.3);
    const Vector2 middle = session->Engine().board.WorldPosition({1, 0});
    for (engine::M3Element* piece : {At(0, 0), At(2, 1)})
        EXPECT_NEAR((*visualizer->TryGetVisualPosition(*piece) - middle).Length(), 0, 0.01);
    EXPECT_NEAR(visualizer->GetElementView(*At(0, 0))->GetObject().Scale().x, 0.5, 0.01);
}

TEST_F(Motion, OfABonusFromBeforeTheLevelWaitsForTheTurnOrNot) {
    Open({"E R B", "B R Y", "Y R B"});
    M3ElementView& bomb = *visualizer->GetElementView(*At(0, 0));
    const auto seen = [&] { return bomb.GetElemView()->GetObject().Scale().x; };
    visualizer->AnimatePreboosterSpawn(*At(0, 0), 0, false);
    FrameLoop::RunFor(0.1);
    // The flow isn't started in this test, so the waiting kind leaves the size at exactly 1, while
    // the other grows without it.
    EXPECT_EQ(seen(), 1);
    visualizer->AnimatePreboosterSpawn(*At(0, 0), 0, true);
    FrameLoop::RunFor(0.1);
    EXPECT_GT(seen(), 1.1);
}

TEST_F(Motion, HappensOnceForAHint) {
    Open({"E E B", "B R Y", "Y R B"});
    int glows = 0;
    const platform::Subscription onOver = M3Effect::On_M3EffectAnimationFinished.Subscribe([&](M3Effect&) { ++glows; });
    FrameLoop::RunFor(3.4);  // a second until the hint, the time until its two bonuses glow, and their glow
    // One glow for each of the two E; a hint given twice in this time would bring more.
    EXPECT_EQ(glows, 2);
}

}  // namespace
}  // namespace board_view

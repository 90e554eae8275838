/*
 * Pieces are tested by themselves, with no board around them: the record of their lives over time,
 * the path and the queued hits of a heart, what Reset and ToModel keep, and how a filter treats
 * colours. A heart owns the most state, as its path, its other half and its delayed hits all
 * belong together and have to follow it into a copy.
 */
#include <gmock/gmock.h>

#include "engine/model/special_elements.h"

namespace engine {
namespace {

TEST(LivesOverTime, TellsHowManyThereWere) {
    M3Element element;
    element.SetLives(3);
    element.DecreaseLiveAt(0.5);
    element.DecreaseLiveAt(0.5);
    // Two hits at the same moment share one entry: 3 lives at 0, then 1 at 0.5. With true, the
    // lives just before the hits of that moment are asked for, which gives 3 again.
    EXPECT_EQ(element.liveTimings, (std::map<double, int>{{0, 3}, {0.5, 1}}));
    EXPECT_EQ(element.GetLivesAtTiming(0.4, false), 3);
    EXPECT_EQ(element.GetLivesAtTiming(0.5, false), 1);
    EXPECT_EQ(element.GetLivesAtTiming(0.5, true), 3);
    // One life is left for two hits; the second must not take it below 0.
    element.DecreaseLiveAt(0.2);
    element.DecreaseLiveAt(0.2);
    EXPECT_EQ(element.lives, 0);
    element.ResetLiveTimings(2);
    EXPECT_EQ(element.GetLivesAtTiming(1, true), 0);
    // A copy starts without the history of the original.
    EXPECT_EQ(M3Element(element).liveTimings.size(), 0U);
}

TEST(Hearts, DrawTheirPathAndQueueTheirHits) {
    M3HeartsElem heart;
    M3HeartsElementModel model;
    model.Lines = {{2, 1}, {2, 2}, {3, 2}};
    heart.Config(model);
    // The path goes right and then down. Its first cell is drawn from the centre to the right, the
    // corner from the left down, and the last from above to the centre.
    heart.CalcHeartWayAlignment();
    EXPECT_EQ(heart.PairedHeart()->GetPosition(), (Position{3, 2}));
    EXPECT_EQ(heart.PairedHeart()->main, &heart);
    std::vector<M3WallLikeAlignment> shapes;
    for (const M3HeartsLine* line : heart.wayPoints) shapes.push_back(line->alignment);
    EXPECT_THAT(shapes, testing::ElementsAre(M3WallLikeAlignment::CenterToRight, M3WallLikeAlignment::LeftToDown,
                                             M3WallLikeAlignment::UpToCenter));

    M3HeartsElem copy;
    copy.ConfigHearts(heart);
    // The lines of a copy must point to the copy; otherwise they would lead back to the heart it
    // was made from.
    EXPECT_EQ(copy.wayPoints.back()->main, &copy);
    EXPECT_EQ(copy.PairedHeart()->GetPosition(), (Position{3, 2}));

    // Hits are kept in order of time, and one that meets a taken moment waits 0.01 longer: the
    // three at 0.5 become 0.5, 0.51 and 0.52. DoubleEq allows for rounding in these sums.
    for (const double delay : {0.5, 0.3, 0.5, 0.5}) heart.AddDamage(delay, true);
    std::vector<double> delays;
    for (const M3HeartDelayedDamage& hit : heart.delayedDamage) delays.push_back(hit.delay);
    EXPECT_THAT(delays, testing::ElementsAre(0.3, 0.5, testing::DoubleEq(0.51), testing::DoubleEq(0.52)));
}

TEST(SpecialElements, KeepTheirKindWhenReset) {
    // Reset clears what was set on the piece, such as the direction given here, but the kind
    // belongs to the class and stays.
    M3SpringElement spring(true);
    spring.Reset();
    EXPECT_EQ(spring.kind, M3ElementKind::Spring);
    EXPECT_FALSE(spring.isHor);
    M3MoldElem mold;
    mold.connectDirections.AddDirection(M3Direction::Up);
    mold.targetKind = M3MoldKind::Cat;
    mold.Reset();
    EXPECT_EQ(mold.kind, M3ElementKind::Mold);
    EXPECT_EQ(mold.targetKind, M3MoldKind::None);
    EXPECT_EQ(mold.connectDirections.Count(), 0);
}

TEST(SpecialElements, SaveARocketWithoutItsDestroyColour) {
    M3RocketElement rocket(3, 12, M3Direction::Left);
    // Set while playing and not part of the saved rocket, unlike its amount.
    rocket.destroyColor = M3Color::Marble4;
    const auto model = std::get<M3RocketElementModel>(rocket.ToModel());
    EXPECT_EQ(model.DestroyColor, M3Color::None);
    EXPECT_EQ(model.rocketTaskAmount, 12);
}

TEST(M3Filter, LetsChameleonsThrough) {
    M3Element element;
    // A filter with colours lets through those and a chameleon; one without colours lets all of
    // them through.
    const M3Filter pigs{{M3Color::Marble2}};
    for (const auto& [color, passes] :
         {std::pair{M3Color::Marble2, true}, {M3Color::Marble3, false}, {M3Color::Chameleon, true}}) {
        element.color = color;
        EXPECT_EQ(pigs.IsElementMatchByColor(element), passes);
        EXPECT_TRUE(M3Filter().IsElementMatchByColor(element));
    }
}

}  // namespace
}  // namespace engine

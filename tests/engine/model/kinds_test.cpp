/*
 * Checks the conversions between kinds of pieces, spawns, tasks and quests, the turning of
 * directions, and the small rules of goals and spawners. No board is needed: values go in and the
 * results are compared at once. Several conversions throw a logic_error that names the value they
 * have no answer for, and ErrorOf turns it into text so that the exact message can be compared.
 */
#include <gmock/gmock.h>

#include "engine/model/directions.h"
#include "engine/model/goals.h"
#include "engine/model/kind_conversions.h"
#include "engine/model/spawn_holder.h"

namespace engine {
namespace {

// Gives the message of the logic_error that the call throws, or an empty string if it throws
// nothing. Other exceptions pass through and fail the test.
std::string ErrorOf(const auto& call) {
    try {
        call();
    } catch (const std::logic_error& error) {
        return error.what();
    }
    return "";
}

TEST(Kinds, SpawnAndBackAgain) {
    for (const auto& [spawn, name] : platform::EnumMembers<M3SpawnKind>) {
        // A spawn with no defined lives or no element kind has nothing to be converted back from,
        // so it is skipped.
        if (!ErrorOf([kind = spawn] { GetLives(kind); }).empty() || ToElementKind(spawn) == M3ElementKind::None)
            continue;
        EXPECT_EQ(ToSpawnKind(ToElementKind(spawn), GetColor(spawn), GetLives(spawn)), spawn) << name;
    }
    EXPECT_EQ(GetColor(M3SpawnKind::Marble10), M3Color::Marble10);
    EXPECT_EQ(GetLives(M3SpawnKind::GlassSouvenir2), 2);
    EXPECT_EQ(ToSpawnKind(M3ElementKind::Marble, M3Color::Marble1, 1), M3SpawnKind::Marble1);
    EXPECT_EQ(ToSpawnKind(M3ElementKind::Cake, M3Color::None, 4), M3SpawnKind::Cake4);
}

TEST(Kinds, NameWhatTheyDoNotKnow) {
    EXPECT_EQ(ErrorOf([] { ToTaskKind(M3ElementKind::Marble); }), "Task for Marble is ambiguous");
    EXPECT_EQ(ErrorOf([] { ToQuestKind(M3ElementKind::GoldGround); }), "Quest for GoldGround is more then one");
    EXPECT_EQ(ErrorOf([] { ToElementKind(M3TaskKind::FooDummy, true); }), "Not defined element kind for task FooDummy");
    // Without the flag the same conversion answers None where it threw above.
    EXPECT_EQ(ToElementKind(M3TaskKind::FooDummy), M3ElementKind::None);
    EXPECT_EQ(ErrorOf([] { GetColor(M3SpawnKind::Cake1); }), "Not defined color for spawn kind Cake1");
    // A value that is no named member is reported by its number.
    EXPECT_EQ(ErrorOf([] { GetLives(static_cast<M3SpawnKind>(14)); }), "Not defined lives for spawn kind 14");
    // A known kind can still fail on its lives: Box has no spawn with 4, while Cake has one.
    EXPECT_EQ(ErrorOf([] { ToSpawnKind(M3ElementKind::Box, M3Color::None, 4); }),
              "Not defined spawn kind for element Box with 4 lives");
    EXPECT_EQ(ErrorOf([] { CanDamageNearby(M3DamageType::KeysBunchKite); }),
              "Not defined nearby damage for damage type KeysBunchKite");
    EXPECT_EQ(ErrorOf([] { Rotate(M3Direction::Center, Position::Up); }), "Not defined rotation for direction Center");
}

TEST(Directions, TurnIntoAGravity) {
    struct Case {
        M3Direction gravity;
        Position step;
        platform::Vector2 vector;
        double angle;
    };
    for (const auto& [gravity, step, vector, angle] : {
             // Down leaves everything as it is, and the others turn it around. Right is a quarter
             // counterclockwise: the vector (1, 2) becomes (-2, 1) and the angle 30 becomes 120. A
             // Position holds the row first, so {2, 1} becomes {-1, 2}.
             Case{M3Direction::Down, {2, 1}, {1, 2}, 30},
             Case{M3Direction::Right, {-1, 2}, {-2, 1}, 120},
             Case{M3Direction::Up, {-2, -1}, {-1, -2}, 210},
             Case{M3Direction::Left, {1, -2}, {2, -1}, -60},
         }) {
        EXPECT_EQ(Rotate(gravity, Position{2, 1}), step) << NameOf(gravity);
        EXPECT_EQ(Rotate(gravity, platform::Vector2{1, 2}), vector) << NameOf(gravity);
        EXPECT_EQ(Rotate(gravity, 30.0), angle);
        // A step down must turn into a step along the gravity itself.
        EXPECT_EQ(Rotate(gravity, Position::Down), ToPosition(gravity));
        EXPECT_EQ(Position::Down + Invert(gravity), Position::Down - gravity);
    }
}

TEST(M3TaskHolder, StepsThroughTheChoices) {
    M3TaskHolder task{M3TaskKind::PseudoMarble, M3Color::Marble5};
    // Marble5 is the last of the marble colours, so a step forward leaves the marbles for the next
    // kind, which carries no colour.
    task.Shift(false);
    EXPECT_EQ(task, (M3TaskHolder{M3TaskKind::Cupcake}));
    task.Shift(true);
    EXPECT_EQ(task, (M3TaskHolder{M3TaskKind::PseudoMarble, M3Color::Marble5}));
    // PseudoMarble is a choice once for each colour and not once as a kind, hence the minus one.
    // That many steps back make a full round and must end where they began.
    const std::size_t choices = M3TaskHolder::taskKinds().size() - 1 + M3TaskHolder::marbleColors().size();
    for (std::size_t i = 0; i < choices; ++i) task.Shift(true);
    EXPECT_EQ(task, (M3TaskHolder{M3TaskKind::PseudoMarble, M3Color::Marble5}));
}

TEST(M3SpawnHolder, SouvenirsMustEnd) {
    // With -1 a souvenir is refused, on its own or inside Ice2, while a marble passes. The extra
    // parentheses keep the macro from splitting its argument at the commas within the braces.
    EXPECT_FALSE((M3SpawnHolder{M3SpawnKind::Souvenir, M3SpawnKind::None, -1, 1}.IsValid()));
    EXPECT_FALSE((M3SpawnHolder{M3SpawnKind::Ice2, M3SpawnKind::GlassSouvenir1, -1, 1}.IsValid()));
    // Ice with nothing inside is refused even with a count of 5.
    EXPECT_FALSE((M3SpawnHolder{M3SpawnKind::Ice2, M3SpawnKind::None, 5, 1}.IsValid()));
    EXPECT_TRUE((M3SpawnHolder{M3SpawnKind::Marble3, M3SpawnKind::None, -1, 1}.IsValid()));
    EXPECT_TRUE((M3SpawnHolder{M3SpawnKind::Ice2, M3SpawnKind::Souvenir, 5, 1}.SpawnerIsSouvenir()));
}

TEST(M3Task, StaysWithinItsTarget) {
    // 3 - 5 stops at 0, and 0 + 10 stops at the target of 8. Once both flags lift the limits, 8 +
    // 10 gives 18.
    M3Task task{.curProgress = 3, .targetProgress = 8};
    task.AddCurProgress(-5);
    EXPECT_EQ(task.curProgress, 0);
    task.AddCurProgress(10);
    EXPECT_EQ(task.curProgress, 8);
    task.canBeOverFinished = task.canBeNegateiveProgress = true;
    task.AddCurProgress(10);
    EXPECT_EQ(task.curProgress, 18);
    // A goal of nothing counts as fully reached: 0 of 0 gives 1.
    EXPECT_EQ(M3TaskResult(0, 0, "Cupcake").result, 1);
}

}  // namespace
}  // namespace engine

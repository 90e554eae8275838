/*
 * Makes a popup with one priced step out of three and checks that the error log names an unpriced
 * step and not the priced one.
 */
#include "meta/level/results/pre_lose_popup.h"

#include "meta_test.h"
#include "platform/templates.h"

namespace meta {
namespace {

TEST_F(MetaTest, NamesAStepOfMoreMovesThatWouldBeGivenAway) {
    platform::Templates::Add("Free Moves", [](platform::Object& made) {
        auto& popup = made.Add<PreLosePopup>();
        // Steps 0 and 2 keep their default cost.
        popup.preboosters.resize(3);
        popup.preboosters[1].cost = 200;
    });
    platform::Templates::Make("Free Moves");
    EXPECT_THAT(errors, testing::Contains("Free Moves: preboosters[2] has no cost, so it would be given away"));
    EXPECT_THAT(errors, testing::Not(testing::Contains(testing::HasSubstr("preboosters[1]"))));
}

}  // namespace
}  // namespace meta

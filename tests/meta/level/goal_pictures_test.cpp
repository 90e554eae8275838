/*
 * Opens a screen without a window, loads the content and looks up the sprite names from the goals
 * config, so a missing picture fails here by name.
 */
#include <gtest/gtest.h>

#include "meta/level/goals/goals_config_object.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite.h"
#include "views/content.h"

// The pictures of all goals, also of those that no shipped level has.
namespace meta {
namespace {

TEST(GoalPictures, AreDrawn) {
    stage::Screen::Open({.width = 320, .height = 180, .hasWindow = false});
    views::LoadContent();
    const GoalsConfigObject& goals = GoalsConfigObject::Instance();
    // An empty map would let the loop over it pass without checking a single picture.
    EXPECT_FALSE(goals.TaskIcons.empty());
    for (const std::string& name : {goals.UnknownGoalIcon, goals.CoinGoalIcon})
        EXPECT_TRUE(stage::Sprites::Has(name)) << name;
    for (const auto& [color, name] : goals.MarbleIcons) EXPECT_TRUE(stage::Sprites::Has(name)) << name;
    for (const auto* icons : {&goals.TaskIcons, &goals.FlyingObjects})
        for (const auto& [kind, name] : *icons) EXPECT_TRUE(stage::Sprites::Has(name)) << name;
    stage::Screen::Close();
}

}  // namespace
}  // namespace meta

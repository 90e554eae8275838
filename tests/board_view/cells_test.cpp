#include <gmock/gmock.h>

#include "board_view/cells/m3_cell_blocker_view.h"
#include "board_view/cells/m3_cell_view.h"
#include "board_view/cells/m3_native_cell_view.h"
#include "board_view/cells/m3_wall_view.h"
#include "board_view/cells/own_covers.h"
#include "board_view/match3_pool.h"
#include "board_view/view_sounds.h"
#include "shown_board.h"

namespace board_view {
namespace {

using engine::M3TierModel;
using platform::Object;
using testing::ElementsAre;

class Cells : public ShownBoard {
protected:
    void SetUp() override { Play(); }

    template <typename View>
    static View& Make(std::string_view name) {
        return *Match3Pool().Spawn<View>(name, &Object::Make("Stage"));
    }
    // The pictures that can be seen, in the order of the layout.
    static std::vector<std::string> Pictures(const Object& object) {
        std::vector<std::string> names;
        if (!object.IsActiveSelf()) return names;
        const auto* sprite = object.Find<SpriteView>();
        if (sprite && sprite->GetSprite() && sprite->IsVisible()) names.push_back(sprite->GetSprite()->name);
        for (const Object* child : object.Children())
            for (std::string& name : Pictures(*child)) names.push_back(std::move(name));
        return names;
    }
};

TEST_F(Cells, JoinSnowWithItsNeighbours) {
    auto& snow = Make<M3SnowView>("Snow");
    const auto pictures = [&](int lives, const NeighbourFlags& there) {
        snow.UpdateVisualMain(lives, there);
        return Pictures(snow.GetObject());
    };
    const std::string tile = "tile_snow-01";
    EXPECT_THAT(pictures(1, {}), ElementsAre(tile + "_corner_left-top", tile + "_corner_right-top",
                                             tile + "_corner_left-bot", tile + "_corner_right-bot"));
    EXPECT_THAT(pictures(1, {.left = true, .right = true}),
                ElementsAre(tile + "_hor-border_left-top", tile + "_hor-border_right-top",
                            tile + "_hor-border_left-bot", tile + "_hor-border_right-bot"));
    // Where snow lies around the corner, the bare square beside it draws the bend.
    EXPECT_THAT(pictures(1, {.top = true, .topLeft = true}),
                ElementsAre(tile + "_left-top", tile + "_ver-border_right-top", tile + "_corner_left-bot",
                            tile + "_corner_right-bot"));
    EXPECT_THAT(pictures(1, {true, true, true, true, true, true, true, true}), ElementsAre("snow_full"));
    EXPECT_THAT(pictures(0, {.left = true, .top = true, .bottom = true}),
                ElementsAre(tile + "_inner_left-top", tile + "_inner_left-bot"));
    EXPECT_THAT(pictures(0, {.left = true, .right = true}), ElementsAre());
}

TEST_F(Cells, JoinWhatLiesThick) {
    auto& snow = Make<M3SnowView>("Snow");
    auto& slime = Make<M3SlimeView>("Slime");
    const auto last = [](M3BaseCoverView& cover, const NeighbourFlags& there) {
        cover.UpdateVisualMain(0, {});
        cover.UpdateVusualForOtherLives(2, true, there);
        const std::vector<std::string> all = Pictures(cover.GetObject());
        return all.empty() ? "" : all.back();
    };
    EXPECT_EQ(last(snow, {}), "tile_snow-02");
    EXPECT_EQ(last(snow, {.left = true, .top = true}), "tile_snow-02_ver-hor-connection");
    EXPECT_EQ(last(snow, {.left = true, .top = true, .topLeft = true}), "tile_snow-02_diagonal-connection");
    EXPECT_EQ(last(snow, {.topLeft = true, .topRight = true}), "tile_snow-02_inner-left-right");
    EXPECT_EQ(last(slime, {}), "tile_slime-02_bot-left-top-right");
    EXPECT_EQ(last(slime, {.left = true}), "tile_slime-02_bot-top-right");
    EXPECT_EQ(last(slime, {true, true, true, true}), "tile_slime-02");
}

TEST_F(Cells, SplashOnceWhenHoneyComesBack) {
    int splashes = 0;
    ViewSounds() = [&](std::string_view clip, double) { splashes += clip == "Paint splash"; };
    auto& honey = Make<M3HoneyView>("Honey");
    for (const int lives : {1, 1, 0, 1, 1}) honey.UpdateVisualMain(lives, {});
    EXPECT_EQ(splashes, 1) << "what lies there from the start is silent";
}

TEST_F(Cells, ShowHowMuchOfAWallIsGone) {
    auto& wall = Make<M3WallView>("Wall");
    const auto picture = [&](bool isHorizontal, bool canFall, int lives) {
        wall.UpdateWallDynamic(isHorizontal, canFall, lives);
        return Pictures(wall.GetObject()).front();
    };
    EXPECT_EQ(picture(true, false, 2), "wall_hor");
    EXPECT_EQ(picture(true, true, 3), "wall_hor_destr_1");
    EXPECT_EQ(picture(false, true, 1), "wall_vert_destr_3");
}

TEST_F(Cells, KeepTheirSnowUnderMist) {
    Open({"R B", "B R"}, [](M3TierModel& tier) {
        engine::M3CellModel& cell = engine::CellOf(tier, 0, 0);
        cell.Blocker = {{engine::M3BlockerKind::kCell, 1}, engine::M3CellBlockerKind::Snow};
        cell.DynamicBlocker = {{engine::M3BlockerKind::CellDynamic, 1}, engine::M3CellDynamicBlockerKind::Mist};
    });
    ASSERT_TRUE(Seen<M3SnowView>());
    EXPECT_THAT(Pictures(Seen<M3SnowView>()->GetObject()), testing::Contains("tile_snow-01_corner_left-top"));
    engine::M3Cell& cell = *CellAt(0, 0);
    cell.dynamicBlocker.reset();
    visualizer->UpdateCellDynamicBlockerView(cell, 0);
    EXPECT_FALSE(visualizer->IsCellHasDynamicBlockerView(cell)) << "mist that comes back would not be seen";
}

TEST_F(Cells, ForgetAWallThatIsTakenAway) {
    Open({"R B", "B R"}, [](M3TierModel& tier) {
        engine::M3WallModel& wall = tier.VerticalWalls.emplace_back();
        wall.Column = 1;
        wall.IsDestroyable = true;
        wall.Lives = 3;
    });
    const engine::M3Wall& wall = *session->Engine().board.GetWall({0, 1}, {0, -1});
    EXPECT_THAT(Pictures(Seen<M3WallView>()->GetObject()), ElementsAre("wall_vert_destr_1"));
    visualizer->UpdateM3WallView(wall, 1);
    EXPECT_THAT(Pictures(Seen<M3WallView>()->GetObject()), ElementsAre("wall_vert_destr_3"));
    visualizer->RemoveM3WallView(wall);
    EXPECT_FALSE(Seen<M3WallView>());
}

TEST_F(Cells, HavePetalsAroundThemAsLongAsALevelRuns) {
    const auto clouds = [] {
        return std::ranges::count_if(Match3Pool().HandedOut(),
                                     [](const Object* object) { return object->Name() == "Season"; });
    };
    Open({"R B", "B R"});
    EXPECT_EQ(clouds(), 1);
    session->Restart();
    EXPECT_EQ(clouds(), 1);
    session->Leave();
    EXPECT_EQ(clouds(), 0);
}

TEST_F(Cells, HaveABorderWhereTheBoardEnds) {
    auto& alone = Make<M3NativeCellView>("Cell");
    alone.UpdateVisual(true, {}, {});
    const std::vector<std::string> pictures = Pictures(alone.GetObject());
    for (const char* name :
         {"cell_side_up", "cell_side_down", "cell_side_left", "cell_side_right", "cell_corner_up_left",
          "cell_corner_up_right", "cell_corner_down_left", "cell_corner_down_right"})
        EXPECT_THAT(pictures, testing::Contains(name));
    alone.UpdateVisual(true, {.left = true, .right = true}, {});
    EXPECT_THAT(Pictures(alone.GetObject()), testing::Not(testing::Contains("cell_corner_up_left")));
    alone.UpdateVisual(false, {true, true, true, true}, {});
    EXPECT_THAT(Pictures(alone.GetObject()), ElementsAre());
}

// A portal can be seen, and a spawner's piece stands on its square and not in the middle of the board.
TEST_F(Cells, ShowPortalsExitsThePieceOfASpawnerAndTheWayOfFalls) {
    Open({"R R", "B R", "R B"}, [](M3TierModel& tier) {
        engine::M3PortalModel& portal = tier.Portals.emplace_back();
        portal.Row = 1;
        portal.TargetRow = 2;
        portal.TargetColumn = 1;
        engine::CellOf(tier, 0, 1).HasSpawner = true;
        engine::CellOf(tier, 0, 1).SpawnerLevel = 1;
        tier.Spawner1Kind = engine::M3SpawnKind::Souvenir;
        tier.Spawner1Count = tier.Spawner1Rate = 1;
        engine::CellOf(tier, 0, 0).Gravity = engine::M3Direction::Right;
        engine::CellOf(tier, 2, 0).HasExit = true;
    });
    const auto view = [&](int row, int column) {
        const platform::Vector2 place = session->Engine().board.WorldPosition({row, column});
        for (platform::Object* root : Object::Roots())
            if (auto* cells = root->FindBelow<M3NativeCellView>())
                for (Object* cell : cells->GetObject().Parent()->Children())
                    if ((cell->WorldPosition() - place).Length() < 0.01) return cell;
        return static_cast<Object*>(nullptr);
    };
    ASSERT_TRUE(view(1, 0));
    EXPECT_THAT(Pictures(*view(1, 0)), testing::Contains("portal_in"));
    EXPECT_THAT(Pictures(*view(2, 1)), testing::Contains("portal_out"));
    EXPECT_THAT(Pictures(*view(2, 0)), testing::Contains("souvenir_exit"));
    const std::vector<std::string> spawner = Pictures(*view(0, 1));
    EXPECT_THAT(spawner, testing::Contains("spawner_open"));
    EXPECT_THAT(spawner, testing::Contains("souvenir"));
    const Object& way = *view(0, 0)->Child("Gravity")->Child("Way");
    EXPECT_TRUE(way.IsActive());
    EXPECT_GT(way.WorldPosition().x, view(0, 0)->WorldPosition().x);
}

TEST_F(Cells, LightUpFromWhateverTheirLayoutHas) {
    auto& cell = Make<M3NativeCellView>("Cell");
    cell.SetEvoBombEffectorActive(true, true);  // the layout has it at full strength
    platform::FrameLoop::RunFor(0.05);
    EXPECT_THAT(Pictures(cell.GetObject()), testing::Contains("effector_square"));
    cell.SetEvoBombEffectorActive(false, true);
    platform::FrameLoop::RunFor(0.6);
    EXPECT_THAT(Pictures(cell.GetObject()), testing::Not(testing::Contains("effector_square")));
}

}  // namespace
}  // namespace board_view

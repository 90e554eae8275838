/*
 * Plays particle clouds through whole frames and checks how many are alive, when Finished is
 * raised and where they appear. The first fixture counts particles without drawing; SeenParticles
 * opens a screen and looks for white pixels in a picture. Recipes with equal ends of life make the
 * times exact enough to foretell.
 */
#include "platform/stage/particles.h"

#include "platform/clock.h"
#include "platform/stage/camera.h"
#include "platform/stage/stage_test.h"
#include "platform/templates.h"

namespace stage {
namespace {

using platform::FrameLoop;

class ParticleClouds : public StageTest {};

TEST_F(ParticleClouds, TellWhenTheLastIsGoneAtAnyPace) {
    ParticleRecipe recipe{
        .sprites = {Sprites::Find("white")}, .burst = 3, .rate = 10, .duration = 1, .life = {0.5, 0.5}};
    for (double frame : {1.0 / 60, 0.1, 1.6}) {
        // Begins the clock anew, as end is compared with a time counted from zero.
        FrameLoop::Reset();
        auto& cloud = Place({}).Add<Particles>(&recipe);
        double end = 0;
        auto onEnd = cloud.Finished.Subscribe([&] { end = platform::Clock::Now(); });
        cloud.Play();
        // The burst is out as soon as Play returns, before any frame.
        EXPECT_EQ(cloud.Count(), 3);
        for (double time = 0; time < 2; time += frame) {
            FrameLoop::RunFrame(frame);
        }
        // The last particle comes between 0.9 and 1 second and lives 0.5, so the end falls between
        // 1.4 and 1.5, even inside a single frame of 1.6.
        EXPECT_NEAR(end, 1.45, 0.05);
        EXPECT_EQ(cloud.Count(), 0);
    }
}

TEST_F(ParticleClouds, LoopUntilTheyAreStopped) {
    ParticleRecipe recipe{.sprites = {Sprites::Find("white")}, .rate = 20, .loops = true, .life = {0.5, 0.5}};
    auto& cloud = Place({}).Add<Particles>(&recipe);
    int ends = 0;
    auto onEnd = cloud.Finished.Subscribe([&] { ++ends; });
    cloud.Play();
    FrameLoop::RunFor(5);
    EXPECT_EQ(ends, 0);
    // 20 a second living half a second each make 10 at a time.
    EXPECT_NEAR(cloud.Count(), 10, 1);
    cloud.Stop();
    // Stop only ends the supply: after 0.3 seconds some live on, after 0.6 all are past their 0.5.
    FrameLoop::RunFor(0.3);
    EXPECT_GT(cloud.Count(), 0);
    FrameLoop::RunFor(0.3);
    EXPECT_EQ(ends, 1);
}

TEST_F(ParticleClouds, AreGoneWhenTheirThingIsHandedOutAgain) {
    platform::Templates::Add("Dust", [](platform::Object& made) { made.Add<Particles>(); });
    platform::Pool& pool = platform::Pool::Named("Particles test");
    ParticleRecipe recipe{.sprites = {Sprites::Find("white")}, .burst = 3, .life = {5, 5}};
    const auto first = pool.Spawn<Particles>("Dust");
    first->SetRecipe(&recipe);
    first->Play();
    pool.Despawn(*first.GetObject());
    // No frame has run and the particles would live 5 seconds, so only being handed out again can
    // have removed them.
    EXPECT_EQ(pool.Spawn<Particles>("Dust")->Count(), 0);
}

class SeenParticles : public DrawingTest {};

TEST_F(SeenParticles, AppearOnTheShapeOfASprite) {
    // A copy, so that the shared "white", which the particles use, keeps its own outline.
    Sprite triangle = *Sprites::Find("white");
    triangle.outline = {{{-0.5, -0.5}, {0.5, -0.5}, {-0.5, 0.5}}};
    auto& view = Show({3, 0}, Red);
    view.SetSprite(&triangle);
    view.SetSize({6, 6});  // 60 pixels, from 80 to 140 and from 15 to 75
    view.SetVisible(false);
    ParticleRecipe recipe{.sprites = {Sprites::Find("white")}, .burst = 400, .life = {9, 9}, .size = {0.2, 0.2}};
    Place({}).Add<Camera>().SetHalfHeight(4.5);
    // Stands away from the shape, to show that particles appear on the view and not around their
    // own object.
    auto& cloud = Place({-5, 0}).Add<Particles>(&recipe);
    cloud.SetShape(&view);
    cloud.Play();
    Picture picture = Screen::TakePicture();
    int inside = 0, outside = 0;
    // Rows count downwards, so the slanted edge is x - 80 = y - 15. Particles are 2 pixels wide
    // and may reach over an edge, hence the few pixels allowed.
    for (int y = 0; y < 90; ++y)
        for (int x = 0; x < 160; ++x)
            if (picture.At(x, y) == White) ++(x > 77 && y < 78 && x - 80 < y - 15 + 4 ? inside : outside);
    EXPECT_EQ(outside, 0);
    // 400 particles of 2 x 2 pixels cover 1600 at most; overlaps take some of them away.
    EXPECT_GT(inside, 600);
}

}  // namespace
}  // namespace stage

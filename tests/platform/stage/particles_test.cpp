#include "platform/stage/particles.h"

#include "platform/clock.h"
#include "platform/stage/stage_test.h"

namespace stage {
namespace {

using platform::FrameLoop;

class ParticleClouds : public StageTest {};

TEST_F(ParticleClouds, TellWhenTheLastIsGoneAtAnyPace) {
    ParticleRecipe recipe{
        .sprites = {Sprites::Find("white")}, .burst = 3, .rate = 10, .duration = 1, .life = {0.5, 0.5}};
    for (double frame : {1.0 / 60, 0.1, 1.6}) {
        FrameLoop::Reset();
        auto& cloud = Place({}).Add<Particles>(&recipe);
        double end = 0;
        auto onEnd = cloud.Finished.Subscribe([&] { end = platform::Clock::Now(); });
        cloud.Play();
        EXPECT_EQ(cloud.Count(), 3);
        for (double time = 0; time < 2; time += frame) {
            FrameLoop::RunFrame(frame);
        }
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
    EXPECT_NEAR(cloud.Count(), 10, 1);
    cloud.Stop();
    FrameLoop::RunFor(0.3);
    EXPECT_GT(cloud.Count(), 0);
    FrameLoop::RunFor(0.3);
    EXPECT_EQ(ends, 1);
}

}  // namespace
}  // namespace stage

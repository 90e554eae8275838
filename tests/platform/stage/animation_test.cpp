/*
 * Checks the two ways of animating an object: SheetAnimator, which changes the sprite of a view,
 * and ClipPlayer, which moves named objects along curves and calls markers. Each fixture builds a
 * small tree and a few clips; the tests start one, run the frame loop for a known time and compare
 * the picture or the position with the one worked out for that time. The curves are also tested
 * alone.
 */
#include "platform/stage/clip_player.h"
#include "platform/stage/sheet_animator.h"
#include "platform/stage/stage_test.h"

namespace stage {
namespace {

using platform::FrameLoop;
using testing::ElementsAre;

// One clear pixel will do, as the tests compare names and never look at the picture.
const Sprite& Named(const std::string& name) { return Sprites::Add(name, Picture{1, 1, {0, 0, 0, 0}}); }

class Sheets : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        // Ten pictures a second, so each is shown for 0.1 seconds; "swim" loops and "dive" does
        // not.
        sheet = &Sheet::Add("duck", {{"swim", {&Named("a"), &Named("b"), &Named("c")}, 10, true},
                                     {"dive", {&Named("d"), &Named("e")}, 10, false}});
        view = &Show({}, White);
        animator = &view->GetObject().Add<SheetAnimator>(sheet);
    }
    std::string Shown() const { return view->GetSprite()->name; }

    const Sheet* sheet = nullptr;
    SpriteView* view = nullptr;
    SheetAnimator* animator = nullptr;
};

TEST_F(Sheets, LoopOrEndOnceWithANotice) {
    std::vector<std::string> ended;
    auto onEnd =
        animator->Completed.Subscribe([&](SheetAnimator&, const SheetClip& clip) { ended.push_back(clip.name); });
    animator->Play();
    EXPECT_EQ(Shown(), "a");
    // Four changes in 0.41 seconds: a, b, c, a, b.
    FrameLoop::RunFor(0.41);
    EXPECT_EQ(Shown(), "b");
    animator->PlayFrom("dive", 1);
    EXPECT_EQ(Shown(), "e");
    animator->GetObject().SetActive(false);
    FrameLoop::RunFor(1);
    animator->GetObject().SetActive(true);
    EXPECT_TRUE(animator->IsPlaying("dive"));  // it kept its place
    // A single long frame runs past the end, yet the notice comes once and the last picture stays.
    FrameLoop::RunFrame(0.5);
    EXPECT_THAT(ended, ElementsAre("dive"));
    EXPECT_EQ(Shown(), "e");
    EXPECT_FALSE(animator->IsPlaying());
    EXPECT_FALSE(animator->Play("fly"));

    animator->Play("dive");
    // Stopping is not an end, so no second notice comes, and the picture stays where it was.
    animator->Stop();
    FrameLoop::RunFor(1);
    EXPECT_EQ(ended.size(), 1u);
    EXPECT_EQ(Shown(), "d");
}

struct Listener : platform::Component, MarkerReceiver {
    bool OnMarker(std::string_view operation) override {
        called.emplace_back(operation);
        return true;
    }
    std::vector<std::string> called;
};

class Clips : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        Object& root = Place({5, 0});
        body = &Show({}, White, &root);
        // The tracks find their object by this name.
        body->GetObject().SetName("Body");
        listener = &root.Add<Listener>();
        player = &root.Add<ClipPlayer>();
        auto track = [](ClipProperty property, double from, double to) {
            // The last argument of the curve makes straight lines between the keys, so positions
            // can be worked out by proportion.
            return ClipTrack{"Body", property, Curve({{0, from}, {1, to}}, true), {}};
        };
        // Static, because the player goes on using the clips after AddState and outlives the body
        // of a test.
        static std::vector<Clip> clips;
        clips = {
            {"rise", 1, ClipWrap::Hold, {track(ClipProperty::Y, 0, 8)}, {{0, "Start"}, {0.5, "Half"}}},
            {"sway", 1, ClipWrap::Loop, {track(ClipProperty::Y, 0, 0), track(ClipProperty::X, 2, 2)}, {{0.5, "Tick"}}}};
        for (const Clip& clip : clips) player->AddState(clip.name, clip);
    }
    Vector2 At() const { return body->GetObject().Position(); }

    SpriteView* body = nullptr;
    Listener* listener = nullptr;
    ClipPlayer* player = nullptr;
};

TEST_F(Clips, PoseTheirObjectsAndCallMarkers) {
    std::string finished;
    auto onEnd = player->Finished.Subscribe([&](const std::string& state) { finished = state; });
    player->Play("rise");
    FrameLoop::RunFor(0.25);
    // A quarter of the way from 0 to 8.
    EXPECT_NEAR(At().y, 2, 1e-6);
    // One frame that jumps over both the marker at 0.5 and the end. "Half" must still be called,
    // and the clip holds its last pose.
    FrameLoop::RunFrame(2);
    EXPECT_EQ(At().y, 8);
    EXPECT_EQ(finished, "rise");
    EXPECT_THAT(listener->called, ElementsAre("Start", "Half"));

    player->Play("sway");
    // Three rounds are begun, which pass their marker at 0.5, 1.5 and 2.5.
    FrameLoop::RunFor(2.9);
    EXPECT_THAT(listener->called, ElementsAre("Start", "Half", "Tick", "Tick", "Tick"));
    player->GetObject().SetActive(false);
    EXPECT_EQ(At(), Vector2{});  // the pose from before
    EXPECT_FALSE(player->Play("swim"));
}

TEST_F(Clips, AreFollowedByTheNext) {
    auto move = [](std::string name, double from, double to, std::string next) {
        ClipTrack track{"Body", ClipProperty::X, Curve({{0, from}, {0.505, to}}, true), {}};
        return Clip{std::move(name), 0.505, ClipWrap::Once, {track}, {}, std::move(next)};
    };
    const std::vector<Clip> clips{move("there", 0, 1, "back"), move("back", 1, 0, "there")};
    for (const Clip& clip : clips) player->AddState(clip.name, clip);
    player->Play("there");
    FrameLoop::RunFor(0.7);
    EXPECT_TRUE(player->IsPlaying("back"));
    // "there" ends at 0.505, so "back" has run for 0.195 seconds. What is left of the frame in
    // which one clip ends has to go into the next, or the place would be off.
    EXPECT_NEAR(At().x, 1 - 0.195 / 0.505, 1e-6);
    FrameLoop::RunFor(5);
    EXPECT_TRUE(player->IsPlaying(player->CurrentState()));
    player->GetObject().SetActive(false);  // as the clips are destroyed before the player
}

TEST_F(Clips, GoOnWhileTheyAreReadAnew) {
    auto rise = [](double height) {
        return std::vector<Clip>{
            {"rise", 1, ClipWrap::Hold, {{"Body", ClipProperty::Y, Curve({{0, 0}, {1, height}}, true), {}}}, {}}};
    };
    player->AddState("read", ClipSet::Add("read", rise(8)).Clips().front());
    player->Play("read");
    FrameLoop::RunFor(0.25);
    ClipSet::Add("read", rise(4));
    FrameLoop::RunFor(0.25);
    // The player keeps to the clip it was given: half of 8 is 4, while the clip added later would
    // be at 2.
    EXPECT_NEAR(At().y, 4, 1e-6);
}

TEST_F(Clips, FadeFromOneToTheNext) {
    player->Play("rise");
    FrameLoop::RunFor(1);
    player->Play("rise", 1);
    // The fade takes 0.5 seconds. Half way through, the height is the mean of the 8 held by "rise"
    // and the 0 of "sway".
    player->Play("sway", 0, 0.5);
    FrameLoop::RunFor(0.25);
    EXPECT_NEAR(At().y, 4, 0.01);
    // A property that only one clip moves is not weakened by the fade.
    EXPECT_NEAR(At().x, 2, 1e-9);  // only "sway" moves it sideways
    FrameLoop::RunFor(0.3);
    EXPECT_NEAR(At().y, 0, 1e-9);
    EXPECT_FALSE(player->IsPlaying("rise"));
}

TEST(Curves, RunThroughTheirKeysAndNeverBeyond) {
    Curve curve({{0, 0}, {1, 1}, {2, 1}, {3, 0.5}});
    for (const auto& key : curve.Keys()) EXPECT_DOUBLE_EQ(curve.At(key.time), key.value);
    // Starts before the first key and ends after the last one, and would also catch a smooth curve
    // that swings above 1 between the two equal keys.
    for (double time = -1; time < 4; time += 0.05) {
        EXPECT_GE(curve.At(time), 0);
        EXPECT_LE(curve.At(time), 1);
    }
    EXPECT_NEAR(curve.At(0.5), 0.5, 0.15);
}

}  // namespace
}  // namespace stage

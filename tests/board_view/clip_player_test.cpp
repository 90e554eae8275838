/*
 * Drives an ElementAnimator through clips one second long and reads the result mainly from the x
 * of the object it sits on. The fixture adds three states and collects the log lines; a test then
 * starts, fades or queues states and lets time pass with FrameLoop::RunFor. The expected numbers
 * follow from the straight lines of the clips, so changing a length, an end value or a run time
 * shifts the others too.
 */
#include <gmock/gmock.h>

#include "board_view/clip_player/element_animator.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/object.h"

namespace board_view {
namespace {

using platform::FrameLoop;
using stage::ClipProperty;
using stage::ClipWrap;

// Clips that move x from one number to another.
stage::Clip Slide(const char* name, double from, double to, ClipWrap wrap = ClipWrap::Once) {
    // Two keys, at 0 and 1, make a straight line: from 0 to 10, x is 5 after half a second.
    return {name, 1, wrap, {{"", ClipProperty::X, stage::Curve({{0, from}, {1, to}}, true), {}}}, {}};
}

class ClipPlayer : public testing::Test {
protected:
    ClipPlayer() {
        // The callback writes to lines, so onLine is declared after it and is destroyed first.
        onLine =
            platform::Log::Written().Subscribe([this](const platform::LogLine& line) { lines.push_back(line.text); });
        for (const stage::Clip* clip : {&go, &back, &rest}) player.AddState(*clip, clip->name);
    }
    ~ClipPlayer() override { FrameLoop::Reset(); }
    double X() const { return object.Position().x; }

    const stage::Clip go = Slide("go", 0, 10);
    const stage::Clip back = Slide("back", 10, 0);
    const stage::Clip rest = Slide("rest", 20, 20, ClipWrap::Loop);
    platform::Object& object = platform::Object::Make("Player");
    ElementAnimator& player = object.Add<ElementAnimator>();
    std::vector<std::string> lines;
    platform::Subscription onLine;
};

TEST_F(ClipPlayer, PlaysOneStateAloneAndStaysInItsLastPose) {
    EXPECT_TRUE(player.Play("go"));
    FrameLoop::RunFor(0.5);
    EXPECT_NEAR(X(), 5, 0.2);
    EXPECT_TRUE(player.Play("go"));  // goes on
    FrameLoop::RunFor(0.4);
    // 0.5 and 0.4 seconds make 0.9 of 1. Had the second Play begun anew, the next 0.2 would lead
    // to an x of 6 instead of the end.
    EXPECT_FALSE(player.IsStateFinished("go"));
    FrameLoop::RunFor(0.2);
    EXPECT_NEAR(X(), 10, 1e-6);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_TRUE(player.Replay("go"));
    FrameLoop::RunFor(0.1);
    EXPECT_NEAR(X(), 1, 0.2);
    player.Play("rest");
    EXPECT_FALSE(player.IsStatePlaying("go"));
}

TEST_F(ClipPlayer, FadesAndBlendsByWeight) {
    player.Play("rest");
    player.CrossFade("go", 0.5);
    FrameLoop::RunFor(0.25);
    EXPECT_NEAR(player.GetState("rest")->Weight(), 0.5, 0.05);
    EXPECT_NEAR(player.GetState("go")->Weight(), 0.5, 0.05);
    FrameLoop::RunFor(0.3);
    EXPECT_FALSE(player.IsStatePlaying("rest"));
    player.CrossFade("rest", 0);  // at once, like playing it
    EXPECT_FALSE(player.IsStatePlaying("go"));
    player.Blend("back", 3, 0);
    FrameLoop::RunFor(0.02);
    // The pose is the weighted mean: rest gives 20 with weight 1, back gives 9.8 after 0.02
    // seconds with weight 3, so 49.4 / 4 = 12.35.
    EXPECT_NEAR(X(), (20 + 3 * 9.8) / 4, 0.2);
}

TEST_F(ClipPlayer, StartsACopyWhenTheOthersEnd) {
    player.Play("go");
    EXPECT_TRUE(player.CrossFadeQueued("back", 0.2, QueueMode::CompleteOthers));
    EXPECT_FALSE(player.IsStatePlaying("back"));
    EXPECT_FALSE(player.PlayQueued("back", QueueMode::CompleteOthers)) << "there is such a copy already";
    FrameLoop::RunFor(0.9);
    // At 0.9 go still has a tenth of a second left, yet the copy plays: it starts early by the
    // length of its fade, at 0.8, and is through at 1.8.
    EXPECT_TRUE(player.IsStatePlaying("back"));
    FrameLoop::RunFor(1.2);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(player.GetStates().size(), 3) << "the copy is gone";
    player.Play("rest");
    player.PlayQueued("go", QueueMode::CompleteOthers);
    FrameLoop::RunFor(3);
    EXPECT_FALSE(player.IsStatePlaying("go")) << "what loops never ends";
}

TEST_F(ClipPlayer, PlaysAgainWhatIsQueuedWhileItPlays) {
    for (const double fade : {0.0, 0.4}) {
        player.Play("go");
        player.CrossFadeQueued("go", fade, QueueMode::CompleteOthers);
        player.PlayQueued("back", QueueMode::CompleteOthers);
        // With a fade of 0.4 the copy begins at 0.6 and is half through at 1.1, as it is at 1.5
        // without a fade. The queued back then starts at 1.6 and reaches its middle at 2.1.
        FrameLoop::RunFor(1.5 - fade);
        EXPECT_NEAR(X(), 5, 0.3) << "for the second time";
        FrameLoop::RunFor(1);
        EXPECT_NEAR(X(), 5, 0.3) << "on the way back";
        FrameLoop::RunFor(1);
        EXPECT_FALSE(player.IsPlaying());
    }
}

TEST_F(ClipPlayer, SaysWhatCantBeDoneAndChangesNothing) {
    EXPECT_FALSE(player.AddState(go, "go"));
    EXPECT_FALSE(player.RemoveState("fly"));
    EXPECT_FALSE(player.Play(""));
    EXPECT_FALSE(player.Play("fly"));
    EXPECT_FALSE(player.PlayQueued("fly", QueueMode::PlayNow));
    EXPECT_FALSE(player.Rewind("fly"));
    EXPECT_THAT(
        lines,
        testing::ElementsAre(
            "Cannot add state with name go, because a state with that name already exists",
            "Cannot remove state with name fly, because a state with that name doesn't exist", "Name is empty. Return",
            "Cannot play state with name fly because there is no state with that name. GameObject Player",
            "Cannot queue Play to state with name fly because there is no state with that name",
            "Cannot Rewind state with name fly because there is no state with that name"));
    // This copy of the handle outlives its state: after RemoveClip it reports itself invalid and
    // throws on use.
    const ElementAnimator::State handle = *player.GetState("go");
    EXPECT_THROW(handle.SetWeight(-1), std::invalid_argument);
    EXPECT_TRUE(player.RemoveClip(go));
    EXPECT_FALSE(handle.IsValid());
    EXPECT_THROW(handle.Time(), std::logic_error);
}

TEST_F(ClipPlayer, DrawsSpeedsAnewWheneverItIsSwitchedOn) {
    // First the range of the start, then that of the speed. The ends are equal, so the draw can
    // give nothing but 0.5 and 2, and 0.25 seconds of play reach the middle of the clip.
    player.settings.Ensure("go") = {{0.5, 0.5}, {2, 2}};
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_EQ(player.GetState("go")->Time(), 0) << "it plays by itself, from the start";
    FrameLoop::RunFor(0.25);
    EXPECT_NEAR(X(), 5, 0.4);
    player.playAutomatically = false;
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_EQ(player.GetState("go")->Time(), 0.25) << "half the length at the speed that it had";
}

TEST_F(ClipPlayer, KnowsWhatItsLayoutHasWrong) {
    player.clips = "slides";
    player.neededStates = {"go", "show"};
    player.settings.Ensure("go") = {{0, 1}, {0.5, 2}};
    // The start may be drawn up to 1.5, past the end of the clip, and the speeds run backwards
    // from 2 to 1. The ranges of go bring no complaint.
    player.settings.Ensure("fly") = {{0.2, 1.5}, {2, 1}};
    player.CheckLayout();
    EXPECT_THAT(lines, testing::ElementsAre("Player: slides has no clip show",
                                            "Player: it has settings for fly, which slides lacks",
                                            "Player: fly can't start there", "Player: fly can't play at that speed"));
}

TEST_F(ClipPlayer, IsDoneWithDestroyingAtOnceWhenItHasNoClip) {
    auto& breaking = platform::Object::Make("Breaking").Add<DestroyAnimator>();
    // With nothing to play, both flags hold before a frame has run, so whoever waits for the end
    // isn't kept waiting.
    breaking.PlayDestroy();
    EXPECT_TRUE(breaking.IsDestroyPlaying() && breaking.IsDestroyFinished());
    breaking.StopPlayingDestroy();
    EXPECT_FALSE(breaking.IsDestroyPlaying());
}

}  // namespace
}  // namespace board_view

/*
 * Pins down what FrameLoop does within a frame: the order of hooks, routines, tweens and
 * animators, how the length of a frame is cut into steps of game time, and when posted answers and
 * the end of the frame have their turn. The order is checked by diaries, in which actors and
 * callbacks note what happens to them. The timing tests reset the loop, run frames of chosen
 * lengths and read Clock. A full step is a sixtieth of a second of game time.
 */
#include <cstdlib>
#include <memory>

#include "platform/clock.h"
#include "platform/tween.h"
#include "play.h"

namespace platform {
namespace {

// The text is taken by value because the coroutine goes on after its caller has returned; a
// reference would then point to nothing.
Routine NoteInTheNextStep(std::string what) {
    co_await NextStep();
    Note(what);
}

void SwitchOff(const std::string& name) {
    for (Object* object : Object::Roots())
        if (object->Name() == name) object->SetActive(false);
}

TEST(Frame, KeepsTheOrderOfAStep) {
    Perform({
        {"one step",
         [] {
             static Subscription animators;
             // Static, because a local subscription would end with this lambda, before the step
             // runs. The handler ends it after one call.
             animators = FrameLoop::At(FramePhase::Animators).Subscribe([] {
                 Note("animators");
                 animators.End();
             });
             After(0, [] { Note("tween"); });
             StartTask(NoteInTheNextStep("routine"));
             // The lamp destroys its own object in its late hook. The bulb sits on the same object
             // and so misses its late hook, but both still hear that they are disabled and, at the
             // end, destroyed.
             Actor& lamp = MakeActor("lamp", {{"late", [] { Object::Roots()[0]->Destroy(); }}});
             lamp.GetObject().Add<Actor>("bulb");
         },
         "lamp created, lamp enabled, bulb created, bulb enabled | lamp started, bulb started, lamp update, "
         "bulb update, routine, tween, animators, lamp late, lamp disabled, bulb disabled, lamp destroyed, "
         "bulb destroyed"},
        {"what is made in a step runs from the next",
         [] {
             // The moon is created and enabled at once, but its start and update, the routine and
             // the tween all come after "sun late", in the next step.
             MakeActor("sun", {{"update", [] {
                                    MakeActor("moon");
                                    StartTask(NoteInTheNextStep("routine"));
                                    After(0, [] { Note("tween"); });
                                }}});
         },
         "sun created, sun enabled | sun started, sun update, moon created, moon enabled, sun late, "
         "moon started, moon update, routine, tween, moon late"},
        {"who is switched off by an older one misses the update",
         [] {
             // The sun is older and updates first. The moon has started by then, because all
             // starts come before the first update.
             MakeActor("sun", {{"update", [] { SwitchOff("moon"); }}});
             MakeActor("moon", {{"disabled", [] { After(0.5, [] { Object::Roots()[1]->SetActive(true); }); }}});
         },
         "sun created, sun enabled, moon created, moon enabled | sun started, moon started, sun update, moon disabled, "
         "sun late, moon update, moon late"},
        {"a hook that switches its object again is heard in the end",
         [] {
             // The hook switches the object on again before the crater's turn, so the first
             // SetActive(false) ends with "on" and the crater hears nothing. Only the second one
             // reaches it.
             Actor& moon = MakeActor("moon", {{"disabled", [] { Object::Roots()[0]->SetActive(true); }}});
             moon.GetObject().Add<Actor>("crater");
             moon.GetObject().SetActive(false);
             Note(moon.IsActive() ? "on" : "off");
             moon.GetObject().SetActive(false);
         },
         "moon created, moon enabled, crater created, crater enabled, moon disabled, on, crater disabled | "},
        {"an exception ends the hook it came from",
         [] {
             MakeActor("sun", {{"update", [] { throw std::runtime_error("too hot"); }}});
             MakeActor("moon");
         },
         "sun created, sun enabled, moon created, moon enabled | sun started, moon started, sun update, "
         "error \"too hot\", moon update, sun late, moon late"},
        {"a destroyed thing is off at once and gone after the step",
         [] {
             // Static, so that the hooks can read it without a capture; it turns false once the
             // actor is gone.
             static Ref<Actor> moon;
             MakeActor("sun", {{"update", [] { moon->GetObject().Destroy(); }},
                               {"late", [] {
                                    Note(moon ? "still there" : "gone");
                                    // The tween runs in the next step, when the moon has been
                                    // removed. The late hook, in the same step as Destroy, still
                                    // finds it.
                                    After(0, [] { Note(moon ? "still there" : "gone"); });
                                }}});
             moon = MakeActor("moon", {{"destroyed", [] { MakeActor("star"); }}});
         },
         "sun created, sun enabled, moon created, moon enabled | sun started, moon started, sun update, "
         "moon disabled, sun late, still there, moon destroyed, star created, star enabled, star started, star update, "
         "gone, star late"},
    });
}

TEST(Frame, GivesGameTimeInEvenStepsAndRealTimeInOnePiece) {
    struct Case {
        double scale;
        std::vector<double> frames;
        // How many steps each of the frames must bring.
        std::vector<int> steps;
        double gameTime;
    };
    // At scale 1 a frame of 0.1 gives 6 steps, and one of 0.001 still gives 1. A frame of 0.042 is
    // 2.52 steps long and gets 3; two of them are 5.04, so the second gets only 2. A scale of 70
    // makes more steps of the same length: 70 in one frame. A scale of 0.25 keeps one step per
    // frame but shortens it to a quarter. At scale 0 one step runs and game time stands still,
    // even in a frame of 5 seconds.
    for (const Case& one : std::vector<Case>{
             {1, {1.0 / 60, 0.1, 1.6}, {1, 6, 96}, 103.0 / 60},
             {1, {0.001, 0.001}, {1, 1}, 2.0 / 60},
             {1, {0.042, 0.042}, {3, 2}, 5.0 / 60},  // half a step too much, which the next frame makes good
             {70, {1.0 / 60}, {70}, 70.0 / 60},
             {0.25, {1.0 / 60, 1.0 / 60}, {1, 1}, 0.5 / 60},
             {0, {1.0 / 60, 5}, {1, 1}, 0},
         }) {
        FrameLoop::Reset();
        Clock::SetScale(one.scale);
        int steps = 0;
        double realTime = 0;
        // The animators run once in each step, so they serve to count the steps and to add up the
        // real time given to them.
        const Subscription onStep = FrameLoop::At(FramePhase::Animators).Subscribe([&] {
            ++steps;
            realTime += Clock::RealDelta();
        });
        double frameDelta = 0;
        // In the Draw phase Delta covers the game time of the whole frame, not of its last step,
        // so the sum must equal Now.
        const Subscription onDraw = FrameLoop::At(FramePhase::Draw).Subscribe([&] { frameDelta += Clock::Delta(); });
        for (std::size_t i = 0; i < one.frames.size(); ++i) {
            steps = 0;
            realTime = 0;
            FrameLoop::RunFrame(one.frames[i]);
            EXPECT_EQ(steps, one.steps[i]) << "frame " << i << " at scale " << one.scale;
            // Real time is not rounded to steps: the 3 steps of a frame of 0.042 share exactly
            // 0.042.
            EXPECT_DOUBLE_EQ(realTime, one.frames[i]);
        }
        EXPECT_NEAR(Clock::Now(), one.gameTime, 1e-9);
        EXPECT_NEAR(frameDelta, one.gameTime, 1e-9);
    }
}

TEST(Frame, TakesANewTimeScaleFromTheNextStepOn) {
    FrameLoop::Reset();
    Clock::SetScale(70);
    const Subscription onStep = FrameLoop::At(FramePhase::Animators).Subscribe([] {
        // True after the tenth step, at 10/60. At scale 70 these ten steps use only about 0.0024
        // of the frame's 0.1 seconds, and nearly all the rest passes at scale 1.
        if (Clock::Now() > 0.16) Clock::SetScale(1);
    });
    FrameLoop::RunFrame(0.1);
    EXPECT_NEAR(Clock::Now(), 10.0 / 60 + 0.1, 1.0 / 60);
}

TEST(Frame, StopsSteppingWhenAWindowWaits) {
    FrameLoop::Reset();
    FrameLoop::LimitStepping(1e-9);
    // The tiny limit is used up by the first of 96 steps. The other 95 are dropped and not made up
    // for: the next frame adds just one.
    FrameLoop::RunFrame(1.6);
    FrameLoop::LimitStepping(0);
    FrameLoop::RunFrame(1.0 / 60);
    EXPECT_NEAR(Clock::Now(), 2.0 / 60, 1e-9);
}

TEST(Frame, LetsAWindowSeeWhatBeginsInALongOne) {
    for (const double scale : {1.0, 4.0}) {
        FrameLoop::Reset();
        FrameLoop::LimitStepping(10);
        Clock::SetScale(scale);
        FrameLoop::RunFrame(0.5);
        FrameLoop::LimitStepping(0);
        // With a limit set, a frame of 0.5 moves the game by only 0.05 at scale 1 and by 0.2 at
        // scale 4, while real time moves by the full 0.5.
        EXPECT_NEAR(Clock::Now(), 0.05 * scale, 1e-9);
        EXPECT_NEAR(Clock::RealNow(), 0.5, 1e-9);
    }
}

TEST(Frame, RunsAnswersAndTheEndOfTheFrameOnce) {
    FrameLoop::Reset();
    diary = "";
    FrameLoop::Post([] {
        Note("answer");
        // An answer posted by an answer waits for the next frame, so it is noted after the first
        // "end".
        FrameLoop::Post([] { Note("next answer"); });
        // The exception must not keep the second posted answer from running.
        throw std::runtime_error("bad answer");
    });
    FrameLoop::Post([] {
        // The lambda captures nothing, since the coroutine outlives it; the count is a parameter,
        // of which the coroutine keeps its own copy.
        const auto atTheEnd = [](int frames) -> Routine {
            while (frames-- > 0) {
                co_await EndOfFrame();
                Note("end");
            }
        };
        StartTask(atTheEnd(2));
    });
    MakeActor("sun");
    // A frame of 0.1 has six steps but only one "end". The routine waits for two ends, so the
    // third frame adds nothing.
    for (int i = 0; i < 3; ++i) FrameLoop::RunFrame(0.1);
    EXPECT_EQ(diary, "sun created, sun enabled, answer, sun started, sun update, sun late, end, next answer, end");
}

// Set only in the child process of the exit test, so other runs post nothing from the destructor.
// A plain bool can still be read after static objects have been destroyed.
bool isLate = false;

[[gnu::destructor]] void AnswerLate() {  // when all static things have gone
    for (int i = 0; isLate && i < 9; ++i) FrameLoop::Post([] {});
}

// A thread may still answer while the process goes.
TEST(Frame, TakesAnswersUntilTheEnd) {
    const auto end = [] {
        isLate = true;
        FrameLoop::Post([] {});
        std::exit(0);
    };
    // Runs end() in a process of its own; code 0 shows that the posts before and during the exit
    // did not bring it down.
    EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
}

}  // namespace
}  // namespace platform

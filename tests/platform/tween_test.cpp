/*
 * Holds the rules for order and time in tweens and sequences, each as a small scene that writes a
 * diary. Every scene plays for 3.2 seconds at three frame lengths and must give the same words
 * each time. The longest frame, 1.6 seconds, covers many events at once, so their order has to
 * come from their times and not from the frames they fall in. Scenes share one lamp, and a number
 * after a colon is mostly its x at that moment.
 */
#include "platform/tween.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <cmath>

#include "platform/frame_loop.h"
#include "platform/object.h"

namespace platform {
namespace {

// A place to play on, and a diary of what happened there.
class Stage {
public:
    explicit Stage(double frameSeconds) : frame(frameSeconds) {}
    ~Stage() { FrameLoop::Reset(); }

    void Note(const std::string& line) { diary += diary.empty() ? line : " " + line; }
    std::function<void()> Tell(std::string line) {
        return [this, line] { Note(line); };
    }
    // Reads x when the callback runs, not when it is made.
    std::function<void()> TellX(std::string line) {
        return [this, line] { Note(fmt::format("{}:{:.3g}", line, lamp.Position().x)); };
    }
    void PlayFor(double seconds) {
        // Rounded to the nearest count, since a quotient a hair below 32 would otherwise lose a
        // frame.
        for (long frames = std::lround(seconds / frame); frames > 0; --frames) FrameLoop::RunFrame(frame);
    }

    Object& lamp = Object::Make("Lamp");
    std::string diary;

private:
    double frame;
};

struct Rule {
    const char* name;
    void (*play)(Stage& stage);
    const char* diary;
};

// googletest finds this by its name and prints the rule's name where it would otherwise dump the
// bytes of the struct.
void PrintTo(const Rule& rule, std::ostream* out) { *out << rule.name; }

const Rule rules[] = {
    {"ATweenStartsWhenItsSequenceGetsThereAndReadsItsStartValueThen",
     [](Stage& stage) {
         Object& lamp = stage.lamp;
         // It is never played, so neither its callback nor its move to 100 may show.
         MoveXTo(lamp, 100).Over(1).OnStart(stage.Tell("never played"));
         Sequence score;
         // The start value is read after OnStart has run: x goes from 5 to 3 there, so half way to
         // 7 is 5. Read before the callback, it would give 6.
         score.Insert(1, MoveXTo(lamp, 7).Over(0.2).With(Ease::Linear).OnStart([&stage, &lamp] {
             stage.TellX("second starts at")();
             lamp.SetPosition({3, 0});
         }));
         score.Insert(1.1, [&stage, &lamp] { stage.Note(fmt::format("half way:{:.0f}", lamp.Position().x)); });
         score.Insert(0.2, MoveXTo(lamp, 5).Over(0.5).OnStart(stage.TellX("first starts at")));
         score.OnComplete(stage.TellX("done")).Play();
     },
     "first starts at:0 second starts at:5 half way:5 done:7"},

    {"ItemsGoInInAnyOrderAndTheLengthIsTheEndOfTheLatestAtOnce",
     [](Stage& stage) {
         Sequence score;
         Sequence inner;
         inner.AppendPause(0.25);
         // Writes the end of the new item and the length of the sequence after it. The pause of
         // 0.25 inside inner ends before 0.75, so the length stays; "last" is appended at 0.75 and
         // takes no time, and the pause after it makes 1.
         const auto note = [&](double end) { stage.Note(fmt::format("{}/{}", end, score.Duration())); };
         note(score.Insert(0.5, stage.Tell("late")));
         note(score.Insert(0.25, MoveXTo(stage.lamp, 1).Over(0.5)));
         note(score.Insert(0, inner));
         note(score.Append(stage.Tell("last")));
         note(score.AppendPause(0.25));
         note(score.Insert(0.1, Tween()));
         // How long a tween at a speed lasts depends on where it starts, which isn't known while
         // the sequence is being built.
         EXPECT_THROW(score.Append(MoveXTo(stage.lamp, 9).AtSpeed(1)), std::logic_error);
         // Inner is part of score by now and takes no more items.
         EXPECT_THROW(inner.Append(stage.Tell("too late")), std::logic_error);
         score.OnComplete(stage.Tell("done")).Play();
         // From 0 to 3 at speed 2 takes 1.5 seconds, so it ends after the sequence, which is done
         // at 1.
         MoveXTo(stage.lamp, 3).AtSpeed(2).OnComplete(stage.TellX("by speed")).Play();
     },
     "0.5/0.5 0.75/0.75 0.25/0.75 0.75/0.75 1/1 0.1/1 late last done by speed:3"},

    {"AtTheSameTimeEndsComeFirstThenTheOrderOfInsertion",
     [](Stage& stage) {
         Sequence score;
         score.Insert(0.3, stage.TellX("a"));
         // In floating point this sum is a little more than 0.3, and the next time is a little
         // less. Both count as the same moment as "a", so the three keep the order in which they
         // were inserted.
         score.Insert(0.1 + 0.2, stage.TellX("b"));
         score.Insert(0.3 - 4e-7, stage.TellX("c"));
         // A hundredth of a millisecond is enough to count as earlier.
         score.Insert(0.29999, stage.Tell("before"));
         // Having no length, it takes its turn among the callbacks by insertion, between "c" and
         // "d".
         score.Insert(0.3, MoveYTo(stage.lamp, 1).OnComplete(stage.Tell("no time at all")));
         // Began at 0.1 and ends at 0.3, so it lands before all that starts there, though it was
         // inserted after most of it.
         score.Insert(0.1, MoveXTo(stage.lamp, 4).Over(0.2).OnComplete(stage.TellX("landed")));
         score.Insert(0.3, stage.TellX("d"));
         score.Play();
     },
     "before landed:4 a:4 b:4 c:4 no time at all d:4"},

    {"PlayRunsNothingAndEvenTheSmallestTimeIsNotEmpty",
     [](Stage& stage) {
         Sequence empty;
         empty.OnComplete(stage.Tell("empty")).Play();
         Sequence score;
         // Far too small to move any clock, yet it must not be rounded to nothing.
         score.Insert(1.4e-45, stage.Tell("soon"));
         EXPECT_GT(score.Duration(), 0);
         score.OnComplete(stage.Tell("done")).Play();
         // A negative length works like zero: the tween completes in the first step, with x at its
         // goal.
         MoveXTo(stage.lamp, 2).Over(-1).OnComplete(stage.TellX("at once")).Play();
         After(0, [&stage] {
             Sequence next;
             next.Append(stage.Tell("played in a callback"));
             // Playing inside a callback only gets the sequence ready; its first item waits until
             // this callback has returned.
             next.Play();
             stage.Note("callback ends");
         });
         stage.Note("played");
     },
     "played empty soon done at once:2 callback ends played in a callback"},

    {"APlayingSequenceTakesItemsAndWaitsForThoseBehindItsPlayhead",
     [](Stage& stage) {
         Sequence score;
         // The captured handle refers to the playing sequence itself, so the callback adds to the
         // sequence it is running in. It is mutable because Insert changes the handle's sequence.
         score.Insert(0.5, [score, &stage]() mutable {
             stage.Note(fmt::format("{:.3g}", score.Insert(0.7, stage.Tell("ahead"))));
             // A time behind the playhead is moved up to it, so -1 becomes 0.5. In the same way
             // the tween asked for at 0.1 starts at 0.5 and ends at 0.9, which is when the
             // sequence is done.
             stage.Note(fmt::format("{:.3g}", score.Insert(-1, stage.Tell("behind"))));
             stage.Note(fmt::format("{:.3g}", score.Insert(0.1, MoveXTo(stage.lamp, 1).Over(0.4))));
             score.Insert(0.5, stage.Tell("now"));
         });
         // Inserted before the callback above ran, so at 0.5 it goes ahead of "behind" and "now".
         score.Insert(0.5, stage.Tell("next"));
         score.OnComplete(stage.TellX("done")).Play();
     },
     "0.7 0.5 0.9 next behind now ahead done:1"},

    {"WhatWasMadeEarlierGoesFirstAndAdditiveTweensAddUp",
     [](Stage& stage) {
         const Tween first = MoveXTo(stage.lamp, 1).Over(0.5).OnComplete(stage.Tell("first"));
         const Tween second = MoveXTo(stage.lamp, 2).Over(0.5).OnComplete(stage.TellX("second"));
         // Played in reverse, but the order in which they were made decides: first sets x to 1,
         // then second sets it to 2.
         second.Play();
         first.Play();
         After(0.5, [&stage] {
             // These add to x instead of setting it, so the jump to 100 survives. The 10 stays,
             // the 5 goes there and back, and the punch returns to nothing, which makes 110.
             MoveBy(stage.lamp, {10, 0}).Over(0.3).Play();
             MoveBy(stage.lamp, {5, 0}).Over(0.4).Loop(2, LoopKind::ThereAndBack).Play();
             Punch(stage.lamp, {3, 1}).Over(0.5).Play();
             stage.lamp.SetPosition({100, 0});
         });
         After(1.5, stage.TellX("sum"));
     },
     "first second:2 sum:110"},

    {"KillCompleteAndFinishActInsideTheCallAlsoFromOwnCallbacks",
     [](Stage& stage) {
         const auto play = [&stage](std::string name, void (Tween::*end)() const) {
             Sequence score;
             // Each way of ending is called twice from within the sequence's own callback.
             // Whatever it triggers must come between the brackets, and the second call must do
             // nothing.
             score.Insert(0.1, [=, &stage] {
                 stage.Note(name + "(");
                 (score.*end)();
                 (score.*end)();
                 stage.Note(score.IsAlive() ? "alive)" : "gone)");
             });
             score.Insert(0.1, stage.Tell("same time"));
             // Completing plays what is left in order of time: at 0.4 the move is half done, and
             // the default ease puts it at 0.75 of 3, hence later:2.25. Finishing goes to the same
             // end state but skips the callbacks of the items, and killing leaves out "done" too.
             score.Insert(0.3, MoveXTo(stage.lamp, 3).Over(0.2).OnComplete(stage.TellX("moved")));
             score.Insert(0.4, stage.TellX("later"));
             score.OnComplete(stage.TellX("done")).OnKill(stage.Tell("over")).Play();
         };
         play("kill", &Tween::Kill);
         After(0.2, [=] { play("complete", &Tween::Complete); });
         After(0.4, [=, &stage] {
             // Put back to 0 so that done:3 can only come from the finished move.
             stage.lamp.SetPosition({0, 0});
             play("finish", &Tween::Finish);
         });
     },
     "kill( over gone) complete( same time later:2.25 moved:3 done:3 over gone) finish( done:3 over gone)"},

    {"TheCompletionCallbackCanBeReplacedAndAKeptSequencePlaysAgain",
     [](Stage& stage) {
         // Static, so the lambdas below can use it without capturing. It outlives a scene and
         // therefore has to be made anew for each run.
         static Sequence pulse;
         pulse = Sequence();
         pulse.Append(stage.Tell("pulse"));
         pulse.OnComplete(stage.Tell("replaced"));
         pulse.KeepWhenDone().OnComplete(stage.Tell("done")).Play();
         After(0.2, [] { pulse.Play(); });
         After(0.4, [] { pulse.OnComplete(nullptr).Play(); });
         After(0.6, [&stage] {
             stage.Note(pulse.IsAlive() ? "kept" : "gone");
             pulse.Kill();
             // Nothing may follow "kept": a killed sequence can't be played again, even one that
             // was to be kept.
             pulse.Play();
         });
         const Tween once = After(0.8, stage.Tell("once"));
         // A tween that isn't kept is already over when its completion callback runs, so the new
         // callback set here is never told and Play has no effect.
         once.OnComplete([once, &stage] {
             once.OnComplete(stage.Tell("never"));
             once.Play();
             stage.Note("ends");
         });
     },
     "pulse done pulse done pulse kept once ends"},

    {"LoopsPlayTheirCallbacksAgainAndCompletingAnEndlessOneEndsItsPass",
     [](Stage& stage) {
         Sequence inner;
         // Says in:0 on the first pass only. Passes don't put x back, so later ones start from the
         // 1 where the lamp was left.
         inner.Append(MoveXTo(stage.lamp, 1).Over(0.1).With(Ease::Linear).OnStart(stage.TellX("in")));
         inner.Loop(2);
         Sequence score;
         score.Append(inner);
         score.Append(stage.TellX("out"));
         score.Loop(2).OnComplete(stage.Tell("done")).Play();
         MoveYTo(stage.lamp, 8)
             .Over(0.25)
             .Loop(2, LoopKind::ThereAndBack)
             .OnComplete([&stage] { stage.Note(fmt::format("back at {}", stage.lamp.Position().y)); })
             .Play();
         After(1, [&stage] {
             Sequence endless;
             // An item that loops without end never ends, so its end is infinite and the sequence
             // can't complete by itself.
             EXPECT_EQ(endless.Insert(0.1, TurnBy(stage.lamp, 90).Over(0.2).Loop(Endless)), INFINITY);
             endless.Insert(0.2, stage.Tell("once"));
             endless.OnComplete([&stage] { stage.Note(fmt::format("turned by {:.3g}", stage.lamp.Angle())); });
             endless.Play();
             // After 0.8 seconds the turn has run for 0.7, which is three and a half passes of
             // 0.2. Completing ends the fourth, and four times 90 is 360.
             After(0.8, [endless] { endless.Complete(); });
         });
     },
     "in:0 in:1 out:1 in:1 in:1 out:1 done back at 0 once turned by 360"},

    {"NestedSequencesRunInTheTimeOfTheirParent",
     [](Stage& stage) {
         Sequence innermost;
         innermost.Insert(0.1, stage.Tell("0.4"));
         Sequence inner;
         inner.Insert(0, stage.Tell("0.1"));
         // Times add up through the levels: 0.1 for inner, 0.2 for innermost and 0.1 within it
         // make the 0.4 that the callback names.
         inner.Insert(0.2, innermost);
         inner.Insert(0.4, stage.Tell("0.5"));
         inner.OnStart(stage.Tell("enters")).OnComplete(stage.Tell("leaves"));
         Sequence fast;
         fast.Insert(0.5, stage.Tell("0.25"));
         fast.SetTimeScale(2);
         Sequence score;
         score.Insert(0.45, stage.Tell("0.45"));
         score.Insert(0.1, inner);
         score.Insert(0.35, stage.Tell("0.35"));
         // At double speed the 0.5 seconds of fast take 0.25 of the parent's time.
         EXPECT_EQ(score.Insert(0, fast), 0.25);
         score.Insert(0.5, stage.Tell("after"));
         score.Play();
     },
     "enters 0.1 0.25 0.35 0.4 0.45 0.5 leaves after"},

    {"ADestroyedTargetEndsItsTweensSilentlyAnInactiveOneDoesNot",
     [](Stage& stage) {
         Object& bulb = Object::Make("Bulb");
         Sequence score;
         // Neither callback may show: when the target is destroyed at 0.5, the tween just goes,
         // and the sequence carries on to its item at 1.
         score.Insert(0.1, MoveXTo(bulb, 1).Over(1).OnComplete(stage.Tell("bulb")).OnKill(stage.Tell("killed")));
         score.Insert(0.9, MoveXTo(bulb, 1).OnStart(stage.Tell("bulb")));
         score.Insert(1, stage.Tell("goes on"));
         score.Play();
         // Change has no object of its own; SetTarget is what ties it to the bulb's life.
         Change(0, 1, [](double) {}).Over(1).SetTarget(bulb).OnComplete(stage.Tell("tied")).Play();
         MoveXTo(stage.lamp, 1).Over(1).OnComplete(stage.TellX("inactive")).Play();
         After(0.5, [&bulb] { bulb.Destroy(); });
         // Would end at 0.5 as well, but the callback that destroys the bulb was made earlier and
         // goes first.
         MoveYTo(bulb, 1).Over(0.5).OnComplete(stage.Tell("in the same step")).Play();
         stage.lamp.SetActive(false);
     },
     "goes on inactive:1"},

    {"AllTweensOfAThingAreReachedInPlayingSequencesButNotInThoseOnlyBuilt",
     [](Stage& stage) {
         Object& lamp = stage.lamp;
         Sequence playing;
         // Completing reaches items that haven't started yet, in order of time: the running move
         // first, then this one, though it was inserted before it.
         playing.Insert(0.9, MoveXTo(lamp, 3).OnComplete(stage.TellX("to come")));
         playing.Insert(0.1, MoveXTo(lamp, 2).Over(1).OnComplete(stage.TellX("running")));
         playing.Insert(0.9, stage.Tell("goes on"));
         playing.Play();
         MoveYTo(lamp, 3).Over(2).OnComplete(stage.Tell("free")).Play();
         Sequence built;
         built.Append(MoveXTo(lamp, 8).OnComplete(stage.TellX("built")));
         // Only the tweens of the lamp complete. The sequence itself plays on, and "goes on" still
         // comes at 0.9.
         After(0.5, [&lamp] { CompleteTweensOf(lamp); });
         After(1.2, [=, &stage, &lamp] {
             MoveXTo(lamp, 0).Over(0.1).OnComplete(stage.Tell("killed")).Play();
             KillTweensOf(lamp);
             // It was left alone by both calls because it had not been played, so its move still
             // goes to 8.
             built.Play();
         });
         After(1.4, [&stage] {
             After(0.1, stage.Tell("all"));
             // Completing tells "all" at once, while the later kill drops "none" without a word.
             CompleteAllTweens();
             After(0.1, stage.Tell("none"));
             KillAllTweens();
         });
     },
     "running:2 to come:3 free goes on built:8 all"},

    {"EasePauseGoToDelayAndTimeScale",
     [](Stage& stage) {
         Object& lamp = stage.lamp;
         MoveXTo(lamp, 1).Over(0.2).Play();
         After(0.1, stage.TellX("out-quad"));
         // The curve always gives 0.25, so the way from 1 to 0 stands at 0.75 when it is read at
         // 0.4.
         After(0.3, [&lamp] { MoveXTo(lamp, 0).Over(0.2).With([](double) { return 0.25; }).Play(); });
         After(0.4, stage.TellX("curve"));
         const Tween parked = After(0.1, stage.Tell("parked"));
         // Paused before any time has passed, it still has its whole 0.1 to go at 0.6 and is told
         // at 0.7.
         parked.Pause();
         After(0.6, [parked] { parked.Play(); });
         Sequence score;
         score.Insert(5, stage.Tell("5"));
         score.Insert(5.1, stage.Tell("5.1"));
         score.Insert(8, stage.Tell("8"));
         score.StartAfter(0.75);
         // Starts at 0.75 and jumps to 5.05 at once; the callback at 5 is passed on the way and is
         // told. The one at 5.1 follows at 0.8.
         score.OnStart([score] { score.GoTo(5.05); }).Play();
         // By now the sequence is at 5.2. The 2.8 left until 8 take 0.28 at tenfold speed, so "8"
         // comes at 1.18, before "1.3".
         After(0.9, [score] { score.SetTimeScale(10); });
         After(1.3, stage.Tell("1.3"));
     },
     "out-quad:0.75 curve:0.75 parked 5 5.1 8 1.3"},
};

class TweenRule : public testing::TestWithParam<std::tuple<Rule, double>> {};

TEST_P(TweenRule, HoldsAtAnyFrameRate) {
    const auto& [rule, frame] = GetParam();
    // Comes before the Stage is built, because building it already makes the lamp.
    FrameLoop::Reset();
    Stage stage(frame);
    rule.play(stage);
    stage.PlayFor(3.2);
    EXPECT_EQ(stage.diary, rule.diary);
}

// Pairs every rule with every frame length, so a rule added to the table is played at all three.
INSTANTIATE_TEST_SUITE_P(Rules, TweenRule,
                         testing::Combine(testing::ValuesIn(rules), testing::Values(1.0 / 60, 0.1, 1.6)),
                         [](const auto& test) {
                             // Gives each pair its own name, with the frame in whole milliseconds:
                             // 17, 100 or 1600.
                             return fmt::format("{}At{:.0f}Milliseconds", std::get<0>(test.param).name,
                                                std::get<1>(test.param) * 1000);
                         });

}  // namespace
}  // namespace platform

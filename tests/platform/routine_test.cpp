/*
 * Checks the rules of routines: when they run, how they end, and where their exceptions go. Most
 * cases are plays: small routines write to the diary, and Perform compares it after running each
 * play with three lengths of frame. Awaiting a Routine is a call that ends with its caller, while
 * awaiting a Running only watches something that lives on its own. The last tests drive the frames
 * by hand, or use none at all.
 */
#include "platform/routine.h"

#include "platform/clock.h"
#include "platform/scenes.h"
#include "platform/templates.h"
#include "play.h"

namespace platform {
namespace {

// Notes its end however it comes.
struct Lantern {
    explicit Lantern(std::string itsName) : name(std::move(itsName)) {}
    Lantern(const Lantern&) = delete;
    Lantern& operator=(const Lantern&) = delete;
    // Runs when the routine's locals are destroyed, after its last line or when it is stopped at a
    // wait. Copying is forbidden so that each lantern goes out once.
    ~Lantern() { Note(name + " out"); }
    std::string name;
};

Routine Glow(std::string name, double seconds) {
    const Lantern lantern(name);
    co_await Seconds(seconds);
    Note(name + " done");
}

Routine Call(std::string name, double seconds) {
    const Lantern lantern(name);
    co_await Glow("inner", seconds);
    Note(name + " goes on");
}

Routine Watch(std::string name, Running other) {
    co_await other;
    Note(name + " goes on");
}

Routine Fail(double seconds) {
    // A negative time skips the wait, so the routine fails inside StartTask, before someone can
    // watch it.
    if (seconds >= 0) co_await Seconds(seconds);
    throw std::runtime_error("no oil");
}

Routine Catch(Running other) {
    try {
        co_await other;
    } catch (const std::exception& error) {
        Note(std::string("caught ") + error.what());
    }
}

Routine CatchTween(Tween tween) {
    try {
        co_await tween;
    } catch (const std::exception& error) {
        Note(std::string("caught ") + error.what());
    }
}

Routine CatchCall() {
    try {
        co_await Fail(0.1);
    } catch (const std::exception& error) {
        Note(std::string("caught ") + error.what());
    }
    // Not caught here, so this second failure ends the routine and is logged.
    co_await Fail(-1);
}

Routine Empty(std::string note) {
    Note(note);
    co_return;
}

Routine CallEmpty() {
    co_await Empty("first");
    co_await NextStep();
    // All these calls run in one step and would exhaust the stack if each return nested deeper.
    // The empty notes leave no trace, because the diary then ends with "| " and gets no comma.
    for (int i = 0; i < 100000; ++i) co_await Empty(i == 99999 ? "many calls" : "");
    co_await Empty("last");
}

Running itself;

Routine StopItself() {
    const Lantern lantern("lantern");
    // StartTask returns only at the first wait, so itself is not set before this line. Without the
    // wait, Stop would reach the routine of an earlier round or none.
    co_await NextStep();
    // The handle counts as ended at once, but the code runs on to its next co_await. There it
    // ends, so Empty is not even entered.
    itself.Stop();
    Note(itself ? "runs" : "stopped");
    co_await Empty("never");
    Note("never");
}

bool isDark = false;

Routine WaitForDark() {
    co_await Until([] { return isDark; });
    Note("dark");
    const std::function<bool()> broken = []() -> bool { throw std::runtime_error("no sun"); };
    co_await Until(broken);
    Note("never");
}

Routine WaitForTween(double seconds) {
    const Tween tween = After(seconds, [] { Note("tween"); });
    co_await tween;
    Note("after the tween");
    const Tween stopped = After(5, [] { Note("never"); });
    // Killed after 0.1 s instead of firing at 5 s; a kill must wake the waiting routine just as
    // completion does.
    After(0.1, [stopped] { stopped.Kill(); });
    co_await stopped;
    Note("after the killed one");
}

Routine WaitForScene() {
    co_await Scenes::LoadBeside("garden");
    Note("garden is there");
}

Routine Turns(std::string name, int count) {
    for (int i = 0; i < count; ++i) {
        Note(name);
        co_await NextStep();
    }
}

TEST(Routine, KeepsItsRules) {
    Perform({
        {"it runs at once to its first wait, and a call that never waits costs no step",
         [] {
             StartTask(CallEmpty());
             Note("started");
         },
         "first, started | many calls, last"},
        {"a wait of no time ends in the next step, and those started earlier go first",
         [] {
             // The first a and b come before the first frame. The next step runs in order of
             // starting: second a, zero, second b. The third b takes one more step.
             StartTask(Turns("a", 2));
             StartTask(Glow("zero", 0));
             StartTask(Turns("b", 3));
         },
         "a, b | a, zero done, zero out, b, b"},
        {"a stopped one ends with the calls it awaits, and who watches it goes on",
         [] {
             const Running call = StartTask(Call("outer", 1));
             StartTask(Watch("watcher", call));
             // Stop destroys the inner call first, then the outer, before it returns. The watcher
             // goes on only after this callback, and the second Stop changes nothing.
             After(0.5, [call] {
                 call.Stop();
                 Note("stopped");
                 call.Stop();
             });
         },
         " | inner out, outer out, stopped, watcher goes on"},
        {"what was started on its own is only watched",
         [] {
             const Running watched = StartTask(Glow("glow", 1));
             const Running watcher = StartTask(Watch("watcher", watched));
             // Ends the watcher alone; the glow burns on to its full second.
             After(0.5, [watcher] { watcher.Stop(); });
             // The watched task has ended by now, so the watcher goes on at once, before the first
             // frame.
             StartTask(Watch("late watcher", StartTask(Empty("empty"))));
         },
         "empty, late watcher goes on | glow done, glow out"},
        {"one that stops itself ends at its next wait", [] { itself = StartTask(StopItself()); },
         " | stopped, lantern out"},
        {"one on a component ends when that is switched off, a task goes on",
         [] {
             // The sun is the only root, so its own update switches it off. That ends the ray
             // before Disabled is heard, long before its 0.5 s.
             Actor& sun = MakeActor("sun", {{"update", [] { Object::Roots()[0]->SetActive(false); }}});
             sun.Start(Glow("ray", 0.5));
             StartTask(Glow("task", 0.5));
         },
         "sun created, sun enabled | sun started, sun update, ray out, sun disabled, task done, task out"},
        {"one on a component ends when that is destroyed, also from inside the routine",
         [] {
             // The Ref is passed as a parameter because parameters are kept with the routine,
             // while captures would be gone with the lambda.
             const auto end = [](Ref<Object> object) -> Routine {
                 co_await NextStep();
                 // Disabled is heard inside this call, but the routine goes on to its next wait
                 // and Destroyed comes later.
                 object->Destroy();
                 Note("goes on");
                 co_await NextStep();
                 Note("never");
             };
             Actor& sun = MakeActor("sun");
             sun.Start(end(sun.GetObject()));
         },
         "sun created, sun enabled | sun started, sun update, sun disabled, goes on, sun destroyed"},
        {"on a component that is off nothing starts",
         [] {
             Object& object = Object::Make("night");
             object.SetActive(false);
             // Start hands back a Running that has already ended, and the body of Empty is not
             // entered.
             Note(object.Add<Actor>("owl").Start(Empty("never")) ? "runs" : "ended");
         },
         "owl created, ended | "},
        {"an exception goes to the caller, or is logged once", [] { StartTask(CatchCall()); },
         " | caught no oil, error \"no oil\""},
        {"an exception goes to who watches, also when he comes late",
         [] {
             StartTask(Catch(StartTask(Fail(0.5))));
             StartTask(Catch(StartTask(Fail(-1))));
             // Both watchers let the exception pass, yet the log shows it once, not once for each
             // of them.
             const Running failing = StartTask(Fail(1));
             StartTask(Watch("first", failing));
             StartTask(Watch("second", failing));
         },
         "caught no oil | caught no oil, error \"no oil\""},
        {"a condition is asked once a step, and what it throws goes to the routine",
         [] {
             // The play begins anew for each length of frame, so the flag has to be cleared.
             isDark = false;
             StartTask(WaitForDark());
             After(0.5, [] { isDark = true; });
         },
         " | dark, error \"no sun\""},
        {"a tween can be awaited, killed or not", [] { StartTask(WaitForTween(0.5)); },
         " | tween, after the tween, after the killed one"},
        {"what a tween throws goes to who waits for it, or is logged",
         [] {
             const auto fail = [](double) -> double { throw std::runtime_error("no wick"); };
             StartTask(CatchTween(Change(0, 1, fail).Over(1).Play()));
             StartTask(CatchTween(After(0.5, [] { throw std::runtime_error("no match"); })));
             // Not a std::exception, so the log has no text to show and says "an unknown
             // exception".
             After(1, [] { throw 1; });
             // Here the curve throws, not the setter. The error is logged, and the tween still
             // runs its second and completes.
             Change(0, 1, [](double) {}).Over(1).With(fail).OnComplete([] { Note("done without its curve"); }).Play();
         },
         " | error \"no wick\", caught no wick, caught no match, error \"an unknown exception\", done without its "
         "curve"},
    });
}

TEST(Routine, WaitsForAScene) {
    Templates::Add("garden", [](Object& root) { root.Add<Actor>("tree"); });
    FrameLoop::Reset();
    diary = "";
    StartTask(WaitForScene());
    FrameLoop::RunFrame(0.1);
    FrameLoop::RunFrame(0.1);
    // The waiting routine goes on between Update and LateUpdate of the frame in which the scene is
    // there.
    EXPECT_EQ(diary, "tree created, tree enabled, tree started, tree update, garden is there, tree late");
}

TEST(Routine, WaitsInRealTimeFromTheMomentItBegins) {
    FrameLoop::Reset();
    Clock::SetScale(0);
    const auto wait = []() -> Routine {
        co_await RealSeconds(1);
        Note("one real second");
    };
    diary = "";
    // Starts the wait inside the first frame, and only once. The 5 s of that frame lie before the
    // start and do not count, so it takes 0.9 and 0.1 more.
    const Subscription input = FrameLoop::At(FramePhase::Input).Subscribe([&, isFirst = true]() mutable {
        if (std::exchange(isFirst, false)) StartTask(wait());
    });
    FrameLoop::RunFrame(5);
    FrameLoop::RunFrame(0.9);
    EXPECT_EQ(diary, "");
    FrameLoop::RunFrame(0.1);
    EXPECT_EQ(diary, "one real second");
}

TEST(Routine, CompletesNowButNotWhatRunsOnItsOwn) {
    FrameLoop::Reset();
    diary = "";
    // Runs to the end within the call, without a frame: the wait of 100 s is skipped, and the
    // order of notes stays the usual one.
    Call("outer", 100).CompleteNow();
    EXPECT_EQ(diary, "inner done, inner out, outer goes on, outer out");
    EXPECT_THROW(Fail(5).CompleteNow(), std::runtime_error);
    // A task or tween that runs on its own cannot be hurried from here, so waiting for one throws.
    // The glow and the timer begun here are still pending, which the final Reset clears.
    EXPECT_THROW(Watch("watcher", StartTask(Glow("glow", 1))).CompleteNow(), std::logic_error);
    EXPECT_THROW(WaitForTween(1).CompleteNow(), std::logic_error);
    FrameLoop::Reset();
}

}  // namespace
}  // namespace platform

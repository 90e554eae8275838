/*
 * Runs a random program of tweens and sequences for each seed at three frame lengths and demands
 * the same diary from all three. A component acts on every Update, and the callbacks it plants act
 * again, so changes also happen in the middle of the tween code's own work. All choices come from
 * seeded generators, which means that one callback more, less or out of order shifts everything
 * after it and shows in the diary. A token shared by the callbacks tells afterwards whether any of
 * them is still held.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <array>
#include <memory>
#include <stdexcept>

#include "platform/frame_loop.h"
#include "platform/object.h"
#include "platform/random.h"
#include "platform/tween.h"
#include "platform/tween_step.h"

namespace platform {
namespace {

// Plays tweens and sequences whose callbacks make, play, insert, kill, complete and destroy others at random.
class Program {
public:
    // The shared Random is seeded along with the program's own, so nothing drawn from it differs
    // between the runs of one seed.
    explicit Program(std::uint64_t seed) : chance(seed) { Random::Seed(seed); }
    // The handles are emptied here in the body, while every member is still alive, because the
    // callbacks they may hold use this program.
    ~Program() {
        FrameLoop::Reset();
        sequences = {};
        tweens = {};
    }

    void Play(double frame) {
        Object::Make("Ticker").Add<Ticker>(*this);
        // Half a frame is taken off the limit so that rounding errors in time can't add or lose a
        // frame: 192 frames of 1/60, 32 of 0.1 or 2 of 1.6 seconds.
        for (double time = 0; time < 3.2 - frame / 2; time += frame) FrameLoop::RunFrame(frame);
    }

    std::string diary;
    std::shared_ptr<int> token = std::make_shared<int>();  // every callback holds it

private:
    struct Ticker : Component {
        explicit Ticker(Program& ticking) : program(ticking) {}
        // Each call draws from chance, so the diaries can agree only if Update runs equally often
        // in the same stretch of time, however long the frames are.
        void Update() override { program.Act(); }
        Program& program;
    };

    // A slot is filled when it is first asked for and again when its object is gone, so destroying
    // things never leaves the program without a target.
    Object& Thing() {
        Ref<Object>& thing = things[static_cast<std::size_t>(chance.Below(3))];
        if (!thing) thing = Object::Make("Thing");
        return *thing;
    }
    // Returns the slot itself, so that an act can overwrite it. Slots start out as default
    // handles, which means that acts also reach tweens that were never made.
    Tween& AnyTween() { return tweens[static_cast<std::size_t>(chance.Below(8))]; }
    Sequence& AnySequence() { return sequences[static_cast<std::size_t>(chance.Below(4))]; }
    // Zero in at least one case of four, otherwise whole sixtieths up to 29/60. With so few values
    // many events fall on the same moment, where their order matters.
    double Time() { return chance.Below(4) == 0 ? 0 : chance.Below(30) / 60.0; }

    std::function<void()> Callback(const std::string& line, int acts) {
        return [this, line, acts, held = token] {
            diary += line + " ";
            // The count is drawn once, from 0 to acts; each act may run further callbacks before
            // this one returns.
            for (int i = chance.Below(acts + 1); i > 0; --i) Act();
        };
    }

    Tween Motion() {
        static const std::vector<Tween (*)(Program&, Object&, Vector2)> motions = {
            [](Program&, Object& thing, Vector2 to) { return MoveTo(thing, to); },
            [](Program&, Object& thing, Vector2 to) { return MoveBy(thing, to); },
            [](Program&, Object& thing, Vector2 to) {
                return Follow(thing, {to, {}}, PathSpace::World, true);
            },
            [](Program&, Object& thing, Vector2 to) { return Shake(thing, to); },
            [](Program& p, Object&, Vector2) { return p.DisturbingChange(); },
        };
        return chance.Pick(motions)(*this, Thing(), {chance.Real(-5, 5), chance.Real(-5, 5)});
    }

    Tween DisturbingChange() {
        return Change(0, 1, [this, held = token](double) {
            if (chance.Below(20) == 0) Act();
            // Act catches only std::logic_error, so this runtime_error passes through it. The
            // tween code has to deal with it, or it would end the test.
            if (chance.Below(500) == 0) throw std::runtime_error("a tween has failed");
        });
    }

    // Tells of its start, completion and end, and whether they come as they should.
    Tween Told(Tween tween) {
        // The number joins the marks of one tween in the diary: "7+" is its start, "7." its
        // completion and "7x" its end.
        const int number = ++made;
        // Shared, since both callbacks below hold their own copy of the pointer. Once it is true,
        // neither a completion nor a second end may come. Completing several times before that is
        // allowed, as a kept tween can play again.
        const auto isGone = std::make_shared<bool>(false);
        const bool isKept = chance.Below(6) == 0;
        if (isKept) tween.KeepWhenDone();
        if (chance.Below(5) == 0)
            tween.OnStep([this, held = token] {
                if (chance.Below(10) == 0) Act();
            });
        tween.OnStart(Callback(fmt::format("{}+", number), 1));
        tween.OnComplete([=, this, told = Callback(fmt::format("{}.", number), 2)] {
            EXPECT_FALSE(*isGone);
            told();
        });
        return tween.OnKill([=, this, told = Callback(fmt::format("{}x", number), 1)] {
            EXPECT_FALSE(*isGone);
            *isGone = true;
            told();
        });
    }

    Tween NewTween() {
        Tween tween = Told(Motion()).Over(Time()).With(static_cast<Ease>(chance.Below(25)));
        // The count runs from -1 to 2, so zero and a negative number are tried as well.
        if (chance.Below(4) == 0)
            tween.Loop(chance.Below(4) - 1, chance.Coin() ? LoopKind::Restart : LoopKind::ThereAndBack);
        if (chance.Below(6) == 0) tween.StartAfter(Time());
        if (chance.Below(8) == 0) tween.SetTarget(Thing());
        if (chance.Below(8) == 0) tween.SetTimeScale(chance.Real(0.5, 3));
        return tween;
    }

    Sequence NewSequence() {
        Sequence sequence;
        // The result can be dropped, because the copy passed in is a handle to the same sequence
        // and the callbacks set through it stay.
        Told(sequence);
        for (int i = chance.Below(5); i > 0; --i) Fill(sequence);
        if (chance.Below(5) == 0) sequence.Loop(chance.Below(4) - 1);
        if (chance.Below(5) == 0) sequence.With(Ease::InOutCubic);
        // One in four stays unplayed, for a later act to fill, nest or start.
        if (chance.Below(4) > 0) sequence.Play();
        return sequence;
    }

    void Fill(Sequence& sequence) {
        // Lies between -0.1 and about 0.87, so some items are asked for before the sequence
        // begins.
        const double at = Time() * 2 - 0.1;
        if (chance.Coin())
            sequence.Insert(at, NewTween());
        else if (chance.Below(4) == 0)
            sequence.Insert(at, chance.Coin() ? Tween(AnySequence()) : AnyTween());
        else
            sequence.Insert(at, Callback(fmt::format("{}!", ++made), 2));
    }

    using ActOf = void (*)(Program&);

    // Half of what happens builds something, so that there is always something to disturb.
    void Act() {
        // Both lists are static and serve every Program, so the entries get theirs as an argument
        // and capture nothing.
        static const std::vector<ActOf> building = {
            [](Program& p) { p.AnyTween() = p.NewTween().Play(); },
            [](Program& p) { p.AnySequence() = p.NewSequence(); },
            [](Program& p) { p.Fill(p.AnySequence()); },
            [](Program& p) { After(p.Time(), p.Callback("after", 2)); },
        };
        static const std::vector<ActOf> disturbing = {
            [](Program& p) { p.AnySequence().Play(); },
            [](Program& p) { p.AnySequence().Pause(); },
            [](Program& p) { p.AnySequence().GoTo(p.Time()); },
            [](Program& p) { p.AnySequence().SetTimeScale(p.chance.Real(0, 4)); },
            [](Program& p) { p.AnySequence().Kill(); },
            [](Program& p) { p.AnySequence().Complete(); },
            [](Program& p) { p.AnySequence().Finish(); },
            [](Program& p) { p.AnyTween().GoTo(p.Time()); },
            [](Program& p) { p.AnyTween().Kill(); },
            [](Program& p) { p.AnyTween().Complete(); },
            [](Program& p) { p.AnyTween().Finish(); },
            [](Program& p) { p.AnyTween().OnComplete(nullptr).OnStep(p.Callback("step", 1)); },
            [](Program& p) { p.Thing().Destroy(); },
            [](Program& p) { KillTweensOf(p.Thing()); },
            [](Program& p) { CompleteTweensOf(p.Thing()); },
            [](Program& p) { p.chance.Pick(endingAll)(); },
        };
        // Bounds the whole run: callbacks act and acts make callbacks, which could go on without
        // end. The act is paid for before it runs, so nested ones count too.
        if (actsLeft == 0) return;
        --actsLeft;
        try {
            chance.Pick(chance.Coin() ? building : disturbing)(*this);
        } catch (const std::logic_error&) {  // for example a nested sequence takes no more items
            // Noted in the diary, so refusals must also come at the same places at each frame
            // rate.
            diary += "refused ";
        }
    }

    static inline const std::vector<void (*)()> endingAll = {KillAllTweens, CompleteAllTweens, ResetTweens};

    Random chance;
    int actsLeft = 500;
    int made = 0;
    std::array<Ref<Object>, 3> things;
    std::array<Tween, 8> tweens;
    std::array<Sequence, 4> sequences;
};

TEST(TweenChaos, CallbacksMayDoAnythingAndTheFrameRateChangesNothing) {
    for (std::uint64_t seed = 1; seed <= 1000; ++seed) {
        SCOPED_TRACE(fmt::format("seed {}", seed));
        std::string expected;
        // The run at 1/60 fills expected, and the two after it are compared with that.
        for (const double frame : {1.0 / 60, 0.1, 1.6}) {
            std::weak_ptr<int> token;
            {
                Program program(seed);
                program.Play(frame);
                token = program.token;
                if (expected.empty()) expected = program.diary;
                ASSERT_EQ(program.diary, expected);
            }
            // Checked after the block, when the Program and its own token are gone; whatever still
            // holds the token is a callback that was never freed.
            ASSERT_TRUE(token.expired()) << "a callback has leaked";
        }
        // A failed ASSERT above leaves the test by itself, but the EXPECTs inside the callbacks
        // only record a failure. This stops at the first such seed.
        if (HasFailure()) break;
    }
}

}  // namespace
}  // namespace platform

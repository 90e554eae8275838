/*
 * Runs 2000 seeded programs of random deeds on objects, routines, tweens, events and the pool, and
 * demands the same diary for three lengths of frame. DiaryOf sets up the global program and four
 * objects; their hooks, routines and callbacks lead to DoAnything, which draws a deed and may set
 * off further hooks before it returns. All draw from one random stream, so a single call out of
 * order shifts the later draws and shows in the diary.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <optional>

#include "platform/frame_loop.h"
#include "platform/object.h"
#include "platform/pool.h"
#include "platform/random.h"
#include "platform/templates.h"
#include "platform/tween.h"

namespace platform {
namespace {

void DoAnything();
Routine Wander(int id, int depth);

// What a random program has in its hands.
struct Program {
    explicit Program(unsigned seed) : random(seed) {}

    template <typename... Args>
    void Note(fmt::format_string<Args...> text, Args&&... args) {
        diary += fmt::format(text, std::forward<Args>(args)...) + ' ';
    }

    Random random;
    // Shared by the whole program. Deeds set off deeds, and this limit is what ends the chain.
    int deedsLeft = 80;
    int made = 0;
    // Refs of destroyed objects stay in the list and give null, so a drawn object has to be
    // checked.
    std::vector<Ref<Object>> objects;
    std::vector<Running> routines;
    std::vector<Tween> tweens;
    std::vector<Subscription> subscriptions;
    std::optional<Event<>> event{std::in_place};
    std::string diary;
};

std::optional<Program> program;

// Does anything at any time.
struct Imp : Component, PoolListener {
    void Created() override { Hear("created", 4); }
    void Started() override { Hear("started", 2); }
    void Enabled() override { Hear("enabled", 4); }
    void Disabled() override { Hear("disabled", 4); }
    void Update() override { Act(12); }
    void LateUpdate() override { Act(24); }
    void Destroyed() override { Hear("destroyed", 4); }
    void OnSpawned() override { Hear("spawned", 3); }
    void OnDespawned() override { Hear("taken back", 3); }

    void Hear(const char* hook, int laziness) {
        program->Note("{} {}", id, hook);
        Act(laziness);
    }
    // Acts once in laziness calls on average. Update and LateUpdate come every step, so they pass
    // 12 and 24 where the rare hooks pass 2 to 4.
    static void Act(int laziness) {
        if (program->random.Below(laziness) == 0) DoAnything();
    }
    const int id = ++program->made;
};

Routine Wander(int id, int depth) {
    // Goes on with a chance of 5 in 6, about five rounds on average. Each round draws one way; a
    // way whose condition fails does nothing.
    while (program->random.Below(6) > 0) {
        program->Note("r{}", id);
        const int way = program->random.Below(7);
        if (way == 0) co_await NextStep();
        if (way == 1) co_await Seconds(program->random.Real(0, 0.3));
        // Guide starts at depth 1, so calls nest to depth 5 at most.
        if (way == 2 && depth < 5) co_await Wander(id, depth + 1);
        if (way == 3 && !program->routines.empty()) co_await program->random.Pick(program->routines);
        if (way == 4 && !program->tweens.empty()) co_await program->random.Pick(program->tweens);
        if (way == 5) DoAnything();
        if (way == 6 && depth > 0) throw std::runtime_error("lost");
    }
}

Routine Guide(int id) {
    try {
        co_await Wander(id, 1);
    } catch (const std::exception& error) {
        program->Note("r{} {}", id, error.what());
    }
}

void MakeObject(Object* parent) {
    Object& object = Object::Make("imp", parent);
    // Listed before the Imp is added, because its Created hook runs inside Add and may already
    // pick this object.
    program->objects.emplace_back(object);
    object.Add<Imp>();
    if (program->random.Coin()) object.Add<Imp>();
}

// Climbs from object through its parents until it meets tree; above a root it meets null and
// answers false.
bool IsIn(const Object& tree, const Object* object) {
    return object && (object == &tree || IsIn(tree, object->Parent()));
}

void DoAnything() {
    Program& now = *program;
    // Spends a deed before doing it, so nested calls count against the same limit.
    if (now.deedsLeft-- <= 0) return;
    Object* object = now.objects.empty() ? nullptr : now.random.Pick(now.objects).Get();
    Object* other = now.objects.empty() ? nullptr : now.random.Pick(now.objects).Get();
    const int id = ++now.made;
    const int deed = now.random.Below(16);
    now.Note("do{}", deed);
    if (deed == 0) return MakeObject(object);
    if (deed == 1 && now.event) return now.event->Raise();
    if (deed == 2) return now.subscriptions.clear();
    // The old event is destroyed even if it is being raised further up the call stack. The comma
    // with void() lets the function return the expression.
    if (deed == 3) return now.event.emplace(), void();
    if (deed == 4) {
        const Spawned<> imp = Pool::Named("imps").Spawn("imp", object);
        if (imp) now.objects.emplace_back(*imp);
        return;
    }
    if (deed == 5) {
        now.subscriptions.push_back(now.event->Subscribe([id] {
            program->Note("e{}", id);
            DoAnything();
        }));
        return;
    }
    if (deed == 6) return now.routines.push_back(StartTask(Guide(id)));
    if (deed == 7 && !now.routines.empty()) return now.random.Pick(now.routines).Stop();
    if (!object) return;
    if (deed == 8) return object->Destroy();
    if (deed <= 10) return object->SetActive(!object->IsActiveSelf());
    // Hanging an object below itself throws, so such a draw is passed over and falls through to
    // the last line.
    if (deed == 11 && !IsIn(*object, other))
        return object->SetParent(other, now.random.Coin() ? Object::Keep::World : Object::Keep::Local);
    if (deed == 12) return Pool::Named("imps").Despawn(*object, IsIn(*object, other) ? nullptr : other);
    if (deed == 13) {
        // Start does nothing on a component that is off, hence the check.
        if (Imp* imp = object->Find<Imp>(); imp && imp->IsActive()) now.routines.push_back(imp->Start(Guide(id)));
        return;
    }
    if (deed == 14) {
        now.tweens.push_back(MoveBy(*object, {1, 0}).Over(now.random.Real(0, 0.4)).OnComplete([id] {
            program->Note("t{}", id);
            DoAnything();
        }));
        return now.tweens.back().Play(), void();
    }
    // Reached by deed 15, and by deeds whose condition failed, such as 7 while there are no
    // routines.
    KillTweensOf(*object);
}

std::string DiaryOf(unsigned seed, double frame) {
    program.emplace(seed);
    for (int i = 0; i < 4; ++i) MakeObject(nullptr);
    // The bound lies just under 1.6 so that rounding adds no frame: 96 frames of 1/60, 16 of 0.1
    // or one of 1.6 all make 1.6 s.
    for (double time = 0; time < 1.59; time += frame) FrameLoop::RunFrame(frame);
    program->Note("{} left", Object::Roots().size());
    // Copied before Reset, so nothing noted from there on counts. The program goes last, since
    // hooks and callbacks reach it through the global.
    std::string diary = program->diary;
    FrameLoop::Reset();
    program.reset();
    return diary;
}

TEST(RandomPrograms, RunCleanAndAlikeInFramesOfAnyLength) {
    Templates::Add("imp", [](Object& root) {
        root.Add<Imp>();
        Object::Make("tail", &root).Add<Imp>();
    });
    std::size_t length = 0;
    for (unsigned seed = 0; seed < 2000; ++seed) {
        const std::string diary = DiaryOf(seed, 1.0 / 60);
        length += diary.size();
        ASSERT_EQ(DiaryOf(seed, 0.1), diary) << "seed " << seed;
        ASSERT_EQ(DiaryOf(seed, 1.6), diary) << "seed " << seed;
    }
    // Equal diaries prove little if they are short; this asks for more than 500 characters per
    // seed on average.
    EXPECT_GT(length, 2000U * 500) << "the programs do hardly anything";
}

}  // namespace
}  // namespace platform

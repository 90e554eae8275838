/*
 * Checks that a pool hands out used instances again without traces of the former use: handles,
 * tweens and delayed returns of one use must not touch the next. The fixture registers a template
 * with a Puff on its root and another on the child "rim", and Puff notes in the diary when it is
 * spawned and taken back. What a user stored in components stays, while the root goes back to its
 * place in the template.
 */
#include "platform/pool.h"

#include "platform/templates.h"
#include "platform/tween.h"
#include "play.h"

namespace platform {
namespace {

// own can be renamed by a test, while the name that Actor notes for the ordinary hooks stays. A
// renamed Puff therefore appears as "inner taken back" but "puff disabled".
struct Puff : Actor, PoolListener {
    explicit Puff(std::string itsName) : Actor(itsName), own(std::move(itsName)) {}
    void OnSpawned() override { Note(own + " spawned"); }
    void OnDespawned() override {
        Note(own + " taken back");
        if (atEnd) atEnd();
    }
    std::string own;
    int size = 1;
    std::function<void()> atEnd;
};

class PoolTest : public testing::Test {
protected:
    PoolTest() {
        Templates::Add("Puff", [](Object& root) {
            root.SetPosition({1, 2});
            root.SetAngle(30);
            root.Add<Puff>("puff");
            Object::Make("rim", &root).Add<Puff>("rim");
        });
        diary = "";
    }
    ~PoolTest() override { FrameLoop::Reset(); }

    Pool& pool = Pool::Named("Effects");
    Object& board = Object::Make("board");
};

TEST_F(PoolTest, HandsOutTheSameInstanceWithWhatItHoldsButInItsOldPlace) {
    Spawned<Puff> first = pool.Spawn<Puff>("Puff", &board);
    first->size = 5;
    first.GetObject()->SetPosition({9, 9});
    first.GetObject()->SetScale(3);
    first.GetObject()->SetAngle(90);
    // Still running when the object goes back. Despawn has to drop it without calling OnKill, and
    // the half second run later would show it moving the next user.
    MoveTo(*first.GetObject(), {20, 20}).Over(1).OnKill([] { ADD_FAILURE() << "a late callback"; }).Play();
    Object& object = *first.GetObject();
    EXPECT_TRUE(pool.IsSpawned(object));
    pool.Despawn(object);
    EXPECT_FALSE(pool.IsSpawned(object) || object.IsActive() || first);
    // Returning an object twice changes nothing.
    pool.Despawn(object);

    const Spawned<Puff> second = pool.Spawn<Puff>("Puff", &board);
    FrameLoop::RunFrame(0.5);
    EXPECT_EQ(second.GetObject(), &object);
    // The object is out again, but a handle is good for one use only, so the old one stays empty.
    EXPECT_FALSE(first);
    EXPECT_EQ(second->size, 5);
    EXPECT_EQ(object.Position(), (Vector2{1, 2}));
    EXPECT_EQ(object.Angle(), 30);
    EXPECT_EQ(object.Scale(), (Vector2{1, 1}));
    EXPECT_NE(pool.Spawn("Puff").Get(), &object);
}

TEST_F(PoolTest, TakesBackWhatSwingsHaveAdded) {
    for (int use = 0; use < 20; ++use) {
        const Spawned<> puff = pool.Spawn("Puff", &board);
        Object& rim = *puff->Child("rim");
        // Set in the first use only and expected in all 20: the place of a child is kept, unlike
        // that of the root.
        if (use == 0) rim.SetPosition({3, 4});
        EXPECT_NEAR(rim.Scale().x, 1, 1e-9);
        EXPECT_NEAR(rim.Angle(), 0, 1e-9);
        EXPECT_NEAR((rim.Position() - Vector2{3, 4}).Length(), 0, 1e-9);
        PunchScale(rim, {0.5, -0.5}).Over(0.5).Play();
        PunchAngle(rim, 20).Over(0.5).Play();
        Sequence score;
        score.Insert(0, Shake(rim, {1, 1}).Over(0.5));
        score.Play();
        // Stops 0.05 s into swings of 0.5 s, so rim is off its rest values when it goes back.
        // Offsets left behind would add up over the uses.
        FrameLoop::RunFor(0.05);
        EXPECT_NE(rim.Scale().x, 1);
        pool.Despawn(*puff);
    }
}

TEST_F(PoolTest, ALateTakingBackNeverReachesTheNextUser) {
    const Spawned<> first = pool.Spawn("Puff");
    Object& object = *first;
    // Due at 0.5 s, but the next line ends this use at once. The second use gets the same object
    // and must survive the whole second.
    pool.Despawn(object, 0.5);
    pool.Despawn(object);
    const Spawned<> second = pool.Spawn("Puff");
    FrameLoop::RunFor(1);
    EXPECT_EQ(second.Get(), &object);
    pool.Despawn(object, 0.5);
    FrameLoop::RunFor(1);
    EXPECT_FALSE(second);
}

TEST_F(PoolTest, TellsATemplatesOwnComponentsOnly) {
    const Spawned<Puff> outer = pool.Spawn<Puff>("Puff");
    const Spawned<Puff> inner = pool.Spawn<Puff>("Puff", outer.GetObject());
    inner->own = "inner";
    inner.GetObject()->Child("rim")->Destroy();
    FrameLoop::RunFrame(0);
    diary = "";
    // Returns inner while outer is still telling its own components. Inner hangs below outer, yet
    // it is told once, by its own return: its two notes fall between those of outer's root and
    // outer's rim.
    outer->atEnd = [&] { pool.Despawn(*inner.GetObject()); };
    pool.Despawn(*outer.GetObject());
    EXPECT_EQ(diary,
              "puff taken back, inner taken back, puff disabled, rim taken back, "
              "puff disabled, rim disabled");
}

TEST_F(PoolTest, ForgetsWhatWasDestroyed) {
    const Spawned<> first = pool.Spawn("Puff", &board);
    // The second argument names the parent under which the object waits, so destroying the board
    // would take waiting objects along.
    pool.Despawn(*first, &board);
    const Spawned<> second = pool.Spawn("Puff", &board);
    board.Destroy();
    pool.Despawn(*second);  // saved from the board
    FrameLoop::RunFrame(0);
    const Spawned<> third = pool.Spawn("Puff");
    // Destroying is not finished before the next frame, so the handle can still be used below, but
    // the pool must not hand this object out again.
    third->Destroy();
    pool.Despawn(*third);
    FrameLoop::RunFrame(0);
    EXPECT_TRUE(pool.Spawn("Puff"));
    EXPECT_FALSE(pool.Spawn("Nobody's"));
}

}  // namespace
}  // namespace platform

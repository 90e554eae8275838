/*
 * Pins down whom an Event calls when its handlers leave, join, throw, raise it again or destroy it
 * in the middle of a call. In each play the handlers subscribe to one shared event, an actor
 * raises it with 1 and then with 2 in its update, and the notes of the handlers are compared with
 * the expected diary. Two smaller tests look at what an ended subscription still holds and at log
 * listeners that throw.
 */
#include "platform/event.h"

#include <memory>
#include <optional>

#include "play.h"

namespace platform {
namespace {

TEST(Event, KeepsItsRules) {
    // Static, so that the lambdas reach it without a capture; optional, so that a handler can
    // destroy it and each play gets a new one.
    static std::optional<Event<int>> bell;
    static std::vector<Subscription> subscriptions;
    const auto join = [](
                          const std::string& name, std::function<void()> deed = [] {}) {
        subscriptions.push_back(bell->Subscribe([name, deed](int number) {
            // The note comes before the deed, so a handler that throws has still left its mark.
            Note(name + std::to_string(number));
            deed();
        }));
    };
    const auto ring = [] {
        MakeActor("", {{"update", [] {
                            // `bell` is tested again before the second raise, as a handler may
                            // have destroyed it in the first.
                            for (int i = 1; i <= 2 && bell; ++i) bell->Raise(i);
                        }}});
    };
    std::vector<Play> plays = {
        {"in the order of subscription, one for each",
         [=] {
             join("a");
             join("b");
             join("a");
         },
         "a1, b1, a1, a2, b2, a2"},
        {"who leaves is not called any more, who joins is called next time",
         [=] {
             join("a", [=] {
                 // In the first raise "a" ends itself and "c", which has not had its turn and is
                 // skipped. "new" becomes the fifth subscription and is first called with 2.
                 subscriptions[0].End();
                 subscriptions[2].End();
                 if (subscriptions.size() < 5) join("new");
             });
             join("b");
             join("c");
             join("d");
         },
         "a1, b1, d1, b2, d2, new2"},
        {"one failing handler does not silence the rest",
         [=] {
             join("a", [] { throw std::runtime_error("cracked"); });
             join("b");
         },
         "a1, error \"cracked\", b1, a2, error \"cracked\", b2"},
        {"a handler may raise it again",
         [=] {
             // The count is shared because a lambda's own captures are const. Only the first call
             // raises 7, and that inner raise runs to its end before "b" gets its 1.
             join("a", [rings = std::make_shared<int>(0)] {
                 if (++*rings == 1) bell->Raise(7);
             });
             join("b");
         },
         "a1, a7, b7, b1, a2, b2"},
        {"a handler may destroy the event",
         [=] {
             // The raise under way still reaches "b"; the second one never happens.
             join("a", [] { bell.reset(); });
             join("b");
         },
         "a1, b1"},
    };
    for (Play& play : plays) {
        // The old `begin` is captured before it is replaced. The diary is emptied last, so notes
        // from making the actor do not count.
        play.begin = [join, ring, begin = play.begin] {
            subscriptions.clear();
            bell.emplace();
            begin();
            ring();
            diary = "";
        };
        // The actor has an empty name, so its own notes begin with a blank.
        play.diary = " |  started,  update, " + play.diary + ",  late";
    }
    Perform(plays);
    subscriptions.clear();
}

TEST(Event, LetsGoOfWhatItsHandlersHeld) {
    const Event<> bell;
    Event<> other;
    auto held = std::make_shared<int>(1);
    Subscription subscription = other.Subscribe([held] {});
    subscription.End();
    other.Raise();
    // Only the local pointer is left: the ended handler and its capture have been destroyed.
    EXPECT_EQ(held.use_count(), 1);
    EXPECT_FALSE(other.HasHandlers());
}

TEST(Log, SurvivesAListenerThatFails) {
    std::string heard;
    // The failing listener subscribes first, so the other one hears a line only if the exception
    // is caught between them.
    const Subscription failing = Log::Written().Subscribe([](const LogLine&) { throw std::runtime_error("deaf"); });
    const Subscription other = Log::Written().Subscribe([&](const LogLine& line) { heard += line.text; });
    LogWarning("one {}", 1);
    LogInfo(", two");
    EXPECT_EQ(heard, "one 1, two");
}

}  // namespace
}  // namespace platform

#include "platform/tween.h"

#include <gmock/gmock.h>

#include <cmath>

#include "platform/tween_step.h"

namespace platform {
namespace {

using testing::ElementsAre;

void PlayFor(double seconds) {
    for (long step = std::lround(seconds * 60); step > 0; --step) StepTweens(1.0 / 60, 1.0 / 60);
}

TEST(Sequence, PlaysWhatWasPutInInTheOrderOfTime) {
    std::vector<std::string> told;
    const auto tell = [&told](std::string what) { return [&told, what] { told.push_back(what); }; };
    double x = 0;
    const auto setX = [&x](double value) { x = value; };

    Sequence inner;
    inner.Append(tell("inner 0"));
    inner.AppendPause(0.2);
    inner.Append(tell("inner 0.2"));
    inner.OnComplete(tell("inner done"));

    Sequence score;
    EXPECT_EQ(score.Insert(0.5, tell("late")), 0.5);
    const double landed = score.Insert(0.1, ChangeTo([&x] { return x; }, 5, setX).Over(0.144));
    EXPECT_EQ(landed, 0.244);
    score.Insert(landed, [&] { told.push_back("landed at " + std::to_string(static_cast<int>(x))); });
    score.Insert(0.1, inner);
    score.Insert(1.4e-45, tell("first"));
    score.OnComplete(tell("done"));
    EXPECT_EQ(score.Duration(), 0.5);
    score.Play();
    EXPECT_THAT(told, ElementsAre());
    PlayFor(1);
    EXPECT_THAT(told, ElementsAre("first", "inner 0", "landed at 5", "inner 0.2", "inner done", "late", "done"));
    EXPECT_FALSE(score.IsAlive());
}

}  // namespace
}  // namespace platform

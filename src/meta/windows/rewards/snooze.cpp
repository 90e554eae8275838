/*
 * Animates a sleeper on a bed that rises as presents pile up. Enabled starts an endless breathing,
 * and Disabled kills it along with the bed's move. Fill sets presents and height together, and
 * WakeForASecond swaps the picture during a hop.
 */
#include "meta/windows/rewards/snooze.h"

#include "platform/asked_names.h"

namespace meta {

using platform::Ease;

void Snooze::Enabled() {
    constexpr double Breath = 1.4;
    sleeper->SetSprite("snooze_asleep"_picture);
    // Breathing that was killed midway leaves another scale behind.
    sleeper->GetObject().SetScale(1);
    breath = platform::ScaleTo(sleeper->GetObject(), {1.02, 0.96})
                 .Over(Breath)
                 .With(Ease::InOutSine)
                 .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                 .Play();
}

void Snooze::Disabled() {
    breath.Kill();
    rise.Kill();
}

void Snooze::Fill(double part) {
    constexpr double Lowest = 4, Highest = 56, Time = 0.2;
    const auto& all = presents->Children();
    // Any started share shows a present: of five, 0.5 shows three, as 2.5 is above 0, 1 and 2. At
    // 0 none is shown.
    for (std::size_t i = 0; i < all.size(); ++i)
        all[i]->SetActive(part * static_cast<double>(all.size()) > static_cast<double>(i));
    rise.Kill();
    // A part of 0.5 lifts the bed to 4 + 0.5 * 52 = 30.
    rise = platform::MoveYTo(*bed, Lowest + part * (Highest - Lowest)).Over(Time).With(Ease::OutBack).Play();
}

void Snooze::WakeForASecond() {
    // Waking again restarts the second, so the earlier run can't put him to sleep too soon.
    awake.Stop();
    awake = Start(Blink());
}

platform::Routine Snooze::Blink() {
    constexpr double Hop = 26, Up = 0.12, Down = 0.16;
    sleeper->SetSprite("snooze_awake"_picture);
    platform::Sequence hop;
    hop.Append(platform::MoveYTo(sleeper->GetObject(), Hop).Over(Up).With(Ease::OutQuad));
    hop.Append(platform::MoveYTo(sleeper->GetObject(), 0).Over(Down).With(Ease::InQuad));
    hop.Play();
    co_await platform::Seconds(1);
    sleeper->SetSprite("snooze_asleep"_picture);
}

}  // namespace meta

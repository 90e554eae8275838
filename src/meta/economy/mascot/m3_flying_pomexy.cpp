/*
 * Plays the mascot's arrival as one sequence on a single time line. For the first second the
 * present pops up and is squashed in the middle while lights blink behind it, then it jumps to the
 * given place. The caller's callback runs on landing, and the view returns to the pool once the
 * shade has faded.
 */
#include "meta/economy/mascot/m3_flying_pomexy.h"

#include "meta/windows/ui_manager.h"
#include "platform/tween.h"

namespace meta {
namespace {

using platform::Vector2;

struct Squash {
    double at;
    double seconds;
    Vector2 scale;
};
// Times count from the start of the whole show. The last squash ends at 0.867 + 0.133 = 1, just
// when the jump begins, so changing these numbers means checking JumpsAt as well.
constexpr Squash Squashes[]{{0, 0.232, {1.7, 1.7}},
                            {0.232, 0.16, {1.45, 1.45}},
                            {0.248, 0.13, {1.5, 1.5}},
                            {0.761, 0.06, {1.6, 1.3}},
                            {0.867, 0.133, {1.2, 1.75}}};

constexpr double JumpsAt = 1, FlightTime = 0.5;  // of the jump
constexpr double FadeTime = 0.33;
constexpr double rotatingSpeed = 40;  // of the rays behind the suitcase, in degrees a second

struct Blink {
    double at;
    double seconds;
    double alpha;
};

// The light starts transparent, as each blink only names the alpha to reach and not the one to
// begin with.
void Insert(platform::Sequence& lights, stage::SpriteView& light, std::initializer_list<Blink> blinks) {
    light.SetColor({1, 1, 1, 0});
    for (const Blink& blink : blinks) lights.Insert(blink.at, platform::Fade(light, blink.alpha).Over(blink.seconds));
}

}  // namespace

void M3FlyingPomexy::ShowAnimation(Vector2 endPosition, std::function<void()> onfinish) {
    presentRect->SetActive(true);
    presentRect->SetPosition({});
    presentRect->SetScale(0);
    imagesHolder->SetScale(1);

    platform::Sequence show;
    fadeImg->SetColor({0, 0, 0, 0});
    show.Insert(0, platform::Fade(*fadeImg, 0.3).Over(FadeTime));
    Insert(show, *bg, {{0, 0.232, 1}, {0.232, 0.3, 0}});
    Insert(show, *icon, {{0.532, 0.2, 1}, {0.632, 0.232, 0}});
    show.Insert(0,
                platform::TurnBy(bg->GetObject(), rotatingSpeed * JumpsAt).Over(JumpsAt).With(platform::Ease::Linear));
    show.Insert(0, platform::ScaleTo(*presentRect, 1).Over(0.232));
    for (const Squash& squash : Squashes)
        show.Insert(squash.at, platform::ScaleTo(*imagesHolder, squash.scale).Over(squash.seconds));
    show.Insert(0.761, platform::MoveYTo(*presentRect, -20).Over(0.06));
    show.Insert(0.867, platform::MoveYTo(*presentRect, 50).Over(0.133));
    show.Insert(JumpsAt, platform::ScaleTo(*presentRect, {0.39, 0.48}).Over(FlightTime));
    // The jump ends at 1 + 0.5 = 1.5 seconds, and both the callback and the fading of the shade
    // hang on that moment.
    const double arrived = show.Insert(JumpsAt, platform::JumpInWorld(*presentRect, endPosition, 650).Over(FlightTime));
    show.Insert(arrived, [this, onfinish = std::move(onfinish)] {
        // The callback comes before the present is hidden, so what the caller puts in its place
        // leaves no gap.
        if (onfinish) onfinish();
        presentRect->SetActive(false);
    });
    show.Insert(arrived, platform::Fade(*fadeImg, 0).Over(FadeTime));
    // The sequence is complete only after the shade's last 0.33 seconds, at about 1.83, so the
    // caller's callback has run by then.
    show.OnComplete([this] { UIManager::UIPool().Despawn(GetObject()); });
    show.SetTarget(*this).Play();
}

}  // namespace meta

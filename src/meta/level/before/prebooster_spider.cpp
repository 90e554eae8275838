/*
 * Puts the sprite of the lost thing in place and stretches the rect from its current height, which
 * Reset makes 1, to a random one between 50 and endHeight.
 */
#include "meta/level/before/prebooster_spider.h"

#include "platform/random.h"
#include "platform/tween.h"

namespace meta {

void PreboosterSpider::Show(const std::string& lostThing) {
    thing->SetSprite(lostThing);
    constexpr double LeastHeight = 50;
    const double height = platform::Random::ForLooks().Real(LeastHeight, endHeight);
    platform::ChangeTo([this] { return rect->size.y; }, height, [this](double now) { rect->size.y = now; })
        .Over(time)
        .With(platform::Ease::OutCubic)
        .SetTarget(*this)
        .Play();
}

}  // namespace meta

/*
 * Plays a pooled particle effect at the given place and has the pool take it back after a second,
 * so callers needn't clean up.
 */
#include "meta/windows/rewards/sparkle.h"

#include "meta/windows/ui_manager.h"
#include "platform/stage/particles.h"

namespace meta {

void Sparkle(std::string_view effect, Object& parent, Vector2 place) {
    constexpr double Lifetime = 1;
    const auto shown = UIManager::UIPool().Spawn<stage::Particles>(effect, &parent);
    shown->GetObject().SetWorldPosition(place);
    shown->Play();
    UIManager::UIPool().Despawn(shown->GetObject(), Lifetime);
}

}  // namespace meta

/*
 * Lays both clouds over the object's sprite, in its shape and layer but one order higher, and
 * destroys the view once the stars have finished.
 */
#include "meta/room/items/finish_room_particles.h"

namespace meta {

void FinishRoomParticles::Show(stage::SpriteView& renderer) {
    for (stage::Particles* cloud : {&*linesParticles, &*starsParticles}) {
        cloud->SetShape(&renderer);
        cloud->SetLayer(renderer.Layer());
        cloud->SetOrder(renderer.Order() + 1);
        cloud->Play();
    }
    onEnd = starsParticles->Finished.Subscribe([this] { GetObject().Destroy(); });
}

}  // namespace meta

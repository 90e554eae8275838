#include "platform/pooled.h"

#include "platform/guarded.h"
#include "platform/tween_step.h"

namespace platform {

void Pooled::Created() {
    Object& root = GetObject();
    position = root.Position();
    angle = root.Angle();
    scale = root.Scale();
    FindListeners(root);
}

void Pooled::Destroyed() {
    std::erase(shelf, this);
    std::erase(pool.instances, this);
}

void Pooled::FindListeners(const Object& object) {
    for (const auto& component : object.Components())
        if (auto* listener = dynamic_cast<PoolListener*>(component.get())) listeners.emplace_back(*component, listener);
    for (const Object* child : object.Children())
        if (!child->Find<Pooled>()) FindListeners(*child);
}

void Pooled::Refresh() {
    Object& root = GetObject();
    DropTweensOf(root);  // first, because a Punch or a Shake takes back what it has added
    root.SetPosition(position);
    root.SetAngle(angle);
    root.SetScale(scale);
}

void Pooled::TellSpawned() {
    for (std::size_t i = 0; i < listeners.size(); ++i)
        if (listeners[i].first) Guarded([&] { listeners[i].second->OnSpawned(); });
}

void Pooled::TellDespawned() {
    for (std::size_t i = 0; i < listeners.size(); ++i)
        if (listeners[i].first) Guarded([&] { listeners[i].second->OnDespawned(); });
}

}  // namespace platform

/*
 * Gathers the particle clouds of an object and of its children at every depth, and passes one call
 * on to all of them. It keeps bare pointers taken at the time of Collect(), so the clouds must
 * outlive the list.
 */
#pragma once

#include <vector>

#include "platform/object.h"
#include "platform/stage/particles.h"

namespace board_view {

// The clouds of a view, which are started and stopped together.
class ParticleList {
public:
    // Adds to what is there, so a second call for the same root would list its clouds twice.
    void Collect(platform::Object& root) {
        if (auto* cloud = root.Find<stage::Particles>()) clouds.push_back(cloud);
        for (platform::Object* child : root.Children()) Collect(*child);
    }
    void Play() const {
        for (stage::Particles* cloud : clouds) cloud->Play();
    }
    void Stop() const {
        for (stage::Particles* cloud : clouds) cloud->Stop();
    }
    void Clear() const {
        for (stage::Particles* cloud : clouds) cloud->Clear();
    }
    void SetOrder(int order) const {
        for (stage::Particles* cloud : clouds) cloud->SetOrder(order);
    }
    void SetColor(stage::Color color) const {
        for (stage::Particles* cloud : clouds) cloud->SetColor(color);
    }
    auto begin() const { return clouds.begin(); }
    auto end() const { return clouds.end(); }

private:
    std::vector<stage::Particles*> clouds;
};

}  // namespace board_view

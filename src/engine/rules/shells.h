#pragma once

namespace engine {

class M3EngineLine;

// Shells that lost a life close again when a later match loop spares them.
class Shells {
public:
    explicit Shells(M3EngineLine& owner) : engine(owner) {}

    void IncreaseLiveIfNoDamage();

private:
    M3EngineLine& engine;
};

}  // namespace engine

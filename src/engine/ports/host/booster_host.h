#pragma once

#include "engine/model/vocabulary.h"
#include "engine/ports/port.h"

namespace engine {

// The boosters that the player owns.
class BoosterHost : public virtual Port {
public:
    virtual bool IsBoosterAvailable(M3BoosterKind) const { return false; }
    virtual bool IsBoosterFree(M3BoosterKind) const { return false; }
    virtual void OnBoosterUsed(M3BoosterKind) { OnCalled(__func__); }
    virtual void AddBoosterCountByKind(M3BoosterKind, int /*count*/, bool /*overrideCount*/) { OnCalled(__func__); }
};

}  // namespace engine

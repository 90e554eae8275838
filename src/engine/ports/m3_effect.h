#pragma once

#include <functional>
#include <memory>
#include <string_view>

namespace engine {

// An effect that the presentation shows. It is harmless to speak to one that has ended.
class M3Effect {
public:
    virtual ~M3Effect() = default;
    virtual void AnimationFinished() {}  // the effect's work is done, let it go
    virtual void Stop() {}               // ends a ray that travels no further
    virtual bool IsShown() const { return false; }
};
using M3EffectRef = std::shared_ptr<M3Effect>;  // none when nothing is shown

// The icon of a bonus that a lightning's ray has left on a piece.
class LightingLine {
public:
    virtual ~LightingLine() = default;
    virtual bool IsHorizontal() const = 0;
    virtual void ChangeSortingLayer(std::string_view layer) = 0;
    virtual void HideBonus() = 0;
};
using LightingLineRef = std::shared_ptr<LightingLine>;

}  // namespace engine

/*
 * Plays short runs of scale steps on one object, shrinking it when pressed and letting it swing
 * back when released. Begin has to come first, as it sets the object and the resting scale that
 * the steps multiply. Each new run ends the one before.
 */
#include "views/squash.h"

#include <span>
#include <utility>

namespace views {
namespace {

using platform::Ease;
using platform::Object;
using platform::Sequence;
using platform::Vector2;

struct Step {
    Vector2 scale;
    double seconds;
};
constexpr Step In[]{{{0.85, 0.8}, 0.066}};
constexpr Step Out[]{{{1.1, 1.04}, 0.066},  {{1.045, 1.1}, 0.033}, {{0.92, 0.95}, 0.066},
                     {{0.92, 0.92}, 0.033}, {{1.05, 1.05}, 0.1},   {{1, 1}, 0.16}};

void Append(Sequence& steps, std::span<const Step> added, Object& object, Vector2 rest, Ease ease = Ease::OutQuad) {
    for (const Step& step : added)
        steps.Append(platform::ScaleTo(object, Vector2{step.scale.x * rest.x, step.scale.y * rest.y})
                         .Over(step.seconds)
                         .With(ease));
}

}  // namespace

void Squash::Begin(Object& whose) {
    object = whose;
    rest = whose.Scale() == Vector2{} ? Vector2{1, 1} : whose.Scale();  // it may still have to appear
}

void Squash::Press() {
    if (!object) return;
    isPressed = true;
    Sequence steps;
    Append(steps, In, *object, rest, Ease::OutSine);
    Play(steps, {});
}

void Squash::Release(std::function<void()> atRest) {
    // Without a press before it nothing plays, and atRest is dropped.
    if (!object || !isPressed) return;
    isPressed = false;
    Sequence steps;
    Append(steps, Out, *object, rest);
    Play(steps, std::move(atRest));
}

void Squash::Click(std::function<void()> atRest) {
    if (!object) return;
    Sequence steps;
    Append(steps, In, *object, rest);
    Append(steps, Out, *object, rest);
    steps.With(Ease::OutSine);
    Play(steps, std::move(atRest));
}

void Squash::Stop() {
    // With nothing going on, the scale is left to whoever else has set it.
    if (!isPressed && !playing.IsPlaying()) return;
    playing.Kill();
    isPressed = false;
    if (object) object->SetScale(rest);
}

Vector2 Squash::AtRest(Vector2 finger) const {
    const Object* above = isPressed && object ? object->Parent() : nullptr;
    if (!above) return finger;
    const Vector2 way = above->ToLocal(finger) - object->Position();
    const Vector2 scale = object->Scale();
    // The way from the object's place shrinks as the object does: at a scale of 0.85 and a rest of
    // 1, a finger 100 away counts as 85 away, so the shrunken edge still reaches it.
    return above->ToWorld(object->Position() + Vector2{way.x * scale.x / rest.x, way.y * scale.y / rest.y});
}

void Squash::Play(const Sequence& steps, std::function<void()> atRest) {
    playing.Kill();
    playing = steps.OnComplete(std::move(atRest)).Play();
}

}  // namespace views

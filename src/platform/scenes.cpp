/*
 * Queues requested scenes and makes them later, when Switch is called, so that the caller's own
 * objects aren't destroyed under it. Begin puts a request in the queue and returns a handle that
 * shares its state, through which Switch reports the end or the failure. Lookup by name walks the
 * object tree from its roots.
 */
#include "platform/scenes.h"

#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "platform/guarded.h"
#include "platform/templates.h"
#include "platform/tween.h"
#include "platform/world.h"

namespace platform {
namespace {

struct Waiting {
    std::string name;
    bool isAlone;
    SceneLoad load;
};

std::vector<Waiting> waiting;

template <typename Test>
Object* FindFirst(const std::vector<Object*>& objects, bool alsoInactive, const Test& isWanted) {
    for (Object* object : objects) {
        // Skipping an object skips its children too, so an active child of an inactive parent is
        // found only with alsoInactive.
        if (object->IsDestroyed() || !(alsoInactive || object->IsActiveSelf())) continue;
        if (isWanted(*object)) return object;
        if (Object* found = FindFirst(object->Children(), alsoInactive, isWanted)) return found;
    }
    return nullptr;
}

}  // namespace

bool SceneLoad::IsDone() const {
    if (state && state->failure) std::rethrow_exception(state->failure);
    return Progress() == 1;
}

SceneLoad Scenes::Begin(std::string_view name, Others others) {
    // Checked here so that a wrong name fails at the caller and not later in Switch.
    if (!Templates::Has(name)) throw std::logic_error("there is no scene named " + std::string(name));
    SceneLoad load;
    load.state = std::make_shared<SceneLoad::State>();
    waiting.push_back({std::string(name), others == Others::Go, load});
    return load;
}

SceneLoad Scenes::Load(std::string_view name) { return Begin(name, Others::Go); }
SceneLoad Scenes::LoadBeside(std::string_view name) { return Begin(name, Others::Remain); }

Object* Scenes::Named(std::string_view name, bool alsoInactive) {
    return FindFirst(Object::Roots(), alsoInactive, [name](const Object& object) { return object.Name() == name; });
}

void Scenes::Switch() {
    // The queue is emptied first: a load requested while these scenes are made waits for the next
    // Switch.
    for (const Waiting& next : std::exchange(waiting, {})) {
        if (next.isAlone) {
            KillAllTweens();  // what their callbacks would speak to is destroyed next
            World::Shared().DestroyAll(World::Whom::AllButThoseThatStay);
        }
        try {
            Templates::Make(next.name);
        } catch (...) {
            next.load.state->failure = std::current_exception();
            LogException(next.load.state->failure);
        }
        // Set after a failure as well; IsDone looks at the failure first and throws it.
        next.load.state->progress = 1;
    }
}

// Handles of the dropped loads stay at progress 0.
void Scenes::Reset() { waiting.clear(); }

}  // namespace platform

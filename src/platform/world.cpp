/*
 * Takes components through their hooks, from Created to Destroyed, and frees objects that are
 * destroyed. Attach gathers new components until the outermost Birth ends; Refresh switches an
 * object and what is below it, and Tell passes the result to the components. StartComponents has
 * to run before a component gets its first Update. Bury calls the last hooks and frees memory only
 * when they bring nothing more to destroy.
 */
#include "platform/world.h"

#include <algorithm>
#include <set>
#include <utility>

#include "platform/guarded.h"

namespace platform {

World& World::Shared() {
    static auto* world = new World;  // outlives every static thing that refers to an object
    return *world;
}

void World::Attach(Component& component) {
    component.componentState.age = ++made;
    components.push_back(&component);
    // With no Birth around it, this one ends with the function and announces the component at
    // once.
    const Birth birth;
    born.push_back(&component);
}

World::Birth::~Birth() {
    World& world = Shared();
    if (--world.births > 0 || world.born.empty()) return;
    // Taken out first, because hooks may attach more components, which then form a batch of their
    // own.
    const std::vector<Component*> born = std::exchange(world.born, {});
    for (Component* component : born) {
        component->componentState.isCreated = true;
        Guarded([&] { component->Created(); });
    }
    for (Component* component : born) world.Tell(*component);
}

void World::Refresh(Object& object) {
    const bool isOn = object.isActive && !object.isDestroyed && (!object.parent || object.parent->isOn);
    if (object.isOn == isOn) return;
    ++treeEdition;
    // Hooks may call Refresh again; the inner call uses the part above this mark and trims it off.
    const std::size_t first = toTell.size();
    // The whole branch is switched before the first hook runs, so no hook sees it half done.
    SwitchBelow(object, isOn);
    const std::size_t end = toTell.size();
    for (std::size_t i = first; i < end; ++i) Tell(*toTell[i]);
    toTell.resize(first);
}

void World::SwitchBelow(Object& object, bool isOn) {
    object.isOn = isOn;
    for (const auto& component : object.components) toTell.push_back(component.get());
    // A child that is inactive or destroyed is off either way, and so is all below it.
    for (Object* child : object.children)
        if (child->isActive && !child->isDestroyed) SwitchBelow(*child, isOn);
}

// Says what holds now: a hook may have switched the object again since the component's turn was planned.
void World::Tell(Component& component) {
    const bool isOn = component.componentState.object->isOn;
    if (!isOn) component.StopRoutines();
    // A component not yet created is told when its Birth ends. One planned twice hears a change
    // only once.
    if (!component.componentState.isCreated || component.componentState.isEnabled == isOn) return;
    component.componentState.isEnabled = isOn;
    if (isOn) {
        // Switching off and on before the start can list it twice; StartComponents skips the
        // second.
        if (!component.componentState.hasStarted) unstarted.push_back(&component);
        Guarded([&] { component.Enabled(); });
    } else {
        Guarded([&] { component.Disabled(); });
    }
}

void World::StartComponents() {
    if (unstarted.empty()) return;
    // What the hooks enable goes into the other list and waits for the next call.
    starting.swap(unstarted);
    std::sort(starting.begin(), starting.end(),
              [](auto* one, auto* other) { return one->componentState.age < other->componentState.age; });
    for (Component* component : starting) {
        if (!component->componentState.isEnabled || component->componentState.hasStarted) continue;
        component->componentState.hasStarted = true;
        Guarded([&] { component->Started(); });
    }
    starting.clear();
}

void World::Update() {
    updated.clear();
    // The end is fixed, so components attached meanwhile wait for the next round, and the index
    // stays good if the list moves.
    for (std::size_t i = 0, end = components.size(); i < end; ++i) {
        Component& component = *components[i];
        if (!component.componentState.isEnabled || !component.componentState.hasStarted) continue;
        // FreeBuried doesn't clear this list, so Bury must not come between Update and LateUpdate.
        updated.push_back(&component);
        Guarded([&] { component.Update(); });
    }
}

void World::LateUpdate() {
    for (Component* component : updated)
        if (component->componentState.isEnabled) Guarded([&] { component->LateUpdate(); });
}

// The hooks may destroy more, and hang new objects below those that go.
void World::Bury() {
    while (!condemned.empty()) {
        const std::size_t alreadyTold = buried.size();
        // Collected again in each round: if a hook hangs D below a buried C, the next round finds
        // D, and the one after finds nothing new and frees all.
        for (std::size_t i = 0; i < condemned.size(); ++i) CollectBuried(*condemned[i]);
        if (buried.size() == alreadyTold) {
            FreeBuried();
            continue;
        }
        for (std::size_t i = alreadyTold; i < buried.size(); ++i)
            for (std::size_t c = 0; c < buried[i]->components.size(); ++c)
                Guarded([&] { buried[i]->components[c]->Destroyed(); });
    }
}

void World::CollectBuried(Object& object) {
    if (!object.isBuried) buried.push_back(&object);
    object.isBuried = object.isDestroyed = true;
    // Goes below objects already listed too, or new children of theirs would be missed.
    for (Object* child : object.children) CollectBuried(*child);
}

// Components go first, while all objects that they may look at are still there.
void World::FreeBuried() {
    // The lists are cleared while the objects still exist, since the test reads them.
    std::erase_if(components, [](Component* component) { return component->componentState.object->isBuried; });
    std::erase_if(unstarted, [](Component* component) { return component->componentState.object->isBuried; });
    const std::vector<Object*> gone = std::exchange(buried, {});
    // Emptied before the destructors run, so whatever they condemn gets another round in Bury.
    condemned.clear();
    std::set<std::vector<Object*>*> left;  // lists that are not freed with a parent
    for (Object* object : gone)
        if (!object->parent || !object->parent->isBuried) left.insert(&object->Siblings());
    for (auto* siblings : left) std::erase_if(*siblings, [](const Object* object) { return object->isBuried; });
    for (Object* object : gone) std::exchange(object->components, {}).clear();
    for (Object* object : gone) delete object;
}

void World::DestroyAll(Whom whom) {
    const auto goes = [whom](const Object* root) { return whom == Whom::All || !root->stays; };
    while (std::any_of(roots.begin(), roots.end(), goes)) {  // again when the hooks have made new ones
        // A copy, as hooks may add roots or take some away during the walk.
        for (Object* root : std::vector(roots))
            if (goes(root)) root->Destroy();
        Bury();
    }
}

}  // namespace platform

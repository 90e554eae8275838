#include "platform/pool.h"

#include <algorithm>
#include <iterator>
#include <memory>

#include "platform/log.h"
#include "platform/pooled.h"
#include "platform/routine.h"
#include "platform/templates.h"

namespace platform {
namespace {

Routine DespawnLater(Pool& pool, Spawned<> instance, double seconds) {
    co_await Seconds(seconds);
    if (instance) pool.Despawn(*instance);
}

}  // namespace

Pool& Pool::Named(std::string_view name) {
    static std::map<std::string, std::unique_ptr<Pool>, std::less<>> pools;
    auto found = pools.find(name);
    if (found == pools.end()) found = pools.emplace(name, std::unique_ptr<Pool>(new Pool(name))).first;
    return *found->second;
}

bool Pool::Has(std::string_view templateName) const { return Templates::Has(templateName); }

unsigned Pool::HandOut(const Object& object) { return object.pooled ? object.pooled->handOut : 0; }

bool Pool::IsSpawned(const Object& object) const { return HandOut(object) != 0 && &object.pooled->pool == this; }

std::vector<Object*> Pool::HandedOut() const {
    std::vector<Pooled*> out;
    std::ranges::copy_if(instances, std::back_inserter(out), [](const Pooled* instance) { return instance->handOut; });
    std::ranges::sort(out, {}, &Pooled::handOut);
    std::vector<Object*> objects;
    for (const Pooled* instance : out) objects.push_back(&instance->GetObject());
    return objects;
}

const std::string& Pool::TemplateOf(const Object& object) {
    static const std::string none;
    return object.pooled ? object.pooled->templateName : none;
}

Spawned<> Pool::Take(std::string_view templateName, Object* parent) {
    if (!Has(templateName)) {
        LogWarning("There is no template named {}", templateName);
        return {};
    }
    static unsigned handOuts = 0;
    const unsigned number = ++handOuts;
    Pooled& instance = TakeFromShelf(templateName);
    Object& root = instance.GetObject();
    instance.handOut = number;
    root.SetParent(parent);
    instance.Refresh();
    root.SetActive(true);
    if (instance.handOut == number) instance.TellSpawned();
    return {&root, root, number};
}

Pooled& Pool::TakeFromShelf(std::string_view templateName) {
    auto found = shelves.find(templateName);
    if (found == shelves.end()) found = shelves.emplace(templateName, Shelf()).first;
    Shelf& shelf = found->second;
    while (!shelf.empty()) {
        Pooled& instance = *shelf.back();
        shelf.pop_back();
        if (!instance.GetObject().isDestroyed) return instance;
    }
    Object& root = Object::Make(std::string(templateName), &Home());
    root.SetActive(false);
    Templates::Build(templateName, root);
    Pooled& instance = root.Add<Pooled>(*this, found->first, shelf);
    root.pooled = &instance;
    instances.push_back(&instance);
    return instance;
}

Object& Pool::Home() {
    if (!home || home->IsDestroyed()) home = Object::Make("Pool " + name);
    return *home;
}

void Pool::Despawn(Object& object, Object* newParent) {
    if (!IsSpawned(object)) return;
    Pooled& instance = *object.pooled;
    instance.handOut = 0;
    instance.TellDespawned();
    object.SetActive(false);
    object.SetParent(newParent ? newParent : &Home());
    if (!object.isDestroyed) instance.shelf.push_back(&instance);
}

void Pool::Despawn(Object& object, double afterSeconds) {
    if (IsSpawned(object)) StartTask(DespawnLater(*this, Spawned<>(&object, object, HandOut(object)), afterSeconds));
}

}  // namespace platform

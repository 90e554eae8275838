#include "platform/scenes.h"

#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "platform/event.h"
#include "platform/templates.h"
#include "platform/world.h"

namespace platform {
namespace {

struct Waiting {
    std::string name;
    bool isAlone;
    std::shared_ptr<double> progress;
};

std::vector<Waiting> waiting;

Object* FindTag(const std::vector<Object*>& objects, std::string_view tag) {
    for (Object* object : objects) {
        if (object->IsDestroyed()) continue;
        if (object->Tag() == tag) return object;
        if (Object* found = FindTag(object->Children(), tag)) return found;
    }
    return nullptr;
}

}  // namespace

SceneLoad Scenes::Begin(std::string_view name, Others others) {
    if (!Templates::Has(name)) throw std::logic_error("there is no scene named " + std::string(name));
    SceneLoad load;
    load.progress = std::make_shared<double>(0);
    waiting.push_back({std::string(name), others == Others::Go, load.progress});
    return load;
}

SceneLoad Scenes::Load(std::string_view name) { return Begin(name, Others::Go); }
SceneLoad Scenes::LoadBeside(std::string_view name) { return Begin(name, Others::Remain); }

Object* Scenes::WithTag(std::string_view tag) { return FindTag(Object::Roots(), tag); }

void Scenes::Switch() {
    for (const Waiting& load : std::exchange(waiting, {})) {
        if (load.isAlone) World::Shared().DestroyAll(World::Whom::AllButThoseThatStay);
        Guarded([&] { Templates::Make(load.name); });
        *load.progress = 1;
    }
}

void Scenes::Reset() { waiting.clear(); }

}  // namespace platform

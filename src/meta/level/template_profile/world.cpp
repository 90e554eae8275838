/*
 * Turns the saved states of world entities into JSON text and back. A kind registers a maker under
 * its type name; Write puts that name under "$type", and Read uses it to build the matching state
 * before handing it the JSON. Kinds must therefore be registered before a world is read. Entities
 * are matched to their states by id alone.
 */
#include "meta/level/template_profile/world.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "platform/json_text.h"

namespace meta::template_profile {
namespace {

constexpr const char* TypeKey = "$type";

// The map is built at the first call, so a kind may register from a static initializer in another
// source file, whatever the order.
std::map<std::string, WorldEntityState::Maker, std::less<>>& Makers() {
    static std::map<std::string, WorldEntityState::Maker, std::less<>> makers;
    return makers;
}

std::string IdOf(const SaveableEntity& entity) {
    std::string id = entity.EntityId();
    if (id.empty()) throw std::invalid_argument("Failed to obtain entity id for entity.");
    return id;
}

}  // namespace

void WorldEntityState::Add(std::string typeName, Maker maker) { Makers()[std::move(typeName)] = std::move(maker); }

// An unregistered or empty name gives a plain state, which ignores its JSON and writes "{}"
// without a type.
std::unique_ptr<WorldEntityState> WorldEntityState::Make(std::string_view typeName) {
    const auto known = Makers().find(typeName);
    return known == Makers().end() ? std::make_unique<WorldEntityState>() : known->second();
}

void World::Populate(SaveableEntity& entity) const {
    // An entity without a stored state stays as it is, but an empty id throws either way.
    if (const auto stored = Entities.find(IdOf(entity)); stored != Entities.end()) entity.Restore(*stored->second);
}

void World::Store(const SaveableEntity& entity) { Entities[IdOf(entity)] = entity.State(); }

std::string World::Write() const {
    nlohmann::ordered_json entities = nlohmann::ordered_json::object();
    for (const auto& [id, state] : Entities) {
        nlohmann::ordered_json written = nlohmann::ordered_json::object();
        if (const std::string type = state->TypeName(); !type.empty()) written[TypeKey] = type;
        // Equal keys are overwritten here, so a state must not write a member named "$type" of its
        // own.
        written.update(platform::ParseJson<nlohmann::ordered_json>(state->Write()));
        entities[id] = written;
    }
    return platform::TextOfJson(nlohmann::ordered_json{{"Entities", entities}});
}

World World::Read(std::string_view json) {
    World world;
    const nlohmann::json entities = platform::ParseJson(json).value("Entities", nlohmann::json::object());
    for (const auto& [id, written] : entities.items()) {
        std::unique_ptr<WorldEntityState> state = WorldEntityState::Make(written.value(TypeKey, ""));
        state->Read(platform::TextOfJson(written));
        world.Entities[id] = std::move(state);
    }
    return world;
}

}  // namespace meta::template_profile

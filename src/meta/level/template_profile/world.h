#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace meta::template_profile {

// What a thing of the world remembers. Each kind makes itself known, with its name in the files.
class WorldEntityState {
public:
    virtual ~WorldEntityState() = default;
    virtual std::string TypeName() const { return ""; }
    virtual std::string Write() const { return "{}"; }  // its members as JSON
    virtual void Read(std::string_view /*json*/) {}

    using Maker = std::function<std::unique_ptr<WorldEntityState>()>;
    static void Add(std::string typeName, Maker maker);
    static std::unique_ptr<WorldEntityState> Make(std::string_view typeName);  // a plain one when it knows no such kind
};

class SaveableEntity {
public:
    virtual ~SaveableEntity() = default;
    virtual std::string EntityId() const = 0;
    virtual std::unique_ptr<WorldEntityState> State() const = 0;
    virtual void Restore(const WorldEntityState& state) = 0;
};

class World {
public:
    template <typename State>
    const State* GetState(const std::string& id) const {
        const auto found = Entities.find(id);
        return found == Entities.end() ? nullptr : dynamic_cast<const State*>(found->second.get());
    }
    void Populate(SaveableEntity& entity) const;
    void Store(const SaveableEntity& entity);

    std::string Write() const;
    static World Read(std::string_view json);

    std::map<std::string, std::shared_ptr<const WorldEntityState>> Entities;
};

}  // namespace meta::template_profile

#include "platform/templates.h"

#include <map>
#include <stdexcept>

#include "platform/template_file.h"
#include "platform/world.h"

namespace platform {
namespace {

std::map<std::string, Templates::Builder, std::less<>>& All() {
    static std::map<std::string, Templates::Builder, std::less<>> all;
    return all;
}

}  // namespace

void Templates::Add(std::string name, Builder builder) { All()[std::move(name)] = std::move(builder); }

void Templates::ReadFolder(const Files::Path& folder) {
    if (!std::filesystem::is_directory(folder)) return;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".json") ReadTemplates(entry.path());
}

bool Templates::Has(std::string_view name) { return All().contains(name); }

Object& Templates::Make(std::string_view name, Object* parent) {
    const World::Birth birth;
    Object& root = Object::Make(std::string(name), parent);
    Build(name, root);
    return root;
}

void Templates::Build(std::string_view name, Object& root) {
    const World::Birth birth;
    try {
        const auto found = All().find(name);
        if (found == All().end()) throw std::logic_error("there is no template named " + std::string(name));
        found->second(root);
    } catch (...) {
        root.Destroy();
        throw;
    }
}

}  // namespace platform

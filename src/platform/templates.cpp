/*
 * Keeps builders by name and runs them on objects. Make creates the root itself, Build takes one
 * from the caller, and both go through Fill, which destroys the root when anything fails. Builders
 * come from code or from files, and reading a folder anew replaces just the latter.
 */
#include "platform/templates.h"

#include <map>
#include <stdexcept>

#include "platform/class_name.h"
#include "platform/log.h"
#include "platform/template_file.h"
#include "platform/world.h"

namespace platform {
namespace {

// An empty file marks a builder that came from code; ReadFolder goes by that.
struct Known {
    Templates::Builder builder;
    std::string file;
};

std::map<std::string, Known, std::less<>>& All() {
    // Made on first use, so that Add also works while other static objects are being set up.
    static std::map<std::string, Known, std::less<>> all;
    return all;
}

}  // namespace

void Templates::Add(std::string name, Builder builder, std::string file) {
    All()[std::move(name)] = {std::move(builder), std::move(file)};
}

void Templates::ReadFolder(const Files::Path& folder) {
    // Runs even when the folder is missing: then no template from a file is left.
    std::erase_if(All(), [](const auto& entry) { return !entry.second.file.empty(); });
    if (std::filesystem::is_directory(folder)) ReadTemplates(folder);
}

bool Templates::Has(std::string_view name) { return All().contains(name); }

std::vector<std::string> Templates::Names() {
    std::vector<std::string> names;
    for (const auto& [name, known] : All()) names.push_back(name);
    return names;
}

const std::string& Templates::FileOf(std::string_view name) {
    // Lets an unknown name be answered by reference, too.
    static const std::string none;
    const auto found = All().find(name);
    return found == All().end() ? none : found->second.file;
}

Object& Templates::Make(std::string_view name, Object* parent) {
    const LogPlace place(FileOf(name));
    const World::Birth birth;
    Object& root = Object::Make(std::string(name), parent);
    Fill(name, root);
    return root;
}

void Templates::Refuse(Object& made, const std::type_info& wanted) {
    made.Destroy();
    throw std::logic_error("the template " + made.Name() + " has no " + ClassName(wanted));
}

void Templates::Build(std::string_view name, Object& root) {
    const LogPlace place(FileOf(name));
    const World::Birth birth;
    Fill(name, root);
}

void Templates::Fill(std::string_view name, Object& root) {
    try {
        const auto found = All().find(name);
        if (found == All().end()) throw std::logic_error("there is no template named " + std::string(name));
        // A Plan logs the components that fail and goes on, so those don't end up in the catch
        // below.
        found->second.builder(root);
    } catch (...) {
        root.Destroy();
        throw;
    }
}

}  // namespace platform

#include "platform/template_file.h"

#include <memory>

#include "platform/component_types.h"
#include "platform/log.h"
#include "platform/templates.h"

namespace platform {
namespace {

Vector2 ReadPair(const JsonValue& from) {
    if (from.ItemCount() != 2) from.Fail("two numbers are expected");
    return {from.ItemAt(0).Number(), from.ItemAt(1).Number()};
}

std::string ReadName(const JsonValue& described) {
    const auto name = described.Member("name");
    if (!name) described.Fail("\"name\" is missing");
    return name->Text();
}

// What can't be understood is left out.
template <typename Read>
void Try(const std::string& file, const Read& read) {
    try {
        read();
    } catch (const std::exception& error) {
        LogError("{}: {}", file, error.what());
    }
}

template <typename Read>
void ForEachIn(const JsonValue& list, const std::string& file, const Read& read) {
    for (std::size_t i = 0; i < list.ItemCount(); ++i) Try(file, [&] { read(list.ItemAt(i)); });
}

void Build(Object& object, const JsonValue& from, const std::string& file) {
    const auto with = [&](std::string_view key, const auto& read) {
        if (const auto value = from.Member(key)) Try(file, [&] { read(*value); });
    };
    with("position", [&](const JsonValue& value) { object.SetPosition(ReadPair(value)); });
    with("angle", [&](const JsonValue& value) { object.SetAngle(value.Number()); });
    with("scale", [&](const JsonValue& value) { object.SetScale(ReadPair(value)); });
    with("depth", [&](const JsonValue& value) { object.SetDepth(value.Number()); });
    with("tag", [&](const JsonValue& value) { object.SetTag(value.Text()); });
    with("active", [&](const JsonValue& value) { object.SetActive(value.Bool()); });
    with("components", [&](const JsonValue& list) {
        ForEachIn(list, file, [&](const JsonValue& component) { ComponentTypes::Make(object, component); });
    });
    with("children", [&](const JsonValue& list) {
        ForEachIn(list, file,
                  [&](const JsonValue& child) { Build(Object::Make(ReadName(child), &object), child, file); });
    });
}

}  // namespace

void ReadTemplates(const Files::Path& file) {
    const std::string name = file.filename().string();
    Try(name, [&] {
        const auto document = std::make_shared<JsonDocument>(Files::Read(file).value_or("[]"));
        const JsonValue list = document->Root();
        for (std::size_t i = 0; i < list.ItemCount(); ++i)
            Templates::Add(ReadName(list.ItemAt(i)), [document, i, name](Object& root) {
                const JsonValue all = document->Root();
                Build(root, all.ItemAt(i), name);
            });
    });
}

}  // namespace platform

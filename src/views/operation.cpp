/*
 * Finds the operation that a name stands for and runs it with a value. A name with a class is
 * looked for among all objects from the roots down, a plain one from the caller upward, so the
 * nearest view that knows it answers.
 */
#include "views/operation.h"

#include <stdexcept>
#include <typeindex>
#include <unordered_map>

#include "platform/class_name.h"
#include "platform/log.h"
#include "views/view.h"

namespace views {
namespace {

bool IsOfClass(const View& view, std::string_view className) {
    // Kept for the whole run, so the name is worked out once for each type.
    static std::unordered_map<std::type_index, std::string> names;
    std::string& name = names[typeid(view)];
    if (name.empty()) name = platform::ClassName(typeid(view));
    return name == className;
}

const View* FindOfClass(const std::vector<Object*>& among, std::string_view className) {
    // Goes through all below an object before its next sibling; a destroyed one is left out with
    // everything below it.
    for (const Object* object : among) {
        if (object->IsDestroyed()) continue;
        for (const auto& component : object->Components())
            if (const auto* view = dynamic_cast<const View*>(component.get()); view && IsOfClass(*view, className))
                return view;
        if (const View* view = FindOfClass(object->Children(), className)) return view;
    }
    return nullptr;
}

}  // namespace

void Operation::Join(View& view) {
    // Newly joined operations go to the front. The view only points to them.
    next = view.operations;
    view.operations = this;
}

void Operation::Run(const Value& value) const {
    if (!Accepts(value)) throw std::logic_error(std::string(name) + " needs another kind of value");
    deed(value);
}

const Operation* Operation::Find(const Object& from, std::string_view calledName) {
    if (const std::size_t dot = calledName.find('.'); dot != calledName.npos) {
        // For "Shop.Open" the first Shop found decides; if it lacks Open, no other is asked.
        const View* view = FindOfClass(Object::Roots(), calledName.substr(0, dot));
        return view ? view->Find(calledName.substr(dot + 1)) : nullptr;
    }
    for (const Object* at = &from; at; at = at->Parent())
        for (const auto& component : at->Components())
            if (const auto* view = dynamic_cast<const View*>(component.get()))
                if (const Operation* operation = view->Find(calledName)) return operation;
    return nullptr;
}

void Operation::Call(const Object& from, std::string_view calledName, const Value& value) {
    // An unknown name is only logged, whereas a value of the wrong kind throws in Run.
    if (const Operation* operation = Find(from, calledName))
        operation->Run(value);
    else
        platform::LogError("{}: nothing above it knows {}", from.Way(), calledName);
}

}  // namespace views

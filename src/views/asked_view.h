#pragma once

#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "platform/object.h"

namespace views {

// A template that code opens as something of a certain class. The check of the content looks whether that class was
// named with Is, and whether the layout has it.
class AskedView {
public:
    explicit AskedView(std::string_view itsTemplate);  // a text that lasts as long as the program
    AskedView(const AskedView&) = delete;

    template <typename View>
    void Is() {
        type = &typeid(View);
        find = [](const platform::Object& made) { return made.FindBelow<View>(true) != nullptr; };
    }
    bool IsBuilt() const { return find != nullptr; }
    bool IsIn(const platform::Object& made) const { return find && find(made); }

    std::string_view Template() const { return name; }
    std::string Fault(const platform::Object& made) const;  // empty when all is well

    static const std::vector<const AskedView*>& All();

private:
    std::string_view name;
    const std::type_info* type = nullptr;
    bool (*find)(const platform::Object& made) = nullptr;
};

}  // namespace views

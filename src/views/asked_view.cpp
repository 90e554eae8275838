/*
 * Keeps a list of the templates that code opens, so that a check can ask each entry whether a made
 * object has the class expected of it. An entry adds itself when constructed and is not taken off
 * again, so it has to live for as long as the list is read.
 */
#include "views/asked_view.h"

#include <fmt/core.h>

#include "platform/asked_names.h"
#include "platform/class_name.h"

namespace views {
namespace {

// The list is made on first use, so global AskedViews in other files can add themselves in
// whatever order they are initialized.
std::vector<const AskedView*>& Known() {
    static std::vector<const AskedView*> all;
    return all;
}

}  // namespace

AskedView::AskedView(std::string_view itsTemplate) : name(itsTemplate) {
    platform::AskedName::Note(platform::AskedName::Kind::Template, name);
    Known().push_back(this);
}

const std::vector<const AskedView*>& AskedView::All() { return Known(); }

std::string AskedView::Fault(const platform::Object& made) const {
    if (!type) return "the code opens it, but no class is made known for it";
    return IsIn(made) ? "" : fmt::format("it has no {}, as which the code opens it", platform::ClassName(*type));
}

}  // namespace views

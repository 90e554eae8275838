#include "views/view.h"

#include <stdexcept>

#include "platform/class_name.h"
#include "platform/log.h"

namespace views {

AnyPart::AnyPart(View& view, std::string_view itsName, Missing whenMissing)
    : name(itsName), next(view.parts), mayMiss(whenMissing == Missing::IsAllowed) {
    view.parts = this;
}

void AnyPart::Refuse() const { throw std::logic_error("the layout has no " + std::string(name)); }

void AnyPart::Check(const View& view) const {
    const std::string way = view.GetObject().Way();
    if (found > 1)
        platform::LogError("{}: {} parts are called {}", way, found, name);
    else if (found == 0 && !mayMiss)
        platform::LogError("{}: there is no part called {}", way, name);
    else if (found == 1 && !isTaken && !mayMiss)
        platform::LogError("{}: {} has no {}", way, name.empty() ? "it" : name, platform::ClassName(Kind()));
}

// Views below come first, so that this one can use them at once.
void View::Created() {
    if (isMade) return;
    isMade = true;
    for (AnyPart* part = parts; part; part = part->next)
        if (part->name.empty()) part->found = 1, part->isTaken = part->Take(GetObject());
    TakePartsBelow(GetObject());
    for (const AnyPart* part = parts; part; part = part->next)
        if (part->found != 1 || !part->isTaken) part->Check(*this);
    Made();
}

void View::TakePartsBelow(const Object& object) {
    for (Object* child : object.Children()) {
        for (AnyPart* part = parts; part; part = part->next)
            if (part->name == child->Name() && ++part->found == 1) part->isTaken = part->Take(*child);
        if (View* view = child->Find<View>())
            view->Created();
        else
            TakePartsBelow(*child);
    }
}

const Operation* View::Find(std::string_view operation) const {
    for (const Operation* known = operations; known; known = known->next)
        if (known->name == operation) return known;
    return nullptr;
}

bool View::OnMarker(std::string_view operation) {
    const Operation* found =
        operation.find('.') == operation.npos ? Find(operation) : Operation::Find(GetObject(), operation);
    if (found) found->Run();
    return found != nullptr;
}

}  // namespace views

#include "views/view.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "platform/class_name.h"
#include "platform/json_value.h"
#include "platform/log.h"
#include "platform/nearest_word.h"
#include "platform/stage/clip_mixer.h"
#include "views/button.h"

namespace views {

AnyPart::AnyPart(View& view, std::string_view itsName, Missing whenMissing)
    : name(itsName), next(view.parts), mayMiss(whenMissing == Missing::IsAllowed) {
    view.parts = this;
}

void AnyPart::Refuse() const { throw std::logic_error("the layout has no " + std::string(name)); }

namespace {

// Views below have names of their own.
void AddNamesBelow(const Object& object, std::vector<std::string_view>& names) {
    for (const Object* child : object.Children()) {
        names.push_back(child->Name());
        if (!child->Find<View>()) AddNamesBelow(*child, names);
    }
}

}  // namespace

void AnyPart::Check(const View& view) const {
    if (found == 0 && mayMiss && !platform::StrictReading::IsOn()) return;
    const std::string way = view.GetObject().Way();
    if (found > 1) return platform::LogError("{}: {} parts are called {}", way, found, name);
    if (found == 1) {
        if (!mayMiss)
            platform::LogError("{}: {} has no {}", way, name.empty() ? "it" : name, platform::ClassName(Kind()));
        return;
    }
    std::vector<std::string_view> free;  // what the view doesn't take may have a name that is nearly this one
    AddNamesBelow(view.GetObject(), free);
    for (const AnyPart* part = view.parts; part; part = part->next) std::erase(free, part->name);
    const std::string_view meant = platform::NearestWord(name, free);
    if (!mayMiss)
        platform::LogError("{}: there is no part called {}{}{}", way, name, meant.empty() ? "" : "; there is ", meant);
    else if (!meant.empty())
        platform::LogError("{}: the part {} is nearly {}, which its class would take", way, meant, name);
}

namespace {

bool IsShownByClip(const Object& part) {
    for (const Object* above = part.Parent(); above; above = above->Parent())
        if (const auto* mixer = above->Find<stage::ClipMixer>())
            for (const stage::Clip* clip : mixer->Clips())
                for (const stage::ClipTrack& track : clip->tracks)
                    if (track.property == stage::ClipProperty::Active && track.path.ends_with(part.Name())) return true;
    return false;
}

bool HasButton(const Object& object) {
    return FindButton(object) ||
           std::ranges::any_of(object.Children(), [](const Object* child) { return HasButton(*child); });
}

// A button calls something, or is a part that the code behind the layout listens to, and may show later.
void LookForButton(const Object& part) {
    if (const Caller* button = FindButton(part); button && button->calls.empty())
        platform::LogError("{}: this button calls nothing", part.Way());
    if (!part.IsActiveSelf() && HasButton(part) && !IsShownByClip(part))
        platform::LogError("{}: nobody ever sees this button, as it isn't active", part.Way());
}

}  // namespace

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
    const auto isTakenBeside = [this](const Object& child) {  // by another view on this object
        for (const auto& component : GetObject().Components())
            if (const auto* other = dynamic_cast<const View*>(component.get()))
                for (const AnyPart* part = other->parts; part; part = part->next)
                    if (part->name == child.Name()) return true;
        return false;
    };
    for (Object* child : object.Children()) {
        bool isPart = false;
        for (AnyPart* part = parts; part; part = part->next) {
            if (part->name != child->Name()) continue;
            isPart = true;
            if (++part->found == 1) part->isTaken = part->Take(*child);
        }
        if (View* view = child->Find<View>()) {
            view->Created();
        } else {
            if (!isPart && platform::StrictReading::IsOn() && !isTakenBeside(*child)) LookForButton(*child);
            TakePartsBelow(*child);
        }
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

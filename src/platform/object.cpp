/*
 * Keeps the tree of objects, with the components and the place of each. An object hangs either in
 * its parent's list or among the roots of the shared World, which is told through Refresh when an
 * object is made, moved to another parent, switched or destroyed. Places are stored relative to
 * the parent, and those in the world are worked out at each call by climbing the tree.
 */
#include "platform/object.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

#include "platform/parent_changes.h"
#include "platform/tween_step.h"
#include "platform/world.h"

namespace platform {
namespace {

// Below a mirrored object, things turn the other way.
double SeenBelow(const Object& parent, double turn) { return parent.ToWorld().Determinant() < 0 ? -turn : turn; }

}  // namespace

Object& Object::Make(std::string name, Object* parent) {
    auto* object = new Object(std::move(name));  // the world frees it
    // Comes before Siblings(), which picks the list by the parent.
    object->parent = parent;
    object->Siblings().push_back(object);
    World::Shared().Refresh(*object);
    return *object;
}

const std::vector<Object*>& Object::Roots() { return World::Shared().roots; }

// Marks this object alone; those below it learn of it in IsDestroyed, which climbs the parents. A
// second call does nothing, so the object is condemned once.
void Object::Destroy() {
    if (isDestroyed) return;
    isDestroyed = true;
    World::Shared().condemned.push_back(this);
    World::Shared().Refresh(*this);
    DropTweensOf(*this);
}

bool Object::IsDestroyed() const { return isDestroyed || (parent && parent->IsDestroyed()); }

void Object::StayAcrossScenes() {
    SetParent(nullptr, Keep::World);
    stays = true;
}

// The component learns its object before the world gets to see it. After the move only
// components.back() still leads to it.
void Object::Attach(std::unique_ptr<Component> component) {
    component->componentState.object = this;
    components.push_back(std::move(component));
    World::Shared().Attach(*components.back());
}

std::vector<Object*>& Object::Siblings() const { return parent ? parent->children : World::Shared().roots; }

// Looks at direct children only. One that is destroyed but still in the list is passed over, so a
// new one of the same name is found.
Object* Object::Child(std::string_view childName) const {
    for (Object* child : children)
        if (child->name == childName && !child->isDestroyed) return child;
    return nullptr;
}

void* Object::Find(void* (*as)(Component&)) const {
    for (const auto& component : components)
        if (void* found = as(*component)) return found;
    return nullptr;
}

// The object itself is searched even when inactive. A child that is left out hides everything
// below it too.
void* Object::FindBelow(void* (*as)(Component&), bool alsoInactive) const {
    if (void* found = Find(as)) return found;
    for (const Object* child : children)
        if (!child->isDestroyed && (alsoInactive || child->IsActiveSelf()))
            if (void* found = child->FindBelow(as, alsoInactive)) return found;
    return nullptr;
}

std::string Object::Way() const { return parent ? parent->Way() + "/" + name : name; }

Event<const Object&>& ParentChangesAhead() {
    static Event<const Object&> event;
    return event;
}

void Object::SetParent(Object* newParent, Keep keep) {
    if (isDestroyed || newParent == parent) return;
    // A loop in the tree would let the methods that climb the parents run without end.
    for (const Object* above = newParent; above; above = above->parent)
        if (above == this) throw std::logic_error("an object can't be put below itself: " + name);
    ParentChangesAhead().Raise(*this);
    // Taken while the old parent still counts, as ToWorld climbs through it. Likewise the object
    // must leave its old list before parent changes, for Siblings() would then give the new one.
    const Affine world = ToWorld();
    std::erase(Siblings(), this);
    parent = newParent;
    Siblings().push_back(this);
    ++World::Shared().treeEdition;
    if (keep == Keep::World) TakePlace(world);
    World::Shared().Refresh(*this);
}

// Below a parent that is squeezed flat nothing can keep its place in the world, so the object's own values stay.
void Object::TakePlace(const Affine& world) {
    const Affine above = parent ? parent->ToWorld() : Affine();
    if (above.Determinant() == 0) return;
    // What the object must have of its own, so that the parent's transform on top of it gives
    // world again. Slant is lost, as an angle and two scales can't hold it.
    const Affine local = above.Inverse().Apply(world);
    const double side = scale.x < 0 ? -1 : 1;  // a mirrored one stays mirrored along the same axis
    // With scale.x below zero, an x axis of (-2, 0) and a determinant of -2 give width -2, angle 0
    // and height 1.
    const double width = side * local.x.Length();
    position = local.origin;
    if (width == 0) return;
    angle = std::atan2(side * local.x.y, side * local.x.x) * 180 / std::numbers::pi;
    scale = {width, local.Determinant() / width};
}

std::size_t Object::PlaceAmongSiblings() const {
    return static_cast<std::size_t>(std::ranges::find(Siblings(), this) - Siblings().begin());
}

void Object::SetPlaceAmongSiblings(std::size_t place) {
    std::vector<Object*>& siblings = Siblings();
    std::erase(siblings, this);
    // The object is already out of the list, so place is where it ends up: A moved to 1 in A B C
    // gives B A C. Larger places, such as Last, mean the end.
    siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(std::min(place, siblings.size())), this);
    ++World::Shared().treeEdition;
}

void Object::SetActive(bool active) {
    isActive = active;
    World::Shared().Refresh(*this);
}

Affine Object::ToWorld() const {
    const Affine local = Affine::Of(position, angle, scale);
    return parent ? parent->ToWorld().Apply(local) : local;
}

Vector2 Object::ToWorld(Vector2 local) const { return ToWorld().Apply(local); }
Vector2 Object::ToLocal(Vector2 world) const { return ToWorld().Inverse().Apply(world); }

// The position is already in the parent's space, so the object's own angle and scale have no part
// in it.
Vector2 Object::WorldPosition() const { return parent ? parent->ToWorld(position) : position; }
void Object::SetWorldPosition(Vector2 world) { position = parent ? parent->ToLocal(world) : world; }

// Below a mirrored parent at 30 degrees, an own angle of 10 is seen as 20. SetWorldAngle(20) goes
// back the same way: 20 - 30 is -10, turned to 10.
double Object::WorldAngle() const { return parent ? parent->WorldAngle() + SeenBelow(*parent, angle) : angle; }
void Object::SetWorldAngle(double degrees) {
    angle = parent ? SeenBelow(*parent, degrees - parent->WorldAngle()) : degrees;
}

}  // namespace platform

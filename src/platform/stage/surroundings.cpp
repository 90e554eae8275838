/*
 * Keeps a list of the enabled canvases, groups and masks, and works out what they mean for an
 * object by walking from it up through its parents. Join and Leave must keep bits in step with the
 * list, since a clear bit skips the search.
 */
#include "platform/stage/surroundings.h"

#include <algorithm>
#include <cstdint>
#include <vector>

#include "platform/stage/canvas.h"
#include "platform/stage/group.h"
#include "platform/stage/mask.h"

namespace stage {
namespace {

struct Known {
    const Object* object;
    Surrounding* surrounding;
    Canvas* canvas;
    Group* group;
    Mask* mask;
};
std::vector<Known> known;

// Most objects have none of these. One bit of a hash tells them apart without a search.
std::uint64_t bits = 0;
// The top six bits of the product give a number from 0 to 63. Objects may share a bit, so a set
// one only says that a search is worthwhile.
std::uint64_t BitOf(const Object* object) {
    return std::uint64_t{1} << ((reinterpret_cast<std::uintptr_t>(object) * 0x9E3779B97F4A7C15u) >> 58);
}

// Called from the object outwards, so the first mask stays and the last canvas wins. Tints
// multiply: two groups with an alpha of 0.5 give 0.25. The loop goes on after a match, as one
// object can have several entries.
void Add(Surroundings& surroundings, const Object* object) {
    for (const Known& entry : known) {
        if (entry.object != object) continue;
        if (entry.canvas) surroundings.canvas = entry.canvas;
        if (entry.mask && !surroundings.mask) surroundings.mask = entry.mask;
        if (!entry.group) continue;
        surroundings.takesTouch &= entry.group->TakesTouch();
        Color color = entry.group->GetColor();
        surroundings.tint = {surroundings.tint.r * color.r, surroundings.tint.g * color.g,
                             surroundings.tint.b * color.b, surroundings.tint.a * color.a};
    }
}

}  // namespace

void Surrounding::Join() { Surroundings::Join(*this); }
void Surrounding::Leave() { Surroundings::Leave(*this); }

void Surroundings::Join(Surrounding& surrounding) {
    // Joining twice must not leave two entries, or a group's colour would count twice.
    Leave(surrounding);
    known.push_back({&surrounding.GetObject(), &surrounding, dynamic_cast<Canvas*>(&surrounding),
                     dynamic_cast<Group*>(&surrounding), dynamic_cast<Mask*>(&surrounding)});
    bits |= BitOf(known.back().object);
}

void Surroundings::Leave(Surrounding& surrounding) {
    if (std::erase_if(known, [&](const Known& entry) { return entry.surrounding == &surrounding; }) == 0) return;
    // Rebuilt from the rest, since another object may share the bit.
    bits = 0;
    for (const Known& entry : known) bits |= BitOf(entry.object);
}

std::vector<const Mask*> Surroundings::MasksOf(const Object& object) {
    std::vector<const Mask*> masks;
    for (const auto* at = &object; at; at = at->Parent()) {
        if (!(bits & BitOf(at))) continue;
        for (const Known& entry : known)
            if (entry.object == at && entry.mask) masks.push_back(entry.mask);
    }
    std::reverse(masks.begin(), masks.end());
    return masks;
}

double Surroundings::SpriteScale(const Object& object) { return Of(object).canvas ? Canvas::SpriteScale : 1; }

Surroundings Surroundings::Of(const Object& object, const Object* root) {
    Surroundings found;
    found.isBelowRoot = !root;
    found.place = Affine::Of(object.Position(), object.Angle(), object.Scale());
    for (const auto* at = &object; at;) {
        if (bits & BitOf(at)) Add(found, at);
        // The walk goes on above the root, so what hangs there still counts.
        if (at == root) found.isBelowRoot = true;
        at = at->Parent();
        if (at) found.place = Affine::Of(at->Position(), at->Angle(), at->Scale()).Apply(found.place);
    }
    return found;
}

}  // namespace stage

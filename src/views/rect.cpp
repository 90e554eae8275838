/*
 * Works out sizes and places for the objects below each active root that has a canvas, before a
 * frame is drawn or when LayOut is called. A pass runs from the top down: LayOutOne looks for the
 * next rectangle, Fit sizes and places it, and its Inside is what its children hang on. A Stack
 * repeats this with Measure and Arrange, as its size comes from its children and their boxes come
 * from its size. Objects are moved by differences from the last pass, so an offset that a tween
 * has added stays.
 */
#include "views/rect.h"

#include <algorithm>
#include <utility>

#include "platform/frame_loop.h"
#include "platform/pool.h"
#include "platform/stage/canvas.h"
#include "platform/stage/mask.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"

namespace views {
namespace {

const platform::Subscription onDraw =
    platform::FrameLoop::At(platform::FramePhase::BeforeDraw).Subscribe([] { LayOut(); });

// Parts beyond 0 and 1 give points outside. In a box from -100 to 100 across, 0.25 gives -50.
Vector2 PointIn(const Box& box, Vector2 part) {
    return {box.left + part.x * box.Width(), box.bottom + part.y * box.Height()};
}

// An object without a rectangle passes on that of the one above.
void LayOutOne(Object& object, const Box& around) {
    // Its own flag is enough, as the walk comes down from an active root through active objects.
    if (!object.IsActiveSelf()) return;
    if (auto* rect = object.Find<Rect>()) return rect->LayOut(around);
    for (Object* child : object.Children()) LayOutOne(*child, around);
}

// Where in its text an object stands.
Vector2 OriginOf(const stage::TextStyle& style) {
    // An alignment of 0, 1 or 2 gives 0, 0.5 or 1 across; upwards it is turned round, so that 0 is
    // the top edge.
    return {static_cast<int>(style.alignX) / 2.0, 1 - static_cast<int>(style.alignY) / 2.0};
}

// The object's place is 0 in this box: a size of 100 by 40 with its origin at {0, 1} reaches from
// 0 to 100 and from -40 to 0.
Box BoxAround(Vector2 size, Vector2 origin) {
    return {-origin.x * size.x, -origin.y * size.y, (1 - origin.x) * size.x, (1 - origin.y) * size.y};
}

// What an object takes up without a rectangle.
Box BoxOf(const Object& object) {
    if (const auto* text = object.Find<stage::TextView>()) return BoxAround(text->Size(), OriginOf(text->Style()));
    if (const auto* picture = object.Find<stage::SpriteView>()) return BoxAround(picture->Size(), {0.5, 0.5});
    return {};
}

Box Shifted(const Box& box, Vector2 by) {
    return {box.left + by.x, box.bottom + by.y, box.right + by.x, box.top + by.y};
}

}  // namespace

void LayOut() {
    for (Object* root : Object::Roots())
        if (const auto* canvas = root->IsActive() ? root->Find<stage::Canvas>() : nullptr) {
            const Vector2 half = canvas->Size() / 2;
            for (Object* child : root->Children()) LayOutOne(*child, {-half.x, -half.y, half.x, half.y});
        }
}

void Rect::LayOut(const Box& around) {
    Fit(around);
    for (Object* child : GetObject().Children()) LayOutOne(*child, Inside());
}

Box Rect::Inside() const { return BoxAround(fitted, origin); }

void Rect::Fit(const Box& around) {
    Object& object = GetObject();
    // An object handed out again is placed afresh, as the difference from its former place means
    // nothing now.
    if (const unsigned now = platform::Pool::HandOut(object); now != handOut) handOut = now, isPlaced = false;
    // Picture, text and origin are looked up just here, so a later change of sprite or alignment
    // isn't seen until the object is placed afresh.
    if (!isPlaced) FindWhatItShows();

    const Vector2 given{fillWidth ? around.Width() - 2 * *fillWidth : size.x,
                        fillHeight ? around.Height() - 2 * *fillHeight : size.y};
    // The text has to be broken before OwnSize asks how large it is.
    if (text && given != lastGiven) BreakText(given);
    // Stretch reads this, so it is set before.
    lastGiven = given;
    Vector2 next = given;
    if (given.x == 0 || given.y == 0) {
        const Vector2 own = OwnSize(given);
        next = {given.x == 0 ? own.x : given.x, given.y == 0 ? own.y : given.y};
    }
    if (next != fitted) Stretch(next);

    // A side that fills hangs by its middle, whatever the anchor says: 20 on each side of 300
    // leaves 260 in the centre.
    const Vector2 hung{fillWidth ? 0.5 : anchor.x, fillHeight ? 0.5 : anchor.y};
    const Vector2 own = pivot.value_or(hung);
    // From the point that hangs to where the object stands: with a width of 100, a pivot at 0 and
    // the origin at 0.5, the object is 50 to the right of the anchor's point.
    const Vector2 there = PointIn(around, hung) + Vector2{(origin.x - own.x) * next.x, (origin.y - own.y) * next.y};
    // The first time, the position it came with counts as an offset from there. Later it moves by
    // the change alone: from 100 to 120 is 20 more, wherever a tween has it.
    object.SetPosition(object.Position() + (isPlaced ? there - place : there));
    place = there;
    isPlaced = true;
}

void Rect::FindWhatItShows() {
    text = GetObject().Find<stage::TextView>();
    picture = GetObject().Find<stage::SpriteView>();
    if (text)
        origin = OriginOf(text->Style());
    else if (const stage::Sprite* shown = picture ? picture->GetSprite() : nullptr)
        origin = {-shown->bounds.left / shown->Size().x, -shown->bounds.bottom / shown->Size().y};
}

void Rect::BreakText(Vector2 given) {
    stage::TextStyle style = text->Style();
    style.wrapWidth = given.x;
    style.fitHeight = given.y;
    text->SetStyle(style);
}

Vector2 Rect::OwnSize(Vector2 given) const {
    if (text) return text->Size();
    if (!picture || !picture->GetSprite()) return {};
    const Vector2 own = picture->GetSprite()->Size() * stage::Canvas::SpriteScale;
    // One given side scales the other: a picture of 200 by 100 with a width of 50 becomes 50 by
    // 25.
    return own * (given.x != 0 ? given.x / own.x : given.y != 0 ? given.y / own.y : 1);
}

void Rect::Stretch(Vector2 next) {
    fitted = next;
    // Rect's own version is named, since a Stack's would give the size of its content instead.
    if (picture && lastGiven == Vector2{} && next == Rect::OwnSize({})) return picture->SetSize({});  // its own size
    if (picture) picture->SetSize(next);
    if (auto* mask = GetObject().Find<stage::Mask>()) mask->SetBox(Inside());
    if (auto* target = GetObject().Find<stage::PointerTarget>()) target->SetBox(Inside());
}

void Stack::LayOut(const Box& around) {
    constexpr int MostPasses = 6;  // usually one; more when sizes have changed that hang on each other
    int passes = 0;
    // New content means another Fit before anything is arranged; new boxes mean that the children
    // must be laid out in them. After the sixth pass the rest waits for the next layout.
    do Fit(around);
    while ((Measure() || Arrange()) && ++passes < MostPasses);
}

// Keeps slots in the order of the children, taking a slot along when its child has changed places.
// The reference holds until the next call, which may insert or erase.
Stack::Slot& Stack::SlotOf(Object& child, std::size_t index) {
    const unsigned turn = platform::Pool::HandOut(child);
    // The hand-out counts too: a pooled object that comes back must not inherit how far it was
    // moved before.
    const auto isIts = [&](const Slot& slot) { return slot.object.Get() == &child && slot.handOut == turn; };
    if (index < slots.size() && isIts(slots[index])) return slots[index];
    Slot slot;
    slot.object = child;
    slot.handOut = turn;
    slot.box = Inside();
    if (const auto known = std::ranges::find_if(slots, isIts); known != slots.end()) {
        slot = *known;
        slots.erase(known);
    }
    return *slots.insert(slots.begin() + static_cast<std::ptrdiff_t>(std::min(index, slots.size())), slot);
}

bool Stack::Measure() {
    const std::vector<Object*>& children = GetObject().Children();
    double breadth = 0;
    length = filling = 0;
    int count = 0;
    for (std::size_t i = 0; i < children.size(); ++i) {
        // Inactive children get a slot as well, so that Arrange can use one index for both lists.
        Slot& slot = SlotOf(*children[i], i);
        if (!children[i]->IsActiveSelf()) continue;
        bool fillsBreadth = false;
        if (auto* rect = children[i]->Find<Rect>()) {
            rect->LayOut(slot.box);
            slot.taken = rect->Inside();
            slot.fillsLength = (way == Way::Right ? rect->fillWidth : rect->fillHeight).has_value();
            fillsBreadth = (way == Way::Right ? rect->fillHeight : rect->fillWidth).has_value();
        } else {
            // The stack has moved this child by `moved`, so the box goes back by as much for the
            // rectangles below it.
            LayOutOne(*children[i], Shifted(slot.box, -slot.moved));
            slot.taken = BoxOf(*children[i]);
        }
        ++count;
        if (slot.fillsLength)
            ++filling;
        else
            length += way == Way::Right ? slot.taken.Width() : slot.taken.Height();
        // One that fills the breadth takes it from the stack; counted here, it would keep the
        // stack from shrinking.
        if (!fillsBreadth) breadth = std::max(breadth, way == Way::Right ? slot.taken.Height() : slot.taken.Width());
    }
    // Slots of children that are gone have been pushed behind the others, and are cut off here.
    slots.resize(children.size());
    length += gap * std::max(0, count - 1);
    const Vector2 now = (way == Way::Right ? Vector2{length, breadth} : Vector2{breadth, length}) + margin * 2;
    return std::exchange(content, now) != now;
}

bool Stack::Arrange() {
    Box inside = Inside();
    inside = {inside.left + margin.x, inside.bottom + margin.y, inside.right - margin.x, inside.top - margin.y};
    const double left = (way == Way::Right ? inside.Width() : inside.Height()) - length;
    // Without any that fill, the children are centred: 300 inside and a length of 200 start at 50.
    // With two that fill, each takes 50 of the 100 left.
    double at = filling ? 0 : left / 2;
    bool hasChanged = false;
    for (std::size_t i = 0; i < slots.size(); ++i) {
        Object& child = *GetObject().Children()[i];
        Slot& slot = slots[i];
        if (!child.IsActiveSelf()) continue;
        const double own = slot.fillsLength    ? std::max(0.0, left / filling)
                           : way == Way::Right ? slot.taken.Width()
                                               : slot.taken.Height();
        // A column counts down from the top, as y grows upwards.
        const Box box = way == Way::Right ? Box{inside.left + at, inside.bottom, inside.left + at + own, inside.top}
                                          : Box{inside.left, inside.top - at - own, inside.right, inside.top - at};
        at += own + gap;
        hasChanged |= std::exchange(slot.box, box) != box;
        // Its rectangle places it in the next pass, from the box just stored.
        if (child.Find<Rect>()) continue;
        const Vector2 moved = box.Middle() - slot.taken.Middle();
        // The former move is taken back as the new one is added, so the child's own offset stays:
        // from 50 to 70 it goes 20.
        child.SetPosition(child.Position() + moved - slot.moved);
        slot.moved = moved;
    }
    return hasChanged;
}

}  // namespace views

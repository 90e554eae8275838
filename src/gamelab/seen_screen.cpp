/*
 * Takes a snapshot of what the screen shows. The constructor lays out the views, walks the active
 * objects and sorts controls, texts and bars into windows, leaving out what is transparent, masked
 * or off the screen. Boxes go from an object's own space to the world and, without a canvas,
 * through a camera to pixels. Has() and Find() search this snapshot, but Find() and PressPoint()
 * also follow the target pointers to live objects, so a snapshot must not be used after those
 * objects are gone.
 */
#include "gamelab/seen_screen.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "meta/room/items/room_item_params.h"
#include "meta/room/picker/select_room_element_variant.h"
#include "meta/room/picker/ui_iteration_button.h"
#include "platform/class_name.h"
#include "platform/stage/camera.h"
#include "platform/stage/cameras.h"
#include "platform/stage/canvas.h"
#include "platform/stage/mask.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/surroundings.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"
#include "views/rect.h"
#include "views/slider.h"

namespace gamelab {
namespace {

using platform::Affine;
using stage::Box;
using stage::Object;
using stage::PointerTarget;
using stage::PointerTargets;
using stage::Surroundings;
using stage::TextView;
using stage::Vector2;

Box Around(const Box& box, const Affine& place) {
    // The box starts inside out, so the first corner sets all four sides. A turned box grows to
    // its upright bounds: a unit square turned by 45 degrees comes out about 1.41 wide.
    Box around{HUGE_VAL, HUGE_VAL, -HUGE_VAL, -HUGE_VAL};
    for (const Vector2 corner : {Vector2{box.left, box.bottom}, Vector2{box.right, box.bottom},
                                 Vector2{box.left, box.top}, Vector2{box.right, box.top}}) {
        const Vector2 at = place.Apply(corner);
        around = {std::min(around.left, at.x), std::min(around.bottom, at.y), std::max(around.right, at.x),
                  std::max(around.top, at.y)};
    }
    return around;
}

// What a thing takes up, in the world.
std::optional<Box> PlaceOf(const Object& object) {
    // The first source that fits wins: the area for presses, the layout rectangle, the text, then
    // the picture. A target whose box is all zeros is passed over.
    const auto* target = object.Find<PointerTarget>();
    if (target && target->GetBox() != Box{}) return Around(target->GetBox(), object.ToWorld());
    if (const auto* rect = object.Find<views::Rect>()) return Around(rect->Inside(), object.ToWorld());
    if (const auto* text = object.Find<TextView>()) return Around(text->Bounds(), object.ToWorld());
    const auto* picture = object.Find<stage::SpriteView>();
    if (!picture || !picture->GetSprite()) return std::nullopt;
    return Around(picture->GetSprite()->bounds, picture->PictureToWorld());
}

// What a thing takes up on the screen; none when it is invisible or lies outside.
std::optional<Box> BoxOf(const Object& object) {
    constexpr float Invisible = 0.01F;
    const Surroundings around = Surroundings::Of(object);
    std::optional<Box> box = PlaceOf(object);
    if (!box || around.tint.a < Invisible) return std::nullopt;
    const auto masks = Surroundings::MasksOf(object);
    // Only the middle counts: a thing whose middle is masked is left out even if an edge still
    // shows.
    if (!std::ranges::all_of(masks, [&](const stage::Mask* mask) { return mask->Shows(box->Middle()); }))
        return std::nullopt;
    // Below a canvas the world box already serves as screen pixels. Anything else needs a camera,
    // and the first one whose root is unset or above the object is used; without one the thing
    // isn't seen.
    if (!around.canvas) {
        const auto cameras = stage::Cameras::On();
        const auto sees = [&](const stage::Camera* camera) {
            return !camera->Root() || Surroundings::Of(object, camera->Root()).isBelowRoot;
        };
        const auto camera = std::ranges::find_if(cameras, sees);
        if (camera == cameras.end()) return std::nullopt;
        const Vector2 from = (*camera)->ToScreen({box->left, box->bottom});
        const Vector2 to = (*camera)->ToScreen({box->right, box->top});
        box = {from.x, from.y, to.x, to.y};
    }
    const Vector2 screen = stage::Screen::Size();
    // Partly on the screen is enough, and the box isn't trimmed: one from -50 to 10 stays so,
    // which is why PressPoint() checks its points again.
    const bool isOnScreen = box->right > 0 && box->top > 0 && box->left < screen.x && box->bottom < screen.y;
    return isOnScreen ? box : std::nullopt;
}

template <typename Visit>
void ForEachSeen(Object& object, const Visit& visit) {
    // An inactive or destroyed object hides everything below it as well.
    if (!object.IsActive() || object.IsDestroyed()) return;
    visit(object);
    for (Object* child : object.Children()) ForEachSeen(*child, visit);
}

std::string TextsBelow(Object& object) {
    std::string all;
    ForEachSeen(object, [&](const Object& part) {
        const auto* text = part.Find<TextView>();
        if (text && !text->Text().empty()) all += (all.empty() ? "" : " ") + text->Text();
    });
    return all;
}

std::string CallsOf(const Object& object) {
    std::string called;
    // With several callers on one object the last one counts.
    for (const auto& component : object.Components())
        if (const auto* caller = dynamic_cast<const views::Caller*>(component.get())) called = caller->calls;
    if (called.empty() || called.find('.') != called.npos) return called;
    // A name without a class gets that of the nearest view, from the object upwards, that knows
    // the operation: "Close" within a view of class Shop becomes "Shop.Close". If none does, the
    // bare name is returned.
    for (const Object* at = &object; at; at = at->Parent())
        for (const auto& component : at->Components())
            if (const auto* view = dynamic_cast<const views::View*>(component.get()); view && view->Find(called))
                return platform::ClassName(typeid(*view)) + "." + called;
    return called;
}

bool IsCut(const Object& object, const TextView& text) {
    constexpr double Tolerance = 1, SmallestPart = 0.5;
    const auto layout = stage::TextLayout::Of(text.Text(), text.Style());
    // Letters laid out at 20 when the style asks for 48 count as cut, since 20 is below 24.
    if (!layout.pieces.empty() && layout.pieces.front().size < text.Style().size * SmallestPart) return true;
    const auto* rect = object.Find<views::Rect>();
    // A rectangle of no width sets no limit. Height isn't compared.
    return rect && rect->Size().x > 0 && layout.size.x > rect->Size().x + Tolerance;
}

void ReadInto(SeenWindow& window, Object& object) {
    auto* target = object.Find<PointerTarget>();
    const auto* text = object.Find<TextView>();
    const bool isControl = target && target->IsOn();
    const bool isText = text && !text->Text().empty();
    const auto* fill = object.Name().ends_with("Fill") ? object.Find<stage::SpriteView>() : nullptr;
    // One object may be control, text and bar at once and then goes into several lists; one that
    // is none of them leaves before the costlier search for its box.
    if (!isControl && !isText && !fill) return;
    const std::optional<Box> box = BoxOf(object);
    if (!box) return;
    if (isText) window.texts.push_back({NameOf(object), text->Text(), *box, IsCut(object, *text)});
    if (fill) window.bars.push_back({NameOf(object), *box, fill->GetFill()});
    if (!isControl) return;
    SeenControl control{target, NameOf(object), CallsOf(object), TextsBelow(object), *box, {}};
    // A slider from 10 to 30 that stands at 15 gives 0.25.
    if (const auto* slider = object.Find<views::Slider>())
        control.value = (slider->Value() - slider->least) / (slider->most - slider->least);
    window.controls.push_back(std::move(control));
}

// A popup is a window of its own, wherever it lies.
void ReadWindow(Object& top, std::vector<SeenWindow>& windows) {
    // The window is kept by index, not by reference, because a popup found further down adds to
    // the same vector and may move its elements.
    const std::size_t own = windows.size();
    windows.push_back({.name = NameOf(top), .controls = {}, .texts = {}, .bars = {}});
    const auto read = [&](const auto& again, Object& object) -> void {
        if (!object.IsActive() || object.IsDestroyed()) return;
        // The popup takes its whole branch along, so nothing in it is listed twice. The comparison
        // with top keeps a popup that is itself the top from starting its own window without end.
        if (&object != &top && object.Find<ui::BasePopup>()) return ReadWindow(object, windows);
        ReadInto(windows[own], object);
        for (Object* child : object.Children()) again(again, *child);
    };
    read(read, top);
}

// Left before right, and higher rows before lower ones.
auto ReadingOrder(const SeenControl& control) {
    constexpr double RowHeight = 40;
    // Heights grow upwards, so the row is negated. Middles at 100 and 130 both round to row 3 and
    // are ordered from the left; one at 90 falls into row 2 and comes later. The rows are fixed
    // bands, so 99 and 101 are in different ones.
    return std::pair(-std::lround(control.box.Middle().y / RowHeight), control.box.Middle().x);
}

std::string NameAmongMany(const Object& object) {
    if (const auto* item = object.Find<meta::RoomItemParams>()) return platform::NameOf(item->type);
    if (const auto* button = object.Find<meta::UIIterationButton>()) return platform::NameOf(button->type) + " button";
    if (object.Find<meta::SelectRoomElementVariant>()) return "variant " + std::to_string(object.PlaceAmongSiblings());
    return "";
}

bool IsBelow(const Object& object, const Object& above) {
    for (const Object* at = &object; at; at = at->Parent())
        if (at == &above) return true;
    return false;
}

}  // namespace

std::string NameOf(const Object& object) {
    // The nearest special name upwards wins, so a plain part of a room item goes by the item's
    // name. Without one the object's own name is used.
    for (const Object* at = &object; at; at = at->Parent())
        if (const std::string name = NameAmongMany(*at); !name.empty()) return name;
    return object.Name();
}

Vector2 OnScreen(Vector2 point) {
    const Vector2 size = stage::Screen::Size();
    // The last pixel is one less than the size: on a screen 1920 wide, 2000 becomes 1919.
    return {std::clamp(point.x, 0.0, size.x - 1), std::clamp(point.y, 0.0, size.y - 1)};
}

SeenScreen::SeenScreen() {
    // Layout comes first, since the boxes read below depend on it.
    views::LayOut();
    std::vector<stage::Canvas*> canvases;
    for (Object* root : Object::Roots()) {
        if (!root->IsActive() || root->IsDestroyed()) continue;
        if (auto* canvas = root->Find<stage::Canvas>())
            canvases.push_back(canvas);
        else
            ReadWindow(*root, windows);
    }
    // Roots without a canvas are already in the list and so lie at the back. The stable sort keeps
    // canvases of equal order as the roots had them, and each active child of a canvas becomes a
    // window.
    std::ranges::stable_sort(canvases, {}, &stage::Canvas::Order);
    for (const stage::Canvas* canvas : canvases)
        for (Object* child : canvas->GetObject().Children())
            if (child->IsActive() && !child->IsDestroyed()) ReadWindow(*child, windows);
    // Bars alone don't keep a window.
    std::erase_if(windows, [](const SeenWindow& window) { return window.controls.empty() && window.texts.empty(); });
}

bool SeenScreen::Has(const std::string& name) const {
    return std::ranges::any_of(windows, [&](const SeenWindow& window) {
        // Names must match exactly, and an operation needs its class in front where CallsOf()
        // found one. Bars aren't searched.
        return window.name == name || std::ranges::count(window.texts, name, &SeenText::name) > 0 ||
               std::ranges::any_of(window.controls, [&](const SeenControl& control) {
                   return control.name == name || control.calls == name;
               });
    });
}

std::vector<SeenControl> SeenScreen::Find(const std::string& name) const {
    std::vector<SeenControl> found;
    const auto collect = [&](const auto& isWanted) {
        for (const SeenWindow& window : windows)
            std::ranges::copy_if(window.controls, std::back_inserter(found), isWanted);
    };
    collect([&](const SeenControl& control) { return control.name == name || control.calls == name; });
    // Parents are tried only when no control matched directly, and by their plain object names,
    // not by what NameOf() makes of them.
    if (found.empty())
        collect([&](const SeenControl& control) {
            for (const Object* at = control.target->GetObject().Parent(); at; at = at->Parent())
                if (at->Name() == name) return true;
            return false;
        });
    std::ranges::stable_sort(found, {}, ReadingOrder);
    return found;
}

std::optional<Vector2> SeenControl::PressPoint() const {
    // The middle is tried first, then points towards the edges, so a partly covered control can
    // still be pressed. In a box from 100 to 200 the order across is 150, 130, 170, 110, 190,
    // repeated for each of five heights.
    constexpr double Parts[]{0.5, 0.3, 0.7, 0.1, 0.9};
    for (const double up : Parts)
        for (const double right : Parts) {
            const Vector2 point{box.left + box.Width() * right, box.bottom + box.Height() * up};
            if (OnScreen(point) != point) continue;
            const PointerTarget* taker = PointerTargets::TopAt(point);
            if (taker &&
                (taker == target || (target->TakesPresses() && IsBelow(taker->GetObject(), target->GetObject()))))
                return point;
        }
    return std::nullopt;
}

}  // namespace gamelab

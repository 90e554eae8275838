/*
 * A press on the field makes the list from its template directly under the topmost object's
 * canvas, gives its column one object per option, fits the panel beside the field and scrolls to
 * the chosen option. A press on the list closes it; one on an option closes it too and, if the
 * choice is new, tells listeners and calls the operation. The subscriptions in onOptions belong to
 * the open list and end with it in Close.
 */
#include "views/drop_down.h"

#include <algorithm>

#include "platform/asked_names.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/texts.h"
#include "platform/templates.h"
#include "views/scroll.h"
#include "views/widget_sounds.h"

namespace views {
namespace {

void Show(stage::TextView& label, const std::string& option) {
    stage::Texts::Find(option) ? label.SetKey(option) : label.SetText(option);
}

// Below the field when the list fits there, else where there is more room. What has no room on either side is scrolled.
void Place(Rect& panel, const Rect& options, const Rect& field, const stage::Canvas& canvas) {
    const Box box = field.Inside();
    const Vector2 screen = canvas.Size();
    // Turns a height on the field into a share of the canvas, whose middle is 0.5, so that it can
    // serve as the panel's anchor. On a canvas 1000 high, 200 above the middle gives 0.7, which
    // leaves 300 above it.
    const auto edgeAt = [&](double edge) {
        const Vector2 point = canvas.GetObject().ToLocal(field.GetObject().ToWorld({box.Middle().x, edge}));
        return Vector2{0.5 + point.x / screen.x, 0.5 + point.y / screen.y};
    };
    const Vector2 top = edgeAt(box.top), bottom = edgeAt(box.bottom);
    const double above = (1 - top.y) * screen.y, below = bottom.y * screen.y;
    LayOut();
    // What the panel needs around the part in which the options scroll. With a rim of 20, ten
    // options of 50 want 520; with 300 below and 450 above, the panel opens upward, 450 high.
    const double rim = panel.Size().y - options.GetObject().Parent()->Find<Rect>()->Size().y;
    const double wanted = options.Size().y + rim;
    const bool hangsBelow = wanted <= below || below >= above;
    panel.size = {box.Width(), std::min(wanted, hangsBelow ? below : above)};
    panel.anchor = hangsBelow ? bottom : top;
    panel.pivot = {0.5, hangsBelow ? 1.0 : 0.0};
    LayOut();
}

}  // namespace

void DropDown::Made() {
    onClick = GetObject().Add<stage::PointerTarget>().Clicked.Subscribe([this] { Open(); });
    Choose(chosen);
}

void DropDown::Choose(int index) {
    chosen = index;
    // A negative index becomes a huge one here, so it shows an empty text just like one past the
    // end.
    const auto place = static_cast<std::size_t>(index);
    if (label) Show(*label, place < options.size() ? options[place] : "");
}

void DropDown::Open() {
    const Object* top = &GetObject();
    while (top->Parent()) top = top->Parent();
    const auto& canvas = *top->Find<stage::Canvas>();
    WidgetSounds()("button-press"_sound);
    list = platform::Templates::Make(listTemplate, &canvas.GetObject());
    onOptions.push_back(list->Add<stage::PointerTarget>().Clicked.Subscribe([this] { Close(); }));
    auto& scroll = *list->FindBelow<Scroll>();
    Object& column = *scroll.GetObject().Child("Options");
    for (std::size_t i = 0; i < options.size(); ++i) {
        Object& option = platform::Templates::Make(optionTemplate, &column);
        Show(*option.FindBelow<stage::TextView>(), options[i]);
        onOptions.push_back(
            option.Find<stage::PointerTarget>()->Clicked.Subscribe([this, i] { Pick(static_cast<int>(i)); }));
    }
    Place(*list->Child("Panel")->Find<Rect>(), *column.Find<Rect>(), *field, canvas);
    // At least 1, so that a single option doesn't divide by zero. Of seven options, index 3
    // scrolls to 3/6, half the length.
    const double last = std::max<double>(static_cast<double>(options.size()) - 1, 1);
    scroll.GoTo(scroll.Length() * chosen / last);  // where the chosen one is seen
}

void DropDown::Close() {
    onOptions.clear();
    if (list) list->Destroy();
    list = {};
}

void DropDown::Pick(int index) {
    // The list goes first, so listeners run with it closed, and picking the chosen option again
    // does nothing more.
    Close();
    if (index == chosen) return;
    Choose(index);
    with = static_cast<double>(index);
    Changed.Raise(index);
    Call(GetObject());
}

}  // namespace views

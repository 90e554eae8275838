#include "views/drop_down.h"

#include "platform/asked_names.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer_target.h"
#include "views/widget_sounds.h"
#include "platform/stage/texts.h"
#include "platform/templates.h"

namespace views {
namespace {

void Show(stage::TextView& label, const std::string& option) {
    stage::Texts::Find(option) ? label.SetKey(option) : label.SetText(option);
}

// Below the field; above it where there is no room below.
void Place(Object& options, const Rect& field, const stage::Canvas& canvas) {
    const Box box = field.Inside();
    auto& rect = *options.Find<Rect>();
    const auto hang = [&](double edge, double pivot) {
        const Vector2 point = canvas.GetObject().ToLocal(field.GetObject().ToWorld({box.Middle().x, edge}));
        rect.anchor = {0.5 + point.x / canvas.Size().x, 0.5 + point.y / canvas.Size().y};
        rect.pivot = {0.5, pivot};
        LayOut();
    };
    rect.size.x = box.Width();
    hang(box.bottom, 1);
    if (options.Position().y + rect.Inside().bottom < -canvas.Size().y / 2) hang(box.top, 0);
}

}  // namespace

void DropDown::Made() {
    onClick = GetObject().Add<stage::PointerTarget>().Clicked.Subscribe([this] { Open(); });
    Choose(chosen);
}

void DropDown::Choose(int index) {
    chosen = index;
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
    Object& column = *list->Child("Options");
    for (std::size_t i = 0; i < options.size(); ++i) {
        Object& option = platform::Templates::Make(optionTemplate, &column);
        Show(*option.FindBelow<stage::TextView>(), options[i]);
        onOptions.push_back(
            option.Find<stage::PointerTarget>()->Clicked.Subscribe([this, i] { Pick(static_cast<int>(i)); }));
    }
    Place(column, *field, canvas);
}

void DropDown::Close() {
    onOptions.clear();
    if (list) list->Destroy();
    list = {};
}

void DropDown::Pick(int index) {
    Close();
    if (index == chosen) return;
    Choose(index);
    with = static_cast<double>(index);
    Changed.Raise(index);
    Call(GetObject());
}

}  // namespace views

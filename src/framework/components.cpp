/*
 * Tells templates how to build and fill two widgets. AddWidgets registers each one with the words
 * a template may use on it, and a word's handler turns its JSON value into the widget's fields.
 * Templates can use the two only once AddWidgets has run.
 */
#include "framework/components.h"

#include "framework/elements/animated_button.h"
#include "platform/templates.h"
#include "views/template_words.h"

using namespace framework;
using platform::JsonMember;
using platform::TemplateWord;

template <>
constexpr auto platform::JsonMembers<AnimatedButton> =
    std::tuple{JsonMember{"clickDelay", &AnimatedButton::clickDelay}};

namespace {

// Relies on Fail not to return: for an unknown name, the line after it would read an empty
// optional.
DraggableButtonType KindOfButton(const platform::JsonValue& value, std::string_view name) {
    const auto named = platform::MemberNamed<DraggableButtonType>(name);
    if (!named) value.Fail("there is no such kind of button");
    return *named;
}

constexpr TemplateWord<AnimatedButton> ElementWords[]{
    {"drags", [](auto& button, auto& value) { button.draggableType = KindOfButton(value, value.Text()); }}};

constexpr TemplateWord<UiManager> ThresholdWords[]{
    {"thresholds", [](auto& manager, auto& value) {
         for (std::size_t i = 0; i < value.MemberCount(); ++i) {
             const platform::JsonValue threshold = value.MemberAt(i);
             // Adds to the thresholds that the manager already has. The key names the kind of
             // button, and the number must be whole, from 0 to 1000.
             manager.thresholds.push_back(
                 {KindOfButton(threshold, threshold.Key()), static_cast<int>(threshold.Whole(0, 1000))});
         }
     }}};

// The game's widgets have an AnimatedButton, too, so templates know this one as ClipButton.
class ClipButton : public AnimatedButton {};

}  // namespace

void framework::AddWidgets() {
    using platform::ComponentTypes;
    ComponentTypes::Add<ClipButton>(views::CallerWords, ElementWords);
    ComponentTypes::Add<UiManager>(ThresholdWords);
}

/*
 * Tells the template reader which widgets exist and how their JSON is read into them. Plain values
 * are listed as JsonMembers, a key beside a pointer to the field. Whatever needs a check, a
 * conversion or a setter is a TemplateWord with a small function of its own. AddWidgets then
 * registers each type together with its words. A bad name is reported through Fail on the value
 * that holds it, while the template is being read.
 */
#include "meta/widgets/components.h"

#include "meta/widgets/elements/animated_button.h"
#include "meta/widgets/input/animated_button.h"
#include "meta/widgets/input/canvas_group.h"
#include "meta/widgets/input/clickable_sprite.h"
#include "meta/widgets/input/custom_scroll_rect.h"
#include "meta/widgets/input/draggable_element.h"
#include "meta/widgets/popups/popup_words.h"
#include "meta/widgets/popups/ui_controller.h"
#include "meta/widgets/screens/scene_camera.h"
#include "meta/widgets/screens/scene_canvas.h"
#include "meta/widgets/screens/transition.h"
#include "meta/widgets/texts/animated_progressbar.h"
#include "meta/widgets/texts/text_sizer.h"
#include "meta/widgets/utilities/canvas_event_listener.h"
#include "meta/widgets/utilities/game_event.h"
#include "meta/widgets/utilities/progress_bar.h"
#include "meta/widgets/utilities/rect_transform_listener.h"
#include "meta/widgets/utilities/ui_effect.h"
#include "platform/stage/sounds.h"
#include "platform/templates.h"
#include "views/template_words.h"

using namespace meta;
using platform::JsonMember;
using platform::TemplateWord;

// ---- What is a plain value

template <>
constexpr auto platform::JsonMembers<AnimatedButton> = std::tuple{
    JsonMember{"clickOnRelease", &AnimatedButton::clickOnRelease},
    JsonMember{"playsSound", &AnimatedButton::needToPlayClickSound},
    JsonMember{"idle", &AnimatedButton::playIdleAnimation},
    JsonMember{"idlePart", &AnimatedButton::idlePart},
};

// The button from elements, not the one of the same name directly in meta; each has its own table.
template <>
constexpr auto platform::JsonMembers<elements::AnimatedButton> =
    std::tuple{JsonMember{"clickDelay", &elements::AnimatedButton::clickDelay}};

// The key is what templates write and the pointer is what the code uses, so a field can be renamed
// without touching the templates. The smoothness isn't here because it goes through a setter, in
// DragWords.
template <>
constexpr auto platform::JsonMembers<DraggableElement> = std::tuple{
    JsonMember{"horizontal", &DraggableElement::Horizontal},
    JsonMember{"vertical", &DraggableElement::Vertical},
    JsonMember{"fromPivot", &DraggableElement::fromPivot},
};

template <>
constexpr auto platform::JsonMembers<ClickableSprite> =
    std::tuple{JsonMember{"clickThreshold", &ClickableSprite::clickThreshold}};

template <>
constexpr auto platform::JsonMembers<CustomScrollRect> = std::tuple{
    JsonMember{"sideways", &CustomScrollRect::isSideways},
    JsonMember{"velocityMultiplier", &CustomScrollRect::velocityMultiplier},
};

// Key and field differ in name here: "item" fills itemTemplate.
template <>
constexpr auto platform::JsonMembers<ContextMenuController> =
    std::tuple{JsonMember{"item", &ContextMenuController::itemTemplate}};

template <>
constexpr auto platform::JsonMembers<CommonTransition> = std::tuple{
    JsonMember{"show", &CommonTransition::showAnimationName},
    JsonMember{"hide", &CommonTransition::hideAnimationName},
};

template <>
constexpr auto platform::JsonMembers<SceneCanvas> = std::tuple{JsonMember{"order", &SceneCanvas::order}};

template <>
constexpr auto platform::JsonMembers<SceneCamera> = std::tuple{JsonMember{"halfHeight", &SceneCamera::halfHeight}};

template <>
constexpr auto platform::JsonMembers<AnimatedProgressbar> = std::tuple{
    JsonMember{"speed", &AnimatedProgressbar::speed},
    JsonMember{"period", &AnimatedProgressbar::period},
};

template <>
constexpr auto platform::JsonMembers<ProgressBar> = std::tuple{JsonMember{"amount", &ProgressBar::Amount}};

// Only the flag is a plain value; the sizes and axes need converting and are read by SizerWords.
template <>
constexpr auto platform::JsonMembers<TextSizer> = std::tuple{JsonMember{"resizesText", &TextSizer::ResizeTextObject}};

// These tables stand above AddWidgets because a template specialization must be declared before
// the first use that would instantiate it.
template <>
constexpr auto platform::JsonMembers<GameEventListener> = std::tuple{JsonMember{"event", &GameEventListener::Event}};

namespace {

// ---- What is more than that

constexpr TemplateWord<ClickableElement> ClickWords[]{{"sound", [](auto& element, auto& value) {
                                                           // The name is checked against the known sounds while
                                                           // the template is read, not when the element is
                                                           // clicked.
                                                           element.clickSoundName =
                                                               views::Known(value, "sound", stage::Sounds::Has);
                                                       }}};

// The name comes apart from the value because it may be the value's text, as for "drags", or its
// key, as for "thresholds". The value itself serves to report the failure. The last line relies on
// Fail not returning, since an empty result must not be dereferenced.
elements::DraggableButtonType KindOfButton(const platform::JsonValue& value, std::string_view name) {
    const auto named = platform::MemberNamed<elements::DraggableButtonType>(name);
    if (!named) value.Fail("there is no such kind of button");
    return *named;
}

constexpr TemplateWord<elements::AnimatedButton> ElementWords[]{
    {"drags", [](auto& button, auto& value) { button.draggableType = KindOfButton(value, value.Text()); }}};

constexpr TemplateWord<elements::UiManager> ThresholdWords[]{
    {"thresholds", [](auto& manager, auto& value) {
         // An object whose keys are kinds of button and whose values are whole numbers from 0 to
         // 1000. Each member is appended to what the manager already holds, in the order of the
         // template.
         for (std::size_t i = 0; i < value.MemberCount(); ++i) {
             const platform::JsonValue threshold = value.MemberAt(i);
             manager.thresholds.push_back(
                 {KindOfButton(threshold, threshold.Key()), static_cast<int>(threshold.Whole(0, 1000))});
         }
     }}};

// A word rather than a plain member, since the number has to pass through SetSmoothDrag.
constexpr TemplateWord<DraggableElement> DragWords[]{
    {"smooth", [](auto& element, auto& value) { element.SetSmoothDrag(value.Number()); }}};

// Both go through the group's setters instead of being written into fields.
constexpr TemplateWord<CanvasGroup> GroupWords[]{
    {"interactable", [](auto& group, auto& value) { group.SetInteractable(value.Bool()); }},
    {"ignoresParents", [](auto& group, auto& value) { group.SetIgnoresParentGroups(value.Bool()); }}};

// The three sizes are pairs, read into the sizer's vectors by views::Pair.
constexpr TemplateWord<TextSizer> SizerWords[]{
    {"padding", [](auto& sizer, auto& value) { sizer.Padding = views::Pair(value); }},
    {"least", [](auto& sizer, auto& value) { sizer.MinSize = views::Pair(value); }},
    {"most", [](auto& sizer, auto& value) { sizer.MaxSize = views::Pair(value); }},
    {"axes", [](auto& sizer, auto& value) {
         // The text has to match a name of the Mode enumeration; the failure lists the accepted
         // ones.
         const auto named = platform::MemberNamed<TextSizer::Mode>(value.Text());
         if (!named) value.Fail("None, Horizontal, Vertical or Both");
         sizer.ControlAxes = *named;
     }}};

// Checks every entry of the named collection, so a missing template is reported when the host is
// read and not when the overlay is first wanted. The templates of the overlays must therefore be
// known before that of their host. What is returned points at the collection itself, which has to
// outlive the host.
const OverlayCollection* CollectionIn(const platform::JsonValue& value) {
    const OverlayCollection& collection = OverlayCollection::Named(value.Text());
    for (const auto& [name, view] : collection.entries)
        if (!platform::Templates::Has(view)) value.Fail("its " + name + " has no template " + view);
    return &collection;
}

// The host's three collections are separate, and each word fills one of them. A word left out
// leaves its pointer as the class set it.
constexpr TemplateWord<UIController> HostWords[]{
    {"popups", [](auto& host, auto& value) { host.PopupCollection = CollectionIn(value); }},
    {"tooltips", [](auto& host, auto& value) { host.TooltipCollection = CollectionIn(value); }},
    {"dialogs", [](auto& host, auto& value) { host.DialogStyles = CollectionIn(value); }}};

// Two classes have the same name; templates know this one by what it is used for.
class ClipButton : public elements::AnimatedButton {};

}  // namespace

// A new widget has to be added here, with its word lists. Lists are shared where types take the
// same words, so a change to one reaches every type that names it.
void meta::AddWidgets() {
    using platform::ComponentTypes;
    ComponentTypes::Add<CanvasGroup>(GroupWords);
    ComponentTypes::Add<AnimatedButton>(views::TargetWords, views::CallerWords, ClickWords);
    // Registered under the derived type, so that its name doesn't clash with the AnimatedButton
    // above. ElementWords is written for the base class and serves here as well.
    ComponentTypes::Add<ClipButton>(views::CallerWords, ElementWords);
    ComponentTypes::Add<SwipeableElement>(views::TargetWords);
    ComponentTypes::Add<DraggableElement>(views::TargetWords, DragWords);
    ComponentTypes::Add<ClickableSprite>(views::TargetWords);
    ComponentTypes::Add<elements::UiManager>(ThresholdWords);
    ComponentTypes::Add<CustomScrollRect>();

    ComponentTypes::Add<UIController>(HostWords);
    // Popups and dialogs take the same two lists; tooltips and context menus take only what
    // concerns the shade.
    ComponentTypes::Add<PopupController>(ShadedWords, PopupWords);
    ComponentTypes::Add<DialogController>(ShadedWords, PopupWords);
    ComponentTypes::Add<TooltipController>(ShadedWords);
    ComponentTypes::Add<ContextMenuController>(ShadedWords);
    ComponentTypes::Add<ContextMenuItem>();

    ComponentTypes::Add<TextSizer>(SizerWords);
    ComponentTypes::Add<GameEventListener>(views::CallerWords);
    // None of these has words of its own, so one call adds them all; the plain values of some are
    // in the tables above.
    ComponentTypes::Add<SceneCamera, SceneCanvas, CommonTransition, NoAnimationTransition, AnimatedProgressbar,
                        ProgressBar, RectTransformListener, CanvasEventListener, UIEffect, UIParticleDestroyer>();
}

/*
 * Says what a template may set on each widget and makes the widgets known to the template system.
 * Values that go straight into a field are listed as JsonMembers, a key with a pointer to the
 * member. Those that need a check, a conversion or a setter have a word with a small function
 * instead. AddWidgets joins the two by registering each type with its tables of words. The keys
 * are what templates contain, so a field can be renamed freely, but a key can't without changing
 * the templates.
 */
#include "ui/components.h"

#include "platform/stage/sounds.h"
#include "platform/templates.h"
#include "ui/popups/popup_words.h"
#include "ui/popups/ui_controller.h"
#include "ui/widgets/input/animated_button.h"
#include "ui/widgets/input/canvas_group.h"
#include "ui/widgets/input/clickable_sprite.h"
#include "ui/widgets/input/custom_scroll_rect.h"
#include "ui/widgets/input/draggable_element.h"
#include "ui/widgets/screens/scene_camera.h"
#include "ui/widgets/screens/scene_canvas.h"
#include "ui/widgets/screens/transition.h"
#include "ui/widgets/texts/animated_progressbar.h"
#include "ui/widgets/texts/text_sizer.h"
#include "ui/widgets/utilities/canvas_event_listener.h"
#include "ui/widgets/utilities/game_event.h"
#include "ui/widgets/utilities/progress_bar.h"
#include "ui/widgets/utilities/rect_transform_listener.h"
#include "ui/widgets/utilities/ui_effect.h"
#include "views/template_words.h"

using namespace ui;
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

// The key "smooth" is missing here because it has to go through SetSmoothDrag; it stands in
// DragWords. A specialisation like this must come before the first use of JsonMembers for its
// type, which is why they all stand above AddWidgets.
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

// Only the plain switch is here. The sizes and axes of the sizer need converting, and are in
// SizerWords.
template <>
constexpr auto platform::JsonMembers<TextSizer> = std::tuple{JsonMember{"resizesText", &TextSizer::ResizeTextObject}};

template <>
constexpr auto platform::JsonMembers<GameEventListener> = std::tuple{JsonMember{"event", &GameEventListener::Event}};

namespace {

// ---- What is more than that

constexpr TemplateWord<ClickableElement> ClickWords[]{{"sound", [](auto& element, auto& value) {
                                                           // Stored by way of Known, with Sounds::Has as the
                                                           // test, so that a misspelt sound can be noticed when
                                                           // the template is read and not first at a click.
                                                           element.clickSoundName =
                                                               views::Known(value, "sound", stage::Sounds::Has);
                                                       }}};

constexpr TemplateWord<DraggableElement> DragWords[]{
    {"smooth", [](auto& element, auto& value) { element.SetSmoothDrag(value.Number()); }}};

// Both go through setters rather than into fields, so the group itself can react to the change.
constexpr TemplateWord<CanvasGroup> GroupWords[]{
    {"interactable", [](auto& group, auto& value) { group.SetInteractable(value.Bool()); }},
    {"ignoresParents", [](auto& group, auto& value) { group.SetIgnoresParentGroups(value.Bool()); }}};

constexpr TemplateWord<TextSizer> SizerWords[]{
    {"padding", [](auto& sizer, auto& value) { sizer.Padding = views::Pair(value); }},
    {"least", [](auto& sizer, auto& value) { sizer.MinSize = views::Pair(value); }},
    {"most", [](auto& sizer, auto& value) { sizer.MaxSize = views::Pair(value); }},
    {"axes", [](auto& sizer, auto& value) {
         const auto named = platform::MemberNamed<TextSizer::Mode>(value.Text());
         // The next line dereferences the result, so this relies on Fail not returning. The
         // message lists the accepted names and has to follow the enum when a mode is added.
         if (!named) value.Fail("None, Horizontal, Vertical or Both");
         sizer.ControlAxes = *named;
     }}};

// Finds a collection by its name and checks that each view in it has a template, so a missing one
// shows up when the host is read and not when the popup is opened. The templates of these views
// must therefore be known before a host that names the collection. The host gets a pointer and no
// copy, so the collection has to outlive it.
const OverlayCollection* CollectionIn(const platform::JsonValue& value) {
    const OverlayCollection& collection = OverlayCollection::Named(value.Text());
    for (const auto& [name, view] : collection.entries)
        if (!platform::Templates::Has(view)) value.Fail("its " + name + " has no template " + view);
    return &collection;
}

// The three words share one check and differ only in the pointer they set, so a new sort of
// overlay needs a word here and a member in UIController.
constexpr TemplateWord<UIController> HostWords[]{
    {"popups", [](auto& host, auto& value) { host.PopupCollection = CollectionIn(value); }},
    {"tooltips", [](auto& host, auto& value) { host.TooltipCollection = CollectionIn(value); }},
    {"dialogs", [](auto& host, auto& value) { host.DialogStyles = CollectionIn(value); }}};

}  // namespace

// A widget that isn't added here has no entry from this function, even if it has JsonMembers
// above. The tables passed along are constants of the namespace and last as long as the program,
// so they may be referred to at any later time.
void ui::AddWidgets() {
    using platform::ComponentTypes;
    ComponentTypes::Add<CanvasGroup>(GroupWords);
    // ClickWords is written for ClickableElement, but only the button gets it: "sound" isn't a
    // word of the other clickable widgets below.
    ComponentTypes::Add<AnimatedButton>(views::TargetWords, views::CallerWords, ClickWords);
    ComponentTypes::Add<SwipeableElement>(views::TargetWords);
    ComponentTypes::Add<DraggableElement>(views::TargetWords, DragWords);
    ComponentTypes::Add<ClickableSprite>(views::TargetWords);
    ComponentTypes::Add<CustomScrollRect>();

    ComponentTypes::Add<UIController>(HostWords);
    // The four kinds of overlay share ShadedWords; PopupWords goes only to popups and dialogs, so
    // its words don't work for tooltips and context menus.
    ComponentTypes::Add<PopupController>(ShadedWords, PopupWords);
    ComponentTypes::Add<DialogController>(ShadedWords, PopupWords);
    ComponentTypes::Add<TooltipController>(ShadedWords);
    ComponentTypes::Add<ContextMenuController>(ShadedWords);
    ComponentTypes::Add<ContextMenuItem>();

    ComponentTypes::Add<TextSizer>(SizerWords);
    ComponentTypes::Add<GameEventListener>(views::CallerWords);
    // These types need no words of their own. Their settings, where they have some, are the plain
    // members listed above, so they can be added together.
    ComponentTypes::Add<SceneCamera, SceneCanvas, CommonTransition, NoAnimationTransition, AnimatedProgressbar,
                        ProgressBar, RectTransformListener, CanvasEventListener, UIEffect, UIParticleDestroyer>();
}

/*
 * Goes through a made tree of objects and logs an error for each text, button or window in it that
 * a player couldn't use. Covered buttons are looked for first, while only the parts the layout
 * shows are active; then everything is activated and laid out again, so that the other checks
 * reach hidden parts too. The checks hand nothing to each other and work on the tree alone, but
 * they rely on the layout having just been worked out. Buttons are measured in units of the
 * canvas, texts in units of the object that holds them.
 */
#include "views/layout_check.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/log.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_layout.h"
#include "platform/stage/text_view.h"
#include "platform/stage/texts.h"
#include "views/button.h"
#include "views/caller.h"
#include "views/rect.h"
#include "views/scroll.h"
#include "views/view.h"

namespace views {
namespace {

using platform::LogError;

template <typename Visit>
void ForEach(Object& object, const Visit& visit) {
    visit(object);
    for (Object* child : object.Children()) ForEach(*child, visit);
}

// A text must fit into the nearest rectangle with a set width, its own or one above, without getting too small to read.
void MeasureTexts(const Object& object, double room) {
    // The room is passed by value, so what an object changes about it holds for that object and
    // those below it, not for its siblings.
    constexpr double SmallestPart = 0.5, Tolerance = 0.5;
    if (const auto* rect = object.Find<Rect>()) {
        const double width = rect->Size().x;
        // A width that is set or filled becomes the new room without being compared with the old
        // one. Any other rectangle must itself fit into the room so far, and leaves it as it is.
        if (rect->size.x != 0 || rect->fillWidth)
            room = width;
        else if (width > room + Tolerance)
            LogError("{}: it is {:.0f} wide, its place {:.0f}", object.Way(), width, room);
    }
    if (const auto* text = object.Find<stage::TextView>(); text && !text->Text().empty()) {
        // An underscore alone may be part of the words, so it counts only if the whole text is
        // also a known key.
        if (text->Text().find('_') != std::string::npos && stage::Texts::Find(text->Text()))
            LogError("{}: players would see {}; a key stands behind \"text\"", object.Way(), text->Text());
        if (text->Text().find("{0}") != std::string::npos)
            LogError("{}: players would see {{0}} in \"{}\"", object.Way(), text->Text());
        const auto layout = stage::TextLayout::Of(text->Text(), text->Style());
        // The first piece stands for the whole text: 18 in a style of 40 is 0.45 and is reported
        // as 45 %. A text without pieces counts as not shrunk.
        const double part = layout.pieces.empty() ? 1 : layout.pieces.front().size / text->Style().size;
        if (layout.size.x > room + Tolerance)
            LogError("{}: \"{}\" is {:.0f} wide, its place {:.0f}", object.Way(), text->Text(), layout.size.x, room);
        else if (part < SmallestPart)
            LogError("{}: \"{}\" shrinks to {:.0f} % to fit its place", object.Way(), text->Text(), part * 100);
    }
    // What scrolls sideways may be of any width, so there is no limit below it until a rectangle
    // sets one again.
    if (const auto* scroll = object.Find<Scroll>(); scroll && scroll->isSideways) room = HUGE_VAL;
    // The room is carried over into the child's units: 300 is 600 for a child at scale 0.5. The
    // lower bound keeps a scale of 0 from dividing by zero; such a child has practically endless
    // room.
    for (const Object* child : object.Children())
        MeasureTexts(*child, room / std::max(std::abs(child->Scale().x), 1e-9));
}

// A button, a slider or the like.
bool AnswersFingers(const Object& object) { return object.Find<Caller>() && object.Find<stage::PointerTarget>(); }

// Where a finger presses it; the whole text or picture when it has no box.
stage::Box AreaOf(const Object& button) {
    // Call this only after AnswersFingers, as the target is used without a look whether it is
    // there.
    const stage::Box box = button.Find<stage::PointerTarget>()->GetBox();
    if (box != stage::Box()) return box;
    if (const auto* text = button.Find<stage::TextView>()) return text->Bounds();
    const auto* picture = button.Find<stage::SpriteView>();
    // With neither text nor picture the area is a single point, which LookForButton then reports
    // as too small.
    const Vector2 half = picture ? picture->Size() / 2 : Vector2();
    return {-half.x, -half.y, half.x, half.y};
}

// A button that lies wholly beside the screen, or is smaller than a finger's tip, is never pressed.
void LookForButton(const Object& object, const stage::Canvas& canvas) {
    constexpr double Smallest = 10;
    if (!AnswersFingers(object)) return;
    const stage::Box box = AreaOf(object);
    const Vector2 least = object.ToWorld({box.left, box.bottom}), most = object.ToWorld({box.right, box.top});
    // The length of one canvas unit in the world on each axis; the subtraction takes out where the
    // canvas stands. A side 5 long in the world, at 0.01 a unit, is 500.
    const Vector2 unit = canvas.GetObject().ToWorld({1, 1}) - canvas.GetObject().ToWorld({});
    // Sides are measured as distances between corners, so a turned or mirrored button still has
    // its true width and height.
    const double width = (object.ToWorld({box.right, box.bottom}) - least).Length() / unit.x;
    const double height = (object.ToWorld({box.left, box.top}) - least).Length() / unit.y;
    if (std::min(width, height) < Smallest)
        LogError("{}: no finger hits this button, as its box is {:.3g} x {:.3g}", object.Way(), width, height);
    // Inside a scroll a button may well start beside the screen, so only its size is checked.
    for (const Object* above = object.Parent(); above; above = above->Parent())
        if (above->Find<Scroll>()) return;
    const Vector2 half = canvas.Size() * 0.5;
    const Vector2 lower = canvas.GetObject().ToWorld(half * -1), upper = canvas.GetObject().ToWorld(half);
    // In a mirrored button the corner called least can lie right of or above the other, so both
    // are compared on each side. One that is partly on the screen passes.
    if (std::max(least.x, most.x) < lower.x || std::min(least.x, most.x) > upper.x ||
        std::max(least.y, most.y) < lower.y || std::min(least.y, most.y) > upper.y)
        LogError("{}: this button lies beside the screen", object.Way());
}

bool IsBelow(const Object& object, const Object& above) {
    // The object itself counts as below, so a target on the root of the layout can be a cover too.
    for (const Object* at = &object; at; at = at->Parent())
        if (at == &above) return true;
    return false;
}

// Whatever lies over a button takes its presses. Of buttons that are shown by turns at one place, only one is active
// in the layout. A button that is still to be scrolled into sight is left out.
void LookForCover(const Object& made, const Object& button) {
    // Up to 25 points are tried, the middle first, and a single one where the button gets the
    // press is enough.
    constexpr double Parts[]{0.5, 0.3, 0.7, 0.1, 0.9};
    if (!button.IsActive() || !AnswersFingers(button)) return;
    const stage::Box box = AreaOf(button);
    const Object* cover = nullptr;
    for (const double up : Parts)
        for (const double right : Parts) {
            const Vector2 at = button.ToWorld({box.left + box.Width() * right, box.bottom + box.Height() * up});
            // Points where the target can't be hit prove nothing. If that goes for all of them, no
            // cover is found and nothing is logged.
            if (!stage::PointerTargets::IsOver(*button.Find<stage::PointerTarget>(), at)) continue;
            // The first taker from this layout decides, and others on the stage are passed over. A
            // target inside the button that comes before it counts as a cover as well.
            for (const stage::PointerTarget* taker : stage::PointerTargets::AllAt(at)) {
                const Object& taking = taker->GetObject();
                if (!IsBelow(taking, made)) continue;
                if (&taking == &button) return;
                cover = &taking;
                break;
            }
        }
    if (cover) LogError("{}: nobody can press this button, as {} lies over it", button.Way(), cover->Name());
}

// What windows call when somebody leaves them. The last two are for "Win Popup" and "Pre Lose Popup", over a level.
constexpr std::string_view Leaving[]{"Hide",
                                     "HideAnim",
                                     "HideWindow",
                                     "OnHideClicked",
                                     "OnCloseClicked",
                                     "OnCancel",
                                     "OnBottomCloseClicked",
                                     "OnCloseMetaClicked",
                                     "OnClaimClicked",
                                     "OnRestoreClicked",
                                     "OnOkClicked",
                                     "SkipDialog",
                                     "Continue",
                                     "Exit"};

// Behind a window nothing can be touched, so it needs something that leads on.
void LookForWayOut(Object& made) {
    constexpr std::size_t OverLevels = 2;
    const View* window = made.Find<View>();
    if (!window) return;
    std::vector<std::string_view> calls;
    bool isHeard = false;  // the window's own code listens to a button that calls nothing
    ForEach(made, [&](const Object& part) {
        const Caller* button = FindButton(part);
        if (!button) return;
        // Keeps what follows the class: "Shop.Hide" gives "Hide". Without a dot, npos + 1 wraps to
        // 0 and the whole name stays. A button that calls nothing adds an empty name, so an empty
        // list means that there is no button at all.
        calls.push_back(std::string_view(button->calls).substr(button->calls.find('.') + 1));
        // The nearest view at or above the button owns it. The search ends at the window at the
        // latest, since that was found to have a view.
        const Object* owner = &part;
        while (!owner->Find<View>()) owner = owner->Parent();
        isHeard |= button->calls.empty() && owner == &made;
    });
    const Object* shade = made.Child("Blocker");
    const bool isShaded = shade && shade->Find<stage::SpriteView>();
    if (isShaded && calls.empty()) LogError("{}: nobody gets out of this window, as it has no button", made.Way());
    // Without a shade only the last two names are asked for, and a layout that has neither of them
    // passes silently.
    const std::span<const std::string_view> ways = isShaded ? Leaving : std::span(Leaving).last(OverLevels);
    const auto isCalled = [&](std::string_view way) { return std::ranges::count(calls, way) > 0; };
    if (calls.empty() || isHeard || std::ranges::any_of(ways, isCalled)) return;
    // From here on there are buttons, but none that leads out. If the window itself knows a way,
    // the error names that one.
    const auto own = std::ranges::find_if(ways, [&](std::string_view way) { return window->Find(way); });
    if (own != ways.end())
        LogError("{}: nobody gets out of this window, as no button of it calls {}", made.Way(), *own);
    else if (isShaded)
        LogError("{}: it calls nothing that closes windows; a new word for that belongs into layout_check.cpp",
                 made.Way());
}

}  // namespace

void LookAtLayout(Object& made, const stage::Canvas& screen) {
    LayOut();
    // This has to come before everything is activated, or buttons that are shown by turns would
    // cover each other.
    ForEach(made, [&](const Object& part) { LookForCover(made, part); });
    ForEach(made, [](Object& part) { part.SetActive(true); });
    LayOut();
    LookForWayOut(made);
    MeasureTexts(made, screen.Size().x);
    ForEach(made, [&](const Object& part) { LookForButton(part, screen); });
}

}  // namespace views

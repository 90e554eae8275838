/*
 * Describes the views handed out by the board's pool as JSON, for someone who can't look at the
 * screen. LiveViews goes through the pool and has Describe put together each entry: the square,
 * the place, the alpha, the drawing order and the parts. Most of these come from walks over the
 * tree of objects, down through ForEachObject or up through the parents. The walks tell a view
 * from a mere part by its hand-out number, which decides where one view ends and a carried one
 * begins. Nothing is kept between calls. CanBeSeen, OrderOf and Rounded also serve the diary.
 */
#include "board_watch/live_views.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>

#include "board_view/cells/base_cell_view.h"
#include "board_view/cells/m3_wall_view.h"
#include "board_view/clip_player/element_animator.h"
#include "board_view/match3_pool.h"
#include "platform/class_name.h"
#include "platform/stage/clip.h"
#include "platform/stage/clip_player.h"
#include "platform/stage/particles.h"
#include "platform/stage/surroundings.h"
#include "platform/stage/text_view.h"

namespace board_watch {
namespace {

using platform::Object;
using platform::Vector2;

// A part inside a view has the number 0, since it was not handed out by itself.
bool IsViewOfItsOwn(const Object& object) { return platform::Pool::HandOut(object) != 0; }

// Begins with the object itself, so the nearest view wins; null if there is none up to the root.
template <typename View>
const View* FindAbove(const Object& object) {
    for (const Object* above = &object; above; above = above->Parent())
        if (const auto* view = above->Find<View>()) return view;
    return nullptr;
}

// Calls the deed with all objects of a view, and with those of the views that it carries when asked for.
template <typename Deed>
void ForEachObject(const Object& view, bool withCarried, const Deed& deed) {
    deed(view);
    // A carried view is left out with everything below it, not just its own object. Parents come
    // before their children, which LayerOf relies on.
    for (const Object* child : view.Children())
        if (withCarried || !IsViewOfItsOwn(*child)) ForEachObject(*child, withCarried, deed);
}

// A sprite view without a sprite, an empty text or a cloud without particles paints nothing,
// though it may be active and visible. Other kinds of drawn things count as having content.
bool HasContent(const stage::Drawn& drawn) {
    if (const auto* sprite = dynamic_cast<const stage::SpriteView*>(&drawn)) return sprite->GetSprite() != nullptr;
    if (const auto* text = dynamic_cast<const stage::TextView*>(&drawn)) return !text->Text().empty();
    if (const auto* cloud = dynamic_cast<const stage::Particles*>(&drawn)) return cloud->Count() > 0;
    return true;
}

double AlphaOf(const Object& object) {
    const auto* drawn = object.Find<stage::Drawn>();
    if (!drawn || !drawn->IsActive() || !drawn->IsVisible() || !HasContent(*drawn)) return 0;
    const stage::Surroundings around = stage::Surroundings::Of(object);
    const auto* tinted = object.Find<platform::Tinted>();
    // A scale of 0 along either axis makes the determinant 0: the object is squeezed to a line or
    // a point and can't be seen, whatever its alpha.
    const bool isFlat = std::abs(around.place.Determinant()) < 1e-9;
    // The tint of the surroundings and the object's own colour multiply: 0.5 and 0.5 give 0.25.
    return isFlat ? 0 : around.tint.a * (tinted ? tinted->GetColor().a : 1);
}

double HighestAlpha(const Object& view, bool withCarried) {
    double highest = 0;
    ForEachObject(view, withCarried, [&](const Object& object) { highest = std::max(highest, AlphaOf(object)); });
    return highest;
}

// The square of the piece, or the one that a background, a cover, a wall or a belt lies on.
std::optional<engine::Position> SquareOf(const Object& view, const engine::Board& board) {
    // A piece is asked for the position in its data, which holds even while its view is drawn
    // elsewhere on its way. The other views have to be located by where they lie.
    if (const auto* composite = FindAbove<board_view::M3ElementView>(view); composite && composite->ElemData())
        return composite->ElemData()->GetPosition();
    const Object* onSquare = nullptr;
    if (const auto* cell = FindAbove<board_view::BaseCellView>(view))
        onSquare = &cell->GetObject();
    else if (view.Find<board_view::M3ElementView>() || view.Find<board_view::M3BaseView>() ||
             view.Find<board_view::M3WallView>())
        onSquare = &view;
    // Views that fit none of these cases, such as effects, have no square, and Describe then
    // leaves out r and c.
    if (!onSquare) return {};
    constexpr Vector2 OffTheEdge{0.3, -0.3};  // a wall lies on the upper or the left edge of its square
    return board.TransformPointToGrid(onSquare->ToWorld(OffTheEdge));
}

Json PlaceOf(const Object& object) {
    struct Turned {
        double angle = 0;
        Vector2 scale{1, 1};
    } reached, onBoard;
    // Sums up angles and scales on the way to the root, but keeps the sums only at handed-out
    // objects, so the last one kept is that of the outermost view. A part of scale 0.5 in a view
    // of scale 2 under a root of scale 100 gives 1, not 100. With no such object on the way, the
    // angle stays 0 and the scale 1.
    for (const Object* above = &object; above; above = above->Parent()) {
        reached.angle += above->Angle();
        reached.scale = {reached.scale.x * above->Scale().x, reached.scale.y * above->Scale().y};
        if (IsViewOfItsOwn(*above)) onBoard = reached;
    }
    // Unlike the angle and the scale, the position includes everything above the board too.
    const Vector2 place = object.WorldPosition();
    return {{"x", Rounded(place.x)},
            {"y", Rounded(place.y)},
            {"angle", Rounded(std::remainder(onBoard.angle, 360))},
            {"sx", Rounded(onBoard.scale.x)},
            {"sy", Rounded(onBoard.scale.y)}};
}

// A clip player knows its state; an element animator is asked clip by clip, and the first one
// playing counts. The result is empty if none plays or the mixer is of another kind.
std::string StateOf(const stage::ClipMixer& mixer) {
    if (const auto* player = dynamic_cast<const stage::ClipPlayer*>(&mixer)) return player->CurrentState();
    if (const auto* animator = dynamic_cast<const board_view::ElementAnimator*>(&mixer))
        for (const stage::Clip* clip : mixer.Clips())
            if (animator->IsStatePlaying(clip->name)) return clip->name;
    return {};
}

Json DescribePart(const Object& object, bool isRoot) {
    Json part{{"name", isRoot ? "animator" : object.Name()}};
    const auto* drawn = object.Find<stage::Drawn>();
    if (const auto* sprite = object.Find<stage::SpriteView>())
        part["sprite"] = sprite->GetSprite() ? sprite->GetSprite()->name : "";
    if (const auto* sheet = object.Find<stage::SheetAnimator>())
        part["clip"] = sheet->CurrentClip() ? sheet->CurrentClip()->name : "";
    if (const auto* mixer = object.Find<stage::ClipMixer>()) part["state"] = StateOf(*mixer);
    if (const auto* text = object.Find<stage::TextView>()) part["text"] = text->Text();
    // For a drawn part this means that it really shows, so an alpha of 0 makes it false; any other
    // part reports only its own switch.
    part["active"] = drawn ? AlphaOf(object) > 0 : object.IsActive();
    part.update(PlaceOf(object));
    if (const auto* tinted = object.Find<platform::Tinted>()) {
        const stage::Color color = tinted->GetColor();
        part["color"] = {Rounded(color.r), Rounded(color.g), Rounded(color.b), Rounded(color.a)};
    }
    if (drawn) part["order"] = drawn->Order();
    return part;
}

Json DescribeParts(const Object& view) {
    Json parts = Json::array();
    // Carried views are left out here because they have entries of their own in the list. The root
    // is a part only if it is animated or drawn itself, while each object below it is listed.
    ForEachObject(view, false, [&](const Object& object) {
        const bool isRoot = &object == &view;
        if (!isRoot || object.Find<stage::Animator>() || object.Find<stage::Drawn>())
            parts.push_back(DescribePart(object, isRoot));
    });
    return parts;
}

std::string LayerOf(const Object& view) {
    std::string layer;
    // Takes the first layer name that isn't empty, parents before children, and searches the
    // carried views as well.
    ForEachObject(view, true, [&](const Object& object) {
        if (const auto* drawn = object.Find<stage::Drawn>(); drawn && layer.empty()) layer = drawn->Layer();
    });
    return layer;
}

Json Describe(const Object& view, const engine::Board& board) {
    const auto* code = view.Find<views::View>();
    Json entry{{"view", code ? platform::ClassName(typeid(*code)) : ""},
               {"template", platform::Pool::TemplateOf(view)}};
    if (const auto square = SquareOf(view, board)) {
        entry["r"] = square->Row;
        entry["c"] = square->Column;
    }
    // Carried views count here, so a composite that draws nothing itself has the alpha of its
    // piece. CanBeSeen leaves them out.
    const double alpha = HighestAlpha(view, true);
    entry["active"] = alpha > 0;
    entry.update(PlaceOf(view));
    entry["alpha"] = Rounded(alpha);
    entry["order"] = OrderOf(view);
    entry["layer"] = LayerOf(view);
    entry["parts"] = DescribeParts(view);
    return entry;
}

}  // namespace

double Rounded(double value) {
    constexpr double Places = 10'000;
    // 0.123456 becomes 0.1235. A value such as -0.00001 rounds to -0, and adding 0.0 turns that
    // into plain 0.
    return std::round(value * Places) / Places + 0.0;  // no -0
}

bool CanBeSeen(const Object& view) { return HighestAlpha(view, false) > 0; }

// A composite has the order of its piece, and a piece its own sort order unless that is negative.
// Otherwise the lowest order among the view's own drawn objects counts, or 0 if it draws nothing.
int OrderOf(const Object& view) {
    if (const auto* composite = view.Find<board_view::M3ElementView>(); composite && composite->GetElemView())
        return OrderOf(composite->GetElemView()->GetObject());
    if (const auto* piece = view.Find<board_view::M3BaseView>(); piece && piece->SortOrder() >= 0)
        return piece->SortOrder();
    int lowest = std::numeric_limits<int>::max();
    ForEachObject(view, false, [&](const Object& object) {
        if (const auto* drawn = object.Find<stage::Drawn>()) lowest = std::min(lowest, drawn->Order());
    });
    return lowest == std::numeric_limits<int>::max() ? 0 : lowest;
}

Json LiveViews(const engine::Board& board) {
    Json list = Json::array();
    for (const Object* view : board_view::Match3Pool().HandedOut()) list.push_back(Describe(*view, board));
    return list;
}

}  // namespace board_watch

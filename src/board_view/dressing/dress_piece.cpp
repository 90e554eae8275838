/*
 * Turns a piece of the board into views from the pool, put together in a composite. DressPiece
 * leads: DressElement spawns the piece's own view, TellWhatItIs passes on what its kind needs,
 * DressBlocker adds the cover, and then come the sort order and the joints to neighbours. Which
 * setters are called is mostly found by casting the view, so a look may give a piece a view of
 * another class, and the steps that don't fit it are skipped.
 */
#include "board_view/dressing/dressing.h"

#include <cmath>

#include "board_view/pieces/tiled_views.h"
#include "engine/board/m3_data_helper.h"
#include "engine/model/special_elements.h"
#include "engine/ports/board_config.h"
#include "platform/log.h"

namespace board_view {
namespace {

using engine::M3DataHelper;

// Of what covers several squares.
Vector2 MiddleOf(const engine::M3MulticellElement& large) {
    // Fillers are offsets from the piece's own square, which isn't among them but counts as (0,
    // 0), hence the + 1. For two by two the columns add up to 2 and the rows to -2; divided by 4,
    // the middle lies half a pitch right and half a pitch down. Rows grow downwards and y upwards,
    // so the row changes its sign.
    Vector2 sum;
    for (const engine::Position filler : large.Fillers)
        sum += Vector2{static_cast<double>(filler.Column), static_cast<double>(-filler.Row)};
    return sum * (engine::CellPitch / static_cast<double>(large.Fillers.size() + 1));
}

// What holds a large piece covers all of it.
void Stretch(const engine::M3Element& held, M3BaseView& cover) {
    const auto* large = dynamic_cast<const engine::M3MulticellElement*>(&held);
    // The scale is an addition to the usual one, so a single square gets zero. The root of the
    // number of squares gives the side: 4 squares add 1, 9 add 2. This holds for square pieces.
    cover.SetAdditionalScale(large ? Vector2{1, 1} * (std::sqrt(large->Fillers.size() + 1) - 1) : Vector2());
    if (large) cover.SetHome(MiddleOf(*large));
}

// The checks don't exclude one another; each looks at the class of the view, and some at that of
// the element too.
void TellWhatItIs(const engine::M3Element& element, M3BaseView& piece) {
    if (auto* bomb = dynamic_cast<M3BaseEvoBombView*>(&piece)) bomb->SetLvl(M3DataHelper::EvoBombLevel(element.kind));
    if (auto* jar = dynamic_cast<M3BaseJarView*>(&piece)) jar->SetLampSprite(element.destroyColor);
    if (auto* spring = dynamic_cast<M3BaseSpringView*>(&piece))
        if (const auto* lying = dynamic_cast<const engine::M3SpringElement*>(&element))
            spring->SetHor(lying->isHor, false);
    // "Middle" is optional; a layout without it stays as it is.
    if (const auto* large = dynamic_cast<const engine::M3MulticellElement*>(&element))
        if (Object* middle = piece.GetObject().Child("Middle")) middle->SetPosition(MiddleOf(*large));
    if (auto* rocket = dynamic_cast<M3BaseRocketView*>(&piece)) {
        rocket->SetDirection(element.direction);
        rocket->SetTaskAmount(element.rocketTaskAmount);
        rocket->SetTintColor(element.color, {});
    }
}

}  // namespace

int SortOrderAt(engine::Position at) {
    const bool isReversed =
        engine::MatchDependencies::Instance().BoardConfig.SortingOrder == engine::ElementsSortingOrder::DownToTop;
    // Rows weigh more than columns: row 3, column 4 gives 340, or -260 when reversed. Column 9
    // adds 90 and stays below the next row's 100, but column 10 would draw level with it. The
    // steps of ten leave room for the parts of one piece.
    return at.Column * 10 + (isReversed ? -at.Row : at.Row) * 100;
}

NeighbourFlags ToFlags(const engine::TileConnections& joins) {
    return {joins.Left,    joins.Right,    joins.Top,        joins.Bottom,
            joins.TopLeft, joins.TopRight, joins.BottomLeft, joins.BottomRight};
}

void DressPiece(const engine::M3Element& element, const M3ElementsConfig& look, const PieceJoins& joins,
                M3ElementView& composite, bool forDestroy) {
    DressElement(element, look, composite, forDestroy);
    // Without a view of its own the piece gets no cover, order or joints either.
    if (!composite.GetElemView()) return;
    M3BaseView& piece = *composite.GetElemView();
    TellWhatItIs(element, piece);
    composite.UpdateElemLives(element.lives);
    if (element.blocker) DressBlocker(element, look, composite);
    composite.SetSortOrder(SortOrderAt(element.GetPosition()));
    // Both must agree: the view can draw tiles, and the element is of a sort that joins its
    // neighbours.
    if (auto* tile = dynamic_cast<M3TileableBaseView*>(&piece); tile && M3DataHelper::IsElementTileable(element)) {
        tile->UpdateVisual(element.lives, joins.piece);
        tile->UpdateDestroyTargetColor(element.destroyColor);
    }
    // The cast of a null pointer is null, so a piece without a cover's view passes by.
    if (auto* tile = dynamic_cast<M3TileableBaseView*>(composite.BlockerView());
        tile && M3DataHelper::IsElementBlockerTilable(element.blocker.get()))
        tile->UpdateVisual(element.blocker->lives, joins.cover);
    // The same class of view also draws a heart's way, so it has to be told which of the two it
    // is.
    if (auto* heart = dynamic_cast<M3BaseHeartView*>(&piece))
        heart->SetViewAsHeart(element.kind == M3ElementKind::Heart);
    if (auto* view = dynamic_cast<M3BaseMoldView*>(&piece))
        if (const auto* mold = dynamic_cast<const engine::M3MoldElem*>(&element))
            view->SetCurTarget(mold->targetKind, mold->targetCount, mold->isCounter);
}

void DressElement(const engine::M3Element& element, const M3ElementsConfig& look, M3ElementView& composite,
                  bool forDestroy) {
    ViewName name = look.CreateViewProto(element);
    // The suffix goes on the fallback name alone; a name from the look is taken as it is, even for
    // a destroy view.
    if (name.empty()) name = M3DataHelper::BaseViewName(element) + (forDestroy ? " Destroy" : "");
    const Spawned<M3BaseView> view = Match3Pool().Spawn<M3BaseView>(name);
    // A missing view is logged and the composite is left as it was.
    if (!view) return platform::LogWarning("No view for element elem: {}", name);
    if (M3DataHelper::IsNeedColorTint(element.kind, element.color))
        view->SetTintColor(element.color, look.TintOf(element.color));
    composite.SetElemData(&element);
    composite.SetElemView(view, name, look.GetOffset(element.kind), M3DataHelper::AdditionalScaleForElem(element));
}

void DressBlocker(const engine::M3Element& element, const M3ElementsConfig& look, M3ElementView& composite) {
    // The element must have a blocker; DressPiece checks that before it calls.
    const engine::M3ElementBlockerKind kind = element.blocker->elemBlockerKind;
    const Spawned<M3BaseView> view = SpawnView<M3BaseView>(look.ElementBlockers.ViewFor(kind), NameOf(kind));
    if (!view) return;
    composite.SetBlockerView(view);
    Stretch(element, *view);
    // Ice is also given the piece that it holds, and its tint where that piece takes one.
    if (auto* ice = dynamic_cast<M3BaseIceView*>(view.Get())) {
        ice->SetElement(element);
        if (M3DataHelper::IsNeedColorTint(element.kind, element.color))
            ice->SetTintColor(element.color, look.TintOf(element.color));
    }
    composite.UpdateBlockerLives(element.blocker->lives);
}

void DressHeartWay(const engine::M3HeartsLine& way, const M3ElementsConfig& look, M3ElementView& composite) {
    const Spawned<M3BaseView> view = Match3Pool().Spawn<M3BaseView>("HeartLine"_template);
    if (!view) return platform::LogWarning("No view for a heart's way");
    composite.SetElemView(view, "HeartLine", look.HeartPathOffset(), {});
    constexpr int BelowPieceAndShadow = 2;
    // Two below the pieces of its square, yet above the column to the left: at row 3, column 4 it
    // gets 338, and the neighbour has 330.
    composite.SetSortOrder(SortOrderAt(way.GetPosition()) - BelowPieceAndShadow);
    if (auto* line = dynamic_cast<M3BaseHeartView*>(view.Get())) line->SetViewAlignment(way.alignment);
    // The way starts hidden; the caller shows it when it is wanted.
    composite.Show(false);
}

}  // namespace board_view

/*
 * Remembers place and height for each row, but takes its view from the pool only while it overlaps
 * the window. Add just stores a row; Measure works out the places from the first unknown one on,
 * and whoever reads a place, as well as Arrange before each drawing, calls it first. Places count
 * downward from the top of the content, so a view moves by minus its top. Grow shifts rows already
 * measured without measuring them again.
 */
#include "views/list.h"

#include <algorithm>
#include <utility>

#include "platform/frame_loop.h"

namespace views {
namespace {

platform::Pool& Rows() { return platform::Pool::Named("UIPool"); }

}  // namespace

void List::Created() {
    Object& all = Object::Make("Rows", &GetObject());
    all.SetPlaceAmongSiblings(0);
    all.Add<Rect>().fillWidth = 0;
    unseen = &Object::Make("Unseen", &all);
    // Views brought only to be measured hang under this inactive object, so they don't appear.
    unseen->SetActive(false);
    Scroll::Created();
}

void List::Enabled() {
    Scroll::Enabled();
    onDraw = platform::FrameLoop::At(platform::FramePhase::BeforeDraw).Subscribe([this] { Arrange(); });
}

void List::Disabled() {
    onDraw.End();
    Scroll::Disabled();
}

void List::Add(Row row) { rows.push_back({std::move(row), 0, 0, {}}); }

void List::FillAgain(std::size_t index) {
    Kept& kept = rows.at(index);
    // A fixed height wins over the layout. A row that is neither shown nor measured needs nothing
    // here, as Measure will fill it later.
    double height = kept.row.height;
    if (kept.shown) {
        kept.row.fill(*kept.shown);
        auto& rect = *kept.shown->Find<Rect>();
        rect.LayOut(content->Inside());
        if (height <= 0) height = rect.Size().y;
    } else if (index < measured) {
        height = HeightOf(kept.row);
    }
    Grow(index, height);
}

void List::SetHeight(std::size_t index, double height) {
    rows.at(index).row.height = height;
    Grow(index, height);
}

// Those below it move on. Nobody is measured again.
void List::Grow(std::size_t index, double height) {
    if (index >= measured) return;
    // From 40 to 60 is 20 more: each measured row below gets a top 20 greater, and its view, if
    // shown, moves down by 20.
    const double more = height - std::exchange(rows[index].height, height);
    if (more == 0) return;
    for (std::size_t i = index + 1; i < measured; ++i) {
        rows[i].top += more;
        if (rows[i].shown) rows[i].shown->SetPosition(rows[i].shown->Position() - Vector2{0, more});
    }
    content->size.y += more;
    content->LayOut(window->Inside());
}

void List::Clear() {
    // The views go back to the pool before the rows that know of them are forgotten.
    for (const Kept& kept : rows)
        if (kept.shown) Rows().Despawn(*kept.shown);
    rows.clear();
    measured = 0;
    content->size.y = 0;
    GoTo(0);
}

double List::Top(std::size_t index) {
    Measure();
    return rows.at(index).top;
}

double List::Height(std::size_t index) {
    Measure();
    return rows.at(index).height;
}

Object* List::Shown(std::size_t index) const { return rows.at(index).shown.Get(); }

double List::Length() {
    Measure();
    return Scroll::Length();
}

// All from the first one on whose place is not known.
void List::Measure() {
    if (content->Size().x == 0) views::LayOut();
    // Another width can change the heights that layouts take, so all rows are measured anew.
    if (std::exchange(width, content->Size().x) != content->Size().x) measured = 0;
    if (measured == rows.size()) return;
    for (; measured < rows.size(); ++measured) {
        Kept& kept = rows[measured];
        // Heights of 50 and 30 with a gap of 10 give tops of 0 and 60, and a third row starts at
        // 100.
        const double top = measured == 0 ? 0 : rows[measured - 1].top + rows[measured - 1].height + gap;
        // Only the difference is applied: from a top of 60 to one of 80, a shown view moves down
        // by 20.
        if (kept.shown) kept.shown->SetPosition(kept.shown->Position() + Vector2{0, kept.top - top});
        kept.top = top;
        kept.height = HeightOf(kept.row);
    }
    content->size.y = rows.back().top + rows.back().height;
    content->LayOut(window->Inside());
}

double List::HeightOf(const Row& row) {
    // A fixed height or an empty space needs no view to be measured.
    if (row.height > 0 || row.view.empty()) return row.height;
    const platform::Spawned<> one = Bring(row, *unseen);
    if (!one) return 0;
    const double height = one->Find<Rect>()->Size().y;
    Rows().Despawn(*one);
    return height;
}

platform::Spawned<> List::Bring(const Row& row, Object& parent) {
    const platform::Spawned<> one = Rows().Spawn(row.view, &parent);
    if (!one) return one;
    auto& rect = *one->Find<Rect>();
    // Hung by its upper edge from the top of its parent, so that moving it down by its top puts it
    // in place.
    rect.anchor.y = 1;
    rect.pivot = {rect.pivot ? rect.pivot->x : rect.anchor.x, 1};
    // Filled before it is laid out, as the height can depend on what the row shows.
    if (row.fill) row.fill(*one);
    rect.LayOut(content->Inside());
    return one;
}

void List::Arrange() {
    Measure();
    const double end = Place() + window->Size().y;
    for (Kept& kept : rows) {
        // A row that only touches an edge is not seen: scrolled to 100, a window 300 high leaves
        // out a row from 50 to 100.
        const bool isSeen = kept.top < end && kept.top + kept.height > Place();
        // A row that stays in sight isn't filled again. One whose view couldn't be had is tried
        // again at the next drawing.
        if (isSeen == static_cast<bool>(kept.shown) || kept.row.view.empty()) continue;
        if (!isSeen) {
            Rows().Despawn(*kept.shown);
        } else if ((kept.shown = Bring(kept.row, content->GetObject()))) {
            kept.shown->SetPosition(kept.shown->Position() - Vector2{0, kept.top});
        }
    }
}

}  // namespace views

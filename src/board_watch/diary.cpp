/*
 * Collects sounds, vibrations, hints, effects and breaking pieces as entries with a game time, and
 * hands them out as JSON. Callers report sounds, vibrations and new turns, while the constructor's
 * subscriptions bring in hints, effect names and a look at the pool after each step. Read sorts
 * the entries, gives out those that are due, with times counted from their turn, and keeps the
 * rest for a later call.
 */
#include "board_watch/diary.h"

#include <algorithm>

#include "board_view/cells/base_cell_view.h"
#include "board_view/cells/m3_wall_view.h"
#include "board_view/destroy/m3_destroy_view.h"
#include "board_view/effects/visual_connection_line.h"
#include "board_view/match3_pool.h"
#include "board_view/onlookers.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"

namespace board_watch {
namespace {

using platform::Object;

// Keeps rounding from putting an entry into the wrong turn: one at 4.9999999 still belongs to a
// turn that began at 5.
constexpr double SameTime = 1e-6;

// LookAround skips these, or a new piece, cell, wall or connection line would be noted as an
// effect.
bool IsPartOfTheBoard(const Object& view) {
    return view.Find<board_view::M3BaseView>() || view.Find<board_view::M3ElementView>() ||
           view.Find<board_view::BaseCellView>() || view.Find<board_view::M3WallView>() ||
           view.Find<board_view::VisualConnectionLine>();
}

// Takes the template of the piece inside the composite; the name is empty if there is no composite
// or it holds no piece.
std::string NameOfPiece(const Object& composite) {
    const auto* view = composite.Find<board_view::M3ElementView>();
    return view && view->GetElemView() ? platform::Pool::TemplateOf(view->GetElemView()->GetObject()) : std::string();
}

}  // namespace

Diary::Diary() {
    using board_view::Onlookers;
    // The name waits under the hand-out number until LookAround first sees the effect. The
    // callbacks hold this, so the Diary must stay at its address while it is subscribed.
    subscriptions.push_back(Onlookers::EffectNamed.Subscribe([this](const Object& effect, std::string_view name) {
        namesOfEffects[platform::Pool::HandOut(effect)] = name;
    }));
    subscriptions.push_back(
        Onlookers::HintBegan.Subscribe([this](const Object& view) { NoteSight("hint", NameOfPiece(view), view); }));
    subscriptions.push_back(
        platform::FrameLoop::At(platform::FramePhase::StepDone).Subscribe([this] { LookAround(); }));
}

void Diary::Note(double time, std::string what, Json details) {
    entries.push_back({time, std::move(what), std::move(details)});
}

void Diary::NoteSight(std::string what, std::string_view name, const Object& view) {
    const platform::Vector2 place = view.WorldPosition();
    Note(platform::Clock::Now(), std::move(what),
         {{"name", name}, {"x", Rounded(place.x)}, {"y", Rounded(place.y)}, {"order", OrderOf(view)}});
}

void Diary::TurnBegan() { turns.push_back(platform::Clock::Now()); }

void Diary::SoundAsked(std::string_view clip, const engine::BoardSound& how) {
    // A sound is noted for the moment it is heard: asked at 10 with a delay of 0.5, it gets 10.5.
    // Entries may therefore lie ahead of the clock and out of order.
    Note(platform::Clock::Now() + how.delay, "sound", {{"name", clip}, {"volume", Rounded(how.volume)}});
}

void Diary::Vibrated() { Note(platform::Clock::Now(), "vibration"); }

// Effects and breaking pieces may wait unseen for their time; they are noted when they can be seen.
void Diary::LookAround() {
    std::vector<unsigned> seen;
    for (const Object* view : board_view::Match3Pool().HandedOut()) {
        if (IsPartOfTheBoard(*view)) continue;
        const unsigned handOut = platform::Pool::HandOut(*view);
        // A view counts as new only once. It stays in the list while it is handed out, even if it
        // fades in between, and drops out when it is back in the pool. The search needs the list
        // in ascending order.
        if (!std::ranges::binary_search(shown, handOut)) {
            if (!CanBeSeen(*view)) continue;
            const auto named = namesOfEffects.extract(handOut);
            NoteSight(view->Find<board_view::M3DestroyView>() ? "destroy" : "effect",
                      named ? named.mapped() : platform::Pool::TemplateOf(*view), *view);
        }
        seen.push_back(handOut);  // ascending, as HandedOut lists the earliest first
    }
    shown = std::move(seen);
}

double Diary::TurnBefore(double time) const {
    const auto after = std::ranges::upper_bound(turns, time + SameTime);
    return after == turns.begin() ? 0 : *std::prev(after);
}

Json Diary::Read() {
    // The stable sort leaves entries of the same time in the order in which they were noted.
    std::ranges::stable_sort(entries, {}, &Entry::time);
    const auto toCome = std::ranges::upper_bound(entries, platform::Clock::Now() + SameTime, {}, &Entry::time);
    Json list = Json::array();
    for (auto entry = entries.begin(); entry != toCome; ++entry) {
        Json& shownThen = list.emplace_back(Json{{"at", Rounded(entry->time - TurnBefore(entry->time))}});
        shownThen["what"] = entry->what;
        shownThen.update(entry->details);
    }
    entries.erase(entries.begin(), toCome);
    return list;
}

}  // namespace board_watch

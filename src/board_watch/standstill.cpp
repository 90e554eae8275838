/*
 * Measures how long the board stays unchanged while the player has to wait. After a step, Look
 * takes a list of sights from LookAround and compares it with the one before; a difference ends
 * the pause, which is kept if it was long enough. Read hands over the pauses collected so far.
 * Time in which the player needn't wait never counts, as such a look is treated as a change.
 */
#include "board_watch/standstill.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "board_view/match3_pool.h"
#include "board_view/pieces/m3_base_view.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"
#include "platform/stage/particles.h"
#include "platform/stage/surroundings.h"

namespace board_watch {
namespace {

using platform::Object;
using platform::Vector2;

constexpr double Felt = 0.3;
constexpr double BetweenLooks = 0.05;
constexpr std::string_view BehindTheBoard = "Back";  // the layer of the petals, which never stop drifting

// What changes less from one look to the next stands still, as a piece that only breathes.
constexpr double LeastMove = 0.01;
// Also the alpha up to which a drawn object is taken as unseen and left out of the sights.
constexpr double LeastFade = 0.02;

bool IsNear(Vector2 a, Vector2 b) { return (a - b).Length() < LeastMove; }

}  // namespace

Standstill::Standstill(std::function<bool()> mustPlayerWait) : isWaiting(std::move(mustPlayerWait)) {
    onStep = platform::FrameLoop::At(platform::FramePhase::StepDone).Subscribe([this] { Look(); });
}

// Compares with the last look, not with the start of the pause, so a slide of 0.009 per look
// passes as standing still however far it leads. A cloud never equals anything, so visible
// particles keep a pause from growing.
bool Standstill::Sight::IsAsBefore(const Sight& before) const {
    return !isCloud && object == before.object && picture == before.picture && IsNear(place.x, before.place.x) &&
           IsNear(place.y, before.place.y) && IsNear(place.origin, before.place.origin) &&
           std::abs(alpha - before.alpha) < LeastFade;
}

// Of a piece only its place, size, angle and alpha: what it does all by itself is no answer to a move.
std::vector<Standstill::Sight> Standstill::LookAround() {
    std::vector<Sight> sights;
    const auto look = [&](const Object& object, const auto& again) -> void {
        if (!object.IsActive()) return;
        if (const auto* piece = object.Find<board_view::M3BaseView>()) {
            const stage::Surroundings around = stage::Surroundings::Of(piece->ScaleContainer());
            // Returns without going into the children, so a new sprite or a blink inside the piece
            // leaves its sight as it was.
            return sights.push_back({&object, nullptr, around.place, around.tint.a, false});
        }
        const auto* drawn = object.Find<stage::Drawn>();
        if (drawn && drawn->IsActive() && drawn->IsVisible() && drawn->Layer() != BehindTheBoard) {
            const stage::Surroundings around = stage::Surroundings::Of(object);
            const auto* tinted = object.Find<platform::Tinted>();
            const double alpha = around.tint.a * (tinted ? tinted->GetColor().a : 1);
            const auto* sprite = object.Find<stage::SpriteView>();
            const auto* cloud = object.Find<stage::Particles>();
            const bool isCloud = cloud && cloud->Count() > 0;
            const stage::Sprite* picture = sprite ? sprite->GetSprite() : nullptr;
            if (alpha > LeastFade && (picture || isCloud))
                sights.push_back({&object, picture, around.place, alpha, isCloud});
        }
        // Handed-out children are passed over because the loop below reaches them by themselves;
        // otherwise they would be in the list twice.
        for (const Object* child : object.Children())
            if (platform::Pool::HandOut(*child) == 0) again(*child, again);
    };
    for (const Object* view : board_view::Match3Pool().HandedOut()) look(*view, look);
    return sights;
}

void Standstill::Look() {
    const double now = platform::Clock::Now();
    // A clock that has been set back doesn't block the looks: a time before the last look lets the
    // next one through at once.
    if (now >= lastLook && now - lastLook < BetweenLooks) return;
    lastLook = now;
    const bool isStill = isWaiting();
    std::vector<Sight> sights;
    if (isStill) sights = LookAround();
    const bool isAsBefore = isStill && std::ranges::equal(sights, seen, &Sight::IsAsBefore);
    seen = std::move(sights);
    if (isAsBefore) return;
    // The change may have come up to one interval before the look that finds it, so 0.35 s must be
    // measured to be sure of about 0.3. A pause that still lasts isn't in the list yet.
    if (now - lastChange >= Felt + BetweenLooks) pauses.push_back({lastChange, now - lastChange});
    lastChange = now;
}

std::vector<Standstill::Pause> Standstill::Read() { return std::exchange(pauses, {}); }

}  // namespace board_watch

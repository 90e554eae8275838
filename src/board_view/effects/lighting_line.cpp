/*
 * Lays a zigzag of balls from a lightning to its target and takes them away again. Show starts two
 * timelines that share the copied way: one waits out the delay, lays the hidden balls and then
 * plays them, the other clears them and returns the ray to the pool 1.5 seconds after the delay.
 * For kinds that leave an icon, a LightingLine grows on the target and follows it; otherwise the
 * target gets a charge at the end. Hide stops the timelines and must come before a new way is set.
 */
#include "board_view/effects/lighting_line.h"

#include <algorithm>

#include "board_view/angle_of.h"
#include "board_view/effects/m3_effect_view.h"
#include "board_view/match3_pool.h"
#include "engine/board/board.h"
#include "platform/asked_names.h"
#include "platform/random.h"

namespace board_view {
namespace {

using engine::M3ElementKind;
using platform::Spawned;
using platform::Vector2;

constexpr double ShownFor = 1.5;   // seconds until the ray is gone; the strike comes later
constexpr double RunsInFor = 0.3;  // the end of that time, in which the target seems to draw the ray in

bool LeavesAnIcon(M3ElementKind kind) {
    return kind == M3ElementKind::EvoBomb3 || kind == M3ElementKind::Spring || kind == M3ElementKind::Kite;
}

// Speaks for an icon that may have gone back to the pool.
class IconHandle : public engine::LightingLine {
public:
    IconHandle(Spawned<board_view::LightingLine> shown, bool horizontal) : icon(shown), isHorizontal(horizontal) {}
    bool IsHorizontal() const override { return isHorizontal; }
    void ChangeSortingLayer(std::string_view layer) override {
        if (icon) icon->ChangeSortingLayer(layer);
    }
    void HideBonus() override {
        if (icon) icon->HideBonus();
    }

private:
    Spawned<board_view::LightingLine> icon;
    bool isHorizontal;
};

}  // namespace

void LightingLine::ShowBonus(M3ElementKind kind, bool isHorizontal, std::function<Vector2()> place) {
    constexpr double Size = 0.8;
    back->GetObject().SetActive(true);
    renderer->SetLayer(back->Layer());
    placeOfTarget = std::move(place);
    // Puts the icon on its target now instead of waiting for the next update.
    LateUpdate();
    if (const std::string* sprite = bonusesData.Find(kind)) renderer->SetSprite(*sprite);
    // Only a Spring that is not horizontal is turned. The angle is set in either case, since a
    // pooled icon may keep an old one.
    GetObject().SetAngle(kind == M3ElementKind::Spring && !isHorizontal ? 90 : 0);
    GetObject().SetScale(0);
    growing = platform::ScaleTo(GetObject(), Size)
                  .Over(0.5)
                  .With(platform::Ease::InQuart)
                  .OnComplete([this] { OnShowEnded(); })
                  .Play();
}

void LightingLine::OnShowEnded() {
    constexpr std::string_view Loop = "LighingBall_Line";
    // A random start in the loop keeps several icons from trembling in step.
    if (animator->Play(Loop)) animator->GetState(Loop)->SetNormalizedTime(platform::Random::ForLooks().Real(0, 1));
}

// When the piece becomes the bonus, the icon stands in its place while the bonus appears behind it.
void LightingLine::ChangeSortingLayer(std::string_view layer) {
    back->GetObject().SetActive(false);
    renderer->SetLayer(layer);
}

void LightingLine::LateUpdate() {
    if (placeOfTarget) GetObject().SetWorldPosition(placeOfTarget());
}

void LightingLine::OnDespawned() {
    growing.Kill();
    // From here LateUpdate no longer moves the icon, and what the function captured is let go.
    placeOfTarget = nullptr;
}

void LightingLine::HideBonus() { Match3Pool().Despawn(GetObject()); }

double LightingLineEffect::Show(const Way& newWay) {
    Hide();
    way.emplace(newWay);
    seq = {};
    seq.AppendPause(way->delay);
    seq.Append([this] { LayPieces(); });
    seq.OnComplete([this] { Play(); });
    seq.Play();
    hideSequence = {};
    hideSequence.Insert(way->delay + ShownFor, [this] {
        RemovePieces();
        if (!LeavesAnIcon(way->extra)) ChargeTarget();
        Match3Pool().Despawn(GetObject());
    });
    hideSequence.Play();
    return 1;
}

void LightingLineEffect::LayPieces() {
    platform::Random& random = platform::Random::ForLooks();
    const Vector2 line = way->to() - way->from;
    const double length = line.Length();
    // A way of 3.6 pitches gives three balls, at a third, two thirds and the whole of it, each
    // moved up to 0.2 sideways.
    const int count = static_cast<int>(length / engine::CellPitch);
    // Also keeps a zero length from reaching the division below.
    if (count == 0) return;
    const Vector2 side = Vector2{line.y, -line.x} / length;
    Vector2 before = way->from;
    for (int i = 1; i <= count; ++i) {
        const Spawned<> piece = Match3Pool().Spawn("LightningBall"_template, &GetObject());
        if (!piece) return;
        const Vector2 place = way->from + line * (static_cast<double>(i) / count) + side * random.Real(-0.2, 0.2);
        const double size = random.Real(0.5, 1.2);
        piece->SetWorldPosition(place);
        piece->SetScale(size);
        if (!piece->Children().empty()) {
            const Vector2 step = place - before;
            platform::Object& streak = *piece->Children().front();
            // Smaller balls get larger streaks: a size of 0.5 gives 3.825, a size of 1.2 gives
            // 2.04.
            streak.SetScale((2 - size) * 2.55);
            streak.SetAngle(AngleOf(step));
        }
        piece->SetActive(false);
        spawnedObjects.push_back(piece);
        before = place;
    }
}

void LightingLineEffect::Play() {
    constexpr double LongestWait = 0.3, Grown = 1.7;
    const double wait = platform::Random::ForLooks().Real(0, LongestWait);
    seq1 = {};
    // With three balls and a wait of 0.3, they appear at 0.1, 0.2 and 0.3, grow until 1.2 and
    // vanish at 1.3, 1.4 and 1.5, so the ray fills from the lightning and empties towards the
    // target.
    for (std::size_t i = 0; i < spawnedObjects.size(); ++i) {  // the last is seen when the wait is over
        const double part = static_cast<double>(i + 1) / static_cast<double>(spawnedObjects.size());
        const auto show = [piece = spawnedObjects[i]](bool shown) {
            return [piece, shown] {
                if (piece) piece->SetActive(shown);
            };
        };
        seq1.Insert(wait * part, show(true));
        if (platform::Object* growing = spawnedObjects[i].GetObject())  // until the ray runs in
            seq1.Insert(wait, platform::ScaleTo(*growing, growing->Scale() * Grown)
                                  .Over(ShownFor - RunsInFor - wait)
                                  .With(platform::Ease::InCubic));
        seq1.Insert(ShownFor - RunsInFor * (1 - part), show(false));
    }
    // Inserted outside the loop, so the icon comes even when the way was too short for a ball.
    seq1.Insert(wait, [this] {
        if (LeavesAnIcon(way->extra)) LeaveBonus();
    });
    seq1.Play();
}

// The target glows until it bursts.
void LightingLineEffect::ChargeTarget() const {
    const Spawned<M3EffectView> charge = Match3Pool().Spawn<M3EffectView>("Charge"_template, GetObject().Parent());
    if (!charge) return;
    charge.GetObject()->SetWorldPosition(way->to());
    charge->Show();
}

void LightingLineEffect::LeaveBonus() {
    // The icon hangs on the ray's parent, not on the ray, which goes back to the pool while the
    // icon stays.
    const Spawned<LightingLine> icon =
        Match3Pool().Spawn<LightingLine>("LightningBall_Bonus"_template, GetObject().Parent());
    if (!icon) return;
    icon->ShowBonus(way->extra, way->isHorizontal, way->to);
    if (way->leave) way->leave(std::make_shared<IconHandle>(icon, way->isHorizontal));
}

void LightingLineEffect::RemovePieces() {
    // The list is emptied before the balls are returned, so a second call finds nothing to return
    // twice.
    for (const Spawned<>& piece : std::exchange(spawnedObjects, {}))
        if (piece) Match3Pool().Despawn(*piece);
}

void LightingLineEffect::Stop() {
    for (platform::Sequence* running : {&seq, &seq1, &hideSequence}) running->Kill();
}

void LightingLineEffect::Hide() {
    Stop();
    RemovePieces();
}

}  // namespace board_view

/*
 * Animates bombs whose look depends on their level. BreathingBomb adds an endless scale loop on
 * the body to the base it wraps; idling starts the loop, falling and despawning kill it, and
 * M3EvoBombView kills it on selection too. M3EvoBombView builds its clip names from the level that
 * SetLvl() stores, so the level has to be set before the animations that should show it.
 */
#include "board_view/pieces/bomb_views.h"

#include "platform/asked_names.h"
#include "platform/random.h"
#include "platform/stage/hex_color.h"

namespace board_view {
namespace {

constexpr double SelectionTime = 0.4;

struct Power {
    Vector2 wick;
    double glow;
};
// Indexed by level minus 2: level 3 reads the second entry, with the wick at (-0.47, 0.78) and a
// glow scale of 3.5.
constexpr Power Powers[]{{{-0.47, 0.80}, 3.6}, {{-0.47, 0.78}, 3.5}, {{-0.42, 0.74}, 3.6}};

}  // namespace

// Grows the body to 1.06 and back, 0.8 s each way, so a round lasts 1.6 s. A breath that is
// already running is left alone, so repeated idle calls don't make it jump.
template <typename Shown>
void BreathingBomb<Shown>::StartIdleScale(bool fromStart) {
    constexpr double ScaleUp = 1.06, HalfPeriod = 0.8;
    if (idleTween.IsPlaying()) return;
    Object& moved = body->GetObject();
    moved.SetScale(1);
    idleTween = {};
    idleTween.Append(platform::ScaleTo(moved, ScaleUp).Over(HalfPeriod).With(platform::Ease::InOutSine));
    idleTween.Append(platform::ScaleTo(moved, 1).Over(HalfPeriod).With(platform::Ease::InOutSine));
    // Runs beside the growth and brings a shifted body back to its origin within 0.1 s.
    idleTween.Insert(0, platform::MoveTo(moved, {}).Over(0.1));
    idleTween.Loop(platform::Endless).Play();
    // Jumps to a random point of the 1.6 s round, so that bombs don't breathe in step.
    if (!fromStart) idleTween.GoTo(platform::Random::ForLooks().Real(0, 2 * HalfPeriod));
}

template <typename Shown>
void BreathingBomb<Shown>::AnimateIdle(bool fromStart) {
    Shown::AnimateIdle(fromStart);
    StartIdleScale(fromStart);
}

template <typename Shown>
void BreathingBomb<Shown>::ChangeSelection(bool selected) {
    Shown::ChangeSelection(selected);
    this->WaitForStateDelay(selected ? ViewState::IdleToSelect : ViewState::SelectToIdle, SelectionTime);
}

template <typename Shown>
void BreathingBomb<Shown>::AnimateFall() {
    Shown::AnimateFall();
    ResetIdleScale();
}

// The loop has no end of its own, so it must be killed before the view waits in the pool.
template <typename Shown>
void BreathingBomb<Shown>::OnDespawned() {
    Shown::OnDespawned();
    ResetIdleScale();
}

// The template's methods are defined in this file, so each base in use needs its instantiation
// here; a new one without it would not link.
template class BreathingBomb<ShinyView<M3BaseEvoBombView>>;
template class BreathingBomb<M3BaseEvoBombView>;

void M3NativeEvoBombView::SetLvl(int lvl) {
    if (lvl == 1) return body->SetSprite("evo_bomb_random"_picture);
    // Level 2 takes SpriteLevel1, level 3 SpriteLevel2 and level 4 SpriteLevel3; other levels fall
    // back to SpriteLevel1.
    body->SetSprite(lvl == 3 ? SpriteLevel2 : lvl == 4 ? SpriteLevel3 : SpriteLevel1);
}

// Level 1 gives "evo_bomb-random" and level 3 "evo_bomb-3". The shine and collapse clips add their
// endings to this name.
std::string M3EvoBombView::AnimName() const { return "evo_bomb-" + (level == 1 ? "random" : std::to_string(level)); }

void M3EvoBombView::ShowWick(bool burns) {
    wick->GetObject().SetActive(burns);
    if (burns)
        wickAnim->Play("wick"_movement);
    else
        wickAnim->Stop();
}

void M3EvoBombView::HideShine() {
    shineAnim->Stop();
    shine->GetObject().SetActive(false);
}

void M3EvoBombView::PreshowConfig() {
    BreathingBomb::PreshowConfig();
    body->SetColor({});
    wick->SetColor({});
    body->GetObject().SetPosition({});
    body->GetObject().SetScale(1);
}

void M3EvoBombView::ChangeSortLayerToBoosterDamaged() {
    for (SpriteView* part : {&*glow, &*body}) ChangeSpriteLayerTo(*part, BoosterDamagedSortingLayerName);
}

void M3EvoBombView::SetSortOrder(int order) {
    BreathingBomb::SetSortOrder(order);
    // Numbers the parts from back to front: an order of 10 gives the glow 10, the body 11, the
    // wick 12 and the shine 13, so one bomb takes up four orders.
    for (SpriteView* part : {&*glow, &*body, &*wick, &*shine}) part->SetOrder(order++);
}

void M3EvoBombView::AnimateIdle(bool fromStart) {
    BreathingBomb::AnimateIdle(fromStart);
    ShowWick(false);
    // Read before Play() changes the clip: an idle that was already on gets no new random frame
    // below.
    const stage::SheetClip* before = bodyAnim->CurrentClip();
    const bool goesOn = before && before->name == AnimName();
    if (!bodyAnim->Play(AnimName()) || fromStart || goesOn) return;
    const auto frames = static_cast<int>(bodyAnim->CurrentClip()->frames.size());
    bodyAnim->PlayFrom(AnimName(), platform::Random::ForLooks().Below(frames));
}

void M3EvoBombView::AnimateIdleAction() {
    // A forced request passes the shared switch once and is used up by doing so.
    if (!IsShineAvailable && !shineIsForced) return;
    shineIsForced = false;
    BreathingBomb::AnimateIdleAction();
    shine->GetObject().SetActive(true);
    shineAnim->Play(AnimName() + "_shine");
    AnimateIdle(false);  // the shine plays on meanwhile
}

void M3EvoBombView::ForceIdleAction() {
    // Set before the base call, so that an idle action started from there already gets through.
    shineIsForced = true;
    BreathingBomb::ForceIdleAction();
}

void M3EvoBombView::ChangeSelection(bool selected) {
    BreathingBomb::ChangeSelection(selected);
    bodyAnim->Play(AnimName());
    ShowWick(selected);
    if (selected) ResetIdleScale();
}

void M3EvoBombView::AnimateSelected() {
    // Keeps the collapse clip from being replaced by the selected look. OnSpawned() clears the
    // flag for the next use.
    if (_isCollapsing) return;
    BreathingBomb::AnimateSelected();
    bodyAnim->Play(AnimName());
    ShowWick(true);
}

void M3EvoBombView::AnimateFall() {
    BreathingBomb::AnimateFall();
    ShowWick(false);
    bodyAnim->Play(AnimName());
}

void M3EvoBombView::AnimateDarklight(Color color, double duration) { AddTintTween(*body, duration, color); }

void M3EvoBombView::OnSpawned() {
    BreathingBomb::OnSpawned();
    _isCollapsing = false;
    HideShine();
}

void M3EvoBombView::SetLvl(int lvl) {
    level = lvl;
    const bool hasPower = lvl >= 2 && lvl <= 4;
    // Wraps to a huge number for levels below 2, so hasPower has to be tested before this is used
    // as an index.
    const auto at = static_cast<std::size_t>(lvl - 2);
    if (hasPower) wick->GetObject().SetPosition(Powers[at].wick);
    // Levels outside 2 to 4 get a glow of scale 1 in the default colour, and their wick stays
    // where it was. The default colour also stands in when the template lists too few colours or
    // one can't be parsed.
    glow->GetObject().SetScale(hasPower ? Powers[at].glow : 1);
    glow->SetColor(hasPower && at < glowColors.size() ? stage::ColorFromHex(glowColors[at]).value_or(Color())
                                                      : Color());
}

void M3EvoBombView::AnimateCollapse() {
    _isCollapsing = true;
    bodyAnim->Play(AnimName() + "_collapse");
    ShowWick(false);
    HideShine();
}

}  // namespace board_view

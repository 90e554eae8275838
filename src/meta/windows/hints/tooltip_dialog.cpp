/*
 * Brings a hint into view by sliding or growing, and takes it out again on a call or, if allowed,
 * on a tap or after a pause. Both ways in first fill it through Say, then set where it starts,
 * build an entry sequence and leave it to HideAfter to play. Offsets count from the place in the
 * layout, and slid remembers the present one. Entry and exit share the handle showSequence, so
 * that starting one can stop the other.
 */
#include "meta/windows/hints/tooltip_dialog.h"

#include "game/profile/identity.h"
#include "meta/ports/action_bus.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

using platform::Ease;

constexpr double Out = -300;       // below its place in the layout; at the bottom edge that is out of sight
constexpr double EntryTime = 0.5;  // seconds
constexpr double ReadingTime = 5;

const char* FaceOfPlayer() {
    using Look = game::MainAuthorEmotionsVariants;
    // Without a loaded profile the variant isn't asked for, and the default face is used.
    switch (game::LoadedProfile() ? game::UserData::CharacterVariant() : Look::TypeA) {
        case Look::TypeB:
            return "bramble_topknot_neutral"_picture;
        case Look::TypeC:
            return "bramble_firework_neutral"_picture;
        default:
            return "bramble_pillow_neutral"_picture;
    }
}

}  // namespace

void TooltipDialog::Show(const std::string& locKey, bool needToHide, double timeToShow) {
    Say(locKey, needToHide);
    SlideFrom(Out);
    platform::Sequence entry;
    entry.AppendPause(timeToShow);
    entry.Append([] { ui::SoundManager::Instance().PlaySound("Tooltip appear"_sound); });
    entry.Append(SlideTo(0).Over(EntryTime).With(Ease::Linear));
    HideAfter(entry, ReadingTime);
}

void TooltipDialog::ShowAt(TooltipPosition showPosition, const std::string& locKey, bool needToHide,
                           double hideInterval) {
    Say(locKey, needToHide);
    // Dividing by 2.0 keeps the halves: position 0 gives 1, 1 gives 0.5 and 2 gives 0.
    selfRect->anchor = {0.5, 1 - static_cast<int>(showPosition) / 2.0};
    platform::Sequence entry;
    if (showPosition == TooltipPosition::Center) {
        SlideFrom(0);
        GetObject().SetScale(0);
        entry.Append(platform::ScaleTo(GetObject(), 1).Over(EntryTime));
    } else {
        const double side = showPosition == TooltipPosition::Top ? 1 : -1;
        // Top slides from 235 above its place to 25 below it; the other edge mirrors this, from
        // -235 to 25.
        SlideFrom(235 * side);
        entry.Append(SlideTo(-25 * side).Over(EntryTime).With(Ease::Linear));
    }
    HideAfter(entry, hideInterval);
}

void TooltipDialog::Say(const std::string& locKey, bool needToHide) {
    hideByClose = needToHide;
    // This may also be an exit still under way, whose end would despawn the hint that is being
    // filled anew.
    showSequence.Kill();
    group->SetColor({});
    messageLbl->SetKey(locKey);
    icon->SetSprite(FaceOfPlayer());
}

// Takes the present position as the place in the layout, so slid has to be 0 before the first
// move.
void TooltipDialog::SlideFrom(double start) {
    slid = 0;
    Place(start);
}

platform::Tween TooltipDialog::SlideTo(double end) {
    return platform::ChangeTo([this] { return slid; }, end, [this](double now) { Place(now); }).SetTarget(*this);
}

// Moves by the difference alone: with slid at -300, Place(-100) adds 200 to the height.
void TooltipDialog::Place(double aboveEdge) {
    GetObject().SetPosition(GetObject().Position() + Vector2{0, aboveEdge - slid});
    slid = aboveEdge;
}

void TooltipDialog::HideAfter(platform::Sequence& entry, double seconds) {
    if (hideByClose) {
        entry.AppendPause(seconds);
        entry.Append([this] { Hide(); });
    }
    // Has to be stored before the action goes out: a listener that calls Hide puts the exit in
    // this handle, and storing the entry afterwards would overwrite it.
    showSequence = entry.Play();
    ActionBus::OnAction("TooltipShowed"_action);  // the answer may be to hide it
}

void TooltipDialog::Hide() {
    showSequence.Kill();
    platform::Sequence exit;
    exit.Insert(0, SlideTo(Out).Over(0.25));
    exit.Insert(0, platform::Fade(*group, 0).Over(0.25));
    showSequence = exit.OnComplete([this] { UIManager::UIPool().Despawn(GetObject()); }).Play();
}

}  // namespace meta

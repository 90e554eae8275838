/*
 * Fades and scales a bonus icon in or out over a marble. ShowBonusIcon() compares the request with
 * the remembered bonus and direction, then hands over to ShowIcon() or HideIcon(). Both kill the
 * running sequence and build the next in the same member, so two never pull at the same sprites.
 * The second icon serves only the cross-fade of a spring that turns.
 */
#include "board_view/pieces/bonus_icon_controller.h"

#include <fmt/core.h>

#include <stdexcept>

namespace board_view {
namespace {

using engine::M3ElementKind;

constexpr double ChangeDuration = 0.1;
constexpr double IconAlpha = 1;  // opaque: it lies on a small plate, not on the animal

void SetAlpha(stage::SpriteView& sprite, float alpha) {
    stage::Color color = sprite.GetColor();
    color.a = alpha;
    sprite.SetColor(color);
}

}  // namespace

// Leaves the plate and both icons hidden and transparent, with the icons at scale 0, so that the
// first one shown grows from nothing. The marble icon is not among the renderers and keeps its
// state.
void BonusIconController::OnSpawned() {
    currentBonus = M3ElementKind::None;
    for (stage::SpriteView* part : Renderers()) {
        SetAlpha(*part, 0);
        Show(*part, false);
    }
    BonusIcon->GetObject().SetScale(0);
    BonusIcon2->GetObject().SetScale(0);
}

// Reads isHorizontal for a Spring, so the new direction must be stored before this is called. A
// kind without an icon, None included, throws.
const std::string& BonusIconController::SpriteOf(M3ElementKind bonus) const {
    switch (bonus) {
        case M3ElementKind::EvoBomb3:
            return BombSprite;
        case M3ElementKind::Spring:
            return isHorizontal ? LineSprite : LineVerticalSprite;
        case M3ElementKind::Kite:
            return KiteSprite;
        case M3ElementKind::Lightning:
            return LightningSprite;
        default:
            throw std::logic_error(fmt::format("No icon for bonus {}", NameOf(bonus)));
    }
}

void BonusIconController::ShowBonusIcon(M3ElementKind bonus, bool isHorizontalNow) {
    const bool isTurned = bonus == currentBonus && isHorizontalNow != isHorizontal;
    if (bonus == currentBonus && !isTurned) {
        // A fresh view already remembers None, so a first request for None can end here; the
        // marble icon is switched on in case it was left hidden.
        if (bonus == M3ElementKind::None && marbleIcon) Show(*marbleIcon, true);
        return;
    }
    currentBonus = bonus;
    isHorizontal = isHorizontalNow;
    if (bonus == M3ElementKind::None)
        HideIcon();
    else
        ShowIcon(SpriteOf(bonus), isTurned && bonus == M3ElementKind::Spring);
}

void BonusIconController::ShowIcon(const std::string& sprite, bool isCrossFaded) {
    if (marbleIcon) Show(*marbleIcon, false);
    Show(*BonusBack, true);
    Show(*BonusIcon, true);
    showBonusSequence.Kill();
    showBonusSequence = {};
    platform::Object& icon = BonusIcon->GetObject();
    showBonusSequence.Insert(0, platform::Fade(*BonusBack, 1).Over(ChangeDuration));
    showBonusSequence.Insert(0, platform::Fade(*BonusIcon, IconAlpha).Over(ChangeDuration));
    // OutBack goes a little past 1 before it settles, which gives the icon a small pop.
    showBonusSequence.Insert(0, platform::ScaleTo(icon, 1).Over(ChangeDuration).With(platform::Ease::OutBack));
    if (isCrossFaded) {
        Show(*BonusIcon2, true);
        // The second icon takes over the old colour and picture, and must do so before the first
        // is made transparent and gets its new sprite below.
        BonusIcon2->SetColor(BonusIcon->GetColor());
        BonusIcon2->SetSprite(BonusIcon->GetSprite());
        BonusIcon2->GetObject().SetScale(1);
        showBonusSequence.Insert(0, platform::Fade(*BonusIcon2, 0).Over(ChangeDuration));
        showBonusSequence.Insert(0, platform::ScaleTo(BonusIcon2->GetObject(), 0).Over(ChangeDuration));
    }
    // Set without a cross-fade as well, so that a second icon left on by an interrupted one is
    // hidden too.
    showBonusSequence.OnComplete([this] { Show(*BonusIcon2, false); });
    SetAlpha(*BonusIcon, 0);
    BonusIcon->SetSprite(sprite);
    showBonusSequence.Play();
}

void BonusIconController::HideIcon() {
    if (marbleIcon) Show(*marbleIcon, true);
    showBonusSequence.Kill();
    showBonusSequence = {};
    showBonusSequence.Insert(0, platform::Fade(*BonusBack, 0).Over(ChangeDuration));
    showBonusSequence.Insert(0, platform::Fade(*BonusIcon, 0).Over(ChangeDuration));
    showBonusSequence.Insert(0, platform::ScaleTo(BonusIcon->GetObject(), 0).Over(ChangeDuration));
    // The plate and icon are switched off only after the fade, or it would not be seen.
    showBonusSequence.OnComplete([this] {
        BonusIcon->GetObject().SetAngle(0);
        Show(*BonusBack, false);
        Show(*BonusIcon, false);
    });
    showBonusSequence.Play();
}

// An order of 10 puts the plate at 11 and the icons at 12, so two orders above the given one must
// be free for them.
void BonusIconController::SetSortOrder(int order) {
    BonusBack->SetOrder(order + 1);
    if (marbleIcon) marbleIcon->SetOrder(order + 2);
    BonusIcon->SetOrder(order + 2);
    BonusIcon2->SetOrder(order + 2);
}

}  // namespace board_view

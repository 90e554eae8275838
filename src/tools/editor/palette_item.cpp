/*
 * Draws a tool as a small picture with its angle, colour, caption and number, and passes clicks on
 * to whoever set onClick. Show copies the tool and derives everything visible from it, so a
 * changed tool has to be shown again. Several parts may be missing from a view, and each of those
 * is tested before use; the picture itself is required. ShowFitted does the scaling, and is open
 * to other views as well.
 */
#include "tools/editor/palette_item.h"

#include <algorithm>

#include "tools/library/thing_pictures.h"

namespace tools {
namespace {

constexpr double PictureSide = 40;

// The number that goes with a thing, where it has one.
std::string CountOf(const Tool& tool) {
    // These two count with their timer value. Their maxLives is 1, so the rule for lives below
    // would give them no number.
    if (tool.IsElement(M3ElementKind::IceBomb) || tool.IsElement(M3ElementKind::Mold))
        return std::to_string(tool.timerValue);
    if (tool.IsElement(M3ElementKind::Rocket)) return std::to_string(tool.rocketTaskAmount);
    // No number for things with one life, nor for the cupcake, although it has 2. A chain at level
    // 2 gives "2". Show sets the empty text as well, which wipes out the number of the tool
    // before.
    const bool isSeen = tool.maxLives == 1 || tool.IsElement(M3ElementKind::Cupcake);
    return isSeen ? std::string() : std::to_string(tool.curLevel);
}

// Goes round by way of the left: up is 0, left 90, down 180, right 270. Up and None both end in
// the default.
double AngleOf(M3Direction direction) {
    switch (direction) {
        case M3Direction::Right:
            return 270;
        case M3Direction::Down:
            return 180;
        case M3Direction::Left:
            return 90;
        default:
            return 0;
    }
}

double AngleOf(const Tool& tool) {
    if (tool.IsElement(M3ElementKind::Rocket)) return AngleOf(tool.rocketDirection);
    // A portal's picture is turned half round against its direction: left gives 90 + 180 = 270.
    // None is kept out, since it would turn an undirected portal by 180.
    if (tool.kind == PaletteItemKind::Portal && tool.currentPortalDirection != M3Direction::None)
        return AngleOf(tool.currentPortalDirection) + 180;
    return 0;
}

}  // namespace

// The longer side decides, so the picture keeps its proportions. One of 0.8 by 0.4 units is 80 by
// 40 on the screen; for a side of 40 its scale becomes 40 / 80 = 0.5.
void ShowFitted(stage::SpriteView& view, const std::string& name, double side) {
    constexpr double UnitsOfScreen = 100;
    view.SetSprite(name);
    const stage::Sprite* sprite = view.GetSprite();
    // Without a sprite there is nothing to measure, and the scale stays as it was.
    if (!sprite) return;
    // The 0.01 keeps the divisor above zero for a sprite with an empty drawn area.
    const double longest = std::max({sprite->drawn.Width(), sprite->drawn.Height(), 0.01}) * UnitsOfScreen;
    view.GetObject().SetScale(side / longest);
    view.GetObject().SetPosition(view.GetObject().Position());
}

void PaletteItem::Made() {
    if (auto* target = GetObject().Find<stage::PointerTarget>())
        onTouch = target->Clicked.Subscribe([this] {
            // Tested at the click and not when subscribing, so onClick can be set or changed after
            // Made.
            if (onClick) onClick(*this);
        });
}

void PaletteItem::Show(const Tool& shown, const std::string& itsCaption) {
    tool = shown;
    ShowFitted(*picture, PictureOf(tool), PictureSide);
    picture->GetObject().SetAngle(AngleOf(tool));
    // Sets a colour each time, which also takes back the paleness from SetUsed. Call SetUsed after
    // Show, not before.
    picture->SetColor(tool.IsMist() ? ColorOfMist(tool.curLevel) : stage::Color{1, 1, 1, 1});
    if (caption && !itsCaption.empty()) caption->SetText(itsCaption);
    if (count) count->SetText(CountOf(tool));
    if (!iced) return;
    const bool isIced =
        tool.IsElementBlocker(engine::M3ElementBlockerKind::Ice) && tool.icedElem != engine::M3IcedElement::None;
    iced->GetObject().SetActive(isIced);
    if (!isIced) return;
    // Something in the ice is shown as one of two general pictures, any bomb or any marble, at 40
    // * 0.6 = 24 units, so that the ice around it can still be seen.
    const bool isBomb = tool.icedElem == engine::M3IcedElement::EvoBomb;
    ShowFitted(*iced,
               PictureOf(Tool{.kind = PaletteItemKind::Element,
                              .elemKind = isBomb ? M3ElementKind::EvoBombRandom : M3ElementKind::Marble,
                              .elemColor = isBomb ? M3Color::None : M3Color::Random}),
               PictureSide * 0.6);
}

void PaletteItem::SetSelected(bool isSelected) {
    if (chosen) chosen->SetActive(isSelected);
}

void PaletteItem::SetUsed(bool isUsed) {
    constexpr float Pale = 0.3F;
    picture->SetColor({1, 1, 1, isUsed ? 1 : Pale});
}

}  // namespace tools

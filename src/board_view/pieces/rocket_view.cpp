/*
 * Shows the rocket's colour, direction and remaining task, and keeps its brushes and engine moving
 * while it is enabled. SetTintColor stores the colour that the darkening and the pulse later build
 * on. SetTaskAmount sets the count at once, while SetTaskAmountWithDelay waits, drops outdated
 * values and then pulses. Enabled starts endless tweens, and Disabled has to stop them and undo
 * their scaling.
 */
#include "board_view/pieces/rocket_view.h"

#include "platform/random.h"

namespace board_view {
namespace {

using engine::M3Direction;

// Takes channels from 0 to 255, so 255 becomes 1 and 51 becomes 0.2; the result is opaque.
constexpr Color Rgb(int red, int green, int blue) { return {red / 255.0F, green / 255.0F, blue / 255.0F, 1}; }

// A colour without a case gets the default Color.
Color TintOfRocket(M3Color color) {
    switch (color) {
        case M3Color::Marble3:
            return Rgb(255, 88, 75);
        case M3Color::Marble4:
            return Rgb(72, 140, 254);
        case M3Color::Marble5:
            return Rgb(176, 118, 255);
        case M3Color::Marble7:
            return Rgb(255, 236, 73);
        case M3Color::Marble9:
            return Rgb(66, 217, 66);
        case M3Color::Marble10:
            return Rgb(255, 149, 54);
        default:
            return {};
    }
}

// So that the count can be read on its panel.
Color Lightened(Color color) { return {(1 + color.r) / 2, (1 + color.g) / 2, (1 + color.b) / 2, 1}; }

}  // namespace

M3BaseView::Sounds M3RocketView::SoundsOfIt() const {
    return {.touch = "sfx_cleaner_select"_sound, .activate = "sfx_cleaner_activ"_sound};
}

void M3RocketView::SetSortOrder(int order) {
    LayeredView::SetSortOrder(order);
    taskAmountLabel->SetOrder(order + 9);  // over all its sprites
}

// The second colour is ignored; the tint comes from the table above.
void M3RocketView::SetTintColor(M3Color newColor, Color) {
    currentColor = TintOfRocket(newColor);
    // For Marble9 the channels 0.26, 0.85, 0.26 become about 0.63, 0.93, 0.63.
    taskAmountLabel->SetColor(Lightened(currentColor));
    machine->SetColor(currentColor);
    circleToColorize->SetColor(currentColor);
    colorizePanel->SetColor({currentColor.r, currentColor.g, currentColor.b, 0.7F});
}

// The circle and the panel stay as they are, and the machine becomes a darker shade of its colour.
void M3RocketView::AnimateDarklight(Color color, double duration) {
    for (SpriteView* sprite : SpritesToOrder)
        if (sprite != &*circleToColorize && sprite != &*colorizePanel && sprite != &*machine)
            AddTintTween(*sprite, duration, color);
    // Multiplies channel by channel, so white light gives the machine its own colour back and a
    // half grey one halves it.
    const Color darkened{color.r * currentColor.r, color.g * currentColor.g, color.b * currentColor.b, color.a};
    AddTintTween(*machine, duration, darkened);
}

// Angles grow counter-clockwise from Up, which is why Left is 90 and Right 270. Another direction
// leaves the way as it is.
void M3RocketView::SetDirection(M3Direction direction) {
    switch (direction) {
        case M3Direction::Up:
            return way->SetWorldAngle(0);
        case M3Direction::Right:
            return way->SetWorldAngle(270);
        case M3Direction::Down:
            return way->SetWorldAngle(180);
        case M3Direction::Left:
            return way->SetWorldAngle(90);
        default:
            return;
    }
}

void M3RocketView::SetTaskAmount(int amount) {
    taskAmount = amount;
    taskAmountLabel->SetText(std::to_string(amount));
}

// Hits may land in another order than they were computed; the count never goes up for that.
void M3RocketView::SetTaskAmountWithDelay(int amount, double delay) {
    if (amount >= taskAmount) return;
    Later(delay, [this, amount] {
        // Checked again because other hits may have landed during the delay. With 5 shown, a 3 due
        // after 0.2 and a 4 due after 0.5 end at 3: the 4 is dropped.
        if (amount >= taskAmount) return;
        SetTaskAmount(amount);
        PulseAmount();
    });
}

void M3RocketView::PulseAmount() {
    Object& label = taskAmountLabel->GetObject();
    // Killed tweens stop midway, so size and colours are put back by hand before the new pulse
    // starts.
    platform::KillTweensOf(label);
    pulse.Kill();
    label.SetScale(1);
    taskAmountLabel->SetColor(Lightened(currentColor));
    circleToColorize->SetColor(currentColor);
    pulse = {};
    // Takes the start time within the whole pulse. The label grows until 0.2, shrinks below its
    // size until 0.6 and is back at 1 by 0.9.
    const auto step = [&](double at, double size, double duration) {
        pulse.Insert(at, platform::ScaleTo(label, size).Over(duration));
    };
    step(0, 1.3, 0.2);
    step(0.2, 0.8, 0.4);
    step(0.6, 1, 0.3);
    // The colour to return to is passed in, because label and circle end in different shades.
    const auto flash = [this](platform::Tinted& lit, Color back) {
        pulse.Insert(0, platform::ColorTo(lit, {}).Over(0.2));
        pulse.Insert(0.2, platform::ColorTo(lit, back).Over(0.4));
    };
    flash(*taskAmountLabel, Lightened(currentColor));
    flash(*circleToColorize, currentColor);
    pulse.Play();
}

void M3RocketView::SetBushesFlying(bool areFlying) { bushDestroyEffectObject->SetActive(areFlying); }

void M3RocketView::Enabled() {
    constexpr double DegreesASecond = 100;
    LayeredView::Enabled();
    SetBushesFlying(false);
    // The first brush turns one way and the later ones the other. At 100 degrees a second a turn
    // takes 3.6 seconds.
    double turn = -360;
    for (Object* brush : brushes->Children()) {
        motors.push_back(platform::TurnBy(*brush, turn)
                             .Over(360 / DegreesASecond)
                             .With(platform::Ease::Linear)
                             .Loop(platform::Endless)
                             .Play());
        turn = 360;
    }
    // Each part trembles by 0.02 after a random wait, so that they don't shake in step.
    for (Object* part : engineParts->Children())
        motors.push_back(platform::ScaleTo(*part, part->Scale() + Vector2{0.02, 0.02})
                             .Over(0.05)
                             .StartAfter(platform::Random::ForLooks().Real(0.1, 0.5))
                             .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                             .Play());
}

void M3RocketView::Disabled() {
    // Empties the list while killing, so the next Enabled starts with no old motors.
    for (const platform::Tween& motor : std::exchange(motors, {})) motor.Kill();
    // Enabled adds 0.02 to the scale it finds; without this reset, parts stopped midway would grow
    // each time.
    for (Object* part : engineParts->Children()) part->SetScale(1);
    pulse.Kill();
    LayeredView::Disabled();
}

}  // namespace board_view

/*
 * Shows a word of praise that flies in, rests in the middle of the screen and drops away, with a
 * turning star and two flashes behind it. Config does the whole run: it stops an earlier one,
 * draws a word, puts the parts back to their starting state and builds one timeline of tweens. The
 * word last shown is kept in the reports, not here, so it is remembered from one effect to the
 * next.
 */
#include "board_view/effects/awesome_word_effect.h"

#include "board_view/view_sounds.h"
#include "engine/board/view_reports.h"
#include "platform/random.h"

namespace board_view {

using engine::AwesomeWordType;
using platform::Fade;
using platform::ScaleTo;
using platform::Vector2;

namespace {

constexpr Vector2 ScreenMiddle;  // in the world

void SetAlpha(platform::Tinted& thing, float alpha) {
    stage::Color color = thing.GetColor();
    color.a = alpha;
    thing.SetColor(color);
}

void PlayOneOf(const std::vector<platform::SoundName>& clips) {
    constexpr double Volume = 0.65;
    if (!clips.empty()) PlayViewSound(platform::Random::ForLooks().Pick(clips), Volume);
}

}  // namespace

AwesomeWordType AwesomeWordEffect::DrawWord(AwesomeWordType last) const {
    std::vector<AwesomeWordType> others;
    for (const auto& [type, model] : awesomeWords)
        if (type != last) others.push_back(type);
    // The last word is left out of the draw, so no word comes twice running unless there is no
    // other.
    return others.empty() ? last : platform::Random::ForLooks().Pick(others);
}

void AwesomeWordEffect::Config(engine::ViewReports& reports, Vector2 screenInWorld) {
    // The tweens of an earlier run have to go first, or they would pull at the same parts as the
    // new ones.
    ResetEffect();
    OnSpawned();
    const AwesomeWordType chosen = DrawWord(reports.LastAwesomeWord());
    reports.SetLastAwesomeWord(chosen);
    PlayOneOf(fxSounds);
    if (const AwesomeWordModel* model = awesomeWords.Find(chosen)) {
        text->SetKey(model->text);
        plate->SetSprite(model->plate);
        toy->SetSprite(model->toy);
        PlayOneOf(model->soundNames);
    }

    platform::Object& flyer = *wordContainer;
    platform::Object& letters = word->GetObject();
    platform::Object& star = rotatingStar->GetObject();
    SetAlpha(*word, 1);
    for (stage::SpriteView* glow : {&*rotatingStar, &*yellowBackground, &*purpleBackground}) {
        SetAlpha(*glow, 0);
        glow->GetObject().SetWorldPosition(ScreenMiddle);
    }
    for (stage::SpriteView* flash : {&*yellowBackground, &*purpleBackground})
        flash->SetSize(screenInWorld / GetObject().ToWorld().x.Length());
    flyer.SetPosition({});
    flyer.SetScale(Vector2{0.18, 0.45});
    letters.SetAngle(0);
    star.SetAngle(0);
    star.SetScale(0.62);

    // Read after the flyer is back at its home, since the path depends on where it starts.
    const Vector2 start = flyer.WorldPosition();
    const Vector2 way = ScreenMiddle - start;
    // Overshoots the middle by 0.5 along the way: from (0, -4) the end is (0, 0.5). A start in the
    // middle itself has no direction, and dividing by its length of zero must be avoided.
    const Vector2 end = way.Length() > 0 ? ScreenMiddle + way * (0.5 / way.Length()) : ScreenMiddle;
    // Dividing by less than 2 bends the path away from the straight line's midpoint: here y is
    // -3.5 / 1.5, about -2.33, instead of -1.75.
    const Vector2 between{(start.x + end.x) / 1.2, (start.y + end.y) / 1.5};
    spin = platform::TurnBy(star, -360).AtSpeed(20).Loop(platform::Endless).Play();

    show = {};
    show.Insert(0, Fade(*yellowBackground, 0.4).Over(0.125));
    show.Insert(0.125, Fade(*yellowBackground, 0).Over(0.625));
    show.Insert(0, Fade(*purpleBackground, 0.8).Over(0.33));
    show.Insert(0.33, Fade(*purpleBackground, 0).Over(3));

    show.Insert(0.17, ScaleTo(star, 1).Over(0.42));
    show.Insert(0.17, Fade(*rotatingStar, 1).Over(0.08));
    show.Insert(0.59, ScaleTo(star, 0.55).Over(0.4));
    show.Insert(0.59, Fade(*rotatingStar, 0.76).Over(0.4));
    show.Insert(0.95, Fade(*rotatingStar, 0).Over(0.17));
    // The star has faded out by now, 0.95 + 0.17, and its turning is endless, so it must be
    // stopped by hand.
    show.Insert(1.12, [this] { spin.Kill(); });

    show.Insert(0, platform::Follow(flyer, {between, end}, platform::PathSpace::World).Over(0.25));
    show.Insert(0, platform::TurnTo(letters, 15).Over(0.25));
    show.Insert(0, ScaleTo(flyer, Vector2{1.05, 0.98}).Over(0.25));
    // Takes back the overshoot, while the scale settles at 1 by 0.41; the word then rests until
    // 0.83.
    show.Insert(0.25, platform::MoveToInWorld(flyer, ScreenMiddle).Over(0.16));
    show.Insert(0.25, ScaleTo(flyer, 0.96).Over(0.08));
    show.Insert(0.33, ScaleTo(flyer, 1).Over(0.08));
    show.Insert(0.83, ScaleTo(flyer, Vector2{0.95, 1.15}).Over(0.12));
    show.Insert(0.83, platform::MoveToInWorld(flyer, {0, 0.3}).Over(0.12));
    show.Insert(0.95, ScaleTo(flyer, Vector2{0.24, 0.65}).Over(0.17));
    show.Insert(0.95, platform::MoveToInWorld(flyer, {0, -0.6}).Over(0.17));
    show.Insert(0.95, platform::TurnTo(letters, 5).Over(0.17));
    show.Insert(0.95, Fade(*word, 0).Over(0.17));
    // The reports are held by reference, so they must live until this has run or ResetEffect has
    // killed the sequence.
    show.Insert(1.12, [&reports] { reports.SetAwesomeWordActive(false); });
    // The effect ends 5 seconds after the word is gone; the slower purple flash is through at
    // 3.33.
    show.Insert(6.12, [this] { AnimationFinished(); });
    show.Play();
}

void AwesomeWordEffect::ResetEffect() {
    M3BaseAwesomeWord::ResetEffect();
    spin.Kill();
    show.Kill();
}

}  // namespace board_view

/*
 * Draws the tutorial: darkness with holes, tapping fingers and the speech bubble. Each of the
 * three Show...Tutorial methods first makes the darkness, where it needs one, and then adds holes,
 * fingers and words to it. The holes belong to the darkness and vanish with it, while finger loops
 * and a delayed step are kept in tutorialTweens, so that ForgetPlaces can stop them.
 * HideTutorialVisuals undoes all of this, whichever kind of step was shown, and does no harm if
 * there was none.
 */
#include "meta/level/tutorial/tutorial_engine_visualizer.h"

#include "game/registry/data_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/scenes.h"
#include "platform/shared_settings.h"
#include "platform/stage/mask.h"
#include "platform/templates.h"

namespace platform {

using meta::TutorialStyle;

template <>
constexpr auto JsonMembers<TutorialStyle> =
    std::tuple{JsonMember{"elementHighlightSize", &TutorialStyle::elementHighlightSize},
               JsonMember{"elementHighlightSprite", &TutorialStyle::elementHighlightSprite},
               JsonMember{"uiHighlightSize", &TutorialStyle::uiHighlightSize},
               JsonMember{"uiHighlightSprite", &TutorialStyle::uiHighlightSprite}};

// A specialization has to be declared before the first use that would instantiate the template, so
// it stands ahead of the methods that read the style.
template <>
TutorialStyle& Settings<TutorialStyle>() {
    return SharedSettings<TutorialStyle, "tutorial_style">();
}

}  // namespace platform

namespace meta {
namespace {

constexpr double FadeTime = 0.25;  // of the darkness

}  // namespace

void TutorialEngineVisualizer::Reset() {
    HideTutorialVisuals();
    // The object is switched off outright, without waiting for the closing movement.
    // ShowTextBubble switches it on again.
    TutorialAnimation->GetObject().SetActive(false);
}

void TutorialEngineVisualizer::HideTutorialVisuals() {
    HideBlackout();
    ForgetPlaces();
    HighlightsContainer->SetOn(false);
    onBlackoutTapped.End();
    HideTextBubble();
}

void TutorialEngineVisualizer::ForgetPlaces() {
    // This also stops a step that still waits for its delay. Shown once more, it waits the full
    // delay again.
    for (const platform::Tween& tween : std::exchange(tutorialTweens, {})) tween.Kill();
    TakeFingersAway();
}

// ---- The three kinds of steps

void TutorialEngineVisualizer::ShowElementTutorial(const std::string& text, const Vector2* piece,
                                                   TutorialBubblePosition position, Callback onTapped) {
    ActiveBlackout();
    // With a piece the callback is dropped and no tap handler is set: the move on the board has to
    // end the step.
    if (piece)
        Point(*piece, 1, 1);
    else
        EnableBlackoutInteraction(std::move(onTapped));
    if (!text.empty()) ShowTextBubble(text, position);
}

void TutorialEngineVisualizer::ShowUITutorial(const std::string& text, const std::string& uiElementName,
                                              TutorialBubblePosition position, double delay, Callback onTapped) {
    // Everything is captured by value, because with a delay this runs after the arguments are
    // gone. Without an element name there is only the bubble, with neither darkness nor a tap to
    // wait for.
    const auto show = [this, text, uiElementName, position, onTapped = std::move(onTapped)] {
        if (!uiElementName.empty()) {
            ActiveBlackout();
            EnableBlackoutInteraction(onTapped);
            if (const Object* element = platform::Scenes::Named(uiElementName)) HighlightUI(*element);
        }
        ShowTextBubble(text, position);
    };
    if (delay > 0)
        tutorialTweens.push_back(platform::After(delay, show).SetTarget(*this));
    else
        show();
}

// The finger taps the booster's button, then the piece.
void TutorialEngineVisualizer::ShowBoosterTutorial(const std::string& text, const std::string& uiElementName,
                                                   const Vector2* piece, TutorialBubblePosition position) {
    ActiveBlackout();
    if (const Object* button = platform::Scenes::Named(uiElementName)) {
        HighlightUI(*button);
        // Both loops last 3.2 in all, 2 + 1.2 here and 3.2 + 0 for the piece, so they keep in
        // step: button at 2, piece at 3.2, button at 5.2, piece at 6.4. Change the pauses only
        // together.
        Point(button->WorldPosition(), 2, 1.2);
    }
    if (piece) Point(*piece, 3.2, 0);
    ShowTextBubble(text, position);
}

// ---- Darkness and light

// What is dark already stays so.
void TutorialEngineVisualizer::ActiveBlackout() {
    // The old darkness goes with its holes, but its present alpha is where the new one starts, so
    // the screen doesn't flash between two steps.
    const float before = blackout ? blackout->FindBelow<stage::SpriteView>()->GetColor().a : 0;
    if (blackout) blackout->Destroy();
    blackout = platform::Templates::Make("Level Blackout"_template, &HighlightsContainer->GetObject());
    auto& shade = *blackout->FindBelow<stage::SpriteView>();
    platform::Color color = shade.GetColor();
    // Takes the wanted alpha out of the template's colour and puts the starting one in.
    const double alpha = std::exchange(color.a, before);
    shade.SetColor(color);
    platform::Fade(shade, alpha).Over(FadeTime).Play();
}

void TutorialEngineVisualizer::HideBlackout() {
    if (!blackout) return;
    auto& shade = *blackout->FindBelow<stage::SpriteView>();
    // A fade-in that is still running would work against the fade-out.
    platform::KillTweensOf(shade);
    // The callback holds its own reference, as blackout is cleared at once. A step shown meanwhile
    // gets a darkness of its own, and this one fades to its end.
    platform::Fade(shade, 0).Over(FadeTime).OnComplete([left = blackout] { left->Destroy(); }).Play();
    blackout = {};
}

// A tap counts in the holes of the darkness, too.
void TutorialEngineVisualizer::EnableBlackoutInteraction(Callback onTapped) {
    HighlightsContainer->SetOn(true);
    onBlackoutTapped = HighlightsContainer->Clicked.Subscribe(std::move(onTapped));
}

void TutorialEngineVisualizer::HighlightElement(Vector2 place, double square) {
    constexpr double SquareOfPictures = 128;
    if (!blackout) return;
    const auto& style = platform::Settings<TutorialStyle>();
    // Subtracting the local origin leaves a pure width without the offset. If a square is 64 wide
    // in local units, the scale is 0.5 and a light of 300 becomes 150.
    const double scale = (blackout->ToLocal({square, 0}) - blackout->ToLocal({})).x / SquareOfPictures;
    HighlightAtPosition(place, style.elementHighlightSprite, style.elementHighlightSize * scale);
}

void TutorialEngineVisualizer::HighlightUI(const Object& thing) {
    constexpr double Margin = 7;
    const auto& style = platform::Settings<TutorialStyle>();
    const auto* rect = thing.Find<views::Rect>();
    if (!rect) return HighlightAtPosition(thing.WorldPosition(), style.uiHighlightSprite, style.uiHighlightSize);
    const stage::Box box = rect->Inside();
    const Vector2 size{box.Width() + 2 * Margin, box.Height() + 2 * Margin};
    // The margin counts on both sides: 100 by 50 becomes 114 by 64, a ratio of 1.78, and gets the
    // wide picture; 100 by 60 becomes 114 by 74, a ratio of 1.54, and doesn't.
    const bool isWide = size.x > 1.6 * size.y;
    HighlightAtPosition(thing.ToWorld(box.Middle()), isWide ? "hole_wide"_picture : style.uiHighlightSprite, size);
}

void TutorialEngineVisualizer::HighlightAtPosition(Vector2 place, const std::string& sprite, Vector2 size) {
    if (!blackout) return;
    const Vector2 middle = blackout->ToLocal(place);
    const Vector2 half = size * 0.5;
    // Each call adds one more mask, so a step can have several holes.
    auto& hole = blackout->Add<stage::Mask>();
    if (!sprite.empty()) hole.SetSprite(sprite);  // else it is the box
    hole.SetBox({middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y});
    hole.SetCutsOut(true);
}

// ---- The finger

void TutorialEngineVisualizer::Point(Vector2 place, double delayBefore, double delayAfter) {
    platform::Sequence loop;
    loop.AppendPause(delayBefore);
    loop.Append([this, place] { Click(place); });
    loop.AppendPause(delayAfter);
    // An endless loop ends only when it is killed, so it has to be kept in the list.
    tutorialTweens.push_back(loop.Loop(platform::Endless).SetTarget(*this).Play());
}

void TutorialEngineVisualizer::Click(Vector2 place) {
    constexpr double Lifetime = 0.734;
    const auto hand = UIManager::UIPool().Spawn<stage::ClipPlayer>("Click Effect"_template, &*ClickContainer);
    hand->GetObject().SetWorldPosition(place);
    hand->Play("palec_standart"_movement);
    // The hand goes back to the pool by itself, so the loops don't pile up hands.
    UIManager::UIPool().Despawn(hand->GetObject(), Lifetime);
}

void TutorialEngineVisualizer::DrawLine(const std::vector<Vector2>& way, double duration) {
    const auto hand = UIManager::UIPool().Spawn<stage::ClipPlayer>("Click Effect"_template, &*ClickContainer);
    hand->GetObject().SetWorldPosition(way.front());
    hand->Play("palec_dolgoe"_movement);
    platform::Sequence line;
    // Each point gets an equal share of the time, even the first, where the hand already is. With
    // 4 points over 2 it rests for 0.5 and then moves for 1.5.
    for (const Vector2 place : way)
        line.Append(platform::MoveTo(hand->GetObject(), ClickContainer->ToLocal(place))
                        .Over(duration / static_cast<double>(way.size()))
                        .With(platform::Ease::Linear));
    line.Play();
    UIManager::UIPool().Despawn(hand->GetObject(), duration);
}

void TutorialEngineVisualizer::TakeFingersAway() {
    // Walks over a copy, so that it doesn't matter what Despawn does to the list of children.
    for (Object* hand : std::vector(ClickContainer->Children())) UIManager::UIPool().Despawn(*hand);
}

// ---- The words

void TutorialEngineVisualizer::ShowTextBubble(const std::string& text, TutorialBubblePosition position,
                                              const std::string& face) {
    const auto* hedgehog = game::DataManager::Instance().GetMainCharacter();
    if (!face.empty())
        tooltipIcon->SetSprite(face);
    else if (hedgehog)
        tooltipIcon->SetSprite(hedgehog->GetEmotionSprite(game::DialogAuthorEmotion::Neutral));
    // The same words shown again, as after a change of the board's size, don't play the opening
    // movement once more.
    const bool isNew = !isBubbleShown || bubbleText->Text() != text;
    bubbleText->SetText(text);
    const bool isTop = position == TutorialBubblePosition::Top;
    Object& bubble = Bubble->GetObject();
    bubble.SetActive(true);
    Bubble->anchor = {0.5, isTop ? 1.0 : 0.0};
    // With the same pivot as anchor the bubble lies inside the edge it hangs on, at the top as at
    // the bottom.
    Bubble->pivot = Bubble->anchor;
    if (isNew) TutorialAnimation->Play("show_bubble"_movement);
    isBubbleShown = true;
}

void TutorialEngineVisualizer::HideTextBubble() {
    // Only a bubble that is up plays the closing movement, so repeated calls do nothing.
    if (std::exchange(isBubbleShown, false)) TutorialAnimation->Play("hide_bubble"_movement);
}

}  // namespace meta

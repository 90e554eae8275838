/*
 * Turns what the scenarios want said or pointed at into calls on the tutorial visualizer. A line
 * of dialogue gets a face, a place at the top or the bottom and a timer that takes it away again.
 * Until SpeakThrough has handed over a visualizer nothing is shown, and while a tutorial step is
 * active the bubble is left to that step.
 */
#include "meta/level/tutorial/spoken_dialogs.h"

#include "engine/ports/board_camera.h"
#include "engine/turn/m3_engine_line.h"
#include "game/registry/data_manager.h"
#include "meta/level/boosters/booster_bar.h"
#include "platform/stage/texts.h"

namespace meta {
namespace {

using engine::DialogEmotion;
using engine::DialogGender;
using game::DialogAuthorEmotion;

std::string FaceOf(const engine::DialogTooltip& tooltip) {
    const auto* speaker =
        game::DataManager::Instance().GetDialogAuthorByName(tooltip.gender == DialogGender::Boy ? "Gustav" : "Me");
    // An empty name makes the visualizer fall back to the main character's neutral face.
    if (!speaker) return "";
    return speaker->GetEmotionSprite(tooltip.emotion == DialogEmotion::Nice   ? DialogAuthorEmotion::Joy
                                     : tooltip.emotion == DialogEmotion::Hard ? DialogAuthorEmotion::Anxiety
                                                                              : DialogAuthorEmotion::Neutral);
}

engine::M3EngineLine& Engine() { return *engine::M3EngineLine::SharedEngine; }

Vector2 OnScreen(Vector2 place) { return Engine().camera.WorldToScreen(place); }

}  // namespace

// A lesson needs the same bubble.
bool SpokenDialogs::MaySpeak() const { return visualizer && !Engine().tutorials.IsTutorialActive(); }

void SpokenDialogs::ShowDialogTooltip(std::string_view /*key*/, const engine::DialogTooltip& tooltip) {
    constexpr double TimeToRead = 4;
    if (!MaySpeak() || tooltip.localizedKey.empty()) return;
    const bool isTop = tooltip.tutorialPos == engine::TutorialDialogPosition::Up;
    visualizer->ShowTextBubble(stage::Texts::Of(tooltip.localizedKey),
                               isTop ? TutorialBubblePosition::Top : TutorialBubblePosition::Bottom, FaceOf(tooltip));
    // The timer of an earlier line must go first. With lines at 0 and 3 it would hide the second
    // one at 4, not at 7.
    timeToRead.Kill();
    timeToRead = platform::After(TimeToRead, [this] { HideDialog({}); }).SetTarget(*visualizer);
}

void SpokenDialogs::HideDialog(std::string_view /*key*/) {
    // The timer ends even during a lesson, but the bubble then shows the lesson's words and stays.
    timeToRead.Kill();
    if (MaySpeak()) visualizer->HideTextBubble();
}

void SpokenDialogs::ShowBoosterHintDialog(const engine::ScenarioItem& item, DialogGender, DialogEmotion) {
    const BoosterBar* bar = visualizer ? BoosterBar::Current() : nullptr;
    if (!bar) return;
    if (auto* button = bar->GetBoosterButtonByKind(static_cast<M3BoosterKind>(item.booster_index)))
        button->StartTutorialScaleBounce(item.localizedKey);
}

void SpokenDialogs::ShowEffect(std::string_view name, Vector2 place) {
    if (visualizer && name == "M3ClickEffect") visualizer->Click(OnScreen(place));
}

void SpokenDialogs::ShowFingerEffect(Vector2 /*from*/, const std::vector<Vector2>& path, double duration) {
    if (!visualizer) return;
    std::vector<Vector2> way;
    // The path comes in board world coordinates, the visualizer wants screen pixels.
    for (const Vector2 place : path) way.push_back(OnScreen(place));
    visualizer->DrawLine(way, duration);
}

void SpokenDialogs::StopFingerEffect() {
    if (visualizer) visualizer->TakeFingersAway();
}

}  // namespace meta

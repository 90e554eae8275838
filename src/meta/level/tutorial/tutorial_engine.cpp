/*
 * Walks through the steps of a tier one at a time and decides which moves and boosters the player
 * may use meanwhile. Use has to come first, then ResetEngine and SetupLevelTierTutorials, which
 * copies the steps in; TryProcessTutorial shows a step once its turn has come. CompleteTutorial
 * ends a shown step, after a tap on the screen or through AdvanceTutorial, and MoveToNextTutorial
 * picks the one that follows. The checks on moves and on taking a booster read the same step and
 * flags, and allow everything once the steps are over.
 */
#include "meta/level/tutorial/tutorial_engine.h"

#include <algorithm>

#include "engine/ports/board_camera.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/boosters/pre_boosters.h"
#include "engine/rules/tap/group_labels.h"
#include "engine/turn/m3_engine_line.h"
#include "game/profile/level_progress.h"
#include "game/records/reward_traits.h"
#include "platform/scenes.h"
#include "platform/stage/texts.h"

namespace meta {
namespace {

using engine::M3BoosterKind;
using engine::M3Element;

engine::M3EngineLine& Engine() { return *engine::M3EngineLine::SharedEngine; }

// The x of a tutorial point is the column and its y the row, but a Position takes the row first:
// {3, 5} becomes {5, 3}. Fractions are cut off.
engine::Position ToPosition(Vector2 point) { return {static_cast<int>(point.y), static_cast<int>(point.x)}; }

Vector2 OnScreen(engine::Position at) { return Engine().camera.WorldToScreen(Engine().board.WorldPosition(at)); }

void LightUp(TutorialEngineVisualizer& screen, engine::Position at) {
    // The width of a square is the distance between two neighbours on the screen, so it follows
    // the camera's zoom.
    screen.HighlightElement(OnScreen(at), OnScreen({0, 1}).x - OnScreen({0, 0}).x);
}

std::string TextOf(const TierTutorial& step) {
    return step.tutorialText.empty() ? "" : stage::Texts::Of(step.tutorialText);
}

// A booster that has no button would hold the turn for ever.
bool CanBeShown(const TierTutorial& step) {
    return step.tutorialKind != TutorialKind::BoosterTutorial || platform::Scenes::Named(step.uiElementName);
}

}  // namespace

// ---- The steps of a tier

void TutorialEngine::ResetEngine(bool) {
    onBoardMoved.End();
    Visualizer->Reset();
    // currentTutorial points into this list, so both have to be cleared together.
    tierTutorals.clear();
    currentTutorial = nullptr;
    tutorialIndex = 0;
    isAllTutorialsProceeded = true;
    isCurrentTutorialIsDone = isShown = needToAdvance = false;
}

void TutorialEngine::SetupLevelTierTutorials(int levelIndex, int tierIndex) {
    if (Engine().level.RunnedFromConstructor()) return;
    const Tutorial* tutorial = TutorialsCollection::Instance().Turorials.Find(levelIndex);
    if (!tutorial) return;
    // The gift comes before the search for the tier, so a tier without steps brings it too.
    if (tutorial->boosterKind != M3BoosterKind::None) {
        Engine().manager.AddBoosterCountByKind(tutorial->boosterKind, tutorial->amount, true);
        Engine().ui.UpdateBoosterButtons();
    }
    const TutorialSequence* tier = tutorial->Tier.Find(tierIndex);
    if (!tier) return;
    // Steps are appended, so the list must have been emptied by ResetEngine. A booster's button
    // has to exist by now, or its step is dropped for the whole tier.
    std::ranges::copy_if(tier->Tutorials, std::back_inserter(tierTutorals), CanBeShown);
    if (tierTutorals.empty()) return;
    isAllTutorialsProceeded = false;
    // Taken only after the list is complete, as a growing vector would move its steps and leave
    // the pointer behind.
    currentTutorial = &tierTutorals.front();
}

bool TutorialEngine::IsDue(int turnsMaked) const {
    // A step of -1 is due on any turn, a step of 2 only while exactly 2 turns are made.
    return currentTutorial && (currentTutorial->step == -1 || currentTutorial->step == turnsMaked);
}

bool TutorialEngine::CanProcess(int turnsMaked) const { return !isAllTutorialsProceeded && IsDue(turnsMaked); }

void TutorialEngine::TryProcessTutorial(int turnsMaked) {
    // May be called again and again: a step that is already on the screen is not built a second
    // time.
    if (CanProcess(turnsMaked) && !isShown) StartTutorial();
}

void TutorialEngine::StartTutorial() {
    isShown = true;
    ShowStep();
    // Holes and fingers are placed in screen pixels, so a new board size makes them wrong. The old
    // fingers go first, or they would keep tapping at the old place.
    onBoardMoved = Engine().ui.OnSizeChanged.Subscribe([this] {
        Visualizer->ForgetPlaces();
        ShowStep();
    });
}

void TutorialEngine::ShowStep() {
    const TierTutorial& step = *currentTutorial;
    if (step.tutorialKind == TutorialKind::UITutorial)
        return Visualizer->ShowUITutorial(TextOf(step), step.uiElementName, step.textPosition, step.delay,
                                          [this] { OnScreenTapped(); });
    const bool isBooster = step.tutorialKind == TutorialKind::BoosterTutorial;
    const M3Element* target = isBooster || step.needToClick ? GetElementForClick() : nullptr;
    // A step that wants a tap on a piece but finds none can't be ended by a move, so the tap on
    // the screen has to lead on to the next step.
    needToAdvance = !isBooster && step.needToClick && !target;
    const std::optional<Vector2> place = target ? std::optional(OnScreen(target->GetPosition())) : std::nullopt;
    // Points to a local value, so the visualizer has to copy the place before this method returns.
    const Vector2* const finger = place ? &*place : nullptr;
    if (isBooster)
        Visualizer->ShowBoosterTutorial(TextOf(step), step.uiElementName, finger, step.textPosition);
    else
        Visualizer->ShowElementTutorial(TextOf(step), finger, step.textPosition, [this] { OnScreenTapped(); });
    // Comes last, because the holes are cut into the darkness that the calls above have just made.
    HighlightTutorialElements();
}

// Steps that show no piece to tap end with a tap anywhere. One about the screen, or one that found no piece, gives way
// to the next at once, any other with the next move.
void TutorialEngine::OnScreenTapped() {
    // Read before MoveToNextTutorial puts another step in its place.
    const bool isAboutScreen = currentTutorial && currentTutorial->tutorialKind == TutorialKind::UITutorial;
    CompleteTutorial();
    if (!isAboutScreen && !std::exchange(needToAdvance, false)) return;
    MoveToNextTutorial();
    // With 0 the next step shows at once if it is set for turn 0 or for any turn.
    if (isAboutScreen) TryProcessTutorial(0);
    // Pre-boosters wait until no step holds the turn.
    if (!CanProcess(Engine().turn.turnsMaked)) Engine().preBoosters.ConfigPreBoosters();
}

void TutorialEngine::AdvanceTutorial() {
    if (!currentTutorial || isAllTutorialsProceeded) return;
    // Does nothing if a tap has already ended the step; then only the move to the next one is
    // left. A step that was never shown isn't done, and so can't be skipped here.
    CompleteTutorial();
    MoveToNextTutorial();
}

void TutorialEngine::CompleteTutorial() {
    // Clearing the flag while reading it makes a second call harmless.
    if (!std::exchange(isShown, false)) return;
    onBoardMoved.End();
    isCurrentTutorialIsDone = true;
    Visualizer->HideTutorialVisuals();
}

void TutorialEngine::MoveToNextTutorial() {
    if (!isCurrentTutorialIsDone || isAllTutorialsProceeded) return;
    // With two steps the index goes from 0 to 1, and then 2 ends the tier. currentTutorial stays
    // on the last step and the done flag stays set, so the tutorial no longer counts as active.
    if (++tutorialIndex >= tierTutorals.size()) {
        isAllTutorialsProceeded = true;
        return;
    }
    currentTutorial = &tierTutorals[tutorialIndex];
    isCurrentTutorialIsDone = false;
}

// ---- What the player may do

bool TutorialEngine::CanProcessTutorialElementTurn(const M3Element* element, int turnsMaked) const {
    // HasCorrectElement stands last because it reads the current step and walks the whole board.
    // If it finds nothing, any move is allowed.
    if (isAllTutorialsProceeded || !currentTutorial || currentTutorial->tutorialKind == TutorialKind::UITutorial ||
        !element || !IsDue(turnsMaked) || !HasCorrectElement())
        return true;
    const bool isBooster = currentTutorial->tutorialKind == TutorialKind::BoosterTutorial;
    // The selected booster must fit as well: the step's own for a booster step, none at all for a
    // step about pieces.
    return IsCorrectElementClick(*element) &&
           Engine().boosters.SelectedBooster() == (isBooster ? currentTutorial->boosterKind : M3BoosterKind::None);
}

bool TutorialEngine::IsCorrectElementClick(const M3Element& element) const {
    if (currentTutorial->clickByKind) return element.kind == currentTutorial->elementKind;
    return std::ranges::any_of(currentTutorial->clickableElements,
                               [&](Vector2 point) { return ToPosition(point) == element.GetPosition(); });
}

// Without a piece that can start a turn the step would hold the player for ever.
bool TutorialEngine::HasCorrectElement() const {
    // The groups are worked out anew on each call, so they fit the board as it is now.
    engine::GroupLabels groups(Engine());
    groups.Initialize(Engine().board.MaxRows(), Engine().board.MaxColumns());
    groups.RefreshAreas();
    const M3BoosterKind booster = currentTutorial->boosterKind;
    const bool isForBooster = currentTutorial->tutorialKind == TutorialKind::BoosterTutorial;
    // Only under the Tap2 rule does a piece need a group that can match; otherwise the right kind
    // or place is enough.
    const bool mustMatch = currentTutorial->tutorialKind == TutorialKind::ElementTutorial &&
                           Engine().RuleType() == engine::MatchStrategyType::Tap2;
    return std::ranges::any_of(Engine().board.Elements(), [&](const M3Element* element) {
        return element && IsCorrectElementClick(*element) &&
               (!isForBooster || Engine().boosters.ElementCanBeTargetOfBooster(*element, booster)) &&
               (!mustMatch || (!IsHeld(*element) && groups.CanMatch(groups.GetConnectedElements(*element))));
    });
}

bool TutorialEngine::CanSelectBooster(M3BoosterKind kind) const {
    // IsDue is false without a current step, so the line below always has one to read. A due step
    // that isn't done allows its own booster only, and one of another kind allows none.
    return isAllTutorialsProceeded || isCurrentTutorialIsDone || !IsDue(Engine().turn.turnsMaked) ||
           (currentTutorial->tutorialKind == TutorialKind::BoosterTutorial && currentTutorial->boosterKind == kind);
}

M3BoosterKind TutorialEngine::GetTutorialBoosterKind() const {
    return currentTutorial ? currentTutorial->boosterKind : M3BoosterKind::None;
}

bool TutorialEngine::IsBoosterFree(M3BoosterKind kind) const {
    // Asks neither for the turn nor whether the step is done, so the booster stays free after the
    // last step.
    return currentTutorial && currentTutorial->boosterKind == kind;
}

int TutorialEngine::FirstLevelOf(M3BoosterKind kind) {
    const game::RewardTraits* reward = game::FindBooster(kind);
    return reward ? reward->booster.firstLevel : 0;
}

bool TutorialEngine::CheckIsBoosterAvailable(M3BoosterKind kind) const {
    const int level = GetBoosterAvailableLevel(kind);
    // 0 means that the booster never comes, so it must not pass as a level already reached. A
    // booster of level 5 is there from index 5 on.
    return Engine().level.RunnedFromConstructor() || (level > 0 && game::UserData::GetLevelIndex() >= level);
}

// ---- What is lit up

const M3Element* TutorialEngine::GetElementForClick() const {
    const TierTutorial& step = *currentTutorial;
    // Only the first of the listed places gets the finger, though a tap on each of them counts.
    if (!step.clickByKind)
        return step.clickableElements.empty() ? nullptr
                                              : Engine().board.GetElementAt(ToPosition(step.clickableElements.front()));
    for (const M3Element* element : Engine().board.Elements())
        if (element && element->kind == step.elementKind) return element;
    return nullptr;
}

void TutorialEngine::HighlightTutorialElements() const {
    const TierTutorial& step = *currentTutorial;
    for (const Vector2 point : step.clickableElements) LightUp(*Visualizer, ToPosition(point));
    if (!step.highlightByKind) return;
    // With 2 the first two matches are lit, with 0 none. A negative count never gets to 0 and so
    // lights them all.
    int left = step.elementsCountForHighlight;
    for (const M3Element* element : Engine().board.Elements())
        if (left != 0 && element && ShouldHighlight(*element)) {
            LightUp(*Visualizer, element->GetPosition());
            --left;
        }
}

bool TutorialEngine::ShouldHighlight(const M3Element& element) const {
    const TierTutorial& step = *currentTutorial;
    const engine::M3Cell* cell = Engine().board.GetCellAt(element.GetPosition());
    // One match of the three is enough. A kind left at None is skipped, or it would match
    // everything that has none.
    return (step.elementKind != engine::M3ElementKind::None && element.kind == step.elementKind) ||
           (step.blockerKind != engine::M3ElementBlockerKind::kNone && element.blocker &&
            element.blocker->elemBlockerKind == step.blockerKind) ||
           (step.cellBlockerKind != engine::M3CellBlockerKind::None && cell && cell->blocker &&
            cell->blocker->cellBlockerKind == step.cellBlockerKind);
}

void TutorialEngine::ShowTextBubble(std::string_view text, engine::BubblePosition position) {
    if (isShown) return;  // the step speaks
    Visualizer->ShowTextBubble(std::string(text), position == engine::BubblePosition::Top
                                                      ? TutorialBubblePosition::Top
                                                      : TutorialBubblePosition::Bottom);
}

}  // namespace meta

/*
 * Runs the editor's screen: at each late update it refreshes the settings if the board reports a
 * change, then reads the keys and, while a level is edited, the pointer. Start has to come first,
 * since it makes the board editor and the grid's pointer that nearly everything else uses.
 * OpenLevel closes the former level and goes on to OpenTier, which ties the editor to one of the
 * three tiers and its undo stack. m_level points to a level of the shelf, is null while none is
 * open, and is shared by the settings, the keys and the buttons.
 */
#include "tools/editor/level_constructor.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "platform/clock.h"
#include "platform/stage/camera.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/right_button.h"
#include "platform/stage/screen.h"
#include "tools/board/lacks.h"
#include "tools/editor/constructor_helper.h"
#include "tools/editor/palette.h"

namespace tools {
namespace {

using stage::Keys;

// Not when it is switched off, or behind a popup.
bool CanBePressed(const platform::Object& control) {
    // Only the middle is tested, so a control that is covered just at its edge still counts.
    const Vector2 middle = control.ToWorld(control.Find<views::Rect>()->Inside().Middle());
    return stage::PointerTargets::TopAt(middle) == control.Find<stage::PointerTarget>();
}

}  // namespace

// ---- The screen

void LevelConstructor::Made() {
    m_cursorItem->GetObject().SetActive(false);
    // The flag tells FollowPointer that the button is held. An Up without a Down on the grid, or
    // after EndStroke has cleared the flag, does nothing.
    onTouch = grid->Happened.Subscribe([this](const stage::PointerEvent& event) {
        if (event.phase == stage::PointerPhase::Down) isPressedOnGrid = true;
        if (event.phase == stage::PointerPhase::Up && isPressedOnGrid) {
            FollowPointer();  // a quick click is over before the step
            isPressedOnGrid = false;
        }
    });
}

void LevelConstructor::Start(const LevelFolder::Path& persistentData, EditorBoard& shownOn, Host& itsHost) {
    board = &shownOn;
    // Uses m_level unchecked, so the board may report a change only while a level is open.
    board->onLevelChanged = [this] {
        m_level->haveUnsavedChanges = true;
        pointerOnGrid->ToolChanged();
    };
    host = &itsHost;
    // Comes before the board, the pointer, the palette and the settings, which are all handed this
    // very object.
    editor.emplace(shownOn);
    shownOn.Use(*editor);
    pointerOnGrid.emplace(*editor, shownOn);
    palette->Use(*editor, *settings);
    palette->onToolChanged = [this] {
        board->ShowGravity(editor->tool->kind == PaletteItemKind::Gravity);
        pointerOnGrid->ToolChanged();
    };
    settings->Use(*editor, *picker);
    settings->onChanged = [this] { board->OnLevelChanged(); };
    settings->onTierChosen = [this](int number) { OpenTier(number); };
    settings->onTool = [this](PaletteItem& item) { palette->SelectTool(item); };
    FitBoard();
    onResized = stage::Screen::Resized().Subscribe([this] { FitBoard(); });
    // Needs host and pointerOnGrid from above, since it asks the one whether a level is played and
    // ends the stroke of the other.
    SetConstructorActivated(false);
    shelf->Start(persistentData, *this);
}

void LevelConstructor::FitBoard() {
    // These are margins from the four edges of the screen in canvas units, not a box on it: left
    // and bottom count from the lower left corner, right and top are taken off the screen's size.
    constexpr stage::Box Panels{328, 46, 542, 220};
    const platform::Object& world = *board->GetObject().Parent();
    const auto* camera = world.FindBelow<stage::Camera>(true);
    const double pixels = stage::Canvas::PixelsPerUnit();
    const Vector2 screen = stage::Screen::Size();
    const Vector2 first = camera->ToWorld(Vector2{Panels.left, Panels.bottom} * pixels);
    const Vector2 last = camera->ToWorld(screen - Vector2{Panels.right, Panels.top} * pixels);
    board->FitInto({first.x, first.y, last.x, last.y});
    const stage::Box view = camera->View();
    world.Child("Backdrop")->Find<stage::SpriteView>()->SetSize({view.Width(), view.Height()});
}

void LevelConstructor::ShowErrorWithInfoText(const std::string& text) {
    errorInfoText->SetText(text);
    errorPanel->SetActive(true);
}

void LevelConstructor::SetConstructorActivated(bool isActive) {
    if (!isActive) EndStroke();
    isConstructorActive = isActive;
    // With no level open the panels stay, or nobody could reach the shelf. They go only when the
    // constructor is inactive while the host plays, so the host has to report playing before it
    // calls this. The way back shows exactly when they are hidden.
    ConstructorGUI->SetActive(isActive || !host->IsPlaying());
    wayBack->SetActive(!ConstructorGUI->IsActiveSelf());
    grid->GetObject().SetActive(isActive);
    // Depends on the level alone, so OpenLevel and CloseLevel set m_level before they come here.
    settings->GetObject().SetActive(m_level != nullptr);
}

// ---- The level

bool LevelConstructor::AsksBeforeItCloses() {
    if (views::TextField* field = views::TextField::Writing()) field->End();  // what was typed is a change, too
    if (!m_level || !(m_level->haveUnsavedChanges || shelf->IsSaving())) return false;
    // The question can't be answered within this call. True keeps the window open, and the routine
    // goes on in later steps.
    Component::Start(AskBeforeClosing());
    return true;
}

// Waits until the played level is gone and no save runs, because AskAboutChanges drops the request
// during a save. If the save has left nothing changed, the shelf quits without a question.
platform::Routine LevelConstructor::AskBeforeClosing() {
    host->StopLevel();
    while (host->IsPlaying() || shelf->IsSaving()) co_await platform::NextStep();
    errorPanel->SetActive(false);  // so that Escape closes the question
    shelf->AskAboutChanges(&stage::Screen::Quit);
}

bool LevelConstructor::IsChanged() {
    // Comes before the flag is read, so that a change made by recording the line is counted.
    editor->belts.RecordLine();
    return m_level && m_level->haveUnsavedChanges;
}

// Asking has an effect: a refusal also opens the error panel with its reason. CanBeSaved does the
// same, except while a level is played, when it refuses silently.
bool LevelConstructor::CanBeLeft() {
    if (editor->portals.IsWaiting())
        ShowErrorWithInfoText("A portal still has no way out.\nClick where pieces come out, or press Escape.");
    return !editor->portals.IsWaiting();
}

bool LevelConstructor::CanBeSaved() {
    if (host->IsPlaying() || !CanBeLeft()) return false;
    if (editor->ValidateConveyors()) return true;
    ShowErrorWithInfoText("Cant save/play level. Check conveyors for cycle or connection with portals");
    return false;
}

void LevelConstructor::OpenLevelWithHash(std::size_t hash) {
    if (M3Level* level = shelf->GetLevelWithHash(hash)) OpenLevel(*level);
}

void LevelConstructor::OpenLevel(M3Level& level) {
    // Opening the same level again would throw away its undo stacks, since CloseLevel empties
    // them.
    if (&level == m_level || editor->portals.IsWaiting()) return;
    CloseLevel();
    m_level = &level;
    // The last opened tier is recognized by its address; if none of the three matches, the first
    // one opens.
    int number = 1;
    for (int i = 1; i <= 3; ++i)
        if (&TierOf(level, i) == level.lastOpenedTier) number = i;
    SetConstructorActivated(true);
    OpenTier(number);
    shelf->ReloadLevelsLibrary();
}

void LevelConstructor::OpenTier(int number) {
    if (!m_level) return;
    // The settings may already show the tier that was asked for. A refusal fills them anew from
    // curSelectedTier, which still names the open one.
    if (!CanBeLeft()) return ShowLevelName();
    if (!editor->ValidateConveyors()) {
        ShowErrorWithInfoText("A belt leads nowhere yet.\nClose its ring, put portals at both ends, or take it away.");
        return ShowLevelName();
    }
    engine::M3Tier& tier = TierOf(*m_level, number);
    curSelectedTier = number;
    m_level->lastOpenedTier = &tier;
    // Each tier has a stack of its own, tier 2 the one at index 1, so undo still works after a
    // visit to another tier.
    editor->Open(tier, undoStacks[static_cast<std::size_t>(number - 1)]);
    editor->ResetMistToolLevel();
    board->OnBoardChanged();
    board->OnSettingsChanged();
}

void LevelConstructor::CloseLevel() {
    // The editor and the board let go while m_level is still set, and before the undo stacks are
    // emptied, one of which the editor was opened with.
    if (editor->tier.IsOpen()) editor->Close();
    board->Clear();
    undoStacks = {};
    m_level = nullptr;
    curSelectedTier = -1;
    SetConstructorActivated(false);
}

// The level's things are made anew, so nothing may show the old ones meanwhile.
void LevelConstructor::RevertLevel() {
    // CloseLevel resets both m_level and curSelectedTier, so they are kept here to open the same
    // tier again.
    M3Level* level = m_level;
    const int number = curSelectedTier;
    CloseLevel();
    level->RevertLastSavedVersion();
    m_level = level;
    SetConstructorActivated(true);
    OpenTier(number);
}

// ---- The pointer

void LevelConstructor::ShowTool() {
    const bool isShown = isConstructorActive && editor->tool && !IsBusy();
    m_cursorItem->GetObject().SetActive(isShown);
    if (isShown) m_cursorItem->Show(*editor->tool);
    help->SetText(Help());
}

std::string LevelConstructor::Help() const {
    if (!m_level) return "Two quick clicks open a level. \"New level\" begins one.";
    if (editor->portals.IsWaiting()) return "Now click where pieces come out again. Escape forgets the portal.";
    if (!editor->tool)
        return "Choose a tool on the right. R lays a whole field. Goals and moves stand above. Space plays it.";
    return pointerOnGrid->IsRefused() ? RefusalOf(*editor->tool) : HelpFor(*editor->tool);
}

void LevelConstructor::FollowPointer() {
    if (!isConstructorActive) return;
    const Vector2 place = stage::Pointer::Position();
    const auto* camera = board->GetObject().Parent()->FindBelow<stage::Camera>();
    // Only the topmost target counts, so the grid isn't drawn on through a popup or panel above
    // it.
    const bool isOver = stage::PointerTargets::TopAt(place) == &*grid;
    // A right press belongs to the grid only if it begins there; sliding on or off with the button
    // held changes nothing.
    if (stage::RightButton::WentDown())
        isRightPressedOnGrid = isOver;
    else if (!stage::RightButton::IsDown())  // a quick click is over before it is seen
        isRightPressedOnGrid = false;
    pointerOnGrid->Follow(camera->ToWorld(place), isOver, isPressedOnGrid, isRightPressedOnGrid);
    m_cursorItem->GetObject().SetWorldPosition(place + Vector2{16, 16} * stage::Canvas::PixelsPerUnit());
    constexpr double minScrollDelta = 0.1, minScrollCooldown = 0.05;
    const double wheel = stage::Pointer::Wheel();
    if (!isOver || !editor->tool || std::abs(wheel) < minScrollDelta) return;
    // At most one tool per 0.05 seconds, so that one turn of the wheel doesn't run through many.
    // After a change at 10.00 a turn at 10.03 is dropped, and one at 10.06 counts.
    if (platform::Clock::RealNow() - lastScrollTime < minScrollCooldown) return;
    lastScrollTime = platform::Clock::RealNow();
    palette->ScrollCursorItem(wheel > 0);
}

// Whoever still holds the button has to press anew.
void LevelConstructor::EndStroke() {
    isPressedOnGrid = isRightPressedOnGrid = false;
    pointerOnGrid->LetGo();
}

void LevelConstructor::LateUpdate() {
    if (!host) return;
    // m_level is asked first: without a level the board's mark isn't taken and waits for the next
    // one.
    if (m_level && board->TakeSettingsChanged()) {
        settings->ConfigUI(*m_level, curSelectedTier);
        palette->ShowColors();
    }
    HandleInput();
}

// ---- The keys

bool LevelConstructor::IsBusy() const {
    return views::TextField::Writing() || shelf->IsAsking() || errorPanel->IsActiveSelf() ||
           smartDropPopup->GetObject().IsActiveSelf() || picker->GetObject().IsActiveSelf();
}

void LevelConstructor::TabInputFields(bool isBack) {
    std::vector<views::TextField*> fields;
    const auto collect = [&](const auto& self, const platform::Object& object) -> void {
        if (auto* field = object.Find<views::TextField>(); field && CanBePressed(object)) fields.push_back(field);
        for (const platform::Object* child : object.Children()) self(self, *child);
    };
    // Goes through the whole screen, each object before its children, so this order is also the
    // order of Tab. The lambda is handed to itself because it can't call itself by name.
    collect(collect, GetObject());
    const auto present = std::ranges::find(fields, views::TextField::Writing());
    if (present == fields.end()) return;
    const auto index = static_cast<std::size_t>(present - fields.begin());
    // Going back adds size - 1 instead of taking 1 off, since the index is unsigned: with 4
    // fields, back from 0 is (0 + 3) % 4 = 3, the last one.
    fields[(index + (isBack ? fields.size() - 1 : 1)) % fields.size()]->Begin();
}

void LevelConstructor::HandleInput() {
    if (views::TextField::Writing() && Keys::WentDown("Tab")) return TabInputFields(ConstructorHelper::ShiftPressed());
    ShowTool();
    // The key that opened the panel must not close it.
    const bool hasStood = std::exchange(isTelling, errorPanel->IsActiveSelf());
    if (hasStood && isTelling && (Keys::WentDown("Escape") || Keys::WentDown("Return")))
        return errorPanel->SetActive(false);
    // Nothing below is reached while something else takes the keys, so a Space or an R typed into
    // a field neither plays the level nor fills the board.
    if (IsBusy()) {
        if (Keys::WentDown("Escape")) picker->Close(), smartDropPopup->Close(), shelf->CloseQuestions();
        return EndStroke();
    }
    if (host->IsPlaying()) {
        if (Keys::WentDown("Escape") || Keys::WentDown("Space")) return host->StopLevel();
        if (Keys::WentDown("I"))
            host->TakeScreenshots(fmt::format("Level {}-{}", m_level->levelName, curSelectedTier),
                                  ConstructorHelper::ShiftPressed());
        return;
    }
    if (isConstructorActive) {
        FollowPointer();
        if (Keys::WentDown("Escape")) return editor->portals.RemoveCurEnterPortal();
        if (Keys::WentDown("Space")) return PlayPressed();
        if (HandleEditingKeys(ConstructorHelper::CtrlPressed(), ConstructorHelper::ShiftPressed())) return;
    }
    // Stands outside the block above, so it also works while no level is open, and after an
    // editing key that wasn't used up.
    if (ConstructorHelper::CtrlPressed() && Keys::WentDown("S")) shelf->SavePressed(ConstructorHelper::ShiftPressed());
}

bool LevelConstructor::HandleEditingKeys(bool ctrl, bool shift) {
    // The copy is a model apart from the tier, and closing a level doesn't clear it, so it can be
    // pasted into another tier or another level.
    if (Keys::WentDown("C")) {
        if (ctrl)
            copiedTierData = editor->tier->ToModel();
        else
            editor->ResetField(false);
        return true;
    }
    if (!ctrl && Keys::WentDown("X")) {
        editor->Set(editor->tier->colors, {});
        palette->ShowColors();
    }
    if (ctrl && Keys::WentDown("V")) {
        if (copiedTierData) editor->PasteTier(*copiedTierData);
        return true;
    }
    // Has to be asked before undo, whose test Ctrl+Shift+Z would pass as well.
    if (ctrl && (Keys::WentDown("Y") || (shift && Keys::WentDown("Z")))) return editor->RedoOneAction(), true;
    if (ctrl && Keys::WentDown("Z")) return editor->UndoOneAction(), true;
    if (Keys::WentDown("R")) return editor->ResetField(true), true;
    // Forward goes 1, 2, 3 and round to 1. With Shift one more is added before the remainder,
    // which is a step back: from 1, (1 + 1) % 3 + 1 = 3.
    if (Keys::WentDown("Tab")) return OpenTier((curSelectedTier + (shift ? 1 : 0)) % 3 + 1), true;
    for (const auto& [key, direction] : {std::pair("Left", M3Direction::Left),
                                         {"Right", M3Direction::Right},
                                         {"Up", M3Direction::Up},
                                         {"Down", M3Direction::Down}})
        if (Keys::WentDown(key)) return editor->ShiftFieldTo(direction), true;
    return false;
}

// ---- The buttons

void LevelConstructor::PlayPressed() {
    // Play begins with the open tier, which becomes the first of the model: with tier 2 open and
    // all in use, tiers 2 and 3 go to FirstTier and SecondTier.
    if (!m_level || !CanBeSaved()) return;
    engine::M3LevelModel model;
    model.Version = m_level->version;
    std::array tiers{&model.FirstTier, &model.SecondTier, &model.ThirdTier};
    // Tiers at the end whose EndRow is negative are left out, but the open one stays in any case.
    int last = 3;
    while (last > curSelectedTier && TierOf(*m_level, last).EndRow() < 0) --last;
    for (int number = curSelectedTier; number <= last; ++number) {
        const engine::M3Tier& tier = TierOf(*m_level, number);
        if (const std::string lack = LackOf(tier, number); !lack.empty()) {
            OpenTier(number);  // what the text advises is done there
            return ShowErrorWithInfoText(lack);
        }
        *tiers[static_cast<std::size_t>(number - curSelectedTier)] = tier.ToModel();
    }
    // What is played is a new level made from models, owned by the host, so playing it doesn't
    // touch the one being edited.
    auto level = std::make_unique<M3Level>();
    level->Config(model, -1);
    host->PlayLevel(std::move(level), settings->PreBoosters());
}

void LevelConstructor::OpenSmartDropSettings() {
    // A tier without such settings shows default values, which reach the tier only when the popup
    // calls back with what was saved.
    if (!editor->tier.IsOpen()) return;
    smartDropPopup->Show(
        editor->tier->SmartDropSettings.value_or(platform::FreeValues()),
        [this](const platform::FreeValues& saved) { editor->Set(editor->tier->SmartDropSettings, {saved}); });
}

}  // namespace tools

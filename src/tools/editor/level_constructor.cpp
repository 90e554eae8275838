#include "tools/editor/level_constructor.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/board/m3_data_helper.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/log.h"
#include "platform/stage/camera.h"
#include "platform/stage/canvas.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/right_button.h"
#include "platform/stage/screen.h"
#include "platform/templates.h"
#include "tools/editor/palette.h"

namespace tools {
namespace {

using stage::Keys;
using Kind = M3ElementKind;

constexpr const char* IsTaken = "Level with this name already exist";

bool CtrlPressed() { return Keys::IsDown("Left Ctrl") || Keys::IsDown("Right Ctrl"); }
bool ShiftPressed() { return Keys::IsDown("Left Shift") || Keys::IsDown("Right Shift"); }

bool HasColor(Kind kind) { return kind == Kind::Marble || kind == Kind::Lightning; }  // where like pieces are tapped

// Not when it is switched off, or behind a popup.
bool CanBePressed(const platform::Object& control) {
    const Vector2 middle = control.ToWorld(control.Find<views::Rect>()->Inside().Middle());
    return stage::PointerTargets::TopAt(middle) == control.Find<stage::PointerTarget>();
}

// The next of those that can be seen.
M3Color ScrollColor(M3Color color, bool isNext) {
    std::vector<M3Color> colors;
    for (const auto& [known, hex] : board_view::PresentLook().Colors) colors.push_back(known);
    if (colors.empty()) {
        platform::LogWarning("Colors config required, but not found.");
        return color;
    }
    const auto found = std::ranges::find(colors, color);
    if (found == colors.end()) return isNext ? colors.front() : colors.back();
    const auto index = static_cast<std::size_t>(found - colors.begin());
    return colors[(index + (isNext ? 1 : colors.size() - 1)) % colors.size()];
}

}  // namespace

// ---- The start

void LevelConstructor::Made() {
    MakePalette();
    m_cursorItem->GetObject().SetActive(false);
    ConstructorGUI->SetActive(true);
    subscriptions.push_back(grid->Happened.Subscribe([this](const stage::PointerEvent& event) {
        if (event.phase == stage::PointerPhase::Down) isPressedOnGrid = true;
        if (event.phase == stage::PointerPhase::Up && isPressedOnGrid) {
            FollowPointer();  // a quick click is over before the step
            isPressedOnGrid = false;
        }
    }));
    subscriptions.push_back(searchIF->Changed.Subscribe([this](const std::string&) {
        ReloadLevelsLibrary();
        m_levelsGridView->GoTo(0);
    }));
    subscriptions.push_back(stage::RightButton::Clicked().Subscribe([this](Vector2 place) {
        const stage::PointerTarget* target = stage::PointerTargets::TopAt(place);
        auto* item = target ? target->GetObject().Find<PaletteItem>() : nullptr;
        if (item && item->onRightClick) item->onRightClick(*item);
    }));
}

void LevelConstructor::Start(const LevelFolder::Path& persistentData, EditorBoard& shownOn, Host& itsHost) {
    library = std::make_unique<LevelLibrary>(persistentData,
                                             [this](const std::string& text) { return ShowSaveLoadInfoText(text); });
    board = &shownOn;
    board->onLevelChanged = [this] {
        m_level->haveUnsavedChanges = true;
        pointerOnGrid->ToolChanged();
    };
    host = &itsHost;
    editor.emplace(shownOn);
    editor->pieces.isElementHasColor = HasColor;
    shownOn.Use(*editor);
    pointerOnGrid.emplace(*editor, shownOn);
    settings->Use(*editor, *picker);
    settings->onChanged = [this] { board->OnLevelChanged(); };
    settings->onTierChosen = [this](int number) { OpenTier(number); };
    settings->onTool = [this](PaletteItem& item) { SelectTool(item); };
    FitBoard();
    subscriptions.push_back(stage::Screen::Resized().Subscribe([this] { FitBoard(); }));
    SetConstructorActivated(false);
    Component::Start(Load());
}

void LevelConstructor::FitBoard() {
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

platform::Routine LevelConstructor::Load() {
    saveLoadPanel->SetActive(true);
    co_await ShowSaveLoadInfoText("Load Library");
    try {
        co_await library->Load();
    } catch (const std::exception& error) {
        ShowErrorWithInfoText(fmt::format("The levels can't be loaded:\n{}", error.what()));
    }
    co_await ShowSaveLoadInfoText("Library Loaded");
    co_await ShowSaveLoadInfoText("Loading Complete");
    saveLoadPanel->SetActive(false);
    ReloadLevelsLibrary();
    m_levelsGridView->GoTo(0);
}

platform::EndOfFrame LevelConstructor::ShowSaveLoadInfoText(const std::string& text) {
    saveLoadInfoText->SetText(text);
    saveLoadIndicator->SetAngle(saveLoadIndicator->Angle() - 12);
    return {};
}

void LevelConstructor::ShowErrorWithInfoText(const std::string& text) {
    errorInfoText->SetText(text);
    errorPanel->SetActive(true);
}

void LevelConstructor::SetConstructorActivated(bool isActive) {
    if (!isActive) EndStroke();
    isConstructorActive = isActive;
    ConstructorGUI->SetActive(isActive || !host->IsPlaying());
    grid->GetObject().SetActive(isActive);
    settings->GetObject().SetActive(m_level != nullptr);
}

// ---- The shelf

LevelLibraryCellView::Shown LevelConstructor::CellOf(M3Level& level) {
    return {.name = level.levelName,
            .picture = library->ImageOf(level, 1),
            .isOpen = &level == m_level,
            .onOpen = [this, &level] { TryToOpenLevel(level); },
            .onDelete = [this, &level] { TryToDeleteLevel(level); }};
}

void LevelConstructor::ReloadLevelsLibrary() {
    const std::vector<M3Level*> shown = library->Filtered(searchIF->Text());
    levelsCountText->SetText(fmt::format("Levels: {}", shown.size()));
    const double place = m_levelsGridView->Place();
    m_levelsGridView->Clear();
    constexpr double RowHeight = 180;
    for (std::size_t i = 0; i < shown.size(); i += 2) {
        M3Level* left = shown[i];
        M3Level* right = i + 1 < shown.size() ? shown[i + 1] : nullptr;
        m_levelsGridView->Add({"Library Row"_template,
                               [this, left, right](platform::Object& row) {
                                   const auto& cells = row.Children();
                                   cells[0]->Find<LevelLibraryCellView>()->Show(CellOf(*left));
                                   cells[1]->Find<LevelLibraryCellView>()->Show(right ? CellOf(*right)
                                                                                      : LevelLibraryCellView::Shown());
                               },
                               RowHeight});
    }
    m_levelsGridView->GoTo(place);
}

void LevelConstructor::ScrollToOpenLevel() {
    const std::vector<M3Level*> shown = library->Filtered(searchIF->Text());
    const auto place = std::ranges::find(shown, m_level) - shown.begin();
    m_levelsGridView->GoTo(m_levelsGridView->Top(static_cast<std::size_t>(place / 2)));
}

bool LevelConstructor::AsksBeforeItCloses() {
    if (views::TextField* field = views::TextField::Writing()) field->End();  // what was typed is a change, too
    if (!m_level || !(m_level->haveUnsavedChanges || saveLoadPanel->IsActiveSelf())) return false;
    Component::Start(AskBeforeClosing());
    return true;
}

platform::Routine LevelConstructor::AskBeforeClosing() {
    host->StopLevel();
    while (host->IsPlaying() || saveLoadPanel->IsActiveSelf()) co_await platform::NextStep();
    AskAboutChanges(&stage::Screen::Quit);
}

void LevelConstructor::AskAboutChanges(std::function<void()> goOn) {
    if (host->IsPlaying() || saveLoadPanel->IsActiveSelf()) return;
    editor->belts.RecordLine();
    if (!m_level || !m_level->haveUnsavedChanges) return goOn();
    unsavedPanelActions = {[this, goOn] { Component::Start(SaveLibrary(false, goOn)); },
                           [this, goOn] {
                               RevertLevel();
                               goOn();
                           }};
    levelUnsavedPanel->SetActive(true);
}

void LevelConstructor::LevelUnsaved(int answer) {
    levelUnsavedPanel->SetActive(false);
    const auto actions = std::exchange(unsavedPanelActions, {});
    if (answer < 2 && actions[static_cast<std::size_t>(answer)]) actions[static_cast<std::size_t>(answer)]();
}

void LevelConstructor::TryToOpenLevel(M3Level& target) {
    if (&target != m_level) AskAboutChanges([this, &target] { OpenLevel(target); });
}

void LevelConstructor::OpenLevelWithHash(std::size_t hash) {
    if (M3Level* level = library->GetLevelWithHash(hash)) OpenLevel(*level);
}

void LevelConstructor::OpenLevel(M3Level& level) {
    if (&level == m_level || editor->portals.IsWaiting()) return;
    CloseLevel();
    m_level = &level;
    int number = 1;
    for (int i = 1; i <= 3; ++i)
        if (&TierOf(level, i) == level.lastOpenedTier) number = i;
    SetConstructorActivated(true);
    OpenTier(number);
    ReloadLevelsLibrary();
}

void LevelConstructor::OpenTier(int number) {
    if (!m_level) return;
    if (editor->portals.IsWaiting() || !BeltsLeadSomewhere()) return settings->ConfigUI(*m_level, curSelectedTier);
    engine::M3Tier& tier = TierOf(*m_level, number);
    curSelectedTier = number;
    m_level->lastOpenedTier = &tier;
    editor->Open(tier, undoStacks[static_cast<std::size_t>(number - 1)]);
    editor->ResetMistToolLevel();
    board->OnBoardChanged();
    board->OnSettingsChanged();
}

void LevelConstructor::CloseLevel() {
    if (editor->tier.IsOpen()) editor->Close();
    board->Clear();
    for (UndoStack& stack : undoStacks) stack.clear();
    m_level = nullptr;
    curSelectedTier = -1;
    SetConstructorActivated(false);
}

// What was shown is gone with it.
void LevelConstructor::RevertLevel() {
    M3Level* level = m_level;
    const int number = curSelectedTier;
    CloseLevel();
    level->RevertLastSavedVersion();
    m_level = level;
    SetConstructorActivated(true);
    OpenTier(number);
}

void LevelConstructor::CreateNewLevelPressed() {
    AskAboutChanges([this] { CreateNewLevel(""); });
}

void LevelConstructor::CreateNewLevel(const std::string& error) {
    if (editor->portals.IsWaiting()) return;
    createLevelPopup->Show(error, "", [this](const std::string& name) {
        library->IsTaken(name) ? CreateNewLevel(IsTaken) : void(Component::Start(WriteNewLevel(name)));
    });
}

// Nobody has chosen its marbles yet.
platform::Routine LevelConstructor::WriteNewLevel(std::string name) {
    if (library->IsNew()) co_await Load();  // it is tried again first
    if (library->IsNew()) co_return;
    std::vector<M3Color> colors = board_view::PresentLook().GetAllowedColors();
    std::erase_if(colors, [](M3Color color) { return color == M3Color::Random || color == M3Color::Chameleon; });
    M3Level& level = library->CreateLevelNamed(name, colors);
    co_await ShowSaving(library->Save(library->ToSave(false)));
    searchIF->SetText("");  // which may hide it
    OpenLevel(level);
    editor->tier->colors.clear();
    board->OnSettingsChanged();
    ScrollToOpenLevel();
}

void LevelConstructor::OnRenameLevel(const std::string& error) {
    if (!m_level || host->IsPlaying()) return;
    createLevelPopup->Show(error, m_level->levelName, [this](const std::string& name) {
        if (library->IsTaken(name)) return OnRenameLevel(IsTaken);
        if (CanBeSaved()) Component::Start(RenameLevel(name));
    });
}

platform::Routine LevelConstructor::RenameLevel(std::string name) {
    co_await ShowSaving(library->Rename(*m_level, std::move(name)));
    settings->ConfigUI(*m_level, curSelectedTier);
}

void LevelConstructor::TryToDeleteLevel(M3Level& level) {
    if (host->IsPlaying() || saveLoadPanel->IsActiveSelf()) return;
    const bool wasOpen = &level == m_level;
    if (wasOpen) CloseLevel();
    if (!library->Delete(level)) {
        ShowErrorWithInfoText("Not deleted\n" + library->Problem());
        if (wasOpen) OpenLevel(level);
        return;
    }
    if (wasOpen) {
        const std::vector<M3Level*> shown = library->Filtered(searchIF->Text());
        if (!shown.empty())
            OpenLevel(*shown.front());
        else if (!library->Levels().empty())
            OpenLevel(*library->Levels().front());
        else
            CreateNewLevel("");
    }
    ReloadLevelsLibrary();
}

// ---- Saving

bool LevelConstructor::CanBeSaved() {
    if (!editor->portals.IsWaiting()) return !host->IsPlaying() && BeltsLeadSomewhere();
    ShowErrorWithInfoText("Not saved\nA portal still has no way out.");
    return false;
}

bool LevelConstructor::BeltsLeadSomewhere() {
    if (editor->ValidateConveyors()) return true;
    ShowErrorWithInfoText("Cant save/play level. Check conveyors for cycle or connection with portals");
    return false;
}

void LevelConstructor::SavePressed(bool forceAllResave) {
    if (!saveLoadPanel->IsActiveSelf()) Component::Start(SaveLibrary(forceAllResave));
}

platform::Routine LevelConstructor::SaveLibrary(bool forceAllResave, std::function<void()> onSaved) {
    if (!CanBeSaved()) co_return;
    co_await ShowSaving(library->Save(library->ToSave(forceAllResave)));
    if (library->Problem().empty() && onSaved) onSaved();
}

platform::Routine LevelConstructor::ShowSaving(platform::Routine saving) {
    saveLoadPanel->SetActive(true);
    co_await ShowSaveLoadInfoText("Save Levels Library");
    co_await std::move(saving);
    if (library->Problem().empty())
        co_await ShowSaveLoadInfoText("Save Finished");
    else
        ShowErrorWithInfoText("Not saved\n" + library->Problem());
    saveLoadPanel->SetActive(false);
    ReloadLevelsLibrary();
}

// ---- The palette

void LevelConstructor::MakePalette() {
    constexpr std::size_t Rows = 22;
    constexpr double Width = 177, Height = 48.4;
    platform::Object& items = *paletteItems->Child("Items");
    for (const PaletteEntry& entry : AllTools()) {
        auto& item = platform::Templates::Make<PaletteItem>("Palette Item"_template, &items);
        item.GetObject().SetName(entry.name);
        item.GetObject().SetPosition({static_cast<double>(palette.size() / Rows) * Width + 90,
                                      -static_cast<double>(palette.size() % Rows) * Height - 30});
        item.Show(entry.tool, entry.caption);
        item.onClick = [this](PaletteItem& clicked) { SelectTool(clicked); };
        item.onRightClick = [this](PaletteItem& clicked) { ChangeLevelOf(clicked); };
        palette.push_back(&item);
    }
}

void LevelConstructor::SelectTool(PaletteItem& item) {
    if (editor->portals.IsWaiting()) return;
    if (m_selectedPaletteItem) m_selectedPaletteItem->SetSelected(false);
    m_selectedPaletteItem = &item;
    item.SetSelected(true);
    CreateCursor(item.Shown());
}

void LevelConstructor::CreateCursor(const Tool& tool) {
    editor->tool = tool;
    if (tool.kind == PaletteItemKind::Element && tool.elemColor == M3Color::None && HasColor(tool.elemKind))
        editor->tool->elemColor = ScrollColor(M3Color::None, true);
    editor->ResetMistToolLevel();
    board->ShowGravity(tool.kind == PaletteItemKind::Gravity);
    pointerOnGrid->ToolChanged();
}

void LevelConstructor::ShowTool() {
    const bool isShown = isConstructorActive && editor->tool && !IsBusy();
    m_cursorItem->GetObject().SetActive(isShown);
    if (isShown) m_cursorItem->Show(*editor->tool);
    help->SetText(
        !m_level                      ? "Two quick clicks open a level. \"New level\" begins one."
        : editor->portals.IsWaiting() ? "Now click where pieces come out again. Escape forgets the portal."
        : !editor->tool
            ? "Choose a tool on the right. R lays a whole field. Goals and moves stand above. Space plays it."
        : pointerOnGrid->IsRefused() && editor->tool->kind != PaletteItemKind::Tetris  // which only the wheel sets
            ? "Not here: the square is missing, or holds it already, or something else, which has to go first."
            : HelpFor(*editor->tool));
}

// On a marble it says whether the tier has it. Everything else becomes stronger, larger or longer.
void LevelConstructor::ChangeLevelOf(PaletteItem& item) {
    Tool tool = item.Shown();
    if (tool.IsElement(Kind::Marble)) {
        if (!editor->tier.IsOpen()) return;
        const auto& colors = editor->tier->colors;
        editor->SetColorUsed(tool.elemColor, std::ranges::find(colors, tool.elemColor) == colors.end());
        return ShowColors();
    }
    const int step = ShiftPressed() ? -1 : 1;
    if (tool.IsElement(Kind::IceBomb) || tool.IsElement(Kind::Mold))
        tool.ChangeTimerTo(tool.timerValue + step * tool.timerStep);
    else if (tool.kind == PaletteItemKind::Topaz)
        tool.ChangeTopazTo(tool.topazLevel + step);
    else
        tool.ChangeLevelTo(tool.curLevel + 1);
    item.Show(tool);
    SelectTool(item);
}

void LevelConstructor::ShowColors() {
    for (PaletteItem* item : palette) {
        if (!item->Shown().IsElement(Kind::Marble)) continue;
        const auto& colors = editor->tier->colors;
        item->SetUsed(std::ranges::find(colors, item->Shown().elemColor) != colors.end());
    }
}

// ---- The wheel

void LevelConstructor::ScrollCursorItem(bool up) {
    Tool& tool = *editor->tool;
    switch (tool.kind) {
        case PaletteItemKind::Element:
            ScrollElement(tool, up);
            break;
        case PaletteItemKind::Blocker:
            if (tool.IsElementBlocker(engine::M3ElementBlockerKind::Ice) && CtrlPressed())
                tool.ChangeIcedElem(up);
            else
                tool.ChangeLevelTo(tool.curLevel + (up ? 1 : -1));
            break;
        case PaletteItemKind::Wall:
            if (tool.isDestroyableWall) tool.ChangeLevelTo(tool.curLevel + (up ? 1 : -1));
            break;
        case PaletteItemKind::Portal:
            tool.ChangePortalDirection(up);
            break;
        case PaletteItemKind::Topaz:
            tool.ChangeTopazTo(tool.topazLevel + (up ? 1 : -1));
            break;
        case PaletteItemKind::Tetris:
            settings->ScrollTetris(tool.elemKind, up, ShiftPressed());
            break;
        default:
            return;
    }
    pointerOnGrid->ToolChanged();
}

void LevelConstructor::ScrollElement(Tool& tool, bool up) const {
    const bool isRocket = tool.elemKind == Kind::Rocket;
    if ((HasColor(tool.elemKind) || isRocket) && !ShiftPressed() && !CtrlPressed())
        tool.elemColor = ScrollColor(tool.elemColor, up);
    if (tool.elemKind == Kind::IceBomb || tool.elemKind == Kind::Mold)
        tool.ChangeTimerTo(tool.timerValue + (up ? tool.timerStep : -tool.timerStep));
    else if (tool.elemKind == Kind::Spring)
        tool.springIsHor = !tool.springIsHor;
    else if (isRocket && CtrlPressed())
        tool.ChangeRocketDirection(up);
    else if (isRocket && ShiftPressed())
        tool.rocketTaskAmount = std::max(1, tool.rocketTaskAmount + (up ? 1 : -1));
    else if (tool.maxLives > 1)
        tool.ChangeLevelTo(tool.curLevel + (up ? 1 : -1));
}

// ---- The pointer

void LevelConstructor::FollowPointer() {
    if (!isConstructorActive) return;
    const Vector2 place = stage::Pointer::Position();
    const auto* camera = board->GetObject().Parent()->FindBelow<stage::Camera>();
    const bool isOver = stage::PointerTargets::TopAt(place) == &*grid;
    if (stage::RightButton::WentDown()) isRightPressedOnGrid = isOver;
    if (!stage::RightButton::IsDown()) isRightPressedOnGrid = false;
    pointerOnGrid->Follow(camera->ToWorld(place), isOver, isPressedOnGrid, isRightPressedOnGrid);
    m_cursorItem->GetObject().SetWorldPosition(place + Vector2{16, 16} * stage::Canvas::PixelsPerUnit());
    constexpr double minScrollDelta = 0.1, minScrollCooldown = 0.05;
    const double wheel = stage::Pointer::Wheel();
    if (!isOver || !editor->tool || std::abs(wheel) < minScrollDelta) return;
    if (platform::Clock::RealNow() - lastScrollTime < minScrollCooldown) return;
    lastScrollTime = platform::Clock::RealNow();
    ScrollCursorItem(wheel > 0);
}

// Whoever holds the button still has to press anew.
void LevelConstructor::EndStroke() {
    isPressedOnGrid = isRightPressedOnGrid = false;
    pointerOnGrid->LetGo();
}

void LevelConstructor::LateUpdate() {
    if (!host) return;
    if (m_level && board->TakeSettingsChanged()) {
        settings->ConfigUI(*m_level, curSelectedTier);
        ShowColors();
    }
    HandleInput();
}

// ---- The keys

bool LevelConstructor::IsBusy() const {
    return views::TextField::Writing() || saveLoadPanel->IsActiveSelf() || errorPanel->IsActiveSelf() ||
           levelUnsavedPanel->IsActiveSelf() || createLevelPopup->GetObject().IsActiveSelf() ||
           smartDropPopup->GetObject().IsActiveSelf() || picker->GetObject().IsActiveSelf();
}

void LevelConstructor::TabInputFields(bool isBack) {
    std::vector<views::TextField*> fields;
    const auto collect = [&](const auto& self, const platform::Object& object) -> void {
        if (auto* field = object.Find<views::TextField>(); field && CanBePressed(object)) fields.push_back(field);
        for (const platform::Object* child : object.Children()) self(self, *child);
    };
    collect(collect, GetObject());
    const auto present = std::ranges::find(fields, views::TextField::Writing());
    if (present == fields.end()) return;
    const auto index = static_cast<std::size_t>(present - fields.begin());
    fields[(index + (isBack ? fields.size() - 1 : 1)) % fields.size()]->Begin();
}

void LevelConstructor::HandleInput() {
    if (views::TextField::Writing() && Keys::WentDown("Tab")) return TabInputFields(ShiftPressed());
    ShowTool();
    if (IsBusy()) {
        if (Keys::WentDown("Escape")) picker->Close(), smartDropPopup->Close();
        return EndStroke();
    }
    if (host->IsPlaying()) {
        if (Keys::WentDown("Escape") || Keys::WentDown("Space")) return host->StopLevel();
        if (Keys::WentDown("I"))
            host->TakeScreenshots(fmt::format("Level {}-{}", m_level->levelName, curSelectedTier), ShiftPressed());
        return;
    }
    if (isConstructorActive) {
        FollowPointer();
        if (Keys::WentDown("Escape")) return editor->portals.RemoveCurEnterPortal();
        if (Keys::WentDown("Space")) return PlayPressed();
        if (HandleEditingKeys(CtrlPressed(), ShiftPressed())) return;
    }
    if (CtrlPressed() && Keys::WentDown("S")) SavePressed(ShiftPressed());
}

bool LevelConstructor::HandleEditingKeys(bool ctrl, bool shift) {
    if (Keys::WentDown("C")) {
        if (ctrl)
            copiedTierData = editor->tier->ToModel();
        else
            editor->ResetField(false);
        return true;
    }
    if (!ctrl && Keys::WentDown("X")) {
        editor->tier->colors.clear();
        ShowColors();
    }
    if (ctrl && Keys::WentDown("V")) {
        if (copiedTierData) editor->PasteTier(*copiedTierData);
        return true;
    }
    if (ctrl && Keys::WentDown("Z")) return editor->UndoOneAction(), true;
    if (Keys::WentDown("R")) return editor->ResetField(true), true;
    if (Keys::WentDown("Tab")) return OpenTier((curSelectedTier + (shift ? 1 : 0)) % 3 + 1), true;
    for (const auto& [key, direction] : {std::pair("Left", M3Direction::Left),
                                         {"Right", M3Direction::Right},
                                         {"Up", M3Direction::Up},
                                         {"Down", M3Direction::Down}})
        if (Keys::WentDown(key)) return editor->ShiftFieldTo(direction), true;
    return false;
}

// ---- Trying it

void LevelConstructor::PlayPressed() {
    if (!m_level || host->IsPlaying() || editor->portals.IsWaiting() || !BeltsLeadSomewhere()) return;
    engine::M3LevelModel model;
    model.Version = m_level->version;
    std::array tiers{&model.FirstTier, &model.SecondTier, &model.ThirdTier};
    if (editor->tier->EndRow() < 0)
        return ShowErrorWithInfoText("There are no squares to play on yet. R lays a field.");
    for (int number = curSelectedTier; number <= 3; ++number) {
        const engine::M3Tier& tier = TierOf(*m_level, number);
        if (tier.EndRow() >= 0 && tier.colors.empty())
            return ShowErrorWithInfoText(
                fmt::format("Board {} has no marbles yet.\nA right click on a marble of the palette adds it.", number));
        *tiers[static_cast<std::size_t>(number - curSelectedTier)] = tier.ToModel();
    }
    auto level = std::make_unique<M3Level>();
    level->Config(model, -1);
    host->PlayLevel(std::move(level), settings->PreBoosters());
}

void LevelConstructor::OpenSmartDropSettings() {
    if (!editor->tier.IsOpen()) return;
    smartDropPopup->Show(editor->tier->SmartDropSettings.value_or(platform::FreeValues()),
                         [this](const platform::FreeValues& saved) {
                             editor->tier->SmartDropSettings = saved;
                             board->OnLevelChanged();
                         });
}

}  // namespace tools

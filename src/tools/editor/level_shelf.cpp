/*
 * Lists the levels and runs loading, searching, opening, creating, renaming, deleting and saving
 * them. The library does the work on the files, while the desk holds the open level and is asked
 * whether it can be left or saved. Opening and creating pass through AskAboutChanges, which goes
 * on only when nothing is unsaved or the changes are saved or given up. Start comes before all
 * this, since it sets the desk and makes the library.
 */
#include "tools/editor/level_shelf.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "board_view/config/m3_elements_config.h"
#include "platform/asked_names.h"

namespace tools {
namespace {

using engine::M3Color;

constexpr const char* IsTaken = "Level with this name already exist";

}  // namespace

void LevelShelf::Made() {
    onSearched = searchIF->Changed.Subscribe([this](const std::string&) { FiltersChanged(); });
    allToggle->SetOn(true);
}

void LevelShelf::Start(const LevelFolder::Path& persistentData, Desk& itsDesk) {
    desk = &itsDesk;
    library = std::make_unique<LevelLibrary>(persistentData, [this](const std::string& text) { return Tell(text); });
    Component::Start(Load());
}

// A failed load is told but doesn't end the routine: the panel still hides and the list is filled
// with what there is. WriteNewLevel tries again later.
platform::Routine LevelShelf::Load() {
    saveLoadPanel->Show(false);
    co_await Tell("Load Library");
    try {
        co_await library->Load();
    } catch (const std::exception& error) {
        desk->ShowErrorWithInfoText(fmt::format("The levels can't be loaded:\n{}", error.what()));
    }
    co_await Tell("Library Loaded");
    co_await Tell("Loading Complete");
    saveLoadPanel->Hide();
    FiltersChanged();
}

// The result is there to be awaited, so that the frame ends with the new text before the next
// piece of work begins.
platform::EndOfFrame LevelShelf::Tell(const std::string& text) {
    saveLoadPanel->Tell(text);
    return {};
}

bool LevelShelf::IsAsking() const {
    return IsSaving() || exportImportPanel->GetObject().IsActiveSelf() || levelUnsavedPanel->IsActiveSelf() ||
           deletionPanel->IsActiveSelf() || createLevelPopup->GetObject().IsActiveSelf();
}

// ---- What is shown

void LevelShelf::ChooseFilter(LevelLinkFilterState state) {
    m_levelLinkState = state;
    allToggle->SetOn(state == LevelLinkFilterState::All);
    freeToggle->SetOn(state == LevelLinkFilterState::Free);
    FiltersChanged();
}

void LevelShelf::ClearFilters() {
    searchIF->SetText("");
    ChooseFilter(LevelLinkFilterState::All);
}

void LevelShelf::FiltersChanged() {
    clearButton->SetActive(!searchIF->Text().empty() || m_levelLinkState != LevelLinkFilterState::All);
    ReloadLevelsLibrary();
    // A place in the former list means nothing in the new one. ReloadLevelsLibrary alone keeps the
    // place.
    m_levelsGridView->GoTo(0);
}

// The callbacks refer to the level itself, so the list has to be filled anew once a level is gone,
// as DeleteLevel does at its end.
LevelLibraryCellView::Shown LevelShelf::CellOf(M3Level& level) {
    return {.name = level.levelName,
            .picture = library->ImageOf(level, 1),
            .isOpen = &level == desk->OpenedLevel(),
            .onOpen = [this, &level] { TryToOpenLevel(level); },
            .onDelete = [this, &level] { AskToDeleteLevel(level); }};
}

void LevelShelf::ReloadLevelsLibrary() {
    const std::vector<M3Level*> shown = FilterLevels();
    levelsCountText->SetText(fmt::format("Levels: {}", shown.size()));
    const double place = m_levelsGridView->Place();
    m_levelsGridView->Clear();
    constexpr double RowHeight = 180;
    // Two levels share a row: five make three rows, and the last has no right one, so its second
    // cell gets an empty Shown and hides.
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

void LevelShelf::ScrollToOpenLevel() {
    const std::vector<M3Level*> shown = FilterLevels();
    // Halved for the row: index 5 is in row 2. The open level has to pass the filters, which is
    // why WriteNewLevel clears them first.
    const auto place = std::ranges::find(shown, desk->OpenedLevel()) - shown.begin();
    m_levelsGridView->GoTo(m_levelsGridView->Top(static_cast<std::size_t>(place / 2)));
}

// ---- From the shelf and back

void LevelShelf::AskAboutChanges(std::function<void()> goOn) {
    // A request during a save is dropped, not kept for later, so goOn never runs for it.
    if (IsSaving()) return;
    if (!desk->IsChanged()) return goOn();
    unsavedPanelActions = {[this, goOn] { Component::Start(SaveLibrary(false, goOn)); },
                           [this, goOn] {
                               desk->RevertLevel();
                               goOn();
                           }};
    levelUnsavedPanel->SetActive(true);
}

void LevelShelf::LevelUnsaved(int answer) {
    levelUnsavedPanel->SetActive(false);
    // Answer 0 saves, 1 gives the changes up, 2 only closes the question. The actions are taken
    // out before one runs, so that it can lead to a new question without its actions being wiped.
    const auto actions = std::exchange(unsavedPanelActions, {});
    if (answer < 2 && actions[static_cast<std::size_t>(answer)]) actions[static_cast<std::size_t>(answer)]();
}

void LevelShelf::TryToOpenLevel(M3Level& target) {
    if (&target != desk->OpenedLevel() && desk->CanBeLeft())
        AskAboutChanges([this, &target] { desk->OpenLevel(target); });
}

void LevelShelf::AskToDeleteLevel(M3Level& level) {
    if (IsSaving()) return;
    toDelete = &level;
    deletionText->SetText(fmt::format("Delete \"{}\"?\nIts file goes to the folder \"Deleted\".", level.levelName));
    deletionPanel->SetActive(true);
}

void LevelShelf::DeleteLevel(M3Level& level) {
    KeepLevel();
    const bool wasOpen = &level == desk->OpenedLevel();
    // The desk lets go of the level before it is deleted, and gets it back if that fails.
    if (wasOpen) desk->CloseLevel();
    if (!library->Delete(level)) {
        desk->ShowErrorWithInfoText("Not deleted\n" + library->Problem());
        if (wasOpen) desk->OpenLevel(level);
        return;
    }
    if (wasOpen) {
        // What opens next is the first level that passes the filters, else the first of all, since
        // filters may hide those left. With none left, a new one is asked for.
        const std::vector<M3Level*> shown = FilterLevels();
        if (!shown.empty())
            desk->OpenLevel(*shown.front());
        else if (!library->Levels().empty())
            desk->OpenLevel(*library->Levels().front());
        else
            CreateNewLevel("");
    }
    ReloadLevelsLibrary();
}

// ---- New ones, and new names

void LevelShelf::CreateNewLevelPressed() {
    if (desk->CanBeLeft()) AskAboutChanges([this] { CreateNewLevel(""); });
}

void LevelShelf::CreateNewLevel(const std::string& error) {
    createLevelPopup->Show(error, "", [this](const std::string& name) {
        // A taken name brings the popup back with the reason. The cast to void gives both branches
        // the same type.
        library->IsTaken(name) ? CreateNewLevel(IsTaken) : void(Component::Start(WriteNewLevel(name)));
    });
}

// The name comes by value, because the routine goes on after the popup's callback, and the
// reference it was given, have ended. RenameLevel does the same.
platform::Routine LevelShelf::WriteNewLevel(std::string name) {
    if (library->IsNew()) co_await Load();  // the first load has failed
    if (library->IsNew()) co_return;
    std::vector<M3Color> colors = board_view::PresentLook().GetAllowedColors();
    std::erase_if(colors, [](M3Color color) { return color == M3Color::Random || color == M3Color::Chameleon; });
    M3Level& level = library->CreateLevelNamed(name, colors);
    co_await ShowSaving(library->Save(library->ToSave(false)));
    ClearFilters();                   // they may hide the new level
    // Comes after the save, so it empties only the level in memory, not what was written.
    TierOf(level, 1).colors.clear();  // nobody has chosen its marbles yet
    desk->OpenLevel(level);
    ScrollToOpenLevel();
}

void LevelShelf::OnRenameLevel(const std::string& error) {
    M3Level* level = desk->OpenedLevel();
    if (!level) return;
    createLevelPopup->Show(error, level->levelName, [this](const std::string& name) {
        if (library->IsTaken(name)) return OnRenameLevel(IsTaken);
        // Asked only now that a name is given, so a refusal shows its reason after the popup.
        if (desk->CanBeSaved()) Component::Start(RenameLevel(name));
    });
}

platform::Routine LevelShelf::RenameLevel(std::string name) {
    co_await ShowSaving(library->Rename(*desk->OpenedLevel(), std::move(name)));
    desk->ShowLevelName();
}

// ---- Saving

void LevelShelf::SavePressed(bool forceAllResave) {
    if (!IsSaving()) Component::Start(SaveLibrary(forceAllResave));
}

// onSaved runs only after a save without a problem. If the level can't be saved or writing fails,
// whatever was to follow, such as opening another level or quitting, doesn't happen and the
// changes stay.
platform::Routine LevelShelf::SaveLibrary(bool forceAllResave, std::function<void()> onSaved) {
    if (!desk->CanBeSaved()) co_return;
    co_await ShowSaving(library->Save(library->ToSave(forceAllResave)));
    if (library->Problem().empty() && onSaved) onSaved();
}

platform::Routine LevelShelf::ShowSaving(platform::Routine saving) {
    saveLoadPanel->Show(true);
    co_await Tell("Save Levels Library");
    co_await std::move(saving);
    // The library tells of failure through Problem, not by a result, so it is read after the wait.
    // The list is filled anew either way, as names and pictures may have changed.
    if (library->Problem().empty())
        co_await Tell("Save Finished");
    else
        desk->ShowErrorWithInfoText("Not saved\n" + library->Problem());
    saveLoadPanel->Hide();
    ReloadLevelsLibrary();
}

}  // namespace tools

/*
 * Declares the view that lists a library's levels and runs the work around them: filtering,
 * creating, renaming, deleting and saving. The open level itself lies with a Desk, an interface
 * that Start receives, so the shelf reaches the board only through those calls. Buttons arrive as
 * named operations that lead to the private methods. Questions to the user are split in two: one
 * method asks, and a later operation brings the answer, with toDelete and unsavedPanelActions
 * holding what was asked about in between.
 */
#pragma once

#include <array>
#include <functional>
#include <memory>

#include "tools/editor/editor_popups.h"
#include "tools/editor/level_library_cell_view.h"
#include "tools/library/level_library.h"
#include "views/list.h"

namespace tools {

// The levels beside the board: which of them are shown, how they come and go, and how they are saved.
class LevelShelf : public views::View {
public:
    // Where the level lies that was taken from the shelf.
    struct Desk {
        // Virtual, so that a Desk can be destroyed through a pointer to this interface.
        virtual ~Desk() = default;
        virtual M3Level* OpenedLevel() const = 0;  // none when there is none
        virtual bool IsChanged() = 0;              // belts that are being drawn count, too
        virtual bool CanBeLeft() = 0;              // says why not, as the next one does
        virtual bool CanBeSaved() = 0;
        virtual void OpenLevel(M3Level& level) = 0;
        virtual void CloseLevel() = 0;
        virtual void RevertLevel() = 0;
        virtual void ShowLevelName() = 0;
        virtual void ShowErrorWithInfoText(const std::string& text) = 0;
    };
    void Start(const LevelFolder::Path& persistentData, Desk& itsDesk);
    void ReloadLevelsLibrary();
    M3Level* GetLevelWithHash(std::size_t hash) const { return library->GetLevelWithHash(hash); }
    void SavePressed(bool forceAllResave);
    void AskAboutChanges(std::function<void()> goOn);
    bool IsSaving() const { return saveLoadPanel->GetObject().IsActiveSelf(); }  // or loading
    bool IsAsking() const;                                                       // or telling how far long work has got
    void KeepLevel() { deletionPanel->SetActive(false); }
    // Leaves both questions unanswered: the deletion panel is hidden, and 2 is the same answer
    // that the cancel button gives to LevelUnsaved.
    void CloseQuestions() { KeepLevel(), LevelUnsaved(2); }

    // For long exports and imports.
    void ShowExportImportPanel(bool forExport) { exportImportPanel->Show(forExport); }
    void ShowExportImportInfoText(const std::string& text) { exportImportPanel->Tell(text); }
    void HideExportImportPanel() { exportImportPanel->Hide(); }

protected:
    void Made() override;

private:
    platform::Routine Load();
    platform::Routine SaveLibrary(bool forceAllResave, std::function<void()> onSaved = {});
    platform::Routine ShowSaving(platform::Routine saving);
    platform::EndOfFrame Tell(const std::string& text);  // for a frame at least

    void FiltersChanged();
    void ClearFilters();
    void ChooseFilter(LevelLinkFilterState state);
    // Worked out anew at each call from the search text and the link filter. The pointers lead to
    // levels of the library, so don't keep them past a deletion or a reload.
    std::vector<M3Level*> FilterLevels() const { return library->Filtered(searchIF->Text(), m_levelLinkState); }
    LevelLibraryCellView::Shown CellOf(M3Level& level);
    void ScrollToOpenLevel();

    void CreateNewLevelPressed();
    void CreateNewLevel(const std::string& error);
    platform::Routine WriteNewLevel(std::string name);
    void OnRenameLevel(const std::string& error);
    platform::Routine RenameLevel(std::string name);
    void TryToOpenLevel(M3Level& target);
    void AskToDeleteLevel(M3Level& level);
    void DeleteLevel(M3Level& level);
    void LevelUnsaved(int answer);

    views::Part<stage::TextView> levelsCountText{*this, "levelsCountText"};
    views::Part<views::Toggle> allToggle{*this, "allToggle"};
    views::Part<views::Toggle> freeToggle{*this, "freeToggle"};
    views::Part<views::TextField> searchIF{*this, "searchIF"};
    views::Part<> clearButton{*this, "clearButton"};
    views::Part<views::List> m_levelsGridView{*this, "m_levelsGridView"};
    views::Part<> levelUnsavedPanel{*this, "levelUnsavedPanel"};
    views::Part<> deletionPanel{*this, "deletionPanel"};
    views::Part<stage::TextView> deletionText{*this, "deletionText"};
    views::Part<CreateLevelPopup> createLevelPopup{*this, "createLevelPopup"};
    views::Part<ProgressPanel> saveLoadPanel{*this, "saveLoadPanel"};
    views::Part<ProgressPanel> exportImportPanel{*this, "exportImportPanel"};
    // The strings are the names under which the view's buttons and toggles find their handlers, so
    // a name changed here has to change there, too. The size is written out: a twelfth entry needs
    // a larger number, or the array does not compile.
    views::Operation operations[11]{
        {*this, "OnAllPlanetsChanged", [this](bool) { ChooseFilter(LevelLinkFilterState::All); }},
        {*this, "OnFreePlanetsChanged", [this](bool) { ChooseFilter(LevelLinkFilterState::Free); }},
        {*this, "ClearFilters", [this] { ClearFilters(); }},
        {*this, "CreateNewLevelPressed", [this] { CreateNewLevelPressed(); }},
        {*this, "SavePressed", [this] { SavePressed(false); }},
        {*this, "OnRenameLevel", [this] { OnRenameLevel(""); }},
        {*this, "LevelUnsavedYesPressed", [this] { LevelUnsaved(0); }},
        {*this, "LevelUnsavedNoPressed", [this] { LevelUnsaved(1); }},
        {*this, "LevelUnsavedCancelPressed", [this] { LevelUnsaved(2); }},
        {*this, "DeleteLevel", [this] { DeleteLevel(*toDelete); }},
        {*this, "KeepLevel", [this] { KeepLevel(); }},
    };

    // Empty until a library is put in. GetLevelWithHash and FilterLevels go through it without a
    // check, so neither may run before that.
    std::unique_ptr<LevelLibrary> library;
    // The DeleteLevel operation dereferences this, so it has to be set before the deletion panel
    // can be answered. KeepLevel only hides the panel and leaves the pointer as it is.
    M3Level* toDelete = nullptr;  // if the answer is yes
    // Not owned: whoever passes the desk to Start keeps it alive for as long as the shelf uses it.
    Desk* desk = nullptr;
    LevelLinkFilterState m_levelLinkState = LevelLinkFilterState::All;
    // The places 0 and 1 match the answers that the yes and no buttons pass to LevelUnsaved. The 2
    // of cancel has no place here, so it must not be used as an index.
    std::array<std::function<void()>, 2> unsavedPanelActions;  // for yes and no
    // The last member, and so the first to be destroyed, before the library and the views that a
    // search works with.
    platform::Subscription onSearched;
};

}  // namespace tools

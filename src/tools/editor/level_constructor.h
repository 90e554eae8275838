#pragma once

#include <array>
#include <memory>
#include <optional>

#include "tools/editor/construction_grid.h"
#include "tools/editor/editor_popups.h"
#include "tools/editor/level_library_cell_view.h"
#include "tools/editor/tier_settings.h"
#include "tools/library/level_library.h"
#include "views/list.h"

namespace tools {

// The screen of the level editor: the shelf of levels, the palette, the board in the middle with its settings, and the
// keys. How a level is played it leaves to its host.
class LevelConstructor : public views::View {
public:
    struct Host {
        virtual ~Host() = default;
        virtual void PlayLevel(std::unique_ptr<M3Level> level, const engine::PreBoosterCounts& preboosters) = 0;
        virtual void StopLevel() = 0;
        virtual bool IsPlaying() const = 0;  // or is on the way there or back
        virtual void TakeScreenshots(const std::string& levelName, bool withUI) = 0;
    };
    void Start(const LevelFolder::Path& persistentData, EditorBoard& shownOn, Host& itsHost);
    void ShowErrorWithInfoText(const std::string& text);
    void OpenLevelWithHash(std::size_t hash);     // of its name
    void SetConstructorActivated(bool isActive);  // hidden while a level is played
    bool AsksBeforeItCloses();                    // when something isn't saved; the answer closes the window

protected:
    void Made() override;
    void LateUpdate() override;

private:
    // Levels.
    platform::Routine Load();
    platform::Routine SaveLibrary(bool forceAllResave, std::function<void()> onSaved = {});
    platform::Routine WriteNewLevel(std::string name);
    platform::Routine RenameLevel(std::string name);
    void SavePressed(bool forceAllResave);
    void ReloadLevelsLibrary();
    void ScrollToOpenLevel();
    LevelLibraryCellView::Shown CellOf(M3Level& level);
    void TryToOpenLevel(M3Level& target);
    void OpenLevel(M3Level& level);
    void OpenTier(int number);
    void CloseLevel();
    void RevertLevel();
    void CreateNewLevelPressed();
    void CreateNewLevel(const std::string& error);
    void OnRenameLevel(const std::string& error);
    void TryToDeleteLevel(M3Level& level);
    platform::Routine AskBeforeClosing();
    void AskAboutChanges(std::function<void()> goOn);
    void LevelUnsaved(int answer);
    bool CanBeSaved();  // says why not
    bool BeltsLeadSomewhere();
    platform::Routine ShowSaving(platform::Routine saving);
    platform::EndOfFrame ShowSaveLoadInfoText(const std::string& text);  // for a frame at least

    // Tools.
    void MakePalette();
    void SelectTool(PaletteItem& item);
    void ChangeLevelOf(PaletteItem& item);
    void ShowColors();
    void CreateCursor(const Tool& tool);
    void ShowTool();  // at the pointer, and below the board what it does
    void ScrollCursorItem(bool up);
    void ScrollElement(Tool& tool, bool up) const;
    void FollowPointer();
    void EndStroke();
    void FitBoard();  // between the panels

    // Keys.
    void HandleInput();
    void TabInputFields(bool isBack);  // on to the next one
    bool HandleEditingKeys(bool ctrl, bool shift);
    void PlayPressed();
    void OpenSmartDropSettings();
    bool IsBusy() const;  // with something that takes the keys

    views::Part<stage::PointerTarget> grid{*this, "Grid"};
    views::Part<> ConstructorGUI{*this, "ConstructorGUI"};
    views::Part<stage::TextView> levelsCountText{*this, "levelsCountText"};
    views::Part<views::TextField> searchIF{*this, "searchIF"};
    views::Part<views::List> m_levelsGridView{*this, "m_levelsGridView"};
    views::Part<TierSettings> settings{*this, "Settings"};
    views::Part<stage::TextView> help{*this, "Help"};
    views::Part<> paletteItems{*this, "paletteContainer"};
    views::Part<PaletteItem> m_cursorItem{*this, "Cursor"};
    views::Part<ItemPicker> picker{*this, "taskPickerPanel"};
    views::Part<> levelUnsavedPanel{*this, "levelUnsavedPanel"};
    views::Part<CreateLevelPopup> createLevelPopup{*this, "createLevelPopup"};
    views::Part<Tap2SmartDropPopup> smartDropPopup{*this, "smartDropPopup"};
    views::Part<> saveLoadPanel{*this, "saveLoadPanel"};
    views::Part<> saveLoadIndicator{*this, "saveLoadIndicator"};
    views::Part<stage::TextView> saveLoadInfoText{*this, "saveLoadInfoText"};
    views::Part<> errorPanel{*this, "errorPanel"};
    views::Part<stage::TextView> errorInfoText{*this, "errorInfoText"};
    views::Operation operations[11]{
        {*this, "CreateNewLevelPressed", [this] { CreateNewLevelPressed(); }},
        {*this, "SavePressed", [this] { SavePressed(false); }},
        {*this, "OnRenameLevel", [this] { OnRenameLevel(""); }},
        {*this, "LevelUnsavedYesPressed", [this] { LevelUnsaved(0); }},
        {*this, "LevelUnsavedNoPressed", [this] { LevelUnsaved(1); }},
        {*this, "LevelUnsavedCancelPressed", [this] { LevelUnsaved(2); }},
        {*this, "CloseErrorPressed", [this] { errorPanel->SetActive(false); }},
        {*this, "PlayPressed", [this] { PlayPressed(); }},
        {*this, "OpenSmartDropSettings", [this] { OpenSmartDropSettings(); }},
        {*this, "UndoOneAction", [this] { editor->UndoOneAction(); }},
        {*this, "CreateEmptyField", [this] { editor->ResetField(true); }},
    };

    std::unique_ptr<LevelLibrary> library;
    EditorBoard* board = nullptr;
    Host* host = nullptr;
    std::optional<BoardEditor> editor;
    std::optional<ConstructionGrid> pointerOnGrid;
    M3Level* m_level = nullptr;
    int curSelectedTier = -1;
    std::array<UndoStack, 3> undoStacks;
    std::optional<engine::M3TierModel> copiedTierData;
    std::vector<PaletteItem*> palette;
    PaletteItem* m_selectedPaletteItem = nullptr;
    std::array<std::function<void()>, 2> unsavedPanelActions;  // for yes and no
    bool isConstructorActive = false;
    bool isPressedOnGrid = false;
    bool isRightPressedOnGrid = false;
    double lastScrollTime = 0;
    std::vector<platform::Subscription> subscriptions;
};

}  // namespace tools

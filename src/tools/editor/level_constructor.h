#pragma once

#include <array>
#include <optional>

#include "tools/editor/construction_grid.h"
#include "tools/editor/level_shelf.h"
#include "tools/editor/tool_palette.h"

namespace tools {

// The screen of the level editor: the board in the middle with its settings, and the keys. The levels stand on their
// shelf, the tools on the palette. How a level is played it leaves to its host.
class LevelConstructor : public views::View, private LevelShelf::Desk {
public:
    struct Host {
        virtual ~Host() = default;
        virtual void PlayLevel(std::unique_ptr<M3Level> level, const engine::PreBoosterCounts& preboosters) = 0;
        virtual void StopLevel() = 0;
        virtual bool IsPlaying() const = 0;  // or is on the way there or back
        virtual void TakeScreenshots(const std::string& levelName, bool withUI) = 0;
    };
    void Start(const LevelFolder::Path& persistentData, EditorBoard& shownOn, Host& itsHost);
    void ShowErrorWithInfoText(const std::string& text) override;
    void OpenLevelWithHash(std::size_t hash);     // of its name
    void SetConstructorActivated(bool isActive);  // hidden while a level is played
    bool AsksBeforeItCloses();  // when something isn't saved; the window closes once that is saved or given up

protected:
    void Made() override;
    void LateUpdate() override;

private:
    // The level.
    M3Level* OpenedLevel() const override { return m_level; }
    bool IsChanged() override;
    bool CanBeLeft() override;
    bool CanBeSaved() override;
    void OpenLevel(M3Level& level) override;
    void CloseLevel() override;
    void RevertLevel() override;
    void ShowLevelName() override { settings->ConfigUI(*m_level, curSelectedTier); }
    void OpenTier(int number);
    platform::Routine AskBeforeClosing();

    // The pointer and the board.
    void ShowTool();  // at the pointer, and below the board what it does
    std::string Help() const;
    void FollowPointer();
    void EndStroke();
    void FitBoard();  // between the panels

    // Keys.
    void HandleInput();
    void TabInputFields(bool isBack);  // on to the next one, or back
    bool HandleEditingKeys(bool ctrl, bool shift);
    bool IsBusy() const;  // with something that takes the keys

    // Buttons.
    void PlayPressed();
    void OpenSmartDropSettings();

    views::Part<stage::PointerTarget> grid{*this, "Grid"};
    views::Part<> ConstructorGUI{*this, "ConstructorGUI"};
    views::Part<LevelShelf> shelf{*this};
    views::Part<ToolPalette> palette{*this, "paletteContainer"};
    views::Part<TierSettings> settings{*this, "Settings"};
    views::Part<stage::TextView> help{*this, "Help"};
    views::Part<> wayBack{*this, "Way Back"};
    views::Part<PaletteItem> m_cursorItem{*this, "Cursor"};
    views::Part<ItemPicker> picker{*this, "taskPickerPanel"};
    views::Part<Tap2SmartDropPopup> smartDropPopup{*this, "smartDropPopup"};
    views::Part<> errorPanel{*this, "errorPanel"};
    views::Part<stage::TextView> errorInfoText{*this, "errorInfoText"};
    views::Operation operations[5]{
        {*this, "CloseErrorPressed", [this] { errorPanel->SetActive(false); }},
        {*this, "PlayPressed", [this] { PlayPressed(); }},
        {*this, "OpenSmartDropSettings", [this] { OpenSmartDropSettings(); }},
        {*this, "UndoOneAction", [this] { editor->UndoOneAction(); }},
        {*this, "CreateEmptyField", [this] { editor->ResetField(true); }},
    };

    EditorBoard* board = nullptr;
    Host* host = nullptr;
    std::optional<BoardEditor> editor;
    std::optional<ConstructionGrid> pointerOnGrid;
    M3Level* m_level = nullptr;
    int curSelectedTier = -1;
    std::array<UndoStack, 3> undoStacks;
    std::optional<engine::M3TierModel> copiedTierData;
    bool isConstructorActive = false;
    bool isTelling = false;  // what is wrong
    bool isPressedOnGrid = false;
    bool isRightPressedOnGrid = false;
    double lastScrollTime = 0;
    platform::Subscription onTouch, onResized;
};

}  // namespace tools

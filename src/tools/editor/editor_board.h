#pragma once

#include <functional>
#include <set>
#include <vector>

#include "board_view/dressing/dressing.h"
#include "engine/model/m3_tier.h"
#include "tools/board/board_editor.h"

namespace tools {

using platform::Spawned;
using platform::Vector2;

// Shows the tier that is being edited with the game's own views. Squares that have changed are dressed anew once a
// step.
class EditorBoard : public views::View, public BoardListener {
public:
    void Use(const BoardEditor& itsEditor) { editor = &itsEditor; }
    bool IsOpen() const { return editor && editor->tier.IsOpen(); }
    void FitInto(const stage::Box& room);  // of the world
    void ShowGravity(bool isShown);
    void Highlight(std::optional<Position> square, LevelGridCellSide side = LevelGridCellSide::kCenter);
    void Clear();
    std::function<void()> onLevelChanged;  // at once, so that no save comes in between

    void OnSquareChanged(Position at) override { changed.insert({at.Row, at.Column}); }
    void OnBoardChanged() override;
    void OnRocketMade(int id) override;
    void OnHeartDrawn() override;
    void OnSettingsChanged() override { haveSettingsChanged = true; }
    void OnLevelChanged() override { onLevelChanged(); }
    bool TakeSettingsChanged() { return std::exchange(haveSettingsChanged, false); }

    std::optional<Position> SquareAt(Vector2 world) const;  // none beside the board
    Vector2 PlaceInSquare(Vector2 world) const;             // from its middle; half a square is 0.5
    Vector2 WorldOf(Position at, Vector2 inSquare = {}) const;

protected:
    void Made() override;
    void LateUpdate() override;

private:
    struct Square {
        Spawned<board_view::BaseCellView> cell;
        std::vector<Spawned<>> things;  // pieces, walls, belts, marks
    };
    const engine::M3Tier& Tier() const { return *editor->tier; }
    void ShowCell(Position at);
    void ShowThings(Position at);
    void ShowPiece(const engine::M3Element& piece, std::vector<Spawned<>>& things);
    void ShowWay(const engine::M3HeartsLine& way, std::vector<Spawned<>>& things);
    void ShowMarks(Position at, std::vector<Spawned<>>& things);
    template <typename Shown>
    bool Keep(const Spawned<Shown>& view, std::vector<Spawned<>>& things);  // false when there is none
    Spawned<board_view::M3ElementView> AddPieceView(Position at, std::vector<Spawned<>>& things);
    Spawned<> AddMark(const char* name, Position at, std::vector<Spawned<>>& things);
    void ShowPortalLine(const engine::M3Portal& enter, std::vector<Spawned<>>& things);
    static void Despawn(std::vector<Spawned<>>& things);

    views::Part<stage::SpriteView> highlight{*this, "Highlight"};

    const BoardEditor* editor = nullptr;
    engine::Grid<Square> squares;
    std::vector<Spawned<>> drawnHeart;
    std::set<std::pair<int, int>> changed;
    stage::Box room;
    bool isGravityShown = false;
    bool haveSettingsChanged = false;
};

}  // namespace tools

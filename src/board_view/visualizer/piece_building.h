/*
 * Declares the part of the visualizer that gives a piece its view, changes it and takes it away,
 * largely as overrides of the engine's PieceVisuals port. A piece and its view are tied by a
 * register: creation may enter a view there, and the later calls start from the piece and look the
 * view up. What is registered is a composite M3ElementView, and the view particular to a kind of
 * piece sits inside it. Both bases are virtual, so a visualizer that inherits this class by
 * several paths can still hold one BoardFrame, and with it one register.
 */
#pragma once

#include "board_view/visualizer/board_frame.h"
#include "engine/ports/visuals/piece_visuals.h"

namespace board_view {

// Makes the view of every piece, keeps it in step with its piece, and takes it off the board.
class PieceBuilding : public virtual BoardFrame, public virtual engine::PieceVisuals {
public:
    // The empty braces stand for the defaults of How: no copy for destruction, registered, no
    // parent named. The returned handle is dropped on purpose, since the register is where later
    // calls look for the view.
    void CreateElementView(M3Element& element) override { CreateM3ElementView(element, {}); }
    void ShowElementView(M3Element& element) override;
    void CreateAndShowElementView(M3Element& element) override;
    void UpdateElementView(M3Element& element) override;
    bool TryRemoveM3ElementViewForElem(M3Element& element) override;
    bool TryRemoveM3ElementViewForElemDelayed(double delay, M3Element& element);
    void ChangeElementToBonus(M3Element& element);  // its view stays on the board, and is nobody's
    void UpdateM3ElementViewForElement(M3Element& element, M3Color color, int lives) override;
    void UpdateElemLives(M3Element& element, int lives) override;
    void UpdateMoldCounter(engine::M3MoldElem& mold, int targetCount) override;
    void PlayViewSound(M3Element& element, engine::ViewSound sound) override;
    void ShowRoomObjectIcon(M3Element& element) override;
    void ShowGravityEffect() override;

    std::optional<Vector2> TryGetVisualPosition(const M3Element& element) const override;
    std::optional<Vector2> GetBlockerVisualPosition(const M3Element& element) const override;
    double GetFlyingObjectDelay(const M3Element& element) const override;
    Vector2 GetFlyingObjectOffset(const M3Element& element) const override;
    double GetDestroyOffset(M3ElementKind kind) const override { return PresentLook().GetDestroyOffset(kind); }

    void UpdateTileableElements(const engine::ElementList& elements, double delay) override;
    void UpdateTilableElementsBlockers(const engine::ElementList& elements, double delay) override;
    void ShowBonusIcon(M3Element& element, M3ElementKind bonus, double delay, bool isHorizontal) override;
    void ReplaceIceBombView(M3Element& bomb, double delay, M3Element& marble) override;
    void CreateIceBlockerView(double delay, M3Element& element) override;
    void CreateVineBlockerView(double delay, M3Element& element) override;
    void CreateBushView(Position at, M3Element& bush, double delay) override;
    void SetLampSpriteWithDelay(M3Element& jar, double delay, M3Color color) override;
    void SetTaskAmount(M3Element& rocket, int amount, std::optional<double> delay) override;

protected:
    // Options with defaults, so a call names just what differs, as in {.forDestroy = true,
    // .isRegistered = false} for a copy beside the piece's own view. Designated initializers must
    // follow the order of the fields, so reordering them breaks such calls.
    struct How {
        bool forDestroy = false;   // a copy that only plays its end
        bool isRegistered = true;  // as the piece's own view
        Object* parent = nullptr;
    };
    Spawned<M3ElementView> CreateM3ElementView(M3Element& element, How how);
    // Of a piece that has yet to leave through a portal the one on this side, not the one that will arrive.
    M3ElementView* ViewInSight(const M3Element& element) const;
    Spawned<M3ElementView> CreateElementViewGeneric(Position at, Object* parent = nullptr);
    void UpdateM3BlockerViewForElement(M3Element& element, int lives);
    void RemoveM3BlockerViewForElem(M3Element& element);

private:
    Spawned<M3ElementView> TakeView(const M3Element& element);  // out of the register
    PieceJoins JoinsOf(const M3Element& element) const;
    void UpdateTileableViewForElem(const M3Element& element, M3ElementView& composite, double timing) const;
    void UpdateTilableViewForElemBlocker(const M3Element& element, M3ElementView& composite) const;
    // Null has two meanings that the caller can't tell apart: the piece has no registered view, or
    // the view inside the composite is not a View.
    template <typename View>
    View* PieceViewOf(const M3Element& element) const;
};

template <typename View>
View* PieceBuilding::PieceViewOf(const M3Element& element) const {
    const M3ElementView* composite = GetElementView(element);
    // The test protects the call through composite. An inner view that is null needs no test of
    // its own, because dynamic_cast turns null into null.
    return composite ? dynamic_cast<View*>(composite->GetElemView()) : nullptr;
}

}  // namespace board_view

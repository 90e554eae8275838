#pragma once

#include <array>
#include <optional>

#include "board_view/pieces/m3_element_view.h"
#include "engine/model/board_entities.h"

namespace board_view {

// A yes or no for each of the eight neighbours, for instance whether it is there.
struct NeighbourFlags {
    bool left = false;
    bool right = false;
    bool top = false;
    bool bottom = false;
    bool topLeft = false;
    bool topRight = false;
    bool bottomLeft = false;
    bool bottomRight = false;
};

// Whether a square lies at these edges of the shown part of the field. For a hole: whether it lies beyond them.
struct EdgeFlags {
    bool left = false;
    bool right = false;
    bool top = false;
    bool bottom = false;
};

// Draws the background of a square and carries what covers it.
class BaseCellView : public views::View, public platform::PoolListener {
public:
    virtual void Setup(const engine::M3Cell&) {}
    virtual void UpdateVisual(bool /*isPlayable*/, const NeighbourFlags&, const EdgeFlags&) {}
    // Whether the square is without a cover, and without mist; none when the call doesn't say.
    virtual void UpdateCellBody(std::optional<bool> /*emptyBlocker*/, std::optional<bool> /*emptyDynamicBlocker*/) {}
    virtual void ConfigCellStatic(bool /*showSpawner*/, bool /*spawner*/, int /*spawnerLevel*/, bool /*portalEnter*/,
                                  bool /*portalExit*/, bool /*showCustomSpawnElement*/) {}
    virtual void SetSouvenirExitActive(bool) {}
    virtual void SetEvoBombEffectorActive(bool /*active*/, bool /*animate*/) {}
    virtual void ShowTeleportOutAnimation() {}
    virtual void ShowTeleportInAnimation() {}
    virtual void SetGravity(engine::M3Direction gravity, bool goesOn);
    virtual void SetPortalDirection(engine::M3Direction direction, bool isEnter);

    void SetBlockerView(Spawned<M3BaseView> view, int sortOrder);
    void SetDynamicBlockerView(Spawned<M3BaseView> view, int sortOrder);
    void SetTopazView(Spawned<M3BaseView> view);
    void SetCustomSpawnerElemView(Spawned<M3ElementView> view, int sortOrder);
    Spawned<M3BaseView> TakeTopazView() { return std::exchange(topazView, {}); }
    M3BaseView* BlockerView() const { return blockerView.Get(); }
    M3BaseView* DynamicBlockerView() const { return dynamicBlockerView.Get(); }
    M3BaseView* TopazView() const { return topazView.Get(); }
    Object& CustomSpawnerContainer() const { return customSpawner ? *customSpawner : GetObject(); }

    void OnDespawned() override;  // what it carries goes back, too

protected:
    void ShowCustomSpawner(bool shown) const {
        if (customSpawner) customSpawner->SetActive(shown);
    }
    virtual Vector2 CustomSpawnerScale() const { return {1, 1}; }  // of the piece that a spawner shows
    void ShowPortals(bool enter, bool exit) const;
    void Carry(Spawned<M3BaseView>& slot, Spawned<M3BaseView> view, int sortOrder);

private:
    views::Part<Object> gravityFrame{*this, "Gravity", views::Missing::IsAllowed};  // turns its marks, drawn for down
    views::Part<Object> gravityMark{*this, "Way", views::Missing::IsAllowed};
    views::Part<Object> portalEnterMark{*this, "Portal Enter", views::Missing::IsAllowed};
    views::Part<Object> portalExitMark{*this, "Portal Exit", views::Missing::IsAllowed};
    views::Part<Object> customSpawner{*this, "Custom Spawner", views::Missing::IsAllowed};

    Spawned<M3BaseView> blockerView;
    Spawned<M3BaseView> dynamicBlockerView;
    Spawned<M3BaseView> topazView;
    Spawned<M3ElementView> customSpawnerElementView;
};

}  // namespace board_view

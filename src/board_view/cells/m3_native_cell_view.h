#pragma once

#include "board_view/cells/base_cell_view.h"
#include "board_view/clip_player/element_animator.h"
#include "platform/tween.h"

namespace board_view {

// A square of one inner tile, four sides and four corners, which follow the neighbours.
class M3NativeCellView : public BaseCellView {
public:
    // Sprites of the spawner's mark, of the template.
    std::string Spawner;
    std::string CustomSpawner1;
    std::string CustomSpawner2;
    std::string CustomSpawner3;
    std::string CustomSpawnerEmpty;
    double EffectorLoopDuration = 0.25;
    double EffectorMaxAlpha = 0.7;
    double EffectorMinAlpha = 0.3;

    void UpdateVisual(bool isPlayable, const NeighbourFlags& neighbours, const EdgeFlags& edges) override;
    void UpdateCellBody(std::optional<bool> emptyBlocker, std::optional<bool> emptyDynamicBlocker) override;
    void ConfigCellStatic(bool showSpawner, bool spawner, int spawnerLevel, bool portalEnter, bool portalExit,
                          bool showCustomSpawnElement) override;
    void SetSouvenirExitActive(bool active) override;
    void SetEvoBombEffectorActive(bool active, bool animate) override;
    void ShowTeleportOutAnimation() override;
    void ShowTeleportInAnimation() override;
    void OnDespawned() override;

protected:
    void Destroyed() override;

private:
    struct Side {
        explicit Side(views::View& view, std::string_view name) : part(view, name, views::Missing::IsAllowed) {}
        void Show(bool shown) const {
            if (part) part->GetObject().SetActive(shown);
        }
        views::Part<SpriteView> part;
    };
    void StopAll();
    static void Pulse(const views::Part<Object>& container, double height, platform::Sequence& slot);

    Side Inner{*this, "Inner"}, Top{*this, "Top"}, Bottom{*this, "Bottom"}, Left{*this, "Left"}, Right{*this, "Right"};
    Side TopLeft{*this, "Top Left"}, TopRight{*this, "Top Right"};
    Side BottomLeft{*this, "Bottom Left"}, BottomRight{*this, "Bottom Right"};
    Side SpawnerObject{*this, "Spawner"}, EvoBombEffector{*this, "Effector"};
    Side PortalEnter{*this, "Portal Enter"}, PortalExit{*this, "Portal Exit"};
    views::Part<Object> PortalOutScale{*this, "Portal Out", views::Missing::IsAllowed};
    views::Part<Object> PortalInScale{*this, "Portal In", views::Missing::IsAllowed};
    views::Part<Object> SouvenirExit{*this, "Exit", views::Missing::IsAllowed};

    platform::Sequence effectorSequence;
    platform::Sequence teleportInSequence;
    platform::Sequence teleportOutSequence;
    bool isDeactivating = false;
    bool innerActive = false;
};

}  // namespace board_view

/*
 * Declares the mould view, which serves as the tile delegate of its own two layers. The
 * inheritance is private, so only the class itself can hand itself out in that role, as Made does.
 */
#pragma once

#include "board_view/pieces/m3_tiled_view.h"
#include "board_view/pieces/tiled_views.h"
#include "platform/stage/text_view.h"

namespace board_view {

// A baking mould in the colours of what it waits for. It shows that, or how many are still to come.
class M3MoldView : public M3BaseMoldView, private IM3TiledViewDelegate {
public:
    Sounds SoundsOfIt() const override { return {.touch = "Marbles tap"_sound, .damage = "sfx_cake"_sound}; }
    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    void SetCurTarget(engine::M3MoldKind kind, int counterValue, bool isCounter) override;
    void UpdateCounterTo(int value) override;
    void UpdateVisual(int lives, const NeighbourFlags& joined) override;

protected:
    void Made() override;

private:
    // Called for either layer; the view passed in decides between the base and the glow pictures.
    std::string TileName(const M3TiledView& view, std::string_view letter) const override;

    views::Part<M3TiledView> baseView{*this, "Base"};
    views::Part<M3TiledView> glowView{*this, "Glow"};
    views::Part<SpriteView> icon{*this, "Icon"};
    views::Part<Object> counterGO{*this, "Counter"};
    views::Part<SpriteView> leftCounter{*this, "Left"};
    views::Part<SpriteView> rightCounter{*this, "Right"};
    // May be absent from a template, so its users test it first.
    views::Part<stage::TextView> counterLabel{*this, "Count", views::Missing::IsAllowed};
    // Written by SetSortOrder and read by UpdateVisual.
    int curSortOrder = 0;
};

}  // namespace board_view

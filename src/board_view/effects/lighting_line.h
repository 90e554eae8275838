#pragma once

#include "board_view/clip_player/element_animator.h"
#include "board_view/effects/flyers.h"
#include "engine/ports/m3_effect.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"

namespace board_view {

// The icon that a ray leaves on a piece: the bonus that the piece will be.
class LightingLine : public views::View, public platform::PoolListener {
public:
    platform::OrderedMap<engine::M3ElementKind, platform::PictureName>
        bonusesData;  // from the template: a picture for each bonus

    void ShowBonus(engine::M3ElementKind kind, bool isHorizontal, std::function<platform::Vector2()> place);
    void ChangeSortingLayer(std::string_view layer);
    void HideBonus();
    void OnDespawned() override;

protected:
    void LateUpdate() override;  // after its piece has moved in the same step

private:
    void OnShowEnded();  // it trembles until the piece is the bonus

    views::Part<stage::SpriteView> back{*this, "Back"};
    views::Part<stage::SpriteView> renderer{*this, "Bonus"};
    views::Part<ElementAnimator> animator{*this};
    platform::Tween growing;
    std::function<platform::Vector2()> placeOfTarget;
};

// A ray of small balls that lie in a zigzag between the lightning and its target.
class LightingLineEffect : public M3BaseLightingLine {
public:
    double Show(const Way& way) override;
    void Hide() override;
    void OnDespawned() override { Hide(); }

protected:
    void Destroyed() override { Stop(); }

private:
    void Stop();
    void LayPieces();
    void Play();
    void RemovePieces();
    void ChargeTarget() const;
    void LeaveBonus();

    std::optional<Way> way;
    std::vector<platform::Spawned<>> spawnedObjects;
    platform::Sequence seq;
    platform::Sequence seq1;
    platform::Sequence hideSequence;
};

}  // namespace board_view

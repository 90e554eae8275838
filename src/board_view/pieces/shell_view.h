/*
 * Declares a shell whose sprites and animators come in pairs bound to the same object. Two private
 * lists drive most of the work: Layers for the clips that run in step, and AllSprites for order,
 * colour and visibility. The overrides for each state call Play and then decide whether the blobs
 * are shown. The stars and the object that scales by lives are in neither list and are handled
 * separately.
 */
#pragma once

#include <array>

#include "board_view/pieces/m3_base_view.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// A shell in seven layers, which gets smaller with every hit. While it rests, it breathes, and two blobs go round
// inside it, half a circle apart.
class M3ShellView : public M3BaseView {
public:
    void PreshowConfig() override;
    void SetSortOrder(int order) override;
    void UpdateLives(int lives) override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"_picture; }
    bool HaveSelectionScale() const override { return true; }
    bool HaveFallBounce() const override { return true; }
    bool HaveSlideRotation() const override { return true; }

    void AnimateIdle(bool fromStart) override;
    void ChangeSelection(bool selected) override;
    void AnimateSelected() override;
    void AnimateFall() override;
    void AnimateSideBounce(bool left, bool end, bool big) override;
    void AnimateDestroy(double duration) override;
    void AnimateDarklight(Color color, double duration) override;
    void OnDespawned() override;

protected:
    void GenerateScales() override;

private:
    // Borrowed pointers to one layer's parts, put together on each call of Layers; the view keeps
    // ownership.
    struct Layer {
        const char* name;  // in the names of its clips
        SpriteView* sprite;
        stage::SheetAnimator* animator;
    };
    std::array<Layer, 5> Layers() const;
    // SetSortOrder counts upwards through this list, so moving an entry changes what covers what.
    std::array<SpriteView*, 7> AllSprites() const;  // back to front
    // Showing the blobs doesn't start their clips, which the caller must do; hiding them also
    // stops both.
    void ShowBlobs(bool shown);
    void Play(const std::string& ending, int frame = 0);  // on all layers but the blobs
    void SetDizzyActive(bool active);
    // Takes seconds into the breathing loop, not frames.
    void Breathe(double since);

    views::Part<SpriteView> body{*this, "Body"};
    views::Part<stage::SheetAnimator> bodyAnim{*this, "Body"};
    views::Part<SpriteView> core{*this, "Core"};
    views::Part<stage::SheetAnimator> coreAnim{*this, "Core"};
    views::Part<SpriteView> blob1{*this, "Blob 1"};
    views::Part<stage::SheetAnimator> blob1Anim{*this, "Blob 1"};
    views::Part<SpriteView> blob2{*this, "Blob 2"};
    views::Part<stage::SheetAnimator> blob2Anim{*this, "Blob 2"};
    views::Part<SpriteView> glimpse{*this, "Glimpse"};
    views::Part<stage::SheetAnimator> glimpseAnim{*this, "Glimpse"};
    views::Part<SpriteView> reflex{*this, "Reflex"};
    views::Part<stage::SheetAnimator> reflexAnim{*this, "Reflex"};
    // The clips call this layer "shadow" but the object is "Shade". It is separate from the
    // picture named by ShadowSpriteName.
    views::Part<SpriteView> shadow{*this, "Shade"};
    views::Part<stage::SheetAnimator> shadowAnim{*this, "Shade"};
    views::Part<stage::SheetAnimator> dizzyAnim{*this, "Dizzy"};
    // Kept apart from ScaleContainer, whose scale Breathe resets to 1 and then animates.
    views::Part<Object> liveScaler{*this, "Lives"};
};

}  // namespace board_view

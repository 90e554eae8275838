#pragma once

#include <string>
#include <vector>

#include "board_view/cells/m3_base_cover_view.h"
#include "platform/content_names.h"

namespace board_view {

// A cover with one picture for its square, which is there while it has lives.
class M3Mist : public M3BaseCoverView {
public:
    void SetSortOrder(int order) override;
    void UpdateVisualMain(int lives, const NeighbourFlags& neighbours) override;

protected:
    views::Part<SpriteView> body{*this, "Body"};
};

// It has a thin and a thick state.
class M3Bubble : public M3Mist {
public:
    platform::PictureName Full01;  // from the template
    platform::PictureName Full02;

    void UpdateVisualMain(int lives, const NeighbourFlags& neighbours) override;
    void AnimateDarklight(Color color, double duration) override;
};

// Each square has a blot of its own, which drips towards honey at its corners.
class M3HoneyView : public M3Mist {
public:
    std::vector<platform::PictureName> bodyVariants;  // from the template
    std::vector<int> availableRotations;              // in degrees

    void UpdateVisualMain(int lives, const NeighbourFlags& neighbours) override;
    void UpdateVusualForOtherLives(int lives, bool self, const NeighbourFlags& neighbours) override;
    void AnimateDarklight(Color color, double duration) override;
    void OnSpawned() override;

private:
    void ShowDrips(const NeighbourFlags& neighbours) const;

    views::Part<SpriteView> upperLeft{*this, "Upper Left", views::Missing::IsAllowed};
    views::Part<SpriteView> upperRight{*this, "Upper Right", views::Missing::IsAllowed};
    views::Part<SpriteView> bottomLeft{*this, "Bottom Left", views::Missing::IsAllowed};
    views::Part<SpriteView> bottomRight{*this, "Bottom Right", views::Missing::IsAllowed};
    bool isShaped = false;  // its shape stays, also when it is used again
    bool isBare = false;    // honey splashes only where the square was seen bare before
};

// A plate under what covers its squares. All that it shows is in its template.
class M3TopazView : public M3BaseView {};

}  // namespace board_view

/*
 * Declares a pooled view that lays a bonus icon on a plate over a marble. Callers ask for a bonus
 * through ShowBonusIcon(), and the view remembers the last request to tell a change from a repeat.
 * One sequence runs the changes, and it is killed on despawning and on destruction.
 */
#pragma once

#include <array>

#include "engine/model/vocabulary.h"
#include "platform/content_names.h"
#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace board_view {

// Shows on a marble which bonus a match with it leaves behind.
class BonusIconController : public views::View, public platform::PoolListener {
public:
    // Sprites from the template.
    platform::PictureName KiteSprite;
    // Used for a Spring while isHorizontal is set; the vertical one below is used otherwise.
    platform::PictureName LineSprite;
    platform::PictureName LineVerticalSprite;
    platform::PictureName BombSprite;
    platform::PictureName LightningSprite;

    void ShowBonusIcon(engine::M3ElementKind bonus, bool isHorizontalNow);
    void SetSortOrder(int order);
    // Leaves out the marble icon, so callers that walk over these don't touch it.
    std::array<stage::SpriteView*, 3> Renderers() const { return {&*BonusBack, &*BonusIcon, &*BonusIcon2}; }
    void ResetShowBonus() { showBonusSequence.Kill(); }

    void OnSpawned() override;
    void OnDespawned() override { ResetShowBonus(); }

protected:
    // The sequence's completion callback captures this, so it must not outlive the view.
    void Destroyed() override { ResetShowBonus(); }

private:
    const std::string& SpriteOf(engine::M3ElementKind bonus) const;
    void ShowIcon(const std::string& sprite, bool isCrossFaded);
    void HideIcon();
    static void Show(stage::SpriteView& sprite, bool shown) { sprite.GetObject().SetActive(shown); }

    // May be absent, so test it before use.
    views::Part<stage::SpriteView> marbleIcon{*this, "Marble Icon", views::Missing::IsAllowed};
    views::Part<stage::SpriteView> BonusBack{*this, "Bonus Back"};
    views::Part<stage::SpriteView> BonusIcon{*this, "Bonus Icon"};
    views::Part<stage::SpriteView> BonusIcon2{*this, "Bonus Icon 2"};
    platform::Sequence showBonusSequence;
    engine::M3ElementKind currentBonus = engine::M3ElementKind::None;
    bool isHorizontal = false;
};

}  // namespace board_view

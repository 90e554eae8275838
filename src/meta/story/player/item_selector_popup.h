/*
 * Declares the popup where a picture is chosen: Show takes the kinds on offer and the callback,
 * and a claim hands the chosen kind back as a number.
 */
#pragma once

#include <functional>
#include <vector>

#include "meta/story/player/item_selector_object.h"
#include "platform/pool.h"
#include "ui/popups/base_popup.h"

namespace meta {

// The player chooses a picture for the own page.
class ItemSelectorPopup : public ui::BasePopup {
public:
    using OnClaim = std::function<void(int avatar)>;

    void Show(const std::vector<int>& items, OnClaim onClaim);
    void Hide() { Close(); }
    void OnClaimClicked();  // tells 0 when nothing was picked

private:
    void LoadAvatars(const std::vector<int>& items);
    void Select(UserAvatarKind avatar);

    Part<> containerRect{*this, "Items"};
    Operation hides{*this, "Hide", [this] { Hide(); }};
    Operation claims{*this, "OnClaimClicked", [this] { OnClaimClicked(); }};

    // Items borrowed from the UI pool; the next LoadAvatars gives them back.
    std::vector<platform::Spawned<ItemSelectorObject>> spawnedItems;
    // What the player tapped since Show, which can differ from the item that is highlighted.
    UserAvatarKind mCurrentSelection = UserAvatarKind::Default;
    OnClaim mOnClaimAction;
};

}  // namespace meta

/*
 * Fills a popup with avatar items in rows, marks the one in use, and reports the player's pick
 * when it is claimed. Show builds the items before it selects, since Select goes through those
 * that were spawned. A tap on an item changes the selection and the highlight; the claim callback
 * gets the selection through Close.
 */
#include "meta/story/player/item_selector_popup.h"

#include <utility>

#include "game/profile/identity.h"
#include "meta/windows/ui_manager.h"

namespace meta {
namespace {

// Who has never picked a picture has the hedgehog's, with her quills as they are now.
UserAvatarKind Present() {
    using Quills = game::MainAuthorEmotionsVariants;
    // Default stands for no choice, so it is turned into a real avatar here; otherwise no item
    // might light up.
    const auto avatar = static_cast<UserAvatarKind>(game::UserData::UserAvatar());
    if (avatar != UserAvatarKind::Default) return avatar;
    const Quills quills = game::UserData::CharacterVariant();
    return quills == Quills::TypeB   ? UserAvatarKind::Avatar2
           : quills == Quills::TypeC ? UserAvatarKind::Avatar3
                                     : UserAvatarKind::Avatar1;
}

}  // namespace

void ItemSelectorPopup::Show(const std::vector<int>& items, OnClaim onClaim) {
    mOnClaimAction = std::move(onClaim);
    // Select below only lights up the present picture. This stays Default until a tap, so a claim
    // without one doesn't report the highlighted avatar.
    mCurrentSelection = UserAvatarKind::Default;
    LoadAvatars(items);
    Select(Present());
    BaseShowAnim();
}

void ItemSelectorPopup::LoadAvatars(const std::vector<int>& items) {
    // The list is emptied before the old items go back to the pool, so a second Show doesn't add
    // to the first.
    for (const auto& item : std::exchange(spawnedItems, {}))
        if (item) UIManager::UIPool().Despawn(*item.GetObject());
    constexpr std::size_t Columns = 6;
    platform::Object* row = nullptr;
    std::size_t placed = 0;
    for (const int kind : items) {
        const auto avatar = static_cast<UserAvatarKind>(kind);
        const bool isCamera = avatar == UserAvatarKind::Camera;
        if (isCamera && !ItemSelectorCamera::IsThere()) continue;
        // Counted by placed items, so a camera that is left out leaves no gap: items 0 to 5 go to
        // row 0, item 6 opens row 1. The container needs enough rows for the list, as at() throws
        // beyond the last.
        if (placed % Columns == 0) row = containerRect->Children().at(placed / Columns);
        ++placed;
        const auto item = UIManager::UIPool().Spawn<ItemSelectorObject>(
            isCamera ? "Camera Item"_template : "Avatar Item"_template, row);
        item->Init(avatar, [this](UserAvatarKind picked) {
            mCurrentSelection = picked;
            Select(picked);
        });
        spawnedItems.push_back(item);
    }
}

void ItemSelectorPopup::Select(UserAvatarKind avatar) {
    for (const auto& item : spawnedItems) item->SetSelected(item->Avatar() == avatar);
}

void ItemSelectorPopup::OnClaimClicked() {
    Close([this] {
        if (mOnClaimAction) mOnClaimAction(static_cast<int>(mCurrentSelection));
    });
}

}  // namespace meta

/*
 * Takes popups from a pool and gives them back once they are hidden. ShowPopup calls Spawn,
 * DespawnWhenHidden and then the popup's Show, so the subscription is in place before the popup
 * can hide. A popup got through SpawnPopup alone has no such subscription.
 */
#include "framework/popups/popup_manager.h"

#include <algorithm>

#include "platform/pool.h"
#include "views/rect.h"

namespace framework {
namespace {

platform::Pool& Popups() { return platform::Pool::Named("UIPool"); }

}  // namespace

BasePopup* PopupManager::Spawn(std::type_index type) {
    const auto prefab = popupTypeToPrefab.find(type);
    if (prefab == popupTypeToPrefab.end() || !Popups().Has(prefab->second)) return nullptr;
    const auto popup = Popups().Spawn<BasePopup>(prefab->second, &GetObject());
    if (!popup || std::type_index(typeid(*popup)) != type) return nullptr;
    if (auto* rect = popup->GetObject().Find<views::Rect>()) rect->fillWidth = rect->fillHeight = 0;
    if (signalBus) popup->Construct(*signalBus);
    spawnedPopups.push_back({*popup, {}});
    return popup.Get();
}

void PopupManager::DespawnWhenHidden(BasePopup& popup) {
    // The last entry is taken to be this popup's, so this has to follow Spawn before another popup
    // is spawned.
    spawnedPopups.back().onHidden = popup.Hidden.Subscribe([this, &popup] { DespawnPopup(popup); });
}

void PopupManager::DespawnPopup(BasePopup& popup) {
    std::erase_if(spawnedPopups, [&popup](const auto& spawned) { return !spawned.popup || &*spawned.popup == &popup; });
    Popups().Despawn(popup.GetObject());
}

void PopupManager::HideAll() {
    // Hiding can lead to DespawnPopup, which erases from spawnedPopups, so the loop runs over a
    // copy.
    std::vector<platform::Ref<BasePopup>> all;
    for (const SpawnedPopup& spawned : spawnedPopups) all.push_back(spawned.popup);
    for (const auto& popup : all)
        if (popup) popup->Hide();
}

}  // namespace framework

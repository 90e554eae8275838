#pragma once

#include <concepts>
#include <map>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

#include "framework/popups/base_popup.h"
#include "platform/log.h"

namespace framework {

// Opens the popup that belongs to a signal, above those that are open, and gives it back to the pool when it has gone.
class PopupManager : public platform::Component {
public:
    void Construct(SignalBus& injectedBus) { signalBus = &injectedBus; }
    SignalBus& Signals() const { return *signalBus; }

    template <std::derived_from<BasePopup> Popup>
    void Know(std::string prefab) {  // the template of this kind of popup
        popupTypeToPrefab[typeid(Popup)] = std::move(prefab);
    }
    template <typename Signal, std::derived_from<BasePopup> Popup>
    void DeclareShowPopUpSignal();  // from now on the signal opens such a popup

    template <std::derived_from<BasePopup> Popup, typename Signal>
    Popup* ShowPopup(const Signal& signal);  // none when there is no such popup
    template <std::derived_from<BasePopup> Popup>
    Popup* SpawnPopup() {
        return static_cast<Popup*>(Spawn(typeid(Popup)));
    }
    void DespawnPopup(BasePopup& popup);
    void HideAll();
    std::size_t SpawnedCount() const { return spawnedPopups.size(); }

private:
    struct SpawnedPopup {
        platform::Ref<BasePopup> popup;
        platform::Subscription onHidden;
    };
    BasePopup* Spawn(std::type_index type);
    void DespawnWhenHidden(BasePopup& popup);

    SignalBus* signalBus = nullptr;
    std::map<std::type_index, std::string> popupTypeToPrefab;
    std::vector<SpawnedPopup> spawnedPopups;  // the topmost last
    std::vector<platform::Subscription> onSignals;
};

// ---- What follows is how it is done.

template <std::derived_from<BasePopup> Popup, typename Signal>
Popup* PopupManager::ShowPopup(const Signal& signal) {
    auto* popup = SpawnPopup<Popup>();
    if (!popup) {
        platform::LogError("Cannot find popup {} for signal {}", platform::ClassName(typeid(Popup)),
                           platform::ClassName(typeid(Signal)));
        return nullptr;
    }
    DespawnWhenHidden(*popup);
    popup->Show(signal);
    return popup;
}

template <typename Signal, std::derived_from<BasePopup> Popup>
void PopupManager::DeclareShowPopUpSignal() {
    signalBus->DeclareSignal<Signal>();
    onSignals.push_back(signalBus->Subscribe<Signal>([this](const Signal& signal) { ShowPopup<Popup>(signal); }));
}

}  // namespace framework

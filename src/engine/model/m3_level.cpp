/*
 * Moves a level between its record and its three boards. Config fills the boards and remembers the
 * record, ToModel collects the current state, and RevertLastSavedVersion runs Config again on the
 * remembered record. ToModel needs all three boards, so Create or Config must come first.
 */
#include "engine/model/m3_level.h"

#include <functional>
#include <stdexcept>

namespace engine {

void M3Level::Create(int rows, int columns) {
    for (auto* tier : {&firstTier, &secondTier, &thirdTier}) {
        *tier = std::make_unique<M3Tier>();
        (*tier)->Create(rows, columns);
    }
}

void M3Level::Config(const M3LevelModel& model, int index) {
    lastSavedVersion = model;
    udid = model.Udid;
    IsHard = model.IsHard;
    version = model.Version;
    levelName = model.Name;
    levelIndex = index;
    const auto configTier = [this](std::unique_ptr<M3Tier>& tier, const M3TierModel& record) {
        // An existing board is configured again and not replaced, so pointers to it stay valid.
        if (!tier) tier = std::make_unique<M3Tier>();
        tier->Config(record);
        // Config only ever raises this flag; a board that needed no repair doesn't clear it.
        if (tier->mustBeResaved) haveUnsavedChanges = true;
    };
    configTier(firstTier, model.FirstTier);
    configTier(secondTier, model.SecondTier);
    configTier(thirdTier, model.ThirdTier);
    if (version.empty()) {
        haveUnsavedChanges = true;
        version = "0.0.0.1";
    }
}

M3LevelModel M3Level::ToModel() const {
    M3LevelModel model;
    model.Udid = udid;
    model.IsHard = IsHard;
    model.Version = version;
    model.Name = levelName;
    model.FirstTier = firstTier->ToModel();
    model.SecondTier = secondTier->ToModel();
    model.ThirdTier = thirdTier->ToModel();
    return model;
}

void M3Level::RevertLastSavedVersion() {
    if (!lastSavedVersion) return;
    // A copy, because Config assigns lastSavedVersion while still reading the record it was given.
    const M3LevelModel saved = *lastSavedVersion;
    Config(saved, -1);
    haveUnsavedChanges = false;  // although Config may have repaired something again
}

void M3Level::RequirePlayable() const {
    if (!firstTier || firstTier->EndRow() < 0) throw std::runtime_error("The level has no cells to play on.");
    // The second and third boards may be missing or have no cells; then their colours don't
    // matter.
    for (const M3Tier* tier : {firstTier.get(), secondTier.get(), thirdTier.get()})
        if (tier && tier->EndRow() >= 0 && tier->colors.empty())
            throw std::runtime_error("The level has a board without colours.");
}

// std::hash may give other values with another standard library, so the result isn't fit for
// storing.
std::size_t M3Level::NameHash() const { return std::hash<std::string>()(levelName); }

}  // namespace engine

#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

#include "framework/core/clock/time_manager.h"
#include "framework/core/signals.h"
#include "framework/profile/records/migration.h"
#include "framework/profile/saved/saved_text.h"
#include "framework/profile/stored_value.h"
#include "framework/profile/user_data.h"

namespace framework {

// The file of the saved profile, LocalStorage/Files/Profiles/Current.tvr.
struct ProfileFile {
    // False when there is no file. A damaged one is put aside, and a SavedError thrown.
    static bool Read(const std::function<void(const std::string& json)>& read);
    static void Write(const std::string& json);
    static void PutAside();      // a profile that this build can't use, before another takes its place
    static void KeepPrevious();  // copies the profile of an earlier start to Previous.tvr
};

// Holds the saved profile, of one version, and saves it whole.
template <std::derived_from<BaseProfile> TProfile>
class ProfileStore : public UserData {
    template <auto member>
    using Core = StoredValue<ProfileStore, member>;

public:
    static constexpr int MaxDaysSinceLastPayForDonater = 7;

    ProfileStore(SignalBus& bus, std::unique_ptr<TProfile> profile) : UserData(bus), userData(std::move(profile)) {}

    std::string GetAdvertisingIdentifier() override { return Part<CoreModel>().idfa.value_or(""); }
    void SetAdvertisingIdentifier(const std::string& id) override {
        if (id == GetAdvertisingIdentifier()) return;
        Part<CoreModel>().idfa = id;
        OnUserDataChanged();
    }

    Core<&CoreModel::country> Country{*this};
    Core<&CoreModel::campaign> Campaign{*this};
    Core<&CoreModel::language> CurrentLanguage{*this};
    Core<&CoreModel::campaignId> CampaignId{*this};
    Core<&CoreModel::mediaSource> MediaSource{*this};
    Core<&CoreModel::installTime> InstallTime{*this};
    Core<&CoreModel::clickCampaignTime> ClickCampaignTime{*this};
    Core<&CoreModel::coastCentsUSD> CentCost{*this};
    Core<&CoreModel::retargetingConversionType> RetargetingConversionType{*this};
    Core<&CoreModel::device> Device{*this};
    Core<&CoreModel::policyAcceptBuildVersion> PolicyAcceptBuildVersion{*this};
    Core<&CoreModel::policyAcceptDate> PolicyAcceptDate{*this};
    Core<&CoreModel::isUserDataRestored> UserDataRestored{*this};
    Core<&CoreModel::callsGenerated> CallsGenerated{*this};

    int SessionsCount() { return Part<CoreModel>().sessionsCount; }
    void IncSessionsCount() {
        ++Part<CoreModel>().sessionsCount;
        OnUserDataChanged();
    }
    std::int64_t LastPayDate() { return Part<CoreModel>().lastPayDate; }
    void CacheLastPayDateNow() {
        Part<CoreModel>().lastPayDate = TimeManager::TsLocal();
        OnUserDataChanged();
    }
    bool MadeAtLeastOneInApp() { return LastPayDate() > 0; }
    bool IsDonater() {
        const auto sincePaid = TimeManager::DateTimeNowLocal() - TimeExtensions::ToDateLocal(LastPayDate());
        return std::chrono::duration_cast<std::chrono::days>(sincePaid).count() <= MaxDaysSinceLastPayForDonater;
    }

    std::string Serialize() override { return WriteSaved(Profile()); }
    virtual void Save();
    void OnUserDataChanged() {
        Save();
        signalBus.Fire<UserDataChangedSignal>();
    }
    virtual void Load();  // a new one when there is none; one of a later build is put aside

    bool HasProfile() const { return userData != nullptr; }
    TProfile& Profile() {
        if (!userData) throw std::logic_error("the framework has no profile");
        return *userData;
    }
    template <typename Record>
    Record& Part() {
        return Profile().template Part<Record>();
    }

protected:
    virtual void Config() = 0;  // makes the versions known to Migration
    virtual Migration::Profile DeserializeProfile(const std::string& json, int version) = 0;  // none when unknown

private:
    std::unique_ptr<TProfile> Stored();  // none when there is none that this build can use
    void MakeRoom();

    std::unique_ptr<TProfile> userData;
    bool isInFile = false;  // what the file holds may be written over
};

// ---- What follows is how it is done.

template <std::derived_from<BaseProfile> TProfile>
std::unique_ptr<TProfile> ProfileStore<TProfile>::Stored() {
    Config();
    Migration::Profile loaded;
    const bool isThere = ProfileFile::Read([&](const std::string& json) {
        loaded = DeserializeProfile(json, ReadSavedVersion(json));
        if (loaded) loaded = Migration::MigrateToLatest(std::move(loaded));
    });
    auto* profile = dynamic_cast<TProfile*>(loaded.get());
    if (profile)
        loaded.release();
    else if (isThere)
        ProfileFile::PutAside();
    return std::unique_ptr<TProfile>(profile);
}

template <std::derived_from<BaseProfile> TProfile>
void ProfileStore<TProfile>::Load() {
    userData = Stored();
    if (!userData) userData = std::make_unique<TProfile>();
    isInFile = true;
}

// Who saves without having loaded may meet the profile of an earlier start.
template <std::derived_from<BaseProfile> TProfile>
void ProfileStore<TProfile>::MakeRoom() {
    try {
        if (Stored()) ProfileFile::KeepPrevious();
    } catch (const SavedError&) {  // the damaged file is put aside by now
    }
}

template <std::derived_from<BaseProfile> TProfile>
void ProfileStore<TProfile>::Save() {
    const std::string json = Serialize();
    if (!isInFile) MakeRoom();
    isInFile = true;
    ProfileFile::Write(json);
}

}  // namespace framework

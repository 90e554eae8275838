/*
 * Moves the profile between this device and the player's account. On the way out a change only
 * sets a flag, and the next sendToServer event writes the profile if all conditions hold. On the
 * way in the fetched copy waits until the player is free; then it either replaces the profile or,
 * at most, adds its purchases to it. UserData::NeedToLoadOldUserData links the two ways: while it
 * is set, nothing is sent.
 */
#include "game/boot/web_controller.h"

#include "game/databases/db_manager.h"
#include "game/databases/shipped_versions.h"
#include "game/profile/identity.h"
#include "game/profile/profile_file.h"
#include "game/profile/reached.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "platform/device.h"
#include "platform/log.h"
#include "platform/services/account.h"

namespace game {
namespace {

using platform::LogInfo;
using platform::LogWarning;
using services::Account;
using services::Request;

constexpr const char* UserDataKey = "UserData";

platform::Ref<WebController> shared;

// The game would stand still while it reads a huge copy. The profile of a player who has seen the whole game has some
// ten thousand bytes.
std::optional<UserProgressModel> ReadCopy(const std::string& json) {
    // 262144 bytes. A copy of just this size is still read; a larger one is put aside unread and
    // counts as no copy.
    constexpr std::size_t Largest = 256 << 10;
    if (json.size() <= Largest) return ReadOrPutAside(json, "Can't load old userdata");
    LogWarning("Can't load old userdata: it has {} KB", json.size() >> 10);
    PutAside(json);
    return std::nullopt;
}

// Of two devices that were apart, neither knows what was bought on the other.
bool LearnOrders(UserProgressModel& profile, const UserProgressModel& from) {
    bool hasLearnt = false;
    if (from.paidOrders)
        for (const auto& [order, product] : *from.paidOrders) {
            // An order that is already known keeps the product it has here and doesn't count as
            // learnt.
            if (profile.paidOrders && profile.paidOrders->Has(order)) continue;
            // Made only once there is an order to put in, so a profile that learns nothing is left
            // as it was.
            if (!profile.paidOrders) profile.paidOrders.emplace();
            profile.paidOrders->Ensure(order) = product;
            hasLearnt = true;
        }
    return hasLearnt;
}

}  // namespace

WebController* WebController::Instance() { return shared.Get(); }

void WebController::Created() {
    shared = *this;
    onTime = GameSettings::SharedManager().sendToServer.Subscribe([this] { SendToServer(); });
}

bool WebController::HasInternetConnection() { return platform::Device::Here().isOnline; }

bool WebController::ReadyToComunicateWithServer() {
    // LoadedProfile is asked before the identifier is read from UserData, so the order of these
    // tests matters.
    return GameSettings::UseServer() && LoadedProfile() && !UserData::AdvertisingIdentifier().empty() &&
           GameSettings::HasAccessToken() && !GameSettings::UserID().empty();
}

bool WebController::CannotSendDataToServer() {
    return !ReadyToComunicateWithServer() || UserData::NeedToLoadOldUserData;
}

// ---- Out

void WebController::SendToServer() {
    // A profile that stands in for an unreadable one knows nothing worth keeping.
    if (CannotSendDataToServer() || !needToSendUserData || !UserData::IsProfileReal()) return;
    // Cleared before the write starts: a change made while the write is under way sets it again
    // and goes out with a later event.
    needToSendUserData = false;
    Start(SendUserData());
}

platform::Routine WebController::SendUserData() {
    const BDUserData* row = UserData::bdUserData();
    if (!row) co_return;
    Account::Texts texts;
    // The profile may change during the wait, so the text that was sent is kept for the comparison
    // at the end.
    const std::string copy = row->userdata;
    texts.Ensure(UserDataKey) = copy;
    const Request<> sent = Account::Here().Write(texts);
    co_await sent;
    if (!sent.HasSucceeded()) {
        LogWarning("The cloud did not take the profile: {}", sent.Failure());
        co_return;
    }
    LogInfo("The cloud has the profile");
    // The row is fetched anew. If it no longer equals what was sent, the cloud has an older state,
    // and this step is left to a later write.
    if (UserData::bdUserData()->userdata == copy) UserData::ForgetTakenProgress();
}

// ---- In

void WebController::LoadOldUserData() { Start(FetchUserData()); }

platform::Routine WebController::FetchUserData() {
    const Request<std::optional<Account::Texts>> read = Account::Here().Read(GameSettings::ServerToken);
    co_await read;
    // After a failure or an empty answer EndWait isn't called. If sending was barred it stays
    // barred, since nobody knows yet what lies in the cloud.
    if (!read.HasSucceeded()) {
        LogWarning("Got error retrieving user data: {}", read.Failure());
    } else if (!read.Answer()) {
        LogWarning("Bad get");
    } else if (const std::string* copy = read.Answer()->Find(UserDataKey)) {
        co_await UntilPlayerIsFree();
        CheckRemoteUserData(*copy, CopyFrom::Cloud, GameSettings::UseRestoreProgress());
    } else {
        // The account answered and has no copy, so there is nothing that a write could destroy.
        EndWait();
    }
}

// Ends at once when nobody has set isPlayerBusy; otherwise it asks again at every step.
platform::Routine WebController::UntilPlayerIsFree() {
    while (isPlayerBusy && isPlayerBusy()) co_await platform::NextStep();
}

// After a replacement the flag stays set, so even a later check that refuses its copy can't open
// the way to the cloud again.
void WebController::EndWait() { UserData::NeedToLoadOldUserData = isReplaced; }

// When taking over the copy in the cloud throws, nothing is written over that copy in this run.
bool WebController::CheckRemoteUserData(const std::string& json, CopyFrom place, bool mayRestore) {
    try {
        std::optional<UserProgressModel> remote = ReadCopy(json);
        if (!remote || !IsAhead(*remote, Profile()) || !mayRestore) {
            // What a developer has taken away stays away, purchases too.
            const bool isTaken = Profile().takenProgress.has_value();
            // LearnOrders comes last in the condition because it changes the profile; the change
            // is announced only if an order was new.
            if (remote && mayRestore && !isTaken && LearnOrders(ChangeProfileWithoutSaving(), *remote))
                UserData::OnUserDataChanged();
            if (place == CopyFrom::Cloud) EndWait();
            return false;
        }
        // Both are set before anything is replaced, so they also hold if one of the next steps
        // throws.
        UserData::NeedToLoadOldUserData = isReplaced = true;
        ForgetDialogsVersion();
        DBManager::Instance().userDataDB->DeleteAllAnalytic();
        // The copy may carry the identifier of another device. This device's own is read while the
        // old profile is still in place.
        remote->general.idfa = UserData::AdvertisingIdentifier();
        remote->general.isUserDataRestored = true;
        remote->takenProgress.reset();  // it was taken away on the other device
        // Has to come before the swap, while Profile() is still the old one. For an order that
        // both know, the copy's product stays.
        LearnOrders(*remote, Profile());
        UserData::SetCustomUserData(std::move(*remote));
        if (onRestored) onRestored();
        return true;
    } catch (const std::exception& error) {
        LogWarning("Can't load old userdata: {}", error.what());
        return false;
    }
}

}  // namespace game

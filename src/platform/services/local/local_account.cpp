/*
 * Plays the account server with JSON files on this device. LogIn finds or creates the file of an
 * id and remembers its path; Read and Write work on that path and fail until a login has set it.
 * Each request is noted first, and the work itself sits in a function handed to Answer. The file
 * is read anew for each access, so no copy of the account is kept in memory.
 */
#include "platform/services/local/local_account.h"

#include <fmt/core.h>

#include <stdexcept>

#include "platform/files.h"
#include "platform/json_record.h"
#include "platform/services/local/digest.h"

namespace services {

struct StoredAccount {
    std::string playerId;
    std::optional<Account::Texts> data;
};

}  // namespace services

template <>
constexpr auto platform::JsonMembers<services::StoredAccount> =
    std::tuple{JsonMember{"playerId", &services::StoredAccount::playerId, JsonNeed::Required},
               JsonMember{"data", &services::StoredAccount::data}};

namespace services {
namespace {

using platform::Files;

// An id comes from outside and must not lead out of the folder.
std::string FileName(const std::string& customId) {
    std::string name;
    for (const char letter : customId) {
        // The percent sign is itself escaped, so two ids can't share a name. A leading dot is
        // escaped too: "a/b" gives a%2Fb.json and ".." gives %2E..json. The cast matters because
        // isalnum is undefined for negative values.
        const bool isPlain = isalnum(static_cast<unsigned char>(letter)) || letter == '-' || letter == '_' ||
                             (letter == '.' && !name.empty());
        name += isPlain ? std::string(1, letter) : fmt::format("%{:02X}", static_cast<unsigned char>(letter));
    }
    return name + ".json";
}

// Empty when there is no file, which Open takes as an unknown account and AccountOf as an error.
std::optional<StoredAccount> ReadAccount(const Files::Path& file) {
    const std::optional<std::string> text = Files::Read(file);
    if (!text) return std::nullopt;
    StoredAccount account;
    platform::ReadJson(*text, account);
    return account;
}

void WriteAccount(const Files::Path& file, const StoredAccount& account) {
    Files::Write(file, platform::WriteJson(account, platform::JsonStyle::Whole), Files::Readers::OwnerOnly);
}

StoredAccount AccountOf(const Files::Path& file) {
    if (file.empty()) throw std::runtime_error("nobody has logged in");
    std::optional<StoredAccount> account = ReadAccount(file);
    if (!account) throw std::runtime_error("the account is gone");
    return *account;
}

}  // namespace

LocalAccount::LocalAccount() : StandIn("server"), folder(Files::DataFolder() / "accounts") {}

Login LocalAccount::Open(const std::string& customId, Unknown unknown) {
    const Files::Path found = folder / FileName(customId);
    Login login;
    if (const std::optional<StoredAccount> account = ReadAccount(found)) {
        login.playerId = account->playerId;
    } else {
        if (unknown == Unknown::Fail) throw std::runtime_error("there is no such account");
        // Derived from the id, so the same customId gets the same playerId again even if its file
        // was deleted in between.
        login = {Digest(customId).substr(0, 16), true};
        WriteAccount(found, {login.playerId, Texts()});
    }
    // Set last, so a failed login leaves the earlier player logged in.
    file = found;
    return login;
}

Request<Login> LocalAccount::LogIn(const std::string& customId, Unknown unknown) {
    Note("login", {{"id", customId}, {"create", unknown == Unknown::CreateAccount}});
    return Answer(next, [this, customId, unknown] { return Open(customId, unknown); });
}

Request<std::optional<Account::Texts>> LocalAccount::Read(const std::string& playerId) {
    Note("read", {{"playerId", playerId}});
    // The id is captured by value, so the function doesn't depend on the caller's string when it
    // runs.
    return Answer(next, [this, playerId] {
        const StoredAccount account = AccountOf(file);
        if (account.playerId != playerId) throw std::runtime_error("this is another player's account");
        return account.data;
    });
}

Request<> LocalAccount::Write(const Texts& changed) {
    NamedValues values;
    for (const auto& [key, text] : changed) values.emplace_back(key, text);
    Note("write", values);
    return Answer(next, [this, changed] {
        StoredAccount account = AccountOf(file);
        // A stored account may lack data altogether; Read then gives an empty optional, while a
        // newly created one has an empty map.
        if (!account.data) account.data.emplace();
        // Changed keys are replaced or added in what was just read, and then the whole file is
        // written again.
        for (const auto& [key, text] : changed) account.data->Ensure(key) = text;
        WriteAccount(file, account);
        return Done();
    });
}

Request<> LocalAccount::RegisterForPushMessages(const std::string& token) {
    Note("register push", {{"token", token}});
    return Answer(next);
}

}  // namespace services

/*
 * Finds out which catalogue of downloadable content fits this build, brings it into use and offers
 * content by its key. GetAddressablesVersionsAsync asks the server and lets Choose put the newest
 * fitting address into the settings and the preferences. Update then reads NeedToUpdateCatalog to
 * decide whether the catalogue is taken now or at the next call. The functions by key pass on
 * requests of Content, and Tell watches loads and downloads to report their progress and success.
 */
#include "framework/web/services/addressables_service.h"

#include <charconv>

#include "platform/log.h"
#include "platform/preferences.h"

namespace framework {
namespace {

using services::Content;
using services::Reply;
using services::Request;

// The server sends versions of the game and of the content as texts.
game::Version ReadVersion(const api::Text& text) {
    const auto version = game::Version::Read(text.value_or(""));
    if (!version) throw std::runtime_error("\"" + text.value_or("") + "\" is no version of the game");
    return *version;
}

int ReadNumber(const api::Text& text) {
    const std::string digits = text.value_or("");
    int number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // The whole text has to be a number: "12a" stops before its end and 2147483648 doesn't fit
    // into an int, so both throw. "-3" passes, but Newest never picks it.
    if (digits.empty() || error != std::errc() || end != digits.data() + digits.size())
        throw std::runtime_error("\"" + digits + "\" is no version of the content");
    return number;
}

// Of contents 7, 9 and 12, where only 12 asks for a newer build, 9 is chosen. Of two with the same
// number the first stays. An entry that can't be read throws and so spoils the whole list. The
// result points into versions and lives no longer than they do.
const api::AdressableVersionEntity* Newest(const std::vector<api::AdressableVersionEntity>& versions,
                                           const game::Version& build) {
    const api::AdressableVersionEntity* chosen = nullptr;
    int best = -1;
    for (const api::AdressableVersionEntity& entry : versions) {
        const int number = ReadNumber(entry.Version);
        if (ReadVersion(entry.MinBuildVersion) > build || number <= best || entry.URL.value_or("").empty()) continue;
        chosen = &entry;
        best = number;
    }
    return chosen;
}

constexpr const char* AddressKey = "addressableUrl";

}  // namespace

AddressablesService::AddressablesService(WebController& web, GameSettings& settings, SignalBus& bus)
    : BaseService(web, settings, bus) {
    settings.AddressablesDownloadUrl = platform::Preferences::Text(AddressKey, settings.AddressablesDownloadUrl);
}

Request<> AddressablesService::GetAddressablesVersionsAsync() {
    const std::string url = ServerApiUrl() + "/v4/object/version/assets?platform=" + gameSettings.Platform +
                            "&env=" + gameSettings.Environment;
    const api::AddressablesRequest body{gameSettings.Platform, gameSettings.Environment};
    const Expected<api::AddressablesResponse> answer;
    const auto choose = [this](const api::AddressablesResponse* known) {
        if (known) Choose(*known);
        return services::Done();
    };
    return ResultOf(webController.GetServerMsgPackAsync(url, body, answer.Keep()), answer, choose);
}

void AddressablesService::Choose(const api::AddressablesResponse& known) {
    if (!gameSettings.GameVersion) throw std::runtime_error("the game doesn't know its own version");
    const auto* chosen = known.Versions ? Newest(*known.Versions, *gameSettings.GameVersion) : nullptr;
    // When nothing fits, the address and NeedToUpdateCatalog stay as they were.
    if (!chosen) return;
    const std::string& address = *chosen->URL;
    // Compared before the address is overwritten. A new address sets the flag; when the server's
    // choice is the same the next time, the flag is cleared, which lets Update take the catalogue.
    gameSettings.NeedToUpdateCatalog = gameSettings.AddressablesDownloadUrl != address;
    gameSettings.AddressablesDownloadUrl = address;
    platform::Preferences::SetText(AddressKey, address);
}

Request<> AddressablesService::UpdateAddressablesAsync(Callback onComplete) {
    const Reply<> reply;
    return Run(reply, Update(std::move(onComplete), reply));
}

platform::Routine AddressablesService::Update(Callback onComplete, Reply<> reply) {
    bool isInUse = false;
    // Offline the reply is still given as a success, but onComplete isn't called.
    if (WebController::HasInternetConnection()) {
        const Request<> versions = GetAddressablesVersionsAsync();
        co_await versions;
        Needed(versions);
        if (!gameSettings.NeedToUpdateCatalog) {
            std::string address = gameSettings.AddressablesDownloadUrlTemplate;
            // "{0}/list" with the address "abc" becomes "abc/list"; a template without the mark is
            // used as it is.
            if (const std::size_t place = address.find("{0}"); place != address.npos)
                address.replace(place, 3, gameSettings.AddressablesDownloadUrl);
            const Request<> taken = Content::Here().UseCatalogue(address);
            co_await taken;
            // A catalogue that can't be taken is only logged: the request succeeds, but without
            // the callback.
            isInUse = taken.HasSucceeded();
            if (isInUse)
                AddressablesUrlProvider::Url = gameSettings.AddressablesDownloadUrl;
            else
                platform::LogInfo("Can't add addressable locator: {}", taken.Failure());
        }
        if ((isInUse || gameSettings.NeedToUpdateCatalog) && onComplete) onComplete();
    }
    reply.Give({});
}

// ---- By key

namespace {

template <typename Value>
platform::Routine Tell(Request<Value> request, std::function<void(const Value&)> onCompleted,
                       AddressablesApi::Progress onProgressTick) {
    // A request that is done from the start reports no progress, and a failed one ends the watch
    // without a call of onCompleted.
    while (!request.IsDone()) {
        if (onProgressTick) onProgressTick(request.Progress());
        co_await platform::NextStep();
    }
    if (request.HasSucceeded() && onCompleted) onCompleted(request.Answer());
}

}  // namespace

Request<AddressablesApi::Path> AddressablesApi::LoadAsync(const std::string& key,
                                                          std::function<void(const Path&)> onCompleted,
                                                          Progress onProgressTick) {
    const Request<Path> loaded = Content::Here().Load(key);
    platform::StartTask(Tell(loaded, std::move(onCompleted), std::move(onProgressTick)));
    return loaded;
}

Request<std::int64_t> AddressablesApi::GetDownloadSizeAsync(const std::string& key) {
    return Content::Here().SizeToDownload(key);
}

Request<> AddressablesApi::LoadAllDependenciesAsync(const std::string& key, std::function<void()> onCompleted,
                                                    Progress onProgressTick) {
    const Request<> downloaded = Content::Here().Download(key);
    std::function<void(const services::Done&)> tell;
    // An empty onCompleted leaves tell empty too. Wrapped in a lambda, it would pass the check in
    // Tell and throw when called.
    if (onCompleted) tell = [onCompleted = std::move(onCompleted)](const services::Done&) { onCompleted(); };
    platform::StartTask(Tell(downloaded, std::move(tell), std::move(onProgressTick)));
    return downloaded;
}

}  // namespace framework

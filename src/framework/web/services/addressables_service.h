#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>

#include "framework/web/api/data_records.h"
#include "framework/web/services/base_service.h"
#include "platform/services/content.h"

namespace framework {

// Where the content that is in use comes from.
struct AddressablesUrlProvider {
    static inline std::string Url;
};

// Learns from the server which catalogue of downloadable content this build of the game may use.
class AddressablesService : public BaseService {
public:
    AddressablesService(WebController& web, GameSettings& settings, SignalBus& bus);  // reads the address chosen last
    using Callback = std::function<void()>;

    services::Request<> GetAddressablesVersionsAsync();

    // Also takes the catalogue into use, but one with a new address only at the next call. The callback comes in both
    // cases, and not after a failure.
    services::Request<> UpdateAddressablesAsync(Callback onComplete);

private:
    void Choose(const api::AddressablesResponse& known);
    platform::Routine Update(Callback onComplete, services::Reply<> reply);
};

// Downloadable content by its key.
struct AddressablesApi {
    using Path = std::filesystem::path;
    using Progress = std::function<void(double part)>;  // called in each step of the frame loop

    static services::Request<Path> LoadAsync(const std::string& key, std::function<void(const Path&)> onCompleted = {},
                                             Progress onProgressTick = {});
    static services::Request<std::int64_t> GetDownloadSizeAsync(const std::string& key);
    static services::Request<> LoadAllDependenciesAsync(const std::string& key, std::function<void()> onCompleted = {},
                                                        Progress onProgressTick = {});
};

}  // namespace framework

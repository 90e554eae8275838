#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "platform/routine.h"
#include "platform/services/content.h"
#include "platform/services/local/content_catalogue.h"
#include "platform/services/local/stand_in.h"

namespace services {

// Downloads from a folder into the data folder. Files are named by their digest there, so that an old version is never
// taken for the new one.
class LocalContent : public Content, public StandIn {
public:
    LocalContent();

    Request<> Start() override;
    Request<> UseCatalogue(const std::string& address) override;
    Request<std::int64_t> SizeToDownload(const std::string& key) override;
    Request<> Download(const std::string& key) override;
    Request<std::filesystem::path> Load(const std::string& key) override;
    Request<> Forget(const std::string& key) override;

    std::filesystem::path host;      // the folder to download from, with its catalogue
    std::filesystem::path laidOver;  // its files come too, in place of any with the same key; it needs no catalogue
    std::vector<std::string> missing;
    double bytesPerSecond = 2e7;
    NextAnswer<> next;  // a download begins after its delay, and then takes its own time

private:
    void TakeCatalogue(const std::string& fileName);
    const ContentFile& Find(const std::string& key);
    std::vector<ContentFile> Lacking(const std::string& key);
    std::filesystem::path PlaceOf(const ContentFile& file) const;
    bool IsHere(const ContentFile& file) const;
    void Take(const ContentFile& file) const;
    void DeleteOld() const;

    platform::Routine Fetch(std::string key, Reply<> reply);
    platform::Routine FetchThenTell(std::string key, Reply<std::filesystem::path> reply);

    std::filesystem::path folder;  // of what has come
    ContentCatalogue catalogue;
    bool isCatalogueOfThisRun = false;
};

}  // namespace services

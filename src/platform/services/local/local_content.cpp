/*
 * Imitates a download service by copying files from a host folder into a download folder at a
 * limited speed. A catalogue says which files exist; Lacking compares it with the download folder,
 * Fetch waits until the bytes would have arrived, and Take checks and stores each file. Stored
 * files are named by their digest, so changed content gets a new place, and Start deletes what the
 * catalogue no longer names.
 */
#include "platform/services/local/local_content.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "platform/clock.h"
#include "platform/files.h"
#include "platform/log.h"
#include "platform/services/local/digest.h"

namespace services {
namespace {

namespace fs = std::filesystem;
using platform::Files;

constexpr const char* LastCatalogue = "catalogue.json";  // for runs without a network

}  // namespace

LocalContent::LocalContent()
    : StandIn("content"), host(Files::ContentFolder() / "host"), folder(Files::DataFolder() / "downloads") {}

Request<> LocalContent::Start() {
    return Answer(next, [this] {
        TakeCatalogue(ContentCatalogue::FileName);
        // Comes after the catalogue is taken, because it deletes what that one doesn't know.
        DeleteOld();
        return Done();
    });
}

Request<> LocalContent::UseCatalogue(const std::string& address) {
    Note("catalogue", {{"address", address}});
    return Answer(next, [this, address] {
        // Only the last part of the address counts; it names a catalogue in the host folder.
        TakeCatalogue(fs::path(address).filename());
        return Done();
    });
}

void LocalContent::TakeCatalogue(const std::string& fileName) {
    ContentCatalogue taken = ContentCatalogue::Read(host / fileName);
    if (!laidOver.empty())
        for (ContentFile& over : ContentCatalogue::Of(laidOver).files) {
            const auto under = std::ranges::find(taken.files, over.key, &ContentFile::key);
            if (under == taken.files.end()) {
                taken.files.push_back(std::move(over));
            } else {
                // A file laid over another takes the pack of the one it replaces, so it still
                // comes together with the same files.
                over.pack = under->pack;
                *under = std::move(over);
            }
        }
    // Reading and writing come before the member changes, so if either throws, the catalogue in
    // use stays.
    taken.Write(folder / LastCatalogue);
    catalogue = std::move(taken);
    isCatalogueOfThisRun = true;
}

const ContentFile& LocalContent::Find(const std::string& key) {
    // The first use with a network fetches the host's catalogue if none was taken in this run.
    // Without one, the copy saved by an earlier run serves. The returned reference is void once
    // another catalogue is taken.
    if (!isCatalogueOfThisRun && IsOnline() && exists(host / ContentCatalogue::FileName))
        TakeCatalogue(ContentCatalogue::FileName);
    if (catalogue.files.empty()) catalogue = ContentCatalogue::Read(folder / LastCatalogue);
    const ContentFile* found = catalogue.Find(key);
    if (!found || (!IsHere(*found) && std::ranges::count(missing, key) > 0))
        throw std::runtime_error("there is nothing to download under " + key);
    return *found;
}

std::vector<ContentFile> LocalContent::Lacking(const std::string& key) {
    const ContentFile& wanted = Find(key);
    std::vector<ContentFile> lacking;
    for (const ContentFile& file : catalogue.files) {
        // Without the test for an empty pack, files that come alone would be fetched together.
        const bool isWanted = file.key == key || (!file.pack.empty() && file.pack == wanted.pack);
        if (isWanted && !IsHere(file) && std::ranges::count(missing, file.key) == 0) lacking.push_back(file);
    }
    return lacking;
}

fs::path LocalContent::PlaceOf(const ContentFile& file) const {
    // The ending is kept, so rooms/lamp.png lies under its digest followed by .png.
    return folder / (file.digest + fs::path(file.file).extension().string());
}

bool LocalContent::IsHere(const ContentFile& file) const {
    std::error_code isAbsent;
    // For an absent file file_size gives the largest value of its type, which no valid size
    // equals. The content isn't hashed again; Take did that before storing it.
    return fs::file_size(PlaceOf(file), isAbsent) == static_cast<std::uintmax_t>(file.size);
}

void LocalContent::Take(const ContentFile& file) const {
    std::optional<std::string> bytes;
    if (!laidOver.empty()) bytes = Files::Read(laidOver / file.file);
    if (!bytes) bytes = Files::Read(host / file.file);
    if (!bytes || Digest(*bytes) != file.digest) throw std::runtime_error(file.file + " has not come whole");
    Files::Write(PlaceOf(file), *bytes);
}

void LocalContent::DeleteOld() const {
    std::set<fs::path> known{folder / LastCatalogue};
    for (const ContentFile& file : catalogue.files) known.insert(PlaceOf(file));
    for (const auto& entry : fs::directory_iterator(folder))
        if (!known.contains(entry.path())) fs::remove(entry.path());
}

Request<std::int64_t> LocalContent::SizeToDownload(const std::string& key) {
    const auto add = [this, key] {
        std::int64_t size = 0;
        for (const ContentFile& file : Lacking(key)) size += file.size;
        return size;
    };
    return Answer(next, add, Needs::Nothing);
}

Request<> LocalContent::Forget(const std::string& key) {
    const auto forget = [this, key] {
        // The rest of the pack stays, so the next download fetches this file alone.
        Files::Delete(PlaceOf(Find(key)));
        return Done();
    };
    return Answer(next, forget, Needs::Nothing);
}

Request<> LocalContent::Download(const std::string& key) {
    const Reply<> reply;
    platform::StartTask(Fetch(key, reply));
    return reply.Asked();
}

Request<fs::path> LocalContent::Load(const std::string& key) {
    const Reply<fs::path> reply;
    platform::StartTask(FetchThenTell(key, reply));
    return reply.Asked();
}

// The parameters are values because the coroutine can outlive the call that started it.
platform::Routine LocalContent::Fetch(std::string key, Reply<> reply) {
    try {
        if (next.delay > 0) co_await platform::Seconds(next.delay);  // otherwise what is here is given at once
        RefuseWhen(next.fails, "the service does not answer");
        const std::vector<ContentFile> lacking = Lacking(key);
        if (!lacking.empty()) Note("download", {{"key", key}});
        double total = 0, taken = 0, arrived = 0;
        for (const ContentFile& file : lacking) total += static_cast<double>(file.size);
        for (const ContentFile& file : lacking) {
            const double end = taken + static_cast<double>(file.size);
            // Bytes beyond a file's end count for the next. With files of 300 and 100 and 250
            // arriving per step, progress is 0.625, then 0.75 as the first file is stored; arrived
            // is then 500, so the second needs no further step. Empty files skip the loop, so
            // total isn't 0 where it divides.
            while (arrived < end) {
                co_await platform::NextStep();
                RefuseWhen(!IsOnline(), "the network has gone");
                arrived += bytesPerSecond * platform::Clock::Delta();
                reply.Progress(std::min(arrived, end) / total);
            }
            // Files stored before a failure remain, and a new attempt fetches just the rest.
            Take(file);
            taken = end;
        }
        reply.Give({});
    } catch (const std::exception& error) {
        reply.Fail(error.what());
    }
}

platform::Routine LocalContent::FetchThenTell(std::string key, Reply<fs::path> reply) {
    // Files that are here take this way too; nothing is lacking then, and Fetch gives its reply
    // without waiting for bytes.
    const Request<> download = Download(key);
    co_await download;
    if (download.HasSucceeded())
        reply.Give(PlaceOf(Find(key)));
    else
        reply.Fail(download.Failure());
}

}  // namespace services

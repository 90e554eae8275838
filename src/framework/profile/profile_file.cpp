/*
 * Keeps the saved profile as text in Profiles under two names. Read and Write work on Current,
 * KeepPrevious copies it to Previous, and PutAside moves it out of the way for another one. Each
 * call gets its own connector, so nothing is held between calls.
 */
#include "framework/core/local_storage/local_storage.h"
#include "framework/profile/profile_store.h"
#include "storage/database_files.h"

namespace framework {
namespace {

constexpr const char* Name = "Current";
constexpr const char* PreviousName = "Previous";

FileSystemConnector Profiles() { return LocalStorage::GetFileSystemConnector("Profiles"); }

}  // namespace

bool ProfileFile::Read(const std::function<void(const std::string& json)>& read) {
    try {
        const std::optional<std::string> json = Profiles().Read(Name, true);
        if (json) read(*json);
        return json.has_value();
    } catch (const std::system_error&) {  // the disk's fault
        // This handler has to stand before the wider one, since std::system_error is a
        // std::exception too. A failed disk access thus leaves the file where it is instead of
        // putting it aside.
        throw;
    } catch (const std::exception& error) {
        PutAside();
        throw SavedError(error.what());
    }
}

void ProfileFile::Write(const std::string& json) { Profiles().Write(Name, json, true); }

void ProfileFile::KeepPrevious() {
    if (const std::optional<std::string> json = Profiles().Read(Name, true))
        Profiles().Write(PreviousName, *json, true);
}

void ProfileFile::PutAside() {
    const platform::Files::Path file = Profiles().GetFilePath(Name);
    const platform::Files::Path aside =
        storage::DatabaseFiles::PlaceAside(file.lexically_relative(platform::Files::DataFolder()));
    rename(file, aside);
    platform::LogWarning("The saved profile gives way to another one, and is kept in {}", aside.string());
}

}  // namespace framework

/*
 * Describes the files of a content folder in a list that can be written as JSON and read back. Of
 * builds the list from the files themselves, Read takes it from a catalogue and refuses a damaged
 * one, and Find looks a key up in either.
 */
#include "platform/services/local/content_catalogue.h"

#include <algorithm>
#include <stdexcept>

#include "platform/files.h"
#include "platform/json_record.h"
#include "platform/services/local/digest.h"

// Only the pack may be left out; it then stays empty, and the file comes alone.
template <>
constexpr auto platform::JsonMembers<services::ContentFile> =
    std::tuple{JsonMember{"key", &services::ContentFile::key, JsonNeed::Required},
               JsonMember{"file", &services::ContentFile::file, JsonNeed::Required},
               JsonMember{"pack", &services::ContentFile::pack},
               JsonMember{"size", &services::ContentFile::size, JsonNeed::Required},
               JsonMember{"digest", &services::ContentFile::digest, JsonNeed::Required}};
template <>
constexpr auto platform::JsonMembers<services::ContentCatalogue> =
    std::tuple{JsonMember{"files", &services::ContentCatalogue::files, JsonNeed::Required}};

namespace services {
namespace {

namespace fs = std::filesystem;
using platform::Files;

// A digest becomes a file's name in the download folder, so nothing else may pass for one.
bool IsDigest(const std::string& text) {
    return text.size() == 64 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

}  // namespace

ContentCatalogue ContentCatalogue::Of(const fs::path& folder) {
    std::vector<fs::path> found;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().filename() != FileName) found.push_back(entry.path());
    // Directories are walked in no fixed order; sorting gives the same catalogue for the same
    // files.
    std::ranges::sort(found);

    ContentCatalogue catalogue;
    for (const fs::path& path : found) {
        const std::string key = path.stem(), bytes = Files::Read(path).value();
        // The key leaves out folder and ending, so a/lamp.png and b/lamp.jpg clash here.
        if (const ContentFile* other = catalogue.Find(key))
            throw std::runtime_error("two files to download have the key " + key + ": " + other->file + " and " +
                                     path.string());
        // With the folder host, host/rooms/lamp.png gets the file rooms/lamp.png and the pack
        // rooms. A file directly in host has an empty parent path and thus no pack.
        const fs::path file = path.lexically_relative(folder);
        catalogue.files.push_back(
            {key, file, file.parent_path(), static_cast<std::int64_t>(bytes.size()), Digest(bytes)});
    }
    return catalogue;
}

ContentCatalogue ContentCatalogue::Read(const fs::path& file) {
    const std::optional<std::string> text = Files::Read(file);
    if (!text) throw std::runtime_error("there is no catalogue " + file.string());
    ContentCatalogue catalogue;
    platform::ReadJson(*text, catalogue);
    // One bad entry rejects the whole catalogue. Later code relies on sizes that aren't negative
    // when it compares them with those on disk.
    for (const ContentFile& described : catalogue.files)
        if (described.size < 0 || !IsDigest(described.digest))
            throw std::runtime_error("the catalogue " + file.string() + " is damaged at " + described.key);
    return catalogue;
}

void ContentCatalogue::Write(const fs::path& file) const {
    Files::Write(file, platform::WriteJson(*this, platform::JsonStyle::Compact));
}

// The pointer leads into files and is void once that vector changes. The search is linear and
// gives the first match.
const ContentFile* ContentCatalogue::Find(const std::string& key) const {
    const auto found = std::ranges::find(files, key, &ContentFile::key);
    return found == files.end() ? nullptr : &*found;
}

}  // namespace services

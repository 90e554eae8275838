/*
 * Finds, reads, fingerprints and replaces the files of a content build. The functions keep no
 * state between calls, and failures to read or write are thrown with the path.
 */
#include "content_build/source_files.h"

#include <algorithm>
#include <cstdint>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace content_build {

namespace fs = std::filesystem;

std::vector<fs::path> FilesBelow(const fs::path& folder, std::string_view extension) {
    std::vector<fs::path> files;
    if (!fs::exists(folder)) return files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().extension() == extension) files.push_back(entry.path());
    // The order in which a folder lists its files is unspecified; sorting makes builds repeatable.
    std::sort(files.begin(), files.end());
    return files;
}

void ExpectOnly(const fs::path& folder, std::string_view extension, std::string_view expected) {
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
        const fs::path& file = entry.path();
        const std::string name = file.filename(), kind = file.extension();
        // Notes, hidden files and editors' backups ending in "~" may lie there too. Unlike
        // FilesBelow, this throws when the folder is missing.
        if (fs::is_directory(file) || kind == extension || kind == ".md") continue;
        if (!name.starts_with('.') && !name.ends_with('~'))
            throw std::runtime_error(file.string() + ": nobody reads this file; here are " + std::string(expected));
    }
}

std::string FingerprintOf(std::string_view text) {
    std::uint64_t hash = 14695981039346656037u;
    // FNV-1a with 64 bits, where overflow wraps as intended. The cast keeps bytes above 127 from
    // being extended with a sign.
    for (const char byte : text) hash = (hash ^ static_cast<unsigned char>(byte)) * 1099511628211u;
    return std::to_string(hash);
}

std::string ReadText(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("Cannot read " + file.string());
    return {std::istreambuf_iterator<char>(in), {}};
}

std::string Fingerprint(const fs::path& file) { return FingerprintOf(ReadText(file)); }

void WriteText(const fs::path& file, std::string_view text) {
    fs::path unfinished = file;
    unfinished += ".new";
    {
        std::ofstream out(unfinished, std::ios::binary);
        // Flushed here so that a full disk is noticed before the old file is replaced. The block
        // then closes the stream ahead of the rename, and readers find either the old text or the
        // whole new one.
        if (!out.write(text.data(), static_cast<std::streamsize>(text.size())).flush())
            throw std::runtime_error("Cannot write " + file.string());
    }
    fs::rename(unfinished, file);
}

}  // namespace content_build

#pragma once

#include <filesystem>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace data_build {

// How often each source of the databases has changed, as content/changes.json says. The version of a database is the
// sum over its sources: when two people change two files, what both have done gets a number that neither had.
class SourceChanges {
public:
    explicit SourceChanges(const std::filesystem::path& contentFolder);

    void Check() const;  // throws when a source has changed and nobody has counted it
    void Count();        // counts what has changed

    int Version(std::initializer_list<std::string_view> places) const;  // folders, or single files

private:
    struct Source {
        int changes = 0;
        std::string digest;  // empty when the file is gone, which is a change as well
    };
    void ReadCounted();
    std::vector<std::string> Uncounted() const;

    std::filesystem::path content;
    std::map<std::string, Source> counted;
    std::map<std::string, std::string> present;  // digests
};

}  // namespace data_build

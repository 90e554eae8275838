#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

// Whole files. A file is replaced in one go, so that a killed program leaves the old one or the new one, never a part.
// What can't be read or written throws std::system_error with the file's name.
class Files {
public:
    using Path = std::filesystem::path;

    static Path DataFolder();  // what this installation keeps
    static void SetDataFolder(Path folder);
    static Path ContentFolder();  // what the game comes with; never written to
    static void SetContentFolder(Path folder);

    static std::optional<std::string> Read(const Path& file);  // none when there is no such file
    enum class Readers { All, OwnerOnly };
    static void Write(const Path& file, std::string_view bytes,
                      Readers readers = Readers::All);  // makes its folder too
    static void Delete(const Path& file);               // nothing when there is no such file
};

}  // namespace platform

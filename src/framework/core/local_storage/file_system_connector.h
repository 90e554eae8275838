#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/files.h"
#include "platform/services/request.h"

namespace framework {

// The files of one directory below LocalStorage/Files in the data folder, by their names without the ending. The one
// who writes says whether a file is encrypted, and has to say the same when reading it.
class FileSystemConnector {
public:
    explicit FileSystemConnector(std::string directory) : dirPath(std::move(directory)) {}

    platform::Files::Path GetDirectoryPath() const;
    platform::Files::Path GetFilePath(const std::string& name) const;

    std::optional<std::string> Read(const std::string& name, bool isEncrypted) const;  // none when there is no file
    void Write(const std::string& name, std::string_view bytes, bool encrypt) const;
    services::Request<> WriteAsync(const std::string& name, std::string_view bytes, bool encrypt) const;
    void Clear() const;  // deletes the directory

private:
    std::string dirPath;
};

}  // namespace framework

/*
 * Keeps each named text as a ".tvr" file in one directory, as it is or as Base64, readable by its
 * owner only. Write works at once on the calling thread, WriteAsync on a new one that reports back
 * through the frame loop.
 */
#include "framework/core/local_storage/file_system_connector.h"

#include "framework/core/local_storage/encryption.h"
#include "platform/frame_loop.h"
#include "storage/data_service.h"

namespace framework {

using platform::Files;

Files::Path FileSystemConnector::GetDirectoryPath() const {
    return Files::DataFolder() / "LocalStorage" / "Files" / dirPath;
}

Files::Path FileSystemConnector::GetFilePath(const std::string& name) const {
    return GetDirectoryPath() / (name + ".tvr");
}

std::optional<std::string> FileSystemConnector::Read(const std::string& name, bool isEncrypted) const {
    std::optional<std::string> bytes = Files::Read(GetFilePath(name));
    // A file that was written plainly and is read as encrypted throws here, unless its text
    // happens to be Base64.
    if (bytes && isEncrypted) bytes = Encryption::Decrypt(*bytes);
    return bytes;
}

void FileSystemConnector::Write(const std::string& name, std::string_view bytes, bool encrypt) const {
    Files::Write(GetFilePath(name), encrypt ? Encryption::Encrypt(bytes) : std::string(bytes),
                 Files::Readers::OwnerOnly);
}

services::Request<> FileSystemConnector::WriteAsync(const std::string& name, std::string_view bytes,
                                                    bool encrypt) const {
    const services::Reply<> reply;
    // The path and the bytes are copied before the thread starts, since it may outlive both this
    // connector and what the view points to.
    const auto write = [file = GetFilePath(name), written = encrypt ? Encryption::Encrypt(bytes) : std::string(bytes),
                        reply] {
        std::string failure;
        try {
            Files::Write(file, written, Files::Readers::OwnerOnly);
        } catch (const std::exception& error) {
            // An exception that left the thread's function would end the program, so it is carried
            // on as text.
            failure = error.what();
        }
        // The reply is given from the frame loop, not from the writing thread.
        platform::FrameLoop::Post([reply, failure] { failure.empty() ? reply.Give({}) : reply.Fail(failure); });
    };
    storage::DataService::RunInNewThread(write);
    return reply.Asked();
}

void FileSystemConnector::Clear() const { std::filesystem::remove_all(GetDirectoryPath()); }

}  // namespace framework

#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

#include "platform/services/request.h"
#include "platform/services/service.h"

namespace services {

// Files that the game fetches when it needs them, each known by its key. Those that belong together, such as the
// pictures of a room, make a pack and come together. What is here needs no network.
class Content : public Service<Content> {
public:
    virtual Request<> Start() = 0;
    virtual Request<> UseCatalogue(const std::string& address) = 0;  // in place of the one in use

    virtual Request<std::int64_t> SizeToDownload(const std::string& key) = 0;  // in bytes, with its pack
    virtual Request<> Download(const std::string& key) = 0;                    // with its pack; tells its progress
    virtual Request<std::filesystem::path> Load(const std::string& key) = 0;   // downloaded first when it isn't here
    virtual Request<> Forget(const std::string& key) = 0;                      // it comes anew when it is needed next
};

}  // namespace services

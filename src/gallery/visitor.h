#pragma once

#include <filesystem>
#include <memory>

#include "game/profile/profile_store.h"

namespace gallery {

// A new player, whom windows ask what he has. Nothing of him stays.
class Visitor {
public:
    Visitor();
    Visitor(const Visitor&) = delete;
    ~Visitor();

private:
    std::filesystem::path folder;
    game::ProfileHost host;
    std::unique_ptr<game::ProfileStore> profile;
};

}  // namespace gallery

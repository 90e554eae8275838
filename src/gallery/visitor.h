#pragma once

#include <memory>

#include "game/profile/profile_store.h"
#include "platform/passing_folder.h"

namespace gallery {

// A new player, whom windows ask what he has. Nothing of him stays.
class Visitor {
public:
    Visitor();
    Visitor(const Visitor&) = delete;

private:
    platform::PassingFolder folder;
    game::ProfileHost host;
    std::unique_ptr<game::ProfileStore> profile;
};

}  // namespace gallery

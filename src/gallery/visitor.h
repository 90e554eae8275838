#pragma once

#include <memory>
#include <optional>

#include "game/profile/profile_store.h"
#include "platform/passing_folder.h"
#include "platform/services/local/local_content.h"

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
    std::optional<services::LocalContent> downloads;  // where a room looks for the next room
};

}  // namespace gallery

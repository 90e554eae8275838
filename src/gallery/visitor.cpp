/*
 * Points the data folder at a passing one before the downloads, the database and the profile are
 * set up.
 */
#include "gallery/visitor.h"

#include "game/databases/db_manager.h"
#include "game/profile/user_data.h"
#include "platform/files.h"

namespace gallery {

Visitor::Visitor() {
    platform::Files::SetDataFolder(folder);
    downloads.emplace();
    game::DBManager::Instance().SetupDB();
    profile = std::make_unique<game::ProfileStore>(host);
    game::UserData::Config();
}

}  // namespace gallery

#include "gallery/visitor.h"

#include <stdlib.h>

#include <stdexcept>

#include "game/databases/db_manager.h"
#include "game/profile/user_data.h"
#include "platform/files.h"

namespace gallery {

Visitor::Visitor() {
    std::string name = std::filesystem::temp_directory_path() / "gallery.XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("There is no place for a visitor");
    folder = name;
    platform::Files::SetDataFolder(folder);
    game::DBManager::Instance().SetupDB();
    profile = std::make_unique<game::ProfileStore>(host);
    game::UserData::Config();
}

Visitor::~Visitor() {
    profile.reset();
    std::filesystem::remove_all(folder);
}

}  // namespace gallery

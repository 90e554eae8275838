#include "meta/start/passing_data_folder.h"

#include <unistd.h>

#include <string>

#include "platform/files.h"

namespace meta {

using platform::Files;

PassingDataFolder::PassingDataFolder()
    : before(Files::DataFolder()),
      own(std::filesystem::temp_directory_path() / ("garden_levels_" + std::to_string(getpid()))) {
    Files::SetDataFolder(own);
}

PassingDataFolder::~PassingDataFolder() {
    Files::SetDataFolder(before);
    std::error_code isLeft;
    std::filesystem::remove_all(own, isLeft);
}

}  // namespace meta

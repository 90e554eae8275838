/*
 * Swaps the data folder for its own; the destructor's body switches back before `own` is
 * destroyed.
 */
#include "meta/start/passing_data_folder.h"

#include "platform/files.h"

namespace meta {

using platform::Files;

PassingDataFolder::PassingDataFolder() : before(Files::DataFolder()) { Files::SetDataFolder(own); }
PassingDataFolder::~PassingDataFolder() { Files::SetDataFolder(before); }

}  // namespace meta

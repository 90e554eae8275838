#pragma once

#include <string>

#include "game/records/user_progress_model.h"

// The posts about finished rooms.
namespace game::UserData {

const Records<UserInstagramPostModel>& GetInstagramPosts();
bool IsInstagramPostExist(int roomId);
void AddInstagramPost(int roomId, const std::string& screenshotName);
void SetViewedInstagramPost(int roomId);

}  // namespace game::UserData

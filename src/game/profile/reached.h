#pragma once

#include <functional>

#include "game/records/user_progress_model.h"

namespace game {

// Whether somebody has got further elsewhere than here, also further than what was taken away here.
bool IsAhead(const UserProgressModel& elsewhere, const UserProgressModel& here);

namespace UserData {

// For developers. What `change` takes away stays away, though the copy in the cloud still has it.
void TakeProgress(const std::function<void()>& change);
void ForgetTakenProgress();  // once the copy in the cloud lacks it, too

}  // namespace UserData
}  // namespace game

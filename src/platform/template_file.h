#pragma once

#include <string_view>

#include "platform/files.h"

namespace platform {

// Adds the templates of a file, which is a list of them:
//     [{"name": "Dust Effect", "tag": "", "active": true,
//       "position": [0, 1.5], "angle": 90, "scale": [2, 2], "depth": 0,
//       "components": [{"type": "SpriteView", "sprite": "dust"}],
//       "children": [{"name": "Shadow"}]}]
// Only the names must be there. What can't be understood is logged and left out.
void ReadTemplates(const Files::Path& file);

}  // namespace platform

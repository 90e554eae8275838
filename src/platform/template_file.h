#pragma once

#include <string>

#include "platform/files.h"

namespace platform {

// Adds every template in the files of a folder. A file holds templates by name, a template its parts by name. Words
// with a small letter are the object's own, those with a capital its components:
//     {"Lamp": {"at": [0, 1.5], "angle": 90, "scale": 2, "depth": 0, "active": true,
//               "SpriteView": {"sprite": "lamp"},
//               "parts": {"Shade": {"at": [0, 1], "SpriteView": {"sprite": "shade"}}}},
//      "Red Lamp": {"like": "Lamp", "parts": {"Shade": {"SpriteView": {"color": "#FF0000"}}}}}
// "like" starts from another template and changes what follows; null takes something away. What can't be understood is
// logged and left out.
void ReadTemplates(const Files::Path& folder);

// How many further templates stand in the longest row of "like" that begins at this one or at a part of it; 0 unless
// content is read strictly. Of templates that share a fault, the one in which it was written has the shortest row.
int LikenessOf(const std::string& name);

}  // namespace platform

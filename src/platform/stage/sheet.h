#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/sprite.h"

namespace stage {

// Pictures that show a movement one after the other.
struct SheetClip {
    std::string name;
    std::vector<const Sprite*> frames;
    double framesPerSecond = 30;
    bool loops = false;

    double Length() const { return static_cast<double>(frames.size()) / framesPerSecond; }
};

// The clips of one thing, by name, as in content/sheets/<sheet>.json:
//   {"idle": {"frames": ["pig_0", "pig_1"], "fps": 24, "loops": true}, "spark": {"frames": ["spark_{1..8}"]}}
// The first clip is the default.
class Sheet {
public:
    static void Load(const std::filesystem::path& folder);
    static bool Has(std::string_view name);
    static bool HasClip(std::string_view name);       // in any sheet
    static const Sheet* Find(std::string_view name);  // none when missing, with one warning a name
    static const Sheet& Add(std::string name, std::vector<SheetClip> clips);

    const SheetClip* Clip(std::string_view name) const;
    const std::vector<SheetClip>& Clips() const { return clips; }

private:
    std::vector<SheetClip> clips;
};

}  // namespace stage

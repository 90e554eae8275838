#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/stage/curve.h"
#include "platform/stage/sprite.h"

namespace stage {

enum class ClipProperty { X, Y, Angle, ScaleX, ScaleY, Red, Green, Blue, Alpha, Sprite, Active };
enum class ClipWrap { Once, Loop, Hold };  // at its end: over, from the start again, stays there

// How one property of the object, or of one below it, changes.
struct ClipTrack {
    std::string path;  // names of children with slashes between them; empty is the object itself
    ClipProperty property;
    Curve curve;                                            // for Active: on while the value is 0.5 or more
    std::vector<std::pair<double, const Sprite*>> sprites;  // from when on each is shown
};

struct ClipMarker {
    double time;
    std::string operation;
};

// A movement as data. Read from content/clips/<set>.json, which holds a set of clips by name:
//   {"idle": {"length": 1.2, "wrap": "loop",
//             "tracks": {"": {"scaleY": [[0, 1], [0.6, 1.05], [1.2, 1]]}, "Eyes": {"sprite": [[0, "eyes_open"]]}},
//             "markers": [[0.6, "PlaySound"]]},
//    "greet": {"length": 0.8, "next": "idle", "tracks": {"": {"angle": [[0, 0], [0.4, 10], [0.8, 0]]}}}}
// The properties are x, y, angle, scaleX, scaleY, scale (both), red, green, blue, alpha, sprite and active. A track
// runs smoothly through its keys, or straight with "straight": true in its clip. At the end of a clip that does not
// loop, a ClipPlayer goes on with the one that "next" names.
struct Clip {
    std::string name;
    double length = 0;
    ClipWrap wrap = ClipWrap::Once;
    std::vector<ClipTrack> tracks;
    std::vector<ClipMarker> markers;  // by time
    std::string next = {};
};

class ClipSet {
public:
    static void Load(const std::filesystem::path& folder);
    static bool Has(std::string_view name);
    static bool HasClip(std::string_view name);         // in any set
    static const ClipSet* Find(std::string_view name);  // none when missing, with one warning a name
    static const ClipSet& Add(std::string name, std::vector<Clip> clips);

    const Clip* Get(std::string_view clipName) const;
    const std::vector<Clip>& Clips() const { return clips; }

private:
    std::vector<Clip> clips;
};

}  // namespace stage

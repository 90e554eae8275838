#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/picture.h"
#include "platform/stage/place.h"

namespace stage {

class Texture;

struct Box {
    double left = 0;
    double bottom = 0;
    double right = 0;
    double top = 0;

    double Width() const { return right - left; }
    double Height() const { return top - bottom; }
    Vector2 Middle() const { return {(left + right) / 2, (bottom + top) / 2}; }
    bool Holds(Vector2 point) const {  // borders included
        return point.x >= left && point.x <= right && point.y >= bottom && point.y <= top;
    }
    bool operator==(const Box&) const = default;
};

// A picture, mostly one of the atlas. Boxes and outline are in board units from its pivot, the object's own place.
struct Sprite {
    std::string name;
    Box bounds;                                      // of the whole picture, with its empty margin
    Box drawn;                                       // of what the texture holds
    Box border;                                      // how far from each side the corners reach that keep their size
    std::vector<std::vector<Vector2>> outline;       // closed paths around what can be seen
    std::shared_ptr<Texture> texture;                // of a page, or its own
    float left = 0, top = 0, right = 1, bottom = 1;  // the place in the texture

    Vector2 Size() const { return {bounds.Width(), bounds.Height()}; }
    bool Covers(Vector2 point) const;  // inside its outline, or its bounds when it has none
    const Sprite& Grey() const;        // a copy without colours, which lives as long as this one

    mutable std::shared_ptr<const Sprite> grey = nullptr;  // once it was asked for
};

// Finds pictures by their names. Sprites stay where they are, so that a pointer to one holds for the whole run.
class Sprites {
public:
    static void Load(const std::filesystem::path& folder);  // what the content build has made; can be repeated
    static const Sprite* Find(std::string_view name);       // none when missing, with one warning a name
    static bool Has(std::string_view name);
    static const Sprite& Add(std::string name, Picture picture, double pixelsPerUnit = 100);  // replaces its namesake

    // A picture that doesn't come with the game. The pivot is in parts of its size, from the lower left. None with a
    // warning when it can't be read; what was read before is read again when the file has changed.
    static const Sprite* FromFile(const std::filesystem::path& file, Vector2 pivot = {0.5, 0.5},
                                  double pixelsPerUnit = 100);
    static std::vector<std::string> Names();
    static std::vector<Sprite> Pages(std::string_view folder);  // of the atlas; each holds pictures of that folder
    static void ScreenChanged();                                // takes the pages that suit its size
    static void SceneChanged();                                 // soon frees what only the scene before has shown
};

}  // namespace stage

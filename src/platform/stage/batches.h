#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/stage/area.h"
#include "platform/stage/drawn.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace stage {

struct Corner {
    float x, y;  // pixels from the upper left
    std::uint8_t red, green, blue, alpha;
    float u, v;
    bool operator==(const Corner&) const = default;
};

// Gathers triangles into as few calls to the renderer as possible. A piece joins an earlier batch of its kind when it
// touches nothing that came since, so that a list of icons and texts takes two calls, not two for each row. Normal and
// additive ones go together, since an additive colour is one that covers nothing.
class Batches {
public:
    struct Kind {
        SDL_Texture* texture = nullptr;  // without one, plain colours
        Blend blend = Blend::Normal;
        std::optional<Area> clip = std::nullopt;
        bool operator==(const Kind&) const = default;
    };
    struct Batch {
        Kind kind;
        std::vector<Corner> corners;
        std::vector<int> indices;
        std::vector<Area> areas;  // all that it touches

        bool Touches(const Area& area) const;
        void Cover(const Area& area);
    };

    Batches();
    Batches(const Batches&) = delete;
    Batches& operator=(const Batches&) = delete;
    ~Batches();

    Batch& For(Kind kind, const Area& area);  // the one that takes the next piece
    int Draw(SDL_Renderer* renderer);         // all of them; answers how many there were
    bool IsEmpty() const { return inUse == 0; }

private:
    std::vector<Batch> batches;
    std::size_t inUse = 0;
};

}  // namespace stage

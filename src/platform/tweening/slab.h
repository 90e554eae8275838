#pragma once

#include <cstddef>
#include <memory>
#include <vector>

namespace platform {

// Things that never move and are used again, so that nothing is allocated once as many exist as are needed at a time.
template <typename T>
class Slab {
public:
    T& Take() {
        if (free.empty()) Grow();
        T& thing = *free.back();
        free.pop_back();
        return thing;
    }
    void Return(T& thing) { free.push_back(&thing); }

private:
    static constexpr std::size_t BlockSize = 256;

    void Grow() {
        blocks.push_back(std::make_unique<T[]>(BlockSize));
        free.reserve(blocks.size() * BlockSize);
        for (std::size_t i = BlockSize; i > 0; --i) free.push_back(&blocks.back()[i - 1]);
    }

    std::vector<std::unique_ptr<T[]>> blocks;
    std::vector<T*> free;
};

}  // namespace platform

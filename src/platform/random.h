#pragma once

#include <cstdint>
#include <random>
#include <span>
#include <utility>
#include <vector>

namespace platform {

// One source of random numbers. The same seed gives the same numbers on every machine.
class Random {
public:
    explicit Random(std::uint64_t seed) : numbers(seed) {}

    static Random& Shared();               // for the game around the boards, which have their own
    static Random& ForLooks();             // for what is only seen or heard, so that it changes no board
    static void Seed(std::uint64_t seed);  // feeds both and every source made by New from here on
    static Random New();                   // a source of its own, seeded from the run's seed

    int Below(int end);                      // in [0, end)
    int Whole(int first, int end);           // in [first, end); first when the range is empty
    double Real(double least, double most);  // both ends included
    bool Coin() { return Below(2) == 0; }

    template <typename T>
    T& Pick(std::vector<T>& items) {
        return items[static_cast<std::size_t>(Below(static_cast<int>(items.size())))];
    }
    template <typename T>
    const T& Pick(const std::vector<T>& items) {
        return items[static_cast<std::size_t>(Below(static_cast<int>(items.size())))];
    }
    template <typename T>
    void Shuffle(std::vector<T>& items) {
        for (std::size_t left = items.size(); left > 1; --left)
            std::swap(items[static_cast<std::size_t>(Below(static_cast<int>(left)))], items[left - 1]);
    }

private:
    std::mt19937_64 numbers;
};

}  // namespace platform

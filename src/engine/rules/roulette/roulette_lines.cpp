/*
 * Looks by backtracking for lines of three cells that share no cell. Each level of Find takes
 * three cells from the common list of free ones, calls itself for the remaining lines, and returns
 * the cells if that fails. On success they stay taken, and the lines are stored as the calls
 * return.
 */
#include "engine/rules/roulette/roulette_lines.h"

#include <cstdlib>

#include "engine/rules/rule_rooms.h"
#include "platform/random.h"

namespace engine {

platform::Routine RouletteLines::Find(int count, bool& isFound) {
    isFound = count <= 0;
    if (isFound) co_return;
    // A shuffled copy, because Take and GiveBack change the list of free cells during the loop.
    const std::vector<Position> firsts = Shuffled(available);
    for (const Position first : firsts) {
        Take(first);
        const std::vector<Position> seconds = Shuffled(Touching(first));
        for (const Position second : seconds) {
            Take(second);
            const std::vector<Position> thirds = Shuffled(Touching(second));
            for (const Position third : thirds) {
                Take(third);
                // Hands control back now and then, as the number of trials can grow large.
                if (rooms.CheckCoroutineCounter()) co_await platform::NextStep();
                co_await Find(count - 1, isFound);
                if (isFound) {
                    lines.push_back({first, second, third});
                    co_return;
                }
                GiveBack(third);
            }
            GiveBack(second);
        }
        GiveBack(first);
    }
}

std::vector<Position> RouletteLines::Shuffled(std::vector<Position> cells) const {
    rooms.random.Shuffle(cells);
    return cells;
}

std::vector<Position> RouletteLines::Touching(Position at) const {
    std::vector<Position> cells = available;
    // Diagonal neighbours count too; the cell itself is absent because the caller has already
    // taken it.
    std::erase_if(cells, [at](Position cell) {
        return std::abs(cell.Row - at.Row) > 1 || std::abs(cell.Column - at.Column) > 1;
    });
    return cells;
}

}  // namespace engine

#pragma once

#include <exception>

namespace platform {

// Writes what a handler, callback or routine threw to the log as an error line, once however often it is passed on.
void LogException(const std::exception_ptr& error);

// Runs a piece of the game: an exception ends the piece, never the program.
template <typename Piece>
void Guarded(Piece&& piece) {
    try {
        piece();
    } catch (...) {
        LogException(std::current_exception());
    }
}

}  // namespace platform

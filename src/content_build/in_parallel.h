#pragma once

#include <algorithm>
#include <atomic>
#include <exception>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

namespace content_build {

// Calls the work with every number below the count, on all processors, and throws what has failed, a line each.
template <typename Work>
void InParallel(std::size_t count, Work&& work) {
    std::vector<std::exception_ptr> failures(count);
    std::atomic<std::size_t> next = 0;
    auto take = [&] {
        for (std::size_t i = next++; i < count; i = next++) try {
                work(i);
            } catch (...) {
                failures[i] = std::current_exception();
            }
    };
    {
        std::vector<std::jthread> workers;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) workers.emplace_back(take);
    }
    std::string said;
    for (const auto& failure : failures) try {
            if (failure) std::rethrow_exception(failure);
        } catch (const std::exception& error) {
            said += (said.empty() ? "" : "\n") + std::string(error.what());
        }
    if (!said.empty()) throw std::runtime_error(said);
}

}  // namespace content_build

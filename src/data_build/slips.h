#pragma once

#include <exception>
#include <stdexcept>
#include <string>

namespace data_build {

// What people got wrong, gathered so that all of it can be said at once.
class Slips {
public:
    void Add(const std::string& place, const std::string& what) {
        all += (all.empty() ? "" : "\n") + place + ": " + what;
    }

    // Notes what the reading throws.
    template <typename Read>
    void In(const std::string& place, Read&& read) {
        try {
            read();
        } catch (const std::exception& error) {
            Add(place, error.what());
        }
    }

    void Throw() const {
        if (!all.empty()) throw std::runtime_error(all);
    }

private:
    std::string all;
};

}  // namespace data_build

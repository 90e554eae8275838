#include <exception>
#include <iostream>
#include <string_view>

#include "data_build/data_build.h"
#include "data_build/source_changes.h"

// Makes the databases that the game reads, and what its content host has to offer, from what people write.
int main(int count, char** arguments) try {
    if (count == 3 && arguments[1] == std::string_view("--count")) {
        data_build::SourceChanges(arguments[2]).Count();
    } else if (count == 3) {
        data_build::BuildData(arguments[1], arguments[2]);
    } else {
        std::cerr << "build_data CONTENT BUILT\nbuild_data --count CONTENT\n";
        return 2;
    }
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}

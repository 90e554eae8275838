/*
 * Chooses one of four jobs by the number of arguments and the first of them, and hands the rest
 * over as paths. An exception from a job ends up in the handler around main, which prints it and
 * returns 1.
 */
#include <exception>
#include <iostream>
#include <string_view>

#include "data_build/data_build.h"
#include "data_build/source_changes.h"
#include "data_build/text_nodes.h"

// Makes the databases that the game reads, and what its content host has to offer, from what people write.
int main(int count, char** arguments) try {
    const std::string_view command = count > 1 ? arguments[1] : "";
    // Comes before the plain build, which has as many arguments and would take "--count" for a
    // content folder.
    if (count == 3 && command == "--count") {
        data_build::SourceChanges(arguments[2]).Count();
    } else if (count == 4 && command == "--load-text-nodes") {
        data_build::LoadTextNodes(arguments[2], arguments[3]);
    } else if (count == 4 && command == "--save-text-nodes") {
        data_build::SaveTextNodes(arguments[2], arguments[3]);
    } else if (count == 3) {
        data_build::BuildData(arguments[1], arguments[2]);
    } else {
        std::cerr << "build_data CONTENT BUILT\n"
                     "build_data --count CONTENT\n"
                     "build_data --load-text-nodes DATABASE GRAPH   the Russian texts of the screens as a graph\n"
                     "build_data --save-text-nodes GRAPH DATABASE   and back\n";
        // Tells a wrong call apart from a job that failed.
        return 2;
    }
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}

#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/files.h"

namespace platform {

// How the game reads one file of its content, or each one in a folder. All readers are known before main, and so the
// check of the content reads whatever the game would read.
class ContentReader {
public:
    using Read = void (*)(const Files::Path& file);  // throws what is wrong, or tells the log

    ContentReader(std::string itsPlace, Read itsRead) : place(std::move(itsPlace)), read(itsRead) {
        All().push_back(*this);
    }
    static std::vector<ContentReader>& All() {
        static std::vector<ContentReader> all;
        return all;
    }

    std::string place;  // below the content's folder
    Read read;
};

}  // namespace platform

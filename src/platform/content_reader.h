#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/files.h"

namespace platform {

// Reads one file of the content, or each one in a folder, and says what is wrong there. All readers are known before
// main, so that the check of the content finds them.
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

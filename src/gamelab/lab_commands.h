#pragma once

#include <iosfwd>
#include <string>

#include "gamelab/finger.h"
#include "gamelab/lab_records.h"

namespace gamelab {

// Reads commands, one a line, and answers each with one line of JSON.
class LabCommands {
public:
    explicit LabCommands(LabGame& played) : game(played) {}

    void Run(std::istream& commands, std::ostream& answers);
    Json Answer(const std::string& line);

    LabGame& game;
    Finger finger{game};
    LabRecords records;
};

}  // namespace gamelab

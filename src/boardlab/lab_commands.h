#pragma once

#include <iosfwd>
#include <string>

#include "boardlab/lab_session.h"

namespace boardlab {

// Reads commands, one a line, and answers each with one line of JSON.
class LabCommands {
public:
    explicit LabCommands(LabSession& played) : session(played) {}

    void Run(std::istream& commands, std::ostream& answers);
    nlohmann::ordered_json Answer(const std::string& line);

private:
    LabSession& session;
};

}  // namespace boardlab

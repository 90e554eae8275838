#pragma once

#include <functional>
#include <iosfwd>
#include <map>
#include <string>

#include "boardlab/lab_session.h"

namespace boardlab {

// Reads commands, one a line, and answers each with one line of JSON.
class LabCommands {
public:
    explicit LabCommands(LabSession& played) : session(played) {
        Add("show", [this](std::istream&) { return session.Show(); });
    }

    using Question = std::function<nlohmann::ordered_json(std::istream& words)>;
    void Add(std::string name, Question question) { questions[std::move(name)] = std::move(question); }

    void Run(std::istream& commands, std::ostream& answers);
    nlohmann::ordered_json Answer(const std::string& line);

private:
    LabSession& session;
    std::map<std::string, Question> questions;
};

}  // namespace boardlab

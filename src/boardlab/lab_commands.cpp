/*
 * Runs text commands on a LabSession and answers in JSON. Run takes one line at a time to Answer,
 * which reads the first word and looks for it among the added questions, then in the fixed table
 * of commands. A question answers with its own JSON, a command with a plain ok. Standard
 * exceptions become an error answer, so a bad line doesn't end the loop.
 */
#include "boardlab/lab_commands.h"

#include <fmt/core.h>

#include <functional>
#include <istream>
#include <ostream>
#include <sstream>
#include <stdexcept>

#include "boardlab/lab_words.h"
#include "platform/json_text.h"

namespace boardlab {
namespace {

engine::Position NextCell(std::istream& words) {
    const int row = Next<int>(words, "the row");
    return {row, Next<int>(words, "the column")};
}

// A plain function pointer is enough because the lambdas below capture nothing, and so the whole
// table can be constexpr.
struct Command {
    const char* name;
    void (*run)(LabSession&, std::istream&);
};

constexpr Command Commands[] = {
    {"tap", [](LabSession& session, std::istream& words) { session.Tap(NextCell(words)); }},
    {"drag",
     [](LabSession& session, std::istream& words) {
         // One cell is required, and more follow until the line is used up: "1 1 1 2" makes a way
         // of two cells. Skipping blanks before the end check keeps trailing spaces from being
         // taken for another cell.
         std::vector<engine::Position> way{NextCell(words)};
         while (words >> std::ws && !words.eof()) way.push_back(NextCell(words));
         session.Drag(way);
     }},
    {"booster",
     [](LabSession& session, std::istream& words) {
         // Read in a statement of its own, since C++ doesn't fix the order in which call arguments
         // are evaluated and the cell comes later in the line.
         const auto kind = ByWord<engine::M3BoosterKind>(Next<std::string>(words, "the booster"));
         session.UseBooster(kind, NextCell(words));
     }},
    {"wait", [](LabSession& session, std::istream& words) { session.Wait(Next<double>(words, "the time")); }},
    {"settle", [](LabSession& session, std::istream&) { session.Settle(); }},
    {"rule",
     [](LabSession& session, std::istream& words) {
         session.SetRule(ByWord<engine::MatchStrategyType>(Next<std::string>(words, "the rule")));
     }},
    {"restart", [](LabSession& session, std::istream&) { session.Restart(); }},
    {"open", [](LabSession& session, std::istream& words) { session.Open(Next<std::string>(words, "the file")); }},
    {"leave", [](LabSession& session, std::istream&) { session.Leave(); }},
    {"save", [](LabSession& session, std::istream& words) { session.Save(Next<std::string>(words, "the file")); }},
};

}  // namespace

void LabCommands::Run(std::istream& commands, std::ostream& answers) {
    // std::endl also flushes, so a program at the other end of a pipe gets each answer before it
    // sends the next command.
    for (std::string line; std::getline(commands, line);) answers << platform::TextOfJson(Answer(line)) << std::endl;
}

nlohmann::ordered_json LabCommands::Answer(const std::string& line) {
    std::istringstream words(line);
    try {
        const std::string name = Next<std::string>(words, "the command");
        // Questions come first, so one added under the name of a command takes its place.
        if (const auto question = questions.find(name); question != questions.end()) return question->second(words);
        for (const Command& command : Commands) {
            if (name != command.name) continue;
            command.run(session, words);
            return {{"ok", true}};
        }
        throw std::runtime_error(fmt::format("there is no command '{}'", name));
    } catch (const std::exception& error) {
        return {{"error", error.what()}};
    }
}

}  // namespace boardlab

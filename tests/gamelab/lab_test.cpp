/*
 * Owns one running game per test and drives it with text commands. StartGame builds the game first
 * and then the command reader on top of it. Do, Sees and the helpers made from them need that
 * running game, so a test calls StartGame before anything else.
 */
#include "lab_test.h"

#include "gamelab/seen_screen.h"

namespace gamelab {

LabTest::LabTest() = default;
LabTest::~LabTest() = default;

void LabTest::StartGame() {
    QuitGame();
    game.emplace(options);
    lab.emplace(*game);
}

void LabTest::QuitGame() {
    // The commands were built from the game, so they are destroyed before it.
    lab.reset();
    game.reset();
}

void LabTest::ReachRoom() {
    Do("until \"Welcome Window\" 10");
    Do("gone \"App Loader Screen\" 10");
    Do("slide Enter 1");
    Do("gone \"Welcome Window\" 5");
    SkipTalk();
}

void LabTest::SkipTalk() {
    Do("wait 1.5");
    for (const char* leaves :
         {"NarrativeMessage.OnClick", "MetaDialogWindow.SkipDialog", "DialogWindow.OnBottomCloseClicked"})
        while (Sees(leaves)) {
            Do(std::string("press ").append(leaves));
            Do("wait 0.7");
        }
}

Json LabTest::Do(const std::string& line) {
    Json answer = lab->Answer(line);
    // A refused command marks the test as failed but does not stop it, and callers still get the
    // answer.
    EXPECT_FALSE(answer.is_object() && answer.contains("error")) << line << ": " << answer;
    return answer;
}

bool LabTest::Sees(const std::string& name) { return SeenScreen().Has(name); }

std::vector<std::string> LabTest::Asked(const std::string& service, const std::string& call) {
    std::vector<std::string> found;
    for (const Json& question : Do("asked"))
        if (question["service"].get<std::string>() == service && question["call"].get<std::string>() == call)
            found.push_back(question["data"].dump());
    return found;
}

}  // namespace gamelab

#pragma once

#include <gmock/gmock.h>

#include <string>

#include "gamelab/lab_commands.h"
#include "test_folder.h"

namespace gamelab {

// The whole game, played through the lab's own words, in folders that stay from one start to the next.
class LabTest : public testing::Test {
protected:
    LabTest();
    ~LabTest() override;

    void StartGame();  // the one before quits
    void QuitGame();
    void ReachRoom();  // through the welcome window
    void SkipTalk();   // until nobody talks any more

    Json Do(const std::string& line);  // which must be understood and done
    bool Sees(const std::string& name);
    std::vector<std::string> Asked(const std::string& service, const std::string& call);  // the data of each

    TestFolder folder;
    LabOptions options{.data = folder / "data", .accounts = folder / "accounts"};
    std::optional<LabGame> game;
    std::optional<LabCommands> lab;
};

}  // namespace gamelab

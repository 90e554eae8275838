#pragma once

#include <filesystem>
#include <memory>

#include "board_watch/diary.h"
#include "boardlab/lab_commands.h"

namespace boardlab {

// The game's pictures and the board's full presentation in one of its looks. Its views live and answer; only a picture
// draws them.
class LabLook {
public:
    LabLook(char look, platform::Vector2 screen);
    ~LabLook();
    LabLook(const LabLook&) = delete;
    LabLook& operator=(const LabLook&) = delete;

    static std::unique_ptr<engine::MatchVisualizerBase> Presentation();
};

// Sees and hears what a session in full presentation shows.
class LabEyes {
public:
    explicit LabEyes(LabSession& watched);
    ~LabEyes();
    LabEyes(const LabEyes&) = delete;
    LabEyes& operator=(const LabEyes&) = delete;
    void AddTo(LabCommands& commands);

    board_watch::Json Views() const;
    board_watch::Json Seen() { return diary.Read(); }
    board_watch::Json Watch(double seconds, double step);                               // the views after each step
    board_watch::Json Listen(double seconds, const std::filesystem::path& file) const;  // writes what is heard
    static board_watch::Json Pool();
    void TakePicture(const std::filesystem::path& file) const;

private:
    LabSession& session;
    board_watch::Diary diary;
    plain_game::Onlookers before;
    platform::Subscription onTurn;
};

}  // namespace boardlab

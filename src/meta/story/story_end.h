#pragma once

#include "game/databases/dialogs_service.h"
#include "game/settings/vocabulary.h"

namespace game {
enum class TrackTimeStateType : int;
}

// What both windows of the story do with the room, and with what was not read in them.
namespace meta {

void PutRoomBehind(bool isBehind);  // the room blurs, and its buttons go
void CountTimeFor(game::TrackTimeStateType screen);

// The answers of one opening, for analytics. Each question is counted, also one that was skipped.
class AnswerCount {
public:
    void Reset() { questions = 0; }
    void Ask(const game::DBMessage& question) { questions += question.hasAnswers; }
    void Answer(const game::DBMessage& question, int number) const;
    void Skip(const game::DBMessage& question);

private:
    int questions = 0;
};

// All that belongs to the player's last choice counts as shown, from this message on the story goes on. True when that
// is in another room.
bool MarkRestAsShown(int dialog, int fromMessage, AnswerCount& answers);

void GoToNextRoom();
void TidyUpAfterStory();  // the window is back in its pool

}  // namespace meta

#pragma once

#include "game/databases/dialogs_service.h"
#include "game/settings/vocabulary.h"

namespace game {
enum class TrackTimeStateType : int;
}

// What both windows of the story do with the room, and with what was not read in them.
namespace meta {

void PutRoomBehind(bool isBehind);  // the room darkens, and its buttons go
void CountTimeFor(game::TrackTimeStateType screen);

// The answers since a window of the story was opened, for analytics. Each question is counted, also a skipped one.
class AnswerCount {
public:
    void Reset() { questions = 0; }
    void Ask(const game::DBMessage& question) { questions += question.hasAnswers; }
    void Answer(const game::DBMessage& question, int number) const;
    void Skip(const game::DBMessage& question);

private:
    int questions = 0;
};

// All that this dialog says after the last choice in the player's room counts as shown, and the story goes on with what
// comes next. True when that isn't in the player's room.
bool MarkRestAsShown(int dialog, int fromMessage, AnswerCount& answers);

void GoToNextRoom();
void TidyUpAfterStory();  // called when the story's window is back in its pool

}  // namespace meta

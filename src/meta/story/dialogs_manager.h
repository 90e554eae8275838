#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/databases/dialogs_service.h"
#include "meta/ports/story_port.h"
#include "platform/routine.h"

namespace meta {

// Where the story stands, and what may be told now. It is one chain of messages through all rooms but the season's,
// which has a chain of its own; the profile holds the id of the message that plays next.
class DialogsManager : public StoryPort {
public:
    using Message = std::optional<game::DBMessage>;

    static DialogsManager& Instance();  // the one of the boot scene; without one it makes itself

    void Setup() override;  // a new player starts with the first message

    // ---- The position
    static int GetCurrentMessageId();
    static Message GetNextMessage();       // the one at the position, maybe of another room; none at the story's end
    static void SetNextMessageId(int id);  // below 0: nothing is left in the player's room
    void IncCurrentMessageId() override;
    static void CheckNextMessageId();  // after a story window closes: passes over what was shown, but not in the season
    std::optional<int> RoomOfNextMessage() const override;
    // Where the story goes on when a dialog is skipped: in another dialog after the same choice, after a later choice,
    // or in a later room.
    static Message GetNextMessageFromDialog(int dialogId, int iteration, int curMessageId);

    // Whether the message belongs to the player's room and to this dialog, and enough has been chosen for it: in the
    // player's room, or in that of roomIndex.
    static constexpr int AnyDialog = -1, PlayersOwnRoom = -1;
    static bool ValidateMessage(const Message& message, int dialogId = AnyDialog, int roomIndex = PlayersOwnRoom);
    static bool IsShown(const game::DBMessage& message);

    // ---- Which choices of the player's room are followed by a dialog
    void PrepareGameplayDialogs() override;
    bool ContainsGameplayDialogAt(int iterationId) const override { return gameplayMessages.contains(iterationId); }
    Told OnIterationMaked(int iterationId) override;

    static void SendCachedDialogAnswers();  // to analytics

private:
    friend class Story;
    DialogsManager();
    ~DialogsManager() override;

    std::map<int, int> gameplayMessages;  // by iteration, the first message
};

// All that was said in a chat so far, the earliest first. What was told in the room is not part of it.
std::vector<game::DBMessage> GetHistoryForDialog(int dialogId);

// The place of the answer that was chosen in the list of a question's answers.
std::size_t ChosenAnswer(const game::DBMessage& question, const std::vector<game::DBVariantMessage>& answers);

}  // namespace meta

#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/databases/dialogs_service.h"
#include "meta/ports/story_port.h"
#include "platform/routine.h"

namespace meta {

// Where the story stands, and what may be told now. It is one chain of messages through all rooms; the profile holds
// the id of the one that plays next.
class DialogsManager : public StoryPort {
public:
    using Message = std::optional<game::DBMessage>;

    static DialogsManager& Instance();  // the one of the boot scene; without one it makes itself

    void Setup() override;  // a new player starts with the first message

    // ---- The position
    static int GetCurrentMessageId();
    static Message GetNextMessage();       // the one at the position; none when nothing is left to play in this room
    static void SetNextMessageId(int id);  // below 0: nothing is left in the player's room
    void IncCurrentMessageId() override;
    static void CheckNextMessageId();  // after a story window has closed: passes over what was shown
    std::optional<int> RoomOfNextMessage() const override;
    // Where the story goes on when a dialog is skipped: in another one after the same choice, or after a later one.
    static Message GetNextMessageFromDialog(int dialogId, int iteration, int curMessageId);

    // Whether its room is the player's, and as much is chosen there, or in another one, as it needs.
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

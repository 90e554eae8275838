#pragma once

#include <vector>

#include "game/databases/dialogs_service.h"

// What happens at single lines of the story besides that they are said. It goes by their ids, so it also happens in a
// "Dialogs.db" made by others. A line in content/story with such an id says "isStaged", so none has it by chance.
namespace meta {

enum class StageMoment { Line, TalkBegins, ChatBegins };  // the line is told in a talk, or the window opens at it

struct StageFace {
    bool isOwn;
    game::DialogAuthorEmotion emotion;
};
std::vector<StageFace> FacesAt(int line, StageMoment moment);  // to be set in this order, so that the later ones hold

// One question answers itself, by what the player has said earlier.
struct SelfAnsweringQuestion {
    int question, earlier, answer;
    const char* speaker;  // says the question's first answer, if the player's answer to `earlier` was number `answer`
    int otherwise;        // the line that is said if not
};
inline constexpr SelfAnsweringQuestion SelfAnswering{2323, 2246, 2, "Kristian", 2329};

// Whoever left the first chat at its question finds it as it stood.
inline constexpr int FirstQuestion = 37, LineBeforeFirstQuestion = 36;

}  // namespace meta

#pragma once

#include <vector>

#include "game/databases/dialogs_service.h"

// What happens at single lines of the story besides that they are said. It goes by their numbers, as stories also come
// from elsewhere. A line of our own that has one of these says "isStaged" in content/story, so none has it by chance.
namespace meta {

enum class StageMoment { Line, TalkBegins, ChatBegins };  // the line is told in a talk, or the window opens at it

struct StageFace {
    bool isOwn;
    game::DialogAuthorEmotion emotion;
};
std::vector<StageFace> FacesAt(int line, StageMoment moment);  // the later ones hold

// One question answers itself, by what the player has said earlier.
struct SelfAnsweringQuestion {
    int question, earlier, answer;
    const char* speaker;  // says the first answer, if it was that one
    int otherwise;        // the line that is said if not
};
inline constexpr SelfAnsweringQuestion SelfAnswering{2323, 2246, 2, "Kristian", 2329};

// Whoever left the first chat at its question finds it as it stood.
inline constexpr int FirstQuestion = 37, LineBeforeFirstQuestion = 36;

}  // namespace meta

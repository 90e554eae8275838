/*
 * Keeps the table of faces that change at certain story lines, and checks that the story files
 * agree with it. FacesAt answers which faces to set at a line and moment. The reader goes over
 * story lines and compares their isStaged mark with HasDirection, so an id in use here can't be
 * given to an ordinary line unnoticed.
 */
#include "meta/story/stage_directions.h"

#include <algorithm>

#include "game/databases/story_file.h"
#include "platform/content_reader.h"
#include "platform/log.h"

namespace meta {
namespace {

using Emotion = game::DialogAuthorEmotion;

// Both ends of a range belong to it. Rows may overlap, and their order counts, because FacesAt
// returns the matches in table order.
constexpr struct {
    int first, last;
    StageMoment moment;
    StageFace face;
} Faces[]{
    {228, 228, StageMoment::Line, {false, Emotion::Hide}},  // the other one hugs the player, whose picture shows both
    {229, 229, StageMoment::Line, {false, Emotion::Admiration}},
    {2336, 2340, StageMoment::TalkBegins, {false, Emotion::Hide}},
    {2340, 2340, StageMoment::ChatBegins, {false, Emotion::Hide}},
    {2340, 2340, StageMoment::Line, {false, Emotion::Hide}},
    {2340, 2340, StageMoment::Line, {true, Emotion::Surprise}},
    {2386, 2386, StageMoment::Line, {true, Emotion::NudeWithBandage}},
    {2397, 2397, StageMoment::Line, {true, Emotion::Nude}},
    {2530, 2532, StageMoment::Line, {true, Emotion::Nude}},
    {2626, 2627, StageMoment::Line, {false, Emotion::Hide}},
    {2687, 2687, StageMoment::Line, {true, Emotion::WithBandage}},
    {2729, 2739, StageMoment::Line, {true, Emotion::Hide}},
    {2744, 2747, StageMoment::Line, {true, Emotion::Hide}},
    {2758, 2758, StageMoment::Line, {true, Emotion::Hide}},
    {2762, 2767, StageMoment::TalkBegins, {false, Emotion::Hide}},
    {2771, 2782, StageMoment::Line, {true, Emotion::Hide}},
};

// The moment doesn't matter here: 2338 counts as directed although its row is for TalkBegins
// alone. The ids in Others have no row in Faces but are also treated specially, so a new special
// line has to be added to one of the two.
bool HasDirection(int line) {
    constexpr int Others[]{LineBeforeFirstQuestion, FirstQuestion, SelfAnswering.earlier, SelfAnswering.question,
                           SelfAnswering.otherwise};
    return std::ranges::count(Others, line) > 0 ||
           std::ranges::any_of(Faces, [line](const auto& row) { return line >= row.first && line <= row.last; });
}

const platform::ContentReader reader("story", [](const auto& file) {
    if (file.extension() != ".json") return;
    game::ReadStoryFile(file).ForEachLine([](int id, const game::StoryLine& line) {
        // Mark and table agree, whether both say yes or both say no. A mismatch either way is
        // logged, and the reading goes on.
        if (line.isStaged == HasDirection(id)) return;
        if (line.isStaged)
            platform::LogError("the line {} is staged, but the game does nothing more there than say it", id);
        else
            platform::LogError(
                "the game does more at the line {} than say it: give it another id, or \"isStaged\" if it "
                "means that",
                id);
    });
});

}  // namespace

// For 2340 and Line this gives two faces, Hide for the other side and then Surprise for the
// player's own; for 2340 and TalkBegins it gives the one from the range 2336 to 2340. A line
// without a match gives an empty list.
std::vector<StageFace> FacesAt(int line, StageMoment moment) {
    std::vector<StageFace> faces;
    for (const auto& row : Faces)
        if (row.moment == moment && line >= row.first && line <= row.last) faces.push_back(row.face);
    return faces;
}

}  // namespace meta

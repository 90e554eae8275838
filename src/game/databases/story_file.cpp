/*
 * Turns a story file into passages, lines and answers through the member lists below, and gives
 * its lines their ids. A line takes in the members of an answer and adds its own. Members marked
 * as required must be in the file.
 */
#include "game/databases/story_file.h"

#include "platform/files.h"

using namespace game;
using platform::JsonMember;
using platform::JsonNeed;

template <>
constexpr auto platform::JsonMembers<StoryAnswer> = std::tuple{
    JsonMember{"en", &StoryAnswer::en},
    JsonMember{"ru", &StoryAnswer::ru},
    JsonMember{"emotion", &StoryAnswer::emotion},
    JsonMember{"nextMessageId", &StoryAnswer::nextMessageId},
    JsonMember{"mediaId", &StoryAnswer::mediaId},
    JsonMember{"roomScreenshot", &StoryAnswer::roomScreenshot},
    JsonMember{"crystalPrice", &StoryAnswer::crystalPrice},
    JsonMember{"shortAnswer", &StoryAnswer::shortAnswer},
    JsonMember{"timeToStartWrite", &StoryAnswer::timeToStartWrite},
    JsonMember{"timeToShow", &StoryAnswer::timeToShow},
};
// Extends the list of StoryAnswer, which has to be specialised above this point. A member added to
// that list is read for lines too.
template <>
constexpr auto platform::JsonMembers<StoryLine> = platform::JsonMembersWith<StoryAnswer>(
    JsonMember{"id", &StoryLine::id}, JsonMember{"author", &StoryLine::author, JsonNeed::Required},
    JsonMember{"waitedMessage", &StoryLine::waitedMessage}, JsonMember{"isStaged", &StoryLine::isStaged},
    JsonMember{"deleteDuration", &StoryLine::deleteDuration}, JsonMember{"answers", &StoryLine::answers});
template <>
constexpr auto platform::JsonMembers<StoryPassage> = std::tuple{
    JsonMember{"iterationId", &StoryPassage::iterationId}, JsonMember{"dialogId", &StoryPassage::dialogId},
    JsonMember{"dialogType", &StoryPassage::dialogType}, JsonMember{"lines", &StoryPassage::lines, JsonNeed::Required}};
template <>
constexpr auto platform::JsonMembers<StoryFile> = std::tuple{
    JsonMember{"roomId", &StoryFile::roomId, JsonNeed::Required},
    JsonMember{"passages", &StoryFile::passages, JsonNeed::Required}, JsonMember{"texts", &StoryFile::texts}};

namespace game {

void StoryFile::ForEachLine(const std::function<void(int id, const StoryLine& line)>& visit) const {
    int id = 0;
    // The id is carried across passages, not begun anew in each. Lines with 10, none, none, 20,
    // none are visited as 10, 11, 12, 20, 21; a first line without an id gets 1.
    for (const StoryPassage& passage : passages)
        for (const StoryLine& line : passage.lines) visit(id = line.id.value_or(id + 1), line);
}

StoryFile ReadStoryFile(const std::filesystem::path& file) {
    StoryFile story;
    // value() throws std::bad_optional_access when Read gives nothing, so a missing story is an
    // error here and not an empty story.
    platform::ReadJson(platform::Files::Read(file).value(), story);
    return story;
}

}  // namespace game

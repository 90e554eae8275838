/*
 * Reads the story's speakers and dialogs from settings, picks portraits for them, and checks the
 * story content against them. Two content readers drive the checks: one passes each story file to
 * CastCheck::LookAt, the other has LookAtCast go through the rooms and the cast itself. Both rest
 * on StoryCast::Find and FaultOf, and they log what is wrong and go on, so one run can report many
 * faults. The portrait getters don't log; they fall back to another picture or to an empty name.
 */
#include "game/registry/story_cast.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "game/content/room_files.h"
#include "game/databases/story_file.h"
#include "game/profile/identity.h"
#include "platform/asked_names.h"
#include "platform/content_reader.h"
#include "platform/known_words.h"
#include "platform/shared_settings.h"

using namespace game;
using platform::JsonMember;
using platform::LogError;

// These specialisations stand outside namespace game because a template of platform can only be
// specialised in a namespace that encloses it. They also have to come before the first use that
// would instantiate them.
template <>
constexpr auto platform::JsonMembers<DialogAuthorScriptableObject> = std::tuple{
    JsonMember{"authorName", &DialogAuthorScriptableObject::authorName},
    JsonMember{"authorNameKey", &DialogAuthorScriptableObject::authorNameKey},
    JsonMember{"authorDescKey", &DialogAuthorScriptableObject::authorDescKey},
    JsonMember{"dialog_title_key", &DialogAuthorScriptableObject::dialog_title_key},
    JsonMember{"authorSprite", &DialogAuthorScriptableObject::authorSprite},
    JsonMember{"emotions", &DialogAuthorScriptableObject::emotions},
    JsonMember{"variants", &DialogAuthorScriptableObject::variants},
    JsonMember{"authorSpriteByEmotions", &DialogAuthorScriptableObject::authorSpriteByEmotions},
};
template <>
constexpr auto platform::JsonMembers<DialogScriptableObject> = std::tuple{
    JsonMember{"id", &DialogScriptableObject::id},
    JsonMember{"titleLocalizedKey", &DialogScriptableObject::titleLocalizedKey},
    JsonMember{"avatar", &DialogScriptableObject::avatar},
};
template <>
constexpr auto platform::JsonMembers<StoryCast> = std::tuple{
    JsonMember{"dialogs", &StoryCast::dialogs},
    JsonMember{"authors", &StoryCast::authors},
};

namespace game {
namespace {

// The fallback is the Neutral portrait of the same set, so a set with only Neutral gives that
// picture for each emotion.
std::string Portrait(const DialogAuthorEmotions& emotions, DialogAuthorEmotion emotion) {
    return emotions.Get(emotion, emotions.Get(DialogAuthorEmotion::Neutral));
}

// Looks in rooms and their story for people, faces, dialogs, rooms and pictures that aren't there.
class CastCheck {
public:
    // Without a matching room, the checks that count its choices are skipped, while dialogs,
    // authors and pictures are still looked at.
    void LookAt(const StoryFile& story, const std::string& fileName) const {
        const auto room = std::ranges::find(rooms, story.roomId, &RoomSO::roomIndex);
        // A story may be written before its room: room_7.json with roomId 7 passes without a room
        // 7, but the same roomId in a file of another name is reported.
        const bool isToCome = fileName == fmt::format("room_{}", story.roomId);
        if (room == rooms.end() && !isToCome) LogError("there is no room {}", story.roomId);
        if (room != rooms.end()) LookForEnd(story, *room);
        for (const StoryPassage& passage : story.passages) {
            if (room != rooms.end()) LookForStep(passage, *room);
            LookForDialog(passage);
            // The first passage has none before it. For the others the address minus one is the
            // previous element, which holds only while passages are stored contiguously.
            if (&passage != &story.passages.front()) LookForMixture(*(&passage - 1), passage);
            for (const StoryLine& line : passage.lines) {
                LookForAuthor(line.author);
                // The line is passed a second time as the thing said, because it has the same
                // text, emotion and picture fields as an answer. Answers are then checked against
                // the faces of the line's author.
                LookAt(line, line);
                for (const StoryAnswer& answer : line.answers) LookAt(line, answer);
            }
        }
    }

    void LookAtCast() const {
        for (const RoomSO& room : rooms) {
            const std::string name = fmt::format("room {}", room.roomIndex);
            const platform::LogPlace place(name);
            LookForAuthor(room.roomOwner);
            if (!exists(platform::Files::ContentFolder() / "story" / fmt::format("room_{}.json", room.roomIndex)))
                LogError("it has no story/room_{}.json", room.roomIndex);
            for (const RoomInstagramComment& comment : room.instagramComments) {
                // FaultOf accepts an empty name, so a comment without an author has to be reported
                // separately.
                if (comment.author.empty()) LogError("instagramComments: {} has no author", comment.locKey);
                LookForAuthor(comment.author);
            }
        }
        for (const DialogScriptableObject& dialog : cast.dialogs) {
            LookForAuthor(dialog.titleLocalizedKey);
            // The search returns the first dialog with this id, so a later one has another
            // address. Three dialogs with one id give two messages.
            if (&*std::ranges::find(cast.dialogs, dialog.id, &DialogScriptableObject::id) != &dialog)
                LogError("the dialog {} stands there twice", dialog.id);
        }
        for (const DialogAuthorScriptableObject& author : cast.authors)
            if (cast.Find(author.authorName) != &author) LogError("{} stands there twice", author.authorName);
    }

private:
    void LookForAuthor(const std::string& name) const {
        if (const std::string fault = cast.FaultOf(name); !fault.empty()) LogError("{}", fault);
    }

    // After the last choice the room's script waits until somebody has talked about it.
    static void LookForEnd(const StoryFile& story, const RoomSO& room) {
        // A room with 4 interactions has the steps 0 to 4, where 0 is before the first choice.
        // Step 4 is the one that must have a passage.
        const int steps = StepsOf(room);
        if (std::ranges::count(story.passages, steps, &StoryPassage::iterationId) == 0)
            LogError("nobody says anything after the last choice, which needs a passage with the iterationId {}",
                     steps);
    }

    static int StepsOf(const RoomSO& room) { return static_cast<int>(room.GetAllInteractions().size()); }

    static void LookForStep(const StoryPassage& passage, const RoomSO& room) {
        const int steps = StepsOf(room);
        // A freshly made passage shows the value that stays when the file gives no iterationId.
        // This is tested before the range, so that a forgotten member gets its own message.
        if (passage.iterationId == StoryPassage().iterationId)
            LogError("{}: it has no iterationId, after how many choices it comes; the room has 0 to {}", Name(passage),
                     steps);
        else if (passage.iterationId < 0 || passage.iterationId > steps)
            LogError("{}: the room has no step {}, only 0 to {}", Name(passage), passage.iterationId, steps);
    }

    // What a dialog tells after one choice is either all a chat or all a talk.
    static void LookForMixture(const StoryPassage& before, const StoryPassage& passage) {
        // Passages are compared with their direct predecessor in the file. A change of type is
        // fine once the iterationId or the dialogId differs too.
        if (before.iterationId == passage.iterationId && before.dialogId == passage.dialogId &&
            before.dialogType != passage.dialogType)
            LogError("{}: its dialogType is {}, but the dialog {} begins as {} after this choice and would go on so",
                     Name(passage), platform::NameOf(passage.dialogType), passage.dialogId,
                     platform::NameOf(before.dialogType));
    }

    // A chat needs a dialog of the cast. For a talk any number in DialogsNames will do, or -1.
    void LookForDialog(const StoryPassage& passage) const {
        // A dialog of the cast suits either type, so the search ends here. Past this point only
        // Meta passes, with -1 or with a number that DialogsNames has.
        if (std::ranges::count(cast.dialogs, passage.dialogId, &DialogScriptableObject::id) > 0) return;
        const bool isKnown = passage.dialogId == -1 || platform::IsMember(static_cast<DialogsNames>(passage.dialogId));
        if (passage.dialogType != DialogType::Meta || !isKnown)
            LogError("{}: there is no dialog {} in settings/story_cast.json", Name(passage), passage.dialogId);
    }

    void LookAt(const StoryLine& line, const StoryAnswer& said) const {
        // Lines have no names of their own, so messages quote the English text, or name the
        // author's picture when there is no text.
        const std::string quoted = said.en.empty() ? line.author + "'s picture" : '"' + said.en + '"';
        if (const DialogAuthorScriptableObject* author = cast.Find(line.author))
            LookForFace(*author, said.emotion, quoted);
        // A negative mediaId means no picture; 3 asks for the picture media_3.
        if (said.mediaId >= 0) {
            const std::string picture = fmt::format("media_{}", said.mediaId);
            const std::string fault = platform::AskedName{platform::AskedName::Kind::Picture, picture}.Fault();
            if (!fault.empty()) LogError("{}: {}", quoted, fault);
        }
        // The room is given as text and compared as text, so "7" finds room 7 but "07" doesn't.
        // Both an empty text and "-1" mean that no room is shown.
        const auto isOfRoom = [&](const RoomSO& room) { return said.roomScreenshot == std::to_string(room.roomIndex); };
        if (!said.roomScreenshot.empty() && said.roomScreenshot != "-1" && std::ranges::none_of(rooms, isOfRoom))
            LogError("{}: there is no room {} to show a picture of", quoted, said.roomScreenshot);
    }

    static void LookForFace(const DialogAuthorScriptableObject& author, DialogAuthorEmotion emotion,
                            const std::string& quoted) {
        // Unset asks for no particular face, so there is nothing to look for.
        if (emotion == DialogAuthorEmotion::Unset) return;
        std::vector<const DialogAuthorEmotions*> looks;
        for (const auto& [variant, emotions] : author.variants) looks.push_back(&emotions);
        // The author's own emotions count only when there are no variants. With variants, each of
        // those sets must have the face, since the player may have chosen any of them.
        if (looks.empty()) looks.push_back(&author.emotions);
        for (const DialogAuthorEmotions* look : looks) {
            if (look->Find(emotion)) continue;
            std::vector<std::string> names;
            for (const auto& [known, picture] : *look) names.push_back(platform::NameOf(known));
            LogError("{}: {} has no face for {}; there are {}", quoted, author.authorName, platform::NameOf(emotion),
                     fmt::format("{}", fmt::join(names, ", ")));
            // One message per line is enough, even when several looks lack the same face. In the
            // game Portrait would show Neutral there without a word.
            return;
        }
    }

    static std::string Name(const StoryPassage& passage) {
        // Calling front() on an empty vector is undefined, so a passage without lines gets a fixed
        // name.
        return passage.lines.empty() ? "a passage without lines"
                                     : fmt::format("the passage of \"{}\"", passage.lines.front().en);
    }

    // Cast and rooms are fetched for each CastCheck, and the readers below make a new one at each
    // call.
    const StoryCast cast = ReadStoryCast();
    const std::vector<RoomSO> rooms = PlayableRooms();
};

// The stem of room_7.json is room_7, the form that LookAt compares with the roomId. Files with
// another extension are passed over.
const platform::ContentReader story("story", [](const auto& file) {
    if (file.extension() == ".json") CastCheck().LookAt(ReadStoryFile(file), file.stem());
});
const platform::ContentReader named("settings/story_cast.json", [](const auto&) { CastCheck().LookAtCast(); });

}  // namespace

std::string DialogAuthorScriptableObject::GetEmotionSprite(DialogAuthorEmotion emotion) const {
    // Once the chosen look has a set, a missing emotion falls back to Neutral within that set and
    // not to the author's own emotions.
    const MainAuthorEmotionsVariants chosen = UserData::CharacterVariant();
    return variants.Find(chosen) ? GetEmotionSpriteByVariant(emotion, chosen) : Portrait(emotions, emotion);
}

std::string DialogAuthorScriptableObject::GetEmotionSpriteByVariant(DialogAuthorEmotion emotion,
                                                                    MainAuthorEmotionsVariants variant) const {
    // An unknown variant gives an empty name here, whereas GetEmotionSprite would turn to the
    // author's own emotions.
    const DialogAuthorEmotions* look = variants.Find(variant);
    return look ? Portrait(*look, emotion) : "";
}

std::string DialogAuthorScriptableObject::GetAuthorSpriteByTypeAndEmotion(MainAuthorEmotionsVariants variant) const {
    return authorSpriteByEmotions.Get(variant, authorSprite);
}

// The pointer leads into authors, so it holds only while this cast lives and that vector stays
// unchanged. Don't call this on a temporary cast and keep the result.
const DialogAuthorScriptableObject* StoryCast::Find(const std::string& authorName) const {
    const auto found = std::ranges::find(authors, authorName, &DialogAuthorScriptableObject::authorName);
    return found == authors.end() ? nullptr : &*found;
}

std::string StoryCast::FaultOf(const std::string& authorName) const {
    // With no authors at all each name would be a fault, so an empty cast accepts every name.
    const bool isRead = !authors.empty();
    if (!isRead || authorName.empty() || authorName == platform::NameOf(DialogsNames::Narrative) || Find(authorName))
        return {};
    // The narrator is added by hand because authors needn't have an entry for it. The views point
    // at strings of authors, which outlive this call.
    std::vector<std::string_view> names{"Narrative"};
    for (const DialogAuthorScriptableObject& author : authors) names.push_back(author.authorName);
    return fmt::format("there is no author {}{}", authorName, platform::InPlaceOf(authorName, names));
}

StoryCast ReadStoryCast() { return platform::ShippedSettings<StoryCast, "story_cast">(); }

}  // namespace game

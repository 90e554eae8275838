/*
 * Turns questions about the story into queries on three tables: messages, the answers the player
 * can choose, and typing patterns. Answers and patterns point to their message through messageId.
 * Each method builds a light Table over the open file and binds its numbers as parameters. Lookups
 * of a single row give an empty optional or -1 when nothing fits, lists come back empty. The
 * writing methods need their tables to be created first.
 */
#include "game/databases/dialogs_service.h"

#include "storage/database_files.h"
#include "storage/table.h"

using game::DBMessage;
using game::DBMessagePattern;
using game::DBVariantMessage;
using platform::JsonMember;

// The queries below use these same names as columns, so a renamed entry must be renamed there as
// well. The specialization has to stand before the code that uses it.
template <>
constexpr auto platform::JsonMembers<DBMessage> = std::tuple{
    JsonMember{"id", &DBMessage::id},
    JsonMember{"dialogId", &DBMessage::dialogId},
    JsonMember{"mediaId", &DBMessage::mediaId},
    JsonMember{"crystalPrice", &DBMessage::crystalPrice},
    JsonMember{"nextMessageId", &DBMessage::nextMessageId},
    JsonMember{"roomId", &DBMessage::roomId},
    JsonMember{"iterationId", &DBMessage::iterationId},
    JsonMember{"ownMessage", &DBMessage::ownMessage},
    JsonMember{"waitedMessage", &DBMessage::waitedMessage},
    JsonMember{"timeToStartWrite", &DBMessage::timeToStartWrite},
    JsonMember{"timeToShow", &DBMessage::timeToShow},
    JsonMember{"goToNextMessageId", &DBMessage::goToNextMessageId},
    JsonMember{"roomScreenshot", &DBMessage::roomScreenshot},
    JsonMember{"localizedKey", &DBMessage::localizedKey},
    JsonMember{"author", &DBMessage::author},
    JsonMember{"shortAnswer", &DBMessage::shortAnswer},
    JsonMember{"hasAnswers", &DBMessage::hasAnswers},
    JsonMember{"dialogType", &DBMessage::dialogType},
    JsonMember{"emotion", &DBMessage::emotion},
};

// Takes over the list of DBMessage and adds one entry, so a member added there reaches the answers
// too.
template <>
constexpr auto platform::JsonMembers<DBVariantMessage> = platform::JsonMembersWith<DBMessage>(JsonMember{
    "messageId", &DBVariantMessage::messageId});

template <>
constexpr auto platform::JsonMembers<DBMessagePattern> = std::tuple{
    JsonMember{"id", &DBMessagePattern::id},
    JsonMember{"messageId", &DBMessagePattern::messageId},
    JsonMember{"type", &DBMessagePattern::type},
    JsonMember{"writeDuration", &DBMessagePattern::writeDuration},
    JsonMember{"pauseDuration", &DBMessagePattern::pauseDuration},
    JsonMember{"showDuration", &DBMessagePattern::showDuration},
    JsonMember{"deleteDuration", &DBMessagePattern::deleteDuration},
};

namespace game {
namespace {

storage::Table<DBMessage> Messages(storage::Database& file) { return {file, "DBMessage"}; }
storage::Table<DBVariantMessage> Variants(storage::Database& file) { return {file, "DBVariantMessage"}; }
storage::Table<DBMessagePattern> Patterns(storage::Database& file) { return {file, "DBMessagePattern"}; }

// Inserts the rows in the order of the vector, all within one call of Together. The id argument
// holds for the whole batch.
template <typename Row>
void InsertAll(storage::Database& file, storage::Table<Row> table, const std::vector<Row>& rows,
               typename storage::Table<Row>::Id id) {
    file.Together([&] {
        for (const Row& row : rows) table.Insert(row, id);
    });
}

}  // namespace

// Room 3, iteration 1, dialog 0, author "Anna" and id 42 give "3_1_Penny_Anna_42". The id at the
// end keeps two messages of the same author and iteration apart.
std::string DBMessage::GetLocalizationKeyHint() const {
    return fmt::format("{}_{}_{}_{}_{}", roomId, iterationId, platform::NameOf(DialogsNames{dialogId}), author, id);
}

// Puts the question's id before its own: answer 7 to message 42 ends in "_42_7". It hides the base
// method and doesn't override it, so a call through a DBMessage reference gives the shorter key.
std::string DBVariantMessage::GetLocalizationKeyHint() const {
    return fmt::format("{}_{}_{}_{}_{}_{}", roomId, iterationId, platform::NameOf(DialogsNames{dialogId}), author,
                       messageId, id);
}

DialogsService::DialogsService(const std::string& fileName)
    : storage::DataService(storage::DatabaseFiles::OpenShipped(fileName)) {}

std::optional<DBMessage> DialogsService::GetMessageWithId(int id) {
    return Messages(File()).First("id = ?", {std::int64_t{id}});
}

std::optional<DBMessage> DialogsService::GetFirstMessage() { return Messages(File()).First(); }

int DialogsService::GetLastMessageId(int roomNumber) {
    // The number is bound twice. With -1 the first test holds for each row, so the whole table
    // counts; with 3 it fails and only room 3 is left.
    const auto rows = File().Select("SELECT max(id) FROM DBMessage WHERE ? < 0 OR roomId = ?",
                                    {std::int64_t{roomNumber}, std::int64_t{roomNumber}});
    // max() over no rows still gives one row, holding NULL. So at(0) is there in any case, and the
    // missing integer becomes -1.
    const auto* last = std::get_if<std::int64_t>(&rows.at(0).at(0));
    return last ? static_cast<int>(*last) : -1;
}

int DialogsService::GetFirstMessageForDialog(int dialogId) {
    const std::optional<DBMessage> first = Messages(File()).First("dialogId = ?", {std::int64_t{dialogId}});
    return first ? first->id : -1;
}

std::vector<DBMessage> DialogsService::GetAllMessagesForRoom(int roomId) {
    return Messages(File()).Select("roomId = ?", {std::int64_t{roomId}});
}

std::vector<DBMessage> DialogsService::GetAllMessagesForDialog(int dialogId, int roomId, int iteration) {
    return Messages(File()).Select("dialogId = ? AND roomId = ? AND iterationId = ?",
                                   {std::int64_t{dialogId}, std::int64_t{roomId}, std::int64_t{iteration}});
}

// The comparison also lets in rows whose roomId is still the default -1.
std::vector<DBMessage> DialogsService::GetAllHistoryMessagesForDialog(int dialogId, int roomId) {
    return Messages(File()).Select("dialogId = ? AND roomId <= ?", {std::int64_t{dialogId}, std::int64_t{roomId}});
}

// At least, not exactly, so gaps are stepped over: with iterations 2 and messages only at 1 and 3,
// the one at 3 is found. Among several that fit, the lowest id wins, not the lowest iteration.
std::optional<DBMessage> DialogsService::GetNextMessage(int roomId, int iterations) {
    return Messages(File()).First("roomId = ? AND iterationId >= ?", {std::int64_t{roomId}, std::int64_t{iterations}});
}

// Rooms without messages are passed over. The lowest id decides here as well, so the ids have to
// rise with the rooms for this to be the nearest one.
std::optional<DBMessage> DialogsService::GetFirstMessageAfterRoom(int roomId) {
    return Messages(File()).First("roomId > ?", {std::int64_t{roomId}});
}

std::vector<DBVariantMessage> DialogsService::GetAnswersForMessageId(int id) {
    return Variants(File()).Select("messageId = ?", {std::int64_t{id}});
}

std::vector<DBMessagePattern> DialogsService::GetPatternsForMessageId(int id) {
    return Patterns(File()).Select("messageId = ?", {std::int64_t{id}});
}

void DialogsService::CreateDialogsTables() {
    Messages(File()).Create();
    Variants(File()).Create();
}
void DialogsService::CreatePatternsTable() { Patterns(File()).Create(); }

void DialogsService::DropDialogsTables() {
    Messages(File()).Drop();
    Variants(File()).Drop();
}

// All messages and answers are lost, while the patterns stay and go on pointing to the message ids
// they had.
void DialogsService::ResetDialogTables() {
    DropDialogsTables();
    CreateDialogsTables();
}

// Messages keep the ids they bring, because answers, patterns and nextMessageId refer to them.
void DialogsService::InsertMessages(const std::vector<DBMessage>& messages) {
    InsertAll(File(), Messages(File()), messages, storage::Table<DBMessage>::Id::Own);
}
void DialogsService::InsertVariants(const std::vector<DBVariantMessage>& variants) {
    InsertAll(File(), Variants(File()), variants, storage::Table<DBVariantMessage>::Id::Own);
}
// Unlike the other two, patterns go in with Id::New. They are looked up by messageId, and no query
// here asks for a pattern's own id.
void DialogsService::InsertPatterns(const std::vector<DBMessagePattern>& patterns) {
    InsertAll(File(), Patterns(File()), patterns, storage::Table<DBMessagePattern>::Id::New);
}

}  // namespace game

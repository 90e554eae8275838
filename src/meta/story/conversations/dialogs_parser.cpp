/*
 * Loads the rows of the conversation list from a JSON file in the content folder; a missing file
 * gives an empty list and a warning in the log.
 */
#include "meta/story/conversations/dialogs_parser.h"

#include "platform/files.h"
#include "platform/json_record.h"
#include "platform/log.h"

using meta::DialogModel;
using platform::JsonMember;

// ReadJson finds the fields by these keys, so they must match those in the content file.
template <>
constexpr auto platform::JsonMembers<DialogModel> =
    std::tuple{JsonMember{"id", &DialogModel::id}, JsonMember{"title", &DialogModel::title},
               JsonMember{"icon", &DialogModel::icon}};

std::vector<DialogModel> meta::DialogsParser::GetDialogsModels() const {
    std::vector<DialogModel> models;
    if (const auto text = platform::Files::Read(platform::Files::ContentFolder() / (name + ".json")))
        platform::ReadJson(*text, models);
    else
        platform::LogWarning("Can't find file while proccesing dialogs");
    return models;
}

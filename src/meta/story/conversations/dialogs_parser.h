#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/content_names.h"

namespace meta {

// A row in the list of conversations.
struct DialogModel {
    int id = 0;  // of the dialog
    std::string title;
    platform::PictureName icon;
};

// Reads such rows from a file of the content, by its place there without ".json".
class DialogsParser {
public:
    explicit DialogsParser(std::string resourceFileName) : name(std::move(resourceFileName)) {}
    std::vector<DialogModel> GetDialogsModels() const;  // none when there is no such file

private:
    std::string name;
};

}  // namespace meta

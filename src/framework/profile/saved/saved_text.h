#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "framework/profile/saved/saved_reader.h"

namespace framework {

// A record as JSON, and back. Defaults are written, too. What a text lacks is as in a new record, what the record
// doesn't know is skipped, and lists and maps are replaced. Where null stands for a member that can't be none, a list,
// a map or a text is empty, and a record is a new one.
template <typename Record>
std::string WriteSaved(const Record& record);

template <typename Record>
std::optional<Record> ReadSaved(std::string_view text);  // none for null; throws SavedError

}  // namespace framework

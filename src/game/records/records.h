#pragma once

#include <algorithm>
#include <list>
#include <utility>

namespace game {

// Records of the profile are found by one of their members. They stay where they are while others come and go.
template <typename Record>
using Records = std::list<Record>;

template <typename Record, typename Key>
const Record* FindRecord(const Records<Record>& records, Key Record::*member, const Key& key) {
    const auto found = std::ranges::find(records, key, member);
    return found == records.end() ? nullptr : &*found;
}

template <typename Record, typename Key>
Record* FindRecord(Records<Record>& records, Key Record::*member, const Key& key) {
    return const_cast<Record*>(FindRecord(std::as_const(records), member, key));
}

// A missing record is made with the key.
template <typename Record, typename Key>
Record& EnsureRecord(Records<Record>& records, Key Record::*member, const Key& key) {
    if (Record* found = FindRecord(records, member, key)) return *found;
    Record& made = records.emplace_back();
    made.*member = key;
    return made;
}

}  // namespace game

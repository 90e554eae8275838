#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

namespace framework {

template <typename Member>
struct StoredMember;
template <typename Record, typename Value>
struct StoredMember<Value Record::*> {
    using Of = Record;
    using Type = Value;
};

// A member of the saved profile under the name by which its store offers it. Calling it reads the member, assigning
// stores it and saves the profile: `store.Country = "de"`. An absent text reads as empty.
template <typename Store, auto member>
class StoredValue {
    using Record = typename StoredMember<decltype(member)>::Of;
    using Stored = typename StoredMember<decltype(member)>::Type;

public:
    using Value = std::conditional_t<std::same_as<Stored, std::optional<std::string>>, std::string, Stored>;

    explicit StoredValue(Store& itsStore) : store(itsStore) {}
    StoredValue(const StoredValue&) = delete;

    Value operator()() const {
        const Stored& stored = store.template Part<Record>().*member;
        if constexpr (std::same_as<Value, Stored>)
            return stored;
        else
            return stored.value_or("");
    }
    void operator=(Value value) const {
        store.template Part<Record>().*member = std::move(value);
        store.OnUserDataChanged();
    }

private:
    Store& store;
};

}  // namespace framework

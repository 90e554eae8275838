#pragma once

#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "framework/profile/records/base_profile.h"

namespace framework {

// Turns a saved profile of an older version into one of the latest. A version takes over every member that has kept its
// name and type; the rest is for the action that it is registered with.
class Migration {
public:
    using Profile = std::unique_ptr<BaseProfile>;
    using ProfileType = Profile (*)();  // makes a new one
    using MigrationAction = std::function<void(BaseProfile& from, BaseProfile& to)>;

    template <std::derived_from<BaseProfile> Version>
    static void RegisterType(int version, MigrationAction action = {}) {
        RegisterType(
            version, []() -> Profile { return std::make_unique<Version>(); }, std::move(action));
    }
    static ProfileType GetTypeForVersion(int version);  // none when nobody has registered it

    static Profile MigrateToLatest(Profile profile);
    static Profile MigrateTo(Profile profile, int version);  // throws for a version before its own
    static void Clear();

    static void StealMembersWithSameSignature(BaseProfile& from, BaseProfile& to);

private:
    struct Migrator {
        int VersionFrom, VersionTo;
        MigrationAction action;
    };
    using Migrators = std::vector<Migrator>;

    static void RegisterType(int version, ProfileType type, MigrationAction action);
    static Profile ApplyMigrator(Profile profile, const Migrator& migrator);
    static Migrators::const_iterator FirstFrom(int version);

    static inline std::map<int, ProfileType> versionToType;
    static inline Migrators migrators;
};

}  // namespace framework

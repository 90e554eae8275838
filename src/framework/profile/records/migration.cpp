/*
 * Carries a profile up through its versions, one step at a time. RegisterType fills a table of
 * factories and a list of steps, and the two MigrateTo methods walk that list from the profile's
 * own version. Versions must be registered in ascending order, because the walk follows the list
 * as it stands.
 */
#include "framework/profile/records/migration.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "framework/profile/records/member_places.h"

namespace framework {
namespace {

// First the members that can be taken as they are, then those whose record has got a new class.
void Steal(const std::vector<MemberPlace>& from, const std::vector<MemberPlace>& to) {
    std::vector<std::pair<const MemberPlace*, const MemberPlace*>> nested;
    for (const MemberPlace& source : from) {
        const auto target = std::ranges::find(to, source.name, &MemberPlace::name);
        if (target == to.end()) continue;
        if (target->type == source.type)
            target->take(target->place, source.place);
        else if (target->previous == source.record)
            nested.emplace_back(&source, &*target);
    }
    // The same rules apply one level down. An empty optional lists no inner members, so nothing is
    // copied for it.
    for (const auto& [source, target] : nested) Steal(source->inner(source->place), target->inner(target->place));
}

}  // namespace

void Migration::RegisterType(int version, ProfileType type, MigrationAction action) {
    versionToType[version] = type;
    migrators.push_back({version - 1, version, std::move(action)});
}

Migration::ProfileType Migration::GetTypeForVersion(int version) {
    const auto known = versionToType.find(version);
    return known == versionToType.end() ? nullptr : known->second;
}

void Migration::Clear() {
    versionToType.clear();
    migrators.clear();
}

Migration::Migrators::const_iterator Migration::FirstFrom(int version) {
    return std::ranges::find(std::as_const(migrators), version, &Migrator::VersionFrom);
}

Migration::Profile Migration::MigrateToLatest(Profile profile) {
    // When no step starts from its version, as with the latest, the profile comes back unchanged.
    for (auto next = FirstFrom(profile->Version); next != migrators.end(); ++next)
        profile = ApplyMigrator(std::move(profile), *next);
    return profile;
}

Migration::Profile Migration::MigrateTo(Profile profile, int version) {
    if (version < profile->Version)
        throw std::invalid_argument(
            fmt::format("a profile of version {} can't become one of version {}", profile->Version, version));
    const auto last = std::ranges::find(std::as_const(migrators), version, &Migrator::VersionTo);
    auto next = FirstFrom(profile->Version);
    if (last == migrators.end()) return profile;
    // From 3 to 5 this runs the steps 3 to 4 and 4 to 5. If the profile is at 5 already, next
    // stands behind last and nothing runs.
    for (; next <= last; ++next) profile = ApplyMigrator(std::move(profile), *next);
    return profile;
}

Migration::Profile Migration::ApplyMigrator(Profile profile, const Migrator& migrator) {
    Profile next = versionToType.at(migrator.VersionTo)();
    StealMembersWithSameSignature(*profile, *next);
    // Runs after the copying, so the action can replace what was taken over.
    if (migrator.action) migrator.action(*profile, *next);
    return next;
}

void Migration::StealMembersWithSameSignature(BaseProfile& from, BaseProfile& to) {
    std::vector<MemberPlace> members = from.Members();
    // Otherwise the old number would overwrite that of the new profile.
    std::erase_if(members, [](const MemberPlace& member) { return member.name == "Version"; });
    Steal(members, to.Members());
}

}  // namespace framework

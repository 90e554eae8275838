/*
 * Builds a blank piece record whose variant type and Kind both fit the requested kind.
 */
#include "engine/model/level_records.h"

namespace engine {
namespace {

template <typename... Records>
M3AnyElementModel MakeRecordOf(M3ElementKind kind, const std::variant<Records...>& plain) {
    M3AnyElementModel made = plain;
    // The fold stops at the first Owner equal to the kind; without one, the plain M3ElementModel
    // stays.
    static_cast<void>(((Records::Owner == kind && (made = Records(), true)) || ...));
    return made;
}

}  // namespace

M3AnyElementModel MakeElementModel(M3ElementKind kind) {
    M3AnyElementModel made = MakeRecordOf(kind, M3AnyElementModel());
    std::visit([kind](auto& record) { record.Kind = kind; }, made);
    return made;
}

}  // namespace engine

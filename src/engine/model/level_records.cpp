#include "engine/model/level_records.h"

namespace engine {
namespace {

template <typename Record>
M3AnyElementModel Make(M3ElementKind kind) {
    Record record;
    record.Kind = kind;
    return record;
}

}  // namespace

M3AnyElementModel MakeElementModel(M3ElementKind kind) {
    switch (kind) {
        case M3ElementKind::Heart:
            return Make<M3HeartsElementModel>(kind);
        case M3ElementKind::Cupcake:
            return Make<M3CupcakeElementModel>(kind);
        case M3ElementKind::Mold:
            return Make<M3MoldElementModel>(kind);
        case M3ElementKind::Spring:
            return Make<M3SpringElementModel>(kind);
        case M3ElementKind::Rocket:
            return Make<M3RocketElementModel>(kind);
        case M3ElementKind::MatchAroundWhole:
            return Make<M3MatchAroundWholeModel>(kind);
        case M3ElementKind::BonusMatchAround:
            return Make<M3BonusMatchAroundModel>(kind);
        default:
            return Make<M3ElementModel>(kind);
    }
}

}  // namespace engine

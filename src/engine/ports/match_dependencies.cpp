/*
 * Maps the board's settings between JSON keys and C++ fields, and loads them once for the whole
 * program. The tables build on each other from the inside out: motions, timings and effects go
 * into M3BoardConfig, which goes into MatchDependencies. Load reads the settings through these
 * tables, and Instance keeps the one copy that its callers share. The specialisations have to
 * stand before the code that uses them, so Load and Instance come last.
 */
#include <stdexcept>

#include "engine/ports/board_config.h"
#include "platform/shared_settings.h"

namespace platform {

using namespace engine;

// Tells the JSON code how to pick the type of a motion: the number under "kind" selects it, and
// Make supplies an object of that type with its default values.
template <>
struct JsonChoice<TweenFactory> {
    static constexpr std::string_view key = "kind";
    // The numbers are part of the file format. Kind 2 gives a ScalePivotBounceTween, for example,
    // so renumbering the cases would turn the motions in existing settings into others. A number
    // outside 0 to 3, such as 4 or -1, throws instead of falling back to some motion.
    static TweenFactory Make(int kind) {
        switch (kind) {
            case 0:
                return PunchMoveTween();
            case 1:
                return ScaleBounceTween();
            case 2:
                return ScalePivotBounceTween();
            case 3:
                return BombPushNormal();
            default:
                throw std::invalid_argument("a motion is of kind 0 to 3");
        }
    }
};

// Each entry pairs a key with a pointer to a field. Renaming a field without changing its entry
// fails to compile, but a changed key still compiles and no longer matches the settings that use
// the old one.
template <>
constexpr auto JsonMembers<PunchMoveTween> =
    std::tuple{JsonMember{"Duration", &PunchMoveTween::Duration}, JsonMember{"Multiplier", &PunchMoveTween::Multiplier},
               JsonMember{"Vibrato", &PunchMoveTween::Vibrato},   JsonMember{"Elasticity", &PunchMoveTween::Elasticity},
               JsonMember{"Easing", &PunchMoveTween::Easing},     JsonMember{"Direction", &PunchMoveTween::Direction}};

// Two keys, needToChangePos and moveEase, begin in lower case, unlike the rest; the settings have
// to spell them the same way.
template <>
constexpr auto JsonMembers<ScaleBounceData> =
    std::tuple{JsonMember{"Duration", &ScaleBounceData::Duration},
               JsonMember{"Scale", &ScaleBounceData::Scale},
               JsonMember{"Position", &ScaleBounceData::Position},
               JsonMember{"needToChangePos", &ScaleBounceData::needToChangePos},
               JsonMember{"moveEase", &ScaleBounceData::moveEase},
               JsonMember{"Delay", &ScaleBounceData::Delay}};

template <>
constexpr auto JsonMembers<ScaleBounceTween> = std::tuple{JsonMember{"Steps", &ScaleBounceTween::Steps}};

// Extends the table of ScaleBounceTween with PivotOffset, so Steps is not repeated here. The base
// table has to stay above this one.
template <>
constexpr auto JsonMembers<ScalePivotBounceTween> = JsonMembersWith<ScaleBounceTween>(JsonMember{
    "PivotOffset", &ScalePivotBounceTween::PivotOffset});

template <>
constexpr auto JsonMembers<BombPushNormal> =
    std::tuple{JsonMember{"Multiplier", &BombPushNormal::Multiplier}, JsonMember{"Duration", &BombPushNormal::Duration},
               JsonMember{"Easing", &BombPushNormal::Easing}};

template <>
constexpr auto JsonMembers<TweenFactoriesConfig> = std::tuple{
    JsonMember{"FallBounce", &TweenFactoriesConfig::FallBounce},
    JsonMember{"SlideLeftBounce", &TweenFactoriesConfig::SlideLeftBounce},
    JsonMember{"SlideRightBounce", &TweenFactoriesConfig::SlideRightBounce},
    JsonMember{"BlockerFallBounce", &TweenFactoriesConfig::BlockerFallBounce},
    JsonMember{"BlockerSlideLeftBounce", &TweenFactoriesConfig::BlockerSlideLeftBounce},
    JsonMember{"BlockerSlideRightBounce", &TweenFactoriesConfig::BlockerSlideRightBounce},
    JsonMember{"EvoBomb2Push", &TweenFactoriesConfig::EvoBomb2Push},
    JsonMember{"EvoBomb3Push", &TweenFactoriesConfig::EvoBomb3Push},
    JsonMember{"EvoBomb4Push", &TweenFactoriesConfig::EvoBomb4Push},
    JsonMember{"KitePush", &TweenFactoriesConfig::KitePush},
    JsonMember{"LinePush", &TweenFactoriesConfig::LinePush},
    JsonMember{"BonusSpawn", &TweenFactoriesConfig::BonusSpawn},
    JsonMember{"PreboosterSpawn", &TweenFactoriesConfig::PreboosterSpawn},
    JsonMember{"MarbleTurnHighlight", &TweenFactoriesConfig::MarbleTurnHighlight},
};

// A new field of M3BoardTimingsConfig needs an entry here too, or it keeps its default whatever
// the settings say. The key LightingActDelay has no second n, unlike LightningEffectDuration, and
// the settings must follow each spelling.
template <>
constexpr auto JsonMembers<M3BoardTimingsConfig> = std::tuple{
    JsonMember{"BonusMergeDuration", &M3BoardTimingsConfig::BonusMergeDuration},
    JsonMember{"MergeTargetDisplayDuration", &M3BoardTimingsConfig::MergeTargetDisplayDuration},
    JsonMember{"ElementsSuperMergeDuration", &M3BoardTimingsConfig::ElementsSuperMergeDuration},
    JsonMember{"ElementsMergeDuration", &M3BoardTimingsConfig::ElementsMergeDuration},
    JsonMember{"SpringActDelay", &M3BoardTimingsConfig::SpringActDelay},
    JsonMember{"LightingActDelay", &M3BoardTimingsConfig::LightingActDelay},
    JsonMember{"BombActDelay", &M3BoardTimingsConfig::BombActDelay},
    JsonMember{"KiteActDelay", &M3BoardTimingsConfig::KiteActDelay},
    JsonMember{"LightningEffectDuration", &M3BoardTimingsConfig::LightningEffectDuration},
    JsonMember{"FinalBlowBonusActivationDelay", &M3BoardTimingsConfig::FinalBlowBonusActivationDelay},
    JsonMember{"FinalBlowInBetweenDelay", &M3BoardTimingsConfig::FinalBlowInBetweenDelay},
    JsonMember{"DropSlowdown", &M3BoardTimingsConfig::DropSlowdown},
    JsonMember{"MinDropTime", &M3BoardTimingsConfig::MinDropTime},
    JsonMember{"DropTime", &M3BoardTimingsConfig::DropTime},
    JsonMember{"DropDelay", &M3BoardTimingsConfig::DropDelay},
    JsonMember{"JumpBeforeFallDuration", &M3BoardTimingsConfig::JumpBeforeFallDuration},
    JsonMember{"MatchInterval", &M3BoardTimingsConfig::MatchInterval},
    JsonMember{"MatchCellDelay", &M3BoardTimingsConfig::MatchCellDelay},
    JsonMember{"GravityEffectDelay", &M3BoardTimingsConfig::GravityEffectDelay},
    JsonMember{"ConveyorTeleportOutDelay", &M3BoardTimingsConfig::ConveyorTeleportOutDelay},
    JsonMember{"ConveyorDuration", &M3BoardTimingsConfig::ConveyorDuration},
    JsonMember{"ConveyorTeleportInDuration", &M3BoardTimingsConfig::ConveyorTeleportInDuration},
    JsonMember{"ConveyorTeleportOutAddPos", &M3BoardTimingsConfig::ConveyorTeleportOutAddPos},
    JsonMember{"ConveyorElementMoveEase", &M3BoardTimingsConfig::ConveyorElementMoveEase},
};

// Describes one value in the Effects map. The effect's name is the key of that map, the one
// GetEffect searches for, and so is not a member here.
template <>
constexpr auto JsonMembers<EffectInfo> = std::tuple{JsonMember{"EffectView", &EffectInfo::EffectView},
                                                    JsonMember{"FlowDuration", &EffectInfo::FlowDuration}};

// CellSize can be set from the settings and may then differ from CellPitch, which
// M3BoardConfig::Fault reports. AllowedColors has no entry, so this table leaves it as it is by
// default: empty, which allows all colours.
template <>
constexpr auto JsonMembers<M3BoardConfig> = std::tuple{
    JsonMember{"SortingOrder", &M3BoardConfig::SortingOrder},
    JsonMember{"CellSize", &M3BoardConfig::CellSize},
    JsonMember{"SpawnerHeight", &M3BoardConfig::SpawnerHeight},
    JsonMember{"Timings", &M3BoardConfig::Timings},
    JsonMember{"Effects", &M3BoardConfig::Effects},
    JsonMember{"TweenFactories", &M3BoardConfig::TweenFactories},
    JsonMember{"FinalBlowStrategy", &M3BoardConfig::FinalBlowStrategy},
    JsonMember{"FirefliesStrategy", &M3BoardConfig::FirefliesStrategy},
    JsonMember{"FinalBlowBonusCount", &M3BoardConfig::FinalBlowBonusCount},
    JsonMember{"AutoGravityOrder", &M3BoardConfig::AutoGravityOrder},
};

// UI and Manager are left out because they point to live objects, which a settings file can't
// hold. They stay null after loading until other code sets them.
template <>
constexpr auto JsonMembers<MatchDependencies> = std::tuple{
    JsonMember{"DefaultMaxRows", &MatchDependencies::DefaultMaxRows},
    JsonMember{"DefaultMaxColumns", &MatchDependencies::DefaultMaxColumns},
    JsonMember{"MatchSceneName", &MatchDependencies::MatchSceneName},
    JsonMember{"BoardConfig", &MatchDependencies::BoardConfig},
};

}  // namespace platform

namespace engine {

// Returns a separate object by value, so changing it has no effect on the one that Instance
// returns.
MatchDependencies MatchDependencies::Load() {
    return platform::ShippedSettings<MatchDependencies, "match_dependencies">();
}

// The first call loads the settings and later calls return the same object, so a UI or Manager set
// through it is seen by all who use Instance. If Load throws, the static stays uninitialised and
// the next call tries again.
MatchDependencies& MatchDependencies::Instance() {
    static MatchDependencies instance = Load();
    return instance;
}

}  // namespace engine

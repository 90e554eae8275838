#pragma once

#include <string>
#include <vector>

#include "engine/model/field.h"
#include "engine/ports/tween_factories.h"
#include "platform/content_names.h"
#include "platform/ease.h"
#include "platform/ordered_map.h"
#include "platform/vector2.h"

namespace engine {

enum class ElementsSortingOrder { TopDown = 0, DownToTop = 1 };
enum class FinalBlowStrategyType { UseLevelLimits = 0, UseConstant = 1 };
enum class FirefliesStrategyType { None = 0, MatchSpawn = 1, FinalBlow = 2, All = 3 };  // flags

// How long things on the board take, in seconds.
struct M3BoardTimingsConfig {
    double BonusMergeDuration = 0.3;
    double MergeTargetDisplayDuration = 0.35;
    double ElementsSuperMergeDuration = 0.4;
    double ElementsMergeDuration = 0.4;
    double SpringActDelay = 0;
    double LightingActDelay = 0;
    double BombActDelay = 0;
    double KiteActDelay = 0;
    double LightningEffectDuration = 1;
    double FinalBlowBonusActivationDelay = 0.1;
    double FinalBlowInBetweenDelay = 0.1;
    double DropSlowdown = 0.88;  // each further step of a fall takes this part of the one before
    double MinDropTime = 0.07;
    double DropTime = 0.144;
    double DropDelay = 0;
    double JumpBeforeFallDuration = 0.09;
    double MatchInterval = 0.1;
    double MatchCellDelay = 0.1;
    double GravityEffectDelay = 6;
    double ConveyorTeleportOutDelay = 1;
    double ConveyorDuration = 1;
    double ConveyorTeleportInDuration = 1;
    double ConveyorTeleportOutAddPos = 1;  // a distance
    platform::Ease ConveyorElementMoveEase = platform::Ease::OutQuart;

    double GetBonusActivationDelay(M3ElementKind kind) const;
};

// The template of an effect, and how long the turn reckons with it.
struct EffectInfo {
    platform::TemplateName EffectView;
    double FlowDuration = 0;
};

struct M3BoardConfig {
    ElementsSortingOrder SortingOrder = ElementsSortingOrder::TopDown;
    platform::Vector2 CellSize{CellPitch, CellPitch};
    double SpawnerHeight = 0.86;  // the strip kept outside a board edge where a spawner has a spawnerLevel of 1 to 3
    M3BoardTimingsConfig Timings;
    platform::OrderedMap<std::string, EffectInfo> Effects;
    TweenFactoriesConfig TweenFactories;
    std::vector<M3Color> AllowedColors;  // a level with others is reported in the log; empty allows all
    FinalBlowStrategyType FinalBlowStrategy = FinalBlowStrategyType::UseLevelLimits;
    FirefliesStrategyType FirefliesStrategy = FirefliesStrategyType::All;
    int FinalBlowBonusCount = 0;
    bool AutoGravityOrder = false;

    std::string Fault() const;
    EffectInfo GetEffect(const std::string& name) const;  // without view and time when Effects doesn't have it
};

class MatchUIBase;
class MatchManagerBase;

// Where the match scene's UI and manager, and the configuration of its board, are found.
struct MatchDependencies {
    static MatchDependencies& Instance();
    static MatchDependencies Load();  // as content/settings/match_dependencies.json has it

    MatchUIBase* UI = nullptr;
    MatchManagerBase* Manager = nullptr;
    int DefaultMaxRows = 8;
    int DefaultMaxColumns = 8;
    platform::TemplateName MatchSceneName = "MatchGame"_template;
    M3BoardConfig BoardConfig;
};

// Whether the match scene runs for the game or for the level editor.
struct MatchSettings {
    static MatchSettings& Instance();

    bool IsGame = true;
};

}  // namespace engine

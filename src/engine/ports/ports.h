#pragma once

#include "engine/ports/input_markers.h"

namespace engine {

class BoardCamera;
class CameraShakerBase;
class GameWindows;
class MatchAnalytics;
class MatchConfigBase;
class MatchInputBase;
class MatchKeys;
class MatchManagerBase;
class MatchTutorialsBase;
class MatchUIBase;
class MatchVisualizerBase;
class PlayerProgress;
class SoundManagerBase;

// The world around the board: its host and the things of the match scene.
struct Ports {
    MatchManagerBase& manager;
    MatchUIBase& ui;
    MatchInputBase& matchInput;
    MatchConfigBase& config;
    SoundManagerBase& soundManager;
    CameraShakerBase& cameraShaker;
    MatchVisualizerBase& visualizer;
    MatchTutorialsBase& tutorials;
    PlayerProgress& progress;
    MatchAnalytics& analytics;
    GameWindows& windows;
    MatchKeys& keys;
    BoardCamera& camera;
    platform::Object& match3Container;        // root of the board's views, active while a level is open
    platform::Object& match3ContainerOffset;  // its child, which carries the fitted scale and place
    InputMarkers inputMarkers;
    platform::Component& routines;  // runs the routines of the board, and ends them with the engine
};

}  // namespace engine

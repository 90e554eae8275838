#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace content_build {

struct Note {
    std::string instrument;
    double at = 0;      // seconds
    double length = 0;  // seconds, for what is held or swept
    double pitch = 0;   // hertz
    double glideTo = 0;
    double level = 1;
    double pan = 0;  // -1 left, 1 right
};

// What a recipe says, worked out to single notes.
struct Score {
    std::vector<Note> notes;
    double loop = 0;        // seconds after which it begins again; 0 plays once
    double room = 0.1;      // how much of the walls is heard
    double loudness = -18;  // decibels
    bool stereo = false;
};

Score ReadScore(const std::filesystem::path& recipe);

}  // namespace content_build

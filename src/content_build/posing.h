#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace content_build {

struct PosedDrawing {
    std::string name;
    std::string svg;
};

// Sheets that show a drawing moved by a set of clips, picture after picture. Their recipes stand in poses.json beside
// the drawings:
//   [{"set": "marble", "part": "Scale/Marble", "fps": 5, "clips": {"unnamed_idle": "_idle"},
//     "sheets": {"pig": {"": "marble_pig"}}}]
// The set of clips gives the movement of one part. A sheet has every clip once for each ending of its name; beside the
// ending stands the drawing that is moved. Writes the sheets into a folder, and answers the drawings that they need.
std::vector<PosedDrawing> PoseSheets(const std::filesystem::path& drawings, const std::filesystem::path& clips,
                                     const std::filesystem::path& folder);

}  // namespace content_build

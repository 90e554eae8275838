#include "content_build/posing.h"

#include <fmt/core.h>

#include <cmath>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>

#include "content_build/source_files.h"
#include "platform/stage/curve.h"

namespace content_build {
namespace {

namespace fs = std::filesystem;
using nlohmann::ordered_json;

std::string ReadText(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("Cannot read " + file.string());
    std::ostringstream text;
    text << in.rdbuf();
    return text.str();
}

// How the moved part lies at a moment, as a drawing says it: 100 units to a board unit, y downwards.
std::string TransformAt(const ordered_json& track, double time, bool isStraight) {
    const auto value = [&](const char* property, double rest) {
        if (!track.contains(property)) return rest;
        std::vector<stage::Curve::Key> keys;
        for (const auto& key : track[property]) keys.push_back({key.at(0), key.at(1)});
        return stage::Curve(std::move(keys), isStraight).At(time);
    };
    const double both = value("scale", 1);
    return fmt::format("translate({:.1f} {:.1f}) rotate({:.1f}) scale({:.3f} {:.3f})", value("x", 0) * 100,
                       value("y", 0) * -100, -value("angle", 0), value("scaleX", both), value("scaleY", both));
}

// The drawing with room to move in.
std::string Posed(const std::string& drawing, const std::string& transform) {
    constexpr double Room = 1.3;
    const std::size_t root = drawing.find("<svg"), inside = drawing.find('>', root) + 1, end = drawing.rfind("</svg>");
    const std::size_t box = drawing.find("viewBox=\"", root);
    if (root == std::string::npos || end == std::string::npos || box > inside)
        throw std::runtime_error("it can't be posed");
    double left = 0, top = 0, width = 0, height = 0;
    std::istringstream(drawing.substr(box + 9)) >> left >> top >> width >> height;
    const double wide = std::ceil(width * Room / 2) * 2, high = std::ceil(height * Room / 2) * 2;
    return fmt::format(
        "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"{0}\" height=\"{1}\" viewBox=\"{2} {3} {0} {1}\">"
        "<g transform=\"{4}\">{5}</g></svg>\n",
        wide, high, left - (wide - width) / 2, top - (high - height) / 2, transform,
        drawing.substr(inside, end - inside));
}

// Poses a drawing, each way to lie only once.
class Model {
public:
    Model(std::string itsName, const fs::path& file) : name(std::move(itsName)), drawing(ReadText(file)) {}

    std::string Pose(const std::string& transform, std::vector<PosedDrawing>& posed) {
        const auto [known, isNew] = poses.try_emplace(transform, fmt::format("{}_pose_{}", name, poses.size()));
        if (isNew) posed.push_back({known->second, Posed(drawing, transform)});
        return known->second;
    }

private:
    std::string name;
    std::string drawing;
    std::map<std::string, std::string> poses;  // their names, by transform
};

std::map<std::string, fs::path> DrawingsByName(const fs::path& drawings) {
    std::map<std::string, fs::path> files;
    for (const fs::path& file : FilesBelow(drawings, ".svg")) files[file.stem()] = file;
    return files;
}

}  // namespace

std::vector<PosedDrawing> PoseSheets(const fs::path& drawings, const fs::path& clips, const fs::path& sheets) {
    fs::remove_all(sheets);
    fs::create_directories(sheets);
    std::vector<PosedDrawing> posed;
    if (!fs::exists(drawings / "poses.json")) return posed;
    const std::map<std::string, fs::path> files = DrawingsByName(drawings);
    std::map<std::string, Model> models;
    std::map<std::string, ordered_json> made;
    const ordered_json recipes = ordered_json::parse(ReadText(drawings / "poses.json"));
    for (const ordered_json& recipe : recipes) {
        const ordered_json set = ordered_json::parse(ReadText(clips / (recipe.at("set").get<std::string>() + ".json")));
        const double fps = recipe.at("fps");
        for (const auto& [sheetName, endings] : recipe.at("sheets").items()) {
            ordered_json& sheet = made[sheetName];
            for (const auto& [clipName, source] : recipe.at("clips").items()) {
                const ordered_json& clip = set.at(source.get<std::string>());
                const ordered_json& track = clip.at("tracks").at(recipe.at("part").get<std::string>());
                const int count = std::max(1, static_cast<int>(std::lround(clip.at("length").get<double>() * fps)));
                for (const auto& [ending, drawn] : endings.items()) {
                    const std::string name = drawn;
                    Model& model = models.try_emplace(name, name, files.at(name)).first->second;
                    ordered_json frames = ordered_json::array();
                    for (int frame = 0; frame < count; ++frame)
                        frames.push_back(
                            model.Pose(TransformAt(track, (frame + 0.5) / fps, clip.value("straight", false)), posed));
                    sheet[clipName + ending] = {
                        {"frames", frames}, {"fps", fps}, {"loops", clip.value("wrap", "once") == "loop"}};
                }
            }
        }
    }
    for (const auto& [name, sheet] : made) WriteText(sheets / (name + ".json"), sheet.dump(1));
    return posed;
}

}  // namespace content_build

/*
 * Turns the recipes of poses.json into sheets of frames, where each frame names a drawing that
 * lies as a clip moves it at that moment. PoseSheets reads the recipes and one Sheets object
 * follows them in turn: it looks up the clip and the Model of the drawing, samples the clip's
 * track at even times and lets the Model pose the drawing by the resulting transform. Models and
 * sheets outlive a single recipe, so equal poses are shared among them. No sheet is written before
 * every recipe has been followed, and the posed drawings go back to the caller unwritten.
 */
#include "content_build/posing.h"

#include <fmt/core.h>

#include <array>
#include <cmath>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "content_build/drawing.h"
#include "content_build/source_files.h"
#include "platform/json_record.h"
#include "platform/json_text.h"
#include "platform/known_words.h"
#include "platform/parse_json.h"
#include "platform/stage/content_files.h"
#include "platform/stage/curve.h"

namespace content_build {
namespace {

using Names = platform::OrderedMap<std::string, std::string>;

// A recipe of poses.json: sheets, whose drawings are posed as one part moves in the clips of a set.
struct PosedSheets {
    std::string set;
    std::string part;
    double fps = 0;
    Names clips;                                      // of the set, by their names in the sheets
    platform::OrderedMap<std::string, Names> sheets;  // drawings by the ending of their clips' names
};

}  // namespace
}  // namespace content_build

using content_build::PosedSheets;
using platform::JsonMember;
using platform::JsonNeed;

// Stands outside content_build because a template can only be specialized in a namespace that
// encloses its own, and above PoseSheets because ReadJson needs it there.
template <>
constexpr auto platform::JsonMembers<PosedSheets> =
    std::tuple{JsonMember{"set", &PosedSheets::set, JsonNeed::Required},
               JsonMember{"part", &PosedSheets::part, JsonNeed::Required},
               JsonMember{"fps", &PosedSheets::fps, JsonNeed::Required},
               JsonMember{"clips", &PosedSheets::clips, JsonNeed::Required},
               JsonMember{"sheets", &PosedSheets::sheets, JsonNeed::Required}};

namespace content_build {
namespace {

namespace fs = std::filesystem;
using nlohmann::ordered_json;

// How the moved part lies at a moment, as a drawing says it: 100 units to a board unit, y downwards.
std::string TransformAt(const ordered_json& track, double time, bool isStraight) {
    // A property without keys in the track stays at its rest value for the whole clip. Otherwise
    // its [time, number] pairs become a curve that is asked for this one moment.
    const auto value = [&](const char* property, double rest) {
        if (!track.contains(property)) return rest;
        std::vector<stage::Curve::Key> keys;
        for (const auto& [at, number] : stage::ValueOf<std::vector<std::array<double, 2>>>(track, property))
            keys.push_back({at, number});
        return stage::Curve(std::move(keys), isStraight).At(time);
    };
    // "scale" is what "scaleX" and "scaleY" fall back to, each for itself: a scale of 2 with a
    // scaleX of 0.5 gives scale(0.500 2.000).
    const double both = value("scale", 1);
    // Clips count y upwards and turn the other way round, hence the two minus signs: x 0.25, y 0.5
    // and angle 30 become translate(25.0 -50.0) rotate(-30.0). The rounding matters too, since
    // Model compares these texts: poses that differ by less than it shows share one drawing.
    return fmt::format("translate({:.1f} {:.1f}) rotate({:.1f}) scale({:.3f} {:.3f})", value("x", 0) * 100,
                       value("y", 0) * -100, -value("angle", 0), value("scaleX", both), value("scaleY", both));
}

// The answer refers into "all", so the caller has to keep that alive while using it. An unknown
// name is refused together with a hint made from the known ones.
const ordered_json& Named(const ordered_json& all, const std::string& name, std::string_view kind) {
    const auto found = all.find(name);
    if (found != all.end()) return *found;
    std::vector<std::string_view> names;
    for (const auto& [known, value] : all.items()) names.push_back(known);
    throw std::runtime_error(fmt::format("there is no {} {}{}", kind, name, platform::InPlaceOf(name, names)));
}

// The drawing with room to move in.
std::string Posed(const std::string& drawing, const std::string& transform) {
    constexpr double Room = 1.3;
    const std::size_t inside = drawing.find('>', drawing.find("<svg")) + 1, end = drawing.rfind("</svg>");
    const std::vector<double> box = RootNumbers(drawing, "viewBox");
    // The transform turns and scales about the point 0 0, so the drawing's view box must be laid
    // around its pivot. A box that starts at 0 0 has its pivot in the corner and counts as having
    // none.
    if (box.size() != 4 || (box[0] == 0 && box[1] == 0)) throw std::runtime_error("only what has a pivot can be posed");
    const double left = box[0], top = box[1], width = box[2], height = box[3];
    // Rounded up to even numbers, so that the room added is split evenly around the old box: a
    // view box of -25 -25 50 50 grows to 66 by 66 and starts at -33 -33.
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
        // The number is the count of poses known so far, which makes names unique within a
        // drawing: marble_pig_pose_0, then marble_pig_pose_1. Only a transform not seen before
        // adds a drawing; a repeated one answers the earlier name.
        const auto [known, isNew] = poses.try_emplace(transform, fmt::format("{}_pose_{}", name, poses.size()));
        if (isNew) posed.push_back({known->second, Posed(drawing, transform)});
        return known->second;
    }

private:
    std::string name;
    std::string drawing;
    std::map<std::string, std::string> poses;  // their names, by transform
};

class Sheets {
public:
    Sheets(const fs::path& drawings, fs::path clipsFolder) : clips(std::move(clipsFolder)) {
        // Drawings are known by their bare names, whatever subfolder they lie in.
        for (const fs::path& file : FilesBelow(drawings, ".svg")) files[file.stem()] = file;
    }

    void Follow(const PosedSheets& recipe) {
        const fs::path file = clips / (recipe.set + ".json");
        if (!fs::exists(file)) throw std::runtime_error("there is no set of clips " + recipe.set);
        if (recipe.fps <= 0) throw std::runtime_error(recipe.set + ": \"fps\" must be more than 0");
        const ordered_json set = ReadClips(file);
        // Makes every combination of sheet, clip and ending. A clip "idle" with the ending "_sad"
        // is entered as "idle_sad", and recipes that name the same sheet add to the same one. A
        // failure is reported with the sheet and the entry at which it happened.
        for (const auto& [sheet, endings] : recipe.sheets)
            for (const auto& [name, source] : recipe.clips)
                for (const auto& [ending, drawing] : endings) try {
                        made[sheet][name + ending] = Pose(ModelOf(drawing), Named(set, source, "clip in " + recipe.set),
                                                          recipe.part, recipe.fps);
                    } catch (const std::exception& error) {
                        throw std::runtime_error(fmt::format("{}: {}{}: {}", sheet, name, ending, error.what()));
                    }
    }
    void Write(const fs::path& folder) const {
        for (const auto& [name, sheet] : made) WriteText(folder / (name + ".json"), platform::TextOfJson(sheet, 1));
    }

    std::vector<PosedDrawing> posed;

private:
    static ordered_json ReadClips(const fs::path& file) try {
        return platform::ParseOwnJson(ReadText(file));
    } catch (const platform::JsonError& error) {
        throw std::runtime_error(fmt::format("clips/{}: {}", file.filename().string(), error.what()));
    }
    Model& ModelOf(const std::string& drawing) {
        const auto file = files.find(drawing);
        if (file == files.end()) {
            std::vector<std::string_view> names;
            for (const auto& [name, known] : files) names.push_back(name);
            throw std::runtime_error("there is no drawing " + drawing + platform::InPlaceOf(drawing, names));
        }
        // Makes the Model at the first request and finds it again later, so its file is read once
        // and its numbering runs on through all recipes. References into a std::map stay valid as
        // it grows.
        return models.try_emplace(drawing, drawing, file->second).first->second;
    }
    ordered_json Pose(Model& model, const ordered_json& clip, const std::string& part, double fps) {
        const auto tracks = stage::ValueOf<ordered_json>(clip, "tracks");
        const ordered_json& track = Named(tracks, part, "movement of");
        // Even a clip of length 0 gets one frame. A length of 1.5 seconds at 5 frames a second is
        // 7.5, which rounds to 8.
        const int count = std::max(1, static_cast<int>(std::lround(stage::ValueOf<double>(clip, "length") * fps)));
        ordered_json frames = ordered_json::array();
        for (int frame = 0; frame < count; ++frame) {
            // Each frame shows the middle of its span, not the start: at 5 frames a second the
            // moments are 0.1, 0.3, 0.5 and so on.
            const double middle = (frame + 0.5) / fps;
            frames.push_back(model.Pose(TransformAt(track, middle, stage::ValueOf(clip, "straight", false)), posed));
        }
        return {
            {"frames", frames}, {"fps", fps}, {"loops", stage::ValueOf<std::string>(clip, "wrap", "once") == "loop"}};
    }

    fs::path clips;
    std::map<std::string, fs::path> files;  // of the drawings, by name
    std::map<std::string, Model> models;
    std::map<std::string, ordered_json> made;
};

}  // namespace

std::vector<PosedDrawing> PoseSheets(const fs::path& drawings, const fs::path& clips, const fs::path& folder) {
    // Emptied first, so that sheets of recipes that are gone don't linger. Without a poses.json
    // the folder stays empty, and after a failed recipe too.
    fs::remove_all(folder);
    fs::create_directories(folder);
    const fs::path recipes = drawings / "poses.json";
    if (!fs::exists(recipes)) return {};
    Sheets sheets(drawings, clips);
    try {
        const platform::StrictReading strict;
        std::vector<PosedSheets> all;
        platform::ReadJson(ReadText(recipes), all);
        for (const PosedSheets& recipe : all) sheets.Follow(recipe);
    } catch (const std::exception& error) {
        throw std::runtime_error("art/poses.json: " + std::string(error.what()));
    }
    sheets.Write(folder);
    return std::move(sheets.posed);
}

}  // namespace content_build

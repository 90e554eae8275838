/*
 * Turns content files into named sheets of sprite clips and keeps them for as long as the program
 * runs. Load reads each file into clips through ReadClip and stores them with Add; the lookups
 * then hand out pointers into that store. Sprites are looked up while a clip is read, so they have
 * to be loaded before the sheets.
 */
#include "platform/stage/sheet.h"

#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/stage/content_files.h"

namespace stage {
namespace {

std::map<std::string, Sheet, std::less<>> sheets;
// Moving a vector keeps its buffer, so a SheetClip pointer got before a reload stays valid here.
std::vector<std::vector<SheetClip>> replaced;  // kept for those that still play them
MissingNames missing("sheet");

SheetClip ReadClip(const std::string& name, const nlohmann::ordered_json& entry) {
    const platform::LogPlace place(name);
    AllowOnly({"frames", "fps", "loops"}, entry);
    SheetClip clip{name, {}, ValueOf(entry, "fps", 30.0), ValueOf(entry, "loops", false)};
    // One entry can stand for several frames, and an unknown picture still takes its place as a
    // null frame.
    for (const auto& frame : ValueOf<std::vector<std::string>>(entry, "frames"))
        for (const std::string& picture : platform::AllNumbered(frame)) clip.frames.push_back(Sprites::Find(picture));
    if (clip.frames.empty()) throw std::runtime_error("\"frames\" names no picture");
    // Length divides by this.
    if (clip.framesPerSecond <= 0) throw std::runtime_error("\"fps\" must be more than 0");
    return clip;
}

}  // namespace

void Sheet::Load(const std::filesystem::path& folder) {
    ForEachContentFile(folder, [](const std::string& name, const nlohmann::ordered_json& content) {
        std::vector<SheetClip> clips;
        ForEachEntry(content, [&](const auto& clip, const auto& entry) { clips.push_back(ReadClip(clip, entry)); });
        Add(name, std::move(clips));
    });
}

const Sheet* Sheet::Find(std::string_view name) {
    if (auto found = sheets.find(name); found != sheets.end()) return &found->second;
    missing.Warn(name);
    return nullptr;
}

bool Sheet::Has(std::string_view name) { return sheets.contains(name); }

bool Sheet::HasClip(std::string_view name) {
    return std::ranges::any_of(sheets, [name](const auto& entry) { return entry.second.Clip(name) != nullptr; });
}

const Sheet& Sheet::Add(std::string name, std::vector<SheetClip> itsClips) {
    // A map doesn't move its elements, so Sheet pointers from Find outlive later additions and see
    // the new clips.
    Sheet& sheet = sheets[std::move(name)];
    if (!sheet.clips.empty()) replaced.push_back(std::move(sheet.clips));
    sheet.clips = std::move(itsClips);
    return sheet;
}

const SheetClip* Sheet::Clip(std::string_view name) const {
    auto found = std::find_if(clips.begin(), clips.end(), [&](const SheetClip& clip) { return clip.name == name; });
    return found == clips.end() ? nullptr : &*found;
}

}  // namespace stage

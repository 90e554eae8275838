#include "platform/stage/clip.h"

#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "platform/log.h"
#include "platform/stage/content_files.h"

namespace stage {
namespace {

using Json = nlohmann::ordered_json;

std::map<std::string, ClipSet, std::less<>> sets;
std::vector<std::vector<Clip>> replaced;  // what plays them goes on
MissingNames missing("clips");

constexpr std::pair<const char*, ClipProperty> Properties[]{
    {"x", ClipProperty::X},           {"y", ClipProperty::Y},           {"angle", ClipProperty::Angle},
    {"scaleX", ClipProperty::ScaleX}, {"scaleY", ClipProperty::ScaleY}, {"red", ClipProperty::Red},
    {"green", ClipProperty::Green},   {"blue", ClipProperty::Blue},     {"alpha", ClipProperty::Alpha},
    {"sprite", ClipProperty::Sprite}, {"active", ClipProperty::Active}};

constexpr std::pair<const char*, ClipWrap> Wraps[]{
    {"once", ClipWrap::Once}, {"loop", ClipWrap::Loop}, {"hold", ClipWrap::Hold}};

template <typename Table>
auto Named(const Table& table, const std::string& name) {
    for (const auto& [known, value] : table)
        if (name == known) return value;
    throw std::runtime_error("there is no " + name);
}

Curve ReadCurve(const Json& keys, bool isStraight) {
    std::vector<Curve::Key> read;
    for (const auto& key : keys) {
        read.push_back({key.at(0), key.at(1)});
        if (read.size() > 1 && read.back().time <= read[read.size() - 2].time)
            throw std::runtime_error("the times of a track must rise");
    }
    return {std::move(read), isStraight};
}

void ReadTrack(const std::string& path, const std::string& property, const Json& keys, bool isStraight, Clip& clip) {
    if (property == "scale") {
        ReadTrack(path, "scaleX", keys, isStraight, clip);
        return ReadTrack(path, "scaleY", keys, isStraight, clip);
    }
    ClipTrack track{path, Named(Properties, property), {}, {}};
    if (track.property == ClipProperty::Sprite)
        for (const auto& key : keys)
            track.sprites.emplace_back(key.at(0).get<double>(), Sprites::Find(key.at(1).get<std::string>()));
    else
        track.curve = ReadCurve(keys, isStraight);
    clip.tracks.push_back(std::move(track));
}

Clip ReadClip(const std::string& name, const Json& entry) {
    const platform::LogPlace place(name);
    AllowOnly({"length", "wrap", "next", "straight", "tracks", "markers"}, entry, name);
    Clip clip{name, entry.at("length"), Named(Wraps, entry.value("wrap", "once")), {}, {}, entry.value("next", "")};
    if (clip.length <= 0) throw std::runtime_error(name + " has no length");
    for (const auto& [path, properties] : entry.at("tracks").items())
        for (const auto& [property, keys] : properties.items())
            ReadTrack(path, property, keys, entry.value("straight", false), clip);
    for (const auto& marker : entry.value("markers", Json::array()))
        clip.markers.push_back({marker.at(0), marker.at(1)});
    std::stable_sort(clip.markers.begin(), clip.markers.end(), [](auto& a, auto& b) { return a.time < b.time; });
    return clip;
}

}  // namespace

void ClipSet::Load(const std::filesystem::path& folder) {
    ForEachContentFile(folder, [](const std::string& name, const Json& content) {
        std::vector<Clip> clips;
        for (const auto& [clipName, entry] : content.items()) clips.push_back(ReadClip(clipName, entry));
        for (const Clip& clip : clips)
            if (!clip.next.empty() && !content.contains(clip.next))
                throw std::runtime_error(clip.name + " goes on with " + clip.next + ", which isn't there");
        Add(name, std::move(clips));
    });
}

const ClipSet* ClipSet::Find(std::string_view name) {
    if (auto found = sets.find(name); found != sets.end()) return &found->second;
    missing.Warn(name);
    return nullptr;
}

bool ClipSet::Has(std::string_view name) { return sets.contains(name); }

bool ClipSet::HasClip(std::string_view name) {
    return std::ranges::any_of(sets, [name](const auto& entry) { return entry.second.Get(name) != nullptr; });
}

const ClipSet& ClipSet::Add(std::string name, std::vector<Clip> itsClips) {
    ClipSet& set = sets[std::move(name)];
    if (!set.clips.empty()) replaced.push_back(std::move(set.clips));
    set.clips = std::move(itsClips);
    return set;
}

const Clip* ClipSet::Get(std::string_view clipName) const {
    auto found = std::find_if(clips.begin(), clips.end(), [&](const Clip& clip) { return clip.name == clipName; });
    return found == clips.end() ? nullptr : &*found;
}

}  // namespace stage

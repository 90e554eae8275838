/*
 * Turns JSON files into sets of clips and keeps them in one map by name. ClipSet::Load reads a
 * file's entries through ReadClip, which builds the tracks and markers, checks their times and
 * throws on what it can't read; ForEachContentFile catches that, so a file with one bad clip adds
 * no set at all. Add puts a finished set into the map and moves the clips of an earlier set of
 * that name to replaced. Pointers from Find and Get therefore stay valid across a later Add.
 */
#include "platform/stage/clip.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "platform/known_words.h"
#include "platform/log.h"
#include "platform/stage/content_files.h"

namespace stage {
namespace {

using Json = nlohmann::ordered_json;

// Nodes of a map stay in place, so the ClipSet that Find returns outlives later additions.
std::map<std::string, ClipSet, std::less<>> sets;
std::vector<std::vector<Clip>> replaced;  // kept for those that still play them
MissingNames missing("clips");

constexpr std::pair<const char*, ClipProperty> Properties[]{
    {"x", ClipProperty::X},           {"y", ClipProperty::Y},           {"angle", ClipProperty::Angle},
    {"scaleX", ClipProperty::ScaleX}, {"scaleY", ClipProperty::ScaleY}, {"red", ClipProperty::Red},
    {"green", ClipProperty::Green},   {"blue", ClipProperty::Blue},     {"alpha", ClipProperty::Alpha},
    {"sprite", ClipProperty::Sprite}, {"active", ClipProperty::Active}};

constexpr std::pair<const char*, ClipWrap> Wraps[]{
    {"once", ClipWrap::Once}, {"loop", ClipWrap::Loop}, {"hold", ClipWrap::Hold}};

// Looks a word up in a table of pairs; the names passed on the way serve only for the message when
// none fits.
template <typename Table>
auto Named(const Table& table, const std::string& name) {
    std::vector<std::string_view> names;
    for (const auto& [known, value] : table) {
        if (name == known) return value;
        names.push_back(known);
    }
    throw std::runtime_error("there is no " + name + platform::InPlaceOf(name, names));
}

Curve ReadCurve(const std::vector<std::array<double, 2>>& keys, bool isStraight) {
    std::vector<Curve::Key> read;
    for (const auto& [time, value] : keys) {
        read.push_back({time, value});
        // Equal times are refused too: keys at 0, 0.6 and 0.6 throw at the third.
        if (read.size() > 1 && read.back().time <= read[read.size() - 2].time)
            throw std::runtime_error("the times of a track must rise");
    }
    return {std::move(read), isStraight};
}

void ReadTrack(const std::string& path, const Json& properties, const std::string& property, bool isStraight,
               Clip& clip) {
    const auto add = [&](ClipProperty moved) {
        ClipTrack track{path, moved, {}, {}};
        if (moved == ClipProperty::Sprite)
            for (const auto& [time, sprite] :
                 ValueOf<std::vector<std::pair<double, std::string>>>(properties, property.c_str()))
                track.sprites.emplace_back(time, Sprites::Find(sprite));
        else
            track.curve =
                ReadCurve(ValueOf<std::vector<std::array<double, 2>>>(properties, property.c_str()), isStraight);
        clip.tracks.push_back(std::move(track));
    };
    // The word scale is not in Properties: it becomes two tracks with the same keys, one for each
    // axis.
    if (property != "scale") return add(Named(Properties, property));
    add(ClipProperty::ScaleX);
    add(ClipProperty::ScaleY);
}

// What comes later than the end of the clip is never seen, nor called.
void ExpectInTime(const Clip& clip) {
    // Allows for rounding: with a length of 1.2, a key at 1.2000005 passes and one at 1.21 throws.
    constexpr double Tolerance = 1e-6;
    const auto expect = [&](double time) {
        if (time > clip.length + Tolerance)
            throw std::runtime_error(
                fmt::format("it ends after {} s, before what is to happen at {} s", clip.length, time));
    };
    for (const ClipTrack& track : clip.tracks) {
        for (const Curve::Key& key : track.curve.Keys()) expect(key.time);
        for (const auto& [time, sprite] : track.sprites) expect(time);
    }
    for (const ClipMarker& marker : clip.markers) expect(marker.time);
}

Clip ReadClip(const std::string& name, const Json& entry) {
    const platform::LogPlace place(name);
    AllowOnly({"length", "wrap", "next", "straight", "tracks", "markers"}, entry);
    Clip clip{
        name, ValueOf<double>(entry, "length"),       Named(Wraps, ValueOf<std::string>(entry, "wrap", "once")), {},
        {},   ValueOf<std::string>(entry, "next", "")};
    // TimeInClip and Advance divide by the length of a looping clip, so 0 must not get through.
    if (clip.length <= 0) throw std::runtime_error("\"length\" must be more than 0");
    ForEachEntry(ValueOf<Json>(entry, "tracks"), [&](const std::string& path, const Json& properties) {
        for (const auto& [property, keys] : properties.items())
            ReadTrack(path, properties, property, ValueOf(entry, "straight", false), clip);
    });
    for (const auto& [time, operation] : ValueOf<std::vector<std::pair<double, std::string>>>(entry, "markers", {}))
        clip.markers.push_back({time, operation});
    // Markers may stand in any order in the file; those with the same time keep the order they
    // have there.
    std::stable_sort(clip.markers.begin(), clip.markers.end(), [](auto& a, auto& b) { return a.time < b.time; });
    ExpectInTime(clip);
    return clip;
}

}  // namespace

void ClipSet::Load(const std::filesystem::path& folder) {
    ForEachContentFile(folder, [](const std::string& name, const Json& content) {
        std::vector<Clip> clips;
        ForEachEntry(content, [&](const auto& clip, const auto& entry) { clips.push_back(ReadClip(clip, entry)); });
        // Checked once all are read, since a clip may go on with one that stands further down.
        for (const Clip& clip : clips)
            if (!clip.next.empty() && !content.contains(clip.next))
                throw std::runtime_error(clip.name + ": it goes on with " + clip.next + ", which isn't there");
        Add(name, std::move(clips));
    });
}

const ClipSet* ClipSet::Find(std::string_view name) {
    if (auto found = sets.find(name); found != sets.end()) return &found->second;
    missing.Warn(name);
    return nullptr;
}

// Unlike Find, this asks without leaving a warning.
bool ClipSet::Has(std::string_view name) { return sets.contains(name); }

bool ClipSet::HasClip(std::string_view name) {
    return std::ranges::any_of(sets, [name](const auto& entry) { return entry.second.Get(name) != nullptr; });
}

const ClipSet& ClipSet::Add(std::string name, std::vector<Clip> itsClips) {
    ClipSet& set = sets[std::move(name)];
    // Moving the vector leaves its clips where they are in memory, so a ClipRun that points to one
    // can play on.
    if (!set.clips.empty()) replaced.push_back(std::move(set.clips));
    set.clips = std::move(itsClips);
    return set;
}

const Clip* ClipSet::Get(std::string_view clipName) const {
    auto found = std::find_if(clips.begin(), clips.end(), [&](const Clip& clip) { return clip.name == clipName; });
    return found == clips.end() ? nullptr : &*found;
}

}  // namespace stage

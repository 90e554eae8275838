/*
 * Draws the SVG files group by group into atlases and writes one text list of all pages and
 * pictures for the game. Each group carries a fingerprint of its sources; groups whose fingerprint
 * matches the one in groups.json are taken over, the others are drawn, packed and remembered one
 * at a time. Only when all groups are complete are their pages numbered together, leftover pages
 * removed and the list written.
 */
#include "content_build/art.h"

#include <fmt/format.h>

#include <algorithm>
#include <iostream>
#include <map>
#include <set>
#include <stdexcept>

#include "content_build/atlas.h"
#include "content_build/in_parallel.h"
#include "content_build/posing.h"
#include "content_build/source_files.h"
#include "platform/files.h"
#include "platform/json_text.h"

namespace content_build {
namespace {

namespace fs = std::filesystem;
using nlohmann::json;

struct Group {
    std::vector<fs::path> files;
    std::vector<PosedDrawing> posed;
    // Starting from BRUSHES means that a change to it makes every group anew, even if no drawing
    // changed.
    std::string fingerprint = BRUSHES;
};

std::map<std::string, Group> FindGroups(const fs::path& folder) {
    std::map<std::string, Group> groups;
    std::map<std::string, fs::path> byName;
    for (const fs::path& inside : fs::directory_iterator(folder))
        if (fs::is_directory(inside) && inside.filename() != "draw") ExpectOnly(inside, ".svg", "drawings (.svg)");
    for (const fs::path& file : FilesBelow(folder, ".svg")) {
        // Names must be unique across all folders, not just within one, because the final index
        // finds pictures by name alone.
        if (auto [first, isNew] = byName.try_emplace(file.stem(), file); !isNew)
            throw std::runtime_error("Two drawings have one name: " + first->second.string() + " and " + file.string());
        fs::path inside = fs::relative(file.parent_path(), folder);
        // Drawings directly in the folder form the group "all"; those in "board/ice" form
        // "board_ice". The name becomes part of page file names, so it must hold no slash.
        std::string name = inside == "." ? "all" : inside.string();
        std::replace(name.begin(), name.end(), '/', '_');
        groups[name].files.push_back(file);
        // The name is included, so renaming a drawing also makes its group anew.
        groups[name].fingerprint += " " + file.stem().string() + ":" + Fingerprint(file);
    }
    return groups;
}

// The pictures of posed sheets are made of other drawings, and have no files of their own.
Group PosedGroup(const fs::path& drawings, const fs::path& built) {
    Group group;
    group.posed = PoseSheets(drawings, drawings.parent_path() / "clips", built / "sheets");
    for (const PosedDrawing& drawing : group.posed)
        group.fingerprint += " " + drawing.name + ":" + FingerprintOf(drawing.svg);
    return group;
}

std::vector<Drawing> DrawAll(const std::string& name, const Group& group) {
    // Sized beforehand, so each parallel job writes only its own element and the order doesn't
    // depend on which finishes first.
    std::vector<Drawing> drawings(group.files.size() + group.posed.size());
    InParallel(drawings.size(), [&](std::size_t i) {
        if (i < group.files.size()) {
            drawings[i] = Draw(group.files[i], name);
        } else {
            // Posed drawings follow the files: with three files, place 4 is posed drawing 1.
            const PosedDrawing& posed = group.posed[i - group.files.size()];
            drawings[i] = Draw(posed.name, posed.svg, name);
        }
    });
    return drawings;
}

json ReadIndex(const fs::path& file) {
    json index = platform::ParseIfJson(platform::Files::Read(file).value_or(""));
    // Anything but an object counts as knowing no groups, which makes all of them anew.
    return index.is_object() ? index : json::object();
}

// Where each picture lies, with the pages of all groups one after the other.
json IndexOf(const json& groups) {
    json index{{"pages", json::array()}, {"sprites", json::object()}};
    for (const json& group : groups) {
        // Taken before this group's pages are added. Groups count their pages from 0, so after a
        // group with three pages, page 1 of the next becomes page 4.
        const std::size_t firstPage = index["pages"].size();
        for (const json& page : group["pages"]) index["pages"].push_back(page);
        for (const auto& [sprite, entry] : group["sprites"].items()) {
            index["sprites"][sprite] = entry;
            index["sprites"][sprite]["page"] = entry["page"].get<std::size_t>() + firstPage;
        }
    }
    return index;
}

// What the game reads at every start: a line for each page, an empty one, and a line for each picture. There its page
// and its place on it come first, then its pivot, its whole size, the part that is drawn, its border and its outline.
std::string Listed(const json& index) {
    std::string list;
    const auto add = [&](const json& numbers) {
        for (const json& number : numbers) list += fmt::format("{} ", number.get<double>());
    };
    for (const json& page : index["pages"]) {
        add({page["width"], page["height"]});
        // The name ends its line, after numbers that each bring their own space, as in "512 256
        // board_0".
        list += page["name"].get<std::string>() + '\n';
    }
    for (const auto& [name, picture] : index["sprites"].items()) {
        // The break comes before each picture. Since the last page line already ended with one,
        // the first break makes the empty line that separates the two parts.
        list += '\n';
        add({picture["page"]});
        for (const char* member : {"at", "pivot", "size", "drawn"}) add(picture[member]);
        // Four zeros stand in for a missing border, so the numbers before the outline keep their
        // fixed count.
        add(picture.value("border", json{0, 0, 0, 0}));
        // Counts come before what they count: first the number of paths, then for each path its
        // points. A path of eight numbers is written as 4 and then its four pairs.
        add({picture["outline"].size()});
        for (const json& path : picture["outline"]) {
            add({path.size() / 2});
            add(path);
        }
        list += name;
    }
    return list;
}

void RemoveOtherPages(const fs::path& built, const json& pages) {
    std::set<std::string> files;
    // MakeAtlas saves each page at two scales, so both names must be kept.
    for (const json& page : pages)
        for (const char* size : {"@1.page", "@2.page"}) files.insert(page["name"].get<std::string>() + size);
    for (const fs::path& file : FilesBelow(built, ".page"))
        if (!files.contains(file.filename())) fs::remove(file);
}

}  // namespace

void BuildArt(const fs::path& drawings, const fs::path& built) {
    fs::create_directories(built);
    std::map<std::string, Group> found = FindGroups(drawings);
    // Without posed drawings the group is left out, so no empty atlas is made.
    if (Group posed = PosedGroup(drawings, built); !posed.posed.empty()) found["posed"] = std::move(posed);
    const json known = ReadIndex(built / "groups.json");
    json made = json::object();
    // The loop goes over what was found, so a group whose drawings are gone drops out of
    // groups.json, and its pages are removed later.
    for (const auto& [name, group] : found)
        if (known.contains(name) && known[name]["fingerprint"] == group.fingerprint) made[name] = known[name];

    // groups.json names a group only while the group's pages are whole, so a build may break off anywhere.
    const auto remember = [&] { WriteText(built / "groups.json", platform::TextOfJson(made)); };
    // Changed groups are struck out before their pages are overwritten. Otherwise, after a build
    // that broke off, putting the old drawing back would match the old fingerprint to pages
    // already replaced.
    remember();
    for (const auto& [name, group] : found) {
        if (made.contains(name)) continue;
        std::cout << "Drawing " << name << ": " << group.files.size() + group.posed.size() << " pictures\n";
        json atlas = MakeAtlas(name, DrawAll(name, group), built);
        atlas["fingerprint"] = group.fingerprint;
        made[name] = std::move(atlas);
        // Written after each group, so a build that breaks off loses only the group in progress.
        remember();
    }
    const json index = IndexOf(made);
    // Works from the full index, so the pages of groups taken over unchanged stay as well.
    RemoveOtherPages(built, index["pages"]);
    WriteText(built / "sprites.txt", Listed(index));
}

}  // namespace content_build

/*
 * Turns a folder of JSON files into builders that Templates runs by name. ReadFiles gathers the
 * templates as they are written; Whole lays each over those it is like, DropNulls removes what was
 * taken away, and a Plan reads the result once, so that Make can build from it many times. The
 * order matters, as a null has to last until the final layer is laid. Strict reading adds Sift,
 * LookForNewParts and the count of likeness, which find slips in the content. What was said and
 * counted is kept until the next reading clears it.
 */
#include "platform/template_file.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <set>
#include <vector>

#include "platform/component_types.h"
#include "platform/json_text.h"
#include "platform/known_words.h"
#include "platform/log.h"
#include "platform/nearest_word.h"
#include "platform/parse_json.h"
#include "platform/templates.h"

namespace platform {
namespace {

using Json = nlohmann::ordered_json;

// A template as it is written, its "like" not yet followed, and the name of its file for messages.
struct Described {
    Json value;
    std::string file;
};
using AllDescribed = std::map<std::string, Described, std::less<>>;

// A null stays, as it may take away something that comes from a template still further below.
void LayOver(Json& below, const Json& above) {
    // Only objects are merged word by word. A list is replaced as a whole: "at" [3, 4] over [0,
    // 1.5] gives [3, 4].
    if (!below.is_object() || !above.is_object()) {
        below = above;
        return;
    }
    // below[name] makes a null where the word is missing. That is no object, so the call copies
    // the value from above.
    for (const auto& [name, value] : above.items()) LayOver(below[name], value);
}

// Leaves nulls inside lists alone, as it goes into objects only. An object that loses all its
// words stays, empty.
void DropNulls(Json& value) {
    if (!value.is_object()) return;
    for (auto at = value.begin(); at != value.end();) at = at->is_null() ? value.erase(at) : std::next(at);
    for (auto& [name, item] : value.items()) DropNulls(item);
}

// The template together with those that it is like; its parts are completed likewise.
Json Whole(Json own, const AllDescribed& all, std::set<std::string> around = {}) {
    // Each turn goes one template further down. If C is like B and B like A, the first turn lays C
    // over B, whose own "like" then leads the second turn to A.
    for (auto like = own.find("like"); like != own.end() && !like->is_null(); like = own.find("like")) {
        const std::string name = *like;
        const auto found = all.find(name);
        if (found == all.end()) throw std::runtime_error("there is no template " + name + " to be like");
        // A template that is like itself is caught on the second turn, when its name comes up
        // again. Without this the loop would not end.
        if (!around.insert(name).second) throw std::runtime_error(name + " would be like itself");
        // Must go before the laying over, or it would hide the "like" of the template below and
        // the row would stop there.
        own.erase("like");
        Json below = found->second.value;
        LayOver(below, own);
        own = std::move(below);
    }
    own.erase("like");
    // Parts wait until this level is merged, so that a part follows the "like" that won and one
    // set to null is not looked up. Each gets its own copy of the names around it: two parts may
    // be like the same template, but none like one that it is being built into.
    if (const auto parts = own.find("parts"); parts != own.end())
        for (auto& [name, part] : parts->items())
            if (!part.is_null()) part = Whole(std::move(part), all, around);
    return own;
}

// None, too, when the value is no object, so that callers needn't check first.
const Json* Member(const Json& value, std::string_view name) {
    const auto found = value.is_object() ? value.find(name) : value.end();
    return found == value.end() ? nullptr : &*found;
}

// A template changes parts of the one that it is like by their names. A new part with nearly such a name is a slip.
void LookForNewParts(const std::string& way, const Json& own, const Json& below) {
    const Json* parts = Member(own, "parts");
    const Json* partsBelow = Member(below, "parts");
    if (!parts || !partsBelow) return;
    // Names that the template doesn't mention are the ones it may have misspelt. If it changes
    // Shade and also adds Shade, Shade is no candidate, and the new part passes for one that is
    // meant.
    std::vector<std::string_view> unchanged;
    for (const auto& [name, part] : partsBelow->items())
        if (!parts->contains(name)) unchanged.push_back(name);
    for (const auto& [name, part] : parts->items()) {
        const std::string_view meant = NearestWord(name, unchanged);
        if (const Json* partBelow = Member(*partsBelow, name))
            LookForNewParts(way + "/" + name, part, *partBelow);
        else if (!meant.empty())
            LogError("{}: nothing that it is like has the part {}; there is {}", way, name, meant);
    }
}

// Compares with the completed template below, so that parts from further down the row count as
// well. Then it does the same for parts that have a "like" of their own.
void LookForNewParts(const std::string& way, const Json& own, const AllDescribed& all) {
    if (const Json* like = Member(own, "like"); like && like->is_string())
        if (const auto found = all.find(like->get<std::string>()); found != all.end())
            LookForNewParts(way, own, Whole(found->second.value, all));
    if (const Json* parts = Member(own, "parts"))
        for (const auto& [name, part] : parts->items()) LookForNewParts(way + "/" + name, part, all);
}

// Throws when there are fewer than two values or they aren't numbers, which Plan turns into a
// message. Further values are passed over.
Vector2 ReadPair(const Json& value) { return {value.at(0), value.at(1)}; }

std::set<std::string> saidFaults;  // of components
std::map<std::string, int> likeness;

// While content is checked: whether the same fault was reported already, perhaps for another template.
bool IsSaid(const std::string& type, const JsonDocument& values, const std::string& fault) {
    // The text of the values is in the key: a fault that ten templates inherit unchanged is logged
    // once, the same fault with other values again.
    return StrictReading::IsOn() && !saidFaults.insert(type + values.Root().Written() + fault).second;
}

// If Red Lamp is like Lamp, and Dim Lamp like Red Lamp, they get 1, 0 and 2. A ring of templates
// isn't refused here, so most ends the count after 20 steps. Going into a part costs no step.
int Likeness(const Json& own, const AllDescribed& all, int most = 20) {
    int longest = 0;
    if (const auto like = own.find("like"); like != own.end() && like->is_string() && most > 0)
        if (const auto found = all.find(like->get<std::string>()); found != all.end())
            longest = 1 + Likeness(found->second.value, all, most - 1);
    if (const auto parts = own.find("parts"); parts != own.end() && parts->is_object())
        for (const auto& [name, part] : parts->items()) longest = std::max(longest, Likeness(part, all, most));
    return longest;
}

// What a template says of one object, ready to be made many times.
class Plan {
public:
    Plan(std::string itsName, const Json& from) : name(std::move(itsName)) {
        for (const auto& [word, value] : from.items()) try {
                Read(word, value);
            } catch (const Json::exception&) {
                // Only the JSON library's errors are reworded here. What a part throws is a
                // runtime_error and passes through, so that the message names the innermost part.
                throw std::runtime_error(name + ": \"" + word + "\" can't be " + TextOfJson(value));
            }
    }

    void Make(Object& object) const {
        object.SetPosition(position);
        object.SetScale(scale);
        object.SetAngle(angle);
        object.SetDepth(depth);
        // Components are made in the order in which their words stand in the merged template,
        // those from the template below first. One that fails is logged, and the rest of the tree
        // is still made.
        for (const auto& [type, values] : components) try {
                ComponentTypes::Make(object, type, values.Root());
            } catch (const std::exception& error) {
                if (!IsSaid(type, values, error.what())) LogError("{}: {}: {}", object.Way(), type, error.what());
            }
        for (const Plan& part : parts) part.Make(Object::Make(part.name, &object));
        if (!isActive) object.SetActive(false);
    }

private:
    void Read(const std::string& word, const Json& value) {
        // The cast is needed, as isupper is undefined for negative chars, which letters outside
        // ASCII may be.
        if (std::isupper(static_cast<unsigned char>(word[0])))
            components.emplace_back(word, JsonDocument(value));
        else if (word == "at")
            position = ReadPair(value);
        else if (word == "scale")
            scale = value.is_array() ? ReadPair(value) : Vector2{value, value};
        else if (word == "angle")
            angle = value;
        else if (word == "depth")
            depth = value;
        else if (word == "active")
            isActive = value;
        else if (word == "parts")
            for (const auto& [partName, part] : value.items()) parts.emplace_back(partName, part);
        else
            throw std::runtime_error(name + ": \"" + word + "\" is not understood" +
                                     InPlaceOf(word, {"at", "scale", "angle", "depth", "active", "parts", "like"}));
    }

    std::string name;
    Vector2 position;
    Vector2 scale{1, 1};
    double angle = 0;
    double depth = 0;
    bool isActive = true;
    std::vector<std::pair<std::string, JsonDocument>> components;
    std::vector<Plan> parts;
};

// Says which of the object's own words in a template are wrong, and takes those out, so that whatever is like it has
// none of these faults.
void Sift(const std::string& templateName, const std::string& name, Json& own) {
    // Tries the words one at a time in a Plan that is thrown away, so that a fault costs just its
    // own word. Parts are gone through first by the same rule, instead of being tried as a whole.
    // The values of a component are not read here but when it is made.
    for (auto at = own.begin(); at != own.end();) {
        const std::string word = at.key();
        const bool isKnown = at->is_null() || (word == "like" && at->is_string());
        try {
            if (word == "like" && !isKnown) throw std::runtime_error(name + ": \"like\" needs the name of a template");
            if (word == "parts" && at->is_object())
                for (auto& [partName, part] : at->items()) Sift(templateName, partName, part);
            else if (!isKnown)
                static_cast<void>(Plan(name, Json{{word, *at}}));
            ++at;
        } catch (const std::exception& error) {
            LogError("{}: {}", templateName, error.what());
            at = own.erase(at);
        }
    }
}

// While content is checked, there are no templates at all when one file can't be read: what it holds would be missed
// everywhere.
AllDescribed ReadFiles(const Files::Path& folder) {
    std::vector<Files::Path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".json") files.push_back(entry.path());
    // A folder is listed in no fixed order. Sorting settles which of two templates with the same
    // name stays: the one in the first file, as emplace doesn't replace.
    std::ranges::sort(files);
    AllDescribed all;
    bool isWhole = true;
    for (const Files::Path& path : files) {
        const std::string file = path.filename();
        const LogPlace place(file);
        try {
            Json content = ParseOwnJson(Files::Read(path).value_or("{}"), Notes::ArePassedOver);
            if (StrictReading::IsOn())
                for (auto& [name, value] : content.items()) Sift(name, name, value);
            for (auto& [name, value] : content.items())
                if (const auto [other, isNew] = all.emplace(name, Described{std::move(value), file}); !isNew)
                    LogError("{} stands in {}, too", name, other->second.file);
        } catch (const std::exception& error) {
            LogError("{}", error.what());
            isWhole = false;
        }
    }
    // Otherwise the templates from the remaining files are used.
    if (!isWhole && StrictReading::IsOn()) return {};
    return all;
}

}  // namespace

void ReadTemplates(const Files::Path& folder) {
    const AllDescribed all = ReadFiles(folder);
    saidFaults.clear();
    likeness.clear();
    if (StrictReading::IsOn())
        for (const auto& [name, described] : all) likeness[name] = Likeness(described.value, all);
    for (const auto& [name, described] : all) try {
            Json whole = Whole(described.value, all);
            if (StrictReading::IsOn()) LookForNewParts(described.file + ": " + name, described.value, all);
            DropNulls(whole);
            // Shared, because a std::function can be copied and its copies should not each hold
            // the whole tree. The plan also outlives the JSON, which goes at the end of this
            // function.
            const auto plan = std::make_shared<const Plan>(name, whole);
            Templates::Add(
                name, [plan](Object& root) { plan->Make(root); }, described.file);
        } catch (const std::exception& error) {
            LogError("{}: {}: {}", described.file, name, error.what());
        }
}

// Also 0 for a name that was not read from a file.
int LikenessOf(const std::string& name) {
    const auto found = likeness.find(name);
    return found == likeness.end() ? 0 : found->second;
}

}  // namespace platform

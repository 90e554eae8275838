/*
 * Carries the interface texts of one language between the localization database and a graph file
 * with a position for each text. Loading merges the database into the graph that is there, so
 * texts change while nodes keep their places; saving turns the nodes back into rows. Both ways
 * open the database through OpenTexts, which checks it first, and touch only its ui table.
 */
#include "data_build/text_nodes.h"

#include <algorithm>
#include <set>
#include <stdexcept>
#include <utility>

#include "platform/files.h"
#include "platform/json_record.h"
#include "platform/json_value.h"
#include "platform/log.h"

using data_build::TolvarLocalizationCustomEditor;
using data_build::TolvarLocalizationNode;
using platform::JsonMember;

// Ties the names in the JSON to the fields, for reading and writing alike. It has to stand before
// the code below that reads or writes a node, as a specialization must be declared before its
// first use.
template <>
constexpr auto platform::JsonMembers<TolvarLocalizationNode> =
    std::tuple{JsonMember{"key", &TolvarLocalizationNode::key}, JsonMember{"val", &TolvarLocalizationNode::val},
               JsonMember{"keyHint", &TolvarLocalizationNode::keyHint}, JsonMember{"x", &TolvarLocalizationNode::x},
               JsonMember{"y", &TolvarLocalizationNode::y}};

namespace data_build {
namespace {

// The distance from one new node down to the next.
constexpr double BetweenNodes = 88;
const std::string Language = game::LocalizationTable::DefaultLanguage;

// Puts the name of the file before an error, as the command is given two files.
template <typename Action>
auto Reading(const std::filesystem::path& file, Action&& read) {
    try {
        // Passes on whatever the action returns, which may be nothing, as when a graph is read.
        return read();
    } catch (const std::exception& error) {
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

// Asks for the file first, so that a mistyped path is reported as such. The database is checked
// before the service takes it over.
game::LocalizationService OpenTexts(const std::filesystem::path& database) {
    if (!std::filesystem::exists(database)) throw std::runtime_error("there is no " + database.string());
    return Reading(database, [&] {
        storage::Database opened(database);
        opened.Check();
        return game::LocalizationService(std::move(opened));
    });
}

}  // namespace

// A missing file gives an empty graph, which is how the first load begins. SaveTextNodes therefore
// asks for the file itself before it comes here.
TolvarLocalizationCustomEditor TolvarLocalizationCustomEditor::Open(const std::filesystem::path& file) {
    TolvarLocalizationCustomEditor graph;
    const platform::StrictReading strict;
    if (const auto text = platform::Files::Read(file)) Reading(file, [&] { platform::ReadJson(*text, graph.nodes); });
    return graph;
}

// Writes a node per line, so that a change to one text shows as a change to one line. The empty
// string marks the first node, and it also shows that there was none, which gives "[]".
void TolvarLocalizationCustomEditor::Write(const std::filesystem::path& file) const {
    std::string text;
    for (const TolvarLocalizationNode& node : nodes)
        text += (text.empty() ? "[\n" : ",\n") + platform::WriteJson(node, platform::JsonStyle::Compact);
    platform::Files::Write(file, text.empty() ? "[]\n" : text + "\n]\n");
}

// Gives null for a row of another language or a key without a node. The pointer leads into the
// vector, so it holds only until nodes are added or removed.
TolvarLocalizationNode* TolvarLocalizationCustomEditor::GetNodeByLocalKey(const game::DBLocalization& local) {
    const auto found = std::ranges::find(nodes, local.key, &TolvarLocalizationNode::key);
    return local.lang == Language && found != nodes.end() ? &*found : nullptr;
}

// A known key gets the new text and hint, and its x and y stay. Unknown keys are added in a column
// at x 0: the first at y 0, then 88, then 176, wherever the older nodes are.
void TolvarLocalizationCustomEditor::LoadLocalization(game::LocalizationTable& texts) {
    double y = 0;
    std::set<std::string> keys;
    for (const game::DBLocalization& row : texts.GetAllLocalizationForLang(Language)) {
        keys.insert(row.key);
        if (TolvarLocalizationNode* node = GetNodeByLocalKey(row)) {
            node->val = row.val;
            node->keyHint = row.keyHint;
            continue;
        }
        nodes.push_back({row.key, row.val, row.keyHint, 0, y});
        y += BetweenNodes;
    }
    // Only after all rows are read is it clear which keys the database no longer has; their nodes
    // go, along with their places.
    const auto removed = std::erase_if(nodes, [&](const auto& node) { return !keys.contains(node.key); });
    if (removed > 0) platform::LogInfo("'{}' deprecated node(s) have been removed.", removed);
}

void TolvarLocalizationCustomEditor::SaveToDB(game::LocalizationTable& texts) const {
    std::vector<game::DBLocalization> rows;
    for (const TolvarLocalizationNode& node : nodes)
        rows.push_back({.key = node.key, .lang = Language, .val = node.val, .keyHint = node.keyHint});
    texts.SaveLocalizationForLang(rows, Language);
}

// The graph is written last, so a failure while reading either file leaves it as it was.
void LoadTextNodes(const std::filesystem::path& database, const std::filesystem::path& graph) {
    game::LocalizationService texts = OpenTexts(database);
    auto editor = TolvarLocalizationCustomEditor::Open(graph);
    editor.LoadLocalization(texts.ui);
    editor.Write(graph);
}

void SaveTextNodes(const std::filesystem::path& graph, const std::filesystem::path& database) {
    if (!std::filesystem::exists(graph)) throw std::runtime_error("there is no " + graph.string());
    game::LocalizationService texts = OpenTexts(database);
    TolvarLocalizationCustomEditor::Open(graph).SaveToDB(texts.ui);
    platform::LogWarning("The next build takes the texts from content/texts again: write there what shall stay.");
}

}  // namespace data_build

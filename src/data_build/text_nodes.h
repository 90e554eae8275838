#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "game/databases/localization_service.h"

namespace data_build {

// A text of the screens in the default language, as designers see it in their graph.
struct TolvarLocalizationNode {
    std::string key;
    std::string val;
    std::string keyHint{};
    double x = 0, y = 0;
};

// The graph of all these texts: taken from the database, and written back to it. Its file keeps a line for each node.
class TolvarLocalizationCustomEditor {
public:
    std::vector<TolvarLocalizationNode> nodes;

    static TolvarLocalizationCustomEditor Open(const std::filesystem::path& file);  // empty when there is none yet
    void Write(const std::filesystem::path& file) const;

    void LoadLocalization(game::LocalizationTable& texts);  // nodes that are known stay where they lie
    void SaveToDB(game::LocalizationTable& texts) const;
    TolvarLocalizationNode* GetNodeByLocalKey(const game::DBLocalization& local);  // none for another language
};

// What `build_data --load-text-nodes` and `--save-text-nodes` do. The database must exist.
void LoadTextNodes(const std::filesystem::path& database, const std::filesystem::path& graph);
void SaveTextNodes(const std::filesystem::path& graph, const std::filesystem::path& database);

}  // namespace data_build

#include "views/text_files.h"

#include <map>
#include <string>

#include "platform/stage/content_files.h"
#include "platform/stage/texts.h"

namespace views {
namespace {

using Texts = std::map<std::string, std::string, std::less<>>;  // by key
std::map<std::string, Texts, std::less<>> all;                  // by language

}  // namespace

void TextFiles::Read(const std::filesystem::path& folder) {
    all.clear();
    stage::ForEachContentFile(folder, [](const std::string&, const nlohmann::ordered_json& content) {
        for (const auto& [key, texts] : content.items())
            for (const std::string_view language : Languages)
                if (const auto text = texts.find(language); text != texts.end())
                    all[std::string(language)][key] = text->get<std::string>();
    });
}

std::vector<std::string> TextFiles::Keys() {
    std::vector<std::string> keys;
    for (const auto& [key, text] : all["en"]) keys.push_back(key);
    return keys;
}

void TextFiles::Speak(std::string_view language) {
    stage::Texts::SetSource([&texts = all[std::string(language)]](std::string_view key) {
        const auto found = texts.find(key);
        return found == texts.end() ? std::nullopt : std::optional(found->second);
    });
}

}  // namespace views

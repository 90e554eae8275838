#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace framework {

// A saved text that can't be read.
struct SavedError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Walks through a saved JSON text, value by value. Whoever wrote it escapes little, so a text may hold plain control
// characters. Keys come as they stand in it, with their escapes.
class SavedReader {
public:
    explicit SavedReader(std::string_view text) : left(text), length(text.size()) {}

    bool TakeNull();
    bool Bool();
    std::int64_t Whole(std::int64_t least, std::int64_t most);
    float Float();
    std::string Text();

    // while (const auto key = reader.NextKey(isFirst)) ReadOrSkipItsValue();
    void OpenObject() { Take('{', "an object is expected"); }
    std::optional<std::string_view> NextKey(bool& isFirst);
    void OpenList() { Take('[', "a list is expected"); }
    bool HasNextItem(bool& isFirst);

    void Skip();  // a value, whatever it is
    void End();   // nothing may follow

    static std::string Unescape(std::string_view written);
    [[noreturn]] void Fail(const char* problem) const;

private:
    char Next();  // the first that is no blank; 0 at the end
    bool TakeIf(char letter);
    void Take(char letter, const char* problem);
    bool TakeWord(std::string_view word);
    std::string_view Raw();     // a text as it stands between its quotes
    std::string_view Number();  // its digits
    void SkipPlain();

    std::string_view left;
    std::size_t length;
};

}  // namespace framework

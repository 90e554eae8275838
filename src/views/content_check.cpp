/*
 * Tries out the content in each language and counts what goes wrong. Stray files and misspelt
 * colours are looked for first, and a fault by then ends the run. Then, language by language, the
 * templates are made and their calls tried, the names that code asks for are looked up, letters
 * are compared with the font, and the files go to their readers. The steps pass no results to each
 * other: they log, under a LogPlace that says where, and ContentCheck counts the logged lines.
 */
#include "views/content_check.h"

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <initializer_list>
#include <optional>
#include <set>
#include <sstream>
#include <utility>

#include "platform/asked_names.h"
#include "platform/content_reader.h"
#include "platform/frame_loop.h"
#include "platform/guarded.h"
#include "platform/known_words.h"
#include "platform/log.h"
#include "platform/quiet_log.h"
#include "platform/scenes.h"
#include "platform/stage/canvas.h"
#include "platform/stage/clip_mixer.h"
#include "platform/stage/glyphs.h"
#include "platform/stage/hex_color.h"
#include "platform/stage/particles.h"
#include "platform/stage/sheet.h"
#include "platform/stage/sounds.h"
#include "platform/stage/text_layout.h"
#include "platform/stage/texts.h"
#include "platform/template_file.h"
#include "platform/templates.h"
#include "views/asked_view.h"
#include "views/caller.h"
#include "views/layout_check.h"
#include "views/text_files.h"
#include "views/view.h"

namespace views {
namespace {

namespace fs = std::filesystem;
using platform::AskedName;
using platform::LogError;
using platform::LogPlace;
using platform::Templates;

// How to look up one kind of name: the word for it in faults, a test whether a name exists, and
// where possible a list of all names. A kind without such a list still gets its fault, but no
// suggestion.
struct Shelf {
    AskedName::Kind kind;
    const char* word;
    bool (*has)(std::string_view name);
    std::vector<std::string> (*names)() = nullptr;  // for telling what may have been meant
};

// The folder is a template argument so that FilesIn<"sounds"> is a plain function, which fits into
// Shelf::names.
template <platform::WrittenName Folder>
std::vector<std::string> FilesIn() {
    std::vector<std::string> names;
    std::error_code isMissing;
    // With the error code given, a missing folder makes an iterator that is already at its end,
    // and so an empty list instead of an exception.
    for (const auto& file : fs::directory_iterator(platform::Files::ContentFolder() / Folder.letters, isMissing))
        names.push_back(file.path().stem());
    return names;
}

// Actions have no file or store to look in: one exists when the code has noted its name under that
// kind.
bool Happens(std::string_view action) {
    return std::ranges::any_of(AskedName::All(), [action](const AskedName& told) {
        return told.kind == AskedName::Kind::Action && told.name == action;
    });
}

// Pictures of later rooms may lie among the downloads.
bool HasPicture(std::string_view name) {
    if (stage::Sprites::Has(name)) return true;
    const fs::path downloads = platform::Files::ContentFolder() / "downloads";
    // Only the name without its ending counts, in whatever folder below the downloads the file
    // lies.
    return fs::exists(downloads) &&
           std::ranges::any_of(fs::recursive_directory_iterator(downloads),
                               [name](const auto& file) { return file.path().stem() == name; });
}

// The words are also compared elsewhere: Known in components.cpp takes over a fault from here only
// if it begins as its own does. A word changed here alone, such as "clips" for "set of clips",
// would cost those faults their suggestions.
constexpr Shelf Shelves[]{
    {AskedName::Kind::Template, "template", Templates::Has, Templates::Names},
    {AskedName::Kind::Picture, "picture", HasPicture, stage::Sprites::Names},
    {AskedName::Kind::Sound, "sound", stage::Sounds::Has, FilesIn<"sounds">},
    {AskedName::Kind::Clips, "set of clips", stage::ClipSet::Has, FilesIn<"clips">},
    {AskedName::Kind::Sheet, "sheet", stage::Sheet::Has},
    {AskedName::Kind::Movement, "movement",
     [](std::string_view name) { return stage::ClipSet::HasClip(name) || stage::Sheet::HasClip(name); }},
    {AskedName::Kind::Particles, "recipe of particles", stage::ParticleRecipe::Has, FilesIn<"particles">},
    {AskedName::Kind::Text, "text", [](std::string_view key) { return stage::Texts::Find(key).has_value(); },
     TextFiles::Keys},
    {AskedName::Kind::Action, "action", Happens},
    {AskedName::Kind::Object, "object",
     [](std::string_view name) { return platform::Scenes::Named(name, true) != nullptr; }},
};

std::string InPlaceOf(std::string_view name, const Shelf& shelf) {
    if (!shelf.names) return "";
    const std::vector<std::string> names = shelf.names();
    return platform::InPlaceOf(name, {names.begin(), names.end()});
}

// Gives the fault of a name, or an empty text when it exists. An empty name passes as well, since
// it asks for nothing, and so does a kind that has no shelf.
std::string LookUp(const AskedName& asked) {
    for (const Shelf& shelf : Shelves)
        if (shelf.kind == asked.kind && !asked.name.empty() && !shelf.has(asked.name))
            return fmt::format("there is no {} {}{}", shelf.word, asked.name, InPlaceOf(asked.name, shelf));
    return {};
}

void LookForAskedNames() {
    const LogPlace place("the code");
    for (const AskedName& asked : AskedName::All())
        for (const std::string& name : platform::AllNumbered(asked.name))
            if (const std::string fault = LookUp({asked.kind, name}); !fault.empty()) LogError("{}", fault);
}

// Folders are in the list as well as files, from all levels below. A missing folder gives an empty
// list. The empty braces stand for the end iterator.
std::vector<fs::path> AllIn(const fs::path& folder) {
    if (!fs::is_directory(folder)) return {};
    return {fs::recursive_directory_iterator(folder), {}};
}

// The place may be a folder or a single file. A single file is added after the others were
// filtered, so it is taken whatever its ending.
std::vector<fs::path> FilesAt(const fs::path& place) {
    std::vector<fs::path> files = AllIn(place);
    std::erase_if(files, [](const fs::path& file) { return file.extension() != ".json"; });
    if (fs::is_regular_file(place)) files.push_back(place);
    return files;
}

// Beside the files that the game reads lie pages for people, and what draws the levels.
void LookForOtherFiles() {
    const fs::path folder = platform::Files::ContentFolder();
    for (const char* place : {"clips", "events", "levels", "particles", "rooms", "settings", "sheets", "story",
                              "templates", "texts", "tutorials"})
        for (const fs::path& file : AllIn(folder / place)) {
            const std::string name = file.filename(), kind = file.extension();
            // Only the entry's own name is looked at, so files inside a folder whose name begins
            // with a dot are still checked.
            if (fs::is_directory(file) || name.starts_with('.') || name.ends_with('~')) continue;
            if (kind != ".json" && kind != ".md" && kind != ".py" && kind != ".pyc")
                LogError("{}: nobody reads this file; here are files .json", file.lexically_relative(folder).string());
        }
}

// Of all files .json in these folders. What `look` logs begins with the file's name and the number of the line.
void ForEachLine(std::initializer_list<const char*> folders, const std::function<void(const std::string& line)>& look) {
    const fs::path content = platform::Files::ContentFolder();
    for (const char* folder : folders)
        for (const fs::path& file : FilesAt(content / folder)) {
            std::istringstream in(platform::Files::Read(file).value());
            std::string line;
            for (int number = 1; std::getline(in, line); ++number) {
                const std::string name = fmt::format("{}: line {}", file.lexically_relative(content).string(), number);
                const LogPlace place(name);
                look(line);
            }
        }
}

// Also without its #, which is easily forgotten.
bool IsMeantAsColour(std::string_view word) {
    // Without its # a word needs exactly six hex digits to count: "FF8800" is taken for a colour,
    // "FF88" is not.
    const bool isHex = word.find_first_not_of("0123456789ABCDEFabcdef") == word.npos;
    return word.starts_with('#') || (word.size() == 6 && isHex);
}

// Where a view keeps a colour as text, a wrong one is shown as white.
void LookForColours() {
    ForEachLine({"settings", "templates"}, [](const std::string& line) {
        // Goes from quote to quote without telling opening ones from closing ones. The line
        // "tint": "FF8800" gives tint, then the colon and space between, then FF8800, then the
        // rest of the line. The pieces between strings do no harm, as they don't look like
        // colours, and no string is missed.
        for (std::size_t at = line.find('"'); at != line.npos; at = line.find('"', at + 1)) {
            const std::string colour = line.substr(at + 1, line.find('"', at + 1) - at - 1);
            if (IsMeantAsColour(colour) && (!colour.starts_with('#') || !stage::ColorFromHex(colour)))
                LogError("{} is no colour, which is written as in #FF8800", colour);
        }
    });
}

// Settings have turn 0, rooms 1, events 3, and whatever else there is 2.
int TurnOf(const platform::ContentReader& reader) {
    return reader.place.starts_with("settings") ? 0 : reader.place == "rooms" ? 1 : reader.place == "events" ? 3 : 2;
}

// Settings come first, then rooms, and events last: each looks into those before it, and would only miss what is wrong
// there.
void ReadFiles(const int& faults) {
    const int before = faults;
    const fs::path folder = platform::Files::ContentFolder();
    std::vector<fs::path> unread = FilesAt(folder / "settings");
    std::vector<platform::ContentReader> readers = platform::ContentReader::All();
    // Stable, so readers of the same turn keep the order in which they are listed.
    std::ranges::stable_sort(readers, {}, TurnOf);
    std::set<std::string> said;
    int turn = 0;
    for (const platform::ContentReader& reader : readers) {
        // Asks for faults only where a new turn begins, so all readers of one turn are heard
        // before the check stops. With turns 0, 0, 1 the question comes at the third reader. Since
        // turn 0 is never higher than the start value, the settings have been read by any such
        // break, and `unread` is right even then.
        if (TurnOf(reader) > std::exchange(turn, TurnOf(reader)) && faults > before) break;
        const std::vector<fs::path> files = FilesAt(folder / reader.place);
        if (files.empty()) LogError("{}: it is missing", reader.place);
        for (const fs::path& file : files) {
            const std::string name = file.lexically_relative(folder);
            const LogPlace place(name);
            try {
                reader.read(file);
            } catch (const std::exception& fault) {
                // Several readers may take the same file and stumble over the same thing. Name and
                // message together tell whether it was said, so another fault in that file is
                // still logged.
                if (said.insert(name + fault.what()).second) LogError("{}", fault.what());  // once for all its readers
            }
            // Also after a fault: the file had a reader, even if it couldn't be read. For files
            // outside the settings this does nothing, as they were not in the list.
            std::erase(unread, file);
        }
    }
    for (const fs::path& file : unread)
        LogError("{}: nobody reads this file", file.lexically_relative(folder).string());
}

// Whatever has letters that the font lacks would be shown with gaps.
void LookForLetters() {
    constexpr char32_t ByteOrderMark = 0xFEFF;  // some editors begin a file with it
    ForEachLine({"texts", "story"}, [](const std::string& line) {
        // Spaces and control characters need no picture in the font, so only what comes after the
        // space is looked up.
        const auto look = [&](char32_t letter) {
            if (letter > ' ' && letter != ByteOrderMark && !stage::Glyphs::Has(letter))
                LogError("the font lacks a letter (U+{:04X}) in {}", static_cast<std::uint32_t>(letter), line);
        };
        for (const stage::TextPiece& piece : stage::TextLayout::Of(line, {}).pieces) look(piece.letter);
        for (std::size_t at = line.find("\\u"); at != line.npos; at = line.find("\\u", at + 1))
            look(std::strtoul(line.substr(at + 2, 4).c_str(), nullptr, 16));  // as some programs write them
    });
}

// Searches the objects and everything below them, and stops at the first view that knows the
// operation.
bool IsKnownIn(const std::vector<Object*>& objects, std::string_view operation) {
    return std::ranges::any_of(objects, [operation](const Object* object) {
        const auto* view = object->Find<View>();
        return (view && view->Find(operation)) || IsKnownIn(object->Children(), operation);
    });
}

// A layout without a view is part of others, which know what it calls.
bool IsForOthers(const Object& from, std::string_view operation) {
    for (const Object* at = &from; at; at = at->Parent())
        if (at->Find<View>()) return false;
    return IsKnownIn(Object::Roots(), operation);
}

// Nothing is run here: the operation is looked up and only asked whether it would accept the
// value. Where just the view of another template knows it, the value isn't checked.
void TryCall(const Object& from, const std::string& name, const Value& value) {
    const Operation* operation = Operation::Find(from, name);
    if (!operation && !IsForOthers(from, name))
        LogError("{}: it calls {}, which nobody there knows", from.Way(), name);
    else if (operation && !operation->Accepts(value))
        LogError("{}: it calls {}, which needs another kind of value", from.Way(), name);
}

void TryCalls(const Object& object) {
    for (const auto& component : object.Components()) {
        // Caller is no component itself but a second base beside one, so it is found by a cast and
        // not by a search for its type. Without a name in `calls` there is nothing to try.
        if (const auto* caller = dynamic_cast<const Caller*>(component.get()); caller && !caller->calls.empty())
            TryCall(object, caller->calls, caller->with);
        auto* mixer = dynamic_cast<stage::ClipMixer*>(component.get());
        if (!mixer) continue;
        mixer->CheckLayout();
        for (const stage::Clip* clip : mixer->Clips()) {
            const LogPlace place(clip->name);
            mixer->PoseAt(*clip, 0);
            // Markers are tried with an empty value, so an operation has to accept that to be
            // called from a clip.
            for (const stage::ClipMarker& marker : clip->markers) TryCall(object, marker.operation, {});
        }
    }
    for (const Object* child : object.Children()) TryCalls(*child);
}

void LookForAskedViews(const Object& made) {
    // An entry is matched by the name of the made object, which therefore has to be the name of
    // its template. MakeAll counts on the same when it looks for the file of a made object.
    for (const AskedView* asked : AskedView::All())
        if (asked->Template() == made.Name())
            if (const std::string fault = asked->Fault(made); !fault.empty()) LogError("{}: {}", made.Way(), fault);
}

// What was made stays, since a call may reach a class in another template, and an asked name an object there.
void MakeAll() {
    Object& screen = Object::Make("Screen");
    const auto& canvas = screen.Add<stage::Canvas>();
    std::vector<std::string> names = Templates::Names();
    std::ranges::stable_sort(names, {}, platform::LikenessOf);
    for (const std::string& name : names) {
        platform::Guarded([&] {
            Object& made = Templates::Make(name, &screen);
            const LogPlace place(Templates::FileOf(name));
            LookForAskedViews(made);
            LookAtLayout(made, canvas);
            // Switched off only after its layout was looked at, so that it isn't active while the
            // next ones are made.
            made.SetActive(false);
        });
    }
    for (Object* made : screen.Children()) {
        const LogPlace place(Templates::FileOf(made->Name()));
        TryCalls(*made);
    }
}

}  // namespace

ContentCheck::ContentCheck() {
    // Whatever is not of level Info counts, so warnings do too. Counting begins with the
    // construction: what is logged between it and Run is in the sum, and ends the run at its first
    // question.
    onLine = platform::Log::Written().Subscribe(
        [this](const platform::LogLine& line) { faults += line.level != platform::LogLevel::Info; });
}

// Run sets this pointer for the whole program, so it is taken back when the check ends.
ContentCheck::~ContentCheck() { AskedName::lookUp = nullptr; }

// Returns the number of faults, 0 when none was found. After a stop it is only the count up to
// there, so mending those may bring others to light.
int ContentCheck::Run() {
    LookForOtherFiles();
    LookForColours();
    if (faults > 0) return faults;  // what couldn't be read would only be missed everywhere
    AskedName::lookUp = LookUp;
    std::optional<platform::QuietLog> saidOnce;  // after the first language only faults are printed
    for (const std::string_view language : TextFiles::Languages) {
        // Comes before anything is made, so that layouts, texts and letters are all checked in the
        // same language.
        TextFiles::Speak(language);
        MakeAll();
        LookForAskedNames();
        LookForLetters();
        ReadFiles(faults);
        platform::FrameLoop::Reset();
        if (faults > 0) break;  // the next language would say them again
        // Replaces the QuietLog of the round before, if there is one. The last one ends with this
        // function.
        saidOnce.emplace();
    }
    return faults;
}

}  // namespace views

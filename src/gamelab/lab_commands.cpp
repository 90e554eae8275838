/*
 * Reads commands as lines of text, plays them on the running game and answers each with one line
 * of JSON. A line is split into words on demand, its first word is looked up in a table, and the
 * function found there reads the rest and uses the finger, the game or the records. What goes
 * wrong is thrown as an exception from wherever it is noticed, and becomes an answer with an error
 * in a single place. The commands share the game's state, so their order matters.
 */
#include "gamelab/lab_commands.h"

#include <fmt/core.h>

#include <iomanip>
#include <iostream>
#include <sstream>

#include "auto_player/auto_player.h"
#include "engine/turn/m3_engine_line.h"
#include "game/settings/game_settings.h"
#include "gamelab/seen_screen.h"
#include "gamelab/shown_state.h"
#include "gamelab/studio_commands.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/cheat_menu.h"
#include "platform/files.h"
#include "platform/json_text.h"
#include "platform/stage/frame_in_words.h"
#include "platform/stage/keys.h"
#include "platform/stage/screen.h"

namespace gamelab {
namespace {

// The words of a line: a command and what it is given. Names with blanks are in double quotes.
class Words {
public:
    // The stream remembers how far the line has been read, so each call takes the next word and
    // words must be asked for in the order in which they are written.
    explicit Words(const std::string& line) : left(line) {}

    std::string Text(const char* what) {
        std::string word;
        // Blanks are skipped before the test for the end, so blanks at the end of a line don't
        // pass for a word, while "" in quotes is still one, though empty.
        if (!(left >> std::ws) || left.eof()) throw std::runtime_error(fmt::format("{} is missing", what));
        left >> std::quoted(word);
        return word;
    }
    double Number(const char* what) {
        const std::string word = Text(what);
        std::size_t end = 0;
        double number = 0;
        try {
            number = std::stod(word, &end);
        } catch (const std::exception&) {
        }
        // The whole word must be a number: "abc" leaves end at 0, and "12x" stops at 2 of 3
        // characters. Both are refused.
        if (end == 0 || end != word.size()) throw std::runtime_error(fmt::format("{} is no number: {}", what, word));
        return number;
    }
    // Only a missing number is replaced; a word that is no number still throws.
    double NumberOr(double otherwise) { return IsOver() ? otherwise : Number("the number"); }
    // Without a number it is 0, the first of that name. Negative numbers become 0 as well, since
    // the result has no sign, and fractions are cut, so 2.9 gives 2.
    std::size_t Count() { return static_cast<std::size_t>(std::max(0.0, NumberOr(0))); }
    engine::Position Cell() {
        const int row = static_cast<int>(Number("the row"));
        return {row, static_cast<int>(Number("the column"))};
    }
    // Quotes are kept, unlike in Text, which lets JSON through unchanged. IsOver has already
    // skipped the blanks in front.
    std::string Rest(const char* what) {  // of the line, as it stands
        std::string rest;
        if (IsOver() || !std::getline(left, rest)) throw std::runtime_error(fmt::format("{} is missing", what));
        return rest;
    }
    // Moves past blanks but takes no word, so it can be asked any number of times.
    bool IsOver() { return !(left >> std::ws) || left.eof(); }

private:
    std::istringstream left;
};

const Json Done{{"ok", true}};

// An empty name becomes null, so that a press nobody took differs from one taken by a named
// object.
Json Took(const std::string& taker) { return {{"took", taker.empty() ? Json() : Json(taker)}}; }

// Commands count y from the top, the finger from the bottom: on a screen 1080 high, y = 100
// becomes 980.
stage::Vector2 FromUpperLeft(double x, double y) { return {x, stage::Screen::Size().y - y}; }

// Serves both until and gone: it plays on until the presence of the name equals isToCome. When the
// time runs out, 60 s unless the line says otherwise, it throws.
Json Wait(LabCommands& lab, Words& words, bool isToCome) {
    const std::string name = words.Text("the name");
    const double most = words.NumberOr(60);
    if (!lab.game.PlayUntil([&] { return SeenScreen().Has(name) == isToCome; }, most))
        throw std::runtime_error(
            fmt::format("{} s have passed, and {} is {}", most, name, isToCome ? "not there" : "still there"));
    return Done;
}

// The best tap in sight.
Json TapWell(LabCommands& lab) {
    engine::M3EngineLine* level = engine::M3EngineLine::SharedEngine;
    if (!level) throw std::runtime_error("there is no level now");
    // No move is a normal outcome here: nothing is tapped and the answer's taker is null.
    const std::optional<engine::Position> cell = auto_player::AutoPlayer(*level).BestMove();
    return Took(cell ? lab.finger.Tap(*cell) : "");
}

// The general names stand for the left key, so Ctrl becomes "Left Ctrl"; other names are passed on
// as they are. An unknown key throws.
std::string KeyNamed(const std::string& name) {
    const std::string key = name == "Ctrl" || name == "Shift" || name == "Alt" ? "Left " + name : name;
    if (!stage::Keys::IsKey(key)) throw std::runtime_error(fmt::format("there is no key '{}'", name));
    return key;
}

// Keys that are held together are joined, as in Ctrl+Shift+S.
Json PressKey(LabCommands& lab, Words& words) {
    std::vector<std::string> keys;
    std::istringstream named(words.Text("the key"));
    // Every name is checked before the first key goes down, so a misspelt one in Ctrl+Shift+S
    // presses nothing.
    for (std::string key; std::getline(named, key, '+');) keys.push_back(KeyNamed(key));
    for (const std::string& key : keys) stage::Keys::FeedDown(key);
    // All keys are held together for the time given, or for a short press when the line ends here.
    words.IsOver() ? lab.game.PlayFrames(Finger::ShortPress) : lab.game.Play(words.Number("the time"));
    for (const std::string& key : keys) stage::Keys::FeedUp(key);
    lab.game.PlayFrames(1);
    return Done;
}

// As a keyboard does: each key comes before its letter.
void Type(const std::string& text) {
    for (std::size_t at = 0, next = 0; at < text.size(); at = next) {
        // Takes one UTF-8 character at a time: bytes of the form 10xxxxxx continue the one before,
        // so the two bytes of "é" are fed as a single letter.
        for (next = at + 1; next < text.size() && (text[next] & 0xC0) == 0x80;) ++next;
        const std::string letter = text.substr(at, next - at);
        std::string key = letter == " " ? "Space" : letter;
        // Keys are named by capitals while the text keeps its case: "a" presses the key A and
        // enters "a". No Shift is pressed for a capital.
        if (letter.size() == 1 && letter[0] >= 'a' && letter[0] <= 'z') key[0] -= 'a' - 'A';
        stage::Keys::FeedDown(key);
        stage::Keys::FeedText(letter);
        stage::Keys::FeedUp(key);
    }
}

Json Draw(LabCommands& lab, Words& words, bool isRight) {
    // The first square is required, and Finger::Draw relies on that; the others follow until the
    // line ends.
    std::vector<std::string> squares{words.Text("the square")};
    while (!words.IsOver()) squares.push_back(words.Text("the square"));
    return lab.finger.Draw(squares, isRight), Done;
}

Json TakePicture(const std::string& file) {
    // A picture needs an open screen. Where there is none, one without a window is opened in the
    // current size, and it stays open for later pictures.
    if (!stage::Screen::IsOpen()) {
        const stage::Vector2 size = stage::Screen::Size();
        stage::Screen::Open(
            {.width = static_cast<int>(size.x), .height = static_cast<int>(size.y), .hasWindow = false});
    }
    // The ending decides: .txt gets a description of the frame in words, other names an image.
    if (file.ends_with(".txt"))
        platform::Files::Write(file, stage::FrameInWords());
    else
        stage::Screen::TakePicture().Save(file);
    return Done;
}

Json Raise(Words& words) {
    const std::string action = words.Text("the action");
    // Ids are optional; without them the action is raised with an empty list.
    meta::ActionBus::Ids ids;
    while (!words.IsOver()) ids.push_back(static_cast<int>(words.Number("the id")));
    meta::ActionBus::OnAction(action, ids);
    return Done;
}

// By its caption, or by its group and its caption where several are called alike.
Json Cheat(LabCommands& lab, Words& words) {
    const std::string name = words.Text("the cheat");
    if (!game::GameSettings::UseCheats()) throw std::runtime_error("there are no cheats without useCheats");
    const meta::CheatMenu menu;
    // The menu is searched first and the first match wins, so a bare caption shared by two groups
    // reaches the earlier group; "group/caption" names the other one.
    for (const meta::CheatMenu::CheatMenuGroup& group : menu.Groups())
        for (const meta::CheatMenu::Action& action : group.Actions())
            if (name == action.Caption() || name == group.Name() + "/" + action.Caption()) {
                // The value may be left out, and the cheat then gets an empty text. One frame is
                // played afterwards so that the game can react before the answer.
                action.callback(words.IsOver() ? "" : words.Text("the value"));
                return lab.game.PlayFrames(1), Done;
            }
    // Reached only when the menu has no such caption.
    const tools::CheatsElement* element = tools::Cheats::Find(name);
    if (!element) throw std::runtime_error(fmt::format("there is no cheat '{}' now", name));
    element->onUse(words.IsOver() ? "" : words.Text("the value"));
    return lab.game.PlayFrames(1), Done;
}

Json AskStudio(LabCommands& lab, Words& words) {
    const std::string operation = words.Text("the operation");
    // Answered here and not sent on as an operation. Other operations take the rest of the line as
    // JSON, or an empty array when nothing follows.
    if (operation == "settings") return ShowStudioSettings(lab.game);
    return CallStudio(lab.game, operation,
                      words.IsOver() ? Json::array() : platform::ParseJson<Json>(words.Rest("the arguments")));
}

// A plain function pointer, so the lambdas in the table can't capture anything; all they need
// comes through lab and words.
struct Command {
    const char* name;
    Json (*run)(LabCommands& lab, Words& words);
};

// A new command needs only an entry here. Many entries use the comma operator to do their work
// first and then return Done.
constexpr Command Commands[] = {
    // Time
    {"wait", [](LabCommands& lab, Words& words) { return lab.game.Play(words.Number("the time")), Done; }},
    {"until", [](LabCommands& lab, Words& words) { return Wait(lab, words, true); }},
    {"gone", [](LabCommands& lab, Words& words) { return Wait(lab, words, false); }},
    {"clock", [](LabCommands& lab, Words& words) { return lab.game.ShiftClock(words.Number("the time")), Done; }},
    {"away", [](LabCommands& lab, Words& words) { return lab.game.GoAway(words.Number("the time")), Done; }},

    // Hands
    {"press",
     [](LabCommands& lab, Words& words) {
         // Read in a statement of its own, here and in the entries below, because C++ doesn't fix
         // the order in which a call's arguments are evaluated, and the words must be taken from
         // left to right.
         const std::string name = words.Text("the name");
         return Took(lab.finger.Press(name, words.Count(), 0));
     }},
    {"twice",
     [](LabCommands& lab, Words& words) {
         const std::string name = words.Text("the name");
         return Took(lab.finger.PressTwice(name, words.Count()));
     }},
    {"hold",
     [](LabCommands& lab, Words& words) {
         const std::string name = words.Text("the name");
         // Holds the first control of that name; unlike in press, the number after the name is the
         // time, and it is required.
         return Took(lab.finger.Press(name, 0, words.Number("the time")));
     }},
    {"drag",
     [](LabCommands& lab, Words& words) {
         const std::string name = words.Text("the name");
         const double right = words.Number("the way to the right"), down = words.Number("the way down");
         // down is negated because the finger's y grows upwards: "drag Map 0 50" moves 50 pixels
         // towards the lower edge.
         return Took(lab.finger.Drag(name, {right, -down}, words.NumberOr(0.3)));
     }},
    {"slide",
     [](LabCommands& lab, Words& words) {
         const std::string name = words.Text("the name");
         return Took(lab.finger.Slide(name, words.Number("the value")));
     }},
    {"at",
     [](LabCommands& lab, Words& words) {
         const double x = words.Number("x"), y = words.Number("y");
         return Took(lab.finger.PressAt(FromUpperLeft(x, y)));
     }},
    {"tap", [](LabCommands& lab, Words& words) { return Took(lab.finger.Tap(words.Cell())); }},
    {"best", [](LabCommands& lab, Words&) { return TapWell(lab); }},
    {"swap",
     [](LabCommands& lab, Words& words) {
         const engine::Position from = words.Cell();
         // The first cell is already stored, so this reads the third and fourth number as the
         // target.
         return Took(lab.finger.Swap(from, words.Cell()));
     }},
    {"type",
     [](LabCommands& lab, Words& words) {
         Type(words.Text("the text"));
         return lab.game.PlayFrames(1), Done;
     }},
    {"key", PressKey},

    // The level editor
    {"draw", [](LabCommands& lab, Words& words) { return Draw(lab, words, false); }},
    {"erase", [](LabCommands& lab, Words& words) { return Draw(lab, words, true); }},
    {"right",
     [](LabCommands& lab, Words& words) {
         const std::string name = words.Text("the name");
         return Took(lab.finger.PressRight(name, words.Count()));
     }},
    {"wheel",
     [](LabCommands& lab, Words& words) {
         const std::string square = words.Text("the square");
         const int notches = static_cast<int>(words.Number("the number of notches"));
         // The key is optional and is checked before the wheel turns.
         return lab.finger.TurnWheel(square, notches, words.IsOver() ? "" : KeyNamed(words.Text("the key"))), Done;
     }},

    // Eyes and ears
    {"screen", [](LabCommands& lab, Words&) { return ShowScreen(lab.game); }},
    {"room", [](LabCommands&, Words&) { return ShowRoom(); }},
    {"board", [](LabCommands&, Words&) { return ShowLevel(); }},
    {"profile", [](LabCommands&, Words&) { return ShowProfile(); }},
    {"picture", [](LabCommands&, Words& words) { return TakePicture(words.Text("the file")); }},
    {"sounds", [](LabCommands& lab, Words&) { return lab.records.TakeSounds(); }},
    {"errors", [](LabCommands& lab, Words&) { return lab.records.TakeErrors(); }},
    {"actions", [](LabCommands& lab, Words&) { return lab.records.TakeActions(); }},
    {"asked", [](LabCommands& lab, Words&) { return lab.records.TakeAsked(); }},

    // Behind the scenes
    {"service",
     [](LabCommands& lab, Words& words) {
         const std::string name = words.Text("the service");
         // The answer is the whole rest of the line, so it may contain blanks and quotes without
         // being quoted itself.
         return lab.game.Outside().Tell(name, words.Rest("what it answers")), Done;
     }},
    {"set",
     [](LabCommands&, Words& words) {
         const std::string way = words.Text("the member");
         return ChangeProfileMember(way, words.Rest("the value")), Done;
     }},
    {"raise", [](LabCommands&, Words& words) { return Raise(words); }},
    {"studio", AskStudio},
    {"cheat", Cheat},
};

}  // namespace

// Each line gets exactly one answer, even an empty one, which is answered with an error. std::endl
// flushes every time, so a program that waits for the answer before sending its next command isn't
// kept waiting.
void LabCommands::Run(std::istream& commands, std::ostream& answers) {
    for (std::string line; std::getline(commands, line);) answers << platform::TextOfJson(Answer(line)) << std::endl;
}

// Catches what the commands throw, so a failed command ends with an answer and the next line can
// still run. What the command did before it failed is not undone.
Json LabCommands::Answer(const std::string& line) {
    try {
        Words words(line);
        const std::string name = words.Text("the command");
        for (const Command& command : Commands)
            if (name == command.name) return command.run(*this, words);
        throw std::runtime_error(fmt::format("there is no command '{}' yet", name));
    } catch (const std::exception& error) {
        return {{"error", error.what()}};
    }
}

}  // namespace gamelab

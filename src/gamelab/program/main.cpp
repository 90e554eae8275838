/*
 * Turns the command line into LabOptions, starts a LabGame with them and lets LabCommands serve
 * standard input until Run() returns. Clock, zone, screen and settings are first taken as plain
 * texts and converted after parsing, inside the try block, so that a bad one ends the program with
 * a message on standard error and exit code 1.
 */
#include <CLI/CLI.hpp>
#include <cstdio>
#include <iostream>

#include "gamelab/lab_commands.h"
#include "platform/json_text.h"

namespace {

using gamelab::LabOptions;

std::pair<std::string, std::string> ReadSetting(const std::string& text) {
    // The first equals sign splits, so "a=b=c" sets a to "b=c".
    const std::size_t equals = text.find('=');
    if (equals == text.npos) throw std::runtime_error("a setting is NAME=VALUE, not " + text);
    const std::string value = text.substr(equals + 1);
    // A null result stands for text that isn't JSON, so a real null has to be told apart by its
    // spelling. The value true stays as it is, while a bare en becomes a JSON string in quotes.
    const bool isJson = value == "null" || !platform::ParseIfJson(value).is_null();
    return {text.substr(0, equals), isJson ? value : platform::TextOfJson(nlohmann::json(value))};
}

void ReadScreen(const std::string& text, LabOptions& options) {
    if (std::sscanf(text.c_str(), "%5dx%5d", &options.width, &options.height) != 2 || options.width < 1 ||
        options.height < 1)
        throw std::runtime_error("a screen is WIDTHxHEIGHT, as in 1920x1080");
}

}  // namespace

int main(int count, char** arguments) {
    CLI::App app{"Plays the whole game from outside: commands come from standard input, one a line, answers are JSON."};
    LabOptions options;
    // These texts decide when an option is left out, not the defaults in LabOptions, because the
    // conversions below run in any case and overwrite them.
    std::string clock = "2021-03-07T12:00:00Z", zone = "+00:00", screen = "1920x1080";
    std::vector<std::string> settings;
    bool isOffline = false;
    app.add_option("--data", options.data, "the folder that keeps what the player has; a fresh one when left out");
    app.add_option("--content", options.content, "a folder laid over what the game comes with");
    app.add_option("--host", options.host, "a folder laid over what can be downloaded")->check(CLI::ExistingDirectory);
    app.add_option("--accounts", options.accounts, "where the account service keeps its accounts");
    app.add_option("--clock", clock, "the wall clock at the start");
    app.add_option("--zone", zone, "how far local time is ahead of UTC");
    app.add_option("--language", options.language, "of the device, as in en");
    app.add_option("--version", options.version, "of the game, as in 1.5.0");
    app.add_option("--seed", options.seed, "the same seed plays the same game");
    app.add_option("--screen", screen, "the size in pixels");
    app.add_option("--frames", options.framesPerSecond, "frames a second")->check(CLI::PositiveNumber);
    app.add_flag("--offline", isOffline, "there is no network at the start");
    app.add_flag("--editor", options.isEditor, "the level editor instead of the game");
    app.add_option("--set", settings, "a member of the settings, as in useCheats=true");
    // The macro returns from main after --help or a parsing error, before a game or folder is
    // made.
    CLI11_PARSE(app, count, arguments);

    try {
        options.clock = gamelab::ReadClock(clock);
        options.zone = gamelab::ReadZone(zone);
        options.isOnline = !isOffline;
        ReadScreen(screen, options);
        for (const std::string& setting : settings) options.settings.push_back(ReadSetting(setting));
        // The constructor may throw too, for instance when another game holds the data folder; the
        // handler below reports that as well.
        gamelab::LabGame game(options);
        gamelab::LabCommands(game).Run(std::cin, std::cout);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}

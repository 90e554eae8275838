/*
 * Keeps the sections of the cheats window and makes the window itself. Each input frame looks for
 * a room that is ready; once there is one and cheats are allowed, the sections are built anew and
 * the window is made after them. The sections live in one static list, which lookups by name go
 * through as well. Those of the level are handled apart: they are replaced as a whole each time
 * they are asked for.
 */
#include "tools/cheats/cheats.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "game/settings/game_settings.h"
#include "meta/ports/cheat_menu.h"
#include "meta/ports/room_port.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/component_types.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/templates.h"
#include "tools/cheats/room_cheats.h"

namespace tools {
namespace {

constexpr const char* OfTheLevel = "Level";

// LookForRoom makes these sections first, still empty, which fixes their order. A later GetSection
// with the same header and tab finds its place here, and one with a new pair goes to the end.
constexpr std::pair<const char*, const char*> Order[]{{"Coins", "Resources"},      {"Crystals", "Resources"},
                                                      {"Lives", "Resources"},      {"Meta progress", "Default"},
                                                      {"Progress", "Match3"},      {"Events", "Default"},
                                                      {"Integrations", "Default"}, {"Notifications", "Default"},
                                                      {"Localization", "Default"}, {"Room Objects Event", "Default"},
                                                      {"AB Tests", "Default"},     {"Time Shift", "Default"},
                                                      {"Match3", "Match3"},        {"Purchases", "Default"}};

}  // namespace

void Cheats::AddViews() { platform::ComponentTypes::Add<CheatsWindow>(); }

Cheats::Cheats() {
    onFrame = platform::FrameLoop::At(platform::FramePhase::Input).Subscribe([this] { LookForRoom(); });
}

// The window is destroyed with the room's scene.
void Cheats::LookForRoom() {
    const meta::RoomPort* room = meta::RoomPort::Current();
    // This runs every frame, so the test of window also keeps a second one from being made. Once
    // that reference is empty again, the next room that is ready gets a new window.
    if (window || !room || !room->IsWelcomeDialogClosed() || !game::GameSettings::UseCheats()) return;
    // The list outlives the window, so without this the next room would add its cheats to the old
    // ones. References from earlier GetSection calls are invalid from here on.
    Sections().clear();
    for (const auto& [header, tab] : Order) GetSection(header, tab);
    AddResourceCheats();
    AddStoryCheats();
    AddLevelCheats();
    AddOfferCheats();
    AddClockCheats();
    window = platform::Templates::Make<CheatsWindow>("CheatsWindow"_template);
}

std::list<CheatsSection>& Cheats::Sections() {
    // A list keeps its sections in place while others are added, so references to them hold until
    // the section itself is removed.
    static std::list<CheatsSection> sections;
    return sections;
}

CheatsSection& Cheats::GetSection(const std::string& header, const std::string& tab) {
    auto& sections = Sections();
    // Header and tab must both match: the same header in two tabs makes two sections.
    const auto known = std::ranges::find_if(
        sections, [&](const CheatsSection& section) { return section.Header == header && section.Tab == tab; });
    return known == sections.end() ? sections.emplace_back(header, tab) : *known;
}

void Cheats::Show() {
    if (window) window->Show();
}

void Cheats::Hide() {
    if (window) window->Hide();
}

double Cheats::CalcTextWidth(std::string_view text) {
    // Counts the bytes that begin a letter in UTF-8, where continuation bytes have the form
    // 10xxxxxx: a letter of two bytes still counts once and asks for 30.
    const auto letters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
    return CalcTextWidth(static_cast<std::size_t>(letters));
}

// A level's actions hide the window, all but the toggles, so that what they do is seen on the board.
void Cheats::AskLevel(CheatsWindow& asked) {
    // What was offered before has to go first, or each call would add the level's groups once
    // more.
    Sections().remove_if([](const CheatsSection& section) { return section.Tab == OfTheLevel; });
    const meta::CheatMenu menu([&asked] { asked.Hide(); });
    for (const meta::CheatMenu::CheatMenuGroup& group : menu.Groups()) {
        // Added without a search, so two groups of the same name stay apart.
        CheatsSection& section = Sections().emplace_back(group.Name(), OfTheLevel);
        section.IsExpanded = true;
        // The entries stay in the list while menu ends with this call, so the caption keeps its
        // own copy of the action.
        for (const meta::CheatMenu::Action& action : group.Actions())
            section.AddElement({.kind = action.hasInput ? CheatsElement::Kind::Input : CheatsElement::Kind::Button,
                                .caption = [action] { return action.Caption(); },
                                .onUse = action.callback});
    }
}

void Cheats::InitDemo() {
    const auto tell = [](const auto& value) { platform::LogInfo("The demo was set to {}.", value); };
    GetSection("Buttons", "Demo Buttons")
        .AddButton("Plain", [] {})
        .AddButton(
            "Off", [] {}, [] { return false; });
    GetSection("Labels", "Demo Labels").AddLabel("Still").AddLabel("Framed", true).AddLineBreaker().AddDynamicLabel([] {
        return fmt::format("{:.0f} s", platform::Clock::Now());
    });
    // The second toggle starts on, so tell already runs for it while the section is being built.
    GetSection("Toggles", "Demo Toggles").AddToggle("Off", tell).AddToggle("On", tell, {}, true);
    GetSection("Mixed", "Demo Misc")
        .AddLabel("Beside each other")
        .AddButton("Plain", [] {})
        .AddToggle("Off", tell)
        .AddLineBreaker()
        .AddButton("Below", [] {});
    GetSection("Sliders", "Demo Sliders").AddSlider("Part", tell, 0, 1, 0.5).AddSlider("Whole", tell, 1, 10, 3, true);
    GetSection("Inputs", "Demo Buttons with Input")
        .AddButtonInt("Whole number", tell)
        .AddButtonFloat("Number", tell)
        .AddButtonString("Text", tell);
    GetSection("Shortcut", "Demo Value Change Shortcut").AddValueChangeShortcut("Value", 10, tell, {1, 5});
}

const CheatsElement* Cheats::Find(const std::string& name) {
    for (const CheatsSection& section : Sections()) {
        if (section.Tab == OfTheLevel) continue;  // the level may have gone since it was asked
        const std::string front = section.Header + "/";
        // The header is cut off just where it is this section's own; otherwise the name is tried
        // whole. Among the demo's sections "Plain" finds the button in "Buttons", which comes
        // first, and "Mixed/Plain" the one in "Mixed".
        const CheatsElement* found = section.Find(name.starts_with(front) ? name.substr(front.size()) : name);
        if (found) return found;
    }
    return nullptr;
}

}  // namespace tools

/*
 * Measures how long a large set of templates takes to read, to build and to lay out, and how long
 * one pooled piece takes to come and go. ReadTemplates generates the set as JSON, writes it to a
 * folder and reads it back; ReadAll times that work itself, while the other benchmarks do it once
 * before their loop. The scene benchmarks share the process-wide templates and frame loop, so they
 * reset the loop before building and again at the end.
 */
#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include <string>

#include "platform/component_types.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/passing_folder.h"
#include "platform/pool.h"
#include "platform/stage/canvas.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/templates.h"
#include "views/components.h"
#include "views/rect.h"
#include "views/view.h"

namespace {

using platform::Object;
using platform::Templates;

// The names have to match the JSON in ReadTemplates: "Title" comes from Popup, "Price 9" from the
// last of the rows 0 to 9, and "OnBuyClicked" is what the button of each row calls.
class Window : public views::View {
    views::Part<stage::TextView> title{*this, "Title"};
    views::Part<stage::TextView> price{*this, "Price 9"};
    views::Operation buy{*this, "OnBuyClicked", [] {}};
};

class Piece : public views::View {
    views::Part<stage::SpriteView> body{*this, "Body"};
    views::Part<> shadow{*this, "Shadow"};
};

// With the shared Button and Popup this makes 2 + 80 + 200 = 282 templates, and 80 * 10 = 800
// rows.
constexpr int Windows = 80;
constexpr int Pieces = 200;

// More windows and pieces than the game has, the windows with ten rows each.
void ReadTemplates() {
    views::AddComponents();
    platform::ComponentTypes::Add<Window, Piece>();
    std::string rows;
    // Each row starts with a comma because it follows the "Head" entry of a window's body.
    for (int i = 0; i < 10; ++i)
        rows += fmt::format(R"(, "Row {0}": {{"Row": {{"gap": 10}}, "parts": {{
            "Icon": {{"SpriteView": {{"color": "#FF8800"}}}},
            "Price {0}": {{"TextView": {{"plain": "180", "size": 40, "color": "#FFFFFF"}}}},
            "Buy": {{"like": "Button", "Button": {{"calls": "OnBuyClicked"}}}}}}}})",
                            i);
    // This text isn't formatted, so its braces stand single. The outermost object stays open for
    // the windows and pieces.
    std::string all = R"({"Button": {"Rect": {"size": [320, 110]}, "SpriteView": {}, "Button": {}, "parts": {
        "Label": {"Rect": {"fill": 10}, "TextView": {"plain": "Take it", "size": 44}}}},
        "Popup": {"Rect": {"fill": 0}, "parts": {"Title": {"TextView": {"plain": "Shop", "size": 60}}}})";
    // The rows go in as an argument, so their braces aren't read as format fields a second time.
    for (int i = 0; i < Windows; ++i)
        all += fmt::format(R"(, "Window {}": {{"like": "Popup", "Window": {{}}, "parts": {{
            "Body": {{"Column": {{"gap": 5}}, "parts": {{"Head": {{}}{}}}}}}}}})",
                           i, rows);
    for (int i = 0; i < Pieces; ++i)
        all += fmt::format(R"(, "Piece {}": {{"Piece": {{}}, "parts": {{
            "Shadow": {{"SpriteView": {{}}}}, "Body": {{"SpriteView": {{}}, "parts": {{
                "Eyes": {{"SpriteView": {{}}}}, "Mouth": {{"SpriteView": {{}}}}}}}}, "Badge": {{"active": false, "SpriteView": {{}}}}}}}})",
                           i);
    const platform::PassingFolder folder;
    // The last brace closes the object that was opened with "Button".
    platform::Files::Write(folder / "all.json", all + "}");
    Templates::ReadFolder(folder);
}

void ReadAll(benchmark::State& state) {
    for (auto _ : state) ReadTemplates();
}

void MakeAll(benchmark::State& state) {
    ReadTemplates();
    const std::vector<std::string> names = Templates::Names();
    for (auto _ : state) {
        for (const std::string& name : names) Templates::Make(name);
        // Clearing up between rounds isn't part of making, so the clock stands still for it.
        state.PauseTiming();
        platform::FrameLoop::Reset();
        state.ResumeTiming();
    }
}

void LayOut660(benchmark::State& state) {
    platform::FrameLoop::Reset();
    ReadTemplates();
    Object& canvas = Object::Make("Canvas");
    canvas.Add<stage::Canvas>();
    // Each button has a rectangle of its own and one for its label, so 330 buttons give 660.
    for (int i = 0; i < 330; ++i) Templates::Make("Button", &canvas);
    for (auto _ : state) views::LayOut();
    platform::FrameLoop::Reset();
}

void LayOutWindow(benchmark::State& state) {
    platform::FrameLoop::Reset();
    ReadTemplates();
    Object& canvas = Object::Make("Canvas");
    canvas.Add<stage::Canvas>();
    Templates::Make("Window 1", &canvas);
    // Nothing changes between rounds, so this is the cost of laying out a window that stands as it
    // did.
    for (auto _ : state) views::LayOut();
    platform::FrameLoop::Reset();
}

void SpawnPiece(benchmark::State& state) {
    platform::FrameLoop::Reset();
    ReadTemplates();
    platform::Pool& pool = platform::Pool::Named("Pieces");
    Object& board = Object::Make("Board");
    // The piece goes back in the round that took it, so no more than one is out at a time.
    for (auto _ : state) pool.Despawn(*pool.Spawn("Piece 1", &board));
    platform::FrameLoop::Reset();
}

BENCHMARK(ReadAll)->Unit(benchmark::kMillisecond);
BENCHMARK(MakeAll)->Unit(benchmark::kMillisecond);
BENCHMARK(LayOut660)->Unit(benchmark::kMicrosecond);
BENCHMARK(LayOutWindow)->Unit(benchmark::kMicrosecond);
BENCHMARK(SpawnPiece)->Unit(benchmark::kMicrosecond);

}  // namespace

/*
 * Writes level files that hold pieces of many kinds and puts their views through everything on a
 * list of requests. AllPieces supplies the values, Exhibition packs them into levels of 9 by 9
 * squares as JSON text, and PieceViews saves each level to a file and opens it. The deeds run in
 * order on all views of a level, so each starts from what the one before it left. Whatever is
 * logged at a level other than Info fails the deed under way, and in the end every view must be
 * idle again.
 */
#include <fmt/core.h>
#include <gmock/gmock.h>

#include <fstream>

#include "board_view/config/m3_elements_config.h"
#include "shown_board.h"
#include "test_folder.h"

namespace board_view {
namespace {

using engine::M3Element;

// A piece's values as a level file has them, and how many squares wide it is.
struct Sample {
    // Members of a JSON object without its braces and without row and column, which Exhibition
    // adds.
    std::string values;
    // Also its height: a sample with width 2 covers two by two squares.
    int width = 1;
};

// All kinds of pieces but hearts, MatchRound and HoneyKite, with the numbers of lives that look different.
std::vector<Sample> AllPieces() {
    std::vector<Sample> samples;
    // Makes one sample for each number of lives from 1 to mostLives, so add(20, 3) gives three.
    // The text in more is put right behind the lives and must begin with a comma.
    const auto add = [&](int kind, int mostLives = 1, const std::string& more = "", int width = 1) {
        for (int lives = 1; lives <= mostLives; ++lives)
            samples.push_back({fmt::format(R"("k":{},"l":{}{})", kind, lives, more), width});
    };
    for (int color = 2; color <= 12; ++color) add(2, 1, fmt::format(R"(,"clr":{})", color));
    add(2, 1, R"(,"clr":20)");
    for (const int kind : {20, 22, 28, 31, 33, 15, 23, 112, 114}) add(kind, 3);
    for (const int kind : {113, 116, 120}) add(kind, 2);
    add(119, 4);
    for (const int kind : {5, 9, 25, 26, 32, 37, 50, 51, 52, 53, 70, 71, 101, 102, 103, 104, 105, 109, 110, 111})
        add(kind);
    add(23, 1, R"(,"dstrclr":6)");
    add(71, 1, R"(,"clr":8)");
    add(60, 1, R"(,"ih":true)");
    add(60);
    add(115, 1, R"(,"clr":5,"rd":3,"rid":1,"rta":15)");
    add(38, 1, R"(,"mtk":6,"mtc":5,"dg":{"dga":[]})");
    add(38, 1, R"(,"mtk":50,"mtc":5,"mic":true,"dg":{"dga":[]})");
    add(36, 1, R"(,"dg":{"dga":[]})");
    // Doubled braces are how fmt writes a single one, so the text holds an object with the
    // blocker's values.
    for (const int blocker : {1, 2, 3, 4, 5})
        add(2, 1, fmt::format(R"(,"clr":7,"b":{{"k":2,"l":1,"bk":{}}})", blocker));
    for (const int lives : {2, 3}) add(60, 1, fmt::format(R"(,"b":{{"k":2,"l":{},"bk":2}})", lives));
    // The three offsets name the other squares of the two by two piece, counted from its lower
    // left one: right, above, and above right. Place puts a piece on exactly those squares.
    add(107, 4, R"(,"mawf":[{"x":1,"y":0},{"x":0,"y":-1},{"x":1,"y":-1}])", 2);
    add(117, 4, R"(,"bmawf":[{"x":1,"y":0},{"x":0,"y":-1},{"x":1,"y":-1}])", 2);
    return samples;
}

// Levels that show the samples one after the other. A large piece takes two rows; marbles fill the rest.
class Exhibition {
public:
    explicit Exhibition(const std::vector<Sample>& samples) {
        for (const Sample& sample : samples) Place(sample);
        Finish();
    }
    const std::vector<std::string>& Levels() const { return levels; }

private:
    static constexpr int Side = 9;

    void Place(const Sample& sample) {
        // A piece that would stick out on the right starts a new row, below the tallest piece of
        // the current one. The old height must be added before it is set back to 1.
        if (column + sample.width > Side) column = 0, row += height, height = 1;
        // The bottom row is kept free of samples. A small piece may still stand in row 7 and a
        // large one in rows 6 and 7; anything lower opens the next level.
        if (row + sample.width > Side - 1) Finish();
        height = std::max(height, sample.width);
        const int bottom = row + sample.width - 1;
        Add(bottom, column, sample.values);
        // The sample itself goes to the lower left square, and the other three get a companion
        // piece: kind 108 for a 107, otherwise kind 118.
        if (sample.width > 1)
            for (const auto& [r, c] : {std::pair(bottom, column + 1), {row, column}, {row, column + 1}})
                Add(r, c, sample.values.starts_with("\"k\":107") ? R"("k":108)" : R"("k":118)");
        column += sample.width;
    }
    // A sample that brings its own "rd" keeps it, and the others get -1, so the key never appears
    // twice.
    void Add(int r, int c, const std::string& values) {
        pieces += fmt::format(R"({}{{"r":{},"c":{},{}{}}})", pieces.empty() ? "" : ",", r, c, values,
                              values.find("\"rd\"") == std::string::npos ? ",\"rd\":-1" : "");
    }
    // Turns the collected pieces into a level and starts over at the upper left. With nothing
    // collected it does nothing, so the constructor's last call adds no empty level.
    void Finish() {
        if (pieces.empty()) return;
        std::string cells;
        for (int r = 0; r < Side; ++r)
            for (int c = 0; c < Side; ++c)
                cells += fmt::format(R"({}{{"r":{},"c":{}}})", cells.empty() ? "" : ",", r, c);
        constexpr const char* Unused = R"({"clr":[],"cls":[],"els":[],"hw":[],"vw":[],"p":[]})";
        levels.push_back(fmt::format(
            R"({{"id":1,"level_version":"1","level_name":"All","ft":{{"MaxRowCount":{0},"MaxColumnCount":{0},"trn":20,)"
            R"("clr":[4,5,6,8],"cls":[{1}],"els":[{2}],"hw":[],"vw":[],"cnv":[],"p":[],"t1k":1,"m1":99,"m1c":4}},)"
            R"("st":{3},"tt":{3}}})",
            Side, cells, pieces, Unused));
        pieces.clear();
        row = column = 0;
        height = 1;
    }

    std::vector<std::string> levels;
    std::string pieces;
    int row = 0;
    int column = 0;
    int height = 1;
};

// Things that the board asks of a piece's view, each with the time that it may take.
struct Deed {
    const char* name;
    // Lambdas without captures convert to plain function pointers, which lets the whole table be
    // constexpr.
    void (*run)(M3ElementView& view);
    double seconds = 0.3;
};
// The order matters: deselect, bounce back, stop sliding and light each undo an earlier deed.
// Without them the views might not be idle at the end.
constexpr Deed Deeds[]{
    {"select", [](M3ElementView& view) { view.SetSelected(true); }, 1},
    {"deselect", [](M3ElementView& view) { view.SetSelected(false); }, 1},
    {"tap", [](M3ElementView& view) { view.AnimateInteractiveAction(); }, 0.1},
    {"refuse", [](M3ElementView& view) { view.AnimateElementNoAction(); }},
    {"fall", [](M3ElementView& view) { view.AnimateFall(); }},
    {"bounce",
     [](M3ElementView& view) {
         view.AnimateFallBounce({1.1, 0.9}, 0.1);
     },
     0.15},
    {"bounce back",
     [](M3ElementView& view) {
         view.AnimateFallBounce({1, 1}, 0.1);
     },
     0.15},
    {"land", [](M3ElementView& view) { view.AnimateFallEnd(); }},
    {"slide", [](M3ElementView& view) { view.AnimateSideBounce(true, false, false); }, 0.1},
    {"stop sliding", [](M3ElementView& view) { view.AnimateSideBounce(true, true, true); }, 0.5},
    {"hint", [](M3ElementView& view) { view.ForceIdleAction(); }},
    {"darken",
     [](M3ElementView& view) {
         view.AnimateDarklight({0.6F, 0.6F, 0.6F, 1}, 0.1);
     }},
    {"light", [](M3ElementView& view) { view.AnimateDarklight({}, 0.1); }},
    {"feel a hit", [](M3ElementView& view) { view.GetElemView()->AnimatePseudoDamage(); }},
    {"lose a life",
     [](M3ElementView& view) {
         // The picture and the view's own count of lives are told separately, so both have to be
         // set.
         view.GetElemView()->AnimateDamageTo(1);
         view.UpdateElemLives(1);
     }},
    {"appear", [](M3ElementView& view) { view.GetElemView()->PlayShowBonusAnim([] {}); }, 0.5},
};

class PieceViews : public BoardView, public testing::WithParamInterface<char> {
protected:
    PieceViews() {
        SetLook(GetParam());
        onLine = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
            if (line.level != platform::LogLevel::Info) complaints.push_back(line.text);
        });
    }
    // The look is shared with the other tests, so it goes back to the one they expect.
    ~PieceViews() override { SetLook('B'); }

    void Open(const std::string& level) {
        // The stream is a temporary that closes at the end of this statement, so the file is
        // complete before the session reads it.
        std::ofstream(folder / "level.json") << level;
        session->Open(folder / "level.json");
    }
    std::vector<M3ElementView*> Views() const {
        std::vector<M3ElementView*> views;
        for (const M3Element* piece : session->Engine().board.EnumerateElements())
            if (M3ElementView* view = visualizer->GetElementView(*piece)) views.push_back(view);
        return views;
    }

    TestFolder folder;
    std::vector<std::string> complaints;
    // Comes after complaints, so that the callback ends before the list it fills.
    platform::Subscription onLine;
};

TEST_P(PieceViews, ShowEveryKindAndDoAllThatTheBoardAsks) {
    int number = 0;
    const Exhibition exhibition(AllPieces());
    for (const std::string& level : exhibition.Levels()) {
        Open(level);
        ExpectAllSeen();
        session->Wait(0.7);
        TakePicture(fmt::format("pieces_{}_{}", GetParam(), ++number));
        for (const Deed& deed : Deeds) {
            SCOPED_TRACE(deed.name);
            // The views are gathered anew for every deed, so none is used that an earlier deed has
            // replaced.
            for (M3ElementView* view : Views()) deed.run(*view);
            session->Wait(deed.seconds);
            // Clearing the list afterwards charges a complaint to one deed only. Those from
            // opening the level fall to the first deed.
            EXPECT_THAT(complaints, testing::IsEmpty());
            complaints.clear();
        }
        for (const M3ElementView* view : Views()) EXPECT_EQ(view->State(), ViewState::Idle) << view->GetObject().Name();
        TakePicture(fmt::format("pieces_{}_{}_after", GetParam(), number));
    }
}

INSTANTIATE_TEST_SUITE_P(Looks, PieceViews, testing::Values('A', 'B'));

}  // namespace
}  // namespace board_view

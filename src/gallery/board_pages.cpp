/*
 * Lays the views of the board out on pages and lets a click turn to the next one. BoardPages asks
 * once for all views; at each turn it takes down the old wall and has a new Hanging walk through
 * all of them, which builds the objects of the wanted page and merely counts places for the rest.
 * A pose that is hung becomes an Exhibit, which makes its own view, fits it into its square and,
 * for a deed, starts over after each round.
 */
#include "gallery/board_pages.h"

#include <fmt/core.h>

#include <algorithm>
#include <filesystem>

#include "board_view/board_components.h"
#include "board_view/config/m3_elements_config.h"
#include "board_view/match3_pool.h"
#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "gallery/board/board_poses.h"
#include "platform/stage/camera.h"
#include "platform/stage/mask.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/templates.h"

namespace gallery {
namespace {

using platform::Object;
using platform::Vector2;

constexpr double HalfHeight = 6.75;
constexpr double HalfWidth = HalfHeight * 16 / 9;
constexpr double Pitch = 1.5;  // from one pose to the next
constexpr double RowHeight = 2.2;
const stage::Color Dusk{0.4F, 0.33F, 0.55F, 1};

void Write(Object& parent, Vector2 place, std::string text, double size, stage::AlignX align) {
    Object& label = Object::Make("label", &parent);
    label.SetPosition(place);
    label.Add<stage::TextView>(std::move(text), stage::TextStyle{.size = size, .alignX = align});
}

void Surround(stage::Box& box, const Object& object, const Object& holder) {
    if (const auto* sprite = object.Find<stage::SpriteView>(); sprite && sprite->IsActive() && sprite->GetSprite()) {
        const platform::Affine toWorld = sprite->PictureToWorld();
        const stage::Box& drawn = sprite->GetSprite()->drawn;
        for (const Vector2 corner : {Vector2{drawn.left, drawn.bottom}, Vector2{drawn.right, drawn.top}}) {
            const Vector2 place = holder.ToLocal(toWorld.Apply(corner));
            box = {std::min(box.left, place.x), std::min(box.bottom, place.y), std::max(box.right, place.x),
                   std::max(box.top, place.y)};
        }
    }
    for (const Object* child : object.Children()) Surround(box, *child, holder);
}

// Shows a pose in a square of its own. A deed is done again and again.
class Exhibit : public platform::Component {
public:
    Exhibit(std::string itsName, const BoardPose& itsPose, double itsRound, double wait)
        : name(std::move(itsName)), pose(itsPose), round(itsRound), delay(wait) {}

protected:
    void Started() override { Start(Perform()); }

private:
    platform::Routine Perform() {
        co_await platform::Seconds(delay);
        while (true) {
            Object* view = MakeBoardView(name, GetObject());
            if (!view) co_return;
            const platform::Ref<Object> shown(*view);
            // Comes before the pose: the size is taken from the view as it was made, so a movement
            // under way doesn't alter it.
            Fit(*view);
            pose.strike(*view);
            if (round == 0) co_return;
            co_await platform::Seconds(round);
            // During the wait the view may have been taken away or put elsewhere, for instance by
            // the visualizer in BoardPages. One that is no longer here must not be given back a
            // second time.
            if (shown && shown->Parent() == &GetObject()) board_view::Match3Pool().Despawn(*shown);
        }
    }

    // What is larger than its square is shown smaller, with its middle in the middle.
    void Fit(Object& view) const {
        stage::Box box;
        Surround(box, view, GetObject());
        const double size = std::max(box.Width(), box.Height());
        if (size <= Pitch) return;
        // A view 3 wide gets 0.5. One 5 wide would get 0.3 but stops at 0.4; it stays 2 wide, and
        // the holder's mask cuts off the rest.
        const double scale = std::max(Pitch / size, 0.4);
        view.SetScale(view.Scale() * scale);
        // For a view at the holder's origin this puts the middle at zero: with a middle at 0.6 and
        // a scale of 0.5, shrinking brings it to 0.3, and the shift takes away just that.
        view.SetPosition(view.Position() - box.Middle() * scale);
    }

    std::string name;
    BoardPose pose;
    double round;  // 0: it stays as it is
    double delay;
};

// Places the views in rows, from one page to the next; only those of one page are hung.
class Hanging {
public:
    Hanging(Object& itsWall, int wantedPage) : wall(itsWall), wanted(wantedPage) {}

    void Add(const BoardView& view) {
        const std::string& newFile = platform::Templates::FileOf(view.name);
        if (!file.empty() && newFile != file) TurnPage();
        file = newFile;
        const int count = static_cast<int>(view.looks.size() + view.deeds.size());
        // Keeps a title together with its first poses, four at most: at x = 6 a view with four
        // would end at 12, past 11.6, and gets a new row, while one with two ends at 9 and stays.
        if (x > -Side && x + Pitch * std::min(count, 4) > Side) NewRow();
        if (IsWanted()) Write(wall, {x, y + 0.95}, view.name, TitleSize, stage::AlignX::Left);
        const double width = stage::TextLayout::Of(view.name, {.size = TitleSize}).size.x;
        const double end = x + width;
        const double row = y;
        for (const BoardPose& look : view.looks) Hang(view.name, look, 0, 0);
        for (std::size_t i = 0; i < view.deeds.size(); ++i) {
            const bool isFilm = view.deeds[i].caption.empty();
            // The poses of a film start at equal parts of the round: six in 1.2 seconds wait 0,
            // 0.2 and so on up to 1.0, so they show different stages side by side.
            const double part = static_cast<double>(i) / static_cast<double>(view.deeds.size());
            Hang(view.name, view.deeds[i], view.round, isFilm ? view.round * part : FirstDeeds);
        }
        // On the same row the next view must clear both the poses and the title, whichever is
        // longer. Once the poses have run on to another row, the title is no longer in the way.
        x = (y == row ? std::max(x, end) : x) + 0.4;
    }
    int Pages() const { return page; }
    const std::string& File() const { return shownFile; }

private:
    static constexpr double TitleSize = 0.24;
    static constexpr double FirstDeeds = 1.08;  // seconds; so a picture after the usual three shows them half done
    static constexpr double Side = HalfWidth - 0.4;
    static constexpr double Top = HalfHeight - 1.9;

    bool IsWanted() {
        if (page == wanted) shownFile = file;
        return page == wanted;
    }
    void TurnPage() {
        ++page;
        x = -Side;
        y = Top;
    }
    void NewRow() {
        x = -Side;
        y -= RowHeight;
        // Rows start at 4.85 and go down by 2.2; the sixth would be at -6.15, below -5.85, so a
        // page has five.
        if (y < -HalfHeight + 0.9) TurnPage();
    }
    void Hang(const std::string& name, const BoardPose& pose, double round, double wait) {
        if (x + Pitch > Side + 0.1) NewRow();
        if (IsWanted()) {
            Object& holder = Object::Make(name, &wall);
            holder.SetPosition({x + Pitch / 2, y});
            holder.SetScale(0.9);
            // The division undoes the holder's scale: the mask is 1.5 wide on the wall, while a
            // view fitted to 1.5 takes up 1.35 and leaves a margin.
            constexpr double Half = Pitch / 2 / 0.9;
            holder.Add<stage::Mask>().SetBox({-Half, -Half, Half, Half});
            holder.Add<Exhibit>(name, pose, round, wait);
            Write(wall, {x + Pitch / 2, y - 0.86}, pose.caption, 0.17, stage::AlignX::Middle);
        }
        x += Pitch;
    }

    Object& wall;
    int wanted;
    int page = 1;
    double x = -Side;
    double y = Top;
    std::string file;
    std::string shownFile;
};

class BoardPages : public platform::Component {
public:
    BoardPages(int firstPage, std::string itsLook) : page(firstPage), look(std::move(itsLook)) {}

protected:
    void Started() override {
        all = AllBoardViews();
        auto& everywhere = GetObject().Add<stage::PointerTarget>();
        everywhere.SetBox({-HalfWidth, -HalfHeight, HalfWidth, HalfHeight});
        onClick = everywhere.Clicked.Subscribe([this] { Turn(page + 1); });
        Turn(page);
    }

private:
    void Turn(int next) {
        if (wall) wall->Destroy();
        wall = Object::Make("wall", &GetObject());
        page = next;
        Hanging hanging(*wall, page);
        for (const BoardView& view : all) hanging.Add(view);
        // Past the last page it goes back to the first, and the empty wall just made is destroyed
        // by that call. There is at least one page, so page 1 doesn't end up here again.
        if (page > hanging.Pages()) return Turn(1);
        Write(*wall, {0, HalfHeight - 0.45},
              fmt::format("{} · {} of {} · look {}", std::filesystem::path(hanging.File()).stem().string(), page,
                          hanging.Pages(), look),
              0.36, stage::AlignX::Middle);
    }

    board_view::TolvarMatchVisualizer visualizer;  // takes away what is over, as on the board
    std::vector<BoardView> all;
    platform::Ref<Object> wall;
    platform::Subscription onClick;
    int page;
    std::string look;
};

}  // namespace

// Needs a look of at least one character: the first one is what SetLook gets, and the whole text
// goes into the heading. Components and look are set before BoardPages is added, since that makes
// views as soon as it starts.
void HangBoard(int page, const std::string& look) {
    board_view::AddBoardComponents();
    board_view::SetLook(look.front());
    stage::Screen::SetBackground(Dusk);
    Object& world = Object::Make("board pages");
    world.Add<stage::Camera>().SetHalfHeight(HalfHeight);
    world.Add<BoardPages>(page, look);
}

}  // namespace gallery

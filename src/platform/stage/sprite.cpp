/*
 * Reads the sprites of an atlas from its list, keeps them by name, and makes further ones from
 * pictures and files. Load first takes the pages and then the sprites, which share the texture of
 * their page. A texture gets a function that supplies its pixels, so the page file is chosen when
 * that function runs and not when the list is read. Positions are turned from points with y down
 * into board units with y up, measured from the pivot.
 */
#include "platform/stage/sprite.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <memory>
#include <set>
#include <sstream>
#include <stdexcept>
#include <utility>

#include "platform/files.h"
#include "platform/log.h"
#include "platform/stage/atlas_page.h"
#include "platform/stage/canvas.h"
#include "platform/stage/renderer.h"
#include "platform/stage/texture.h"

namespace stage {
namespace {

constexpr double UnitsPerPoint = 0.01;  // points are those of the drawings: 100 make a board unit

std::map<std::string, Sprite, std::less<>> sprites;
std::vector<Sprite> pagesOfAtlas;
std::set<std::string, std::less<>> missing;

// Pages come in two sizes with the same layout, for ordinary and for dense screens. The large ones are too much for a
// computer without a graphics card.
std::filesystem::path PageFile(const std::filesystem::path& folder, const std::string& name) {
    // ScreenChanged uses the same 1.3; if the two differed, crossing one limit would not bring in
    // the pages of the other size.
    bool isDense = Canvas::PixelsPerUnit() > 1.3 && !Renderer::IsSlow();
    return folder / (name + (isDense ? "@2" : "@1") + ".page");
}

// The numbers of a line one by one, and what stands behind them.
class Line {
public:
    explicit Line(std::string_view text) : left(text) {}

    // Takes a number and the one character behind it: "12 7 pig" gives 12 and leaves "7 pig". Each
    // line ends in a name, so a number with nothing behind it means damage. A second space in a
    // row fails too, as from_chars skips none.
    double Number() {
        double number = 0;
        const auto [end, problem] = std::from_chars(left.data(), left.data() + left.size(), number);
        const auto length = static_cast<std::size_t>(end - left.data());
        if (problem != std::errc() || length == left.size()) throw std::runtime_error("their list is damaged");
        left.remove_prefix(length + 1);
        return number;
    }
    std::string Rest() const { return std::string(left); }

private:
    std::string_view left;
};

struct Page {
    std::shared_ptr<Texture> texture;
    float width, height;
};

// A drawing of 100 by 50 with its pivot at (50, 50), the middle of its lower edge, gives left
// -0.5, bottom 0, right 0.5 and top 0.5.
Box BoxAround(double x, double y, double width, double height, Vector2 pivot) {  // from the top left
    return {(x - pivot.x) * UnitsPerPoint, (pivot.y - y - height) * UnitsPerPoint,
            (x + width - pivot.x) * UnitsPerPoint, (pivot.y - y) * UnitsPerPoint};
}

Sprite ReadSprite(Line line, const std::vector<Page>& pages) {
    const auto next = [&] { return line.Number(); };
    // A page number outside the list throws here, and Load turns that into its warning.
    const Page& page = pages.at(static_cast<std::size_t>(next()));
    // Declarations separated by commas are evaluated from left to right, so their order must match
    // that of the numbers in the line. As arguments of one call they could be read in any order.
    const double pageX = next(), pageY = next(), pivotX = next(), pivotY = next(), wholeWidth = next(),
                 wholeHeight = next(), x = next(), y = next(), width = next(), height = next();
    const Vector2 pivot{pivotX, pivotY};
    Sprite sprite;
    sprite.bounds = BoxAround(0, 0, wholeWidth, wholeHeight, pivot);
    sprite.drawn = BoxAround(x, y, width, height, pivot);
    for (double* side : {&sprite.border.left, &sprite.border.bottom, &sprite.border.right, &sprite.border.top})
        *side = next() * UnitsPerPoint;
    // Each path begins with the number of its points, and the number of paths comes before them
    // all.
    for (double paths = next(); paths > 0; --paths) {
        std::vector<Vector2>& path = sprite.outline.emplace_back();
        for (double points = next(); points > 0; --points) {
            const double pointX = next(), pointY = next();
            path.push_back(Vector2{pointX - pivot.x, pivot.y - pointY} * UnitsPerPoint);
        }
    }
    sprite.texture = page.texture;
    // Shares of the page from 0 to 1, so they fit both sizes of a page: x 256 on a width of 1024
    // is 0.25.
    sprite.left = static_cast<float>(pageX) / page.width;
    sprite.top = static_cast<float>(pageY) / page.height;
    sprite.right = static_cast<float>(pageX + width) / page.width;
    sprite.bottom = static_cast<float>(pageY + height) / page.height;
    sprite.name = line.Rest();
    return sprite;
}

// Counts the edges that lie to the right of the point at its height; an odd number means inside. A
// level edge fails the first test, so the division never meets equal heights. An empty path gives
// false, as the loop doesn't run.
bool IsInside(const std::vector<Vector2>& path, Vector2 point) {
    bool isInside = false;
    for (std::size_t i = 0, last = path.size() - 1; i < path.size(); last = i++) {
        Vector2 a = path[i], b = path[last];
        if ((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
            isInside = !isInside;
    }
    return isInside;
}

// The callers pass the size in board units, and the pivot as a share from the lower left: 2 by 1
// with a pivot of (0.5, 0.5) reaches from (-1, -0.5) to (1, 0.5).
Sprite Whole(std::string name, Vector2 pixels, Vector2 pivot, std::shared_ptr<Texture> texture) {
    Sprite sprite;
    sprite.name = std::move(name);
    sprite.bounds =
        sprite.drawn = {-pivot.x * pixels.x, -pivot.y * pixels.y, (1 - pivot.x) * pixels.x, (1 - pivot.y) * pixels.y};
    sprite.texture = std::move(texture);
    return sprite;
}

Picture WithoutColors(Picture picture) {
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
        std::uint8_t* pixel = &picture.pixels[i];
        // The weights add up to 1000, so white stays 255 and nothing overflows a byte. The fourth
        // byte of each pixel is left as it is.
        std::fill_n(pixel, 3, static_cast<std::uint8_t>((299 * pixel[0] + 587 * pixel[1] + 114 * pixel[2]) / 1000));
    }
    return picture;
}

}  // namespace

const Sprite& Sprite::Grey() const {
    if (grey) return *grey;
    auto copy = std::make_shared<Sprite>(*this);
    // The function holds copies of the texture pointer and the edges instead of the sprite, which
    // may be replaced before the pixels are needed. Its picture is only the cut-out part, so the
    // copy's edges become 0 and 1.
    copy->texture = std::make_shared<Texture>([from = texture, x = left, y = top, toX = right, toY = bottom] {
        return WithoutColors(from->Read(x, y, toX, toY));
    });
    copy->left = copy->top = 0, copy->right = copy->bottom = 1;
    grey = std::move(copy);
    return *grey;
}

// The box is tested first as the cheaper check; a sprite without an outline is covered all over
// its box.
bool Sprite::Covers(Vector2 point) const {
    if (!bounds.Holds(point)) return false;
    return outline.empty() ||
           std::any_of(outline.begin(), outline.end(), [&](const auto& path) { return IsInside(path, point); });
}

// Any exception ends in one warning, and sprites stored before the damaged line stay.
void Sprites::Load(const std::filesystem::path& folder) try {
    std::istringstream list(platform::Files::Read(folder / "sprites.txt").value());
    std::vector<Page> pages;
    pagesOfAtlas.clear();
    std::string text;
    // An empty line parts the pages from the sprites.
    while (std::getline(list, text) && !text.empty()) {
        Line line(text);
        const double width = line.Number(), height = line.Number();
        const std::string name = line.Rest();
        auto texture = std::make_shared<Texture>([folder, name] { return AtlasPage::Open(PageFile(folder, name)); });
        pages.push_back({texture, static_cast<float>(width), static_cast<float>(height)});
        pagesOfAtlas.push_back(Whole(name, Vector2{width, height} * UnitsPerPoint, {0.5, 0.5}, std::move(texture)));
    }
    while (std::getline(list, text)) {
        Sprite sprite = ReadSprite(Line(text), pages);
        std::string name = sprite.name;
        // Loading a name again assigns to the same map element, so pointers from Find stay valid
        // and show the new sprite.
        sprites[std::move(name)] = std::move(sprite);
    }
} catch (const std::exception& error) {
    platform::LogWarning("No sprites in {}: {}", folder.string(), error.what());
}

const Sprite* Sprites::Find(std::string_view name) {
    if (auto found = sprites.find(name); found != sprites.end()) return &found->second;
    if (missing.emplace(name).second) platform::LogWarning("No sprite named {}", name);
    return nullptr;
}

bool Sprites::Has(std::string_view name) { return sprites.contains(name); }

const Sprite& Sprites::Add(std::string name, Picture picture, double pixelsPerUnit) {
    // Worked out before the picture is moved into the function below.
    Vector2 size{picture.width / pixelsPerUnit, picture.height / pixelsPerUnit};
    auto texture = std::make_shared<Texture>([picture = std::move(picture)] { return picture; });
    return sprites[name] = Whole(name, size, {0.5, 0.5}, std::move(texture));
}

const Sprite* Sprites::FromFile(const std::filesystem::path& file, Vector2 pivot, double pixelsPerUnit) {
    struct Known {
        Sprite sprite;
        std::filesystem::file_time_type changed;
        Vector2 pivot;
        double pixelsPerUnit;
    };
    static std::map<std::filesystem::path, Known> fromFiles;
    std::error_code none;
    auto changed = std::filesystem::last_write_time(file, none);
    auto known = fromFiles.find(file);
    // A sprite is made anew when the file's time, the pivot or the scale differs from last time.
    if (known != fromFiles.end() && known->second.changed == changed && known->second.pivot == pivot &&
        known->second.pixelsPerUnit == pixelsPerUnit)
        return &known->second.sprite;
    Picture picture = Picture::Load(file);
    if (picture.IsEmpty()) return nullptr;
    Vector2 size{picture.width / pixelsPerUnit, picture.height / pixelsPerUnit};
    // The picture already read is given away at the first call, so it isn't kept twice; later
    // calls read the file again. Giving it away changes the captured value, hence mutable.
    auto texture = std::make_shared<Texture>([file, first = std::move(picture)]() mutable {
        return first.IsEmpty() ? Picture::Load(file) : std::exchange(first, {});
    });
    fromFiles[file] = {Whole(file.stem(), size, pivot, std::move(texture)), changed, pivot, pixelsPerUnit};
    return &fromFiles[file].sprite;
}

std::vector<std::string> Sprites::Names() {
    std::vector<std::string> names;
    for (const auto& [name, sprite] : sprites) names.push_back(name);
    return names;
}

std::vector<Sprite> Sprites::Pages(std::string_view folder) {
    std::vector<Sprite> found;
    // A page belongs to what stands before its last underscore: "board_2" to "board". A name
    // without one is compared whole.
    for (const Sprite& page : pagesOfAtlas)
        if (std::string_view(page.name).substr(0, page.name.rfind('_')) == folder) found.push_back(page);
    return found;
}

void Sprites::ScreenChanged() {
    static bool wasDense = false;
    bool isDense = Canvas::PixelsPerUnit() > 1.3;
    // Stores the new state and compares the old one, so textures are dropped only when the limit
    // is crossed.
    if (std::exchange(wasDense, isDense) == isDense) return;
    Texture::ForgetAll();
}

void Sprites::SceneChanged() { Texture::SceneChanged(); }

}  // namespace stage

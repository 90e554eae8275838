#include "platform/stage/sprite.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <set>
#include <utility>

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
    bool isDense = Canvas::PixelsPerUnit() > 1.3 && !Renderer::IsSlow();
    return folder / (name + (isDense ? "@2" : "@1") + ".page");
}

std::vector<Vector2> ReadPath(const nlohmann::json& numbers, Vector2 pivot) {
    std::vector<Vector2> path;
    for (std::size_t i = 0; i + 1 < numbers.size(); i += 2)
        path.push_back(Vector2{numbers[i].get<double>() - pivot.x, pivot.y - numbers[i + 1].get<double>()} *
                       UnitsPerPoint);
    return path;
}

Box ReadBox(const nlohmann::json& numbers, Vector2 pivot) {  // from the top left: x, y, width, height
    double x = numbers[0], y = numbers[1], width = numbers[2], height = numbers[3];
    return {(x - pivot.x) * UnitsPerPoint, (pivot.y - y - height) * UnitsPerPoint,
            (x + width - pivot.x) * UnitsPerPoint, (pivot.y - y) * UnitsPerPoint};
}

Sprite ReadSprite(const std::string& name, const nlohmann::json& entry, const nlohmann::json& pages,
                  const std::vector<std::shared_ptr<Texture>>& textures) {
    Sprite sprite;
    sprite.name = name;
    Vector2 pivot{entry["pivot"][0], entry["pivot"][1]};
    const auto &size = entry["size"], &trim = entry["drawn"], &at = entry["at"];
    sprite.bounds = ReadBox({0, 0, size[0], size[1]}, pivot);
    sprite.drawn = ReadBox(trim, pivot);
    if (entry.contains("border")) {
        const auto& border = entry["border"];  // left, bottom, right, top
        sprite.border = {border[0].get<double>() * UnitsPerPoint, border[1].get<double>() * UnitsPerPoint,
                         border[2].get<double>() * UnitsPerPoint, border[3].get<double>() * UnitsPerPoint};
    }
    for (const auto& path : entry["outline"]) sprite.outline.push_back(ReadPath(path, pivot));

    std::size_t page = entry["page"];
    float width = pages[page]["width"], height = pages[page]["height"];
    sprite.texture = textures.at(page);
    sprite.left = at[0].get<float>() / width;
    sprite.top = at[1].get<float>() / height;
    sprite.right = (at[0].get<float>() + trim[2].get<float>()) / width;
    sprite.bottom = (at[1].get<float>() + trim[3].get<float>()) / height;
    return sprite;
}

bool IsInside(const std::vector<Vector2>& path, Vector2 point) {
    bool isInside = false;
    for (std::size_t i = 0, last = path.size() - 1; i < path.size(); last = i++) {
        Vector2 a = path[i], b = path[last];
        if ((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
            isInside = !isInside;
    }
    return isInside;
}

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
        std::fill_n(pixel, 3, static_cast<std::uint8_t>((299 * pixel[0] + 587 * pixel[1] + 114 * pixel[2]) / 1000));
    }
    return picture;
}

}  // namespace

const Sprite& Sprite::Grey() const {
    if (grey) return *grey;
    auto copy = std::make_shared<Sprite>(*this);
    copy->texture = std::make_shared<Texture>([from = texture, x = left, y = top, toX = right, toY = bottom] {
        return WithoutColors(from->Read(x, y, toX, toY));
    });
    copy->left = copy->top = 0, copy->right = copy->bottom = 1;
    grey = std::move(copy);
    return *grey;
}

bool Sprite::Covers(Vector2 point) const {
    if (!bounds.Holds(point)) return false;
    return outline.empty() ||
           std::any_of(outline.begin(), outline.end(), [&](const auto& path) { return IsInside(path, point); });
}

void Sprites::Load(const std::filesystem::path& folder) {
    std::ifstream in(folder / "sprites.json");
    nlohmann::json index = nlohmann::json::parse(in, nullptr, false);
    if (index.is_discarded()) {
        platform::LogWarning("No sprites in {}", folder.string());
        return;
    }
    std::vector<std::shared_ptr<Texture>> textures;
    pagesOfAtlas.clear();
    for (const auto& page : index["pages"]) {
        const std::string name = page["name"];
        textures.push_back(
            std::make_shared<Texture>([folder, name] { return AtlasPage::Open(PageFile(folder, name)); }));
        const Vector2 size = Vector2{page["width"].get<double>(), page["height"].get<double>()} * UnitsPerPoint;
        pagesOfAtlas.push_back(Whole(name, size, {0.5, 0.5}, textures.back()));
    }
    for (const auto& [name, entry] : index["sprites"].items())
        sprites[name] = ReadSprite(name, entry, index["pages"], textures);
}

const Sprite* Sprites::Find(std::string_view name) {
    if (auto found = sprites.find(name); found != sprites.end()) return &found->second;
    if (missing.emplace(name).second) platform::LogWarning("No sprite named {}", name);
    return nullptr;
}

bool Sprites::Has(std::string_view name) { return sprites.contains(name); }

const Sprite& Sprites::Add(std::string name, Picture picture, double pixelsPerUnit) {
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
    if (known != fromFiles.end() && known->second.changed == changed && known->second.pivot == pivot &&
        known->second.pixelsPerUnit == pixelsPerUnit)
        return &known->second.sprite;
    Picture picture = Picture::Load(file);
    if (picture.IsEmpty()) return nullptr;
    Vector2 size{picture.width / pixelsPerUnit, picture.height / pixelsPerUnit};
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
    for (const Sprite& page : pagesOfAtlas)
        if (std::string_view(page.name).substr(0, page.name.rfind('_')) == folder) found.push_back(page);
    return found;
}

void Sprites::ScreenChanged() {
    static bool wasDense = false;
    bool isDense = Canvas::PixelsPerUnit() > 1.3;
    if (std::exchange(wasDense, isDense) == isDense) return;
    Texture::ForgetAll();
}

void Sprites::SceneChanged() { Texture::SceneChanged(); }

}  // namespace stage

/*
 * Draws the board with sprites. The Dress methods set the lasting pictures of cells, covers, walls
 * and pieces through Picture, which reuses children by name, so they can be called again when
 * something changes. Most Show methods make short-lived objects under the effects parent with
 * Effect and hand them to Vanish, which fades and destroys them. What covers what is decided by
 * the layer first and by the order within it second. DressPiece has to come before DressPreview,
 * which looks for the child it made.
 */
#include "board_window/sprite_skin.h"

#include <fmt/core.h>

#include <cmath>
#include <numbers>

#include "board_window/looks.h"
#include "engine/board/board.h"
#include "platform/asked_names.h"
#include "platform/random.h"
#include "platform/stage/sounds.h"
#include "platform/stage/text_view.h"

namespace board_window {
namespace {

constexpr stage::Color Shade{0.65F, 0.65F, 0.65F, 1};
constexpr stage::Color Light{1, 1, 1, 1};

// What happens many times at once is heard a few times.
void Play(const std::string& sound, double volume = 1) {
    constexpr int AtOnce = 3;
    stage::Sounds::Play(sound, {.volume = volume, .limit = AtOnce});
}

// Counter-clockwise from the right.
double AngleOf(engine::M3Direction side) {
    const platform::Vector2 way = engine::ToVector3(side);
    return std::atan2(way.y, way.x) * 180 / std::numbers::pi;
}

// Lays a piece of a way that comes from one side and leaves by another. Straight ones are drawn going up, corners
// coming from below and leaving to the right.
void LayWay(stage::SpriteView& picture, const std::string& name, engine::M3Direction from, engine::M3Direction to) {
    const bool isStraight = from == engine::Invert(to);
    picture.SetSprite(name + (isStraight ? "_straight" : "_corner"));
    // The corner as drawn comes from below (-90) and leaves to the right (0). It must be mirrored
    // when from lies 90 degrees counter-clockwise of to: from above (90) to the right, 90 - 0 - 90
    // is 0. The remainder takes care of full turns: from Down to Left, -90 - 180 - 90 is -360,
    // which also counts as 0.
    const bool isMirrored = !isStraight && std::abs(std::remainder(AngleOf(from) - AngleOf(to) - 90, 360)) < 1;
    // Straight pictures point up, which is 90, so that is taken off; the corner already leaves at
    // 0.
    picture.GetObject().SetAngle(AngleOf(to) - (isStraight ? 90 : 0));
    picture.SetOwnScale({1, isMirrored ? -1.0 : 1.0});
}

}  // namespace

void SpriteSkin::DressCell(platform::Object& view, const engine::M3Cell& cell) {
    // The frame's layers lie behind Cells, so the ground of a neighbour covers any frame picture
    // that reaches under it, whichever cell was dressed first.
    Picture(view, "Outline", "frame_outline"_picture, Layers::FrameOutline);
    Picture(view, "Thickness", "frame_thick"_picture, Layers::FrameOutline, 1);
    Picture(view, "Light", "frame_light"_picture, Layers::Frame);
    Picture(view, "Frame", "frame"_picture, Layers::Frame, 1);
    Picture(view, "Lip", "frame_lip"_picture, Layers::Frame, 2);
    Picture(view, "Ground", (cell.row + cell.col) % 2 ? "cell_dark"_picture : "cell_light"_picture, Layers::Cells);
    if (cell.hasExit) Picture(view, "Exit", "souvenir_exit"_picture, Layers::Cells, 1);
    if (cell.portalEnter) Picture(view, "Way In", "portal_in"_picture, Layers::Cells, 1);
    if (cell.portalExit) Picture(view, "Way Out", "portal_out"_picture, Layers::Cells, 1);
}

void SpriteSkin::DressCover(platform::Object& view, engine::M3CellBlockerKind kind, int lives) {
    Picture(view, "Cover", CoverSprite(kind, lives), Layers::Covers);
}

void SpriteSkin::DressTopaz(platform::Object& view, const engine::M3Topaz& topaz) {
    auto& picture = Picture(view, "Topaz", fmt::format("topaz_{}x{}", topaz.width, topaz.height), Layers::Cells, 2);
    // The shift is half a pitch for each cell beyond the first: a 2x3 topaz goes half a pitch
    // right and a whole pitch down, and a 1x1 stays in place.
    picture.GetObject().SetPosition(platform::Vector2{topaz.width - 1.0, 1.0 - topaz.height} *
                                    (engine::CellPitch / 2));  // it hangs from its corner
}

void SpriteSkin::DressMist(platform::Object& view, int) { Picture(view, "Mist", "mist"_picture, Layers::Mists); }

void SpriteSkin::DressWall(platform::Object& view, const engine::M3Wall& wall) {
    const char* way = wall.horizontal ? "wall_hor"_picture : "wall_vert"_picture;
    constexpr int Steps = 3;
    // The number grows with the damage: 3 lives show _1, 2 show _2 and 1 shows _3. More than 3
    // lives also show _1, thanks to the max.
    const std::string sprite =
        wall.isDestroyable ? fmt::format("{}_destr_{}", way, std::max(1, Steps + 1 - wall.lives)) : way;
    const double edge = engine::CellPitch / 2;
    // The order of 5000 lifts walls over the pieces, which share the layer and count 100 for each
    // row and 10 for each column. A horizontal wall lies on the top edge of its cell, a vertical
    // one on the left edge.
    Picture(view, "Wall", sprite, Layers::Pieces, 5000)
        .GetObject()
        .SetPosition(wall.horizontal ? platform::Vector2{0, edge} : platform::Vector2{-edge, 0});
}

void SpriteSkin::DressHeartWay(platform::Object& view, const engine::M3HeartsLine& way) {
    stage::SpriteView& picture = Picture(view, "Way", "heart_way_end"_picture, Layers::Cells, 3);
    const std::string name = engine::NameOf(way.alignment);  // as in LeftToDown or CenterToUp
    // LeftToDown is cut here into Left and Down, so the alignments must stay named after two
    // directions joined by "To". For a name that can't be read, the end picture set above remains.
    const std::size_t to = name.find("To");
    if (to == std::string::npos) return;
    const auto first = platform::MemberNamed<engine::M3Direction>(name.substr(0, to));
    const auto second = platform::MemberNamed<engine::M3Direction>(name.substr(to + 2));
    if (!first || !second) return;
    if (*first != engine::M3Direction::Center && *second != engine::M3Direction::Center)
        return LayWay(picture, "heart_way", *first, *second);
    const engine::M3Direction open = *first == engine::M3Direction::Center ? *second : *first;
    // The end picture is drawn open to below, at -90, so 90 is added: one open to Up is turned by
    // 180.
    picture.GetObject().SetAngle(AngleOf(open) + 90);
}

void SpriteSkin::DressConveyor(platform::Object& view, const engine::M3Conveyor& conveyor) {
    // With nothing joined, the belt comes straight from behind. A joined side other than its own
    // direction replaces that, the last one if there are several: a belt to the Right joined from
    // Up becomes a corner.
    engine::M3Direction from = engine::Invert(conveyor.direction);
    for (const engine::M3Direction joined : conveyor.connectDirections.directions)
        if (joined != conveyor.direction) from = joined;
    LayWay(Picture(view, "Belt", "", Layers::Cells, 3), "belt", from, conveyor.direction);
}

void SpriteSkin::DressPiece(platform::Object& body, const engine::M3Element& piece, int lives) {
    // Steps of 10 leave room for the pictures of one piece: in row 2, column 3 the piece gets 230,
    // its hold or wish 231 and the rocket's number 232. Ten columns fit into the 100 of a row
    // before orders of different cells meet.
    const int order = piece.col * 10 + piece.row * 100;
    Picture(body, "Piece", PieceSprite(piece, lives), Layers::Pieces, order);
    if (piece.kind == engine::M3ElementKind::Rocket) DressRocket(body, piece, order);
    // Set even without a blocker, so that a hold which is gone disappears at the next call.
    Picture(body, "Hold", piece.blocker ? HoldSprite(*piece.blocker) : "", Layers::Pieces, order + 1);
}

// Which marbles it waits for, and how many.
void SpriteSkin::DressRocket(platform::Object& body, const engine::M3Element& rocket, int order) {
    // The rocket is drawn pointing up. DressPiece has just made this child, so it is there.
    body.Child("Piece")->SetAngle(AngleOf(rocket.direction) - 90);
    engine::M3Element marble;
    marble.kind = engine::M3ElementKind::Marble;
    marble.color = rocket.color;
    // Once nothing is awaited, the badge object stays, but its marble and its number are emptied.
    const bool isWaiting = rocket.rocketTaskAmount > 0;
    platform::Object& badge =
        Picture(body, "Wish", isWaiting ? PieceSprite(marble, 1) : "", Layers::Pieces, order + 1).GetObject();
    badge.SetPosition({0.3, -0.3});
    badge.SetScale(0.45);
    if (!badge.Find<stage::TextView>())
        badge.Add<stage::TextView>("",
                                   stage::TextStyle{.size = 0.9, .edge = 0.1, .edgeColor = {0.35F, 0.16F, 0.3F, 1}});
    auto& count = *badge.Find<stage::TextView>();
    count.SetText(isWaiting ? fmt::format("{}", rocket.rocketTaskAmount) : "");
    count.SetLayer(Layers::Pieces);
    count.SetOrder(order + 2);
}

void SpriteSkin::DressPreview(platform::Object& piece, engine::M3ElementKind bonus, bool isHorizontal) {
    const std::string sprite = PreviewSprite(bonus, isHorizontal);
    const int order = piece.Child("Piece")->Find<stage::SpriteView>()->Order();
    constexpr platform::Vector2 Corner{0.36, -0.34};
    constexpr double Size = 0.75;
    int layer = 1;
    // Both pairs need one type to form a list, hence the std::string around the first name. An
    // empty sprite empties the backing as well, which is how a preview is taken away.
    for (const auto& [name, shown] :
         {std::pair{"Preview Back", std::string(sprite.empty() ? "" : "preview_back"_picture)},
          std::pair{"Preview", sprite}}) {
        platform::Object& icon = Picture(piece, name, shown, Layers::Pieces, order + layer++).GetObject();
        icon.SetPosition(Corner);
        icon.SetScale(Size);
    }
}

void SpriteSkin::Darken(platform::Object& piece, bool dark) {
    // Reaches the sprites of direct children only, so the number on a rocket's badge keeps its
    // colour.
    for (platform::Object* child : piece.Children())
        if (auto* picture = child->Find<stage::SpriteView>())
            platform::ColorTo(*picture, dark ? Shade : Light).Over(0.1).Play();
}

// Makes a new object at each call, placed relative to effects. The caller has to pass it to
// Vanish, or it stays.
stage::SpriteView& SpriteSkin::Effect(platform::Object& effects, platform::Vector2 place, const char* sprite,
                                      stage::Color color) {
    platform::Object& object = platform::Object::Make(sprite, &effects);
    object.SetPosition(place);
    auto& view = object.Add<stage::SpriteView>(sprite);
    view.SetLayer(Layers::Effects);
    view.SetColor(color);
    return view;
}

void SpriteSkin::Vanish(stage::SpriteView& effect, double after, double seconds) {
    // The object is destroyed once both after and seconds have passed. The Ref covers the case
    // that it was destroyed earlier by other means.
    platform::Fade(effect, 0)
        .Over(seconds)
        .StartAfter(after)
        .OnComplete([object = platform::Ref(effect.GetObject())] {
            if (object) object->Destroy();
        })
        .Play();
}

void SpriteSkin::ShowBurst(platform::Object& effects, platform::Vector2 place, engine::M3ElementKind kind,
                           engine::M3Color color, int livesBefore) {
    constexpr int Pieces = 7;
    constexpr double Duration = 0.45;
    const bool isMarble = kind == engine::M3ElementKind::Marble;
    if (const std::string sound = BreakSound(kind, livesBefore); !sound.empty()) Play(sound);
    const stage::Color tone = ColorOf(color);
    stage::SpriteView& ring = Effect(effects, place, "ring"_picture, tone);
    ring.GetObject().SetScale(0.3);
    platform::ScaleTo(ring.GetObject(), 1.1).Over(Duration / 2).Play();
    Vanish(ring, 0, Duration / 2);

    platform::Random& random = platform::Random::ForLooks();
    for (int i = 0; i < Pieces; ++i) {
        // Each piece has its own seventh of the circle, about 51 degrees, and flies within the
        // first 0.8 of it, so they spread to all sides and no two take the same way.
        const double angle = (i + random.Real(0, 0.8)) * 2 * std::numbers::pi / Pieces;
        const platform::Vector2 way = platform::Vector2{std::cos(angle), std::sin(angle)} * random.Real(0.5, 1.1);
        stage::SpriteView& piece =
            Effect(effects, place + way * 0.25, isMarble ? "petal"_picture : "shard"_picture, tone);
        piece.GetObject().SetAngle(random.Real(0, 360));
        platform::MoveBy(piece.GetObject(), way).Over(Duration).Play();
        // Runs beside the move straight out and gathers speed, so the pieces seem to fall.
        platform::MoveBy(piece.GetObject(), {0, -0.6}).Over(Duration).With(platform::Ease::InQuad).Play();
        platform::TurnBy(piece.GetObject(), random.Real(-200, 200)).Over(Duration).Play();
        // Fades in the second half of the flight, so the piece is gone when its moves end at 0.45.
        Vanish(piece, Duration / 2, Duration / 2);
    }
}

void SpriteSkin::ShowLanding(platform::Object& piece) {
    platform::PunchScale(piece, {0.06, -0.08}, 3).Over(0.25).Play();
    // Below(3) gives 0 to 2, so the clip is number 1, 2 or 3.
    Play(platform::Numbered("marble_fall_bounce_{1..3}"_sound, 1 + platform::Random::ForLooks().Below(3)), 0.5);
}

void SpriteSkin::ShowGlow(platform::Object& effects, platform::Vector2 place) {
    stage::SpriteView& glow = Effect(effects, place, "glow"_picture, {1, 0.95F, 0.7F, 1});
    glow.SetBlend(stage::Blend::Additive);
    platform::ScaleTo(glow.GetObject(), 2).Over(0.3).Play();
    Vanish(glow, 0.1, 0.3);
}

void SpriteSkin::ShowRay(platform::Object& effects, platform::Vector2 from, platform::Vector2 to, double seconds) {
    constexpr double Longest = 0.7;
    const platform::Vector2 way = to - from;
    const double length = way.Length();
    // Points this close together give no direction to turn the ray to.
    if (length < 0.01) return;
    // The beam is centred halfway and stretched to the distance: from (0, 0) to (3, 4) it lies at
    // (1.5, 2), is 5 long and turned by about 53 degrees.
    stage::SpriteView& ray = Effect(effects, (from + to) / 2, "beam"_picture, {1, 0.97F, 0.75F, 1});
    ray.SetBlend(stage::Blend::Additive);
    ray.SetSize({length, 0.5});
    ray.GetObject().SetAngle(std::atan2(way.y, way.x) * 180 / std::numbers::pi);
    Vanish(ray, 0.1, std::min(seconds, Longest));
}

void SpriteSkin::ShowFlight(platform::Object& effects, platform::Vector2 from, platform::Vector2 to,
                            engine::M3ElementKind carried, double seconds) {
    constexpr double Height = 2.5;
    const char* sprite = carried == engine::M3ElementKind::KeysBunch  ? "key_bunch_1"_picture
                         : carried == engine::M3ElementKind::HoneyPot ? "honey_pot_1"_picture
                                                                      : "kite_bonus"_picture;
    stage::SpriteView& flyer = Effect(effects, from, sprite, Light);
    platform::Jump(flyer.GetObject(), to, Height).Over(seconds).With(platform::Ease::InOutSine).Play();
    platform::PunchScale(flyer.GetObject(), {0.3, 0.3}, 1).Over(seconds).Play();
    // The fade begins on arrival, so the flyer is fully visible all the way.
    Vanish(flyer, seconds, 0.05);
}

// The tools of the boosters; other effects have no picture here.
void SpriteSkin::ShowNamed(platform::Object& effects, std::string_view effect, platform::Vector2 place) {
    // No tool fades before its motion has ended: the shovel swings for 0.25 and fades from 0.35,
    // the cleaner grows for 0.4 and stays until 2.5, and the brush fades from 1.2, when it has
    // crossed.
    if (effect == "Booster_hammer") {
        stage::SpriteView& shovel =
            Effect(effects, place + platform::Vector2{0.5, 0.6}, "booster_shovel"_picture, Light);
        shovel.GetObject().SetAngle(-70);
        platform::TurnTo(shovel.GetObject(), 30).Over(0.25).With(platform::Ease::InBack).Play();
        Vanish(shovel, 0.35, 0.2);
    } else if (effect == "Booster_vacuum") {
        stage::SpriteView& cleaner = Effect(effects, place + platform::Vector2{0, 4}, "booster_vacuum"_picture, Light);
        cleaner.GetObject().SetScale(0);
        platform::ScaleTo(cleaner.GetObject(), 2.2).Over(0.4).With(platform::Ease::OutBack).Play();
        Vanish(cleaner, 2.5, 0.3);
    } else if (effect == "Booster_brush") {
        stage::SpriteView& brush = Effect(effects, place + platform::Vector2{-4, 0}, "booster_brush"_picture, Light);
        brush.GetObject().SetScale(2);
        platform::Jump(brush.GetObject(), place + platform::Vector2{4, 0}, 1, 3).Over(1.2).Play();
        Vanish(brush, 1.2, 0.3);
    }
}

void SpriteSkin::ShowPraise(platform::Object& effects, platform::Vector2 place) {
    constexpr std::array Words{"Lovely!", "Sweet!", "Wonderful!", "Splendid!"};
    platform::Object& object = platform::Object::Make("Praise", &effects);
    object.SetPosition(place);
    object.SetScale(0.2);
    // Below(4) gives 0 to 3, which fits the four words; the bound follows the size when words are
    // added.
    auto& text = object.Add<stage::TextView>(
        Words[static_cast<std::size_t>(platform::Random::ForLooks().Below(static_cast<int>(Words.size())))],
        stage::TextStyle{.size = 1, .edge = 0.08, .edgeColor = {0.49F, 0.07F, 0.19F, 1}});
    text.SetLayer(Layers::Effects);
    text.SetOrder(10);
    text.SetColor({1, 0.86F, 0.3F, 1});
    platform::ScaleTo(object, 1).Over(0.35).With(platform::Ease::OutBack).Play();
    // Vanish takes a SpriteView, so the text has to fade and destroy its object here, 1.1 after it
    // appeared.
    platform::Fade(text, 0)
        .Over(0.3)
        .StartAfter(0.8)
        .OnComplete([word = platform::Ref(object)] {
            if (word) word->Destroy();
        })
        .Play();
}

}  // namespace board_window

/*
 * Lists the words with which templates may describe components, and what each word does to its
 * component. A word's function turns the JSON value into what the setter needs through the helpers
 * at the top, such as Pair, ColorOf, Known and OneOf, which report a wrong value through the
 * value's own Fail. AddComponents then joins the tables to the component types, so a table for
 * something shared, such as layer or colour, serves several types.
 */
#include "views/components.h"

#include <fmt/format.h>

#include "platform/asked_names.h"
#include "platform/component_types.h"
#include "platform/stage/clip_player.h"
#include "platform/stage/group.h"
#include "platform/stage/hex_color.h"
#include "platform/stage/mask.h"
#include "platform/stage/particles.h"
#include "platform/stage/sheet_animator.h"
#include "platform/stage/sounds.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/stage/texts.h"
#include "views/button.h"
#include "views/rect.h"
#include "views/template_words.h"
#include "views/widgets.h"

namespace views {

using platform::ComponentTypes;
using platform::JsonValue;
using platform::TemplateWord;

// ---- Values

Vector2 Pair(const JsonValue& value) {
    if (value.ItemCount() != 2) value.Fail("two numbers are expected");
    return {value.ItemAt(0).Number(), value.ItemAt(1).Number()};
}

Box BoxOfSize(const JsonValue& value) {
    // The box lies around the origin: [4, 2] gives left -2, bottom -1, right 2, top 1.
    const Vector2 half = Pair(value) / 2;
    return {-half.x, -half.y, half.x, half.y};
}

stage::Color ColorOf(const JsonValue& value) {
    const auto color = stage::ColorFromHex(value.Text());
    // Fail must not return: the next line reads the colour without asking again, and Known and
    // OneOf end with Fail instead of a result.
    if (!color) value.Fail("a colour like #FF8800 is expected");
    return *color;
}

Value AnyValue(const JsonValue& value) {
    // The kind is told from the value as it is written: "1" in quotes stays a text, 1 becomes a
    // number, and true without quotes a Bool. Whatever is none of these is left to Number to read
    // or refuse.
    const std::string written = value.Written();
    if (written.starts_with('"')) return value.Text();
    if (written == "true" || written == "false") return value.Bool();
    return value.Number();
}

// Gives the name back if `has` knows it, and otherwise fails with a fault that is as helpful as
// can be had. `kind` is the word for people that stands in the fault, and it also serves to find
// the fuller fault below.
std::string Known(const JsonValue& value, std::string_view kind, bool (*has)(std::string_view)) {
    std::string name = value.Text();
    if (has(name)) return name;
    using Asked = platform::AskedName;  // the check of the content adds which name may have been meant
    const std::string fault = fmt::format("there is no {} {}", kind, name);
    // Only the word for the kind is at hand here, so each kind is tried until one gives a fault
    // that begins with the same words. For a missing sound "bel" that is "there is no sound bel",
    // perhaps with more behind it. A layer has no kind in this list, so it gets the plain fault.
    for (const Asked::Kind asked : {Asked::Kind::Picture, Asked::Kind::Sound, Asked::Kind::Clips, Asked::Kind::Sheet,
                                    Asked::Kind::Particles, Asked::Kind::Text})
        if (const std::string said = Asked{asked, name}.Fault(); said.starts_with(fault)) value.Fail(said);
    value.Fail(fault);
}

namespace {

std::string PictureName(const JsonValue& value) {  // an empty one shows nothing
    return value.Text().empty() ? "" : Known(value, "picture", stage::Sprites::Has);
}

// Finds the value that belongs to a word. The names passed on the way are gathered, so when none
// fits the list is complete: "center" among AlignsX fails with "center is none of left, middle,
// right".
template <typename Named, std::size_t Count>
Named OneOf(const JsonValue& value, const std::pair<std::string_view, Named> (&names)[Count]) {
    std::string all;
    for (const auto& [name, named] : names) {
        if (value.Text() == name) return named;
        all += (all.empty() ? "" : ", ") + std::string(name);
    }
    value.Fail(value.Text() + " is none of " + all);
}

// This table and the three after it hold all the words that OneOf accepts for them, spelt exactly
// so. A new entry is allowed at once and also appears in the fault.
constexpr std::pair<std::string_view, stage::Blend> Blends[]{
    {"normal", stage::Blend::Normal}, {"additive", stage::Blend::Additive}, {"multiply", stage::Blend::Multiply}};
constexpr std::pair<std::string_view, stage::AlignX> AlignsX[]{
    {"left", stage::AlignX::Left}, {"middle", stage::AlignX::Middle}, {"right", stage::AlignX::Right}};
constexpr std::pair<std::string_view, stage::AlignY> AlignsY[]{
    {"top", stage::AlignY::Top}, {"middle", stage::AlignY::Middle}, {"bottom", stage::AlignY::Bottom}};
constexpr std::pair<std::string_view, stage::FontWeight> Weights[]{
    {"light", stage::FontWeight::Light}, {"regular", stage::FontWeight::Regular}, {"bold", stage::FontWeight::Bold}};

// Changes one field of a style and keeps the others. SetStyle takes a whole style, so starting
// from a fresh one would undo what other words of the same template have set.
template <typename Change>
void Restyle(stage::TextView& view, const Change& change) {
    stage::TextStyle style = view.Style();
    change(style);
    view.SetStyle(style);
}

bool HasText(std::string_view key) { return stage::Texts::Find(key).has_value(); }

// ---- Words

constexpr TemplateWord<stage::Drawn> DrawnWords[]{
    {"layer", [](auto& drawn, auto& value) { drawn.SetLayer(Known(value, "layer", stage::SortingLayers::IsListed)); }},
    {"order", [](auto& drawn, auto& value) { drawn.SetOrder(static_cast<int>(value.Whole(-32768, 32767))); }},
    {"visible", [](auto& drawn, auto& value) { drawn.SetVisible(value.Bool()); }}};

// Each of the two words keeps what the other sets, so they may come in either order. An alpha that
// ColorOf may deliver is therefore dropped; only "alpha" changes it.
constexpr TemplateWord<platform::Tinted> TintedWords[]{
    {"color",
     [](auto& tinted, auto& value) {
         const stage::Color color = ColorOf(value);
         tinted.SetColor({color.r, color.g, color.b, tinted.GetColor().a});
     }},
    {"alpha", [](auto& tinted, auto& value) {
         const stage::Color color = tinted.GetColor();
         tinted.SetColor({color.r, color.g, color.b, static_cast<float>(value.Number())});
     }}};

constexpr TemplateWord<stage::SpriteView> SpriteWords[]{
    {"sprite", [](auto& view, auto& value) { view.SetSprite(PictureName(value)); }},
    {"size", [](auto& view, auto& value) { view.SetSize(Pair(value)); }},
    {"fill", [](auto& view, auto& value) { view.SetFill(value.Number()); }},
    {"blend", [](auto& view, auto& value) { view.SetBlend(OneOf(value, Blends)); }}};

// "text" takes the key of a text and fails when there is none, while "plain" shows the letters as
// they stand and checks nothing. The words for size, alignment and edge go through Restyle, since
// they are all fields of one style.
constexpr TemplateWord<stage::TextView> TextWords[]{
    {"text", [](auto& view, auto& value) { view.SetKey(Known(value, "text", HasText)); }},
    {"plain", [](auto& view, auto& value) { view.SetText(value.Text()); }},
    {"size", [](auto& view, auto& value) { Restyle(view, [&](auto& style) { style.size = value.Number(); }); }},
    {"width", [](auto& view, auto& value) { Restyle(view, [&](auto& style) { style.wrapWidth = value.Number(); }); }},
    {"height", [](auto& view, auto& value) { Restyle(view, [&](auto& style) { style.fitHeight = value.Number(); }); }},
    {"spacing",
     [](auto& view, auto& value) { Restyle(view, [&](auto& style) { style.lineSpacing = value.Number(); }); }},
    {"weight",
     [](auto& view, auto& value) { Restyle(view, [&](auto& style) { style.weight = OneOf(value, Weights); }); }},
    {"align",
     [](auto& view, auto& value) { Restyle(view, [&](auto& style) { style.alignX = OneOf(value, AlignsX); }); }},
    {"alignY",
     [](auto& view, auto& value) { Restyle(view, [&](auto& style) { style.alignY = OneOf(value, AlignsY); }); }},
    {"edge", [](auto& view, auto& value) { Restyle(view, [&](auto& style) { style.edge = value.Number(); }); }},
    {"edgeColor",
     [](auto& view, auto& value) { Restyle(view, [&](auto& style) { style.edgeColor = ColorOf(value); }); }}};

constexpr TemplateWord<stage::Mask> MaskWords[]{
    {"sprite", [](auto& mask, auto& value) { mask.SetSprite(PictureName(value)); }},
    {"box", [](auto& mask, auto& value) { mask.SetBox(BoxOfSize(value)); }},
    {"cutsOut", [](auto& mask, auto& value) { mask.SetCutsOut(value.Bool()); }}};

// "plays" looks for its clip among the states that the player already has, so "clips" must have
// been applied before it. "clips" adds every clip of the set as a state under the clip's own name.
constexpr TemplateWord<stage::ClipPlayer> ClipWords[]{
    {"clips",
     [](auto& player, auto& value) {
         const std::string name = Known(value, "set of clips", stage::ClipSet::Has);
         for (const stage::Clip& clip : stage::ClipSet::Find(name)->Clips()) player.AddState(clip.name, clip);
     }},
    {"plays", [](auto& player, auto& value) {
         if (!player.HasState(value.Text())) value.Fail("there is no such clip in its set");
         player.PlayWhenOn(value.Text());
     }}};

// Known fails on a name that doesn't exist, so Find is asked only for a sheet that is there. The
// recipes below and the clips above do the same.
constexpr TemplateWord<stage::SheetAnimator> SheetWords[]{
    {"sheet", [](auto& animator, auto& value) {
         animator.SetSheet(stage::Sheet::Find(Known(value, "sheet", stage::Sheet::Has)));
     }}};

constexpr TemplateWord<stage::Particles> ParticleWords[]{
    {"recipe", [](auto& particles, auto& value) {
         const std::string name = Known(value, "recipe of particles", stage::ParticleRecipe::Has);
         particles.SetRecipe(stage::ParticleRecipe::Find(name));
     }}};

constexpr TemplateWord<Button> ButtonWords[]{
    {"sound", [](auto& button, auto& value) { button.sound = Known(value, "sound", stage::Sounds::Has); }}};

// "fill" is short for "fillWidth" and "fillHeight" with one number. When it stands together with
// one of them, the word applied last decides for that direction.
constexpr TemplateWord<Rect> RectWords[]{
    {"anchor", [](auto& rect, auto& value) { rect.anchor = Pair(value); }},
    {"pivot", [](auto& rect, auto& value) { rect.pivot = Pair(value); }},
    {"size", [](auto& rect, auto& value) { rect.size = Pair(value); }},
    {"fill", [](auto& rect, auto& value) { rect.fillWidth = rect.fillHeight = value.Number(); }},
    {"fillWidth", [](auto& rect, auto& value) { rect.fillWidth = value.Number(); }},
    {"fillHeight", [](auto& rect, auto& value) { rect.fillHeight = value.Number(); }}};

constexpr TemplateWord<Stack> StackWords[]{{"gap", [](auto& stack, auto& value) { stack.gap = value.Number(); }},
                                           {"margin", [](auto& stack, auto& value) { stack.margin = Pair(value); }}};

}  // namespace

// Joins each component type to the tables whose words it understands. Whatever is added to
// DrawnWords reaches pictures, texts and particles at once, and TintedWords reaches groups as
// well. Row and Column take the words of a Rect and those of a Stack. A table that isn't named in
// one of these lines has no effect on templates.
void AddComponents() {
    ComponentTypes::Add<stage::SpriteView>(DrawnWords, TintedWords, SpriteWords);
    ComponentTypes::Add<stage::TextView>(DrawnWords, TintedWords, TextWords);
    ComponentTypes::Add<stage::Particles>(DrawnWords, TintedWords, ParticleWords);
    ComponentTypes::Add<stage::Group>(TintedWords);
    ComponentTypes::Add<stage::Mask>(MaskWords);
    ComponentTypes::Add<stage::ClipPlayer>(ClipWords);
    ComponentTypes::Add<stage::SheetAnimator>(SheetWords);
    ComponentTypes::Add<stage::PointerTarget>(TargetWords);
    ComponentTypes::Add<Button>(TargetWords, CallerWords, ButtonWords);
    AddWidgets();
    ComponentTypes::Add<Rect>(RectWords);
    ComponentTypes::Add<Row>(RectWords, StackWords);
    ComponentTypes::Add<Column>(RectWords, StackWords);
}

}  // namespace views

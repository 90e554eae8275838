/*
 * Answers which view, destroy view, picture, offset and tint a piece of the board gets, from looks
 * that are each a whole M3ElementsConfig under a letter. MakeLook copies the shipped settings and,
 * for a letter other than 'B', puts sheet templates in their place. Look makes a look when it is
 * first asked for and keeps it. The letter in presentLook chooses the one that PresentLook hands
 * out, and UseBonusSetOf and UseBlockerSetOf write into that kept look. The content reader checks
 * a separate copy of 'B' and logs what lacks a view or a picture.
 */
#include "board_view/config/m3_elements_config.h"

#include <array>
#include <map>

#include "engine/model/kind_conversions.h"
#include "platform/content_reader.h"
#include "platform/log.h"
#include "platform/shared_settings.h"
#include "platform/stage/hex_color.h"
#include "platform/templates.h"

namespace platform {

using namespace board_view;

// These specialisations tie the names in the settings to members. Each has to be declared before
// the first use that would instantiate it, so they stand ahead of the code that loads the
// settings.
template <>
constexpr auto JsonMembers<ViewInfo> =
    std::tuple{JsonMember{"View", &ViewInfo::View}, JsonMember{"DestroyView", &ViewInfo::DestroyView},
               JsonMember{"DestroyViewPerLives", &ViewInfo::DestroyViewPerLives}};

// One partial specialisation serves the sets of every key type. In the settings the member entries
// is called "Views".
template <typename Kind>
constexpr auto JsonMembers<ViewSet<Kind>> = std::tuple{JsonMember{"Views", &ViewSet<Kind>::entries}};

template <>
constexpr auto JsonMembers<TopazesInfo> =
    std::tuple{JsonMember{"View", &TopazesInfo::View}, JsonMember{"height", &TopazesInfo::height},
               JsonMember{"width", &TopazesInfo::width}};

template <>
constexpr auto JsonMembers<ElementSpriteData> = std::tuple{
    JsonMember{"Sprite", &ElementSpriteData::Sprite}, JsonMember{"ColoredSprites", &ElementSpriteData::ColoredSprites},
    JsonMember{"LivesSprite", &ElementSpriteData::LivesSprite}};

template <>
constexpr auto JsonMembers<M3ElementSpriteMap> =
    std::tuple{JsonMember{"Map", &M3ElementSpriteMap::Map}, JsonMember{"MarbleMap", &M3ElementSpriteMap::MarbleMap}};

// EffectTemplate adds nothing of its own, so both members named here are those of its base,
// engine::EffectInfo.
template <>
constexpr auto JsonMembers<EffectTemplate> = std::tuple{JsonMember{"EffectView", &EffectTemplate::EffectView},
                                                        JsonMember{"FlowDuration", &EffectTemplate::FlowDuration}};

template <>
constexpr auto JsonMembers<M3ElementsConfig> =
    std::tuple{JsonMember{"CenterPivotWorkaround", &M3ElementsConfig::CenterPivotWorkaround},
               JsonMember{"LegacyElementOffsetEnabled", &M3ElementsConfig::LegacyElementOffsetEnabled},
               JsonMember{"LegacyDestroyOffsetEnabled", &M3ElementsConfig::LegacyDestroyOffsetEnabled},
               JsonMember{"EnabledCellDecals", &M3ElementsConfig::EnabledCellDecals},
               JsonMember{"ElementView", &M3ElementsConfig::ElementView},
               JsonMember{"CellView", &M3ElementsConfig::CellView},
               JsonMember{"Conveyor", &M3ElementsConfig::Conveyor},
               JsonMember{"MarbleSet", &M3ElementsConfig::MarbleSet},
               JsonMember{"BonusSet", &M3ElementsConfig::BonusSet},
               JsonMember{"Blockers", &M3ElementsConfig::Blockers},
               JsonMember{"ElementBlockers", &M3ElementsConfig::ElementBlockers},
               JsonMember{"CellBlockers", &M3ElementsConfig::CellBlockers},
               JsonMember{"CellDynamicBlockers", &M3ElementsConfig::CellDynamicBlockers},
               JsonMember{"TopazesSet", &M3ElementsConfig::TopazesSet},
               JsonMember{"SpriteMap", &M3ElementsConfig::SpriteMap},
               JsonMember{"Colors", &M3ElementsConfig::Colors},
               JsonMember{"Effects", &M3ElementsConfig::Effects}};

}  // namespace platform

namespace board_view {
namespace {

// How far above the middle of its square a picture stands whose own middle lies elsewhere.
struct Offsets {
    M3ElementKind kind;
    // Used when CenterPivotWorkaround is on, which goes before the legacy switch. A negative value
    // puts the picture below the middle.
    double centred;
    double legacy;
    double legacyDestroy;
};
// Each kind has at most one row, so the order of rows doesn't matter. A kind without a row stands
// in the middle.
constexpr std::array OffsetsOfKinds{
    Offsets{M3ElementKind::Marble, 0, -0.3, 0.3},
    Offsets{M3ElementKind::Souvenir, -0.6, -0.3, 0.3},
    Offsets{M3ElementKind::Box, -0.6, -0.35, 0.3},
    Offsets{M3ElementKind::Granite, -0.6, -0.4, 0.3},
    Offsets{M3ElementKind::Ground, 0, 0.2, 0.32},
    Offsets{M3ElementKind::Bush, -0.6, -0.4, -0.35},
    Offsets{M3ElementKind::ImmortalBush, -0.6, -0.4, 0},
    Offsets{M3ElementKind::Fireworks, -0.6, -0.3, 0.3},
    Offsets{M3ElementKind::IceCube, -0.6, -0.3, 0.3},
    Offsets{M3ElementKind::GoldGround, 0, 0.2, 0.32},
    Offsets{M3ElementKind::HoneyPot, -0.8, -0.56, -0.64},
    Offsets{M3ElementKind::Heart, 0, 0.4, 0.35},
    Offsets{M3ElementKind::HeartPair, 0, 0.4, 0},
    Offsets{M3ElementKind::Cupcake, -0.5, -0.3, 0},
    Offsets{M3ElementKind::Mold, 0, 0.2, 0},
    Offsets{M3ElementKind::EvoBombRandom, -0.6, -0.3, 0},
    Offsets{M3ElementKind::EvoBomb2, -0.7, -0.3, 0.3},
    Offsets{M3ElementKind::EvoBomb3, -0.7, -0.3, 0.3},
    Offsets{M3ElementKind::EvoBomb4, -0.7, -0.3, 0.3},
    Offsets{M3ElementKind::Spring, 0, 0.4, 0},
    Offsets{M3ElementKind::Kite, 0, 0.4, 0},
    Offsets{M3ElementKind::Lightning, 0, 0.4, 0},
};

Offsets OffsetsOf(M3ElementKind kind) {
    for (const Offsets& offsets : OffsetsOfKinds)
        if (offsets.kind == kind) return offsets;
    return {kind, 0, 0, 0};
}

char presentLook = 'B';

// Changes the name in place, and leaves it alone when the pool has no such sheet template.
void PreferSheet(ViewName& name) {
    if (const ViewName ofSheets = "Sheet " + name; platform::Templates::Has(ofSheets)) name = ofSheets;
}

template <typename Kind>
void PreferSheets(ViewSet<Kind>& set) {
    // The names in DestroyViewPerLives are not exchanged, so a view found there stays the same in
    // the look of sheets.
    for (auto& [kind, info] : set.entries)
        for (ViewName* name : {&info.View, &info.DestroyView}) PreferSheet(*name);
}

// Clears the destroy views of kinds for which the board has others under fixed names. Marbles get theirs here.
void LeaveEndingsToNames(M3ElementsConfig& config) {
    // Only DestroyView is emptied. An entry in DestroyViewPerLives would still answer for its
    // number of lives.
    for (auto& [kind, info] : config.BonusSet.entries)
        if (kind == M3ElementKind::EvoBomb2 || kind == M3ElementKind::EvoBomb3 || kind == M3ElementKind::EvoBomb4)
            info.DestroyView.clear();
    for (const M3ElementKind kind :
         {M3ElementKind::Box, M3ElementKind::Granite, M3ElementKind::Ground, M3ElementKind::GoldGround,
          M3ElementKind::Fireworks, M3ElementKind::IceCube, M3ElementKind::Cupcake})
        config.Blockers.entries.Ensure(kind).DestroyView.clear();
    for (auto& [kind, info] : config.CellBlockers.entries) info.DestroyView.clear();
    for (auto& [color, info] : config.MarbleSet.entries) info.DestroyView = "Sheet Marble Break"_template;
}

// Look "B" is what the settings say. The look of sheets has "Sheet NAME" instead of NAME wherever that exists.
M3ElementsConfig MakeLook(char look) {
    // This is a copy, so the changes below don't reach the settings that other calls of MakeLook
    // start from.
    auto config = platform::ShippedSettings<M3ElementsConfig, "elements_config">();
    if (look == 'B') return config;
    PreferSheets(config.MarbleSet);
    PreferSheets(config.BonusSet);
    PreferSheets(config.Blockers);
    PreferSheets(config.ElementBlockers);
    PreferSheets(config.CellBlockers);
    PreferSheets(config.CellDynamicBlockers);
    PreferSheet(config.CellView);
    LeaveEndingsToNames(config);
    // Unlike PreferSheet, these four lines don't ask whether the template exists.
    config.Effects.Ensure("Rocket").EffectView = "Sheet Kite Flyer"_template;
    config.Effects.Ensure("Ray Effect").EffectView = "Sheet Ray Effect"_template;
    config.Effects.Ensure("Bush Appear").EffectView = "Sheet Bush Appear"_template;
    config.Effects.Ensure("Teleport In Effect").EffectView = "Sheet Teleport In"_template;
    return config;
}

// Every kind that the board knows needs its views in the settings.
template <typename Kind>
void LookForViews(const char* set, const ViewSet<Kind>& views) {
    // The kind of value zero is passed over. DestroyViewFor is asked with 0 lives here, so a kind
    // that has destroy views only under 1 or more lives is still reported.
    for (const auto& [kind, name] : platform::EnumMembers<Kind>)
        if (kind != Kind() && (views.ViewFor(kind).empty() || views.DestroyViewFor(kind).empty()))
            platform::LogError("{}.Views: {} needs a View and a DestroyView", set, name);
}

// Asks through the same methods that choose views for the board, so an entry in BonusSet satisfies
// the check as well as one in Blockers. Marbles are left out because their views and pictures are
// found by colour and not by kind.
void LookForPieces(const M3ElementsConfig& look) {
    for (const auto& [kind, name] : platform::EnumMembers<M3ElementKind>) {
        if (kind == M3ElementKind::None || kind == M3ElementKind::Marble || kind == M3ElementKind::HoneyKite) continue;
        engine::M3Element piece;
        piece.kind = kind;
        // PictureOf finds nothing for 0 lives. With 1, a kind that has pictures for 1 and 2 lives
        // passes, while one that has a picture only for 2 needs a plain Sprite.
        piece.lives = 1;
        if (look.CreateViewProto(piece).empty() || look.CreateDestroyViewProto(kind, M3Color::None, 1).empty())
            platform::LogError("Blockers.Views: {} needs a View and a DestroyView", name);
        // NoPlace and the fillers of larger pieces need views like the others, but no still
        // picture.
        const bool isSeenAlone = kind != M3ElementKind::NoPlace && !engine::IsMulticellFillerKind(kind);
        if (isSeenAlone && look.SpriteMap.GetSprite(piece).empty())
            platform::LogError("SpriteMap.Map: {} needs its picture, in ice and in the level editor", name);
    }
}

// Takes its look from MakeLook and not from Look, so the check neither fills nor changes the kept
// looks.
const platform::ContentReader reader("settings/elements_config.json", [](const auto&) {
    const M3ElementsConfig look = MakeLook('B');
    LookForPieces(look);
    LookForViews("ElementBlockers", look.ElementBlockers);
    LookForViews("CellBlockers", look.CellBlockers);
    LookForViews("CellDynamicBlockers", look.CellDynamicBlockers);
});

M3ElementsConfig& Look(char look) {
    // References into a std::map stay valid when entries are added, so one got from PresentLook
    // survives a change of look. It goes on naming the old look, though.
    static std::map<char, M3ElementsConfig> looks;
    const auto known = looks.find(look);
    return known != looks.end() ? known->second : looks.emplace(look, MakeLook(look)).first->second;
}

}  // namespace

// Only the exact number of lives counts, unlike in PictureOf. With a single entry for 2 lives, a
// hit at 3 lives gives DestroyView. The result refers into this ViewInfo and must not outlive it.
const ViewName& ViewInfo::GetDestroyView(int lives) const {
    const ViewName* own = DestroyViewPerLives.Find(lives);
    return own ? *own : DestroyView;
}

std::string M3ElementSpriteMap::GetSprite(const engine::M3Element& element) const {
    if (element.kind == M3ElementKind::Marble) {
        const std::string* marble = MarbleMap.Find(element.color);
        return marble ? *marble : std::string();
    }
    // The colour goes first, then the lives, then the plain Sprite. Take LivesSprite with pictures
    // for 1 and 3 lives and no picture for the colour: 2 lives show the one for 1, 5 lives the one
    // for 3, and 0 lives fall back on Sprite. A kind missing from Map gives an empty name.
    const ElementSpriteData* data = Map.Find(element.kind);
    if (!data) return {};
    if (const std::string* coloured = data->ColoredSprites.Find(element.color)) return *coloured;
    const std::string ofLives = PictureOf(element.lives, data->LivesSprite);
    return ofLives.empty() ? data->Sprite : ofLives;
}

// A bonus goes before a blocker of the same kind.
ViewName M3ElementsConfig::CreateViewProto(const engine::M3Element& element) const {
    if (element.kind == M3ElementKind::Marble) return MarbleSet.ViewFor(element.color);
    return BonusSet.HasViewFor(element.kind) ? BonusSet.ViewFor(element.kind) : Blockers.ViewFor(element.kind);
}

ViewName M3ElementsConfig::CreateDestroyViewProto(M3ElementKind kind, M3Color color, int lives) const {
    if (kind == M3ElementKind::Marble) return MarbleSet.DestroyViewFor(color);
    // The lives are passed on to Blockers only. A bonus that has a View but no DestroyView takes
    // its ending from Blockers, so the two views of a kind can come from different sets.
    const ViewName bonus = BonusSet.DestroyViewFor(kind);
    return bonus.empty() ? Blockers.DestroyViewFor(kind, lives) : bonus;
}

// A Box without a view in either set stands at -0.6 with CenterPivotWorkaround, whatever the
// legacy switch says, at -0.35 with the legacy switch alone, and at 0 with neither.
double M3ElementsConfig::GetOffset(M3ElementKind kind) const {
    if (BonusSet.HasViewFor(kind) || Blockers.HasViewFor(kind)) return 0;  // the template of its view places it
    if (CenterPivotWorkaround) return OffsetsOf(kind).centred;
    return LegacyElementOffsetEnabled ? OffsetsOf(kind).legacy : 0;
}

// Depends on its own switch alone: a view in the sets doesn't bring it to 0 as in GetOffset. A Box
// gets 0.3 when the switch is on.
double M3ElementsConfig::GetDestroyOffset(M3ElementKind kind) const {
    return LegacyDestroyOffsetEnabled ? OffsetsOf(kind).legacyDestroy : 0;
}

std::vector<M3Color> M3ElementsConfig::GetAllowedColors() const {
    std::vector<M3Color> colors;
    for (const auto& [color, info] : MarbleSet.entries) colors.push_back(color);
    return colors;
}

Color M3ElementsConfig::TintOf(M3Color color) const {
    const std::string* hex = Colors.Find(color);
    // A text that can't be read as a colour gives the same default as a missing one.
    return hex ? stage::ColorFromHex(*hex).value_or(Color()) : Color();
}

ViewName M3ElementsConfig::TopazView(int height, int width) const {
    // The first match wins, and the sides are not exchanged: an entry 2 high and 1 wide doesn't
    // serve a topaz 1 high and 2 wide. Without a match the name is empty.
    for (const TopazesInfo& topaz : TopazesSet)
        if (topaz.height == height && topaz.width == width) return topaz.View;
    return {};
}

const M3ElementsConfig& PresentLook() { return Look(presentLook); }

// Changes the letter only. The look itself is made when it is next asked for.
void SetLook(char look) { presentLook = look; }

// MakeLook gives the other look's set as the settings have it, without what that look has taken
// over meanwhile. Naming the present look's own letter therefore undoes an earlier change.
void UseBonusSetOf(char look) { Look(presentLook).BonusSet = MakeLook(look).BonusSet; }

void UseBlockerSetOf(char look) {
    const M3ElementsConfig other = MakeLook(look);
    // The four sets change together. SpriteMap, Effects and the offset switches remain those of
    // the present look.
    M3ElementsConfig& own = Look(presentLook);
    own.Blockers = other.Blockers;
    own.ElementBlockers = other.ElementBlockers;
    own.CellBlockers = other.CellBlockers;
    own.CellDynamicBlockers = other.CellDynamicBlockers;
}

}  // namespace board_view

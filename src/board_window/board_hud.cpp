#include "board_window/board_hud.h"

#include <fmt/core.h>

#include <algorithm>

#include "board_window/looks.h"
#include "engine/board/turn_facts.h"
#include "engine/rules/boosters.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/level_result.h"
#include "engine/rules/scores.h"
#include "engine/turn/level_life_cycle.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/sounds.h"

namespace board_window {
namespace {

constexpr stage::Color Ink{0.42F, 0.24F, 0.16F, 1};
constexpr stage::Color Cream{1, 0.97F, 0.88F, 1};
constexpr stage::Color Rim{0.35F, 0.16F, 0.3F, 1};
constexpr double PanelWidth = 300;
constexpr double GoalStep = 104;

constexpr std::pair<engine::M3BoosterKind, const char*> BoosterSprites[] = {
    {engine::M3BoosterKind::Shovel, "booster_shovel"},
    {engine::M3BoosterKind::UFO, "booster_vacuum"},
    {engine::M3BoosterKind::Tornado, "booster_brush"},
    {engine::M3BoosterKind::Cross, "booster_cross"},
};

}  // namespace

BoardHud::BoardHud(boardlab::LabSession& played, std::function<void(Choice)> onChoice)
    : session(played), choose(std::move(onChoice)) {}

platform::Object& BoardHud::Part(const char* partName, platform::Vector2 place, platform::Object* parent) {
    platform::Object& part = platform::Object::Make(partName, parent ? parent : panel);
    part.SetPosition(place);
    return part;
}

stage::TextView& BoardHud::Text(platform::Object& at, std::string text, double size, stage::Color color) {
    auto& view = at.Add<stage::TextView>(std::move(text), stage::TextStyle{.size = size});
    view.SetColor(color);
    return view;
}

platform::Object& BoardHud::Button(const char* sprite, platform::Vector2 place, std::function<void()> onClick,
                                   platform::Object* parent) {
    platform::Object& button = Part(sprite, place, parent);
    button.Add<stage::SpriteView>(sprite);
    auto& target = button.Add<stage::PointerTarget>();
    constexpr double Reach = 68;  // a finger is broader than a picture
    target.SetBox({-Reach, -Reach, Reach, Reach});
    clicks.push_back(target.Clicked.Subscribe([&button, onClick = std::move(onClick)] {
        platform::PunchScale(button, {0.12, -0.12}, 3).Over(0.25).Play();
        stage::Sounds::Play("button-press");
        onClick();
    }));
    return button;
}

void BoardHud::Created() {
    auto& canvas = GetObject().Add<stage::Canvas>();
    panel = &platform::Object::Make("Panel", &GetObject());
    panel->SetPosition({canvas.Size().x / 2 - PanelWidth / 2 - 40, 0});

    Text(Part("Name", {0, 480}), session.Level() ? session.Level()->levelName : "", 44, Cream)
        .SetStyle({.size = 44, .wrapWidth = PanelWidth, .fitHeight = 90, .edge = 5, .edgeColor = Rim});
    platform::Object& badge = Part("Moves", {0, 350});
    badge.Add<stage::SpriteView>("moves_badge");
    moves = &Text(Part("Number", {0, 14}, &badge), "", 78, Ink);
    Text(Part("Word", {0, -38}, &badge), "moves", 22, Ink);

    platform::Object& sheet = Part("Goals", {0, -10});
    sheet.Add<stage::SpriteView>("panel_goals");
    ShowGoals();

    platform::Object& bar = Part("Score", {0, -320});
    bar.SetScale(PanelWidth / 420);
    bar.Add<stage::SpriteView>("score_bar");
    scoreFill = &Part("Fill", {}, &bar).Add<stage::SpriteView>("score_fill");
    score = &Text(Part("Points", {0, -350 - 14}), "", 40, Cream);
    score->SetStyle({.size = 40, .edge = 4, .edgeColor = Rim});

    Button("button_restart", {-70, -455}, [this] { choose(Choice::Again); });
    Button("button_close", {70, -455}, [this] { choose(Choice::Next); });
    ShowBoosters();
}

void BoardHud::ShowGoals() {
    for (const Goal& goal : goals) goal.place->Destroy();
    goals.clear();
    const auto& tasks = session.Engine().goals.Tasks;
    double y = (static_cast<double>(tasks.size()) - 1) * GoalStep / 2 - 10;
    for (const auto& [kind, task] : tasks) {
        platform::Object& place = Part("Goal", {-52, y});
        Picture(place, "Icon", GoalSprite(kind, task.color), "").GetObject().SetScale(0.8);
        goals.push_back({kind, &place, &Text(Part("Left", {92, 0}, &place), "", 52, Ink)});
        y -= GoalStep;
    }
    shownTier = session.Engine().level.tierIndex;
}

void BoardHud::ShowBoosters() {
    double y = -230;
    for (const auto& [kind, sprite] : BoosterSprites) {
        if (!session.Host().manager.IsBoosterAvailable(kind)) continue;
        Part("Plate", {-PanelWidth / 2 - 100, y}).Add<stage::SpriteView>("booster_plate");
        boosters.emplace_back(kind, &Button(sprite, {-PanelWidth / 2 - 100, y}, [this, kind = kind] {
                                  session.Engine().boosters.BoosterButtonClicked(kind);
                              }));
        y += 170;
    }
}

platform::Vector2 BoardHud::GoalPlace(engine::M3TaskKind kind) const {
    for (const Goal& goal : goals)
        if (goal.kind == kind) return goal.place->WorldPosition();
    return panel->WorldPosition();
}

void BoardHud::Update() {
    const engine::M3EngineLine& engine = session.Engine();
    if (shownTier != engine.level.tierIndex || goals.size() != engine.goals.Tasks.size()) ShowGoals();
    for (std::size_t i = 0; i < goals.size(); ++i) {
        const engine::M3Task& task = engine.goals.Tasks[i].second;
        goals[i].left->SetText(task.IsFinished() ? "<sprite=checkmark>"
                                                 : fmt::format("{}", task.targetProgress - task.curProgress));
    }
    for (const auto& [kind, button] : boosters) {
        constexpr double Chosen = 1.25;
        button->SetScale(engine.boosters._selectedBooster == kind ? Chosen : 1);
    }
    moves->SetText(fmt::format("{}", engine.turn.turnLimit));
    score->SetText(fmt::format("{}", engine.scores.playerScore));
    const int best = engine.scores.starScores.empty() ? 1 : std::max(1, engine.scores.starScores.back());
    scoreFill->SetFill(std::min(1.0, static_cast<double>(engine.scores.playerScore) / best));
    if (session.HasEnded() && !isEndShown) ShowEnd(session.Host().record.isWon);
}

void BoardHud::ShowEnd(bool isWon) {
    isEndShown = true;
    stage::Sounds::Play(isWon ? "Win jingle" : "Lose jingle");
    constexpr double Appearing = 0.45;
    platform::Object& end = Part("End", {}, &GetObject());
    end.Add<stage::SpriteView>("panel_large");
    platform::Object& ribbon = Part("Ribbon", {0, 330}, &end);
    ribbon.Add<stage::SpriteView>("ribbon");
    Text(Part("Word", {0, 8}, &ribbon), isWon ? "Well done!" : "Out of moves", 60, Cream);
    const int stars = isWon ? session.Engine().result.AcquiredStarsCount() : 0;
    for (int i = 0; i < 3; ++i) {
        platform::Object& star = Part("Star", {(i - 1) * 190.0, i == 1 ? 130.0 : 90.0}, &end);
        star.Add<stage::SpriteView>(i < stars ? "score_star" : "score_star_empty");
        star.SetScale(0);
        platform::ScaleTo(star, 1.1).Over(0.4).StartAfter(Appearing + i * 0.2).With(platform::Ease::OutBack).Play();
    }
    Text(Part("Points", {0, -70}, &end), fmt::format("{} points", session.Engine().scores.playerScore), 54, Ink);
    Button(
        "button_restart", {-110, -240}, [this] { choose(Choice::Again); }, &end);
    Button(
        "button_play", {110, -240}, [this] { choose(Choice::Next); }, &end);
    end.SetScale(0);
    platform::ScaleTo(end, 1).Over(Appearing).With(platform::Ease::OutBack).Play();
}

}  // namespace board_window

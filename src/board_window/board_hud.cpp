/*
 * Fills the panel beside the board from the running game and shows the result when the level ends.
 * Show has to come first, as it sets the game and the callback that the buttons use. From then on
 * Update reads the engine anew each time and writes moves, score, goals and the chosen booster
 * into the views. The goals are objects made from a template, and ShowGoals replaces them all when
 * the tier or the number of tasks changes.
 */
#include "board_window/board_hud.h"

#include <fmt/core.h>

#include <algorithm>

#include "board_window/goal_picture.h"
#include "engine/board/turn_facts.h"
#include "engine/rules/boosters.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/level_result.h"
#include "engine/rules/scores.h"
#include "engine/turn/level_life_cycle.h"
#include "platform/asked_names.h"
#include "platform/stage/sounds.h"
#include "platform/stage/texts.h"
#include "platform/templates.h"

namespace board_window {

void BoardHud::Show(plain_game::PlainGame& played, std::function<void(Choice)> onChoice) {
    // Only the address is kept, so the game must live as long as the panel is updated or clicked.
    game = &played;
    choose = std::move(onChoice);
    const std::string levelName = played.Level() ? played.Level()->levelName : "";
    // The level's name is first looked up as the key of a text; if there is none, the name itself
    // is shown.
    name->SetText(stage::Texts::Find(levelName).value_or(levelName));
    for (platform::Object* button : boosters->Children()) {
        // A button is tied to its booster by the name of its object. One whose name is no booster
        // kind is hidden, like one that isn't available.
        const auto kind = platform::MemberNamed<engine::M3BoosterKind>(button->Name());
        button->SetActive(kind && played.Host().manager.IsBoosterAvailable(*kind));
    }
    ShowGoals();
}

void BoardHud::ShowGoals() {
    // The list holds bare pointers, so it must be cleared together with the objects, before
    // anything reads it again.
    for (const auto& [kind, goal] : goals) goal->GetObject().Destroy();
    goals.clear();
    for (const auto& [kind, task] : game->Engine().goals.GetTasks()) {
        auto& goal = platform::Templates::Make<BoardGoal>("Board Goal"_template, &*goalList);
        goal.icon->SetSprite(GoalPicture(kind, task.color));
        goals.emplace_back(kind, &goal);
    }
    shownTier = game->Engine().level.tierIndex;
}

// Without a goal of this kind, the place of the whole list serves instead.
platform::Vector2 BoardHud::GoalPlace(engine::M3TaskKind kind) const {
    for (const auto& [known, goal] : goals)
        if (known == kind) return goal->icon->GetObject().WorldPosition();
    return goalList->WorldPosition();
}

void BoardHud::Use(const std::string& booster) {
    if (const auto kind = platform::MemberNamed<engine::M3BoosterKind>(booster))
        game->Engine().boosters.BoosterButtonClicked(*kind);
}

void BoardHud::Update() {
    if (!game) return;
    const engine::M3EngineLine& engine = game->Engine();
    // The loop below pairs goals and tasks by index, so both lists must have the same length and
    // order before it runs.
    if (shownTier != engine.level.tierIndex || goals.size() != engine.goals.GetTasks().size()) ShowGoals();
    for (std::size_t i = 0; i < goals.size(); ++i) {
        const engine::M3Task& task = engine.goals.GetTasks()[i].second;
        goals[i].second->left->SetText(task.IsFinished() ? "<sprite=checkmark>"
                                                         : fmt::format("{}", task.targetProgress - task.curProgress));
    }
    const std::string chosen = engine::NameOf(engine.boosters.SelectedBooster());
    for (platform::Object* button : boosters->Children()) {
        constexpr double Chosen = 1.25;
        button->Child("Icon")->SetScale(button->Name() == chosen ? Chosen : 1);
    }
    moves->SetText(fmt::format("{}", engine.turn.turnLimit));
    score->SetText(fmt::format("{}", engine.scores.PlayerScore()));
    // The last star score fills the bar: 1500 of 3000 gives 0.5, and 4500 stays at 1. The lower
    // bound of 1 avoids a division by zero.
    const int best = engine.scores.StarScores().empty() ? 1 : std::max(1, engine.scores.StarScores().back());
    scoreFill->SetFill(std::min(1.0, static_cast<double>(engine.scores.PlayerScore()) / best));
    // ShowEnd switches the end panel on, which keeps later updates from starting the jingle and
    // the animations again.
    if (game->HasEnded() && !end->IsActiveSelf()) ShowEnd(game->Host().IsWon());
}

void BoardHud::ShowEnd(bool isWon) {
    constexpr double Appearing = 0.45;
    stage::Sounds::Play(isWon ? "Win jingle"_sound : "Lose jingle"_sound);
    verdict->SetKey(isWon ? "level_won"_text : "level_lost"_text);
    points->SetText(
        fmt::format(fmt::runtime(stage::Texts::Of("level_points"_text)), game->Engine().scores.PlayerScore()));
    const int won = isWon ? game->Engine().result.AcquiredStarsCount() : 0;
    for (int i = 0; i < static_cast<int>(stars->Children().size()); ++i) {
        platform::Object& star = *stars->Children()[static_cast<std::size_t>(i)];
        // Stars that weren't won keep the picture they have, but pop up like the others.
        if (i < won) star.Find<stage::SpriteView>()->SetSprite("score_star"_picture);
        star.SetScale(0);
        // The first star waits until the panel has grown, and the others follow at steps of 0.2 s:
        // 0.45, 0.65, 0.85.
        platform::ScaleTo(star, 1.1).Over(0.4).StartAfter(Appearing + i * 0.2).With(platform::Ease::OutBack).Play();
    }
    end->SetActive(true);
    end->SetScale(0);
    platform::ScaleTo(*end, 1).Over(Appearing).With(platform::Ease::OutBack).Play();
}

}  // namespace board_window

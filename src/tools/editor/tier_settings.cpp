/*
 * Ties the fields, toggles and small pictures of a settings panel to the tier that the editor has
 * open. Made connects them once; ConfigUI then fills them for a level and a tier number. Changes
 * from number fields, pickers and the wheel go through editor->Set, sizes through editor->Resize,
 * and afterwards the matching Show method reads the tier again, so the panel shows what was really
 * stored. Fields and choices that come in threes share one index from 0 to 2, which GoalOf and
 * SpawnerOf turn into the right member of the tier.
 */
#include "tools/editor/tier_settings.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "engine/model/contains.h"
#include "engine/model/kind_conversions.h"
#include "engine/model/tetris_goals.h"
#include "tools/library/thing_pictures.h"

namespace tools {
namespace {

using engine::M3SpawnKind;
using engine::M3TaskKind;
using engine::M3Tier;
using Kind = M3ElementKind;

// Blanks don't count; 0 when the text begins with no number.
int ReadNumber(std::string text) {
    // Undoes what Grouped does: "1 200" becomes 1200. Reading stops at the first character that
    // doesn't fit, so "12a" gives 12. A number too large for an int leaves the 0 in place, as
    // from_chars doesn't touch the value then.
    std::erase(text, ' ');
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

// Puts a blank before every three digits, from the right, so that places further left don't shift:
// 1234567 becomes "1234 567", then "1 234 567". For negative numbers the loop stops at 1, or -123
// would become "- 123".
std::string Grouped(int number) {
    std::string text = std::to_string(number);
    for (int at = static_cast<int>(text.size()) - 3; at > (number < 0 ? 1 : 0); at -= 3)
        text.insert(static_cast<std::size_t>(at), " ");
    return text;
}

// The picture for what a spawner makes. None stands for any marble, and a kind without an element
// of its own is drawn as a souvenir.
Tool ToolOf(M3SpawnKind spawned) {
    Tool tool{.kind = PaletteItemKind::Element, .elemKind = Kind::Marble, .elemColor = M3Color::Random};
    if (spawned == M3SpawnKind::None) return tool;
    const Kind kind = engine::ToElementKind(spawned);
    if (kind == Kind::None) return {.kind = PaletteItemKind::Element, .elemKind = Kind::Souvenir};
    tool.elemKind = kind;
    tool.elemColor = M3Color::None;
    if (!engine::Contains(engine::M3SpawnHolder::mainKinds(), spawned) &&
        !engine::Contains(engine::M3SpawnHolder::icedKinds(), spawned))
        return tool;  // the editor doesn't offer it
    // Colour and lives are read only for kinds from the two lists. Both level fields get the same
    // number, so the thing is drawn with its full lives.
    tool.elemColor = engine::GetColor(spawned);
    tool.curLevel = tool.maxLives = engine::GetLives(spawned);
    return tool;
}

// The marble goals are several task kinds but one element kind, so they are told apart by their
// colour alone.
Tool ToolOf(M3TaskKind goal, M3Color color) {
    const bool isMarble = engine::M3TaskHolder{.kind = goal}.IsMarbleTask();
    return {.kind = PaletteItemKind::Element,
            .elemKind = isMarble ? Kind::Marble : engine::ToElementKind(goal),
            .elemColor = color};
}

}  // namespace

// The form is a whole tool of kind Tetris, because a click on it hands this item to onTool, as
// Made arranges.
void TetrisSetting::Show(Kind kind, int count, M3Color color) {
    Form->Show({.kind = PaletteItemKind::Tetris, .elemKind = kind});
    ShowFitted(*Color, PictureOf(color), 26);
    Count->SetText(std::to_string(count));
}

// ---- Its fields

engine::M3TaskHolder& TierSettings::GoalOf(M3Tier& tier, int number) {
    // Returns a reference into the tier, so what is assigned to it is stored there. The number has
    // to be 0, 1 or 2; it is not checked.
    return *std::array{&tier.task1, &tier.task2, &tier.task3}[static_cast<std::size_t>(number)];
}

engine::M3SpawnHolder& TierSettings::SpawnerOf(M3Tier& tier, int number) {
    return *std::array{&tier.spawner1, &tier.spawner2, &tier.spawner3}[static_cast<std::size_t>(number)];
}

// An edit that ends while no level is shown or no tier is open is dropped, so the callbacks can
// use both without asking again.
void TierSettings::Listen(views::TextField& field, std::function<void(const std::string&)> onEnded) {
    subscriptions.push_back(field.Ended.Subscribe([this, onEnded](const std::string& text) {
        if (level && editor->tier.IsOpen()) onEnded(text);
    }));
}

// The function returns a reference, so one accessor serves for showing the number and for setting
// it. It takes the tier anew each time, and so stays right when another one is opened.
void TierSettings::AddNumber(views::TextField& field, int least, std::function<int&(M3Tier&)> value) {
    numbers.push_back({&field, least, std::move(value)});
    // Keeps the index and not a reference, since later calls make the list longer and that may
    // move its elements.
    Listen(field, [this, index = numbers.size() - 1](const std::string& text) { EndEdit(numbers[index], text); });
}

void TierSettings::Made() {
    AddNumber(*turnIF, 0, [](M3Tier& tier) -> int& { return tier.turnLimit; });
    for (int i = 0; i < 3; ++i) {
        const auto at = static_cast<std::size_t>(i);
        AddNumber(*goalFields[at], 0, [i](M3Tier& tier) -> int& { return GoalOf(tier, i).target; });
        // Spawner counts accept -1 as well, for a spawner that never runs out. The other number
        // fields begin at 0 and turn down anything negative.
        constexpr int WithoutEnd = -1;
        AddNumber(*spawnerCountFields[at], WithoutEnd, [i](M3Tier& tier) -> int& { return SpawnerOf(tier, i).count; });
        AddNumber(*spawnerRateFields[at], 0, [i](M3Tier& tier) -> int& { return SpawnerOf(tier, i).rate; });
        goalItems[at]->onClick = [this, i](PaletteItem&) { PickGoal(i); };
        spawnerItems[at]->onClick = [this](PaletteItem& item) { onTool(item); };
        // Shown once here and not in ConfigUI: the picture depends only on the number of the
        // spawner, 1 to 3, and not on the tier.
        spawnerItems[at]->Show({.kind = PaletteItemKind::Spawner, .spawnerLevel = i + 1});
        spawnerElemItems[at]->onClick = [this, i](PaletteItem&) { PickSpawned(i, false); };
        spawnerIcedElemItems[at]->onClick = [this, i](PaletteItem&) { PickSpawned(i, true); };
        subscriptions.push_back(tierToggles[at]->Switched.Subscribe([this, i](bool) { onTierChosen(i + 1); }));
    }
    for (TetrisSetting* row : {&*tetris1, &*tetris2, &*tetris3, &*tetris4, &*tetris5})
        row->Form->onClick = [this](PaletteItem& item) { onTool(item); };
    Listen(*RowsInput, [this](const std::string& text) { EndSizeEdit(*RowsInput, text, true); });
    Listen(*ColumnsInput, [this](const std::string& text) { EndSizeEdit(*ColumnsInput, text, false); });
    Listen(*levelVersionIF, [this](const std::string& text) {
        // The version belongs to the level and not to the tier, so it is written directly and
        // reported by onChanged. Leaving the field without a change reports nothing.
        if (std::exchange(level->version, text) != text) onChanged();
    });
}

// Who begins to write sees the plain number.
void TierSettings::Update() {
    views::TextField* now = views::TextField::Writing();
    // Goes on only when the focus has moved to another field. Without this the text would be
    // written anew at each update, under the hands of whoever types.
    if (std::exchange(written, now) == now) return;
    // "1 200" turns into "1200", and a word such as "endless" into "0". Fields that hold no
    // number, such as the version, are not in the list and keep their text.
    for (const NumberField& number : numbers)
        if (number.field == now) now->SetText(std::to_string(ReadNumber(now->Text())));
}

void TierSettings::EndEdit(const NumberField& number, const std::string& text) {
    const int typed = ReadNumber(text);
    // A number below the least is dropped, and ShowNumbers puts the stored one back: -5 for a goal
    // changes nothing. Text without a number reads as 0 and is accepted, as 0 is not below any of
    // the limits that Made sets.
    if (typed >= number.least) editor->Set(number.value(Tier()), typed);
    ShowNumbers();
}

// Serves rows and columns; the side that is not being edited is passed to Resize as it is. With 9
// rows, typing 25 changes nothing and the field returns to 9. An unchanged number is left out, so
// that merely leaving the field doesn't resize the board.
void TierSettings::EndSizeEdit(views::TextField& field, const std::string& text, bool isRows) {
    constexpr int Largest = 20;  // what can still be seen
    const int present = isRows ? Tier().MaxRows() : Tier().MaxColumns();
    const int typed = ReadNumber(text);
    if (typed >= 1 && typed <= Largest && typed != present)
        editor->Resize(isRows ? typed : Tier().MaxRows(), isRows ? Tier().MaxColumns() : typed);
    // Read from the tier again, so the field is right whether the size was taken or refused.
    field.SetText(std::to_string(isRows ? Tier().MaxRows() : Tier().MaxColumns()));
}

// ---- What it shows

void TierSettings::ConfigUI(engine::M3Level& shown, int tierNumber) {
    // Set before the rest, because the pickers and the listeners take a null level to mean that
    // nothing is shown.
    level = &shown;
    levelNameText->SetText(shown.levelName + "-" + std::to_string(tierNumber));
    for (int i = 0; i < 3; ++i) tierToggles[static_cast<std::size_t>(i)]->SetOn(i + 1 == tierNumber);
    levelVersionIF->SetText(shown.version);
    RowsInput->SetText(std::to_string(Tier().MaxRows()));
    ColumnsInput->SetText(std::to_string(Tier().MaxColumns()));
    // Has to come before the methods below, which read the goals and spawners that it may fill in.
    ShowPlaceholders();
    ShowGoals();
    ShowSpawners();
    ShowNumbers();
    ShowTetris();
}

// Goals and spawners that are not set have something to begin with, which is not saved until it has a number.
void TierSettings::ShowPlaceholders() {
    constexpr std::array Goals{engine::M3TaskHolder{M3TaskKind::MarbleOne, M3Color::Marble2},
                               engine::M3TaskHolder{M3TaskKind::Cupcake}, engine::M3TaskHolder{M3TaskKind::Box}};
    constexpr std::array Spawners{engine::M3SpawnHolder{M3SpawnKind::Souvenir, M3SpawnKind::Empty},
                                  engine::M3SpawnHolder{M3SpawnKind::Box1, M3SpawnKind::Empty},
                                  engine::M3SpawnHolder{M3SpawnKind::Ice3, M3SpawnKind::Marble2}};
    for (int i = 0; i < 3; ++i) {
        // Only dummies are replaced, so what the tier already holds stays. The assignment goes
        // past editor->Set, unlike the changes that a user makes.
        if (GoalOf(Tier(), i).IsDummy()) GoalOf(Tier(), i) = Goals[static_cast<std::size_t>(i)];
        if (SpawnerOf(Tier(), i).IsDummy()) SpawnerOf(Tier(), i) = Spawners[static_cast<std::size_t>(i)];
    }
}

void TierSettings::ShowGoals() {
    for (int i = 0; i < 3; ++i) {
        const engine::M3TaskHolder& goal = GoalOf(Tier(), i);
        goalItems[static_cast<std::size_t>(i)]->Show(ToolOf(goal.kind, goal.color));
    }
}

void TierSettings::ShowSpawners() {
    for (int i = 0; i < 3; ++i) {
        const auto at = static_cast<std::size_t>(i);
        const engine::M3SpawnHolder& spawner = SpawnerOf(Tier(), i);
        // Only ice can hold something, so the second picture is hidden for all other kinds. It is
        // switched at each call, and so comes back when ice is chosen again.
        const bool isIce = engine::ToElementKind(spawner.kind) == Kind::IceCube;
        spawnerElemItems[at]->Show(ToolOf(spawner.kind));
        spawnerIcedElemItems[at]->GetObject().SetActive(isIce);
        if (isIce) spawnerIcedElemItems[at]->Show(ToolOf(spawner.iceKind));
    }
}

// First writes all the numbers, then puts words over some of them. The order matters, as the
// numbers would otherwise cover the words. It also runs after a goal was picked, since the new
// kind may be automatic.
void TierSettings::ShowNumbers() {
    for (const NumberField& number : numbers) number.field->SetText(Grouped(number.value(Tier())));
    // Both limits have to be 0: with a time limit alone, the turns show as "0".
    if (Tier().turnLimit == 0 && Tier().timeLimit == 0) turnIF->SetText("endless");
    for (int i = 0; i < 3; ++i) {
        const bool isAutomatic = engine::IsAutomaticGoal(GoalOf(Tier(), i).kind);
        views::TextField& field = *goalFields[static_cast<std::size_t>(i)];
        // Set both ways, so that a field that was closed for an automatic goal can be written in
        // again after another goal is chosen. Each goal field needs a PointerTarget, as the result
        // of Find is used at once.
        field.GetObject().Find<stage::PointerTarget>()->SetOn(!isAutomatic);
        if (isAutomatic) field.SetText("automatic");
    }
}

// The row at a place shows the goal at the same place in TetrisGoals, so the order of the rows has
// to follow that table. Its count and color are pointers to members, through which each goal finds
// its own fields in the tier.
void TierSettings::ShowTetris() {
    const std::array rows{&*tetris1, &*tetris2, &*tetris3, &*tetris4, &*tetris5};
    for (std::size_t i = 0; i < rows.size(); ++i) {
        const engine::TetrisGoal& goal = engine::TetrisGoals[i];
        rows[i]->Show(goal.form, Tier().*goal.count, Tier().*goal.color);
    }
}

// Returns false, with nothing changed, when the form is no tetris goal or its present colour isn't
// one that can be chosen here. At the end of the range it still returns true, though the count
// stays.
bool TierSettings::ScrollTetris(Kind kind, bool isNext, bool isColor) {
    const auto goal = std::ranges::find(engine::TetrisGoals, kind, &engine::TetrisGoal::form);
    if (goal == engine::TetrisGoals.end()) return false;
    constexpr int Most = 99;
    int& count = Tier().*goal->count;
    M3Color& color = Tier().*goal->color;
    if (isColor) {
        static const std::vector<M3Color> Colors = [] {
            // Random comes first, then all values from Marble2 to Coin by their numbers. This
            // needs the colours to lie without gaps in the enum, and a colour added between the
            // two joins by itself.
            std::vector<M3Color> all{M3Color::Random};
            for (int i = static_cast<int>(M3Color::Marble2); i <= static_cast<int>(M3Color::Coin); ++i)
                all.push_back(static_cast<M3Color>(i));
            return all;
        }();
        const auto found = std::ranges::find(Colors, color);
        // None is not in the list but is let through: the first step of the wheel, in either
        // direction, makes it Random.
        if (found == Colors.end() && color != M3Color::None) return false;
        const std::size_t index = found == Colors.end() ? 0 : static_cast<std::size_t>(found - Colors.begin());
        // Goes round in a ring. A step back adds size - 1 rather than taking 1 away, because the
        // index is unsigned: from Random at 0 it lands on the last colour, Coin, and a step
        // forward from there is Random again.
        editor->Set(color, color == M3Color::None ? M3Color::Random
                                                  : Colors[(index + (isNext ? 1 : Colors.size() - 1)) % Colors.size()]);
    } else {
        // Unlike the colours, the count stops at its ends: one less than 0 stays 0, one more than
        // 99 stays 99.
        editor->Set(count, std::clamp(count + (isNext ? 1 : -1), 0, Most));
    }
    ShowTetris();
    return true;
}

// Read from the buttons at each call, so a switch counts at once and nothing about it is written
// to the tier.
const engine::PreBoosterCounts TierSettings::PreBoosters() const {
    using enum engine::PreBoosterType;
    return {{KitePlusBomb, kiteBombPreboosterButton->IsOn()},
            {Lightning, lightningPreboosterButton->IsOn()},
            {DoubleKite, doubleKitePreboosterButton->IsOn()}};
}

// ---- What can be chosen

void TierSettings::PickGoal(int number) {
    if (!level || !editor->tier.IsOpen()) return;
    // The list of wishes knows one general marble kind, but a stored goal needs the one that
    // belongs to its place: a marble picked for the second goal is stored as MarbleTwo.
    constexpr std::array Marbles{M3TaskKind::MarbleOne, M3TaskKind::MarbleTwo,
                                 M3TaskKind::MarbleThree};  // of the first, second and third goal
    std::vector<ItemPicker::Choice> choices;
    for (const Wish& wish : WishesFor(GoalOf(Tier(), number))) {
        const bool isMarble = wish.kind == M3TaskKind::PseudoMarble;
        choices.push_back(
            {isMarble ? NameOf(wish.color) : NameOf(wish.kind), ToolOf(wish.kind, wish.color),
             [this, number, wish, kind = isMarble ? Marbles[static_cast<std::size_t>(number)] : wish.kind] {
                 // Runs when something is chosen, and looks the goal up again then. It changes a
                 // copy, so the target number is kept, and the editor gets kind and colour
                 // together as one change.
                 engine::M3TaskHolder goal = GoalOf(Tier(), number);
                 goal.kind = kind;
                 goal.color = wish.color;
                 editor->Set(GoalOf(Tier(), number), goal);
                 ShowGoals();
                 ShowNumbers();
             }});
    }
    picker->Open(choices, *goalItems[static_cast<std::size_t>(number)]);
}

// What the goal asks for can always be chosen, and is offered from then on for every goal.
std::vector<TierSettings::Wish> TierSettings::WishesFor(const engine::M3TaskHolder& goal) {
    // Builds the list in three steps: the usual kinds, with the marble kind spread out over its
    // colours, then the present goal if it is unusual, then all the unusual ones met so far.
    std::vector<Wish> wishes;
    for (const M3TaskKind kind : engine::M3TaskHolder::taskKinds()) {
        if (kind != M3TaskKind::PseudoMarble)
            wishes.push_back({kind});
        else
            for (const M3Color color : engine::M3TaskHolder::marbleColors()) wishes.push_back({kind, color});
    }
    // A stored marble goal is turned back into the general kind with its colour. Otherwise
    // MarbleTwo would match none of the wishes and would be offered a second time.
    const Wish present = goal.IsMarbleTask() ? Wish{M3TaskKind::PseudoMarble, goal.color} : Wish{goal.kind};
    const auto isAmong = [&](const std::vector<Wish>& some) { return std::ranges::find(some, present) != some.end(); };
    // Both lists are searched, so that opening the picker again doesn't add the same wish twice.
    if (!isAmong(wishes) && !isAmong(otherWishes)) otherWishes.push_back(present);
    std::ranges::copy(otherWishes, std::back_inserter(wishes));
    return wishes;
}

void TierSettings::PickSpawned(int number, bool isIced) {
    if (!level || !editor->tier.IsOpen()) return;
    std::vector<ItemPicker::Choice> choices;
    for (const M3SpawnKind kind : isIced ? engine::M3SpawnHolder::icedKinds() : engine::M3SpawnHolder::mainKinds()) {
        // Kinds without an element of their own are not offered.
        if (engine::ToElementKind(kind) == Kind::None) continue;
        choices.push_back({NameOf(kind), ToolOf(kind), [this, number, isIced, kind] {
                               // As with goals, a copy is changed and set as a whole, so the count
                               // and rate of the spawner stay as they are.
                               engine::M3SpawnHolder spawner = SpawnerOf(Tier(), number);
                               (isIced ? spawner.iceKind : spawner.kind) = kind;
                               // Keeps the two kinds in step after each choice. Going from ice
                               // with a Marble2 in it to Box1 sets iceKind to None; going back to
                               // ice makes it Empty, and not Marble2 again. Ice that already holds
                               // something keeps it when only its thickness changes.
                               const bool isIce = engine::ToElementKind(spawner.kind) == Kind::IceCube;
                               if (!isIce)
                                   spawner.iceKind = M3SpawnKind::None;
                               else if (spawner.iceKind == M3SpawnKind::None)
                                   spawner.iceKind = M3SpawnKind::Empty;
                               editor->Set(SpawnerOf(Tier(), number), spawner);
                               ShowSpawners();
                           }});
    }
    // The picker gets the item that was clicked, so the same choice of picture has to be made here
    // as for the list of kinds above.
    picker->Open(choices, *(isIced ? spawnerIcedElemItems : spawnerElemItems)[static_cast<std::size_t>(number)]);
}

}  // namespace tools
